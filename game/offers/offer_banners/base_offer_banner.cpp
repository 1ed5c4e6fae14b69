/*
 * Shared behaviour of the offers in the strip. Enter first reads the remote switch and shows or
 * hides the panel by it, then runs the subclass's UpdateUI, which therefore has the last word on
 * visibility.
 */
#include "game/offers/offer_banners/base_offer_banner.h"

#include "engine/time/tween.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"

namespace OfferBanner {

DESCRIBE(BaseOfferBanner, FIELDS(mainPanel, isBannerEnable, ConfigName) OPERATIONS(OnButtonClicked))

void BaseOfferBanner::Enter() {
  FetchConfig();
  UpdateUI();
}

void BaseOfferBanner::FetchConfig() {
  // While the remote fetch hasn't completed, or the key has no value, isBannerEnable keeps what it
  // had, which is true at first.
  if (FirebaseRemoteConfigMgr::TaskStatus == TaskStatus::RanToCompletion && !FirebaseRemoteConfigMgr::GetStringValue(ConfigName).empty())
    isBannerEnable = FirebaseRemoteConfigMgr::GetBooleanValue(ConfigName, isBannerEnable);
  Log::Info(ConfigName + " remote config: " + ToText(isBannerEnable));
  SetActive(isBannerEnable);
}

void BaseOfferBanner::SetActive(bool isActive) { mainPanel->SetActive(isActive); }
bool BaseOfferBanner::IsActive() const { return mainPanel->IsActive(); }

void BaseOfferBanner::TurnLight(const Ref<Node>& light, bool on) {
  // The turn below loops without end, so an earlier one must go first, or repeated showings would
  // pile up turns on the same light.
  tween::Of(light).Kill();
  if (!on) return;
  light->SetLocalAngles({});
  tween::TurnBy(light, {0, 0, 360}, 8).Ease(Ease::Linear).Loops(-1, LoopKind::Incremental);
}

}   // namespace OfferBanner
