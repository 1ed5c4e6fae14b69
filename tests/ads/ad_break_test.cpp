/*
 * Follows the notice of an ad break on a real board, from the countdown to the ad and the offer
 * after it. Both tests first clear away what could delay the break, the audio ad and the tutorial,
 * then set the break to 8 seconds and watch the notice's text in small steps of time.
 */
#include "engine/ui/graphics/text.h"
#include "game/ads/ad_break_noti.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/ads/audio_ads_manager.h"
#include "game/ads/state_adbreak.h"
#include "game/app/state_manager.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "services/service.h"
#include "tests/board/board_rig.h"
#include "tests/rig/remote_values.h"

namespace {
class AdBreakTest : public BoardRig {
 protected:
  void SetUp() override {
    BoardRig::SetUp();
    SetRemoteValue("DayNoAd", "0|1000000");   // ads from the first day on
  }
  std::string Notice() {
    // The text is read only while the notice is active, so an old text on a hidden node doesn't
    // count.
    const Ref<Node> notice = Scene::TryFind("Ads/Safe/AdBreakNoti/Top/Noti");
    return notice->IsActive() ? notice->Find("Text")->Get<Text>()->GetText() : "hidden";
  }
  static bool IsOffered() { return Scene::TryFind("Ads/Safe/AdBreakNoti/NoAds")->IsActive(); }
};
}   // namespace

TEST_F(AdBreakTest, ItIsAnnouncedAndGivesPlayBack) {
  StartLevel(31);
  AudioAdsManager::RemoveIconAd();   // heard to its end it would put the break off
  PanelTutorial::Hide();
  PanelTutorial::IsRunningTutorial = false;
  AdsLimiter::AdInterTime = 0.0f;
  AdsLimiter::ResetLimitInter(AdsLimitType::AdBreak);
  AdsLimiter::AdBreakTime = 8.0f;
  Run(1);
  EXPECT_EQ(Notice(), "hidden");
  // The countdown starts at 5 of the 8 seconds, so the notice is due about 3 seconds in.
  // Half-second steps catch its first text before it changes.
  for (int i = 0; i < 10 && Notice() == "hidden"; i++) Run(0.5);
  EXPECT_EQ(Notice(), "Ad will appear in 5s");
  // Longer than the 5 seconds counted down, so the last text stands.
  Run(6.5);
  EXPECT_EQ(Notice(), "Take a break");

  Root().disableTouch = true;
  StateAdbreak::callback = [] { Root().GiveTouchBack(); };
  StateManager::I()->LoadPopup("StateAdbreak");
  Run(1);
  // The back key must not get a player out of the break before the ad.
  Back();
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("StateAdbreak"));
  RunUntil([] { return AdsManager::LastLocationShowAds() == "Adbreak"; }, 3);
  Run(1.5);
  EXPECT_FALSE(Root().disableTouch);
  EXPECT_EQ(Notice(), "hidden");
  EXPECT_TRUE(IsOffered());
  Run(12);
  EXPECT_FALSE(IsOffered());
}

TEST_F(AdBreakTest, ItsNoticeGoesWithTheLevel) {
  StartLevel(31);
  AudioAdsManager::RemoveIconAd();
  PanelTutorial::Hide();
  PanelTutorial::IsRunningTutorial = false;
  AdsLimiter::AdInterTime = 0.0f;
  AdsLimiter::ResetLimitInter(AdsLimitType::AdBreak);
  AdsLimiter::AdBreakTime = 8.0f;
  for (int i = 0; i < 20 && Notice() == "hidden"; i++) Run(0.5);
  EXPECT_EQ(Notice(), "Ad will appear in 5s");
  // The level is left in the middle of the countdown.
  GameLogicController::I()->CheatNextLevel();
  Run(0.5);
  EXPECT_EQ(Notice(), "hidden");
}
