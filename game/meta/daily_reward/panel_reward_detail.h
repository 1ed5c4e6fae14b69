#pragma once

#include "engine/scene/component.h"
#include "game/player/booster_type.h"
#include "game/player/rewards/reward_data.h"

class Image;
class Text;

namespace DailyReward {

// One reward of the list below.
class RewardItem : public Component {
  COMPONENT(RewardItem, Component)

 public:
  void InitUI(const RewardData& rewardData);
  static std::string GetFormatTime(int minutes);
  Ref<Text> TextQuantity() const { return _textQuantity; }
  Ref<Node> RectTransform() const { return GetNode(); }
  bool IsRewardCoin() const { return _rewardCoin; }

 private:
  Ref<Image> _imageIcon;
  Ref<Text> _textQuantity;
  Ref<Node> loopIcon;   // on timed ones
  bool _rewardCoin = false;
};

// All rewards of a day in rows: coins, boosters to take along, boosters for during a level. Few ones are shown larger.
class PanelRewardDetail : public Component {
  COMPONENT(PanelRewardDetail, Component)

 public:
  void InitUI(const List<RewardData>& rewardList);
  bool IsCoinOnly() const { return _isCoinOnly; }
  bool HasCoin() const;
  bool HasBoosters(const std::vector<BoosterType>& boosterTypes) const;
  std::vector<RewardData> GetRewards(const std::vector<std::string>& rewardStrings) const;
  static bool MatchCondition(const std::string& abbreviationName, const std::string& rewardString);

 private:
  void Fill(const std::vector<RewardData>& shown, size_t firstSlot);
  void SetSizes(bool areFew);

  std::vector<Ref<RewardItem>> _rewardItems;   // for coins; from 1 for boosters of a level, from 5 for those to take along
  std::vector<Ref<Node>> panelsHorizontal;     // coins, boosters to take along, boosters of a level
  List<RewardData> rewards{nullptr};
  bool _isCoinOnly = false;
};

}   // namespace DailyReward
