#include "game/ads/ads_manager.h"

#include "game/core/game_data.h"

DESCRIBE(AdsManager)

bool AdsManager::IsAdsRemoved() const { return GameData::IsRemoveAds(); }
void AdsManager::SubscriptionExpired() {}
