#pragma once

#include "engine/scene/component.h"
#include "engine/scene/reference_data.h"

// Whether the network can really be reached: every few seconds it asks for a web page. A device may report a network that leads
// nowhere. There is one, made by the boot scene; it lives as long as the app.
class ConnectivityManager : public Component {
  COMPONENT(ConnectivityManager, Component)

 public:
  enum class MessageType { Verbose, Warning, Error };
  using ConnectivityEvent = Event<bool, std::string>;   // whether it is connected now, and why not

  inline static Static<Ref<ConnectivityManager>> Instance;
  inline static Static<bool> CheatEnableInternet{false};   // a developer's switch: offline, whatever the check says

  static bool IsConnected() { return !CheatEnableInternet && *Instance && (*Instance)->isConnected; }   // as last seen

  void StartConnectionCheck();
  void StopConnectionCheck();
  void AddConnectivityListener(Action<bool, std::string> listener) { OnConnectivityChange.Add(std::move(listener)); }
  void RemoveConnectivityListener(const Action<bool, std::string>& listener) { OnConnectivityChange.Remove(listener); }
  void PrintDebugMessage(const std::string& text, MessageType type) const;

 protected:
  void OnCreate() override;

 private:
  Routine Check();
  void SetConnected(bool connected, const std::string& error);

  bool printDebugMessages = false, StartAtCreation = true;
  std::string pingUrl;
  float pingInterval = 5;   // seconds between two checks, and how long an answer may take
  ConnectivityEvent OnConnectivityChange;

  bool isConnected = false;
  RoutineHandle IsTestingConnectivity;
};
