/*
 * Opens and closes the screens of the race, passes won and lost levels on to the stage, and clears
 * or carries over its data when a stage or a season ends. The saved status picks the screen: the
 * start panel until the player has joined, then the journey map once, then the stage itself.
 * Ending a season goes from the outside in: first it puts aside what must outlast it, then it
 * deletes the saved data, and then it resets the stage in memory and tells the listeners.
 */
#include "game/meta/space_mission/space_mission_manager.h"

#include "engine/time/tween.h"
#include "engine/ui/graphics/image.h"
#include "game/meta/owed_rewards.h"
#include "game/meta/space_mission/home/home_btn_text_show.h"
#include "game/meta/space_mission/home/sm_mini_banner_manager.h"
#include "game/meta/space_mission/hooks/sound_manager.h"
#include "game/meta/space_mission/hooks/space_mission_sync_io.h"
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"
#include "game/meta/space_mission/popups/reward_info_popup_manager.h"
#include "game/meta/space_mission/popups/sm_journey_info_ctrl.h"
#include "game/meta/space_mission/popups/sm_start_pnl_ctrl.h"
#include "game/meta/space_mission/race/moving_manager.h"
#include "game/meta/space_mission/season/data_manager.h"
#include "game/meta/space_mission/season/date_time_manager.h"
#include "game/meta/space_mission/season/fetch_config_manager.h"

DESCRIBE(SpaceMissionManager,
         FIELDS(OnDoRacerWinFx, OnOneRacerWinResetData, OnResetParameterForNewStage, OnNoInternetNotification, stageManager, bgArtInStageSO,
                smDynamicReward, syncIO, journeyInfoMapCtrl, startPnlCtrl, mechanicLayerPnl, backLayerPnl, fontLayerPnl, uiComponents, topBgComponent,
                titlePnl, coverPnl, blockTouchPnl, topBgImg, botBgImg, chestImg, openSMFxDuration, openSMFxStrength, stageNameList,
                startPnlTitlePrefix, chestPosListForStage) OPERATIONS(OnOpenSpaceMission, OnExitBtnClick, ShowJourneyMapAfterFirstStart,
                                                                      ForceStartSpaceMission, OnUserClaimRewardClick, OnTriggerUpdateAiStep))

// ---------------------------------------------------------------- levels

void SpaceMissionManager::OnTriggerUserWin() {
  // A level counts only while the stage has no winner, the race is open to this player and he has
  // joined. The same test guards a lost streak below.
  if (!MovingManager::I()->HasWinnerInStage && _hasSpaceMission && _hasJoinedSpaceMission) stageManager->OnUserWinStepTrigger();
}
void SpaceMissionManager::OnTriggerUserLoseWinStreak() {
  if (!MovingManager::I()->HasWinnerInStage && _hasSpaceMission && _hasJoinedSpaceMission) stageManager->OnUserLoseWinStreakTrigger();
}

// ---------------------------------------------------------------- opening and closing

void SpaceMissionManager::ForceOpenSpaceMissionPopup(const Action<bool>& callback) {
  CheckConditionToShow(false, Action<bool>([this, callback](bool isThere) {
                         // The caller gets the answer before the popup opens, and also when there
                         // is no race.
                         if (callback) callback(isThere);
                         if (isThere) OnOpenSpaceMission();
                       }));
}

void SpaceMissionManager::OnOpenSpaceMission() {
  if (_isNoInternet) return OnNoInternetNotification.Raise();
  // The stage view switches uiComponents on and the exit switches it off, so an active one means
  // that the race is already open.
  if (uiComponents->IsActive()) return;
  ForceCloseBottomBanner();
  // Raised before the checks below, so that they see what its listeners have changed, such as a
  // season that is over.
  ReInitAfterEndTime();
  if (!DateTimeManager::I()->IsInDuration) return SpaceMissionSyncToMain::I()->CheckAutoShow();   // it has just ended: home hands out what is owed
  ReadJoined();
  if (!_hasJoinedSpaceMission)
    ShowStartPnl();
  else if (DataManager::LoadJourneyMapStatus() == 1)
    OnOpenSpaceMissionStageView();
  else
    ShowJourneyMapAfterFirstStart(true);
}

void SpaceMissionManager::ShowStartPnl() {
  if (stageManager->CheckIsFinishAllStages()) return;
  const StageInfoStatus& stage = stageManager->CurrentStageInfo;
  startPnlCtrl->OnOpenStartPnl(Format("{0} {1}", startPnlTitlePrefix, stage.currentStageDisplay), stage.currentStageConfig);
}

void SpaceMissionManager::StoreJoined() {
  DataManager::SaveStartPnlStatus(1);
  // kMin means that no start was saved. Joining a second time thus keeps the first start time.
  if (DataManager::LoadStageStartTime() == DateTime::kMin) DataManager::SaveStageStartTime();
}

// With false it comes from joining and saves that first; with true the player has joined before,
// and only the bottom banner must go.
void SpaceMissionManager::ShowJourneyMapAfterFirstStart(bool isIgnoreStartPnl) {
  if (isIgnoreStartPnl)
    ForceCloseBottomBanner();
  else
    StoreJoined();
  if (DataManager::LoadJourneyMapStatus() == 1) {
    // This can't go round in circles: OnOpenSpaceMission calls back only while the map status
    // isn't 1, and here it is 1. As the player has joined by now, he gets the stage view.
    OnOpenSpaceMission();
  } else {
    // Saved before the map opens, so that the next opening leads to the stage and not to the map
    // again.
    DataManager::SaveJourneyMapStatus();
    MovingManager::I()->IsFirstTimeForShowReward = true;
    topBgComponent->SetActive(false);
    fontLayerPnl->SetActive(true);
    journeyInfoMapCtrl->OnOpen(true);
  }
  if (!startPnlCtrl->IsActivePnl()) return;
  startPnlCtrl->OnExitStartPnl();
  _hasInitHomeBtnValue = false;
}

void SpaceMissionManager::ForceStartSpaceMission() {
  // Must come before the banner, because ForceOpenBottomBanner reads the joined status back from
  // storage.
  StoreJoined();
  _hasInitHomeBtnValue = false;
  ReInitAfterEndTime();
  ForceOpenBottomBanner(false);
}

void SpaceMissionManager::OnOpenSpaceMissionStageView() {
  _isOpeningSpaceMissionPopup = true;
  if (SpaceMissionPlugin::SoundManager::Exists()) SpaceMissionPlugin::SoundManager::I()->backgroundMusic.Raise();
  journeyInfoMapCtrl->OnExit();
  OnOpenSpaceMissionPopup->Raise();
  for (const Ref<Node>& layer : {mechanicLayerPnl, backLayerPnl, uiComponents, topBgComponent, fontLayerPnl, titlePnl}) layer->SetActive(true);
  const float half = openSMFxDuration * 0.5f;
  Sequence pulse;
  // With the defaults the cover grows to 1.02 in 0.1 s and shrinks back to 1 in another 0.1 s.
  pulse.Append(tween::Scale(coverPnl, openSMFxStrength, half)).Append(tween::Scale(coverPnl, 1, half));
  // The racers move when the pulse has ended, so the player sees their steps on the open screen.
  // Target(this) is what lets the Kill in OnExitBtnClick find the pulse.
  pulse.Play().Target(this).OnComplete([this] {
    MovingManager::I()->UpdateUserStep(stageManager->CurrentStageInfo.currentStep, stageManager->CheckIfUserWinStage(), false);
    MovingManager::I()->OnUpdateAIStep(false);
    PreUpdateUserHomeBtnRankData();
  });
}

void SpaceMissionManager::OnExitBtnClick() {
  _isOpeningSpaceMissionPopup = false;
  const auto race = MovingManager::I();
  // Only a race that somebody else has won is reset on leaving. One that the player has won stays
  // until TriggerUserClaimedReward, or the prize would be lost with it.
  if (race->HasWinnerInStage && !race->IsUserWin) ResetStageParameters(false);   // the same stage begins anew
  tween::Of(this).Kill();
  // A pulse killed halfway would leave the cover enlarged, so its scale is put back by hand.
  coverPnl->SetLocalScale({1, 1, 1});
  RewardInfoPopupManager::I()->OnCloseInfoPanel();
  for (const Ref<Node>& layer : {mechanicLayerPnl, uiComponents, backLayerPnl, fontLayerPnl}) layer->SetActive(false);
  OnCloseSpaceMissionPopup->Raise();
}

void SpaceMissionManager::CloseAllUI() {
  OnExitBtnClick();
  SetActiveBtnParent(false);
  ForceCloseBottomBanner();
  startPnlCtrl->OnExitStartPnl();
}

void SpaceMissionManager::OnNoInternetCloseAll() {
  if (_isNoInternet) return;
  _isNoInternet = true;
  CloseAllUI();
  const auto text = HomeBtnText();
  // CloseAllUI has just hidden the parent, so ActiveSelf is asked: the node's own switch still
  // tells whether the text was in use. Only then does the button come back, with the notice on it.
  if (!_hasInitHomeBtnValue || !text || !text->GetNode()->ActiveSelf()) return;
  SetActiveBtnParent(true);
  text->ShowNoInternet(true);
}

void SpaceMissionManager::ForceOpenBottomBanner(bool isShowWinFx) {
  if (!_hasSpaceMission) return;
  ReadJoined();
  SM_MiniBannerManager::I()->OnShowMiniBottomBanner(isShowWinFx);
}
void SpaceMissionManager::ForceCloseBottomBanner() { SM_MiniBannerManager::I()->OnCloseBottomBanner(); }
void SpaceMissionManager::SetActiveBtnParent(bool isActive) { syncIO->SetActiveEventBtnParentRect(isActive); }
void SpaceMissionManager::SetBlockTouch(bool isBlocked) { blockTouchPnl->SetActive(isBlocked); }
void SpaceMissionManager::OnTriggerUpdateAiStep() { MovingManager::I()->OnUpdateAIStep(false); }

// ---------------------------------------------------------------- the end of a stage

void SpaceMissionManager::ResetStageParameters(bool isResetAllStages) {
  // Without clearing _isAlreadyGetNewName, GetAiRacerInfoForStage would return early and the next
  // stage would keep the old racers.
  _isAlreadyGetNewName = _hasJoinedSpaceMission = _hasInitHomeBtnValue = false;
  // Has to be saved before PreUpdateUserHomeBtnRankData, which reads it again: with 0 the home
  // button gets -1 for both rank and step.
  DataManager::SaveStartPnlStatus(0);
  stageManager->OnResetUserStepInStage(isResetAllStages);
  MovingManager::I()->ResetParameter();
  PreUpdateUserHomeBtnRankData();
  DataManager::DeleteStageData();
  OnResetParameterForNewStage.Raise();
  SM_MiniBannerManager::I()->OnResetBannerFx();
}

void SpaceMissionManager::ResetAllParametersOrSaving() {
  DataManager::DeleteSavedData();
  ResetStageParameters(true);
}

void SpaceMissionManager::EndSeason() {
  // The prize has to be read before the reset below deletes the saved data. A stage that was won
  // turns into owed rewards, one entry for each reward on its list; otherwise the race is kept,
  // and BeginSeason can return to it.
  if (const auto won = DataManager::LoadWonStage())
    for (const SpaceMissionReward& reward : won->rewardList) OwedRewards::Add(reward.name, reward.amount);
  else
    DataManager::KeepRace();
  ResetAllParametersOrSaving();
}

void SpaceMissionManager::BeginSeason(int season, const std::string& eventKey) {
  // The order matters: EndSeason empties the storage, so a kept race can be brought back only
  // after it, and the stage info is read last, from what was brought back.
  EndSeason();
  DataManager::ReturnToRace(season, eventKey);
  _isUserCompletedSpaceMission = false;
  stageManager->CurrentStageInfo = DataManager::LoadCurrentStageInfo();
}

void SpaceMissionManager::TriggerUserClaimedReward(const List<SpaceMissionReward>& rewards) {
  const auto race = MovingManager::I();
  // Worked out before the reset, which may clear both flags, because the last step needs the
  // answer too. When it is false, the rewards are still passed on, but the stage stays as it is.
  const bool isFirst = race->HasWinnerInStage && race->IsUserWin;
  if (isFirst) I()->ResetStageParameters(false);
  // The stage is already reset when the listeners get the rewards, so a listener that asks about
  // the race sees the new state.
  OnUserClaimedReward->Raise(rewards);
  if (isFirst) I()->ReInitAfterEndTime();   // the button leads to the next planet at once
}

void SpaceMissionManager::OnUserCompletedSpaceMission() {
  // Must be set before the signal: CheckConditionToShow counts a completed race as not running,
  // and so hides it when a listener starts the race again.
  _isUserCompletedSpaceMission = true;
  ReInitAfterEndTime();
}
