#pragma once

#include "game/core/time_server/server_clock.h"

namespace TimeServer {

using TimeServerCallback = Action<>;

struct TimeServerConnectivityListener {
  Ref<Node> Ownner;
  TimeServerCallback Action;
};

// The clock of the game events, which also tells when the network comes or goes. It makes itself when it is asked for.
class TimeServerManager : public ServerClock {
  COMPONENT(TimeServerManager, ServerClock)

 public:
  static bool CheckInternetConnection();   // makes nothing
  static bool CheckInitialized();
  static DateTime CurrentDateTime();
  static void WaitUntilInitialized(::Action<bool> callback, float timeOut);
  static void AddListenerOnConnectivityChanged(Ref<Node> owner, TimeServerCallback action);
  static void RemoveListenerOnConnectivityChanged(Ref<Node> owner);

 protected:
  void OnCreate() override;
  void OnUpdate() override;

 private:
  static Ref<TimeServerManager> I();
  void Notify();

  inline static Static<Ref<TimeServerManager>> instance;
  Event<> _onConnectivityChanged;
  List<TimeServerConnectivityListener> _connectivityChangedListeners;
  int _theLastConnectionStatus = -1;   // not known yet
  float currentTime = 0;
};

}   // namespace TimeServer
