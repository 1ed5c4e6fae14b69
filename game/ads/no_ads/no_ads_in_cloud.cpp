#include "game/ads/ads_manager.h"
#include "game/online/cloud_save/cloud_part.h"
#include "game/player/game_data.h"

// Stores restore only the plain "No Ads". Through this, whoever bought it in a package with gifts has no advertisements on his other devices
// and on his next phone, either.
static std::string Push() { return GameData::IsRemoveAds() ? "bought" : ""; }
static void Pull(const std::string&) {
  if (!GameData::IsRemoveAds()) AdsManager::I()->PurchaseRemoveAds();
}
static const Registry<CloudPart>::Entry kCloud("noAds", {.Push = &Push,
                                                         .Pull = &Pull,
                                                         .Season = [] { return std::string("for good"); },
                                                         .Count = [] { return GameData::IsRemoveAds() ? 1 : 0; },
                                                         .Add = [](int) { Pull(""); }});
