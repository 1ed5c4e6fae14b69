/*
 * Holds one compile-time scale factor, without any state or logic.
 */
#pragma once

struct DeviceDisplay {
  static constexpr float scaleFactor = 2;
};
