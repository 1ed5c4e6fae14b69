#pragma once

#include "engine/scene/component.h"

namespace KvtSDK::NativeEventTracking {

// Connects the game with the tracking library on the phone. The library addresses the object by its name.
class NativeEventTrackingAndroidBridge : public Component {
  COMPONENT(NativeEventTrackingAndroidBridge, Component)

 public:
  static constexpr const char* JAVA_CLASS = "com.vormel.nativetracking.NativeEventTracking";

  static void Init();
  static void SendValueToAndroid(const std::string& variableName, const std::string& value);
  void GetStaticValueForJava(std::string request);   // "type|field"
};

class NativeEventTracking {
 public:
  static void Init() { NativeEventTrackingAndroidBridge::Init(); }
};

}   // namespace KvtSDK::NativeEventTracking
