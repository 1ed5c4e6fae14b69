/*
 * Runs the real game up to home and watches what happens there without or beside the player's
 * taps: announcements, owed rewards, links, offers and the coin counter. Player data and remote
 * values are written before the scene loads, because home acts on them as it appears; after that
 * the tests let time run and ask which popups are showing. Several of the flags used are static
 * members of the home state and outlive a single call.
 */
#include "engine/device/links.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/text.h"
#include "game/ads/ads_manager.h"
#include "game/app/effects/coin_part.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/links/cache_opened_feature_by_deep_link.h"
#include "game/app/screen_cover.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/home/auto_show_popup_handler.h"
#include "game/home/state_home.h"
#include "game/meta/owed_rewards.h"
#include "game/online/sign_in/firebase_auth.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "tests/home/quiet_home.h"
#include "tests/rig/rig.h"

// What happens at home by itself.
class HomeMomentsTest : public Rig {
 protected:
  // The stored level is one less than the one players see, so StartGame(25) stores 24. Everything
  // up to Scene::Load has to come first, and the three seconds let the splash pass. With quiet
  // false the boosters keep their news, but the limit for offers is 0 all the same.
  void StartGame(int level, bool quiet = true) {   // as players count
    GameData::SetCurrentLevel(level - 1);
    GameData::SetChangedCoinValue();
    if (quiet) KeepHomeQuiet();
    SetRemoteValue("AutoShowLimit", 0);
    Scene::Load(0);
    Run(3);
  }
  static bool IsOpen(const std::string& popup) { return StateManager::I()->IsPopupShowing(popup); }
};

TEST_F(HomeMomentsTest, ANewBoosterIsAnnouncedOnceAndGivesNothing) {
  StartGame(3, false);
  ASSERT_TRUE(IsOpen("FeatureNotification"));
  EXPECT_EQ(Scene::TryFind("FeatureNotification/Panel/Content")->Child(0)->Find("Quantity")->Get<Text>()->GetText(), "x5");
  EXPECT_EQ(Find<Text>("FeatureNotification/Panel/Continue/Button/Text")->GetText(), "Collect");
  // The popup shows x5, yet the total must be equal before and after Collect: the button only
  // closes the announcement.
  const int hints = BoosterTypeExtensions::GetTotal(BoosterType::Hint);
  Tap("FeatureNotification/Panel/Continue/Button");
  Run(1);
  EXPECT_FALSE(IsOpen("FeatureNotification") || StateHome::WaitForFeatureNotification);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint), hints);
  EXPECT_FALSE(StateHome::CheckToShowPopupNotifyUnlockNewBoosters());

  StateManager::I()->LoadPopup("FeatureNotification", "level_chest");
  Run(1);
  EXPECT_EQ(Find<Text>("FeatureNotification/Panel/Continue/Button/Text")->GetText(), "Continue") << "another feature, another text";
}

TEST_F(HomeMomentsTest, ANewBoosterIsAnnouncedAfterWhatThePlayerOpened) {
  GameData::SetCurrentLevel(11);
  GameData::SetChangedCoinValue();
  SetRemoteValue("AutoShowLimit", 0);
  StateHome::ShouldPlayAnimationIncreaseProgress = true;   // stars fly first
  Scene::Load(0);
  while (!IsOpen("StateBoosterSelect") && !IsOpen("FeatureNotification")) Frames(), StateManager::Initialized ? TapAt({540, 280}) : Frames();
  Run(3);
  EXPECT_TRUE(IsOpen("StateBoosterSelect") && !IsOpen("FeatureNotification"));
  // The news waited behind the booster selection and has to follow within a second of its closing,
  // without another visit to home.
  StateManager::I()->ExitPopUp();
  Run(1);
  EXPECT_TRUE(IsOpen("FeatureNotification"));
}

TEST_F(HomeMomentsTest, ANewBoosterIsAnnouncedAfterWhatOpenedByItself) {
  GameData::SetCurrentLevel(11);
  GameData::SetChangedCoinValue();
  SetRemoteValue("AutoShowLimit", 1);
  StateHome::ShouldPlayAnimationIncreaseProgress = true;   // stars fly first
  Scene::Load(0);
  while (!StateHome::Find() || !StateHome::Find()->IsShown()) Frames();
  // Any component can stand for the thing that covers the screen; the same one is passed to Hide
  // again below.
  const Ref<Component> prize = Node::Make("Prize")->Add<CanvasGroup>();   // of the weekly challenge
  ScreenCover::Show(prize);
  Run(4);
  EXPECT_FALSE(IsOpen("FeatureNotification"));
  ScreenCover::Hide(prize);
  Run(1);
  EXPECT_TRUE(IsOpen("FeatureNotification"));
}

TEST_F(HomeMomentsTest, WhatIsOwedComesBeforeOffers) {
  StartGame(40);
  OwedRewards::Add("ETime", 30);
  AutoShowPopupHandler::SetSkipWeeklyChallenge(true);
  // The order of the names is the order of rank: the daily reward comes first, then the claim for
  // the pass. Each popup is closed before the next check, which then finds the next thing owed.
  for (const char* popup : {"DailyReward", "MissionPassClaimAllRewardPopup"}) {
    AutoShowPopupHandler::CheckToShowPopup(true);
    Run(1);
    EXPECT_TRUE(IsOpen(popup)) << popup;
    StateManager::I()->ExitPopUp();
    Run(1);
  }
}

TEST_F(HomeMomentsTest, CoinsAreCountedUpAfterTheFact) {
  StartGame(25);
  GameData::SetCoin(200);
  Frames(2);
  const Ref<Text> shown = Find<Text>("Home/Panel/Top/Coins/Text");
  EXPECT_EQ(shown->GetText(), "200") << "the counter follows by itself";
  GameData::SetCoin(250);
  // The coins are already stored as 250, but the counter must hold at 200 for the first 0.6
  // seconds. At 1.3 seconds it is somewhere between, and at 2.0 seconds it has arrived.
  StateHome::Find()->DoAnimIncreaseGem(50);
  Run(0.6);
  EXPECT_EQ(shown->GetText(), "200");
  Run(0.7);
  EXPECT_GT(*ParseInt(shown->GetText()), 200);
  EXPECT_LT(*ParseInt(shown->GetText()), 250);
  Run(0.7);
  EXPECT_EQ(shown->GetText(), "250");

  GameData::SetCoin(100);
  bool done = false;
  // Spending works the other way round: 250 - 150 = 100 is stored first. The shield blocks input
  // until the callback has run, so nothing can be tapped in between.
  StateHome::Find()->CoinPart()->IncreaseGemAndCallAction(-150, [&done] { done = true; });
  EXPECT_TRUE(StateManager::I()->IsShieldEnabled());
  Run(0.6);
  EXPECT_TRUE(done);
  EXPECT_FALSE(StateManager::I()->IsShieldEnabled());
}

TEST_F(HomeMomentsTest, ALinkWaitsForItsButton) {
  StartGame(25);
  // Without its button the link can't be followed at once, so the id stays noted in
  // FeatureIdToOpen.
  Destroy(DelegateButtonManager::GetDelegate("event_offer")->GetTransform());
  Run(0.1);
  // The same link arrives twice but is listed once, and the part after the second question mark
  // isn't taken into the id. The restart below shows that the list was stored and not merely kept
  // in memory.
  for (int i = 0; i < 2; i++) Links::Arrive("quinberry://open?event_offer?x");
  EXPECT_EQ(*HomeVisit::FeatureIdToOpen, "event_offer");
  EXPECT_EQ(PlayerDataManager::GetValue<std::string>(PlayerDataEnum::OpenedFeaturesByDeepLink), R"({"OpenedFeatures":["event_offer"]})");
  Restart();
  EXPECT_TRUE(CacheOpenedFeatureByDeepLink::DidOpenFeature("event_offer"));
}

TEST_F(HomeMomentsTest, WhoStartsTheGameByALinkSeesThePassBeforeTheNews) {
  // Set before the scene loads, as a link that starts the game is there before home is. The limit
  // of 2 lets other popups open by themselves, so the pass has real rivals.
  Links::SetAtLaunch("quinberry://open?mission_pass_deeplink");
  GameData::SetCurrentLevel(24);
  GameData::SetChangedCoinValue();
  SetRemoteValue("AutoShowLimit", 2);
  Scene::Load(0);
  Run(8);
  EXPECT_TRUE(IsOpen("MissionPass"));
}

TEST_F(HomeMomentsTest, ALinkOpensAboveAnOpenPopup) {
  StartGame(41);
  Tap("Home/Panel/Top/Left/Buttons/ButtonMagicCauldron");
  Run(2);
  Links::Arrive("quinberry://open?mission_pass_deeplink");
  Run(8);
  // The pass lies on top, so it is closed first. The notice of the cauldron must still be there
  // and take its own tap, after which no popup is left over.
  Tap("Pass/MissionPass/Panel/Head/Close");
  Run(1);
  EXPECT_FALSE(IsOpen("MissionPass"));
  Tap("GameEventSystem/Popups/Notice(Clone)/Notice/Panel/Close");
  Run(2);
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
}

TEST_F(HomeMomentsTest, ANewerGameIsOfferedWhenRemoteSettingsWantIt) {
  // Any real version is lower than 9.9.9, so the game believes that a newer one exists. Both
  // settings must be in place before home appears.
  WriteAsset("settings/app_update.xml", R"(<AppUpdateSettings newestVersion="9.9.9"/>)");
  FirebaseRemoteConfigMgr::ForceUpdate = 2;
  StartGame(25);
  EXPECT_TRUE(IsOpen("ForceUpdate"));
}

TEST_F(HomeMomentsTest, FreeCoinsAreAnnouncedUntilTheyAreTaken) {
  StartGame(5);
  const Ref<Node> dot = Scene::TryFind("Home/Bottom/Bar/Shop/Badge");
  EXPECT_TRUE(dot->IsActive());
  StateHome::Find()->OnCollectFreeCoin();
  EXPECT_FALSE(dot->IsActive());
}

TEST_F(HomeMomentsTest, NoAdsAreOfferedAgainOnceAdsAreBack) {
  // Has to precede the start, or there might be no ads and hence no button to offer their removal.
  SetRemoteValue("DayNoAd", "0|1000000");   // ads from the first day on
  StartGame(25);
  EXPECT_TRUE(DelegateButtonManager::IsButtonActive("remove_ad"));
  AdsManager::I()->PurchaseRemoveAdsWithDuration();
  DelegateButtonManager::CheckAvailable("remove_ad");
  EXPECT_FALSE(DelegateButtonManager::IsButtonActive("remove_ad"));
  // When the subscription ends the button must come back through home's own check, without loading
  // the scene again.
  AdsManager::I()->SubscriptionExpired();
  StateHome::Find()->CheckRemoveAdAvailable();
  EXPECT_TRUE(DelegateButtonManager::IsButtonActive("remove_ad"));
}

TEST_F(HomeMomentsTest, ATapEndsWhatWouldOpenByItself) {
  StartGame(25);
  // Raised by hand, since a quiet start leaves nothing to open; the tap on another tab must clear
  // it.
  StateHome::ShouldCheckAutoShow = true;
  Tap("Home/Bottom/Bar/Shop");
  EXPECT_FALSE(StateHome::ShouldCheckAutoShow);
}

TEST_F(HomeMomentsTest, OnePlayersLevelIsRepairedOnce) {
  StartGame(3);
  // The entry names a user id, a level and a text. Another id leaves the level at 2, the matching
  // one raises it to 25.
  FirebaseRemoteConfigMgr::customData = "somebody,25,Repaired";
  FirebaseService::FirebaseAuth::LastLoginInfo = ValueMap{{"signInType", 0}};
  FirebaseService::FirebaseAuth::CurrentUser = New<FirebaseUser>("somebody else");
  StateHome::CheckDataForAnonymousUser();
  EXPECT_EQ(GameData::GetCurrentLevel(), 2);
  FirebaseService::FirebaseAuth::CurrentUser = New<FirebaseUser>("somebody");
  StateHome::CheckDataForAnonymousUser();
  EXPECT_EQ(GameData::GetCurrentLevel(), 25);
  // The entry still matches, but a player who has since reached 30 must not be thrown back to 25
  // by a second repair.
  GameData::SetCurrentLevel(30);
  StateHome::CheckDataForAnonymousUser();
  EXPECT_EQ(GameData::GetCurrentLevel(), 30);
}
