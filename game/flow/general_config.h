#pragma once

#include "engine/base/base.h"

// Settings of play that are not changed from afar.
struct GeneralConfig {
  bool EnableMatchEffect = true;   // a triple melts in its own effect

  static Shared<GeneralConfig> Instance();
  RECORD(GeneralConfig)
};
