#include "engine/device/store.h"
#include "game/ads/ads_manager.h"
#include "game/online/cloud_save/cloud_part.h"
#include "game/online/sign_in/login_manager.h"
#include "game/player/game_data.h"

// Stores restore only the plain "No Ads". Through this, whoever bought it in a package with gifts has no advertisements on his other devices
// and on his next phone, either. It is his alone: others may play on this phone without them, but don't take that along.
static std::string Push() {
  constexpr auto kBuyer = AdsManager::KeyNoAdsBuyer;
  if (!GameData::IsRemoveAds()) return "";
  if (!Store::Has(kBuyer)) return "bought";                                             // it isn't known by whom
  if (Store::GetText(kBuyer).empty()) Store::SetText(kBuyer, LoginManager::UserId());   // he may have signed in only afterwards
  return Store::GetText(kBuyer) == LoginManager::UserId() ? "bought" : "";
}
static void Pull(const std::string&) {
  if (!GameData::IsRemoveAds()) AdsManager::I()->PurchaseRemoveAds();
}
static const Registry<CloudPart>::Entry kCloud("noAds", {.Push = &Push,
                                                         .Pull = &Pull,
                                                         .Season = [] { return std::string("for good"); },
                                                         .Count = [] { return GameData::IsRemoveAds() ? 1 : 0; },
                                                         .Add = [](int) { Pull(""); }});
