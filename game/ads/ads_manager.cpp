/*
 * Stands between the game and the ad adapter: it decides whether an ad may come, pauses the game
 * for it and keeps the record of removed ads. SetData brings in the saved record and then starts
 * the adapter through Init and RestartLoops. An interstitial goes from ShowInterstitial to
 * ShowInterstitial01 and on to the adapter, while most refusals end in Refuse, which answers the
 * callback with false and resumes the game. IsAdsRemoved joins the saved flags with what is known
 * outside, and both banner and interstitials depend on it.
 */
#include "game/ads/ads_manager.h"

#include "engine/audio/audio_listener.h"
#include "engine/device/device.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_listener.h"
#include "game/ads/audio_ads_manager.h"
#include "game/ads/mediation/iron_source_adapter.h"
#include "game/ads/mediation/native_event_tracking.h"
#include "game/analytics/tracking_manager.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/remote_config/remote_config_keys.h"
#include "game/core/saves/save_game_manager.h"
#include "game/player/game_data.h"
#include "game/store/restore_panel.h"

using VormelLibs::RestorePanel;

namespace {

// Gives the registry the address of each variable, so a remote value can replace the default in
// the code.
const Registry<RemoteConfigPart>::Entry kKeys("advertising", {.keys = {{"TimeBetween2IntersGameplay", &AdsLimiter::AdBreakTime},
                                                                       {"TimeBetween2IntersGeneral", &AdsLimiter::AdInterTime},
                                                                       {"LevelStartShowAds", &AdsLimiter::LevelStartShowInter},
                                                                       {"HandleNoInternet", &AdsManager::HandleNoInternet}}});

void RemoveForGood() {
  // Without the hook a purchase wouldn't be kept outside of this record, so it fails loudly
  // instead of being lost.
  if (!*RemoveAdChecker::OnRemoveAd) throw std::logic_error("RemoveAdChecker.OnRemoveAd must be set before call");
  (*RemoveAdChecker::OnRemoveAd)();
}

// An empty hook is passed over, with a warning only if the caller gives a text for it.
void Run(const Static<Action<>>& hook, const char* missing = nullptr) {
  const Action<>& action = hook;
  if (action)
    action();
  else if (missing)
    Log::Warning(missing);
}

}   // namespace

DESCRIBE(AdsManager::SaveData, FIELDS(RemoveAdsWithDuration, RemoveAds, RewardAdsViewed))
DESCRIBE(AdsManager, FIELDS(Config, DefaultBannerPosition))

// ---------------------------------------------------------------- start

void AdsManager::OnCreate() { Scene::Keep(GetNode()); }

void AdsManager::OnUpdate() {
  // PauseGameAtBackground pauses the sound, so the time spent in an ad doesn't count towards the
  // next one.
  if (!AudioListener::IsPaused()) AdsLimiter::OnUpdate();
}

void AdsManager::Init() {
  Log::Warning("Init");
  // SetData calls this whenever a record arrives, but there must be only one adapter and one
  // subscription.
  if (std::exchange(mInited, true)) return;
  // A configuration set on the component goes before the one in the assets.
  if (!Config) Config = Assets::Load<IronSourceAdapterConfig>("settings/mediation");
  Adapter = Node::Make("AdsAdapter", GetNode())->Add<IronSourceAdapter>();
  Adapter->Init(Config);
  Adapter->SetBannerPosition(DefaultBannerPosition);
  BaseAdsAdapter::InternalEventOnRewardAdsChanged->Add(this, &AdsManager::OnRewardedAvailabilityChanged);
  // The segment is known only once the remote configuration has loaded; an empty one is not passed
  // on.
  if (const auto remote = FirebaseRemoteConfigMgr::I()) remote->WaitForLoaded(Action<>(this, &AdsManager::UpdateSegment));
}

void AdsManager::UpdateSegment() {
  const std::string segment = FirebaseRemoteConfigMgr::customSegment;
  if (segment.empty()) return;
  Log::Info("AdsManager - Update segment: " + segment);
  UpdateCustomSegment(segment);
}
void AdsManager::UpdateCustomSegment(const std::string& segmentName) {
  if (Adapter) Adapter->UpdateCustomSegment(segmentName);
}

void AdsManager::RestartLoops() {
  const bool areWanted = !IsAdsRemoved();
  // Removed ads turn off the first two flags; the third stays on regardless.
  if (Adapter) Adapter->StartAdsThread({areWanted, areWanted, true});
}

// ---------------------------------------------------------------- interstitials

bool AdsManager::IsInterstitialAvailabie() { return Adapter && Adapter->IsInterstitialAvailable(); }

void AdsManager::Refuse(const Action<bool>& callback, const std::string& why) {
  // An empty `why` tracks nothing: the caller has already tracked its reasons, or ads are removed
  // and it isn't a failure.
  if (!why.empty()) TrackingManager::I()->TrackShowInterFail(why);
  if (callback) Guard(callback.Owner(), "who waits for an ad", [&] { callback(false); });
  ResumeGame();
}

void AdsManager::ShowInterstitial(Action<bool> callback, const std::string& reason, bool showLoading, bool showStateNoAds) {
  // All three are worked out first, so that each reason that applies is tracked. A player below
  // the start level who has also removed ads yields two events but a single answer to the
  // callback.
  const bool isTooEarly = !AdsLimiter::CanShowInter(AdsLimitType::Level), isRemoved = IsAdsRemoved(), isBusy = RestorePanel::IsStarted();
  if (isTooEarly || isRemoved || isBusy) {
    if (isTooEarly) TrackingManager::I()->TrackShowInterFail("CanShowInter_false");
    if (isRemoved) TrackingManager::I()->TrackShowInterFail("IsAdsRemoved");
    if (isBusy) TrackingManager::I()->TrackShowInterFail("LoadingIsStarted");
    return Refuse(callback, "");
  }
  AudioAdsManager::RemoveIconAd();
  if (IsInterstitialAvailabie()) {
    SetLastLocationShowAds(reason);
    // The loading panel stays for 0.75 seconds. ShowInterstitial01 asks again about removed ads
    // and the adapter, since either may have changed during the wait.
    if (!showLoading) return ShowInterstitial01(callback, reason);
    RestorePanel::Show("LOADING...");
    return Later(0.75f, [=, this] {
      RestorePanel::InstantHide();
      ShowInterstitial01(callback, reason);
    });
  }
  // The no-ads state is only for a device that is offline, with HandleNoInternet on and a caller
  // that allows it. The callback then goes to the hook instead of being answered here.
  if (HasInternet() || !HandleNoInternet || !showStateNoAds) return Refuse(callback, "InterNotAvailable");
  TrackingManager::I()->TrackShowInterFail("ShowStateNoAds");
  if (*OnShowStateNoAd)
    (*OnShowStateNoAd)(callback);
  else
    Log::Warning("OnShowStateNoAd must be set if you want to show state no ads");
}

void AdsManager::ShowInterstitial01(const Action<bool>& callback, const std::string& reason) {
  const bool isRemoved = IsAdsRemoved();
  if (isRemoved || !Adapter || !Adapter->ShowAdsInterstitial(callback, reason)) return Refuse(callback, isRemoved ? "" : "Adapter");
  // Both timers start anew only once the adapter has accepted, so a refused ad doesn't cost the
  // player's next one its waiting time.
  AdsLimiter::ResetLimitInter(AdsLimitType::Normal);
  AdsLimiter::ResetLimitInter(AdsLimitType::AdBreak);
  PauseGameAtBackground();
}

void AdsManager::OnTimeOutShowInter() {
  if (Adapter) Adapter->OnTimeOutShowInter();
}

// ---------------------------------------------------------------- rewarded videos

bool AdsManager::IsRewardAvailable() { return Adapter && Adapter->IsRewardedVideoAvailable(); }
bool AdsManager::IsRewardShowing() { return Adapter && Adapter->RewardedVideoShowing; }

void AdsManager::ShowRewardVideo(Action<bool> callback, const std::string& reason) {
  // Neither the limits nor IsAdsRemoved is asked: a rewarded video stays available to those who
  // have removed ads. The game is paused before the adapter is called, so a refusal has to resume
  // it.
  PauseGameAtBackground();
  if (!Adapter || !Adapter->ShowAdsReward(std::move(callback), reason)) return ResumeGame();
  SetLastLocationShowAds(reason);
  // A rewarded video also puts off the next interstitial and the next ad break.
  AdsLimiter::ResetLimitInter(AdsLimitType::Normal);
  AdsLimiter::ResetLimitInter(AdsLimitType::AdBreak);
  Adapter->AddRewardCallback(Action<bool>(this, &AdsManager::OnRewardAdsViewed));
}

void AdsManager::OnRewardAdsViewed(bool rewarded) {
  // Only a video that paid out is counted, and `changed` marks the record as having something new
  // to save.
  if (!rewarded || !mSaveData) return;
  mSaveData->RewardAdsViewed++;
  changed = true;
}

void AdsManager::SetLastLocationShowAds(const std::string& placement) {
  lastLocation = placement;
  KvtSDK::NativeEventTracking::NativeEventTrackingAndroidBridge::SendValueToAndroid("LastLocationShowAds", placement);
}

// ---------------------------------------------------------------- the banner

void AdsManager::ShowBanner() {
  Log::Info("ShowBanner");
  // Comes before the hook, so with ads removed the banner's border doesn't appear either.
  if (IsAdsRemoved() || !Adapter) return;
  if (*OnShowBanner) Log::Info("ShowBanner1");
  Run(OnShowBanner, "Set OnShowBanner if you want to show banner border");
  Adapter->ShowAdsBanner();
}
void AdsManager::HideBanner() {
  Run(OnHideBanner, "Set OnHideBanner if you want to hide banner border");
  if (Adapter) Adapter->HideAdsBanner();
}
void AdsManager::SetBannerPosition(BannerPosition position) {
  if (Adapter) Adapter->SetBannerPosition(position);
}
// Looks every two seconds of real time. ShowBanner asks about removed ads itself, so a purchase
// made during the wait still keeps the banner away.
Routine AdsManager::C_ShowBanner() {
  while (!IsBannerReady) co_await RealSeconds(2);
  ShowBanner();
}

// ---------------------------------------------------------------- life without ads

bool AdsManager::IsAdsRemoved() {
  // If the hook is set, it answers in place of GameData. Either flag of the record is enough on
  // its own, whatever this says.
  const bool isBought = *RemoveAdChecker::IsRemovedAd ? (*RemoveAdChecker::IsRemovedAd)() : GameData::IsRemoveAds();
  return isBought || (mSaveData && (mSaveData->RemoveAds || mSaveData->RemoveAdsWithDuration));
}

void AdsManager::SaveChange() {
  changed = true;
  SaveGameManager::I()->Save(true, true, true);
}

void AdsManager::PurchaseRemoveAds() {
  // Asked before RemoveForGood, whose hook could already make IsRemoveAds true and so hide that
  // this is the first purchase.
  if (!GameData::IsRemoveAds()) Store::SetText(KeyNoAdsBuyers, "");
  // Throws without its hook, and does so before the record is touched.
  RemoveForGood();
  if (!mSaveData) mSaveData = New<SaveData>();
  mSaveData->RemoveAds = true;
  SaveChange();
  HideBanner();
  // Comes after the flag is set, because RestartLoops reads it through IsAdsRemoved.
  RestartLoops();
}

void AdsManager::PurchaseRemoveAdsWithDuration() {
  if (!mSaveData) mSaveData = New<SaveData>();
  // RemoveForGood isn't called here: this removal lives only in the record, so that
  // SubscriptionExpired can take it back.
  mSaveData->RemoveAdsWithDuration = true;
  SaveChange();
  HideBanner();
  RestartLoops();
}

void AdsManager::SubscriptionExpired() {
  Log::Warning("SubscriptionExpired");
  if (!mSaveData) return;
  // Cleared before ShowBanner, which would otherwise still refuse. If ads were also removed for
  // good, it refuses all the same.
  mSaveData->RemoveAdsWithDuration = false;
  const Ref<GameState> home = StateManager::IsInstanceValid() ? StateManager::I()->FindStateByName("Home") : nullptr;
  // While the home canvas is enabled the banner stays hidden.
  home && home->Canvas()->IsEnabled() ? HideBanner() : ShowBanner();
  SaveChange();
  RestartLoops();
}

void AdsManager::DeleteRemoveAd() {
  if (!mSaveData) return;
  // Clears only this flag; IsAdsRemoved stays true as long as the hook, GameData or a removal with
  // duration says so.
  mSaveData->RemoveAds = false;
  SaveChange();
}

// ---------------------------------------------------------------- the game meanwhile

void AdsManager::PauseGameAtBackground() {
  Run(EventPauseGameOnBackground);
  AudioListener::SetPause(true);
}
void AdsManager::ResumeGame() {
  Run(EventResumeGame);
  AudioListener::SetPause(false);
}
bool AdsManager::HasInternet() { return Device::IsConnected(); }

// ---------------------------------------------------------------- its record

Value AdsManager::GetData() {
  // Before any record has arrived, one with default values is written.
  if (!mSaveData) mSaveData = New<SaveData>();
  return WriteRecord(SaveData::Description(), mSaveData.Get());
}

void AdsManager::SetData(const std::string& data) {
  mSaveData = New<SaveData>();
  // Empty data means there is no record yet, so the new one is marked for saving.
  if (data.empty())
    changed = true;
  else if (!FromJson(data, *mSaveData))
    Log::Error("The record of ads can't be read");
  // Carries a removal found in the record over to where it is kept outside, as on the day of
  // purchase.
  if (mSaveData->RemoveAds) RemoveForGood();
  // The order matters: Init makes the adapter that RestartLoops starts, and RestartLoops needs the
  // record read above to know which ads are wanted.
  Init();
  RestartLoops();
}

void AdsManager::RegisterSaveData() { SaveGameManager::I()->RegisterMandatoryData("ads", this); }
