#pragma once

#include "engine/time/tween.h"
#include "game/meta/space_mission/popups/ui_rect_cvg_component.h"
#include "game/meta/space_mission/popups/ui_reward_item.h"

class Sprite;

// The chest of a stage that the player has won. Closing it leads to the next stage, and hands the rewards to the game.
class RewardClaimedPanel : public Component {
  COMPONENT(RewardClaimedPanel, Component)

 public:
  void SetDataReward(int artId, const List<SpaceMissionReward>& rewards);
  void OnOpen();
  void OnExit();

 protected:
  void OnCreate() override;

 private:
  void ResetChest();
  void PlayChest();

  Tween _seq, _subSeq;
  Shared<Sprite> _chestOpenSprite;
  List<SpaceMissionReward> _rewardList;
  List<Ref<UIRewardItem>> rewardInfoItemList;

  SpaceMissionPlugin::UIRectCvgComponent rewardClaimedPnl;
  Ref<Image> chestImg;
  Ref<Node> chestRect, rewardContainerRect, rewardThrowStartPos, rewardThrowDesPos;
  float openPopupDuration = 0.2f, totalJumpTime = 0.3f;
  float compressTimePercent = 0.4f, releaseOutTimePercent = 0.4f, reformTimePercent = 0.2f, throwRewardTimePercent = 0.2f;
  float rewardScale = 1.5f;
};

// Drops onto the race when somebody has won it: the player's chest with its button, or the other one's.
class SM_ChestRewardForWinnerCtrl : public Component {
  COMPONENT(SM_ChestRewardForWinnerCtrl, Component)

 public:
  void OnStartWinningFx();
  void OnShowRewardInfo();
  void OnClaimBtnClick();
  void OnResetFx();
  void OnSetRewardChestSprite();

 protected:
  void OnCreate() override;

 private:
  float HeightAt(float y) const;
  void Rest();

  Ref<Node> ownRect, rankingIconParentRect, firstRankRect, userPart, otherPlayerPart;
  Ref<Image> chestImgInPopup;
  std::vector<Ref<Image>> rewardChestImg;   // the player's, the other one's
  float startMovePointY = 200, endMovePointY = -190;
  Ease fxEase = Ease::OutBack;
  float fxBannerDownDuration = 0.35f, fxDelay = 0.35f, fxFirstRankScaleDuration = 0.2f;
};
