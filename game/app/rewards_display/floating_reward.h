#pragma once

#include "engine/time/tween.h"

class Graphic;
class Image;
class Text;
namespace DailyReward {
struct RewardData;
}

// How a gained reward shows: it pops up where it is, rises and fades. With a bonus it pulses in between, and `showBonus` changes its text.
Routine RiseAndFade(Ref<Component> item, std::vector<Ref<Graphic>> visible, Vec3 scale, int bonus, Action<> showBonus);

// One reward that pops up, rises and fades: its icon and how much of it. It plays whenever it is switched on, and then goes off.
class FloatingReward : public Component {
  COMPONENT(FloatingReward, Component)

 public:
  void Init(const DailyReward::RewardData& reward, Vec3 showPosition, Vec3 scale, int bonus, bool useLocalPosition);
  static std::string GetFormatTime(int minutes);   // "1d1h", "30m"; nothing for 0

  Action<> OnAnimationComplete;   // once

 protected:
  void OnEnable() override;

 private:
  Routine PlayAnimation();
  void ShowQuantity(int quantity);

  Ref<Image> _imageIcon;
  Ref<Text> _textQuantity;
  Ref<Graphic> loopIcon, doubleCollectIcon;   // marks of timed rewards

  Vec3 _showPosition, _maximumScaleValue{1, 1, 1};
  bool _useLocalPosition = false, showsTime = false;
  int _quantity = 0, _bonus = 1;
};
