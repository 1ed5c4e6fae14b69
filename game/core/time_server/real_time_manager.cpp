/*
 * Keeps a local time from the last server answer plus the app's running time. Creation, a return
 * of focus and, while no time is available, a new connection each start a request. A failed
 * request isn't repeated by itself: it only moves on to the next server for the next occasion.
 */
#include "game/core/time_server/real_time_manager.h"

#include "game/core/connectivity_manager.h"

DESCRIBE(RealTimeManager, FIELDS(_allowTimeCheatOpt))

DateTime RealTimeManager::GetRealCurrentTime() {
  if (!_available || _allowTimeCheat) return Time::Now();
  // If a server told 12:00:00 when the app had run 40 s, then at 100 s this gives 12:01:00.
  return _startSessionTime->AddSeconds(Time::Real() - _previousElapsedTimeValue);
}

void RealTimeManager::OnCreate() {
  Scene::Keep(GetNode());
  _allowTimeCheat = _allowTimeCheatOpt;
  if (_allowTimeCheat) {
    _available = true;
    return;
  }
  SERVER_URLS = TimeServer::AllServers();
  if (const auto connection = *ConnectivityManager::Instance)
    connection->AddConnectivityListener({this, &RealTimeManager::CheckInternetAndFetchIfNeed});
  FetchRealCurrentTime();
}
void RealTimeManager::OnFocus(bool hasFocus) {
  if (hasFocus && !_allowTimeCheat) FetchRealCurrentTime();
}
void RealTimeManager::CheckInternetAndFetchIfNeed(bool isConnected, std::string) {
  if (isConnected && !_available) FetchRealCurrentTime();
}

void RealTimeManager::FetchRealCurrentTime() {
  // Ends a request still under way, so that two answers can't both write the shared time.
  _gettingTime.Stop();
  _gettingTime = StartRoutine(Ask());
}

Routine RealTimeManager::Ask() {
  const TimeServer::TimeServer& server = *SERVER_URLS[serverIndex];
  Log::Info("Request server: " + server.Url());
  const HttpRequest request = HttpRequest::Get(server.Url());
  co_await request;
  const DateTime told = request.Answer().Succeeded() ? server.GetTime(request.Answer()) : DateTime::kMin;
  // Until this line the earlier time stays in use; a failure here drops it, and callers get the
  // device's clock.
  _available = told != DateTime::kMin;
  if (!_available) {
    serverIndex = (serverIndex + 1) % SERVER_URLS.size();
    co_return;
  }
  _startSessionTime = told;
  _previousElapsedTimeValue = Time::Real();
  Log::Info("real current time: " + told.ToText());
}
