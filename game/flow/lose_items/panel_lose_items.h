#pragma once

#include "engine/scene/component.h"

class LayoutElement;

namespace LoseItem {

// What the player would lose by giving up now. It opens from no height, and stays away when there is nothing.
class PanelLoseItems : public Component {
  COMPONENT(PanelLoseItems, Component)

 public:
  void UpdateUI();
  void Show();
  bool WillShow(bool checkSize);   // with the check an open one won't show again
  bool AnyCollectedItem();
  int ItemCount() const;

  void SetSizeDelta(float width, float height);
  void SetVisibleSize() { SetSizeDelta(GetVisibleSize().x, GetVisibleSize().y); }
  void SetInvisibleSize() { SetSizeDelta(GetInvisibleSize().x, GetInvisibleSize().y); }
  static Vec2 GetVisibleSize() { return {546.5f, 302.3136f}; }
  static Vec2 GetInvisibleSize() { return {546.5f, 0}; }

 private:
  Ref<Node> mainPanel;
  std::vector<Ref<LayoutElement>> layoutElements;
};

}   // namespace LoseItem
