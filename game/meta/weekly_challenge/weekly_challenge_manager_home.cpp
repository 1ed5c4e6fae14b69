/*
 * Decides what the home screen shows of the weekly challenge: the state of its two buttons, the
 * popup that opens unasked, and the text for the time left. EnterHomeScreen and the return from a
 * pause start a polling routine that redraws through UpdateHomeUI, and leaving home stops it. The
 * flags for a pending end, _isValid and DuringChallenge are shared gates: most paths test some of
 * them first. CheckAutoShowOrStartAnimation ranks the things that could claim the player's
 * attention, so that one at most is opened per call.
 */
#include "engine/ui/graphics/text.h"
#include "game/app/buttons/g_button.h"
#include "game/core/connectivity_manager.h"
#include "game/core/constant.h"
#include "game/core/time_from_event_helper.h"
#include "game/core/time_server/real_time_manager.h"
#include "game/events/schedule/event_season.h"
#include "game/meta/weekly_challenge/booster_data.h"
#include "game/meta/weekly_challenge/config/weekly_constants.h"
#include "game/meta/weekly_challenge/home/button_weekly_challenge.h"
#include "game/meta/weekly_challenge/home/weekly_button.h"
#include "game/meta/weekly_challenge/home/weekly_offer_button.h"
#include "game/meta/weekly_challenge/minute_booster_data.h"
#include "game/meta/weekly_challenge/popups/state_weekly_notification.h"
#include "game/meta/weekly_challenge/progress/weekly_challenge_player_prefs.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/player/game_data.h"

using Host = WeeklyChallengeActionImplement;
using OncePerDay = WeeklyChallenge::Utilities::TimeFromEventHelper;

// The hook gives a level counted from 0, while startLevel and startOfferLevel count from 1: a hook
// value of 9 is level 10 and passes a startLevel of 10. The hook must be set before this is
// called, which the auto-show methods test first.
static int ShownLevel() { return (*Host::GetCurrentLevel)() + 1; }

// ---------------------------------------------------------------- entering and leaving

void WeeklyChallengeManager::EnterHomeScreen(bool entering) {
  // Only a change of state counts, and leaving counts too: from 0, entering makes 1, leaving 2 and
  // entering again 3. AutoShowWeeklyOffer wants more than 1, so it stays quiet on the first visit.
  if (std::exchange(_inHomeScreen, entering) != entering) _enterHomeCount++;   // home looks at all anew when another phone's game comes
  if (entering && !CheckIfAnimationPending()) CheckAndHandleEndEvent();
  // The && binds tighter than the ?:, so leaving home and an invalid challenge both end in the
  // stop.
  entering&& _isValid ? UpdateConnectivityStatus() : StopUpdateConnectivity();
  UpdateIcon();
  // Runs on leaving as well, where it passes false and so switches the double collect display off
  // again.
  if (weeklyButton && weeklyButton->IsActive() && MinuteBoosterData::IsBoosterMinute(BoosterName::RewardTypeDoubleCollect))
    SetActiveDoubleCollect(entering);
}

// The handle keeps this to one routine at a time, as both EnterHomeScreen and C_WaitToSetAppResume
// call it.
void WeeklyChallengeManager::UpdateConnectivityStatus() {
  if (!_updateConnectivityStatus) _updateConnectivityStatus = StartRoutine(C_UpdateConnectivityStatus());
}
void WeeklyChallengeManager::StopUpdateConnectivity() { _updateConnectivityStatus.Stop(); }
Routine WeeklyChallengeManager::C_UpdateConnectivityStatus() {
  // The wait is the loop's step, so the first redraw comes before the first five seconds pass. The
  // loop has no end of its own and runs until StopUpdateConnectivity.
  for (;; co_await Seconds(5))
    if (_inHomeScreen && IsInWeeklyChallenge()) UpdateHomeUI();
}

void WeeklyChallengeManager::OnPause(bool paused) {
  if (!paused) {
    // Coming back is put off by a routine, while a pause acts at once and cancels that routine. A
    // quick return followed by another pause therefore leaves _appPause set.
    if (!_waitToSetAppResume) _waitToSetAppResume = StartRoutine(C_WaitToSetAppResume());
    return;
  }
  _appPause = true;
  _waitToSetAppResume.Stop();
  if (!_inHomeScreen || !DuringChallenge() || ShownLevel() < startLevel) return;
  // With an end pending the polling goes on through the pause.
  if (!_endChallengeEventPending && !_endIntervalPending) StopUpdateConnectivity();
  // The button is put into its offline look now, and C_WaitToSetAppResume redraws it after the
  // return.
  if (!IsComplete()) ShowOfflineUIHome();
}
Routine WeeklyChallengeManager::C_WaitToSetAppResume() {
  co_await Constant::wait1000ms;
  // Cleared ahead of the checks below, so UpdateTimeLeft writes again even when nothing else is
  // resumed.
  _appPause = false;
  if (!_doneCheck || !_inHomeScreen || _endChallengeEventPending || _endIntervalPending || ShownLevel() < startLevel || !DuringChallenge() ||
      IsComplete())
    co_return;
  UpdateHomeUI();
  UpdateConnectivityStatus();
}

// ---------------------------------------------------------------- the two buttons

void WeeklyChallengeManager::UpdateHomeUI() {
  const bool isOnline = RealTimeManager::IsRealTimeAvailable() && ConnectivityManager::IsConnected();
  if (!weeklyButton) return;
  // The first case that fits wins, so the level lock outranks completion, and both outrank the
  // connection. With a startLevel of 10, a player at 8 reads "LEVEL 10" online and the no-internet
  // text offline.
  if (!DuringChallenge()) {
    weeklyButton->Hide();
  } else if (ShownLevel() < startLevel) {
    weeklyButton->Show();
    weeklyButton->ShowUnavailableUI(isOnline ? "UNLOCK AT\nLEVEL " + ToText(startLevel) : WeeklyConstants::NoInternet);
  } else if (IsComplete() && !FirstUnclaimed()) {
    // Reached only when no reward is left to claim. A completed challenge with an unclaimed one
    // goes on to the online and offline cases below.
    weeklyButton->Show();
    weeklyButton->ShowUnavailableUI(WeeklyConstants::EventCompleted);
  } else if (isOnline) {
    weeklyButton->Show();
    weeklyButton->ShowAvailableUI();
  } else {
    ShowOfflineUIHome();
  }
  TryActivateOfferButton();
}
void WeeklyChallengeManager::ShowOfflineUIHome() {
  if (!weeklyButton) return;
  weeklyButton->Show();
  weeklyButton->ShowOfflineUI();
}

void WeeklyChallengeManager::TryActivateOfferButton() {
  if (!offerButton) return;
  const auto hide = [this] {
    offerButton->SetActiveButton(false);
    offerButton->LockIcon()->SetActive(false);
  };
  // Leaves before the adapter at the end is told. When just DuringChallenge fails, the button is
  // hidden too, but the adapter still hears of it.
  if (!_isValid || _endChallengeEventPending || _endIntervalPending) return hide();
  if (DuringChallenge()) {
    const Shared<Sprite> icon = GetOfferButtonIcon(), plate = GetOfferButtonBackground(), timePlate = GetOfferButtonTimeBackground();
    // A theme that lacks one of the three sprites gets no offer button. The effect isn't tested,
    // just handed on.
    if (!icon || !plate || !timePlate) return hide();
    // A locked offer stays visible and names its level: with a startOfferLevel of 20, level 19
    // shows "LEVEL 20" and level 20 unlocks it.
    const bool isLocked = ShownLevel() < startOfferLevel;
    offerButton->InitData(icon, plate, timePlate, GetOfferButtonEffect());
    offerButton->SetActiveButton(true);
    offerButton->SetLocked(isLocked);
    if (isLocked) offerButton->TextTimeLeft()->SetText(Format("LEVEL {0}", startOfferLevel));
  } else {
    hide();
  }
  if (const auto adapter = offerButton->TryGet<IButtonWeeklyChallenge>()) adapter->OnCheckAvailable();
}

// ---------------------------------------------------------------- what opens by itself

bool WeeklyChallengeManager::IsAnnounced() const {
  return Store::GetInt(WeeklyChallengePlayerPrefs::I()->GetAutoShowNotificationStartLevelPref()) == 1;
}
void WeeklyChallengeManager::SetAnnounced(bool isAnnounced) const {
  Store::SetInt(WeeklyChallengePlayerPrefs::I()->GetAutoShowNotificationStartLevelPref(), isAnnounced);
}

bool WeeklyChallengeManager::CheckAutoShowOrStartAnimation() {
  // The order is the priority, and the first true ends the chain. When the notification opens,
  // AutoShowWeeklyOffer isn't run and its stored key stays as it was.
  return CheckIfAnimationPending() || AutoShowPopupNotification() || AutoShowWeeklyOffer();
}

// On the first visit of each challenge, then once a day.
bool WeeklyChallengeManager::AutoShowPopupNotification() {
  if (!DuringChallenge() || IsComplete() || !*Host::GetCurrentLevel || ShownLevel() < startLevel) return false;
  // Reading the flag also clears it, so one link opens one popup. It is read after the gates
  // above: a link that comes below startLevel stays set until they pass.
  const bool isLinked = std::exchange(*_deepLinkShowNotification, false);
  // A link, or a challenge not yet announced, skips the once-a-day test.
  if (!isLinked && IsAnnounced() && !OncePerDay::MeetConditionToExecuteNextEvent(WeeklyChallengePlayerPrefs::I()->GetAutoShowNotificationPref()))
    return false;
  OnOpenPopupWeeklyNotification(nullptr);
  // Must follow the opening, which reads IsAnnounced to decide whether the popup is marked as new.
  SetAnnounced(true);
  return true;
}

bool WeeklyChallengeManager::AutoShowWeeklyOffer() {
  if (!DuringChallenge() || IsComplete() || (popupWeeklyNotification && popupWeeklyNotification->IsOpen())) return false;
  if (!*Host::GetCurrentLevel || ShownLevel() < startOfferLevel || _enterHomeCount <= 1) return false;
  const std::string key = WeeklyChallengePlayerPrefs::I()->GetAutoShowWeeklyOfferPref();
  // The first time, the missing key is enough to open the offer. After that it takes a new day or
  // enough levels since the last one.
  if (!Store::Has(key))
    Store::SetInt(key, 1);
  else if (!OncePerDay::MeetConditionToExecuteNextEvent(key) && !IsAutoShowAfterXLevel())
    return false;
  Host::OnAutoShowPopupWeeklyOffer->Raise();
  OnOpenPopupWeeklyOffer(nullptr);
  return true;
}

bool WeeklyChallengeManager::AutoShowWeeklyChallenge() {
  if (!DuringChallenge() || IsComplete()) return false;
  if (!OncePerDay::MeetConditionToExecuteNextEvent(WeeklyChallengePlayerPrefs::I()->GetAutoShowWeeklyChallengePref())) return false;
  OnOpenPopupWeeklyChallenge(nullptr);
  return true;
}

// Saved at level 20, the mark is 21. Level 34 gives 34 - 21 + 1 = 14, which isn't enough, and
// level 35 gives 15, which is. With nothing saved the mark is 1, so this holds from level 15 on.
bool WeeklyChallengeManager::IsAutoShowAfterXLevel() { return GameData::GetCurrentLevel() - GetLastLevelAutoShow() + 1 > 14; }
int WeeklyChallengeManager::GetLastLevelAutoShow() { return Store::GetInt(KEY_WEEKLY_CHALLENGE_LAST_LEVEL_SHOW, 1); }
void WeeklyChallengeManager::SetLastLevelAutoShow() { Store::SetInt(KEY_WEEKLY_CHALLENGE_LAST_LEVEL_SHOW, GameData::GetCurrentLevel() + 1); }

void WeeklyChallengeManager::OnDeepLinked(const std::string& destination) {
  // Only notes the wish; the popup opens when AutoShowPopupNotification next gets past its gates.
  if (destination == "general_weekly_challenge") _deepLinkShowNotification = true;
}

// ---------------------------------------------------------------- what is left of the week

void WeeklyChallengeManager::UpdateTimeLeft(const Ref<Text>& textTime) const {
  if (_appPause || !_currentDataProcessor || !textTime) return;
  const bool isOver = _endChallengeEventPending || _endIntervalPending || !DuringChallenge();
  // The processor is asked only while the season runs. No answer, zero and a negative span all end
  // in the out-of-time text.
  const auto left = isOver ? std::nullopt : _currentDataProcessor->GetTimeTillEndSeason();
  if (left && *left > TimeSpan())
    UpdateTimeLeft(textTime, *left);
  else
    textTime->SetText(WeeklyConstants::EventOutOfTime);
}
void WeeklyChallengeManager::UpdateTimeLeft(const Ref<Text>& timerText, TimeSpan timeLeft) {
  timerText->SetText(KVTGameEvent::SeasonTimeText(timeLeft));
}
