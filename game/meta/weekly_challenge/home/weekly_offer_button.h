#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/core/singletons.h"

class Animator;
class GButton;
class Image;
class LayoutElement;
class Text;

// The week's offer among the buttons at home.
class WeeklyOfferButton : public Component {
  COMPONENT(WeeklyOfferButton, Component)

 public:
  void InitData(const Shared<Sprite>& itmIcon, const Shared<Sprite>& bckground, const Shared<Sprite>& timeBckground, const Ref<Node>& buttonEffect);
  void UpdateDecor();
  void SetActiveButton(bool isActive);
  void SetLocked(bool isLocked);
  void OnClicked();
  void UpdateTimeLeft();   // below its level the lock's text stays
  virtual void PlayAnimation();
  virtual void StopAnimation();

  Ref<Text> TextTimeLeft() const { return textTimeLeft; }
  Ref<::GButton> GButton() const { return gButton; }
  Ref<Node> LockIcon() const { return lockIcon; }

 private:
  void OnButtonEnable();
  void OnButtonDisable();

  Ref<Text> textTimeLeft;
  Vec4 lockedMargins{45, 0, 5, 0};   // of that text: room for a lock beside it
  Ref<Image> itemIcon, background, timeBackground;
  Ref<Node> transformDecor, decorObject, _decorTemplate, _buttonEffect, lockIcon;
  Ref<LayoutElement> layoutElement;
  Ref<Animator> animator;
  Ref<::GButton> gButton;
};
