/*
 * Runs what the home screen does when it is entered: it refreshes the Play button, lets the
 * buttons show the progress of a win, announces a new booster and only then considers opening
 * popups. One routine goes through these steps in order and waits between them on shared flags
 * that other code may clear. The rest of the code raises and clears the notification dots and lets
 * the level rules deal with a lost level before its record is deleted.
 */
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"
#include "game/app/notices/notification_manager.h"
#include "game/app/state_manager.h"
#include "game/core/constant.h"
#include "game/core/time_from_event_helper.h"
#include "game/events/game_event_manager.h"
#include "game/home/auto_show_popup_handler.h"
#include "game/home/feature_notification/state_feature_notification.h"
#include "game/home/home_bottom_manager.h"
#include "game/home/state_home.h"
#include "game/levels/level_rule.h"
#include "game/levels/tables/config_levels.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/social/kit/ss_setting.h"

using KVTGameEvent::GameEventConstant, KVTGameEvent::GameEventManager;

using Buttons = DelegateButtonManager;

// The saved level counts from 0 and players count from 1, so a saved 11 is level 12 here.
static int ShownLevel() { return GameData::GetCurrentLevel() + 1; }

// ---------------------------------------------------------------- the first moments of a visit

void StateHome::PlayRoutineButtonAnimation() {
  // Decided before the routine starts; its last step reads the answer after all the waiting.
  ShouldCheckAutoShow = CanAutoShowPopup();
  _routineCheckAnimation = StartRoutine(RoutineButtonAnimation());
}
void StateHome::StopRoutineButtonAnimation() { _routineCheckAnimation->Stop(); }

// A missing manager counts as no, and the remaining tests are then not reached.
static bool WillPassAnimate() {
  const auto pass = MissionPassMainController::I()->GetManager(Constant::KeyMissionPass);
  return pass && pass->IsMatchCondition() && pass->IsInEvent() && Buttons::GetValue("mission_pass") > 0;
}
static bool CauldronIsShown() {
  const auto event = GameEventManager::GetGameEvent(GameEventConstant::MAGIC_CAULDRON);
  return event && event->IsEnableInHomeUI();
}

Routine StateHome::RoutineButtonAnimation() {
  const Ref<StateManager> navigator = StateManager::I();
  // The two waits differ in one point: isFree accepts an open popup, while isUncovered also waits
  // until none is showing. Each lambda holds its own reference to the navigator.
  const Wait isFree = Until([navigator] { return !navigator->IsBusy(); });
  const Wait isUncovered = Until([navigator] { return !navigator->IsBusy() && !navigator->AnyShowingPopup(); });

  // A hard level changes the Play button before the player's eyes, once.
  const int lastPlayed = PlayerDataManager::GetValue<int>(PlayerDataEnum::LastLevelPlayAnimationButtonPlay);
  // Both must hold: the level differs from the stored one, and its difficulty is not Normal.
  // Otherwise the button is refreshed at once, without waiting or shield.
  const bool willChange = lastPlayed != ShownLevel() && currentLevelDifficulty != LevelDifficulty::Normal;
  if (willChange) co_await isUncovered;
  Buttons::UpdateUI("play_button");
  if (willChange) {
    // The shield stays up for the two waits, 600 ms together, and is taken down before the next
    // step.
    navigator->EnableShield();
    co_await Constant::wait300ms;
    co_await Constant::wait300ms;
    navigator->DisableShield();
  }

  AutoShowPopupHandler::WeeklyChallenge weekly;
  // When the check is skipped, weekly keeps its default value, which the test after the win
  // animations still reads.
  if (!AutoShowPopupHandler::WillSkipWeeklyChallenge()) weekly = AutoShowPopupHandler::CheckAutoShowWeeklyChallenge(true);
  co_await Until([] { return !ShouldPlayAnimationWeeklyChallenge; });

  // Both answers are taken before UpdateProgressChest and the waits below, so a change during
  // those does not alter which animations this run plays.
  const bool willPassAnimate = WillPassAnimate(), hasWon = ShouldPlayAnimationIncreaseProgress;
  AutoShowPopupHandler::UpdateProgressChest();
  if (hasWon) {
    co_await isFree;
    if (willPassAnimate) {
      Buttons::PlayItemAnimation("mission_pass");
      // Pauses only after a button that does animate, so the next one starts 100 ms later and no
      // time is lost on an absent one.
      co_await Constant::wait100ms;
    }
    if (CauldronIsShown()) {
      Buttons::PlayItemAnimation("magic_cauldron");
      co_await Constant::wait100ms;
    }
    for (const std::string& id : AutoShowPopupHandler::OtherButtons()) Buttons::PlayItemAnimation(id);
    SM_HomeBtnIncreaseFxCtrl::WaitForAnotherAnim = false;
    // Has to be cleared here, because the wait below this block holds until the flag is false.
    ShouldPlayAnimationIncreaseProgress = false;
    co_await Constant::wait1000ms;
    // A weekly challenge that still has its animation to play gets another 1.5 seconds, which
    // makes 2.5 in all after the buttons.
    if (weekly.shown && weekly.animationPending) {
      co_await Constant::wait1000ms;
      co_await Constant::wait500ms;
    }
  }
  // Passes at once after the block above. It matters when the flag was raised only after hasWon
  // was read: then the routine waits until other code clears it.
  co_await Until([] { return !ShouldPlayAnimationIncreaseProgress; });

  co_await isUncovered;   // what the player or the weekly challenge opened meanwhile comes first
  const bool canShowPopupFeatureNotify = CheckToShowPopupNotifyUnlockNewBoosters();
  // Holds the routine back for as long as the booster announcement keeps its flag raised.
  co_await Until([] { return !WaitForFeatureNotification; });
  Log::Info("canShowPopupFeatureNotify: " + ToText(canShowPopupFeatureNotify));
  if (canShowPopupFeatureNotify) {
    co_await Constant::wait1000ms;
    co_await Constant::wait500ms;
  }

  // Without permission the routine ends here, so the high level button is not hidden either.
  if (!ShouldCheckAutoShow) co_return;
  CheckToShowPopup(true);
  HomeButtonHierarchyOrganizer::Instance().HideHighLevelButton();
}

// Announces at most one booster per call: the first in enum order that is not yet marked and whose
// required level equals the shown one exactly. At a saved level of 11, a booster for level 12
// qualifies, but one for 11 or 13 does not. The result says whether a popup was requested.
bool StateHome::CheckToShowPopupNotifyUnlockNewBoosters() {
  for (const BoosterType type : ValuesOf<BoosterType>()) {
    if (BoosterTypeExtensions::DidShowNotify(type) || BoosterTypeExtensions::GetLevelRequired(type) != ShownLevel()) continue;
    // Raised before the popup is loaded, so that clearing it during the load is not overwritten
    // afterwards.
    WaitForFeatureNotification = true;
    StateManager::I()->LoadPopup(FeatureNotificationConstant::StateName, ToText(type));
    BoosterTypeExtensions::SetDidShowNotify(type);
    if (!StateManager::I()->IsPopupShowing(FeatureNotificationConstant::StateName)) WaitForFeatureNotification = false;   // nobody else would
    return true;
  }
  WaitForFeatureNotification = false;
  return false;
}

// ---------------------------------------------------------------- dots

static void Notify(NotificationType type, bool on) {
  if (const auto notices = NotificationManager::I()) notices->SetNotification(type, on);
}

void StateHome::CheckFreeCoin() {
  // The dot is raised from shown level 5 on, which is a saved level of 4. The flag is tested
  // first, so a dot that is already up costs no further checks.
  if (isNotifyFreeCoin || !IsShown() || ShownLevel() <= 4 || !TimeFromEventHelper::MeetConditionToExecuteNextEvent("FreeCoin", 6.0f)) return;
  Log::Info("CheckFreeCoin");
  Notify(NotificationType::FreeCoin, true);
  isNotifyFreeCoin = true;
}
void StateHome::OnCollectFreeCoin() {
  isNotifyFreeCoin = false;
  Notify(NotificationType::FreeCoin, false);
}

// Resumes the existing dots first, then adds those for the leaderboard and the guild. Each needs
// its stored wish to notify, an unlocked feature and a tab that is not open; without a bottom bar,
// the tab counts as not open.
void StateHome::CheckShowNotify() {
  if (const auto notices = NotificationManager::I()) notices->ResumeAllNotification();
  const Ref<HomeBottomManager> bar = HomeBottomManager::Instance();
  if (GameData::IsShowNotifyLb() && IsUnlockLb() && !(bar && bar->IsShowLeaderboard())) Notify(NotificationType::LeaderboardNew, true);
  if (GameData::IsShowNotifyGuild() && IsUnlockGuild() && !(bar && bar->IsShowGuild())) Notify(NotificationType::GuildNew, true);
}

void StateHome::HideNotify() {
  if (const auto notices = NotificationManager::I()) notices->HideAllNotification();
  // Forgets the free coin dot too, since CheckFreeCoin would otherwise return early and not raise
  // it again.
  isNotifyFreeCoin = false;
}

bool StateHome::IsUnlockLb() { return SSSetting::IsUnlockLb(); }
bool StateHome::IsUnlockGuild() { return SSSetting::IsUnlockGuild(); }

// ---------------------------------------------------------------- a lost level that the app ended over

void StateHome::SettleLostLevel() {
  // Stops the earlier run first, so that two routines do not ask the rules about the same loss.
  _settling.Stop();
  _settling = StartRoutine(TellOfLostLevel());
}

// Asks each rule that has a handler again every 300 ms until it returns true, and only then moves
// on to the next. The record is read anew before each call, so once it is cleared elsewhere no
// further handler is called.
Routine StateHome::TellOfLostLevel() {
  const auto wasLost = [] { return PlayerDataManager::GetValue<int>(PlayerDataEnum::DidShowContinueAfterLoseGame) > 0; };
  for (const auto& [name, rule] : Registry<LevelRule>::All())
    while (rule.OnLostUnseen && wasLost() && !rule.OnLostUnseen()) co_await Constant::wait300ms;
  if (wasLost()) PlayerDataManager::DeleteValue(PlayerDataEnum::DidShowContinueAfterLoseGame);
}
