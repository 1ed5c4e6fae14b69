#pragma once

#include "game/events/magic_cauldron/popups/cauldron_popup.h"
#include "game/player/rewards/dynamic_reward.h"

class Image;
class ScrollRect;
class Text;

namespace KVTGameEvent::MagicCauldron {

class MagicCauldronRewardUIOne;

// A stage in the list of rewards: done, the current one, or still locked.
class RewardInfoMagicCauldron : public Component {
  COMPONENT(RewardInfoMagicCauldron, Component)

 public:
  void InitData(int order);
  void InitData(const List<DynamicReward::RewardData>& rewards, bool manual);
  void UpdateCurrentLevel(int current);
  void StopAllAnim();

 protected:
  void OnDestroy() override { StopAllAnim(); }

 private:
  Ref<Text> _txtNumber;
  Ref<Image> _imgIndexBG, _imgRewardHolderBG;
  Shared<Sprite> indexClaimed, indexAvailable, rewardClaimed, rewardAvailable, rewardCurrent;
  Ref<Node> _objFxHighlight, cauldron, _imgCheckMark, _imgLock;
  Ref<MagicCauldronRewardUIOne> UIRewardOne;
  int _orderNumber = 0;
};

// All rewards of the season, the first stage lowest. It opens where the player stands.
class PopupMagicCauldronRewardInfo : public CauldronPopup {
  COMPONENT(PopupMagicCauldronRewardInfo, CauldronPopup)

 public:
  void OnShow() override;
  void OnClickCloseBtn();

 private:
  Ref<ScrollRect> _scrollRect;
  std::vector<Ref<RewardInfoMagicCauldron>> _listReward;   // stage by stage, then the grand reward
};

}   // namespace KVTGameEvent::MagicCauldron
