#pragma once

#include "game/core/singletons.h"

namespace VormelLibs::UFO {

// The streak on the screen before a level.
class PanelUFO : public SceneSingleton<PanelUFO> {
  COMPONENT(PanelUFO, Component)

 public:
  void InitUI(const ValueMap& message = {});
  void ShowPanel(const ValueMap& message = {});
  void HidePanel();
  void SetActiveOutline(bool isActive);   // while the tutorial points to it
  void OnButtonInfoClicked();
};

}   // namespace VormelLibs::UFO
