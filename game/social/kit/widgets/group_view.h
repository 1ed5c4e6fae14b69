#pragma once

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/social/kit/widgets/custom_view.h"

// Tabs: a button and the view that it opens. The chosen tab's button has another picture.

class ItemGroupView : public Component {
  COMPONENT(ItemGroupView, Component)

 public:
  virtual void Show();
  virtual void Hide();
  const Ref<::Button>& Button() const { return _button; }
  const std::string& Details() const { return _details; }   // told below the tabs while this one is chosen; none: nothing is told

 private:
  Ref<Node> _view;
  Ref<::Button> _button;
  Shared<Sprite> _spriteDefault, _spriteSelected;
  std::string _details;
};

// Begins with the default tab each time it is switched on.
class GroupViewController : public Component {
  COMPONENT(GroupViewController, Component)

 public:
  void SetupButton();
  void SetDefault() { SetCurrentView(_defaultItem); }
  void SetCurrentView(Ref<ItemGroupView> item);
  const Ref<ItemGroupView>& CurrentItem() const { return _currentItem; }

 protected:
  void OnCreate() override { SetupButton(); }
  void OnEnable() override { SetDefault(); }

 private:
  std::vector<Ref<ItemGroupView>> _groupViewData;
  Ref<Text> _textDetail;
  Ref<ItemGroupView> _defaultItem, _currentItem;
};

class ItemGroupViewCanvas : public Component {
  COMPONENT(ItemGroupViewCanvas, Component)

 public:
  virtual void Show();
  virtual void Refresh() {}   // tapped while it shows
  virtual void Hide();
  const Ref<::Button>& Button() const { return button; }
  const Ref<CustomViewCanvas>& View() const { return customViewCanvas; }

 protected:
  Ref<CustomViewCanvas> customViewCanvas;
  Ref<::Button> button;
  Shared<Sprite> spriteDefault, spriteSelected;
};

// Begins with the default tab the first time, later with the one that was chosen last.
class GroupViewControllerCanvas : public Component {
  COMPONENT(GroupViewControllerCanvas, Component)

 public:
  void SetupButton();
  void SetDefault();
  void Show();
  void HideAll();   // the chosen tab is remembered
  void SetCurrentView(Ref<ItemGroupViewCanvas> item);
  const Ref<ItemGroupViewCanvas>& CurrentItem() const { return currentItem; }

 protected:
  void OnCreate() override { SetupButton(); }
  void OnStart() override { SetDefault(); }

 private:
  std::vector<Ref<ItemGroupViewCanvas>> groupViewData;
  Ref<ItemGroupViewCanvas> defaultItem, currentItem;
  bool isFirstShow = true;
};
