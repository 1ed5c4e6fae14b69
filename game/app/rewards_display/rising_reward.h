#pragma once

#include "engine/time/tween.h"

class Graphic;
class Image;
class Sprite;
class Text;

// What the items of the floating rewards have in common, be they the game's or an event's: each shows a reward, icon and how much of
// it. It pops up, rises and fades whenever it is switched on, and then goes off.
class RisingReward {
 public:
  static std::string GetFormatTime(int minutes);   // "1d1h", "30m"; nothing for 0

  Action<> OnAnimationComplete;   // once

 protected:
  struct Shown {
    Shared<Sprite> icon;
    bool isTimed = false, isDoubleCollect = false;   // then the quantity are minutes
    int quantity = 0, bonus = 1;                     // the bonus comes in before the player's eyes
    Vec3 position;
    bool isLocal = false;
    Vec3 scale{1, 1, 1};
  };
  void Prepare(const Ref<Component>& item, Shown shown);
  Routine Rise(Ref<Component> item, std::vector<Ref<Graphic>> decoration = {});

  Ref<Image> _imageIcon;
  Ref<Text> _textQuantity;
  Ref<Graphic> loopIcon, tagIcon;   // marks of timed rewards and of times of double collection

 private:
  void ShowQuantity(int quantity);

  Shown _shown;
};
