#pragma once

#include "engine/base/base.h"

// Remembers for good which features the player opened through a link: these show from then on, whatever the level.
struct CacheOpenedFeatureByDeepLink {
  List<std::string> OpenedFeatures;   // each once
  RECORD(CacheOpenedFeatureByDeepLink)

  static Shared<CacheOpenedFeatureByDeepLink> I();
  static Shared<CacheOpenedFeatureByDeepLink> GetData();   // as stored, or none
  static void AddFeature(const std::string& id);
  static void SaveData();
  static bool DidOpenFeature(const std::string& id);

 private:
  inline static Static<Shared<CacheOpenedFeatureByDeepLink>> instance;
};
