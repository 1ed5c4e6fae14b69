#pragma once

#include "engine/time/time.h"

// For all that the player has for a time: bought minutes, subscriptions, offers. The end is stored and shown on the device's clock
// but reckoned in universal time: summer time must not take an hour.
struct Expiry {
  static TimeSpan Left(DateTime end) { return std::max(end.ToUniversal() - Time::UtcNow(), TimeSpan()); }
  static DateTime Extended(DateTime end, TimeSpan by) { return (std::max(end.ToUniversal(), Time::UtcNow()) + by).ToLocal(); }
};
