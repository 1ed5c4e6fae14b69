#pragma once

#include "engine/device/device.h"
#include "engine/time/routine.h"

class Graphic;

namespace MetaLayer::MissionPass {

struct MissionPassUtilities {
  static bool HasInternetConnection() { return Device::IsConnected(); }   // as the device says
  static Routine CheckInternetConnection(Action<bool> callback);          // asks a web site, which takes a while
  static void SetAlpha(const Ref<Graphic>& image, float alpha);
  static void Log(const std::string& message, const std::string& colour = "white");
};

}   // namespace MetaLayer::MissionPass
