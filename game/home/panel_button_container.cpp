/*
 * Sets the scale of home's side columns and chests from the screen's proportions, anew each time
 * StateHome is entered.
 */
#include "game/home/panel_button_container.h"

#include "engine/device/screen.h"

DESCRIBE(PanelButtonContainer, FIELDS(transformButtonLevelChest, transformButtonStarChest, leftButtonPanel, rightButtonPanel) INTERFACE)

void PanelButtonContainer::HandleButtonContainerSizeByScreenSize() {
  const float ratio = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height()) / 0.5625f;
  const bool isWide = ratio >= 1;
  const auto scale = [](const Ref<Node>& node, float to) {
    if (node) node->SetLocalScale(Vec3(to, to, to));
  };
  scale(transformButtonLevelChest, isWide ? 0.9f : 1);
  scale(transformButtonStarChest, isWide ? 0.9f : 1);
  // At 1080x1920 the ratio is 1 and columns get 0.665; at 1080x2400 it is 0.8 and they get 0.831.
  scale(leftButtonPanel, isWide ? 0.665f : 0.665f / ratio);
  scale(rightButtonPanel, isWide ? 0.665f : 0.665f / ratio);
}
