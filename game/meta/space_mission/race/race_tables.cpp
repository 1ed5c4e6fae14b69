/*
 * Draws and answers where each computer racer stands, as one list of steps per racer whose index
 * is the round. Collect picks the racers and has to come first, Draw takes a stored set or draws
 * one, and StepAt turns minutes into a round and reads the list. As long as no list reaches the
 * finish, StepAt can draw further batches; what was drawn is saved, so a later start reads the
 * same race.
 */
#include "game/meta/space_mission/race/race_tables.h"

#include "game/meta/space_mission/race/racer_names.h"
#include "game/meta/space_mission/season/data_manager.h"

namespace {

// Rounds are whole, but their length in minutes need not be.
int RoundAt(double minutes, const AIConfigDto& racer) { return static_cast<int>(std::min(minutes / racer.minCompletePerRound + 1e-9, 1e9)); }

}   // namespace

void RaceTables::Collect(const StageConfigDto& stage, const List<Shared<AIConfigDto>>& profiles) {
  steps = stage.numOfStepToFinish;
  racers = {};
  for (const int number : stage.aiPlayerList) {
    const int at = profiles.FindIndex([&](const auto& p) { return p->aiNum == number; });
    if (at >= 0) racers.Add(profiles[at]);
  }
  // From here on the place in this list is the number by which callers ask for a racer.
  for (int i = 0; i < racers.Count(); i++) std::swap(racers[i], racers[RaceRandom().Range(0, racers.Count())]);
}

void RaceTables::Draw() {
  if (TakeStored()) return;
  for (const auto& racer : racers) {
    racer->stepByTimeList = {};
    racer->stepByTimeList.Add(0);
    Run(*racer, steps);
  }
  if (_hasWinnerInAiData)
    GenerateFullTableFitTime();
  else
    DrawMore();
  Save();
}

void RaceTables::DrawMore() {
  for (const auto& racer : racers) {
    // Run counts from 0 again, so the racer is put back to the start first.
    racer->stepByTimeList.Add(0);
    Run(*racer, steps);
  }
  GenerateFullTableFitTime();
}

// A table that doesn't belong to this stage, or was spoilt, is drawn anew.
bool RaceTables::TakeStored() {
  const auto stored = DataManager::LoadAiDataTable();
  if (!stored || !stored->aiDataTableList || stored->aiDataTableList.Count() != racers.Count()) return false;
  bool hasFinish = false;
  for (const auto& racer : stored->aiDataTableList) {
    // A length of 0 would divide by zero in RoundAt; the negated test also catches NaN.
    if (!racer || !racer->stepByTimeList || racer->stepByTimeList.Empty() || !(racer->minCompletePerRound > 0)) return false;
    if (racers.FindIndex([&](const auto& mine) { return mine->aiNum == racer->aiNum; }) < 0) return false;
    hasFinish |= racer->stepByTimeList.Contains(steps);
  }
  if (hasFinish != stored->hasWinnerInData) return false;
  racers = stored->aiDataTableList;
  _highestStepInAIData = stored->highestStepInData;
  _hasWinnerInAiData = stored->hasWinnerInData;
  return true;
}

// With 3 steps, the rounds win, win, lose, win, win, win give 0, 1, 2, 0, 1, 2, 3 after the
// starting entry is counted in; at 10 minutes a round the finish, at index 6, is at 60 minutes.
void RaceTables::Run(AIConfigDto& racer, int rounds) {
  int step = 0;
  for (int round = 0; round < rounds; round++) {
    step = RaceRandom().Unit() < racer.winRate ? step + 1 : 0;
    _highestStepInAIData = std::max(_highestStepInAIData, racer.stepByTimeList.Count());
    racer.stepByTimeList.Add(step);
    if (step < steps) continue;
    const double finish = racer.minCompletePerRound * (racer.stepByTimeList.Count() - 1);
    _totalMinHasAiWin = _hasWinnerInAiData ? std::min(_totalMinHasAiWin, finish) : finish;
    _hasWinnerInAiData = true;
    return;
  }
}

// Those with short rounds have played only a part of the race by then. Who has finished stays at the finish.
void RaceTables::GenerateFullTableFitTime() {
  const int highest = _highestStepInAIData;
  for (const auto& racer : racers) {
    const int length = racer->stepByTimeList.Count(), missing = RoundAt(_totalMinHasAiWin, *racer) - length - 1;
    if (missing > 0 && racer->stepByTimeList.Last() != steps) Run(*racer, missing);
  }
  // Run may have raised this for single racers, so the value from before the extra rounds is put
  // back.
  _highestStepInAIData = highest;
}

void RaceTables::Save() const { DataManager::SaveAiDataTable({racers, _hasWinnerInAiData, _highestStepInAIData}); }

int RaceTables::StepAt(int racer, double minutes) {
  const AIConfigDto& r = *racers[racer];
  const int round = RoundAt(minutes, r);
  // Asked before the loop, which ends this condition; only tables that grew are saved.
  const bool isBeyond = !_hasWinnerInAiData && round >= _highestStepInAIData;
  while (!_hasWinnerInAiData && round >= _highestStepInAIData) DrawMore();
  if (isBeyond) Save();
  // Past the end of a list the last entry holds, which for a finished racer is the finish.
  return r.stepByTimeList[std::min(round, r.stepByTimeList.Count() - 1)];
}

RaceTables::Finish RaceTables::FirstFinish(double before) const {
  Finish first{-1, before};
  for (int i = 0; i < racers.Count(); i++) {
    const int round = racers[i]->stepByTimeList.IndexOf(steps);
    const double minutes = racers[i]->minCompletePerRound * round;
    // IndexOf gives -1 for a racer who never finishes, and the negative minutes that follow must
    // not win.
    if (round >= 0 && minutes < first.minutes) first = {i, minutes};
  }
  return first.racer < 0 ? Finish{} : first;
}

void RaceTables::Clear() { *this = {}; }
