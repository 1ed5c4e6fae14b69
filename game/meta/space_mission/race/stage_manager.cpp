/*
 * Carries the player's progress from level results to the store and the screen. Wins, losses and
 * joining a stage change CurrentStageInfo, which is then saved, while MovingManager is told of the
 * new step and SpaceMissionManager of a finished stage or mission. Init has to come first, because
 * the other methods read the stage list, the loop setting and _syncIO that it sets.
 */
#include "game/meta/space_mission/race/stage_manager.h"

#include "engine/ui/graphics/text.h"
#include "game/meta/space_mission/hooks/space_mission_sync_io.h"
#include "game/meta/space_mission/popups/reward_claimed_panel.h"
#include "game/meta/space_mission/popups/reward_info_popup_manager.h"
#include "game/meta/space_mission/race/moving_manager.h"
#include "game/meta/space_mission/season/data_manager.h"
#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(StageManager, FIELDS(rewardClaimedPanel, stageDescriptionTMP, stageTitleTMP, firstRankIconRect)
                           OPERATIONS(ShowRewardPnlWhenUserClickClaim, OnShowCurrentFirstRankReward))

int StageManager::StageIndex() const { return std::clamp(CurrentStageInfo.currentStageConfig - 1, 0, std::max(_stageConfigList.Count() - 1, 0)); }

bool StageManager::Init(const List<StageConfigDto>& stageConfigList, bool isEventLoopEnable, Ref<SpaceMissionSyncIO> syncIO) {
  _stageConfigList = stageConfigList;
  _isEventLoopEnable = isEventLoopEnable;
  _syncIO = syncIO;
  if (CurrentStageInfo.currentStep == -1) CurrentStageInfo = DataManager::LoadCurrentStageInfo();
  // Still -1 after loading means that no readable status is stored, so stage 1 with step 0 is
  // written. This has to precede Stage(), which picks its config by currentStageConfig.
  if (CurrentStageInfo.currentStep == -1) OnResetUserStepInStage(true);
  _rewardList = Stage().rewardList;
  stageDescriptionTMP->SetText(
      Format("Beat {0} consecutive levels on your first try before others to complete the mission!", Stage().numOfStepToFinish));
  stageTitleTMP->SetText(Format("Space Mission {0}", CurrentStageInfo.currentStageDisplay));
  return CheckIsFinishAllStages();
}

// With 3 stages, display number 3 is still being raced and 4 means finished; a looping event
// doesn't finish.
bool StageManager::CheckIsFinishAllStages() const { return _stageConfigList.Count() < CurrentStageInfo.currentStageDisplay && !_isEventLoopEnable; }

bool StageManager::CheckIfUserWinStage() {
  if (CurrentStageInfo.currentStep < Stage().numOfStepToFinish) return false;
  stageDescriptionTMP->SetText(_isEventLoopEnable ? _syncIO->DefaultTextForWinWithLoop() : _syncIO->DefaultTextForWin());
  Log::Info("<color=red>UserWin</color>");
  // A won stage that is already stored stays, so calling this again doesn't replace its rewards
  // with those of a changed config.
  if (!DataManager::LoadWonStage()) DataManager::SaveWonStage(Stage());
  return true;
}

void StageManager::OnUserWinStepTrigger() {
  const auto race = MovingManager::I();
  race->OnUpdateAIStep(false);   // who got there by now was first
  if (race->HasWinnerInStage) return;
  // The step goes up before the check that compares it: where 5 steps finish the stage, a win at
  // step 4 makes it 5 and wins.
  CurrentStageInfo.currentStep++;
  const bool hasWon = CheckIfUserWinStage();
  if (hasWon) SpaceMissionManager::OnFinishStage->Raise(true);
  race->UpdateUserStep(CurrentStageInfo.currentStep, hasWon, false);
  DataManager::SaveCurrentStageInfo(CurrentStageInfo);
}

void StageManager::OnUserLoseWinStreakTrigger() {
  CurrentStageInfo.currentStep = 0;   // first: reading the race tells the home button
  MovingManager::I()->UpdateUserStep(0, false, true);
  // The step is 0 by now; this also clears the rank and stores the status, with both stage numbers
  // kept.
  OnResetUserStepInStage(false);
}

void StageManager::OnResetUserStepInStage(bool isResetAllStages) {
  CurrentStageInfo = isResetAllStages ? StageInfoStatus{1, 1, 0, 0}
                                      : StageInfoStatus{CurrentStageInfo.currentStageDisplay, CurrentStageInfo.currentStageConfig, 0, 0};
  DataManager::SaveCurrentStageInfo(CurrentStageInfo);
}

void StageManager::OnOtherPlayerWinStageTrigger(int aiNumWin) {
  stageDescriptionTMP->SetText(_syncIO->DefaultTextForLose());
  Log::Info(Format("You're failed stage. Try again!. <color=red>AI{0} wins</color>", aiNumWin));
}

void StageManager::ShowRewardPnlWhenUserClickClaim() {
  if (!MovingManager::I()->IsUserWin) return;
  rewardClaimedPanel->SetDataReward(StageIndex(), Stage().rewardList);
  rewardClaimedPanel->OnOpen();
  SpaceMissionManager::I()->OnExitBtnClick();
}

void StageManager::OnJoinNextStage() {
  const int next = CurrentStageInfo.currentStageDisplay + 1;
  // The display number counts on while the config number stops at the last stage: from display 3
  // of 3 stages come 4 and 3, so StageIndex() remains 2. The step starts again, but the rank is
  // carried over.
  CurrentStageInfo = {next, std::clamp(next, 0, _stageConfigList.Count()), 0, CurrentStageInfo.currentRank};
  DataManager::SaveCurrentStageInfo(CurrentStageInfo);
  // This compares the display number just raised, so it has to follow the assignment.
  if (CheckIsFinishAllStages()) SpaceMissionManager::I()->OnUserCompletedSpaceMission();
}

void StageManager::OnShowCurrentFirstRankReward() { OnShowFirstRankReward(firstRankIconRect, nullptr); }
void StageManager::OnShowFirstRankReward(Ref<Node> posRect, Ref<Node> posRectParent) {
  // Shows the list taken at the last Init, so joining a stage doesn't change it until Init runs
  // again.
  RewardInfoPopupManager::I()->OnShowInfoPanel(_rewardList, posRect, posRectParent, 0);
}
