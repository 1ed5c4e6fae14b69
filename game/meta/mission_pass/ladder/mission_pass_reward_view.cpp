/*
 * Shows what one checkpoint gives in one slot and lets the player take it. InitData fills in the
 * content and leaves the state at None_; after that SetState picks the marks, the card and the
 * layout. A tap enters through OnRewardClicked, which claims in ReadyToClaim and otherwise shows a
 * tip or, in None_, does nothing. The two subclasses supply the saved record, the chest picture
 * and whether the lock shrinks, so the claim itself runs the same way for both.
 */
#include "game/meta/mission_pass/ladder/mission_pass_reward_view.h"

#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"
#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/meta/mission_pass/ladder/small_effects.h"
#include "game/meta/mission_pass/ladder/state_mission_pass.h"
#include "game/meta/mission_pass/mission_pass_utilities.h"
#include "game/meta/mission_pass/popups/mission_pass_message.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassRewardView, FIELDS(singleReward, singleRewardIcon, singleRewardQuantity, panelTime, textTimeReward, chestReward, chestRewardIcon,
                                       imageXSign, lockIcon, claimedIcon, buttonClaim, card, content, blinkEffects, transformNeedle, amounts)
                                    OPERATIONS(OnClaimClicked, OnRewardClicked) INTERFACE)
DESCRIBE(MissionPassRewardFreeView)
DESCRIBE(MissionPassRewardVipView)

using MissionPassSpriteManager = DailyReward::DailyRewardSpriteManager;   // the pass's name for it

// ---------------------------------------------------------------- what there is

void MissionPassRewardView::OnCreate() {
  // Without a StateMissionPass above it the view hears neither signal, so the needle of its clock
  // is not started from here.
  screen = GetNode()->TryGetAbove<StateMissionPass>();
  if (!screen) return;
  screen->OnShow.Add(this, &MissionPassRewardView::OnShow);
  screen->OnHide.Add(this, &MissionPassRewardView::OnHide);
}

void MissionPassRewardView::InitData(const Shared<MissionPassReward>& reward, int index) {
  // Back to None_, so that the next SetState is not taken for a repeat when this view showed the
  // same state for an earlier reward.
  rewardState = RewardState::None_;
  missionPassReward = reward;
  checkPointIndex = index;
  InitUI();
}

void MissionPassRewardView::SetEmpty() {
  missionPassReward = nullptr;
  // In None_ a tap is ignored, which keeps ShowTip and OnClaim away from the null reward as long
  // as no SetState follows.
  rewardState = RewardState::None_;
  card->SetSprite("card");
  for (const Ref<Node>& part : {singleReward, chestReward, lockIcon, claimedIcon, buttonClaim}) part->SetActive(false);
  imageXSign->SetActive(true);
}

void MissionPassRewardView::InitUI() {
  const bool isChest = missionPassReward->IsChest();
  chestReward->SetActive(isChest);
  singleReward->SetActive(!isChest);
  imageXSign->SetActive(false);
  lockIcon->SetActive(isChest && UserProgress() && !IsActivePass());
  if (isChest) {
    const auto icons = Assets::Load<MissionPassSpriteManager>("settings/mission_pass_icons");
    return chestRewardIcon->SetSprite(icons->GetSpriteByName(GetChestIcon()));
  }
  // Outside a chest just the first reward of the list is shown. A timed one uses the clock panel,
  // another one the plain amount, and a quantity of 0 hides both.
  const RewardData& reward = missionPassReward->GetRewards().First();
  const bool isTimed = IsTimed(reward);
  singleRewardIcon->SetSprite(IconOf(reward));
  panelTime->SetActive(isTimed && reward.Quantity != 0);
  singleRewardQuantity->SetActive(!isTimed && reward.Quantity != 0);
  (isTimed ? textTimeReward : singleRewardQuantity)->SetText(TextOfAmount(reward));
}

void MissionPassRewardView::PlayAnimation() {
  for (const auto& light : blinkEffects) light->PlayAnimation();
}
void MissionPassRewardView::StopAnimation() {
  for (const auto& light : blinkEffects) light->StopAnimation();
}
void MissionPassRewardView::OnShow() {
  if (transformNeedle && transformNeedle->IsActive()) transformNeedle->Play();
}
void MissionPassRewardView::OnHide() {
  if (transformNeedle) transformNeedle->Stop();
}

// ---------------------------------------------------------------- its state

void MissionPassRewardView::ShowObject(const Ref<Node>& mark, float delay) {
  tween::Of(mark).Kill();
  mark->SetLocalScale({});
  mark->SetActive(true);
  tween::Scale(mark, 1, 0.2f).Ease(Ease::OutBack).Delay(delay);
}
void MissionPassRewardView::HideObject(const Ref<Node>& mark, float delay) {
  tween::Of(mark).Kill();
  // The mark stays active until it has shrunk to nothing. The lambda keeps its own reference,
  // because the tween outlives this call.
  tween::Scale(mark, 0, 0.2f).Ease(Ease::InBack).Delay(delay).OnComplete([mark] { mark->SetActive(false); });
}

void MissionPassRewardView::ShowMark(const Ref<Node>& mark, bool isShown, bool hasAnimation, bool shrinks) {
  // Read before anything changes, since only a real change is animated: a mark that already shows
  // does not spring up again. The scale then returns to 1, as a killed tween may have left it
  // halfway.
  const bool wasShown = mark->ActiveSelf();
  tween::Of(mark).Kill();
  mark->SetLocalScale({1, 1, 1});
  if (hasAnimation && isShown && !wasShown) return ShowObject(mark, 0.2f);
  // When a reward is taken, the button shrinks from 0 to 0.2 s and the claimed mark, which waits
  // 0.2 s, grows from 0.2 to 0.4 s in its stead. A lock also waits 0.2 s before it shrinks.
  if (hasAnimation && !isShown && wasShown && shrinks) return HideObject(mark, mark == buttonClaim ? 0 : 0.2f);
  mark->SetActive(isShown);
}

void MissionPassRewardView::SetState(RewardState state, bool hasAnimation) {
  // A repeated state is dropped, so it cannot cut short an animation that still runs. Locked is
  // applied each time, but without animation.
  if (state == rewardState && state != RewardState::Locked) return;
  rewardState = state;
  imageXSign->SetActive(false);
  const bool claims = state == RewardState::ReadyToClaim, isTaken = state == RewardState::AlreadyClaim;
  const bool moves = hasAnimation && state != RewardState::Locked;
  // The lock shrinks where LockShrinks allows it, the claimed mark never does, and the button does
  // so only on the way to AlreadyClaim; in other cases they vanish at once.
  ShowMark(lockIcon, state == RewardState::Locked, moves, LockShrinks());
  ShowMark(claimedIcon, isTaken, moves, false);
  ShowMark(buttonClaim, claims, moves, isTaken);

  card->SetSprite(claims ? "card-gold" : "card");
  content->SetAlpha(isTaken ? 0.45f : 1);
  // Both cases set absolute values, so leaving ReadyToClaim undoes the shift without remembering
  // the old place.
  amounts->SetAnchoredPosition({0, claims ? 46.0f : 0});
  chestReward->SetAnchoredPosition({claims ? -96.0f : 0, 0});
  chestReward->SetLocalScale(Vec3::All(claims ? 0.85f : 1));
}

// ---------------------------------------------------------------- touching it

void MissionPassRewardView::OnRewardClicked() {
  if (rewardState == RewardState::ReadyToClaim)
    OnClaimClicked();
  else if (rewardState != RewardState::None_)
    ShowTip();
}

void MissionPassRewardView::ShowTip() const {
  const Vec3 here = GetNode()->Position();
  // The order decides: a taken reward says so even if it is a chest, and a chest lists its
  // contents whether locked or not. Only a single reward tells what is lacking, the pass when
  // Locked and the level when Unlocked.
  if (rewardState == RewardState::AlreadyClaim) return MissionPassMessage::ShowMessage(here, ConfigData().TextAlreadyClaimReward);
  if (missionPassReward->IsChest()) return MissionPassMessage::ShowMessage(here, missionPassReward->GetRewards());
  MissionPassMessage::ShowMessage(here, rewardState == RewardState::Locked ? ConfigData().GetTextActivePass() : ConfigData().TextPassLevel);
}

void MissionPassRewardView::OnClaimClicked() {
  if (rewardState != RewardState::ReadyToClaim) return;   // a second tap while the button goes
  if (MissionPassUtilities::HasInternetConnection()) return OnClaim();
  Log::Warning("No Internet");
  MissionPassActionsRequired::TellNoInternet();
}

void MissionPassRewardView::OnClaim() {
  // Null when there is no progress or no such checkpoint. The saved mark is checked besides
  // rewardState, so a reward already marked as claimed is not given again by a view that still
  // looks claimable.
  Data::RewardData* saved = Saved();
  if (!saved || saved->isClaimed) return;
  Store::Together([&] {   // the reward and the mark that it was given
    saved->isClaimed = true;
    MissionPassActionsRequired::Need(MissionPassActionsRequired::OnGetReward, "You must set action OnGetReward before claim reward",
                                     missionPassReward->GetRewards(), GetNode()->Position());
    // Nothing in this method changes rewardState. The view looks claimable until SetState is
    // called with the new state.
    _rewardViewDelegate->OnClaim();
  });
}

Data::RewardData* MissionPassRewardFreeView::Saved() const {
  // The result points into the checkpoint itself, so OnClaim writes its mark there and not into a
  // copy.
  Data::CheckPoint* checkPoint = UserProgress() ? UserProgress()->GetCheckPoint(checkPointIndex) : nullptr;
  return checkPoint ? &checkPoint->rewardDataFree : nullptr;
}
Data::RewardData* MissionPassRewardVipView::Saved() const {
  Data::CheckPoint* checkPoint = UserProgress() ? UserProgress()->GetCheckPoint(checkPointIndex) : nullptr;
  return checkPoint ? &checkPoint->rewardDataVip : nullptr;
}
std::string MissionPassRewardVipView::GetChestIcon() const {
  // Pictures run from 1 to 6, with 6 in place of 0: index 0 to 4 gives 6, index 12 gives 12 / 5 =
  // 2, and index 30 gives 6 % 6 = 0, so 6 again.
  const int picture = checkPointIndex / 5 % 6;
  return "QBX_MPass_Chest" + ToText(picture == 0 ? 6 : picture);
}

}   // namespace MetaLayer::MissionPass
