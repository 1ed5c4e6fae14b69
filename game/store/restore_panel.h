#pragma once

#include <string>

#include "engine/base/signal.h"

namespace VormelLibs {

// The app-wide overlay with one message, which takes all touches while something is waited for.
class RestorePanel {
 public:
  static void Show(const std::string&, bool /*callFromRestore*/ = false) {}
  static void Hide(const std::string& /*status*/, const Action<>& /*callback*/ = nullptr) {}   // after a second, in which the status can be read
  static void InstantHide() {}                                                                 // not while a restore has it
};

}   // namespace VormelLibs
