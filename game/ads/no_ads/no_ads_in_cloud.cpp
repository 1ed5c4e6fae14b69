#include "engine/device/store.h"
#include "game/ads/ads_manager.h"
#include "game/online/cloud_save/cloud_part.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/user_manager.h"
#include "game/player/game_data.h"

// Stores restore only the plain "No Ads". Through this, whoever bought it in a package with gifts has no advertisements on his other devices
// and on his next phone, either. Others may play on this phone without them, but don't take that along. A new account does, as it gets the
// whole game.
static constexpr const char* kBuyers = AdsManager::KeyNoAdsBuyers;
static bool IsBuyer() { return Contains(Store::GetText(kBuyers), LoginManager::UserId()); }
static void NoteBuyer() {
  if (Store::Has(kBuyers) && !IsBuyer()) Store::SetText(kBuyers, Store::GetText(kBuyers) + LoginManager::UserId() + " ");
}

static std::string Push() {
  if (!GameData::IsRemoveAds()) return "";
  const bool hasGame = *UserManager::CurrentUser && UserManager::CurrentUser->Has("gameData");
  if (!hasGame || Store::GetText(kBuyers).empty()) NoteBuyer();   // he may have signed in only after he bought it
  return !Store::Has(kBuyers) || IsBuyer() ? "bought" : "";
}
static void Pull(const std::string&) {
  if (!GameData::IsRemoveAds()) AdsManager::I()->PurchaseRemoveAds();
  NoteBuyer();
}
static const Registry<CloudPart>::Entry kCloud("noAds", {.Push = &Push,
                                                         .Pull = &Pull,
                                                         .Season = [] { return std::string("for good"); },
                                                         .Count = [] { return GameData::IsRemoveAds() ? 1 : 0; },
                                                         .Add = [](int) { Pull(""); }});
