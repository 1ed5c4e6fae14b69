/*
 * Checks what a player sees without a connection: the popup that blocks touches, the strip of
 * house banners, the notice that comes and goes, and the limits on offering to remove ads. The
 * popup is cloned by hand into the plain scene, while the strip and the notice come with a scene
 * that Open extends by the connectivity file. Device state and player data have to be set before
 * the scene loads, because the controller starts from them.
 */
#include "engine/device/device.h"
#include "engine/device/screen.h"
#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/image.h"
#include "game/ads/ads_manager.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/connectivity/offline_popup.h"
#include "game/player/game_data.h"
#include "tests/app/app_rig.h"

class ConnectivityTest : public AppRig {
 public:
  void Open(bool connected) {
    // Replaces the list that SetUp wrote, with the connectivity file added at the end. This has to
    // come before Start, which loads the scene.
    WriteAsset(
        "settings/scenes.xml",
        R"(<SceneList><scenes number="2" name="Main" files="test/Navigator;test/Home;test/Game;test/MiniGame;test/Setting;scenes/main/Connectivity"/></SceneList>)");
    Device::SetConnected(connected);
    AdsManager::HandleNoInternet = true;
    Start();
  }
  Ref<Node> Strip() { return NoInternetController::I()->BannerBackground; }
  // The name of the banner that is showing, or an empty text if none is.
  std::string HouseBanner() {
    for (const Ref<Node>& each : Strip()->Find("House")->Children())
      if (each->IsActive()) return each->Name();
    return "";
  }
};

TEST_F(ConnectivityTest, TheOfflinePopupTakesAllTouchesUntilItIsHidden) {
  Start();
  const Ref<Node> popup = Clone(Assets::Load<Node>("States/OfflinePopup"));
  const auto offline = popup->Get<Module::OfflineUI::OfflinePopup>();
  const Ref<Canvas> canvas = popup->Get<Canvas>();
  Frames();
  EXPECT_FALSE(canvas->IsEnabled());
  Told();
  offline->Show();
  // The popup is still opening after 0.05 seconds, yet home must not hear the tap any more.
  Run(0.05);
  TapAt({50, 50});
  EXPECT_EQ(Told(), "");
  const auto dot = [&](int i) { return popup->Find("Panel/Dots/" + std::to_string(i))->Get<Image>()->Alpha(); };
  Run(0.3);
  EXPECT_GT(dot(4), dot(1));   // the newest is the brightest
  offline->Hide();
  Run(0.1);
  offline->Show();   // too early
  // Had the early Show counted, the canvas would be on by now. It was ignored, because the popup
  // was still closing.
  Run(0.2);
  EXPECT_FALSE(canvas->IsEnabled());
  TapAt({50, 50});
  EXPECT_EQ(Told(), "Home:tapped ");

  offline->Show();
  offline->Hide();   // before it is open
  Run(0.5);
  EXPECT_FALSE(canvas->IsEnabled());
}

TEST_F(ConnectivityTest, HouseBannersTakeTurnsUntilAnAdComes) {
  Screen::Set(1080, 2400, 480);
  Open(false);
  // 60 density-independent pixels at 480 dots per inch are 60 * 480 / 160 = 180 real ones.
  EXPECT_NEAR(Strip()->Size().y, 60 * 480 / 160.0f, 0.01f);
  EXPECT_FLOAT_EQ(Strip()->WorldRect().y, 0);
  const std::string first = HouseBanner();
  NoInternetController::I()->ShowNoInternetBanner();
  EXPECT_NE(HouseBanner(), first);
  NoInternetController::I()->ShowNoInternetBanner();
  // Two banners take turns, so the second change leads back to the first.
  EXPECT_EQ(HouseBanner(), first);
  NoInternetController::OnBannerLoaded();
  // Asking for the house banner again changes nothing once an ad has loaded.
  NoInternetController::I()->ShowNoInternetBanner();
  EXPECT_EQ(HouseBanner(), "");
}

TEST_F(ConnectivityTest, ANoticeTellsNowAndThenThatTheDeviceIsOffline) {
  Open(false);
  const Ref<Node> notice = Scene::TryFind("Connectivity/Front/Safe/Notice");
  EXPECT_FALSE(notice->IsActive());
  // Start has already run for one second. The notice is therefore seen at 3.5 seconds, gone at 9
  // and back at 34.
  Run(2.5);
  EXPECT_EQ(notice->Get<CanvasGroup>()->Alpha(), 1);
  Run(5.5);
  EXPECT_EQ(notice->Get<CanvasGroup>()->Alpha(), 0);
  Run(25);
  EXPECT_EQ(notice->Get<CanvasGroup>()->Alpha(), 1);
}

TEST_F(ConnectivityTest, WhoRemovedAdsSeesNoStrip) {
  GameData::OnRemoveAds();
  Open(false);
  EXPECT_FALSE(NoInternetController::I()->IsBannerActive());
  // Even a direct request must not bring the strip back.
  NoInternetController::I()->ShowBannerBackgroud();
  EXPECT_FALSE(NoInternetController::I()->IsBannerActive());
}

TEST_F(ConnectivityTest, TheOfferToRemoveAdsWaitsAQuarterOfAnHour) {
  EXPECT_TRUE(NoInternetController::CanShowStateNoAds());
  NoInternetController::OnShowStateRemoveAds();
  // After 14 minutes the offer is still held back; the next minute makes 15, and the limit itself
  // already counts as enough.
  Time::SetNow(Time::Now() + TimeSpan{14 * TimeSpan::kPerMinute});
  EXPECT_FALSE(NoInternetController::CanShowStateNoAds());
  Time::SetNow(Time::Now() + TimeSpan{TimeSpan::kPerMinute});
  EXPECT_TRUE(NoInternetController::CanShowStateNoAds());
  // Only the showing is counted, not the three questions whether it may be shown.
  EXPECT_EQ(NoInternetController::GetTodayShowStateRemoveAdsCount(), 1);
}
