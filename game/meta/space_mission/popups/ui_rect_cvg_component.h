#pragma once

#include "engine/scene/component.h"

class CanvasGroup;
class UIRewardItem;

namespace SpaceMissionPlugin {

// A panel with what belongs to it.
struct UIRectCvgComponent {
  Ref<Node> rect;
  Ref<CanvasGroup> canvasGroup;
  Ref<Node> sceneObject;
  Ref<UIRewardItem> TemplateRewardItem;   // of those that show rewards
  RECORD(UIRectCvgComponent)
};

}   // namespace SpaceMissionPlugin
