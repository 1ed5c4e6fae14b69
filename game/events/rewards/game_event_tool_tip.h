#pragma once

#include "engine/ui/layout/grid_layout.h"
#include "game/events/rewards/reward_item.h"

namespace KVTGameEvent {

// Where the spot lies that a bubble points at; the bubble then reaches towards the middle. None_: see for yourself.
ENUM(GameEventToolTipPosition, None_, UpLeft, UpRight, DownLeft, DownRight, UpCenter, DownCenter)

using GridLayoutGroup = ::GridLayout;   // the events' name for it; theirs have alignLastLine

// A bubble with a text, or with what a gift holds. It grows out of its tip and goes at the next touch anywhere.
class GameEventToolTip : public GameEventElement {
  COMPONENT(GameEventToolTip, GameEventElement)

 public:
  static Ref<GameEventToolTip> Instance();   // made when it is first asked for

  // The position is a point of the screen. Without useSpriteAsset icons in the text are left out, also in later texts.
  void Show(GameEventToolTipPosition gameEventToolTipPosition, Vec3 position, const std::string& message, bool useSpriteAsset, float scale);
  void Show(GameEventToolTipPosition gameEventToolTipPosition, Vec3 position, const List<DynamicReward::RewardData>& rewardItems, float scale,
            bool enableSeparator);
  void Hide();

 protected:
  void OnCreate() override;
  void OnUpdate() override;

 private:
  void MoveTo(Vec3 position);
  void UpdateGrid(int rewardCount);
  void FillRewards(const List<DynamicReward::RewardData>& rewards);
  Ref<DynamicReward::RewardItem> GetRewardItem();
  Ref<Node> GetSeparator();
  Routine PopUp(GameEventToolTipPosition where, Vec3 position, float scale);
  GameEventToolTipPosition Choose(Vec3 position) const;
  void CheckAndSetPanelBackgroundPosition(Vec3 position, GameEventToolTipPosition where);
  void PlaceBubble(const Ref<Node>& bubble, float side, bool isBelow) const;

  Ref<Node> rectTransformPanel;   // stands at the spot, with all the rest below it
  Ref<Node> rectTransformBackground, rectTransformBackgroundText, transformArrow;
  Ref<GridLayoutGroup> gridLayoutGroup;
  Ref<Text> textMessage;
  Ref<DynamicReward::RewardItem> templateRewardItem;
  Ref<Node> rewardSeparatorTemplate;   // optional
  int MaxRewardInRow = 4;
  float yOffset = 10;                    // between the spot and the tip
  float gridSpacingForSeparator = -10;   // between a reward and a separator

  std::optional<Vec2> originGridLayoutGroupSpacing;
  bool useSeparator = false;
  std::vector<Ref<DynamicReward::RewardItem>> spawnedRewards;
  std::vector<Ref<Node>> spawnedSeparators;
  RoutineHandle popUp;
};

// Knows the bubble's template.
class GameEventToolTipLoader : public GameEventElement {
  COMPONENT(GameEventToolTipLoader, GameEventElement)

 public:
  static Ref<GameEventToolTipLoader> Instance();
  Ref<GameEventToolTip> Load();
};

}   // namespace KVTGameEvent
