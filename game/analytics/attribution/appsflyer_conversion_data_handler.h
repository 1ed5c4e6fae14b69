#pragma once

#include "engine/base/base.h"

// Holds what attribution found out about the player, and tells who waits for it. A result may come before somebody listens:
// ask ResultReported first.
class AppsflyerConversionDataHandler {
 public:
  static Shared<AppsflyerConversionDataHandler> Instance();

  Signal<> OnGetConversionSuccess, OnGetConversionFailed;
  bool ResultReported() const { return resultReported; }   // good or bad, in this run
  bool ConversionDataSuccess() const { return conversionDataSuccess; }
  const ValueMap& CachedConversionData() const { return cachedConversionData; }   // of the last success, or none

  void SetGetConversionDataSuccess(const ValueMap& data);   // none or empty is no result
  void SetGetConversionDataFailed();

 private:
  bool resultReported = false, conversionDataSuccess = false;
  ValueMap cachedConversionData = nullptr;
};
