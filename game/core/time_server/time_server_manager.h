#pragma once

#include "game/core/time_server/server_clock.h"

namespace Quinberry::TimeServer {

// The game's trusted time.
class TimeServerManager : public ServerClock {
  COMPONENT(TimeServerManager, ServerClock)

 public:
  static Ref<TimeServerManager> I() { return instance; }   // none until the boot scene made it
  DateTime CurrentDateTime() const { return ServerDateTime(); }

 protected:
  void OnCreate() override;

 private:
  inline static Static<Ref<TimeServerManager>> instance;
};

}   // namespace Quinberry::TimeServer
