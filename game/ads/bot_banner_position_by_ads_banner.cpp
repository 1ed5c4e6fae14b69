/*
 * Lifts a node by the height of the banner strip, counted from its position at start, so repeated
 * checks don't add up: -800 with a strip of 150 gives -650 each time.
 */
#include "game/ads/bot_banner_position_by_ads_banner.h"

#include "game/app/connectivity/no_internet_controller.h"
#include "game/player/game_data.h"

DESCRIBE(BotBannerPositionByAdsBanner, FIELDS(ownRect))

void BotBannerPositionByAdsBanner::OnStart() { _originPos = ownRect->LocalPosition(); }

void BotBannerPositionByAdsBanner::CheckBotBannerPosition() {
  const Ref<Node> strip = NoInternetController::I()->BannerBackground;
  const bool isLifted = !GameData::IsRemoveAds() && strip && strip->IsActive();
  ownRect->SetLocalPosition(_originPos + Vec3(0, isLifted ? strip->Size().y : 0, 0));
}
