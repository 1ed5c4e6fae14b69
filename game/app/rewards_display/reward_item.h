#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"

class Image;
class Text;

namespace MetaLayer::DynamicReward {

// A reward in a row of them: icon and amount.
class RewardItem : public Component {
  COMPONENT(RewardItem, Component)

 public:
  void InitUI(const ValueMap& data);   // {"RewardAbbreviationName", "RewardName": also the icon's, "RewardQuantity"}; none changes nothing
  void SetUI(const Shared<Sprite>& sprite, int rewardQuantity, const std::string& rewardAbbreviationName, const std::string& rewardName);

  Ref<Node> RectTransform() const { return GetNode(); }
  Ref<Image> Icon() const { return _imageIcon; }
  Ref<Text> TextQuantity() const { return _textQuantity; }
  bool IsRewardCoin() const { return _rewardCoin; }
  static std::string GetFormatTime(int minutes);

 private:
  Ref<Image> _imageIcon;
  Ref<Text> _textQuantity;
  Ref<Node> loopIcon;
  bool _rewardCoin = false;
};

}   // namespace MetaLayer::DynamicReward
