/*
 * Runs the popup around the calendar. Entering stamps the opening time, fades the popup in, tells
 * the cards through the manager's events and registers a recurring action; leaving undoes this in
 * OnExit. VIP subscribers get other title colours and a disabled Panel, also when the subscription
 * arrives while the popup is open.
 */
#include "game/meta/daily_reward/state_daily_reward.h"

#include "engine/time/animator.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/core/update_manager.h"
#include "game/meta/daily_reward/daily_reward_action_initializer.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"
#include "game/meta/daily_reward/panel_button_claim_daily_reward.h"
#include "game/meta/daily_reward/time_from_event_helper.h"
#include "game/offers/vip_subscription/state_vip_subscription.h"

namespace DailyReward {

DESCRIBE(StateDailyReward, FIELDS(Panel, TextTitle, ImageTitleBackground, PanelButtonClaimDailyReward))

void StateDailyReward::OnCreate() {
  DailyRewardManager::OnCloseClick = Action<>(this, &StateDailyReward::Hide);
  Log::Info("DailyRewardCount: " + ToText(DailyRewardUtilities::GetDailyRewardCount()));
}
void StateDailyReward::OnStart() { DailyRewardActionInitializer::Init(); }
void StateDailyReward::OnDestroy() {
  // Covers destruction while still entered, when OnExit hasn't removed the update action.
  if (StateStatus != ::StateStatus::DidEnter) return;
  UpdateManager::I()->UnRegisterAction(ScreenEnum::Global, Action<>(this, &StateDailyReward::OnUpdate_));
}

void StateDailyReward::Hide() { Close(); }

void StateDailyReward::OnEnter(bool) {
  TimeFromEventHelper::OnEventExecute(KeyUserDataDailyRewardAutoShow);
  // A one-shot flag: reading it also resets it, so just one opening skips the animation. The
  // argument of OnEnter is ignored.
  const bool isAnim = !std::exchange(ShouldShowWithoutAnim.Get(), false);
  // Stops a fade left over from a previous exit, which would otherwise keep pulling alpha towards
  // 0.
  tween::Of(_canvasGroup).Kill();
  _canvasGroup->SetAlpha(isAnim ? 0 : 1);
  if (isAnim)
    tween::Fade(_canvasGroup, 1, DurationIn());
  else
    moveablePanel->SetLocalScale({1, 1, 1});
  GameState::OnEnter(isAnim);
  if (const Ref<Animator> days = moveablePanel->TryGet<Animator>()) days->Play("Opening");
  // OnShow must come before OnUpdate: a RewardUI card starts its needle only when filled after it
  // was marked as showing.
  DailyRewardManager::OnShow->Raise();
  DailyRewardManager::OnUpdate->Raise();

  const bool isVip = StateVipSubscription::IsSubscribed();
  ShowVip(isVip);
  if (!isVip)
    StartRoutine(StateVipSubscription::OnceSubscribed([this] {
      // The subscription may come after the popup has closed; then nothing is done, as the next
      // OnEnter asks IsSubscribed afresh.
      if (StateStatus != ::StateStatus::DidEnter) return;
      ShowVip(true);
      DailyRewardManager::OnUpdate->Raise();
    }));
  UpdateManager::I()->RegisterAction(ScreenEnum::Global, Action<>(this, &StateDailyReward::OnUpdate_));
}

void StateDailyReward::ShowVip(bool isVip) {
  if (Panel) Panel->SetInteractable(!isVip);
  TextTitle->SetColour(isVip ? Colour{0.3882353f, 0.20784314f, 0, 1} : Colour{0.047058824f, 0.21568628f, 0.49803922f, 1});
  ImageTitleBackground->SetColour(isVip ? Colour{0.99607843f, 0.65882355f, 0, 1} : Colour{0.27450982f, 0.5803922f, 0.98039216f, 1});
}

void StateDailyReward::OnExit(bool isAnim) {
  tween::Of(_canvasGroup).Kill();
  tween::Fade(_canvasGroup, 0, DurationOut());
  DailyRewardManager::OnHide->Raise();
  DelegateButtonManager::CheckAvailable("daily_reward");
  GameState::OnExit(isAnim);
  UpdateManager::I()->UnRegisterAction(ScreenEnum::Global, Action<>(this, &StateDailyReward::OnUpdate_));
}

void StateDailyReward::OnUpdate_() {
  const Ref<GButton> bonus = PanelButtonClaimDailyReward ? PanelButtonClaimDailyReward->ButtonClaimBonus() : nullptr;
  // Asked again on every update, since a rewarded ad can become available while the popup is open.
  if (bonus && bonus->IsActive()) bonus->SetInteractableUntilInitialized(AdsManager::I()->IsRewardAvailable());
}

}   // namespace DailyReward
