/*
 * Decides when the daily reward button stands on the home screen, opens the calendar and keeps the
 * light and badge current. WasOpenedToday splits the day in two: before it holds, IsDue lets the
 * calendar open by itself; afterwards AbleToShowButton lets the button show. SetActiveButton also
 * starts and stops the home updates that drive the light. A tap first waits briefly for the
 * server's time.
 */
#include "game/meta/daily_reward/daily_reward_button.h"

#include "engine/time/animator.h"
#include "engine/time/time.h"
#include "engine/time/tween.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_server/time_server_manager.h"
#include "game/core/update_manager.h"
#include "game/meta/daily_reward/daily_reward_config.h"
#include "game/meta/daily_reward/daily_reward_manager.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"
#include "game/meta/daily_reward/state_daily_reward.h"
#include "game/meta/daily_reward/time_from_event_helper.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/store/restore_panel.h"

namespace DailyReward {

DESCRIBE(DailyRewardButton, FIELDS(rectTransform, button, textTimer, lightEffect, badge, layoutElement))

namespace {

// The time server object may not exist yet, which counts as time unknown.
bool IsTimeKnown() {
  const auto time = Quinberry::TimeServer::TimeServerManager::I();
  return time && time->Initialized();
}
// A player without the key has not opened the calendar before, so a missing key means no.
bool WasOpenedToday() {
  const std::string& key = StateDailyReward::KeyUserDataDailyRewardAutoShow;
  return Store::Has(key) && !TimeFromEventHelper::MeetConditionToExecuteNextEvent(key);
}

}   // namespace

void DailyRewardButton::OnCreate() {
  if (rectTransform) {
    // With both anchors on the {1, 1} corner, the offset is measured from there whatever size the
    // parent has.
    rectTransform->SetAnchors({1, 1}, {1, 1});
    rectTransform->SetAnchoredPosition({-345, -54});
  }
  button->onClick.Add(this, &DailyRewardButton::OnClicked);
  SetDelegate();
  SetActiveButton(false);
}
// Otherwise the update manager would keep an action on a destroyed button.
void DailyRewardButton::OnDestroy() { FollowHome(false); }
void DailyRewardButton::FollowHome(bool isOn) {
  // The exchange yields the previous state, so showing a visible button again doesn't register it
  // twice.
  if (std::exchange(followsHome, isOn) == isOn) return;
  const Action<> update(this, &DailyRewardButton::OnHomeUpdate);
  isOn ? UpdateManager::I()->RegisterAction(ScreenEnum::Home, update) : UpdateManager::I()->UnRegisterAction(ScreenEnum::Home, update);
}

void DailyRewardButton::SetDelegate() { DelegateButtonManager::SetDelegate("daily_reward", this); }
bool DailyRewardButton::IsButtonInteractable() { return button && button->Interactable(); }
bool DailyRewardButton::IsButtonActive() { return button && button->IsActive(); }

// ---------------------------------------------------------------- when it shows

bool DailyRewardButton::IsAvailable() {
  // Loaded on each request, since the check that follows depends on a valid config.
  DailyRewardConfig::LoadFromRemoteConfig(FirebaseRemoteConfigMgr::DailyReward);
  return AbleToShowButton();
}

// GetCurrentLevel counts from 0, so 1 is level 2 as players count. The game must also have been
// opened at least twice.
bool DailyRewardButton::AbleToShowButton() {
  return GameData::GetCurrentLevel() >= 1 && DailyRewardConfig::HasValidConfig() &&
         PlayerDataManager::GetValue<int>(PlayerDataEnum::OpenGameCount) >= 2 && WasOpenedToday();
}

void DailyRewardButton::SetActiveButton(bool isActive) {
  Log::Info("SetActiveButton: " + ToText(isActive));
  if (!button) return;
  // A hidden button gives up its slot in the layout, so the others close the gap.
  if (layoutElement) layoutElement->ignoreLayout = !isActive;
  SetActive(isActive);
  FollowHome(isActive);
  if (!isActive) StopAnimation();
}

// ---------------------------------------------------------------- opening the calendar

bool DailyRewardButton::IsDue() {
  // Shares the level, open count and config conditions with AbleToShowButton but wants the
  // calendar unopened today. It also needs a known time and a reward that is ready.
  return PlayerDataManager::GetValue<int>(PlayerDataEnum::OpenGameCount) >= 2 && GameData::GetCurrentLevel() > 0 && IsTimeKnown() &&
         DailyRewardUtilities::IsAbleToShowDailyReward() && !WasOpenedToday() && DailyRewardConfig::HasValidConfig();
}
void DailyRewardButton::OpenByItself(bool hasAnim) {
  // The flag is raised just around ShowPopup, so a later tap finds it false again.
  StateDailyReward::ShouldShowWithoutAnim = !hasAnim;
  ShowPopup();
  StateDailyReward::ShouldShowWithoutAnim = false;
  SetActiveButton(true);   // home asked before, when it hadn't opened today
}

void DailyRewardButton::ShowPopup() {
  StateManager::I()->LoadPopup("DailyReward");
  GameEventLog::TrackShowDailyReward();
}

void DailyRewardButton::OnClicked() {
  StartRoutine(CheckTimeServer([] {},
                               [](bool timeServerLoaded) {
                                 // The tap has dealt with the calendar, so the home visit need not
                                 // check for opening it by itself.
                                 HomeVisit::ShouldCheckAutoShow = false;
                                 if (timeServerLoaded) {
                                   tween::Call(0.7f, [] { VormelLibs::RestorePanel::InstantHide(); });
                                   ShowPopup();
                                 } else {
                                   VormelLibs::RestorePanel::Show("Loading...");
                                   VormelLibs::RestorePanel::Hide("Please check\nyour internet connection");
                                 }
                               }));
}

Routine DailyRewardButton::CheckTimeServer(Action<> onStartCallback, Action<bool> callback) {
  onStartCallback();
  // The wait is capped at 0.1 seconds so that a tap gets a quick answer even without a connection.
  const DateTime timeout = Time::Now() + TimeSpan::FromSeconds(0.1);
  co_await Until([=] { return IsTimeKnown() || Time::Now() >= timeout; });
  // Asked again because the wait may have ended by timeout rather than by a known time.
  callback(IsTimeKnown());
}

// ---------------------------------------------------------------- its light

void DailyRewardButton::OnHomeUpdate() {
  if (!IsButtonActive()) return;
  UpdateLightState();
  // Passes the home tick on, so that listeners of the calendar refresh along with the button.
  DailyRewardManager::OnUpdate->Raise();
}

void DailyRewardButton::ShowLight(bool isOn) {
  for (const Ref<Node>& part : {lightEffect, badge})
    if (part) part->SetActive(isOn);
}

// Without a known time the light stays as it was, because the remaining time would have no sound
// basis.
void DailyRewardButton::UpdateLightState() {
  if (!IsTimeKnown()) return;
  const float remaining = DailyRewardUtilities::GetRemainingTimeToGetNextDailyReward();
  if (!lightEffect) return;
  ShowLight(remaining <= 0);
  remaining > 0 ? StopAnimation() : PlayAnimation();
}

// Runs after ShowLight in UpdateLightState and so has the last word when there is an animator: the
// light then follows IsAbleToShowDailyReward instead of the remaining time.
void DailyRewardButton::PlayAnimation() {
  if (animator && lightEffect) ShowLight(DailyRewardUtilities::IsAbleToShowDailyReward());
}

// Light and badge come on once the remaining time reaches 0, the same limit as in
// UpdateLightState, and the timer text is written from that same value.
void DailyRewardButton::UpdateTimeLeft() {
  const float remaining = DailyRewardUtilities::GetRemainingTimeToGetNextDailyReward();
  ShowLight(remaining <= 0);
  DailyRewardUtilities::FormatTextTimer(textTimer, remaining);
}

}   // namespace DailyReward
