/*
 * Asks the web servers in turn until one tells a date, then counts on from it with the app's real
 * time. Changing the device's clock after that doesn't move the result. Ask writes the state that
 * ServerDateTime and the waiting callers read.
 */
#include "game/core/time_server/server_clock.h"

#include "engine/device/device.h"
#include "engine/scene/scene.h"

DESCRIBE(ServerClock)

void ServerClock::OnCreate() { Scene::Keep(GetNode()); }

DateTime ServerClock::ServerDateTime() const {
  // Comes first because UseDeviceTime also sets _initialized, though no server date was ever
  // stored.
  if (_usesDevice) return Time::Now();
  return _initialized ? _currentDateTime.AddSeconds(Time::Real() - _offsetTime) : DateTime::kMin;
}

void ServerClock::WaitUntilInitialized(Action<bool> callback, float timeOut) { StartRoutine(WaitForAnswer(std::move(callback), timeOut)); }

Routine ServerClock::WaitForAnswer(Action<bool> callback, float timeOut) {
  const DateTime end = Time::Now().AddSeconds(double(timeOut));
  // Ends at whichever comes first. After a timeout the callback gets false, while Ask goes on and
  // may still succeed later.
  co_await Until([this, end] { return _initialized || Time::Now() >= end; });
  callback(_initialized);
}

Routine ServerClock::Ask() {
  _timeServers = TimeServer::AllServers();
  while (!_initialized) {
    if (!Device::IsConnected()) {
      Log::Warning("TimeServer - No internet. Try again after 30s");
      co_await Seconds(30);
      // The server index stays as it is: no server was asked, so none is passed over.
      continue;
    }
    Log::Warning("TimeServer - Send Request");
    const TimeServer::TimeServer& server = *_timeServers[_serverIndex];
    const HttpRequest request = HttpRequest::Get(server.Url());
    co_await request;
    if (!request.Answer().HasCome()) {
      Log::Warning("TimeServer - load failed - connection error");
    } else if (const DateTime told = server.GetTime(request.Answer()); told != DateTime::kMin) {
      Log::Warning("TimeServer - time from <color=cyan>" + server.Url() + "</color> is " + told.ToText());
      _currentDateTime = told;
      _offsetTime = Time::Real();
      _initialized = true;
      co_return;
    } else {
      Log::Warning("TimeServer - load failed - get time fail");
    }
    _serverIndex = (_serverIndex + 1) % _timeServers.size();
    // Back at 0 means that every server has failed once. With three, numbers 0, 1 and 2 are tried
    // with a frame between them, and then comes the pause of 30 s.
    if (_serverIndex == 0) {
      Log::Info("Wait for next time request server");
      co_await Seconds(30);
    } else {
      co_await NextFrame();
    }
  }
}
