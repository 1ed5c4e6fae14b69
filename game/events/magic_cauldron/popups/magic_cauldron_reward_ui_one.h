#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"
#include "game/player/rewards/dynamic_reward.h"

class Image;
class Text;

namespace KVTGameEvent::MagicCauldron {

// What a stage gives: one thing with its amount, or a chest for several. A tap tells what is in it.
class MagicCauldronRewardUIOne : public Component {
  COMPONENT(MagicCauldronRewardUIOne, Component)

 public:
  void InitUIData(const List<DynamicReward::RewardData>& rewards, bool manual);   // manual: it keeps its look
  void ManualUpdateMultiRewardSprite(const Shared<Sprite>& sprite);
  void ShowRewardInfo();

 private:
  Ref<Node> SingleReward, MultipleReward, _imgIconUnlimited;
  Ref<Image> _imgIconReward, _imgChestIcon;
  Ref<Text> _txtAmount;
  List<DynamicReward::RewardData> _rewardDatas;
};

}   // namespace KVTGameEvent::MagicCauldron
