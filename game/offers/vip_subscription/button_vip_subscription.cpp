#include "game/offers/vip_subscription/button_vip_subscription.h"

#include "engine/device/store.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/ads/ads_manager.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_from_event_helper.h"
#include "game/home/state_home.h"
#include "game/offers/vip_subscription/state_vip_subscription.h"
#include "game/offers/vip_subscription/vip_subscription_data.h"
#include "game/player/game_data.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/store/iap_manager.h"
#include "game/store/iap_subscription.h"

namespace Features::VipSubscription {

DESCRIBE(ButtonVipSubscription, FIELDS(_button, gButton, textTitle, lockIcon) OPERATIONS(OnClick))

namespace {
constexpr const char* KEY_VIP_SUB_LAST_LEVEL_SHOW = "VIP_SUB_LAST_LEVEL_SHOW";
constexpr int kLevelsBetween = 15;
}   // namespace

void ButtonVipSubscription::OnCreate() {
  static Static<bool> isListening{false};   // for the life of the app
  if (!std::exchange(*isListening, true)) SocialAdvanceListener::Guild::OnReceiveTeamOffer->Add(&OnReceiveTeamOffer);
  DelegateButtonManager::SetDelegate("vip_subscription", this);
}

void ButtonVipSubscription::OnStart() {
  StartRoutine(StateVipSubscription::OnceSubscribed([this] {
    CheckAvailable();
    UpdateUI();
  }));
}

void ButtonVipSubscription::OnReceiveTeamOffer(const std::string& offerName, bool success) {
  if (success && offerName == "VipSubscription") VipSubscriptionManager::Grant(VipSubscriptionManager::RewardForTeammate(), "team_offer_vip");
}

bool ButtonVipSubscription::IsSubscriptionRunning() {
  return AdsManager::I()->IsRemoveAdWithDuration() && !VormelLibs::IAPSubscription::IsSubscriptionExpired();
}
int ButtonVipSubscription::GetLevelRequired() { return IsSubscriptionRunning() ? 1 : VipSubscriptionUtilities::LEVEL_TO_SHOW; }
bool ButtonVipSubscription::IsButtonInteractable() { return gButton && gButton->Interactable(); }

void ButtonVipSubscription::SetActiveButton(bool isActive) {
  ForceSetActiveButton(isActive || _isNotEnoughLevel);
  if (isActive || _isNotEnoughLevel) gButton->SetInteractableUntilInitialized(isActive);
  if (!isActive) textTitle->SetText(Format("LEVEL {0}", GetLevelRequired()));
  lockIcon->SetActive(!isActive && _isNotEnoughLevel);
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
  IsEnable = FirebaseRemoteConfigMgr::IsEnableVip;
  if (!HomeButtonExtensions::CanCheckAvailable(this)) return;
  HomeButtonExtensions::UpdateCheckAvailableCount(this);
  _isNotEnoughLevel = false;
  if (IsSubscriptionRunning()) {
    IsEnable = true;
  } else if (GameData::GetCurrentLevel() + 1 < VipSubscriptionUtilities::LEVEL_TO_SHOW) {
    IsEnable = false;
    _isNotEnoughLevel = true;
  }
  Log::Info("ButtonVipSubscription - IsEnable: " + ToText(*IsEnable));
  SetActiveButton(IsEnable);
  UpdateUI();
  HomeButtonHierarchyOrganizer::Instance().RegisterLeftSideButton("vip_subscription", this);
}

bool ButtonVipSubscription::CheckAutoShow(bool) {
  if (!IsEnable || !HomeButtonExtensions::CanCheckAutoShow(this)) return false;
  HomeButtonExtensions::UpdateCheckAutoShowCount(this);
  const auto store = VormelLibs::IAPManager::I();
  if (!IsButtonActive() || !store || !store->IsInitialized() || GameData::GetCurrentLevel() + 1 < VipSubscriptionUtilities::LEVEL_TO_SHOW ||
      StateVipSubscription::IsSubscribed(false))
    return false;
  if (!TimeFromEventHelper::MeetConditionToExecuteNextEvent(StateVipSubscription::KEY_VIP_SUB_LAST_TIME_SHOW) && !ShouldAutoShowAfterLevelInterval())
    return false;
  SetLastLevelAutoShow();
  StateManager::I()->LoadPopup("VipSubscription");
  return true;
}

void ButtonVipSubscription::SetLastLevelAutoShow() { Store::SetInt(KEY_VIP_SUB_LAST_LEVEL_SHOW, GameData::GetCurrentLevel() + 1); }
int ButtonVipSubscription::GetLastLevelAutoShow() { return Store::GetInt(KEY_VIP_SUB_LAST_LEVEL_SHOW, 1); }
bool ButtonVipSubscription::ShouldAutoShowAfterLevelInterval() {
  const int level = GameData::GetCurrentLevel() + 1;
  return level - GetLastLevelAutoShow() >= kLevelsBetween && level >= VipSubscriptionUtilities::LEVEL_TO_SHOW;
}

void ButtonVipSubscription::OnClick() {
  StateHome::ShouldCheckAutoShow = false;
  StateManager::I()->LoadPopup("VipSubscription");
}

}   // namespace Features::VipSubscription
