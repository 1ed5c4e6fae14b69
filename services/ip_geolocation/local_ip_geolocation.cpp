#include "engine/device/device.h"
#include "engine/device/http.h"
#include "services/service.h"

// The web site that tells under which public address the device is seen, and in which country that is. This one sees it in the
// region of its settings, at an address that belongs to nobody.
namespace {

HttpAnswer Locate(const HttpMessage&) {
  if (!Device::IsConnected()) return {.error = "offline"};
  return {.status = 200, .body = Json::Write(ValueMap{{"query", "203.0.113.7"}, {"countryCode", Device::Facts().region}})};
}

const HttpHost host("ip.quinberry.local", &Locate);

}   // namespace
