#pragma once

#include "game/app/state_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/flow/state_game.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"
#include "services/service.h"
#include "tests/board/board_rig.h"

// A player who knows all boosters, in a small level.
class FlowRig : public BoardRig {
 public:
  static constexpr int kLevel = 4;

  void SetUp() override {
    BoardRig::SetUp();
    GameData::SetChangedCoinValue();   // else home has something to tell
    for (const TutorialItem item : ValuesOf<TutorialItem>()) TutorialData::SetDidShow(item);
  }
  void Play(int level = kLevel) {
    StartLevel(level);
    Run(1);
    Services::TakeCalls();
  }
  static Ref<StateGame> Display() { return StateManager::I()->StateGame; }
  static ClockController& Clock() { return *Root().ClockController; }
  static bool IsOpen(const std::string& popup) { return StateManager::I()->IsPopupShowing(popup); }

  // Takes so many of one kind from the board, as taps would.
  static void TakeOfOneKind(int count) {
    const int kind = Board()->dragableObjects.front()->index;
    for (const auto& object : GameLogicController::Objects(Board()->dragableObjects))
      if (count > 0 && object->index == kind && Board()->AddObjectToHolder(object, false, true)) count--;
  }
  static std::vector<std::string> Reported() {   // level starts and ends: "level_start restart"
    std::vector<std::string> all;
    for (const Services::Call& call : Services::TakeCalls()) {
      const std::string text = Services::ToText(call);
      if (!Contains(text, "Firebase")) continue;
      for (const char* event : {"level_start", "level_end"})
        if (Contains(text, event)) all.push_back(text);
    }
    return all;
  }
};
