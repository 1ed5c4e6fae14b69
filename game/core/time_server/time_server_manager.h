#pragma once

#include "game/core/singletons.h"

namespace Quinberry::TimeServer {

// Time that a player can't set.
class TimeServerManager : public SceneSingleton<TimeServerManager> {
  COMPONENT(TimeServerManager, Component)

 public:
  DateTime CurrentDateTime() const { return DateTime::kMin; }   // that until a server answered
};

}   // namespace Quinberry::TimeServer
