#pragma once

#include "engine/base/data/enum.h"

ENUM(CloseMode, close, back)

// Shows a page of ours over the game, where the device can; elsewhere in the system's browser.
class LightWebviewAndroid {
 public:
  static LightWebviewAndroid& instance();
  void open(const std::string& url, CloseMode closeMode = CloseMode::close);
};
