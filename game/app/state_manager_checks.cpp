/*
 * Carries the navigator's recurring checks on connection and subscription. Each periodic call
 * raises OnUpdate_ and then shows or hides the offline popup, while a separate routine waits for
 * the store and verifies the subscription once. The periodic call reads the stored
 * _ableToShowOfflinePopup, so a change in purchases counts only after UpdateAbleToShowOfflinePopup
 * has run.
 */
#include "game/ads/ads_manager.h"
#include "game/ads/no_ads/remove_ad_with_duration_manager.h"
#include "game/analytics/attribution/appsflyer_object.h"
#include "game/app/connectivity/offline_popup.h"
#include "game/app/state_manager.h"
#include "game/core/asset_loader.h"
#include "game/core/connectivity_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/update_manager.h"
#include "game/store/iap_manager.h"
#include "game/store/iap_subscription.h"
#include "game/store/purchased_spend_history.h"

void StateManager::OnEnable() {
  // The boot scene made the interval; a scene that stands alone has none.
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->RegisterAction(ScreenEnum::Global, {this, &StateManager::CheckPeriodically});
}

void StateManager::CheckPeriodically() {
  OnUpdate_.Raise();
  const bool warns = FirebaseRemoteConfigMgr::EnableInternetWarning || AppsflyerObject::IsTapjoyUser;
  // Shows the popup only if warnings are on, the stored flag allows it and the connection is
  // missing; in every other case it is hidden again.
  if (warns && _ableToShowOfflinePopup && !ConnectivityManager::IsConnected())
    ShowOfflinePopup();
  else
    HideOfflinePopup();
}

// ---------------------------------------------------------------- the offline popup

bool StateManager::AbleToShowOfflinePopup() const {
  // False only for a player who has ads removed, has bought something and isn't marked by
  // IsTapjoyUser.
  return !AdsManager::I()->IsAdsRemoved() || !PurchasedSpendHistory::DidBuyAnyThing() || AppsflyerObject::IsTapjoyUser;
}
void StateManager::UpdateAbleToShowOfflinePopup() { _ableToShowOfflinePopup = AbleToShowOfflinePopup(); }

void StateManager::CheckLoadOfflinePopup() {
  UpdateAbleToShowOfflinePopup();
  if (_ableToShowOfflinePopup) LoadOfflinePopup();
}
void StateManager::LoadOfflinePopup() {
  // One copy is made and kept; showing and hiding do nothing as long as there is none.
  if (_offlinePopup) return;
  if (const Ref<Node> original = AssetLoader::Loader().Load<Node>("States/OfflinePopup"))
    _offlinePopup = Clone(original)->Get<Module::OfflineUI::OfflinePopup>();
}
void StateManager::ShowOfflinePopup() {
  if (_offlinePopup) _offlinePopup->Show();
}
void StateManager::HideOfflinePopup() {
  if (_offlinePopup) _offlinePopup->Hide();
}

// ---------------------------------------------------------------- the subscription

void StateManager::CheckSubscription() { StartRoutine(WatchSubscription()); }

Routine StateManager::WatchSubscription() {
  constexpr int kTests = 121;
  const auto isReady = [] { return VormelLibs::IAPManager::I() && VormelLibs::IAPManager::I()->IsInitialized(); };
  for (int tests = 0; !isReady();) {
    co_await Seconds(0.15);
    // 121 tests at 0.15 seconds take about 18 seconds; then comes a pause of 30 seconds and the
    // count starts over, until the store is ready.
    if (++tests < kTests) continue;
    co_await Seconds(30);
    tests = 0;
  }
  // Reached only with an initialised store, so a slow start isn't taken for an expired
  // subscription.
  if (VormelLibs::IAPSubscription::Verify()) co_return;
  AdsManager::I()->SubscriptionExpired();
  RemoveAdWithDurationManager::Instance()->CheckExpirationDate();   // days without ads that are left go on
}
