#pragma once

#include "game/core/singletons.h"

namespace Module::OfflineUI {

// Covers the whole game while the device is offline.
class OfflinePopup : public Component {
  COMPONENT(OfflinePopup, Component)

 public:
  void Show() {}
  void Hide() {}
};

}   // namespace Module::OfflineUI
