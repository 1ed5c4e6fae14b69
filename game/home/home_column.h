#pragma once

#include "game/app/home_buttons/i_button.h"

class CanvasGroup;

// One side of home: the buttons of the features that can be seen now, the most important first and locked ones last. Four have room.
// With more, the fourth place is a chest of drawers that holds the rest: they lie in it, so that what flies to one of them lands there,
// and a tap pulls them out over the dimmed room.
class HomeColumn : public Component {
  COMPONENT(HomeColumn, Component)

 public:
  void OpenDrawer();
  void CloseDrawer();
  bool IsOpen() const { return _isOpen; }

 protected:
  void OnLateUpdate() override;
  void OnDisable() override;

 private:
  std::vector<Ref<Node>> Buttons() const;   // that are seen, in their order
  void Arrange();
  int RankOf(const Ref<Node>& button) const;
  void Place(const Ref<Node>& button, const Ref<Node>& parent, Vec2 anchor, Vec2 position) const;
  void PutAway();

  List<std::string> order;   // parts of the buttons' names
  Ref<Node> drawerButton, inside, badge;
  Ref<CanvasGroup> drawer;   // with its veil
  Ref<Node> tray;            // comes to the height of its button
  std::vector<Ref<Node>> places;

  bool _isOpen = false, _isClosing = false;
};
