/*
 * Asks for an audible ad again and again under changing conditions and strings the answers
 * together as "yes" and "no". The refusals come first, each with one more obstacle removed, then
 * one ad that is heard, one asked for too soon, and one that is closed early.
 */
#include "engine/scene/assets.h"
#include "game/ads/audio_ads_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/update_manager.h"
#include "game/player/game_data.h"
#include "tests/ads/ads_rig.h"

using Remote = FirebaseRemoteConfigMgr;

TEST_F(AdsRig, AudibleAdsKeepTheirDistance) {
  Start();
  std::string answers;
  const auto ask = [&](double seconds) {
    AudioAdsManager::ShowIconAd([&](bool heard) { answers += heard ? "yes " : "no "; }, "play");
    Run(seconds);
  };
  ask(0);   // there is none in the scene
  UpdateManager::I()->RegisterUpdateInterval(ScreenEnum::Global, {.Interval = 0.5f});
  UpdateManager::I()->Run(ScreenEnum::Global);
  Node::Make("AudioAds")->Add<AudioAdsManager>();
  Run(0.2);
  ask(0);   // switched off
  Remote::audioAdEnable = true;
  GameData::SetCurrentLevel(10);
  ask(0);   // a level too early
  GameData::SetCurrentLevel(11);
  EXPECT_EQ(answers, "no no no ");
  answers = "";
  ask(13);
  EXPECT_EQ(answers, "yes ") << Join(Logged(), "\n");
  ask(100);
  EXPECT_EQ(answers, "yes no ") << "too soon";
  // Together with the 100 seconds above, this puts the next request 138 seconds after the one that
  // was heard.
  Run(25);
  Services::SetScript("Odeeo.ShowAd", {.calls = 1, .values = {{"reason", "UserClose"}}});
  // An ad that the player closes answers "no", though it was shown.
  ask(13);
  EXPECT_EQ(answers, "yes no no ");
  EXPECT_EQ(Count("FirebaseAnalytics.LogEvent ADS_AUDIO_ICON_COMPLETE"), 0) << "analytics wait for the backend";
}
