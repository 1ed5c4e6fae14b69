#pragma once

#include "engine/base/base.h"

// A feature that runs on a schedule.
struct GameEvent {
  virtual ~GameEvent() = default;
  virtual bool IsEnableInHomeUI() const = 0;
};

struct GameEventConstant {
  static constexpr const char* MAGIC_CAULDRON = "magiccauldron";
};

// The host of all scheduled events. None is scheduled yet.
class GameEventManager {
 public:
  static void FetchConfig() {}
  static void OnEnterHome(int /*homeCount*/) {}
  static Shared<GameEvent> GetGameEvent(const std::string& /*id*/) { return nullptr; }   // or none
  static void DeteteAllGameEventData() {}
};
