/*
 * Decides when the home screen's subscription button is shown, locked or due to open its popup,
 * and grants the player the gift when a teammate subscribes. CheckAvailable loads the remote
 * switch into the static IsEnable, and IsAvailable may then overrule it: a running subscription
 * turns it on, a level that is too low turns it off. IsAvailable also sets _isNotEnoughLevel,
 * which the lock, the title and the visibility read, so they are right only after it has run.
 */
#include "game/offers/vip_subscription/button_vip_subscription.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/ads/ads_manager.h"
#include "game/app/buttons/g_button.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/offers/vip_subscription/state_vip_subscription.h"
#include "game/offers/vip_subscription/vip_subscription_data.h"
#include "game/player/game_data.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/store/iap_manager.h"
#include "game/store/iap_subscription.h"

namespace Features::VipSubscription {

DESCRIBE(ButtonVipSubscription, FIELDS(_button, gButton, textTitle, lockIcon))

ButtonVipSubscription::ButtonVipSubscription()
    : HomeButton({.id = "vip_subscription",
                  .side = Side::Left,
                  .popup = "VipSubscription",
                  .dayKey = StateVipSubscription::KEY_VIP_SUB_LAST_TIME_SHOW,
                  .lastLevelKey = "VIP_SUB_LAST_LEVEL_SHOW",
                  .levelsBetween = 15}) {}

void ButtonVipSubscription::OnCreate() {
  static Static<bool> isListening{false};   // for the life of the app
  // The exchange returns the old value, so only the first button created adds the listener. A
  // second entry would grant the same gift twice.
  if (!std::exchange(*isListening, true)) SocialAdvanceListener::Guild::OnReceiveTeamOffer->Add(&OnReceiveTeamOffer);
  HomeButton::OnCreate();
}

void ButtonVipSubscription::OnStart() {
  // The button can be on screen before the store is ready, so its state is worked out again once
  // the subscription is confirmed.
  StartRoutine(StateVipSubscription::OnceSubscribed([this] {
    CheckAvailable();
    UpdateUI();
  }));
}

void ButtonVipSubscription::OnReceiveTeamOffer(const std::string& offerName, bool success) {
  if (success && offerName == "VipSubscription") VipSubscriptionManager::Grant(VipSubscriptionManager::RewardForTeammate(), "team_offer_vip");
}

bool ButtonVipSubscription::IsSubscriptionRunning() {
  // IsEnable is left out on purpose of the result: IsAvailable sets that flag from this answer.
  return AdsManager::I()->IsRemoveAdWithDuration() && !VormelLibs::IAPSubscription::IsSubscriptionExpired();
}
int ButtonVipSubscription::GetLevelRequired() { return IsSubscriptionRunning() ? 1 : VipSubscriptionUtilities::LEVEL_TO_SHOW; }
bool ButtonVipSubscription::IsButtonInteractable() { return gButton && gButton->Interactable(); }

void ButtonVipSubscription::SetActiveButton(bool isActive) {
  // Below the level the button stays visible but locked. With isActive false and enough level it
  // is hidden, and ShowLock isn't called.
  ForceSetActiveButton(isActive || _isNotEnoughLevel);
  if (isActive || _isNotEnoughLevel) ShowLock(!isActive, gButton, lockIcon, textTitle);
}

void ButtonVipSubscription::ForceSetActiveButton(bool isActive) {
  HomeButton::ForceSetActiveButton(isActive);
  lockIcon->SetActive(isActive && _isNotEnoughLevel);
}

void ButtonVipSubscription::UpdateUI() {
  if (_isNotEnoughLevel) return textTitle->SetText(Format("LEVEL {0}", VipSubscriptionUtilities::LEVEL_TO_SHOW));
  textTitle->SetText(StateVipSubscription::IsSubscribed(false) ? "SUBSCRIBED" : "SUBSCRIPTION");
}

void ButtonVipSubscription::CheckAvailable() {
  // Starting from the remote value each time keeps an earlier override by IsAvailable from
  // sticking.
  IsEnable = FirebaseRemoteConfigMgr::IsEnableVip;
  HomeButton::CheckAvailable();
  UpdateUI();
}
// One is added to the current level before comparing: with 31 required, a value of 30 is enough
// and 29 is not.
static bool MeetsLevel() { return GameData::GetCurrentLevel() + 1 >= VipSubscriptionUtilities::LEVEL_TO_SHOW; }

bool ButtonVipSubscription::IsAvailable() {
  _isNotEnoughLevel = !IsSubscriptionRunning() && !MeetsLevel();
  if (IsSubscriptionRunning()) IsEnable = true;
  if (_isNotEnoughLevel) IsEnable = false;
  Log::Info("ButtonVipSubscription - IsEnable: " + ToText(*IsEnable));
  return IsEnable;
}

bool ButtonVipSubscription::IsDue() {
  const auto store = VormelLibs::IAPManager::I();
  // The base class is asked last, so its own conditions count only once the store is ready and the
  // player has the level but no subscription.
  return IsEnable && store && store->IsInitialized() && MeetsLevel() && !StateVipSubscription::IsSubscribed(false) && HomeButton::IsDue();
}

}   // namespace Features::VipSubscription
