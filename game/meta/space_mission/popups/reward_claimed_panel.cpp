/*
 * Shows the chest of a won stage and, on the race itself, the chest that drops in for the winner.
 * RewardClaimedPanel has to get its data before OnOpen, whose zoom ends in the chest's bounce;
 * OnExit then joins the next stage before it hands out the rewards. SM_ChestRewardForWinnerCtrl
 * starts when the race has a winner, and its claim button asks the stage manager for the reward
 * panel. Both have a reset that stops running tweens and puts the nodes back.
 */
#include "game/meta/space_mission/popups/reward_claimed_panel.h"

#include "engine/ui/graphics/image.h"
#include "game/meta/space_mission/hooks/sound_manager.h"
#include "game/meta/space_mission/race/moving_manager.h"
#include "game/meta/space_mission/season/data_manager.h"
#include "game/meta/space_mission/space_mission_manager.h"

DESCRIBE(RewardClaimedPanel,
         FIELDS(rewardClaimedPnl, chestImg, chestRect, rewardContainerRect, rewardThrowStartPos, rewardThrowDesPos, openPopupDuration, totalJumpTime,
                compressTimePercent, releaseOutTimePercent, reformTimePercent, throwRewardTimePercent, rewardScale) OPERATIONS(OnExit))
DESCRIBE(SM_ChestRewardForWinnerCtrl,
         FIELDS(ownRect, rankingIconParentRect, firstRankRect, userPart, otherPlayerPart, chestImgInPopup, rewardChestImg, startMovePointY,
                endMovePointY, fxEase, fxBannerDownDuration, fxDelay, fxFirstRankScaleDuration)
             OPERATIONS(OnStartWinningFx, OnShowRewardInfo, OnClaimBtnClick, OnResetFx, OnSetRewardChestSprite))

void RewardClaimedPanel::OnCreate() {
  ResetChest();
  SpaceMissionObjectPool::I()->RegisterObject(rewardClaimedPnl.TemplateRewardItem, UIRewardItem::kTag);
}

// Tweens are stopped before the poses are set, or they would overwrite them. The opening zoom
// belongs to neither sequence, so the nodes' own tweens are killed as well. The panel waits at
// 0.8, from where OnOpen grows it to 1.
void RewardClaimedPanel::ResetChest() {
  _seq.Kill();
  _subSeq.Kill();
  for (const Ref<Node>& node : {chestRect, rewardClaimedPnl.rect, rewardContainerRect}) tween::Of(node).Kill();
  chestRect->SetLocalScale({1, 1, 1});
  rewardContainerRect->SetLocalScale({0, 0, 0});
  rewardContainerRect->SetPosition(rewardThrowStartPos->Position());
  rewardClaimedPnl.rect->SetLocalScale(Vec3::All(0.8f));
}

// Starts with the closed chest and keeps the open one for PlayChest. artId has to be a valid index
// of ArtList. Without a dynamic reward the items are renewed but don't get their data.
void RewardClaimedPanel::SetDataReward(int artId, const List<SpaceMissionReward>& rewards) {
  _rewardList = rewards;
  UIRewardItem::Renew(rewardInfoItemList, rewards, rewardContainerRect, rewardScale);
  const StageArt& art = SpaceMissionManager::I()->BgArtInStageSO()->ArtList[artId];
  chestImg->SetSprite(art.RewardCloseChest);
  _chestOpenSprite = art.RewardOpenChest;
  if (!SpaceMissionManager::I()->SmDynamicReward())
    return Log::Error("Cannot Show rewardClaimPnl => Null DynamicReward in SpaceMissionManager. Create a SpaceMissionRewardData to Fill");
  for (int i = 0; i < rewards.Count(); i++)
    rewardInfoItemList[i]->SetData(rewards[i], UIRewardItem::PictureOf(rewards[i]), rewards[i].amount, rewards[i].IsTime(), 1, 1, rewardScale);
}

void RewardClaimedPanel::OnOpen() {
  rewardClaimedPnl.sceneObject->SetActive(true);
  rewardContainerRect->SetPosition(rewardThrowStartPos->Position());
  tween::Scale(rewardClaimedPnl.rect, 1, openPopupDuration).OnComplete([this] { PlayChest(); });
}

void RewardClaimedPanel::PlayChest() {
  Sequence bounce;
  bounce.Pause(0.2f);
  bounce.Append(tween::Scale(chestRect, Vec3(1, 0.5f, 1), totalJumpTime * compressTimePercent).Ease(Ease::Linear));
  bounce.Append(tween::Scale(chestRect, Vec3(1, 1.1f, 1), totalJumpTime * releaseOutTimePercent));
  bounce.Call([this] {
    chestImg->SetSprite(_chestOpenSprite);
    if (SpaceMissionPlugin::SoundManager::Exists()) SpaceMissionPlugin::SoundManager::I()->chestOpenSound.Raise();
    const float time = totalJumpTime * throwRewardTimePercent;
    Sequence thrown;
    thrown.Append(tween::Scale(rewardContainerRect, 1, time).Ease(Ease::OutBack));
    thrown.Join(tween::Move(rewardContainerRect, rewardThrowDesPos->Position(), time).Ease(Ease::OutBack));
    _subSeq = thrown.Play().Target(this);
  });
  bounce.Append(tween::Scale(chestRect, 1, totalJumpTime * reformTimePercent).Ease(Ease::OutBack));
  _seq = bounce.Play().Target(this);
}

void RewardClaimedPanel::OnExit() {
  if (!rewardClaimedPnl.sceneObject->ActiveSelf()) return;   // a second tap in the same frame claims nothing
  ResetChest();
  UIRewardItem::Return(rewardInfoItemList);
  rewardClaimedPnl.sceneObject->SetActive(false);
  if (!SpaceMissionManager::I()->GetStageManager()->CheckIfUserWinStage()) return;   // the season has ended meanwhile, and kept the prize
  DataManager::DeleteStageData();   // before the next stage, which may find the season over and would owe the prize again
  SpaceMissionManager::I()->GetStageManager()->OnJoinNextStage();
  // The member is emptied before the rewards are passed on, so the same list can't be handed out
  // twice.
  SpaceMissionManager::TriggerUserClaimedReward(std::exchange(_rewardList, {}));
}

// ---------------------------------------------------------------- on the race

void SM_ChestRewardForWinnerCtrl::OnCreate() { Rest(); }

// Adds the local heights of the first rank and of rankingIconParentRect to the offset: with 50 and
// 100, the default 200 gives 350 at the start and -190 gives -40 at the end, a drop of 390.
float SM_ChestRewardForWinnerCtrl::HeightAt(float y) const { return firstRankRect->LocalPosition().y + rankingIconParentRect->LocalPosition().y + y; }
void SM_ChestRewardForWinnerCtrl::Rest() { ownRect->SetLocalPosition({firstRankRect->LocalPosition().x, HeightAt(startMovePointY), 0}); }

void SM_ChestRewardForWinnerCtrl::OnResetFx() {
  tween::Of(ownRect).Kill();
  Rest();
  ownRect->SetActive(false);
  otherPlayerPart->SetActive(false);   // it may lie over the whole screen
  // The drop is started by the end of this node's shrinking; left running, that would still set
  // off the hidden chest.
  tween::Of(firstRankRect).Kill();
  firstRankRect->SetLocalScale({1, 1, 1});
}

void SM_ChestRewardForWinnerCtrl::OnStartWinningFx() {
  if (!MovingManager::I()->HasWinnerInStage) return;   // the screen was closed while the rocket still flew: a new race has begun
  const bool isUser = MovingManager::I()->IsUserWin;
  ownRect->SetActive(true);
  userPart->SetActive(isUser);
  otherPlayerPart->SetActive(!isUser);
  OnSetRewardChestSprite();
  Rest();
  // By default 0.35 s of delay, 0.2 s of shrinking and 0.35 s of dropping, 0.9 s in all.
  tween::Scale(firstRankRect, 0, fxFirstRankScaleDuration).Delay(fxDelay).OnComplete([this] {
    tween::MoveLocalAlong(ownRect, tween::Axis::Y, HeightAt(endMovePointY), fxBannerDownDuration).Ease(fxEase);
  });
}

void SM_ChestRewardForWinnerCtrl::OnSetRewardChestSprite() {
  for (const auto& chest : rewardChestImg) chest->SetSprite(chestImgInPopup->Sprite());
}

void SM_ChestRewardForWinnerCtrl::OnShowRewardInfo() {
  // Needs both images in the list, as at() throws for a missing one.
  const auto& chest = rewardChestImg.at(MovingManager::I()->IsUserWin ? 0 : 1);
  SpaceMissionManager::I()->GetStageManager()->OnShowFirstRankReward(chest->GetNode(), firstRankRect);
}

void SM_ChestRewardForWinnerCtrl::OnClaimBtnClick() {
  SpaceMissionManager::I()->GetStageManager()->ShowRewardPnlWhenUserClickClaim();
  OnResetFx();
}
