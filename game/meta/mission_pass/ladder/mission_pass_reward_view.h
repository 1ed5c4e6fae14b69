#pragma once

#include "game/meta/mission_pass/pass_screen.h"

class Button;
class CanvasGroup;
class Image;
class StateMissionPass;
class Text;

namespace MetaLayer::MissionPass {

class BlinkEffect;
class TickingNeedle;

ENUM(RewardState, Locked, Unlocked, ReadyToClaim, AlreadyClaim, None_)

// What a checkpoint gives to everybody, or to holders of the pass: one reward, or a chest with several. Its state decides how it looks and
// what a tap does.
class MissionPassRewardView : public Component, public PassScreen, public IClaimable, public IReward {
  COMPONENT(MissionPassRewardView, Component)

 public:
  void InitData(const Shared<MissionPassReward>& reward, int index);
  void SetEmpty();   // this checkpoint gives nothing here
  void SetState(RewardState state, bool hasAnimation);
  RewardState GetRewardState() const { return rewardState; }
  void SetRewardViewDelegate(Ref<IRewardViewDelegate> manager) { _rewardViewDelegate = manager; }

  void OnClaimClicked() override;
  void OnRewardClicked();
  void PlayAnimation() override;   // the light that crosses it
  void StopAnimation() override;

  // Both let a mark spring up or shrink away.
  static void ShowObject(const Ref<Node>& mark, float delay);
  static void HideObject(const Ref<Node>& mark, float delay);

 protected:
  virtual std::string GetChestIcon() const { return ""; }
  virtual Data::RewardData* Saved() const { return nullptr; }   // what the progress says of it
  virtual bool LockShrinks() const { return false; }            // when it opens before the player's eyes
  void OnCreate() override;
  int checkPointIndex = 0;

 private:
  void InitUI();
  void ShowMark(const Ref<Node>& mark, bool isShown, bool hasAnimation, bool shrinks);
  void ShowTip() const;
  void OnClaim();
  void OnShow();
  void OnHide();

  Shared<MissionPassReward> missionPassReward;
  RewardState rewardState = RewardState::None_;
  Ref<IRewardViewDelegate> _rewardViewDelegate;

  Ref<Node> singleReward, chestReward, panelTime, imageXSign, lockIcon, claimedIcon, buttonClaim;
  Ref<Image> singleRewardIcon, chestRewardIcon;
  Ref<Text> singleRewardQuantity, textTimeReward;
  Ref<Image> card;            // golden while there is something to take
  Ref<CanvasGroup> content;   // pale once it was taken
  std::vector<Ref<BlinkEffect>> blinkEffects;
  Ref<TickingNeedle> transformNeedle;   // of the little clock beside a time
  Ref<StateMissionPass> screen;
  Ref<Node> amounts;   // rise to make room for the claim button
};

class MissionPassRewardFreeView : public MissionPassRewardView {
  COMPONENT(MissionPassRewardFreeView, MissionPassRewardView)

 protected:
  std::string GetChestIcon() const override { return "QBX_MPass_ChestFree"; }
  Data::RewardData* Saved() const override;
};

class MissionPassRewardVipView : public MissionPassRewardView {
  COMPONENT(MissionPassRewardVipView, MissionPassRewardView)

 protected:
  std::string GetChestIcon() const override;   // another one every five checkpoints
  Data::RewardData* Saved() const override;
  bool LockShrinks() const override { return true; }
};

}   // namespace MetaLayer::MissionPass
