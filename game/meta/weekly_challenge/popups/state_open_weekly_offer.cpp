/*
 * Shows what a bought offer contained and, at a touch, closes and sends the rewards flying. InitUI
 * clones the theme's reward view, and OnEnter notes the time and reveals the block after a delay.
 * OnClaimClick reads the contents from the weekly offer popup, corrects the timed ones for the
 * time spent here and plays the floating animation.
 */
#include "game/meta/weekly_challenge/popups/state_open_weekly_offer.h"

#include "engine/time/time.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"
#include "game/app/rewards_display/panel_floating_reward.h"
#include "game/core/sound/audio_system.h"
#include "game/meta/weekly_challenge/popups/state_weekly_offer.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/offers/shop/state_shop.h"

DESCRIBE(StateOpenWeeklyOffer, FIELDS(canvasGroupReward, touchScreen, rewardParent) OPERATIONS(OnClaimClick))

using Host = WeeklyChallengeActionImplement;

void StateOpenWeeklyOffer::InitUI(const Ref<Node>& rewardUI) {
  if (_rewardUI || !rewardUI) return;
  _rewardUI = Clone(rewardUI, rewardParent);
  _rewardUI->SetAsFirst();
}

void StateOpenWeeklyOffer::OnEnter(bool isAnim) {
  GamePopup::OnEnter(isAnim);
  _lastTimeBuy = Time::Now();
  const Ref<Node> block = canvasGroupReward->GetNode();
  block->SetLocalScale({});
  Later(0.65f, [this, block] {
    AudioSystem::playEffect("Positive Success 1");
    Host::PlayMusicOnShowPopupWeeklyOfferReward->Raise();
    // The touch area comes on only when the block has grown to full size, and a claim switches it
    // off again.
    tween::Scale(block, 1.0f, 0.2f).OnComplete([this] { touchScreen->SetActive(true); });
  });
}

void StateOpenWeeklyOffer::OnClaimClick() {
  touchScreen->SetActive(false);
  OnExit(true);
  // The member is cleared at once, so InitUI can clone a new view for the next purchase, while the
  // old one stays visible until the closing animation ends.
  Destroy(std::exchange(_rewardUI, nullptr), durationOut);
  const auto challenge = WeeklyChallengeManager::I();
  const auto contents = challenge->popupWeeklyOffer->RewardData();
  const TimeSpan elapsed = Time::Now() - _lastTimeBuy;
  for (const ActionAmountBoosterData& reward : contents)
    if (Contains(reward.boosterName.abbreviatedName, "Time")) CheckAddTime(reward, elapsed);
  FlyOut(contents);
  Later(0.5f, [] { StateShop::OnUpdateCoin->Raise(); });
  Host::OnClickCloseWeeklyOfferReward->Raise();
}

void StateOpenWeeklyOffer::FlyOut(const List<ActionAmountBoosterData>& contents) {
  List<DailyReward::RewardData> shown;
  for (const ActionAmountBoosterData& reward : contents) {
    const std::string& code = reward.boosterName.abbreviatedName;
    auto type = PanelFloatingReward::RewardTypeManager()->GetRewardType(code);
    // A code that has no registered type gets one made from the code itself, so the reward still
    // flies out.
    if (!type) type = New<DailyReward::RewardType>(code, code);
    if (const auto icon = WeeklyChallengeManager::I()->GetGameplayObjectIcon(); icon && code == "OTime") type->RewardName = icon->Name();
    shown.Add({type, reward.amount});
  }
  if (const auto& play = *PanelFloatingReward::OnPlayAnimation)
    play(shown, GetNode()->Position(), Vec3(1, 1, 1), false, 1, false, FloatingRewardLayout::Circle);
}

void StateOpenWeeklyOffer::CheckAddTime(const ActionAmountBoosterData& reward, TimeSpan elapsed) {
  if (elapsed > TimeSpan()) {
    // Less than a minute gives nothing back. Above that the wait is capped at the reward's length:
    // for a reward of 30 minutes, a wait of 45 gives 30.
    if (elapsed.TotalMinutes() < 1) return;
    elapsed = std::min(elapsed, TimeSpan::FromMinutes(reward.amount));
  } else {
    elapsed = elapsed - TimeSpan::FromMinutes(1);   // the clock was set back
  }
  // The cast drops fractions towards zero: 2.5 minutes are raised as 2, and a clock set back by
  // 5.5 minutes, with the extra minute taken off above, as -6.
  reward.rewardAction.Raise(reward.boosterName.fullName, static_cast<int>(elapsed.TotalMinutes()));
}
