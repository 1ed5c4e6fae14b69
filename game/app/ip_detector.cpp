/*
 * Looks up the device's public address and country over HTTP and keeps them in one shared
 * detector. RequestIP starts the routine on the given component; Read takes the answer apart, and
 * the address in the store steps in when no answer comes or its address isn't valid.
 */
#include "game/app/ip_detector.h"

#include "engine/device/http.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"

DESCRIBE(IPLookupSettings, FIELDS(host, key))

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

// The result goes to the shared instance, whichever detector this was called on.
void IPDetector::RequestIP(Ref<Component> behaviour) { behaviour->StartRoutine(Lookup(Instance())); }

// Taken by value, the detector stays alive while the routine waits, even if SetInstance replaces
// it meanwhile.
Routine IPDetector::Lookup(Shared<IPDetector> detector) {
  const auto settings = Assets::Load<IPLookupSettings>("settings/ip_lookup");
  if (!settings) {
    Log::Error("assets/settings/ip_lookup.xml is missing: the address is not looked up");
    co_return;
  }
  const HttpRequest request = HttpRequest::Get(settings->Address());
  co_await request;
  if (request.Answer().HasCome()) {
    detector->Read(request.Answer().body);
  } else {
    Log::Warning("no answer to the address lookup: " + request.Answer().error);
    detector->TakeStoredAddress("Get IP from player data: ");
  }
}

void IPDetector::Read(const std::string& answer) {
  Log::Info(answer);
  const Value json = Json::Parse(answer);
  if (!json.Is<ValueMap>()) return Log::Error("the answer to the address lookup is no JSON object");
  ipAddress = json["query"].Text();
  if (!IsIPAddress()) {
    TakeStoredAddress("IP get from API not correct. Get IP from player data: ");
  } else if (ipAddress != GetIPAddressFromPlayerData()) {
    // Reached only with a valid address that differs from the stored one, so a bad answer never
    // overwrites a good address.
    SetIPAddressToPlayerData(ipAddress);
    Log::Info("Set ip " + ipAddress + " to player data");
  }
  countryCode = json["countryCode"].Text();
}

void IPDetector::TakeStoredAddress(const std::string& reason) {
  // May be empty if nothing was ever stored; GetIPAddress tests it again.
  ipAddress = GetIPAddressFromPlayerData();
  Log::Info(reason + ipAddress);
}
