#pragma once

#include "engine/base/static.h"

// The consent form for personal advertising. No country asks for it on this device.
class UmpManager {
 public:
  inline static Static<bool> PopupLoaded{false}, ConsentDone{false};   // the form began to load; it was answered
  static bool WaitForConsentIfNeeded() { return false; }
  static bool IsConsentLoaded() { return false; }   // whether there is a form that must be answered
};
