#pragma once

#include "engine/base/base.h"

// The switches of the pre-bid source.
class APSRemoteConfig {
 public:
  inline static Static<bool> UseAPS{false}, UseAPSInter{false}, UseAPSRv{false};

  static void SetDefaultValues(const ValueMap& defaults);
  static void OnUpdateParameter();   // reads them, once remote configuration has finished
};
