#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"

class Image;
class Text;

namespace OpenChest {

// One thing that came out of a chest: its picture and "+80", or "+10m".
class RewardCard : public Component {
  COMPONENT(RewardCard, Component)

 public:
  void UpdateUI(const Shared<Sprite>& picture, int quantity, const std::string& nameOfReward);
  void UpdateIconSize(const std::string& rewardName);
  static std::string GetFormatTimeReward(int minutes);
  void PlayAnimationBonus(int bonus);   // counts up to that many times
  void DoAnimIncreaseText(Ref<Text> field, int start, int end);
  static std::string TextFormat(int value) { return Format("+{0}", value); }

  const std::string& RewardName() const { return rewardName; }
  int Quantity() const { return _quantity; }

 private:
  Routine CountUp(Ref<Text> field, int start, int end);

  Ref<Image> imageRewardIcon;
  Ref<Text> textQuantity;
  Ref<Node> infinityIcon;
  std::string rewardName;   // its code
  int _quantity = 0;
};

}   // namespace OpenChest
