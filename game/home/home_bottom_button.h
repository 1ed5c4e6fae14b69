#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"

class Button;
class CanvasGroup;
class Image;
class Text;

// A tab of home's bottom bar, and the page behind it.
class HomeBottomButton : public Component {
  COMPONENT(HomeBottomButton, Component)

 public:
  virtual void InitUI();
  virtual void OnDoSelect(bool IsSelect);
  virtual void SetActiveLayer(bool enable);   // its page
  virtual void ActionSelect() {}              // the player chose it

  int ID = 0;   // its place in the bar's list
  Ref<::Button> button;
  Ref<CanvasGroup> layerView;

 private:
  Shared<Sprite> select, nonSelect;
  Ref<Image> icon;
  Ref<Node> rectIcon;
  Ref<Text> txtName;
  bool isSelect = false;
};

// Whoever has seen the leaderboards or the teams once needs no dot that says so.
class HomeBottomButtonLB : public HomeBottomButton {
  COMPONENT(HomeBottomButtonLB, HomeBottomButton)

 public:
  void ActionSelect() override;
};

class HomeBottomButtonGuild : public HomeBottomButton {
  COMPONENT(HomeBottomButtonGuild, HomeBottomButton)

 public:
  void ActionSelect() override;
};
