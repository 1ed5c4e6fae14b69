#pragma once

#include "engine/scene/component.h"
#include "game/core/time_server/time_server.h"

// A clock that the player can't set: the date that a web server told, and the real time since. It asks until one answers.
class ServerClock : public Component {
  COMPONENT(ServerClock, Component)

 public:
  bool Initialized() const { return _initialized; }
  DateTime ServerDateTime() const;   // the minimum date until a server answered

  // Calls back with whether it is ready by then; the device's clock decides.
  void WaitUntilInitialized(Action<bool> callback, float timeOut);

 protected:
  void OnCreate() override;
  void UseDeviceTime() { _initialized = _usesDevice = true; }
  void AskServers() { StartRoutine(Ask()); }

 private:
  Routine Ask();
  Routine WaitForAnswer(Action<bool> callback, float timeOut);

  std::vector<Shared<TimeServer::TimeServer>> _timeServers;
  size_t _serverIndex = 0;
  DateTime _currentDateTime;
  double _offsetTime = 0;   // real time at the answer
  bool _initialized = false, _usesDevice = false;
};
