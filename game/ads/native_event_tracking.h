#pragma once

// Events that the system itself reports to advertisers.
class NativeEventTracking {
 public:
  static void Init() {}
};
