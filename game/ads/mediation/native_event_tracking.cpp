/*
 * Lets the tracking library on the phone ask for chosen values of the game, and sends values to it
 * as text. Requests and answers both separate their two parts with "|".
 */
#include "game/ads/mediation/native_event_tracking.h"

#include "engine/scene/scene.h"
#include "game/ads/ads_manager.h"
#include "services/native_tracking/native_tracking.h"

namespace KvtSDK::NativeEventTracking {

DESCRIBE(NativeEventTrackingAndroidBridge, OPERATIONS(GetStaticValueForJava))

static constexpr const char* kObjectName = "NativeEventTrackingAndroidBridge";

void NativeEventTrackingAndroidBridge::Init() {
  // The node has to exist before the library starts, since requests are addressed to it by name.
  Scene::Keep(Node::Make(kObjectName)->Add<NativeEventTrackingAndroidBridge>()->GetNode());
  Service<NativeTracking>().Initialize(JAVA_CLASS);
}

void NativeEventTrackingAndroidBridge::SendValueToAndroid(const std::string& variableName, const std::string& value) {
  Service<NativeTracking>().ReceiveValueFromGame(variableName + "|" + value);
}

// Only what stands here can be asked for.
static const std::map<std::string, std::string (*)()> kReadable = {
    {"AdsManager|LastLocationShowAds", [] { return AdsManager::LastLocationShowAds(); }},
};

void NativeEventTrackingAndroidBridge::GetStaticValueForJava(std::string request) {
  const std::vector<std::string> parts = Split(request, "|");
  if (parts.size() != 2) return;
  std::string value;
  // The whole request is the key. One that isn't listed is answered too, with an empty value:
  // "A|B" gets "B|".
  if (const auto reader = kReadable.find(request); reader != kReadable.end()) {
    value = reader->second();
    Log::Info("Value requested: " + value);
  }
  SendValueToAndroid(parts[1], value);
}

}   // namespace KvtSDK::NativeEventTracking
