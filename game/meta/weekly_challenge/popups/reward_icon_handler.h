#pragma once

#include "engine/scene/component.h"

class Image;
class Text;
struct WeeklyReward;

// A reward with how much of it. Pieces that a place doesn't need may be missing.
class RewardIconHandler : public Component {
  COMPONENT(RewardIconHandler, Component)

 public:
  void Handle(const WeeklyReward& reward);                // in bars, and where rewards are won
  void HandleForCheckPoint(const WeeklyReward& reward);   // in a row of the ladder
  void HideQuantity();

  Ref<Image> RewardIcon() const { return rewardIcon; }
  Ref<Text> NormalAmount() const { return normalAmount; }
  Ref<Text> TimeAmount() const { return timeAmount; }
  Ref<Text> CurrentAmount() const { return _currentAmount; }
  Ref<Image> InfiniteIcon() const { return infiniteIcon; }
  Ref<Image> Ribbon() const { return ribbon; }
  Ref<Image> RibbonBack() const { return ribbonBack; }
  Ref<Image> DoubleTag() const { return doubleTag; }

 private:
  void Show(std::initializer_list<Ref<Component>> pieces);   // and no other
  void RememberPlaces();

  Ref<Text> normalAmount, timeAmount, timeInfiniteAmount, _currentAmount;
  Ref<Image> ribbon, ribbonBack, infiniteIcon, clockIcon, rewardIcon, doubleTag;
  std::optional<float> _orgRibbonAnchoredY, _orgIconAnchoredY;
};
