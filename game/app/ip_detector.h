#pragma once

#include "engine/scene/component.h"

// The web site that knows where a device is: assets/settings/ip_lookup.xml.
struct IPLookupSettings {
  std::string host, key;
  RECORD(IPLookupSettings)
  std::string Address() const { return "https://" + host + "/json?key=" + PercentEncode(key); }
};

// Asks once per run for the device's public address and its country. Offline the address of an earlier run serves; the country
// stays empty.
class IPDetector {
 public:
  static Shared<IPDetector> Instance();
  static void SetInstance(Shared<IPDetector> next);

  void RequestIP(Ref<Component> behaviour);   // which runs the lookup
  std::string GetIPAddress() const;           // empty unless it is a valid address
  std::string GetCountryCode() const { return countryCode; }
  bool IsIPAddress() const { return IsIpAddress(ipAddress); }

  static std::string GetIPAddressFromPlayerData();
  static void SetIPAddressToPlayerData(const std::string& ip);

 private:
  static Routine Lookup(Shared<IPDetector> detector);
  void Read(const std::string& answer);
  void TakeStoredAddress(const std::string& reason);

  std::string ipAddress, countryCode;
};
