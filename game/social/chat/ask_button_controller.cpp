/*
 * Runs a button that asks the team for help and then stays locked for some hours. DurationTimer
 * keeps the deadline under _keyTimer; OnEnable reads it back, and OnFixedUpdate checks it about
 * once a second while the disabled panel shows. OnAsk sends through ChatController, and the wait
 * starts only when the answer reports success. The two subclasses supply just the hours and the
 * kind.
 */
#include "game/social/chat/ask_button_controller.h"

#include "engine/time/time.h"
#include "engine/ui/graphics/text.h"
#include "game/online/backend/firestore_manager.h"
#include "game/online/i_social_services_constant.h"
#include "game/social/chat/chat_controller.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/duration_timer.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/social_guild_layer.h"
#include "game/social/teams/ss_guild_setting.h"

DESCRIBE(AskButtonController,
         FIELDS(activePanel, disabledPanel, txtTimer, notice, _keyTimer, customNotice, NoticeAction) OPERATIONS(OnAsk, OnClickDisable))
DESCRIBE(AskCoinButtonController)
DESCRIBE(AskLiveButtonController)

int AskCoinButtonController::TimeDelayDonate() const { return SSGuildSetting::I()->TimerAskCoin; }
std::string AskCoinButtonController::TypeDonate() const { return SSGuildSetting::I()->CoinDonateID; }
int AskLiveButtonController::TimeDelayDonate() const { return SSGuildSetting::I()->TimerAskLive; }
std::string AskLiveButtonController::TypeDonate() const { return SSGuildSetting::I()->LiveDonateID; }

void AskButtonController::OnEnable() {
  DurationTimer::CheckTimer(_keyTimer, TimeDelayDonate());
  // Read before CheckStatus, which may at once show the time left until it.
  _nextTime = DurationTimer::GetNextTimeDuration(_keyTimer);
  CheckStatus();
}

void AskButtonController::OnFixedUpdate() {
  if (!disabledPanel->IsActive()) return;
  _currentTime += Time::kFixedStep;
  if (_currentTime < 1) return;
  // Dropping the fraction does no harm, since ShowTime works from the deadline and not from a sum
  // of steps.
  _currentTime = 0;
  CheckStatus();
}

void AskButtonController::CheckStatus() {
  // The wait hasn't begun while a request is out, so the timer could still report ready and bring
  // the button back too early.
  if (isAsking) return;
  const bool isReady = DurationTimer::DoneTimer(_keyTimer);
  SetActiveButton(isReady);
  if (!isReady) ShowTime();
}
void AskButtonController::SetActiveButton(bool isActive) {
  activePanel->SetActive(isActive);
  disabledPanel->SetActive(!isActive);
}
void AskButtonController::ShowTime() {
  const TimeSpan left = _nextTime - DurationTimer::Now();
  txtTimer->SetText(Format("{0:00}h {1:00}m {2:00}s", left.Hours(), left.Minutes(), left.Seconds()));
}

void AskButtonController::OnAsk() {
  // The exchange stands last so that a refused click leaves isAsking false. Guild and client are
  // checked here because ChatController drops a message without either and doesn't call back,
  // which would leave the button locked.
  if (!SocialAccountData::HasGuild() || !ChatController::I()->Chat() || std::exchange(isAsking, true)) return;
  txtTimer->SetText("...");
  SetActiveButton(false);
  ChatController::I()->SendPublicDonateMessage(TypeDonate(),
                                               Action<Value>([this](Value result) {
                                                 isAsking = false;
                                                 const bool success = result.Get<FirestoreQueryResult>().Success;
                                                 // A failed request costs no waiting time. After a
                                                 // success the disabled panel simply stays, and
                                                 // StartTimer replaces the dots with the countdown.
                                                 if (!success) return SetActiveButton(true);
                                                 if (const auto game = *ISocialServicesData::Delegate)
                                                   game->TrackEvent(Advance::Constant::TrackingKey::SOCIAL_GUILD_ASK_HELP, {{"type", TypeDonate()}});
                                                 StartTimer();
                                               }).With(this));
}

void AskButtonController::StartTimer() {
  DurationTimer::SetNextTimeDuration(_keyTimer, TimeDelayDonate());
  _nextTime = DurationTimer::GetNextTimeDuration(_keyTimer);
  ShowTime();
}
void AskButtonController::ResetDonate() { DurationTimer::ResetTimer(_keyTimer); }

void AskButtonController::OnClickDisable() { customNotice ? NoticeAction.Raise() : notice->Show(2, 1); }
