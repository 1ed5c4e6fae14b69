#pragma once

#include "engine/scene/component.h"
#include "game/meta/space_mission/season/space_mission_records.h"

class RewardClaimedPanel;
class SpaceMissionSyncIO;
class Text;

// The stage that is on, and the player's way through it: a step for each level that is won, and back to the start with one that is lost.
class StageManager : public Component {
  COMPONENT(StageManager, Component)

 public:
  bool Init(const List<StageConfigDto>& stageConfigList, bool isEventLoopEnable, Ref<SpaceMissionSyncIO> syncIO);   // whether all is done
  void OnUserWinStepTrigger();
  void OnUserLoseWinStreakTrigger();
  bool CheckIfUserWinStage();
  void OnOtherPlayerWinStageTrigger(int aiNumWin);
  void ShowRewardPnlWhenUserClickClaim();
  void OnJoinNextStage();
  void OnResetUserStepInStage(bool isResetAllStages);
  bool CheckIsFinishAllStages() const;
  void OnShowCurrentFirstRankReward();
  void OnShowFirstRankReward(Ref<Node> posRect, Ref<Node> posRectParent);
  const List<StageConfigDto>& GetStageConfigList() const { return _stageConfigList; }
  int StageIndex() const;   // from 0, always one that there is
  const StageConfigDto& Stage() const { return _stageConfigList[StageIndex()]; }

  StageInfoStatus CurrentStageInfo{-1, -1, -1, -1};   // read from the store when it is first needed

 private:
  List<StageConfigDto> _stageConfigList;
  bool _isEventLoopEnable = false;
  List<SpaceMissionReward> _rewardList;
  Ref<SpaceMissionSyncIO> _syncIO;

  Ref<RewardClaimedPanel> rewardClaimedPanel;
  Ref<Text> stageDescriptionTMP, stageTitleTMP;
  Ref<Node> firstRankIconRect;
};
