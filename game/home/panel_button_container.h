#pragma once

#include "engine/scene/component.h"

// The columns of feature buttons at both sides of home, and its two chests. They follow the shape of the screen.
class PanelButtonContainer : public Component {
  COMPONENT(PanelButtonContainer, Component)

 public:
  Ref<Node> LeftButtonPanel() const { return leftButtonPanel; }
  Ref<Node> RightButtonPanel() const { return rightButtonPanel; }
  void HandleButtonContainerSizeByScreenSize();

 private:
  Ref<Node> transformButtonLevelChest, transformButtonStarChest, leftButtonPanel, rightButtonPanel;
};
