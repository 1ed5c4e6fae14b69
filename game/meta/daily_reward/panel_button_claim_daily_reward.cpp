/*
 * Shows the claim buttons that suit the moment, or the time until the next reward. It registers
 * itself as the calendar's panel on creation, gets its click actions once through SetAction, and
 * is then told by UpdateUI what to show. This has to happen before the calendar first sets up its
 * slots, as the actions are handed out only then.
 */
#include "game/meta/daily_reward/panel_button_claim_daily_reward.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/app/buttons/g_button.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"
#include "game/offers/vip_subscription/state_vip_subscription.h"

namespace DailyReward {

DESCRIBE(PanelButtonClaimDailyReward, FIELDS(buttonClaim, buttonClaimBonus, buttonClaimVip, buttonClaimWithTextOnly, textNextReward) INTERFACE)

static constexpr Vec2 kLarge{502, 161.5f};

void PanelButtonClaimDailyReward::OnCreate() { DailyRewardManager::DelegatePanelButtonClaim = Ref<IPanelButtonClaim>(this); }

Ref<GButton> PanelButtonClaimDailyReward::ButtonClaimBonus() {
  if (!gButtonBonus) gButtonBonus = buttonClaimBonus->Get<GButton>();
  return gButtonBonus;
}

void PanelButtonClaimDailyReward::SetInteractable(bool on) const {
  for (const Ref<Button>& button : Buttons()) button->SetInteractable(on);
}
void PanelButtonClaimDailyReward::ShowOnly(std::initializer_list<Ref<Button>> shown) const {
  for (const Ref<Button>& button : Buttons()) {
    // A shrink still running would go on scaling the button and switch it off at its end.
    tween::Of(button->GetNode()).Kill();
    button->GetNode()->SetLocalScale({1, 1, 1});
    button->SetActive(std::find(shown.begin(), shown.end(), button) != shown.end());
  }
}
void PanelButtonClaimDailyReward::ShrinkAway() const {
  for (const Ref<Button>& button : Buttons()) {
    tween::Of(button->GetNode()).Kill();
    tween::Scale(button, 0, 0.2f).Ease(Ease::InBack).OnComplete([button] { button->SetActive(false); });
  }
}

void PanelButtonClaimDailyReward::SetAction(const std::array<Action<>, 4>& actions) {
  const auto buttons = Buttons();
  for (size_t i = 0; i < buttons.size(); i++)
    buttons[i]->onClick.Add([=, panel = Ref<PanelButtonClaimDailyReward>(this)] {
      panel->SetInteractable(false);   // before the action, which may put them back: a video that can't start
      if (actions[i]) actions[i]();
    });
}

void PanelButtonClaimDailyReward::UpdateUI(bool hasReward, bool canClaim) {
  const bool isVip = StateVipSubscription::IsSubscribed(), isDue = DailyRewardUtilities::IsAbleToShowDailyReward();
  SetInteractable(hasReward || canClaim);
  if (!isDue) {
    // The line above has just switched the buttons on, as canClaim is still true after a claim.
    // For VIPs they stay visible but can't be pressed; for others they shrink away.
    if (isVip && canClaim) return SetInteractable(false);
    if (canClaim) return ShrinkAway();   // it was claimed just now
    ShowOnly({});
    textNextReward->SetActive(true);
    return;
  }
  if (isVip) {
    ShowOnly({buttonClaimVip});
  } else if (hasReward) {
    // Only rewards that can be doubled offer the video, with the plain claim beside it. VIPs got
    // their own button above, whatever hasReward says.
    ShowOnly({buttonClaimBonus, buttonClaimWithTextOnly});
    buttonClaimBonus->GetNode()->SetSizeDelta(kLarge);
  } else {
    ShowOnly({buttonClaim});
    buttonClaim->GetNode()->SetSizeDelta(kLarge);
  }
  textNextReward->SetActive(false);
}

void PanelButtonClaimDailyReward::UpdateTextTimer(float timeRemaining) {
  DailyRewardUtilities::FormatTextTimer(textNextReward, timeRemaining, DailyRewardConstant::NextRewardString);
}

}   // namespace DailyReward
