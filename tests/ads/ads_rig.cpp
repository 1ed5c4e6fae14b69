/*
 * Runs advertising by itself: SetUp and Connect tie the limiter and the remove-ads check to
 * GameData, and Start brings up the remote values, then the auction if one is wanted, then the ads
 * manager. Reward and Interstitial show an ad and let time pass, while Calls sorts through what
 * the services recorded.
 */
#include "tests/ads/ads_rig.h"

#include "engine/scene/assets.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_listener.h"
#include "game/ads/post_bid/post_bid_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/player/game_data.h"
#include "services/remote_config/remote_config.h"

void AdsRig::SetUp() {
  Rig::SetUp();
  GameData::SetCurrentLevel(20);
  Connect();
}

void AdsRig::Connect() {
  // Stored levels count from 0 and the limiter's from 1: the 20 from SetUp is level 21 here.
  AdsLimiter::GetCurrentLevel = Func<int>([] { return GameData::GetCurrentLevel() + 1; });
  RemoveAdChecker::OnRemoveAd = Action<>(&GameData::OnRemoveAds);
  RemoveAdChecker::IsRemovedAd = Func<bool>(&GameData::IsRemoveAds);
}

void AdsRig::Start(const std::string& postBid) {
  if (!postBid.empty()) {
    WriteAsset("settings/remote_config.json", Json::Write(ValueMap{{"Postbid", postBid}}));
    Service<RemoteConfig>().FetchAndActivateAsync();
    // The fetch is answered in a later frame, and the new value should be there before the
    // auction's node is made.
    Run(0.1);
    WriteAsset("test/PostBid.xml", R"(
      <KvtSDK.PostBidSDK.PostBidManager name="PostBid" _config="settings/post_bid" admobDynamicFloor="AdMob" partners="BidMachine;Knorex">
        <KvtSDK.PostBidSDK.AdmobDynamicFloor name="AdMob"/>
        <KvtSDK.PostBidSDK.BidMachineDirect name="BidMachine"/>
        <KvtSDK.PostBidSDK.KnorexPrebid name="Knorex"/>
      </KvtSDK.PostBidSDK.PostBidManager>)");
    Clone(Assets::Load<Node>("test/PostBid"));
  }
  FirebaseRemoteConfigMgr::isFinish = true;
  Run(0.2);
  AdsManager::I()->SetData("");
  Run(0.3);
}

std::vector<Services::Call> AdsRig::Calls(const std::string& name) {
  // TakeCalls hands each call out once. Those with other names stay in `calls`, so a test can ask
  // about them afterwards.
  for (Services::Call& call : Services::TakeCalls()) calls.push_back(std::move(call));
  std::vector<Services::Call> found;
  std::erase_if(calls, [&](const Services::Call& call) { return call.name.starts_with(name) && (found.push_back(call), true); });
  return found;
}

std::string AdsRig::Reward(double seconds) {
  // Tells a callback that never came from one that said false. It is a member because the callback
  // may come after this returns; tests then run on and read it again.
  heard = "nothing";
  AdsManager::I()->ShowRewardVideo([this](bool rewarded) { heard = rewarded ? "true" : "false"; }, "DailyReward");
  Run(seconds);
  return heard;
}

std::string AdsRig::Interstitial(double seconds, const std::string& placement) {
  heard = "nothing";
  AdsManager::I()->ShowInterstitial([this](bool shown) { heard = shown ? "true" : "false"; }, placement);
  Run(seconds);
  return heard;
}
