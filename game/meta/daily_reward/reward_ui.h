/*
 * Declares the contract of a calendar card and its two implementations. RewardUI fixes the
 * sequence, UpdateUI then UpdateState then one virtual step per visual part, and RewardUIBig
 * replaces just the steps in which the grand prize differs. Both share the stored day, rewards and
 * flags, which the steps read but don't receive as arguments.
 */
#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"
#include "game/player/rewards/reward_data.h"

class Image;
class Graphic;
class Text;

namespace DailyReward {

// A day of the calendar as it looks: ahead, due, or done.
class RewardUIComponent : public Component {
  COMPONENT(RewardUIComponent, Component)

 public:
  virtual void UpdateUI(const List<RewardData>& rewardList, int dayNumber, bool isCurrentDay, bool isClaimed) = 0;
  // Refreshes the look alone; it relies on the day and rewards that an earlier UpdateUI stored.
  virtual void UpdateState(bool isCurrentDay, bool isClaimed) = 0;
  virtual void PlayAnimation() = 0;   // it was claimed
  virtual Vec3 GetPosition() = 0;
  virtual void OnClick() = 0;
};

// The protected Update steps are the extension points: a subclass overrides one to change a single
// part and keeps the order set by UpdateState.
class RewardUI : public RewardUIComponent {
  COMPONENT(RewardUI, RewardUIComponent)

 public:
  void UpdateUI(const List<RewardData>& rewardList, int dayNumber, bool isCurrentDay, bool isClaimed) override;
  void UpdateState(bool isToday, bool isClaimed) override;
  void PlayAnimation() override;
  Vec3 GetPosition() override { return GetNode()->Position(); }
  void OnClick() override;   // tells what it held

  virtual void OnHide();
  virtual void OnShow();
  // Decides whether OnClick may reveal the rewards.
  virtual bool AbleToShowPreview();

 protected:
  virtual void UpdateParticle(bool isToday, bool isClaimed);
  virtual void UpdateTextCollectColor(bool isToday, bool isClaimed);
  virtual void UpdateSpritePanel(bool isToday, bool isClaimed);
  virtual void UpdateOverlay(bool isToday, bool isClaimed);
  virtual void UpdateCheck(bool isToday, bool isClaimed);
  virtual void UpdateImageIcon(bool isToday, bool isClaimed);
  virtual void UpdateTextQuantity(bool isToday, bool isClaimed);

  void OnCreate() override;
  bool IsDue(bool isToday, bool isClaimed) const { return isToday && !isClaimed; }
  bool IsAhead() const;
  // A claimed or missed day is neither due nor ahead, so it is not open and is drawn as done.
  bool IsOpen(bool isToday, bool isClaimed) const { return IsDue(isToday, isClaimed) || IsAhead(); }
  void ShowDone(const std::vector<Ref<Graphic>>& content, float overlayAlpha);
  // Sets alpha and active state together; a hidden graphic gets alpha 0, and null is ignored.
  static void Show(const Ref<Graphic>& graphic, bool isShown, float alpha = 1);

  Ref<Text> _textDay, _textQuantity, _textCollect, textTimeReward;
  Ref<Image> _imageIcon, _imageOverlay, _imageTick, _imagePanel;
  std::vector<Shared<Sprite>> _spritesPanel;   // plain, and that of the day that is due
  Ref<Node> _particle, panelTime, transformNeedle;
  int _dayNumber = 0;
  // _isShowing follows the manager's events and gates the needle; _isChest means more than one
  // reward.
  bool _isChest = false, _isShowing = false;
  List<RewardData> _rewardList;

 private:
  bool IsTimed() const;
  void StopNeedle() { needle.Stop(); }
  void StartNeedle();
  Routine TurnNeedle();

  // Keeps hold of the single running TurnNeedle, so that it can be tested and stopped.
  RoutineHandle needle;
};

// The seventh: the grand prize.
class RewardUIBig : public RewardUI {
  COMPONENT(RewardUIBig, RewardUI)

 public:
  void UpdateUI(const List<RewardData>& rewardList, int dayNumber, bool isCurrentDay, bool isClaimed) override;
  void PlayAnimation() override;
  // Empty because this card has no clock needle to run or stop.
  void OnShow() override {}
  void OnHide() override {}

 protected:
  void UpdateParticle(bool isToday, bool isClaimed) override;
  void UpdateSpritePanel(bool isToday, bool isClaimed) override;
  void UpdateImageIcon(bool isToday, bool isClaimed) override;
  void UpdateTextQuantity(bool isToday, bool isClaimed) override;

 private:
  Ref<Node> _particleBlink;
  Ref<Image> imageLabelCollect;
  Ref<Text> textDescription;
};

}   // namespace DailyReward
