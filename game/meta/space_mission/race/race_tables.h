#pragma once

#include "game/meta/space_mission/season/space_mission_records.h"

// How far each computer racer is at any minute of the race. All of it is drawn in advance, so the race goes on while the game is closed.
// A racer must win as many rounds in a row as the stage has steps; a lost round sends it back to the start.
class RaceTables {
 public:
  void Collect(const StageConfigDto& stage, const List<Shared<AIConfigDto>>& profiles);   // in a drawn order
  void Draw();                                                                            // or takes what was stored
  int StepAt(int racer, double minutes);                                                  // draws more rounds when that is beyond all of them
  struct Finish {
    int racer = -1;   // none
    double minutes = 0;
  };
  Finish FirstFinish(double before) const;   // on equal times the one who stands first in the list
  void Clear();

  const List<Shared<AIConfigDto>>& Racers() const { return racers; }

 private:
  bool TakeStored();
  void DrawMore();
  void Run(AIConfigDto& racer, int rounds);
  void GenerateFullTableFitTime();
  void Save() const;

  List<Shared<AIConfigDto>> racers;   // the profiles themselves, until a stored table takes their place
  int steps = 0, _highestStepInAIData = 0;
  bool _hasWinnerInAiData = false;
  double _totalMinHasAiWin = 0;   // the earliest finish that was drawn: up to there all need a table; 0 before there is one
};
