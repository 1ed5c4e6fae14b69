#include "game/app/ip_detector.h"

#include "engine/device/store.h"

namespace {
Static<Shared<IPDetector>> ipDetector{};
}

Shared<IPDetector> IPDetector::Instance() {
  if (!*ipDetector) ipDetector = New<IPDetector>();
  return ipDetector;
}
void IPDetector::SetInstance(Shared<IPDetector> next) { ipDetector = next; }

std::string IPDetector::GetIPAddress() const { return IsIPAddress() ? ipAddress : ""; }
std::string IPDetector::GetIPAddressFromPlayerData() { return Store::GetText("current_ip"); }
void IPDetector::SetIPAddressToPlayerData(const std::string& ip) { Store::SetText("current_ip", ip); }

void IPDetector::RequestIP(Ref<Component>) {}
