#pragma once

#include "game/core/singletons.h"

class Image;
class LayoutElement;

namespace VormelLibs::UFO {

class UFOProgress;

// The streak on the screen before a level.
class PanelUFO : public SceneSingleton<PanelUFO> {
  COMPONENT(PanelUFO, Component)

 public:
  void InitUI(const ValueMap& message = {});
  void ShowPanel(const ValueMap& message = {});
  void HidePanel();
  void SetActiveOutline(bool isActive);   // while the tutorial points to it
  void OnButtonInfoClicked();

 private:
  void SetShown(bool isShown);

  Ref<Node> _rtMain, panelMain;
  Ref<UFOProgress> _ufoProgress;
  std::vector<Ref<Node>> _imgUFO;   // one for each streak from 0
  Ref<Image> imageOutline;
  Ref<LayoutElement> layoutElement;
};

}   // namespace VormelLibs::UFO
