#pragma once

#include "engine/base/base.h"

struct GameEventInfo {
  std::string Id, Name;
};

struct GameEventConstant {
  inline static const GameEventInfo MAGIC_CAULDRON{"magiccauldron", "Magic Cauldron"};
};

// An event that runs on a schedule.
struct GameEvent {
  virtual ~GameEvent() = default;
  virtual bool IsEnableInHomeUI() const = 0;
  virtual std::string GetData() const { return ""; }   // its whole state, for the cloud
  virtual void SetData(const std::string& /*data*/) {}
};

// Tells the scheduled events of the game what happens in it. None runs until their list has come.
class GameEventManager {
 public:
  static void FetchConfig() {}
  static Shared<GameEvent> GetGameEvent(const GameEventInfo& /*event*/) { return nullptr; }   // or none
  static void OnEnterHome(int /*homeCount*/) {}
  static void OnCompleteLevel(const ValueMap& /*parameters*/) {}   // for each event that wants more, an entry under its id
  static void DeteteAllGameEventData() {}
};
