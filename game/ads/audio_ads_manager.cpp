#include "game/ads/audio_ads_manager.h"

DESCRIBE(AudioAdsManager)

void AudioAdsManager::ShowIconAd(Action<bool> callback, const std::string&) {
  if (callback) callback(false);
}
void AudioAdsManager::RemoveIconAd() {}
void AudioAdsManager::Initialize() {}
