#include "services/ip_geolocation/ip_geolocation.h"

namespace {

// Sees the device in the region of its settings, at an address that belongs to nobody.
class LocalIpGeolocation : public IpGeolocation {
  Task<std::string> Locate(const std::string&, const std::string&) override {
    return Answer<std::string>("IpGeolocation.Locate", {}, [] {
      return Json::Write(ValueMap{{"query", "203.0.113.7"}, {"countryCode", Device::Facts().region}});
    });
  }
};
SERVICE(IpGeolocation, LocalIpGeolocation, "local")

}   // namespace
