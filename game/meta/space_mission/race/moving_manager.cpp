/*
 * Runs the race of a stage on screen: it asks the tables how far each computer racer is after the
 * minutes passed, sets the targets of the marks, ranks them, and then lets them move. Init builds
 * tables and marks once, until ResetParameter allows it again. Updates then go through
 * OnUpdateAIStep, and the ranking must come before the moves, which depend on who is first. Once
 * somebody has won, the stored minute of the win replaces the clock, so the standings stay the
 * same after a restart.
 */
#include "game/meta/space_mission/race/moving_manager.h"

#include "engine/time/time.h"
#include "engine/ui/layout/line_layout.h"
#include "game/meta/space_mission/home/sm_mini_banner_manager.h"
#include "game/meta/space_mission/race/racer_controller.h"
#include "game/meta/space_mission/race/stage_manager.h"
#include "game/meta/space_mission/season/data_manager.h"
#include "game/meta/space_mission/season/date_time_manager.h"
#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(MovingManager, FIELDS(racerMovingSpeed, winningYDistanceBuffer, startPosRect, desPosRect, rankingPosRect, RankIconImgList,
                               horizontalMovingLayout, aiObjContainer, linesContainer, aiMovingTemplate))

namespace {

constexpr int kNobody = -1;

Ref<SpaceMissionManager> Manager() { return SpaceMissionManager::I(); }
Ref<StageManager> Stage() { return Manager()->GetStageManager(); }

}   // namespace

void MovingManager::Init(const StageConfigDto& stageConfig, const List<Shared<AIConfigDto>>& aiConfigList, const AiRacerInfoDto& aiRacerInfoList,
                         int artId) {
  // Read before the tables are used, since a stored win decides which minute the race is shown at.
  _lastWinningData = DataManager::LoadLastWinningData();
  HasWinnerInStage = _lastWinningData.hasWinner;
  _stageConfig = stageConfig;
  _totalStepInStage = stageConfig.numOfStepToFinish;
  _aiRacerInfoList = aiRacerInfoList;
  _artId = artId;
  _hasDoneRaceAnim = false;
  _userInfo = Manager()->UserInfo();
  if (!_isDoneFirstGenerate)
    FirstGenerate(aiConfigList);
  else if (Manager()->IsNoInternet())
    Manager()->PreUpdateUserHomeBtnRankData();
}

void MovingManager::FirstGenerate(const List<Shared<AIConfigDto>>& aiConfigList) {
  horizontalMovingLayout->SetEnabled(true);
  // The marks stand side by side below one node, so their distance doesn't depend on the screen.
  const float way = std::abs(desPosRect->LocalPosition().y - startPosRect->LocalPosition().y);
  // A way of 500 with 10 steps gives 50 a step.
  if (way > 0)
    _stepYDistance = way / static_cast<float>(_totalStepInStage);
  else
    Log::Error("SpaceMission: Position of MovingStartPoint cannot equal MovingDestination. Check again in hierarchy!");
  // The order matters: Draw needs the racers from Collect, and the first update below needs both
  // the tables and the marks.
  tables.Collect(_stageConfig, aiConfigList);
  tables.Draw();
  CreateViews();
  _isDoneFirstGenerate = true;
  OnUpdateAIStep(true);
  SM_MiniBannerManager::I()->Init(_totalStepInStage, _userMovingObj, _aiMovingObjList);
}

void MovingManager::CreateViews() {
  for (const Ref<Node>& container : {aiObjContainer, linesContainer})
    for (const Ref<Node>& child : container->Children()) Destroy(child);
  const auto make = [this](const RacerUIInfo& racer, bool isUser) {
    const auto view = Clone(aiMovingTemplate, aiObjContainer);
    view->SetActive(true);
    view->SetData(racer.racerName, Manager()->GetImgInAvatarImgList(racer.avatarId), _artId, isUser);
    return view;
  };
  _userMovingObj = make(_userInfo.userInfo, true);
  _aiMovingObjList = {};
  _racerRankList = {};
  for (int i = 0; i < _stageConfig.aiPlayerList.Count(); i++)
    _aiMovingObjList.Add(make(i < _aiRacerInfoList.aiInfoList.Count() ? _aiRacerInfoList.aiInfoList[i] : RacerUIInfo{}, false));
  // Four rivals put it at index 2, with two on each side.
  _userMovingObj->GetNode()->SetSiblingIndex(_aiMovingObjList.Count() / 2);   // the lane in the middle
}

double MovingManager::MinutesNow() {
  _stageStartTime = DataManager::LoadStageStartTime();
  // The clock stops at the win: a race won after 90 minutes is still read at 90 a day later.
  return HasWinnerInStage ? _lastWinningData.totalPassMinHasWinner : (Time::Now() - _stageStartTime).TotalMinutes();
}

void MovingManager::OnUpdateAIStep(bool inNeedUpdateUserStep) {
  // UpdateUserStep may call back into this method, but with false, so it goes no deeper.
  if (inNeedUpdateUserStep) UpdateUserStep(Stage()->CurrentStageInfo.currentStep, Stage()->CheckIfUserWinStage(), false);
  // Without a start there are no minutes to count, so only the rank on the home button is
  // refreshed.
  if (DataManager::LoadStageStartTime() == DateTime::kMin) return Manager()->PreUpdateUserHomeBtnRankData();
  if (HasWinnerInStage) _lastWinningData = DataManager::LoadLastWinningData();
  PrepareForAiMovingFx(MinutesNow(), false, kNobody);
}

// Sets the target of each computer racer for one minute of the race. If one stands at the finish
// outside a win case, the pass is dropped and begun again at the minute of the earliest finish.
// With finishes at 120 and 90 minutes and 150 passed, the second pass runs at 90, where only the
// second racer is there, so it wins and 90 is stored. That pass has isWinCase set and can't branch
// off again.
void MovingManager::PrepareForAiMovingFx(double totalPassMin, bool isWinCase, int winner) {
  if (totalPassMin < 0) {
    Log::Error("You're cheating date & time!!");
    return Manager()->CloseAllUI();
  }
  for (int i = 0; i < std::min(tables.Racers().Count(), _aiMovingObjList.Count()); i++) {
    int step = tables.StepAt(i, totalPassMin);
    const bool isThere = step >= _totalStepInStage;
    if (isThere && !isWinCase) return ReCheckForCorrectWinnerInDataTable(i);
    const bool isWinner = isThere && i == winner;
    if (isWinner && !HasWinnerInStage) {
      SpaceMissionManager::OnFinishStage->Raise(false);
      MarkWonAt(totalPassMin);
    } else if (isThere && HasWinnerInStage && !isWinner) {
      // FirstFinish gives equal times to the lower index, so the winner is marked before a tied
      // racer comes up here; of 10 steps that one is shown at 9.
      step = _totalStepInStage - 1;   // too late
    }
    const float steps = static_cast<float>(step);
    // With 50 a step, 10 steps and a buffer of 10, the winner's target is 1000 instead of 500, far
    // beyond the finish.
    _aiMovingObjList[i]->SetPreMoving(_stepYDistance * steps, _stepYDistance * (winningYDistanceBuffer + steps), step, isWinner);
  }
  UpdateFirstRankOfRacers();
  AiMovingFxAfterCalculating();
  SM_MiniBannerManager::I()->SetData(_userMovingObj, _aiMovingObjList);
}

void MovingManager::ReCheckForCorrectWinnerInDataTable(int aiWin) {
  // Finishes at or after the end of the event time don't count.
  const auto first = tables.FirstFinish(DateTimeManager::I()->GetTotalMinuteOfEventTime());
  PrepareForAiMovingFx(first.minutes, true, first.racer < 0 ? aiWin : first.racer);
}

void MovingManager::MarkWonAt(double minutes) {
  HasWinnerInStage = true;
  _lastWinningData = {true, minutes};
  DataManager::SaveLastWinningData(_lastWinningData);
}

void MovingManager::UpdateUserStep(int stepToMove, bool hasWonStage, bool backToOrigin) {
  if (_hasDoneRaceAnim) return;
  if (hasWonStage) return OnUserWinStageMoving();
  if (backToOrigin) {
    // Only prepared here; the next MoveToNext plays the fall.
    if (_userMovingObj) _userMovingObj->SetPreMovingBackToOrigin();
  } else if (_userMovingObj) {
    _userMovingObj->SetPreMoving(_stepYDistance * static_cast<float>(stepToMove), 0, stepToMove, false);
    if (_userMovingObj->IsActive()) _userMovingObj->MoveToNext(racerMovingSpeed);
  }
  OnUpdateAIStep(false);
}

void MovingManager::OnUserWinStageMoving() {
  // If a win is already stored, this is its minute, so marking it again keeps the same moment.
  const double minutes = MinutesNow();
  IsUserWin = true;
  MarkWonAt(minutes);
  if (_userMovingObj) {
    const float steps = winningYDistanceBuffer + static_cast<float>(_totalStepInStage);
    _userMovingObj->SetPreMoving(0, _stepYDistance * steps, _totalStepInStage, true);
    if (_userMovingObj->IsActive()) {
      _userMovingObj->MoveToNext(racerMovingSpeed, nullptr, nullptr, desPosRect, Action<>([this] {
                                                                                   // Only a finish reached with the popup open counts
                                                                                   // as shown; the flag then stops further moves.
                                                                                   if (Manager()->IsOpeningSpaceMissionPopup())
                                                                                     _hasDoneRaceAnim = true;
                                                                                   Manager()->OnDoRacerWinFx.Raise();
                                                                                 }).With(this));
      Manager()->OnOneRacerWinResetData.Raise();
    }
  }
  // As a win case this can't look for another winner, and rivals who are at the finish by now are
  // put one step back.
  PrepareForAiMovingFx(minutes, true, kNobody);
}

void MovingManager::UpdateFirstRankOfRacers() {
  _racerRankList = {};
  _racerRankList.Add(_userMovingObj);
  _racerRankList.AddAll(_aiMovingObjList);
  // More steps come first; on equal steps the one who got there earlier leads.
  _racerRankList.Sort([](const auto& a, const auto& b) {
    return a->TargetStepPos != b->TargetStepPos ? a->TargetStepPos > b->TargetStepPos : a->TimeMoved < b->TimeMoved;
  });
  for (const auto& racer : _racerRankList) racer->ResetRank();
  _racerRankList.First()->SetFirstRank();
  Stage()->CurrentStageInfo.currentRank = _racerRankList.IndexOf(_userMovingObj) + 1;
  Manager()->PreUpdateUserHomeBtnRankData();
}

void MovingManager::AiMovingFxAfterCalculating() {
  if (_hasDoneRaceAnim || !_userMovingObj->IsActive()) return;
  Later(0.1f, Action<>([this] { PlaceRankIcons(); }));
  for (int i = 0; i < _aiMovingObjList.Count(); i++) {
    const auto& racer = _aiMovingObjList[i];
    const bool isWinning = racer->IsWinner && racer->IsFirstRank;
    racer->MoveToNext(racerMovingSpeed, nullptr, nullptr, isWinning ? desPosRect : nullptr, Action<>([this, isWinning] {
                                                                                              if (!isWinning) return;
                                                                                              if (Manager()->IsOpeningSpaceMissionPopup())
                                                                                                _hasDoneRaceAnim = true;
                                                                                              Manager()->OnDoRacerWinFx.Raise();
                                                                                            }).With(this));
    if (!isWinning) continue;
    Manager()->OnOneRacerWinResetData.Raise();
    // Marks and table racers share their index.
    Stage()->OnOtherPlayerWinStageTrigger(tables.Racers()[i]->aiNum);
  }
}

void MovingManager::PlaceRankIcons() {
  if (horizontalMovingLayout->IsEnabled())
    for (const auto& racer : _racerRankList)
      if (const auto line = racer->GetLineUIRect()) line->SetParent(linesContainer);
  const int count = std::min(static_cast<int>(RankIconImgList.size()), _racerRankList.Count());
  for (int i = 0; i < count; i++) {
    const Ref<Node> icon = RankIconImgList[static_cast<size_t>(i)];
    tween::Of(icon).Kill();
    // Icon 0 goes to the leader, icon 1 to the second, each to the x of that racer's mark.
    const Vec3 to(_racerRankList[i]->GetNode()->Position().x, rankingPosRect->Position().y, icon->Position().z);
    tween::Move(icon, to, 0.2f).Unscaled().OnComplete([this, icon, isLast = i == count - 1] {
      icon->SetActive(true);
      if (!isLast) return;
      horizontalMovingLayout->SetEnabled(false);
      // The flag is spent only if the ranking is on screen, so a hidden one keeps the prize for a
      // later time.
      if (rankingPosRect->IsActive() && std::exchange(IsFirstTimeForShowReward, false) && !HasWinnerInStage) Stage()->OnShowCurrentFirstRankReward();
    });
  }
}

void MovingManager::ReloadUserInfo(const UserRacerInfoDto& userInfo) {
  if (!_userMovingObj) return;
  _userMovingObj->SetData(userInfo.userInfo.racerName, Manager()->GetImgInAvatarImgList(userInfo.userInfo.avatarId), _artId, true);
}

void MovingManager::ResetParameter() {
  horizontalMovingLayout->SetEnabled(true);
  // With _isDoneFirstGenerate down, the next Init builds everything anew, and the layout has to be
  // on again to place the new marks.
  HasWinnerInStage = IsUserWin = _hasDoneRaceAnim = _isDoneFirstGenerate = false;
  tables.Clear();
  _userMovingObj = nullptr;
  IsFirstTimeForShowReward = true;
  for (const Ref<Node>& icon : RankIconImgList) icon->SetActive(false);
}
