/*
 * Runs the popup in which boosters are chosen before a level. Static flags set by the opener
 * decide whether it can be closed, what is reported and whether the level counts as a restart.
 * OnEnter prepares streak, tag, title and boosters, and holds Play back until the opening is over;
 * then CheckTutorial may teach one thing. OnPlayClicked spends the boosters, reports, starts the
 * level and only then clears the flags.
 */
#include "game/flow/level_start/state_booster_selection.h"

#include "engine/time/tween.h"
#include "engine/ui/graphics/text.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/buttons/g_button.h"
#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/game_logic_controller.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/game_manager.h"
#include "game/flow/level_start/pre_boosters.h"
#include "game/flow/state_game.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/levels/difficulty/level_difficulty_tag_ui.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/level_manager.h"
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"
#include "game/meta/win_streak/panel_ufo.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/tutorial_data.h"

DESCRIBE(StateBoosterSelection, FIELDS(LevelText, LevelDifficultyText, ButtonPlay, PanelHardLevel, RtPanelMain, ButtonClose, difficultyTagUI)
                                    OPERATIONS(OnPlayClicked, OnCloseClicked))

namespace {

const std::vector<TutorialItem> kBoosterTutorials = {TutorialItem::Magnet, TutorialItem::ExtraTime, TutorialItem::ExtraBox};

int LevelNumber() { return GameData::GetCurrentLevel() + 1; }   // as players see it

}   // namespace

std::string StateBoosterSelection::GetOpenLocation() {
  // A restart goes before the other flags, and a screen other than these two gives an empty name.
  if (OpenWhenRestart) return *LastScreen == "Fail" || *LastScreen == "Pause" ? *LastScreen : "";
  return IsFromHome ? "Home" : IsSkipLevel ? "Skip" : "Next";
}

// ---------------------------------------------------------------- opening

void StateBoosterSelection::OnEnter(bool isAnim) {
  TutorialData::CheckCurrentTutorial(kBoosterTutorials);
  PanelTutorial::IsRunningTutorial = false;
  PreventTagOfTutorialLevels();

  if (const auto streak = VormelLibs::UFO::PanelUFO::I()) {
    streak->InitUI();
    if (LevelNumber() >= FirebaseRemoteConfigMgr::levelShowUFO) streak->ShowPanel();
  }
  difficultyTagUI->SetActive(LevelDifficultyTagUI::WillShowTagUI());
  if (difficultyTagUI->IsActive()) {
    difficultyTagUI->Init(false, false);
    difficultyTagUI->EnableEffect();
  }
  LevelManager::I()->UpdateSpecialLevelDataFromFirebase();
  SpaceMissionSyncToMain::CheckOpenBannerIfSpaceMissionFromPreBoosterPopup();
  ButtonClose->SetActive(IsFromHome);
  // Asked a frame later, so that a banner opened by the check above can count: the panel then sits
  // at 164 instead of 80.
  ExtensionMethods::WaitForFrame(this, 1, {[panel = RtPanelMain] {
                                   constexpr float kAboveBanner = 164, kUsual = 80;
                                   panel->SetAnchoredPosition({0, SpaceMissionSyncToMain::IsBottomBannerShowing() ? kAboveBanner : kUsual});
                                 }});
  ShowTitle();
  ButtonPlay->SetInteractable(false);
  UpdatePreBoosterUI();
  // The popup may be gone or closing when the delay ends; then Play stays off and no tutorial
  // starts.
  tween::Call(DurationIn(), [self = Ref<StateBoosterSelection>(this)] {
    if (!self || self->Status() != ::StateStatus::DidEnter) return;
    self->ButtonPlay->SetInteractable(true);
    self->CheckTutorial();
  });
  GameState::OnEnter(isAnim);
  // Entering again without an exit would otherwise leave two refresh loops running.
  refresh.Stop();
  refresh = StartRoutine(PreBoosters::KeepUpToDate());
  LevelDifficultyThemeContainer::UpdateUI();
}

// One new thing at a time: where something is taught the tag of hard levels stays away.
void StateBoosterSelection::PreventTagOfTutorialLevels() {
  constexpr auto kEntry = PlayerDataEnum::LevelPreventShowTagHardReward;
  // Removed first, so that the entry of an earlier opening has no part in the checks below.
  PlayerDataManager::DeleteValue(kEntry);
  const bool teaches =
      TutorialData::WillEnableTutorial({TutorialItem::Magnet, TutorialItem::ExtraTime, TutorialItem::ExtraBox, TutorialItem::Ufo}).has_value();
  const bool prevents = teaches || !LevelDifficultyRewardUtils::WillShowTagAtLevel(LevelNumber());
  // Holds the level whose tag is held back, or 0, which matches no level as players count them.
  // StateConfirmRestart reads it on a restart: if it names the current level, no failed first try
  // is recorded.
  PlayerDataManager::SetValue(kEntry, prevents ? LevelNumber() : 0);
}

// With the table on, the panel shows the number, such as "LEVEL 12", even for a special level.
// Without it a special level gets the panel with "HARD LEVEL", and others the plain text. A forced
// old save never counts as special here.
void StateBoosterSelection::ShowTitle() {
  const bool isTableMode = LevelDifficultyThemeContainer::UseLevelConfig;
  const bool isSpecial = LevelManager::I()->IsSpecialLevel() && !GameData::IsForceLoadOldSaveGame();
  LevelText->SetActive(!isSpecial && !isTableMode);
  PanelHardLevel->SetActive(isSpecial || isTableMode);
  LevelText->SetText("LEVEL " + ToText(LevelNumber()));
  LevelDifficultyText->SetText(isSpecial && !isTableMode ? "HARD LEVEL" : "LEVEL " + ToText(LevelNumber()));
}

void StateBoosterSelection::CheckTutorial() {
  if (GameLogicController::ScreenshotMode) return;
  // A booster tutorial that is due keeps the others away, even when it is not the current one for
  // this level and so is not shown now.
  if (const auto booster = TutorialData::WillEnableTutorial(kBoosterTutorials)) {
    if (TutorialData::CurrentTutorialBooster() == TutorialData::BoosterTutorial{*booster, LevelNumber()}) TutorialData::CheckToShowTutorial(*booster);
    return;
  }
  const int reward = LevelDifficultyRewardUtils::GetWinRewardByLevel(LevelNumber());
  // The tag is explained only if the level shows it, this is the first try and the win pays more
  // than 1; otherwise the Ufo tutorial gets its turn.
  const bool showsTag =
      LevelDifficultyRewardUtils::WillShowTagAtLevel(LevelNumber()) && LevelDifficultyRewardUtils::IsFirstTry(LevelNumber()) && reward > 1;
  if (showsTag)
    TutorialData::CheckToShowTutorial(TutorialItem::TagHardLevel, {{"tagUI", difficultyTagUI->GetNode()}});
  else
    TutorialData::CheckToShowTutorial(TutorialItem::Ufo);
}

void StateBoosterSelection::OnExit(bool isAnim) {
  refresh.Stop();
  if (const auto streak = VormelLibs::UFO::PanelUFO::I()) streak->HidePanel();
  GameState::OnExit(isAnim);
}

void StateBoosterSelection::UpdatePreBoosterUI() { PreBoosters::UpdateUI(); }
void StateBoosterSelection::UpdatePerSeconds() { UpdatePreBoosterUI(); }

// ---------------------------------------------------------------- buttons

void StateBoosterSelection::ReportStart() {
  // A restart from Pause ends the running try before it reports a new start, while one from Fail
  // reports the start alone. Any other screen reports nothing.
  if (!OpenWhenRestart) return GameEventLog::TrackLevelStart(LevelNumber(), IsFromHome ? "play_home" : IsSkipLevel ? "play_skip" : "play_next");
  if (*LastScreen == "Fail") return GameEventLog::TrackLevelStart(LevelNumber(), "replay");
  if (*LastScreen != "Pause") return;
  GameEventLog::TrackLevelEnd(LevelNumber(), false, "RESTART");
  GameEventLog::TrackLevelStart(LevelNumber(), "restart");
}

void StateBoosterSelection::OnPlayClicked() {
  const Ref<StateManager> navigator = StateManager::I();
  navigator->ExitPopUpAll();
  // Must come before StartNewLevel, so that the board knows its boosters when the level is set up.
  PreBoosters::TakeAlong();
  ReportStart();
  // A second tap would spend boosters and start the level again; OnEnter turns the button back on.
  ButtonPlay->SetInteractable(false);
  GameManager::I()->ClockController->_Reset();
  GameManager::I()->StartNewLevel(OpenWhenRestart);
  // The flags are static and outlive the popup. They go only after ReportStart and StartNewLevel
  // have read them; a leftover IsFromHome would show the close button next time.
  IsFromHome = OpenWhenRestart = IsSkipLevel = false;
  LastScreen = "";
  navigator->LoadState("Game");
  navigator->ClearSkeletonAnimationsInChildren();
  // The current level counts from 0, so the first level shows no time progress.
  if (GameData::GetCurrentLevel() > 0) navigator->StateGame->ShowTimeProgress();
  navigator->StateGame->UpdateLevelText();
}

void StateBoosterSelection::OnCloseClicked() {
  SpaceMissionSyncToMain::ShowMiniBottomBanner(false, false);
  Close();
  // A chosen ExtraBox is kept.
  PreBoosters::Drop(PreBoosters::AllButBox);
}
