/*
 * Keeps asking for one web page and tells listeners when the outcome changes. OnCreate lets a
 * single manager live on across scenes and, if so set, starts the Check routine. Each round of
 * Check ends in SetConnected, which stores the state that IsConnected reads and raises the event
 * only on a change.
 */
#include "game/core/connectivity_manager.h"

#include "engine/device/http.h"
#include "engine/scene/scene.h"

DESCRIBE(ConnectivityManager, FIELDS(printDebugMessages, StartAtCreation, pingUrl, pingInterval, OnConnectivityChange))

void ConnectivityManager::OnCreate() {
  // A second manager, as when its scene loads again, removes its whole node and leaves the first
  // one and its listeners in place.
  if (*Instance) return Destroy(GetNode());
  Instance = Ref<ConnectivityManager>(this);
  Scene::Keep(GetNode());
  if (StartAtCreation) StartConnectionCheck();
}

void ConnectivityManager::StartConnectionCheck() {
  if (IsTestingConnectivity) return PrintDebugMessage("Connection check already started!", MessageType::Warning);
  IsTestingConnectivity = StartRoutine(Check());
}
void ConnectivityManager::StopConnectionCheck() {
  if (!IsTestingConnectivity) return PrintDebugMessage("No active Connection check!", MessageType::Warning);
  IsTestingConnectivity.Stop();
}

Routine ConnectivityManager::Check() {
  // The wait stands in the loop header so that each `continue` passes through it. It starts after
  // the answer, so a slow answer delays the next request.
  for (;; co_await UnscaledSeconds(double(pingInterval))) {
    if (pingUrl.empty()) {
      SetConnected(false, "");
      PrintDebugMessage("Ping URL in Connectivity Manager ( Inspector ) is missing", MessageType::Error);
      continue;
    }
    const HttpRequest request = HttpRequest::Get(pingUrl, {}, std::floor(double(pingInterval)));
    co_await request;
    const HttpAnswer& answer = request.Answer();
    if (answer.Succeeded()) {
      Log::Info("connection success");
      SetConnected(true, "");
      continue;
    }
    // An answer that came but did not succeed has a status, so 404 gives "HTTP status 404".
    // Without an answer there is only the request's own error.
    const std::string error = answer.HasCome() ? "HTTP status " + ToText(answer.status) : answer.error;
    Log::Info("connection failed: " + error);
    SetConnected(false, error);
    PrintDebugMessage("Connection Error::" + error, MessageType::Warning);
  }
}

void ConnectivityManager::SetConnected(bool connected, const std::string& error) {
  // The state is stored before listeners run, so they already read the new one. It starts as
  // false, so a first check that fails raises nothing.
  if (std::exchange(isConnected, connected) == connected) return;
  OnConnectivityChange.Raise(connected, error);
  PrintDebugMessage(Format("Is Connected:: {0}", connected), MessageType::Verbose);
}

void ConnectivityManager::PrintDebugMessage(const std::string& text, MessageType type) const {
  if (!printDebugMessages) return;
  const std::string line = "ConnectivityManager:: " + text;
  type == MessageType::Error ? Log::Error(line) : type == MessageType::Warning ? Log::Warning(line) : Log::Info(line);
}
