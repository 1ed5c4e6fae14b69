#include "game/ads/ads_manager.h"

#include "game/ads/ads_limiter.h"
#include "game/core/remote_config/remote_config_keys.h"
#include "game/player/game_data.h"

namespace {
const Registry<RemoteConfigPart>::Entry kKeys("advertising", {.keys = {{"TimeBetween2IntersGameplay", &AdsLimiter::AdBreakTime},
                                                                       {"TimeBetween2IntersGeneral", &AdsLimiter::AdInterTime},
                                                                       {"LevelStartShowAds", &AdsLimiter::LevelStartShowInter},
                                                                       {"HandleNoInternet", &AdsManager::HandleNoInternet}}});
}   // namespace

DESCRIBE(AdsManager)

bool AdsManager::IsAdsRemoved() const { return GameData::IsRemoveAds(); }
void AdsManager::SubscriptionExpired() {}
