#pragma once

#include "game/core/singletons.h"
#include "game/core/time_server/time_server.h"

// The time by which weekly events run: what a web server told, and the time that the app has run since. The device's clock until
// one answers, and after one failed. Who must never see the device's clock asks Quinberry::TimeServer::TimeServerManager.
class RealTimeManager : public SceneSingleton<RealTimeManager> {
  COMPONENT(RealTimeManager, Component)

 public:
  static DateTime GetRealCurrentTime();   // local
  static bool IsRealTimeAvailable() { return _available; }

  void FetchRealCurrentTime();   // anew, also while it asks
  void ForceFetchRealCurrentTime() { FetchRealCurrentTime(); }
  void CheckInternetAndFetchIfNeed(bool isConnected, std::string reason);

 protected:
  void OnCreate() override;
  void OnFocus(bool hasFocus) override;

 private:
  Routine Ask();

  bool _allowTimeCheatOpt = false;   // a developer's switch: the device's clock, and no server is asked
  std::vector<Shared<TimeServer::TimeServer>> SERVER_URLS;
  size_t serverIndex = 0;
  RoutineHandle _gettingTime;

  inline static Static<DateTime> _startSessionTime;            // when a server answered last
  inline static Static<double> _previousElapsedTimeValue{0};   // how long the app had run by then
  inline static Static<bool> _available{false}, _allowTimeCheat{false};
};
