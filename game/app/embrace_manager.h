#pragma once

#include "engine/device/store.h"
#include "game/core/singletons.h"

// The monitoring of the app. Its switch takes effect at the next start. An object of it restarts the app: no scene holds one.
class EmbraceManager : public SceneSingleton<EmbraceManager> {
  COMPONENT(EmbraceManager, Component)

 public:
  inline static Static<bool> didCallStartSDK{false};
  static bool IsEmbraceEnable() { return Store::GetInt("EnableEmbrace") == 1; }
  static void SetEmbraceEnable(bool on) { Store::SetInt("EnableEmbrace", on ? 1 : 0); }

  // What is measured: from one call to the other, and from the app's start.
  static void StartMoment(const std::string& /*name*/) {}
  static void EndMoment(const std::string& /*name*/) {}
  static void EndStartUp() {}

 protected:
  void OnCreate() override { didCallStartSDK = didCallStartSDK || IsEmbraceEnable(); }
  void OnStart() override { Scene::Load(0); }
};
