#pragma once

#include "engine/scene/component.h"

class GridLayout;
class Text;
namespace MetaLayer::DynamicReward {
class RewardItem;
}

// A bubble that tells what a tapped thing holds: a text or a few rewards. It points at the place of the tap, turns towards the
// screen's middle, and goes at the next touch.
class RewardPreview : public Component {
  COMPONENT(RewardPreview, Component)

 public:
  // The point in the world, and the text or the rewards; see RewardItem::InitUI for these.
  inline static Static<Signal<Vec3, std::string>> OnShowMessage;
  inline static Static<Signal<Vec3, List<ValueMap>>> OnShowMessageWithRewardData;

  void ShowMessage(Vec3 position, std::string message);
  void ShowMessage(Vec3 position, List<ValueMap> rewardDataList);
  void HideMessage();

 protected:
  void OnCreate() override;
  void OnUpdate() override;

 private:
  static constexpr int MaxRewardInRow = 4;

  void PopUpAt(Vec3 position);
  void CheckAndSetPanelBackgroundPosition(Vec3 position);
  void UpdateGrid(int rewardCount);
  Ref<MetaLayer::DynamicReward::RewardItem> GetRewardItem();

  Ref<Node> _rectTransformArrow;        // stands at the point
  Ref<Node> _rectTransformBackground;   // the bubble
  Ref<Node> picture;                    // of the bubble; its shadow always falls down
  Ref<MetaLayer::DynamicReward::RewardItem> templateRewardItem;
  Ref<GridLayout> gridLayoutGroup;
  Ref<Text> _textMessage;
  Vec2 _topLeftPosition, _topRightPosition, _bottomLeftPosition, _bottomRightPosition;   // of the bubble, by where the point lies
  float yOffset = 10;

  std::vector<Ref<MetaLayer::DynamicReward::RewardItem>> spawnedRewards;
};
