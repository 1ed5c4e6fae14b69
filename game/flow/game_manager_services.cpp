/*
 * Fills in the hooks and listeners through which ads, purchases and subscriptions reach the game,
 * and later looks after what an earlier run left behind. Connect does the wiring and shows nothing
 * itself; the lambdas look up most managers when an event fires, not when they are registered.
 * OnFirstFrame runs from the game root's start, after Connect, and prepares the login info of
 * sign-ins that have not been migrated.
 */
#include "game/flow/game_manager_services.h"

#include "game/ads/ads_limiter.h"
#include "game/ads/ads_listener.h"
#include "game/ads/ads_manager.h"
#include "game/ads/ads_monitor.h"
#include "game/ads/no_ads/remove_ad_with_duration_manager.h"
#include "game/ads/no_ads/state_no_ads.h"
#include "game/analytics/events/game_event_log.h"
#include "game/analytics/firebase_analytics.h"
#include "game/analytics/tracking_manager.h"
#include "game/app/app_resume_manager.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/embrace_manager.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/board/counters/combo_bar.h"
#include "game/core/main_thread_dispatcher.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/game_manager.h"
#include "game/levels/level_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/player/game_data.h"
#include "game/social/profiles/social_account_data.h"
#include "game/store/iap_manager.h"
#include "game/store/iap_subscription.h"
#include "services/crashlytics/crashlytics.h"
#include "services/facebook/facebook_sdk.h"

using namespace VormelLibs;

void GameManagerServices::Connect() {
  InitVormelSDK();
  InitAdsListener();
  InitPostBidSDK();
}

void GameManagerServices::InitVormelSDK() {
  RemoveAdChecker::OnRemoveAd = &GameData::OnRemoveAds;
  RemoveAdChecker::IsRemovedAd = &GameData::IsRemoveAds;
  // Ad rules count levels as players do, from 1, while the stored level counts from 0.
  AdsLimiter::GetCurrentLevel = [] { return GameData::GetCurrentLevel() + 1; };
  AdsManager::EventPauseGameOnBackground = &ComboBar::PauseComboBar;
  AdsManager::EventResumeGame = &ComboBar::ResumeComboBarWithDelay;
  // The popup's answer travels back to the ad code through one static callback, so a second
  // request replaces the callback of the first.
  AdsManager::OnShowStateNoAd = [](Action<bool> callback) {
    StateManager::I()->LoadPopup("StateNoAds");
    StateNoAds::callback = callback;
  };
  // The player may go home within these 0.3 seconds, so the screen is checked when the delay ends,
  // not when the banner appears. The background belongs to the other screens.
  AdsManager::OnShowBanner = [] {
    tween::Call(0.3f, [] {
      if (StateManager::I()->CurrentStateName() == "Home") return;
      Log::Info("OnBannerShow");
      NoInternetController::I()->ShowBannerBackgroud();
    });
  };
  AdsManager::OnHideBanner = [] { NoInternetController::I()->HideBannerBackground(); };
  // The app may be ended while an ad covers it, so the level is saved first.
  AdsManager::OnShowAds = [] { GameManager::I()->CheckAndSaveGame(); };
  AdsManager::OnBannerLoaded = &NoInternetController::OnBannerLoaded;

  IAPManager::OnTrackIAP->Set(&GameEventLog::TrackIAPAppsflyer);
  // The product may be null. Then no ad-free time is added, but the player's data is still pushed
  // and the offline popup checked.
  IAPManager::OnPurchaseSuccess->Set([](Shared<Product> product) {
    // Handed to the main thread's queue instead of being run inside the store's callback.
    MainThreadDispatcher::Enqueue(Action<>(&SocialAccountData::PushPlayerDataToServer));
    if (product) RemoveAdWithDurationManager::I()->AddDuration(product->productId);   // the store may know a product that the catalogue has lost
    if (StateManager::IsInstanceValid()) StateManager::I()->UpdateAbleToShowOfflinePopup();
  });
  IAPSubscription::OnPurchaseSubscription->Set([] {
    AdsManager::I()->PurchaseRemoveAdsWithDuration();
    DelegateButtonManager::CheckAvailable("remove_ad");   // home offers it no more
  });
  IAPSubscription::OnSubscriptionExpired->Set([] { AdsManager::I()->SubscriptionExpired(); });
  GameEventLog::InitTrackAdsFail();
  // The ad-free durations are set up after the remote config has loaded, not at once.
  if (const auto remote = FirebaseRemoteConfigMgr::I()) remote->WaitForLoaded([] { RemoveAdWithDurationManager::I()->Init(); });
  AppResumeManager::OnTimeOut = [] { AdsManager::I()->OnTimeOutShowInter(); };
}

void GameManagerServices::InitAdsListener() {
  // Makes a listener from a method of the tracking manager and an ad type. Both are copied into
  // it, while the manager is fetched when the event fires, so the listener holds on to no
  // instance.
  const auto track = [](void (TrackingManager::*report)(AdsType), AdsType type) { return [=] { ((*TrackingManager::I()).*report)(type); }; };
  AdsListener::AdRewarded::OnAdClicked->Add(track(&TrackingManager::TrackAdsClick, AdsType::RewardedVideo));
  AdsListener::AdRewarded::OnAdDisplayed->Add([] {
    Service<Crashlytics>().Log("ADS_REWARD_OPEN");
    TrackingManager::I()->TrackAdsShow(AdsType::RewardedVideo);
  });
  // A rewarded ad counts as complete only if it succeeded, since it can be closed early. An
  // interstitial has no such result, so closing it is enough.
  AdsListener::AdRewarded::OnAdClosed->Add([](bool success, std::string reason) {
    if (success) TrackingManager::I()->TrackAdsComplete(AdsType::RewardedVideo, reason);
  });
  AdsListener::AdInterstitial::OnAdDisplayed->Add([] {
    TrackingManager::I()->TrackAdsShow(AdsType::Interstitial);
    AppResumeManager::StopRoutine();
  });
  AdsListener::AdInterstitial::OnAdClosed->Add([](std::string reason) { TrackingManager::I()->TrackAdsComplete(AdsType::Interstitial, reason); });
  AdsListener::AdInterstitial::OnAdClicked->Add(track(&TrackingManager::TrackAdsClick, AdsType::Interstitial));
  AdsListener::AdBanner::OnAdLoaded->Add([] {
    NoInternetController::OnBannerLoaded();
    TrackingManager::I()->TrackAdsShow(AdsType::Banner);
  });
  AdsListener::AdBanner::OnAdClicked->Add(track(&TrackingManager::TrackAdsClick, AdsType::Banner));
}

void GameManagerServices::InitPostBidSDK() {
  AdsMonitorListener::GetMediationName = [] { return std::string("IronSource"); };
}

// ---------------------------------------------------------------- first frame

void GameManagerServices::OnFirstFrame() {
  if (const auto rules = LevelManager::I()) rules->UpdateSpecialLevelDataFromFirebase();
  EmbraceManager::EndStartUp();
  if (GameData::HasSaveGame()) AFramework::Analytics::FirebaseAnalytics::Track("START_WITH_SAVEGAME");

  if (!GameData::IsMigratedDataToFirestore(SignInType::Facebook)) {
    const std::string token = Service<FacebookSdk>().AccessToken();
    Log::Info(token.empty() ? "Facebook Not Logged In" : "Facebook Logged In");
    if (!token.empty())
      LoginManager::LastLoginInfo = ValueMap{{"signInType", static_cast<int>(SignInType::Facebook)}, {"FacebookAccessToken", token}};
  }
  // Both older sign-ins can apply at once. They share LastLoginInfo, so the Game Center entry,
  // written last, then replaces the Facebook one.
  if (GameData::IsMigratedDataToFirestore(SignInType::GameCenter)) return;
  if (GameData::UsedToSignInGameCenter())
    LoginManager::LastLoginInfo = ValueMap{{"signInType", static_cast<int>(SignInType::GameCenter)}};
  else
    Log::Info("Game Center Not Logged In");
}
