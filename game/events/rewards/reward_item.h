#pragma once

#include "game/events/game_event_element.h"
#include "game/events/rewards/game_event_reward_type_list.h"

class Graphic;
class Image;
class Text;

namespace KVTGameEvent::DynamicReward {

// The icon of a reward: that of an event's own item, else by CustomName for a time of double collection, else by its code.
Shared<::Sprite> IconOf(const RewardData& reward, const GameEventRewardTypeList& types);
// Times in minutes have codes with "Time".
bool IsTimed(const RewardData& reward);

// One reward of an event, icon and amount, in panels, bubbles and mails. It can be used again and again: each InitUI sets all that shows.
class RewardItem : public GameEventElement {
  COMPONENT(RewardItem, GameEventElement)

 public:
  virtual void InitUI(const RewardData& rewardData);
  virtual std::string GetRewardPrefix(const std::string& rewardName);   // "+", "x" or none
  virtual std::string GetFormatTime(int minutes);                       // "1d1h", nothing for 0

  virtual void InitAnimation(Vec3 startPosition, float delay);   // it will fly in from a point of the world to where its layout put it
  virtual void PlayAnimation();
  virtual void StopAnimation() {}

 private:
  void PlaceQuantity(bool hasPrefix);
  Shared<GameEventRewardTypeList> RewardTypes();

  Ref<Image> imageIcon;
  Ref<Text> textQuantity;
  Ref<Node> loopIcon, tagIcon;       // marks of timed rewards and of times of double collection; both optional
  bool centerWhenNoPrefix = false;   // the amount then goes to the middle

  Vec3 _startPosition;
  float _delay = 0;
  std::optional<float> originOffsetTextQuantity;
  Shared<GameEventRewardTypeList> _rewardTypeList;
};

}   // namespace KVTGameEvent::DynamicReward
