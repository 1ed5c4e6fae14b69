/*
 * Runs the strip at the lower edge, the house banners in it and the offline notice. OnStart sizes
 * and shows the strip, and a routine then checks the connection at intervals. Removed ads keep the
 * strip hidden and the notice from being shown by that check. Whether an ad has loaded is shared
 * by all scenes, while the counter of the offer to remove ads lives in the store.
 */
#include "game/app/connectivity/no_internet_controller.h"

#include "engine/device/device.h"
#include "engine/device/screen.h"
#include "engine/device/store.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_manager.h"
#include "game/app/adaptation/screen_scale.h"
#include "game/app/themes/decoration_manager.h"
#include "game/core/time_from_event_helper.h"

DESCRIBE(NoInternetController, FIELDS(_canvasRect, Top, Banners, BannerParent, BannerBackground, ImageBanner))

bool NoInternetController::HasInternet() { return Device::IsConnected(); }

void NoInternetController::OnStart() {
  if (!BannerBackground) return SetEnabled(false);   // made by code, in a scene without its strip
  HideBannerBackground();
  bannerCount = LooksRandom().Range(0, 2);
  const bool adsRemoved = AdsManager::I()->IsAdsRemoved();
  if (AdsManager::HandleNoInternet && !adsRemoved) StartRoutine(WatchConnection());
  // The height must be known before the strip is shown, since its rise starts that far below the
  // edge.
  SizeStrip();
  if (adsRemoved) return;
  ShowBannerBackgroud();
  if (!HasInternet()) ShowNoInternetBanner();
}

// ---------------------------------------------------------------- the strip

void NoInternetController::SizeStrip() {
  const float height = ScreenScale::IsTablet() ? 107 : 60;   // of a banner ad, at 160 dots per inch
  const float unitsPerPixel = _canvasRect->Size().y / static_cast<float>(Screen::Height());
  // Density turns the height into pixels and the canvas turns those into interface units. At 320
  // dots per inch 60 becomes 120 pixels; with a canvas 1920 units high on 2400 pixels that makes
  // 96 units.
  BannerBackground->SetSizeDelta({BannerBackground->Anchors().sizeDelta.x, height * Screen::Density() / 160 * unitsPerPixel});
}

float NoInternetController::RoomForBanner() const {
  // Reads the size and not the active state, so the room stays the same while the strip is hidden.
  return !BannerBackground || AdsManager::I()->IsAdsRemoved() ? 0 : BannerBackground->Anchors().sizeDelta.y;
}

static void LayDecoration() {
  if (const Ref<DecorationManager> decoration = DecorationManager::I()) decoration->UpdateButtonDecoration();
}

void NoInternetController::HideBannerBackground() {
  if (BannerBackground) BannerBackground->SetActive(false);
  LayDecoration();
}
void NoInternetController::ShowBannerBackgroud() {
  if (AdsManager::I()->IsAdsRemoved()) return;
  // A strip that is already active is left in place and doesn't rise again.
  if (BannerBackground && !BannerBackground->ActiveSelf()) {   // it rises into sight
    BannerBackground->SetActive(true);
    tween::Of(BannerBackground).Kill();
    BannerBackground->SetAnchoredPosition({0, -BannerBackground->Anchors().sizeDelta.y});
    tween::MoveAnchored(BannerBackground, {0, 0}, 0.25f);
  }
  LayDecoration();
}
void NoInternetController::SetActiveBanner(bool on) { ImageBanner->SetEnabled(on); }

// ---------------------------------------------------------------- house banners

void NoInternetController::ShowNoInternetBanner() {
  if (IS_BANNER_LOADED || !AdsManager::HandleNoInternet || Banners.empty()) return;
  BannerParent->SetActive(true);
  for (const Ref<Node>& banner : Banners) banner->SetActive(false);
  // The counter keeps growing and the remainder picks the banner: with three of them, 4 shows the
  // second and 5 the third. The check for an empty list above keeps the division valid.
  Banners[static_cast<size_t>(bannerCount++) % Banners.size()]->SetActive(true);
}
void NoInternetController::HideNoInternetBanner() { BannerParent->SetActive(false); }

void NoInternetController::OnBannerLoaded() {
  // Set even when no controller is in the scene; one that starts later then shows no house banner.
  IS_BANNER_LOADED = true;
  if (const auto controller = Scene::FindFirst<NoInternetController>()) controller->HideNoInternetBanner();
}

// ---------------------------------------------------------------- the notice

Routine NoInternetController::WatchConnection() {
  // The first check comes after 3 seconds, the later ones 30 seconds apart.
  for (co_await Seconds(3);; co_await Seconds(30)) CheckAndShowTop();
}
void NoInternetController::CheckAndShowTop() {
  if (!HasInternet() && !AdsManager::I()->IsAdsRemoved()) ShowTop();
}
void NoInternetController::ShowTop() {
  // The fade-out of an earlier call may still be waiting and would cut the new notice short.
  tween::Of(Top).Kill();
  Top->SetAlpha(0);
  Top->SetActive(true);
  tween::Fade(Top, 1, 0.3f);
  // The delay counts from the call, so the notice is fully visible from 0.3 to 5 seconds.
  tween::Fade(Top, 0, 0.3f).Delay(5);
}
void NoInternetController::HideTop() {
  tween::Of(Top).Kill();
  Top->SetActive(false);
}

// ---------------------------------------------------------------- the offer to remove ads

static constexpr const char* kCount = "ShowStateRemoveAdsCount";
static constexpr const char* kTime = "ShowStateRemoveAds";

void NoInternetController::OnShowStateRemoveAds() {
  Store::SetInt(kCount, GetTodayShowStateRemoveAdsCount() + 1);
  TimeFromEventHelper::OnEventExecute(kTime);
}
bool NoInternetController::CanShowStateNoAds() {
  // With a count of 0 the stored time isn't asked. After that, 10 minutes since the last offer
  // refuse it and 15 allow it.
  return GetTodayShowStateRemoveAdsCount() == 0 || TimeFromEventHelper::TimeFromEvent(kTime).TotalMinutes() >= 15;
}
int NoInternetController::GetTodayShowStateRemoveAdsCount() { return Store::GetInt(kCount); }
void NoInternetController::ResetShowStateRemoveAds() { Store::SetInt(kCount, 0); }
