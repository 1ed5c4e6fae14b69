#include "game/ads/ads_manager.h"

#include "engine/audio/audio_listener.h"
#include "engine/device/device.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_listener.h"
#include "game/core/remote_config/remote_config_keys.h"
#include "game/core/saves/save_game_manager.h"
#include "game/player/game_data.h"

namespace {
const Registry<RemoteConfigPart>::Entry kKeys("advertising", {.keys = {{"TimeBetween2IntersGameplay", &AdsLimiter::AdBreakTime},
                                                                       {"TimeBetween2IntersGeneral", &AdsLimiter::AdInterTime},
                                                                       {"LevelStartShowAds", &AdsLimiter::LevelStartShowInter},
                                                                       {"HandleNoInternet", &AdsManager::HandleNoInternet}}});

void RemoveForGood() {
  if (!*RemoveAdChecker::OnRemoveAd) throw std::logic_error("RemoveAdChecker.OnRemoveAd must be set before call");
  (*RemoveAdChecker::OnRemoveAd)();
}
}   // namespace

DESCRIBE(AdsManager::SaveData, FIELDS(RemoveAdsWithDuration, RemoveAds, RewardAdsViewed))
DESCRIBE(AdsManager)

void AdsManager::OnCreate() { Scene::Keep(GetNode()); }
void AdsManager::OnUpdate() {
  if (!AudioListener::IsPaused()) AdsLimiter::OnUpdate();
}

void AdsManager::ShowInterstitial(Action<bool> callback, const std::string&, bool, bool) {
  if (callback) callback(false);
  ResumeGame();
}
bool AdsManager::IsInterstitialAvailabie() { return false; }
void AdsManager::ShowRewardVideo(Action<bool>, const std::string&) {
  PauseGameAtBackground();
  ResumeGame();
}
bool AdsManager::IsRewardAvailable() { return false; }
bool AdsManager::IsRewardShowing() { return false; }

void AdsManager::ShowBanner() {}
void AdsManager::HideBanner() {
  if (*OnHideBanner) (*OnHideBanner)();
}
Routine AdsManager::C_ShowBanner() {
  while (!IsBannerReady) co_await RealSeconds(2);
  ShowBanner();
}

bool AdsManager::IsAdsRemoved() {
  const bool bought = *RemoveAdChecker::IsRemovedAd ? (*RemoveAdChecker::IsRemovedAd)() : GameData::IsRemoveAds();
  return bought || (mSaveData && (mSaveData->RemoveAds || mSaveData->RemoveAdsWithDuration));
}

void AdsManager::PurchaseRemoveAds() {
  RemoveForGood();
  if (!mSaveData) mSaveData = New<SaveData>();
  mSaveData->RemoveAds = true;
  Save();
  HideBanner();
}
void AdsManager::PurchaseRemoveAdsWithDuration() {
  if (!mSaveData) mSaveData = New<SaveData>();
  mSaveData->RemoveAdsWithDuration = true;
  Save();
  HideBanner();
}
void AdsManager::SubscriptionExpired() {
  if (!mSaveData) return;
  mSaveData->RemoveAdsWithDuration = false;
  Save();
}
void AdsManager::DeleteRemoveAd() {
  if (!mSaveData) return;
  mSaveData->RemoveAds = false;
  Save();
}
void AdsManager::Save() {
  changed = true;
  SaveGameManager::I()->Save(true, true, true);
}

void AdsManager::PauseGameAtBackground() {
  if (*EventPauseGameOnBackground) (*EventPauseGameOnBackground)();
  AudioListener::SetPause(true);
}
void AdsManager::ResumeGame() {
  if (*EventResumeGame) (*EventResumeGame)();
  AudioListener::SetPause(false);
}
bool AdsManager::HasInternet() { return Device::IsConnected(); }

Value AdsManager::GetData() {
  if (!mSaveData) mSaveData = New<SaveData>();
  return WriteRecord(SaveData::Description(), mSaveData.Get());
}
void AdsManager::SetData(const std::string& data) {
  mSaveData = New<SaveData>();
  if (data.empty())
    changed = true;
  else if (!FromJson(data, *mSaveData))
    Log::Error("The record of ads can't be read");
  if (mSaveData->RemoveAds) RemoveForGood();
}
void AdsManager::RegisterSaveData() { SaveGameManager::I()->RegisterMandatoryData("ads", this); }
