#pragma once

#include "engine/base/base.h"

namespace VormelLibs {

ENUM(DebugType, Enable, Disable)

struct IAPConstant {
  inline static Static<DebugType> ENABLE_DEBUG{DebugType::Enable};
  static std::string KeySubscription1Week();   // the store ids of the subscription's tiers; "" without a shop
  static std::string KeySubscription1Month();
  static std::string KeySubscription1Year();
};

struct IAPUtilities {
  static void DebugLog(const std::string& message) {
    if (IAPConstant::ENABLE_DEBUG == DebugType::Enable) Log::Info("IAP - " + message);
  }
};

// One step of a purchase never costs the others theirs.
template <class F>
bool TryStep(const std::string& failure, F step) {
  try {
    step();
    return true;
  } catch (const std::exception& e) {
    Log::Warning(failure + e.what());
    return false;
  }
}

}   // namespace VormelLibs
