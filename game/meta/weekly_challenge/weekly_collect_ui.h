#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/core/singletons.h"

class CanvasGroup;
class Image;
class Text;

// During a level: how many of the theme's objects were found. It shows from the first one on.
class WeeklyCollectUI : public SceneSingleton<WeeklyCollectUI> {
  COMPONENT(WeeklyCollectUI, Component)

 public:
  int Collected() const { return _collected; }
  void IncreaseCollect() { _collected++; }   // the number changes when its icon arrives
  void ResetCollect() { _collected = 0; }
  void SetCollected(int value) { _collected = value; }
  void InitUI(const Shared<Sprite>& gameObjectIcon);   // without one it never shows in this level
  void UpdateUI();
  void Show();
  void Hide();

 private:
  Ref<Image> background, objIcon;
  Ref<Text> objCollectedCount;
  Ref<CanvasGroup> canvasGroup;
  int _collected = 0;
  bool _isInitialized = false;
};

// In the row of what a restart would lose.
class WillLoseObjectWarning : public Component {
  COMPONENT(WillLoseObjectWarning, Component)

 public:
  void SetIcon(Shared<Sprite> sprite);
  void SetWillLoseAmount(int count);

 protected:
  void OnCreate() override;

 private:
  Ref<Text> amount;
  Ref<Image> icon;
  Ref<class LayoutElement> layoutElement;
};

// Marks the theme's object in levels: it goes to the counter instead of the tray.
class WeeklyObject : public Component {
  COMPONENT(WeeklyObject, Component)

 private:
  Ref<Node> matchEffect;
};
