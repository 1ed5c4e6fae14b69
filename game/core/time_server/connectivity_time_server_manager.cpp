/*
 * Offers the server clock through static calls and watches the connection, telling listeners and
 * an event when it changes. Apart from the plain connection check, the static calls go through
 * I(), which creates the object on first use.
 */
#include "game/core/time_server/connectivity_time_server_manager.h"

#include "engine/device/device.h"

namespace TimeServer {

DESCRIBE(TimeServerManager, FIELDS(_onConnectivityChanged))

Ref<TimeServerManager> TimeServerManager::I() {
  // The return counts on OnCreate having set instance by the time Add is done.
  if (!*instance) Node::Make("TimeServerManager")->Add<TimeServerManager>();
  return instance;
}

bool TimeServerManager::CheckInternetConnection() { return Device::IsConnected(); }
bool TimeServerManager::CheckInitialized() { return I()->Initialized(); }
DateTime TimeServerManager::CurrentDateTime() { return I()->ServerDateTime(); }
void TimeServerManager::WaitUntilInitialized(::Action<bool> callback, float timeOut) {
  // The qualified name picks the inherited method; the static one here hides it.
  I()->ServerClock::WaitUntilInitialized(std::move(callback), timeOut);
}

void TimeServerManager::AddListenerOnConnectivityChanged(Ref<Node> owner, TimeServerCallback action) {
  I()->_connectivityChangedListeners.Add({std::move(owner), std::move(action)});
}
void TimeServerManager::RemoveListenerOnConnectivityChanged(Ref<Node> owner) {
  I()->_connectivityChangedListeners.RemoveIf([&](const auto& listener) { return listener.Ownner == owner; });
}

void TimeServerManager::OnCreate() {
  ServerClock::OnCreate();
  instance = this;
  AskServers();
}

void TimeServerManager::OnUpdate() {
  currentTime += Time::Delta();
  // The first update checks at once, since the status is still -1. After that a check comes when a
  // second has added up.
  if (_theLastConnectionStatus >= 0 && currentTime < 1) return;
  currentTime = 0;
  const int before = std::exchange(_theLastConnectionStatus, CheckInternetConnection() ? 1 : 0);
  // A first reading is no change: -1 to 1 stays silent, 1 to 0 notifies.
  if (before >= 0 && before != _theLastConnectionStatus) Notify();
}

void TimeServerManager::Notify() {
  _connectivityChangedListeners.RemoveIf([](const auto& listener) { return !listener.Ownner; });
  // Works on a copy, so that a listener may add or remove listeners while it runs.
  for (const auto& listener : _connectivityChangedListeners.Copy()) Guard(this, "a listener", [&] { listener.Action(); });
  _onConnectivityChanged.Raise();
}

}   // namespace TimeServer
