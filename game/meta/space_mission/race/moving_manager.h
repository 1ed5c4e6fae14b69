#pragma once

#include "game/meta/space_mission/race/race_tables.h"
#include "game/meta/space_mission/singleton.h"

class HorizontalLayout;
class RacerController;

// The race of a stage: who is where at this minute, who is first, who has won. The first racer at the finish ends it, and from then on
// it stands still at that moment.
class MovingManager : public SpaceMissionPlugin::Singleton<MovingManager> {
  COMPONENT(MovingManager, Component)

 public:
  void Init(const StageConfigDto& stageConfig, const List<Shared<AIConfigDto>>& aiConfigList, const AiRacerInfoDto& aiRacerInfoList, int artId);
  void OnUpdateAIStep(bool inNeedUpdateUserStep);   // reads the race now; with the player's stored step first, if asked
  void UpdateUserStep(int stepToMove, bool hasWonStage, bool backToOrigin);
  void ReloadUserInfo(const UserRacerInfoDto& userInfo);
  void ResetParameter();

  bool HasWinnerInStage = false, IsUserWin = false;
  bool IsFirstTimeForShowReward = false;   // the prize of the first place is still to be shown
  const List<Ref<RacerController>>& RacerRankList() const { return _racerRankList; }
  Ref<RacerController> UserRacer() const { return _userMovingObj; }

 private:
  void FirstGenerate(const List<Shared<AIConfigDto>>& aiConfigList);
  void CreateViews();
  void PrepareForAiMovingFx(double totalPassMin, bool isWinCase, int winner);
  void ReCheckForCorrectWinnerInDataTable(int aiWin);
  void OnUserWinStageMoving();
  void MarkWonAt(double minutes);
  void UpdateFirstRankOfRacers();
  void AiMovingFxAfterCalculating();
  void PlaceRankIcons();
  double MinutesNow();

  // ---- set in the scene
  float racerMovingSpeed = 1, winningYDistanceBuffer = 10;
  Ref<Node> startPosRect, desPosRect, rankingPosRect;
  std::vector<Ref<Node>> RankIconImgList;
  Ref<HorizontalLayout> horizontalMovingLayout;
  Ref<Node> aiObjContainer, linesContainer;
  Ref<RacerController> aiMovingTemplate;

  bool _isDoneFirstGenerate = false, _hasDoneRaceAnim = false;
  float _stepYDistance = 0;
  StageConfigDto _stageConfig;
  DateTime _stageStartTime;
  int _totalStepInStage = 0, _artId = 0;
  RaceTables tables;
  List<Ref<RacerController>> _aiMovingObjList, _racerRankList;
  Ref<RacerController> _userMovingObj;
  AiRacerInfoDto _aiRacerInfoList;
  UserRacerInfoDto _userInfo;
  LastWinningData _lastWinningData;
};
