#pragma once

#include "game/app/adaptation/safe_area_panel.h"

namespace MetaLayer::SupportLib {

// The module's name for it.
class SafeAreaPanel : public ::SafeAreaPanel {
  COMPONENT(SafeAreaPanel, ::SafeAreaPanel)
};

}   // namespace MetaLayer::SupportLib
