/*
 * Runs two popups: one sells the weekly subscription or shows a VIP the time left, the other
 * congratulates and pays out on claim. While the first is open, a routine rewrites the price or
 * the countdown every second, and the buy button is refreshed on entering and on regained focus.
 * After a purchase, OnBoughtSubscription queues its work on the main thread, and HideDelayed
 * closes the popup and lets VipSubscriptionManager open the second one.
 */
#include "game/offers/vip_subscription/state_vip_subscription.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/app/support/policy_controller.h"
#include "game/core/main_thread_dispatcher.h"
#include "game/core/sound/audio_system.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/vip_subscription/button_vip_subscription.h"
#include "game/offers/vip_subscription/vip_subscription_data.h"
#include "game/social/profiles/social_account_data.h"
#include "game/store/iap_manager.h"
#include "game/store/iap_subscription.h"

namespace Features::VipSubscription {

DESCRIBE(StateVipSubscription, FIELDS(txtSubscriptionDescription, txtSubscribe, txtPrice, btnSubscribe)
                                   OPERATIONS(OnCloseClicked, OnPolicyClicked, OnTermOfUseClicked, OnBoughtSubscription))
DESCRIBE(StateVipSubscriptionRenewNotification, FIELDS(title, textDescription, team) OPERATIONS(OnClaimClicked))

using VormelLibs::IAPManager, VormelLibs::IAPSubscription;

namespace {
constexpr const char* SUB_DESC =
    "After buying this subscription, you will receive: 5 times free continue per day, claim x2 daily reward free, remove interstitial & banner ads. "
    "This subscription is automatically renewable, unless you turn off it at least 24 hours before the expiry of the current Subscription. You can "
    "manage it and switch off automatic renewal at any time after the purchase in Your Account setting.";
constexpr const char* STR_TEXT_PRICE = "Become a VIP member with only {0} per week. Cancel anytime.";
constexpr const char* kFanfare = "Swoosh Magic Event1";

// The last 24 hours run as a countdown, longer times are cut to whole days: 60 hours left read "2
// DAYS", 36 hours read "1 DAY".
std::string TimeLeftText(TimeSpan left) {
  if (left.TotalDays() <= 1) return "Time left: " + CountdownText(left);
  return Format(left.TotalDays() > 2 ? "Time left: {0} DAYS" : "Time left: {0} DAY", left.Days());
}
}   // namespace

bool StateVipSubscription::IsSubscribed(bool skip) {
  // Both the timed ad removal and the store's check have to agree. IsEnable belongs to the home
  // button, so without skip the answer also depends on what that button last worked out.
  return (ButtonVipSubscription::IsEnable || skip) && AdsManager::I()->IsRemoveAdWithDuration() && IAPSubscription::Verify();
}

Routine StateVipSubscription::OnceSubscribed(Action<> call) {
  // The manager may not exist yet, so its presence is tested before its state. There is no time
  // limit: if the store never gets ready, the call is never made.
  co_await Until([] { return IAPManager::I() && IAPManager::I()->IsInitialized(); });
  if (IAPSubscription::Verify()) call();
}

void StateVipSubscription::OnEnter(bool isAnim) {
  // The home button has this same key as its dayKey, so opening the popup by hand is recorded
  // there too.
  TimeFromEventHelper::OnEventExecute(KEY_VIP_SUB_LAST_TIME_SHOW);
  txtSubscriptionDescription->SetText(SUB_DESC);
  // The handle is tested so that entering again while the loop runs doesn't start a second one.
  if (!_routineCheckRemainingTime) _routineCheckRemainingTime = StartRoutine(CheckRemainingTime());
  UpdateUIButtonSubscription();
  GameState::OnEnter(isAnim);
  if (_canvasGroup) tween::Fade(_canvasGroup, 1, durationIn);
  AudioSystem::playEffect(kFanfare, 1);
}

void StateVipSubscription::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, durationOut);
  AudioSystem::StopSound(kFanfare);
  // CheckRemainingTime has no end of its own and would go on writing to a closed popup.
  _routineCheckRemainingTime.Stop();
  DelegateButtonManager::UpdateUI("vip_subscription");
}

void StateVipSubscription::OnFocus(bool hasFocus) {   // the store's own page may have ended the subscription
  if (hasFocus && IsShown()) UpdateUIButtonSubscription();
}

void StateVipSubscription::UpdateUIButtonSubscription() {
  const bool isVip = IsSubscribed(false);
  // Preset to Normal, so that the button can still be used if no pending state is written here.
  IAPManager::State state = IAPManager::State::Normal;
  IAPManager::TryGetPendingState("vip_week", state);
  // While an order for the weekly product is in any other state, the button is off, which keeps
  // the player from starting a second one.
  btnSubscribe->SetInteractable(!isVip && state == IAPManager::State::Normal);
  txtSubscribe->SetColour(isVip ? Colour::Hex(0xBBC5FF) : Colour::Hex(0x371A0A));
  txtSubscribe->SetText(isVip ? "SUBSCRIBED" : "SUBSCRIBE NOW");
}

Routine StateVipSubscription::CheckRemainingTime() {
  while (true) {
    // Asked anew in each round, so the line changes between offer and countdown within about a
    // second of a purchase or an expiry.
    if (IsSubscribed(false)) {
      txtPrice->SetText(TimeLeftText(IAPSubscription::GetRemainingTime(IAPSubscription::NOAD_1WEEK)));
    } else {
      const auto store = IAPManager::I();
      // The default price is needed twice: for a missing store manager, and as the fallback handed
      // to GetPrice.
      txtPrice->SetText(Format(STR_TEXT_PRICE, store ? store->GetPrice("vip_week", "$2.99") : "$2.99"));
    }
    co_await Seconds(1);
  }
}

void StateVipSubscription::OnCloseClicked() { Close(); }
void StateVipSubscription::OnPolicyClicked() { PolicyController::OpenPage(); }
void StateVipSubscription::OnTermOfUseClicked() { PolicyController::OpenPage(); }

void StateVipSubscription::OnBoughtSubscription() {
  // The work runs later, when the popup may be gone, so it holds a Ref instead of a bare this.
  MainThreadDispatcher::Enqueue([popup = Ref<GameState>(this)] {
    if (StateManager::I()->IsPopupShowing("VipSubscription")) MainThreadDispatcher::Enqueue(HideDelayed(popup));   // else home congratulates later
    if (const auto connectivity = NoInternetController::I()) connectivity->HideBannerBackground();
    DelegateButtonManager::UpdateUI("vip_subscription");
  });
}

// Static and run by the dispatcher rather than by the popup, because it has to go on after the
// popup is closed. The waits use real time.
Routine StateVipSubscription::HideDelayed(Ref<GameState> popup) {
  co_await RealSeconds(0.3);
  StateManager::I()->ClosePopUp(popup);
  co_await RealSeconds(0.2);
  // False stands for a new subscription, not a renewal. Nothing opens if the reward of this period
  // was already claimed or its notice was already shown in this session.
  VipSubscriptionManager::I()->CheckAutoShowPopupRenewNotification(false);
}

// ---------------------------------------------------------------- the congratulation

void StateVipSubscriptionRenewNotification::OnEnter(bool isAnim) {
  // The type is tested before the value is read, so a missing parameter or one of another type
  // counts as a new subscription.
  isRenewing = Parameter().Is<bool>() && Parameter().Get<bool>();
  if (_canvasGroup) _canvasGroup->SetAlpha(1);
  GameState::OnEnter(isAnim);
  title->SetText(isRenewing ? "VIP RENEWED!" : "WELCOME, VIP!");
  textDescription->SetText(isRenewing ? "Congrats on renewing your VIP Member!<sprite index=0>\nEnjoy all the exclusive perks and benefits!"
                                      : "Congrats on unlocking VIP Member!<sprite index=0>\nEnjoy all the exclusive perks and benefits!");
  team->SetActive(SocialAccountData::HasGuild());
  if (!team->IsActive()) moveablePanel->SetSize(moveablePanel->Size() - Vec2(0, team->Size().y));   // its last opening: it is made anew for each
  AudioSystem::playEffect(kFanfare);
}

void StateVipSubscriptionRenewNotification::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, durationOut);
}

void StateVipSubscriptionRenewNotification::OnClaimClicked() {
  // A second click pays nothing, since the period is marked as earned before the goods are
  // granted.
  VipSubscriptionManager::I()->CheckToSendRewards();
  StateManager::I()->ExitPopUpAll();
}

}   // namespace Features::VipSubscription
