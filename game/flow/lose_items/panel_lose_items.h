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
  int ItemCount() const;           // that take part

  static bool AnyCollectedItem();   // stars, the badge of a hard level, or what features have at stake
  static bool HasCollectedStars();
  static bool WillShowTagUI();

  void SetSizeDelta(float width, float height) { GetNode()->SetSizeDelta({width, height}); }
  void SetVisibleSize() { GetNode()->SetSizeDelta(GetVisibleSize()); }
  void SetInvisibleSize() { GetNode()->SetSizeDelta(GetInvisibleSize()); }
  static Vec2 GetVisibleSize() { return {546.5f, 302.3136f}; }
  static Vec2 GetInvisibleSize() { return {546.5f, 0}; }

 private:
  Ref<Node> mainPanel;
  std::vector<Ref<LayoutElement>> layoutElements;
};

}   // namespace LoseItem
