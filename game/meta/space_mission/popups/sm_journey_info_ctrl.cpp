/*
 * Draws the journey map from the stage state: which chests stand open, which planets are ticked
 * and how far the bar has come. Init takes that state from the stage manager and has to run before
 * the panel is enabled, since enabling redraws from it. Opening remembers whether this is the
 * first show, and closing uses that to choose where the player goes next.
 */
#include "game/meta/space_mission/popups/sm_journey_info_ctrl.h"

#include "engine/ui/controls/slider.h"
#include "game/meta/space_mission/popups/reward_info_popup_manager.h"
#include "game/meta/space_mission/race/moving_manager.h"
#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(ChestJourneyInfo, FIELDS(parentRect, chestClosedRect, chestOpenedRect, tickObject))
DESCRIBE(SM_JourneyInfoCtrl, FIELDS(ignoreDefaultOpenFx, onOpenTrigger, onCloseTrigger, ownRect, planetStageTickDoneList, chestInfoList,
                                    progressBarSlider, progressRatio, extendYOffsetShowChestInfo) OPERATIONS(OnOpen, OnExit, OnShowChestInfo))

void SM_JourneyInfoCtrl::Init() {
  const auto stages = SpaceMissionManager::I()->GetStageManager();
  _currentStageInfo = stages->CurrentStageInfo;
  _stageConfigList = stages->GetStageConfigList();
}

void SM_JourneyInfoCtrl::SetDataToUI() {
  const int stage = _currentStageInfo.currentStageDisplay, count = static_cast<int>(chestInfoList.size());
  // The current stage isn't done yet, so stage 2 of three gives 1: the first chest is open and the
  // bar stands at 0.28 with the default ratio.
  const int done = stage < 1 ? count : std::min(stage - 1, count - 1);   // below 1: all of them
  progressBarSlider->SetValueQuietly(stage < 1 ? 1 : progressRatio * static_cast<float>(done));
  for (size_t i = 0; i < chestInfoList.size(); i++) {
    const bool isDone = static_cast<int>(i) < done;
    const ChestJourneyInfo& chest = chestInfoList[i];
    chest.chestClosedRect->SetActive(!isDone);
    chest.chestOpenedRect->SetActive(isDone);
    if (chest.tickObject) chest.tickObject->SetActive(isDone);
    if (i < planetStageTickDoneList.size()) planetStageTickDoneList[i]->SetActive(isDone);
  }
}

void SM_JourneyInfoCtrl::OnOpen(bool isFirstShow) {
  _isFirstShow = isFirstShow;
  _isShowingJourneyMap = true;
  onOpenTrigger.Raise();
  if (!ignoreDefaultOpenFx) ownRect->SetActive(true);
}

void SM_JourneyInfoCtrl::OnExit() {
  // A second close finds the flag down and returns, so the event and the next view come once for
  // each opening.
  if (!std::exchange(_isShowingJourneyMap, false)) return;
  onCloseTrigger.Raise();
  if (!ignoreDefaultOpenFx) ownRect->SetActive(false);
  if (_isFirstShow)
    SpaceMissionManager::I()->OnOpenSpaceMissionStageView();
  else
    MovingManager::I()->OnUpdateAIStep(false);
}

void SM_JourneyInfoCtrl::OnShowChestInfo(int chestNumFrom1) {
  const int stage = chestNumFrom1 - 1;
  // Chest 2 is index 1. Both lists are checked, since configs and chests come from different
  // places and may differ in length.
  if (stage < 0 || stage >= _stageConfigList.Count() || stage >= static_cast<int>(chestInfoList.size())) return;
  RewardInfoPopupManager::I()->OnShowInfoPanel(_stageConfigList[stage].rewardList, chestInfoList[static_cast<size_t>(stage)].parentRect, nullptr,
                                               extendYOffsetShowChestInfo);
}
