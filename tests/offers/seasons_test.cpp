/*
 * Plays the seasonal offers through the running game. A test puts a season, written as its end
 * time, a comma and a popup's name, into the remote config, opens that popup, taps its buttons and
 * lets game time pass with Run. What was given is measured as the difference in coins or boosters
 * from a reading taken before. The same season text is the Store key under which an offer keeps
 * its progress, so it must match to the letter. One test leaves the shop aside and checks the
 * looks of an offer on a small asset of its own.
 */
#include "engine/audio/audio_source.h"
#include "engine/base/text.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/event_offer/event_offer_utilities.h"
#include "game/offers/seasons/black_friday_offer.h"
#include "game/offers/seasons/event_offer_resource_changer.h"
#include "game/offers/seasons/ladder_offers.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/store/iap_manager.h"
#include "tests/board/board_rig.h"

using Ladder = NewFeature::EventOfferHalloween2022::StateEventOffer;
using BlackFriday = Features::EventOfferBlackFriday2022::StateEventOffer;

namespace {

class SeasonsTest : public BoardRig {
 protected:
  // The end is counted from the game's own clock, so the game has to be started first, and the
  // config has to be set before the popup loads. A negative number of minutes gives a season that
  // is already over, and then no popup is opened.
  void Begin(const std::string& popup, int minutes = 1) {
    StartGame(12);
    Run(1);
    season = TimeFromEventHelper::Now().AddMinutes(minutes).ToText("M/d/yyyy H:mm:ss") + "," + popup;
    FirebaseRemoteConfigMgr::eventOffer = season;
    if (minutes < 0) return;
    StateManager::I()->LoadPopup(popup);
    Run(4);
  }
  // Kept apart from the config, because a test may put another season there and still needs this
  // one's progress.
  std::string season;
};

}   // namespace

TEST_F(SeasonsTest, ASeasonTakesTheEventsPlaceAtHome) {
  StartGame(12);
  Run(1);
  FirebaseRemoteConfigMgr::eventOffer = TimeFromEventHelper::Now().AddDays(3).ToText("M/d/yyyy") + " 20:00,Valentine2023";
  // Both buttons are asked, since the season has to fill one and leave the other without text or
  // event data.
  for (const char* id : {"event_offer", "seasonal_offer"}) DelegateButtonManager::CheckAvailable(id);
  EXPECT_EQ(DelegateButtonManager::GetText("event_offer").value_or(""), "");
  EXPECT_TRUE(EventOffer::EventOfferUtilities::GetEventData().empty());
  Run(1);
  Tap("Home/Panel/Top/Right/Buttons/ButtonSeasonalOffer(Clone)/Button");
  Run(4);
  EXPECT_TRUE(StateManager::I()->AnyShowingPopup());
  Tap("Valentine2023/Panel/BtnClose");
  Run(1);
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
  // A link to the plain event leads to the season's popup as well.
  DelegateButtonManager::OnOpenDeepLink("event_offer");
  Run(1);
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("Valentine2023"));
}

TEST_F(SeasonsTest, TheLadderShowsTheNextThreeAndGivesThemInTurn) {
  Begin("Halloween2022");
  EXPECT_TRUE(Ladder::HasSomeThingToBuy());
  const int coins = GameData::GetCoin(), hints = BoosterTypeExtensions::GetTotal(BoosterType::Hint);
  Tap("Halloween2022/Panel/ListEventOfferPack/1/Panel/Button");
  Run(2);
  EXPECT_EQ(GameData::GetCoin() - coins, 200);
  Tap("Halloween2022/Panel/ListEventOfferPack/2/Panel/Button");
  Run(4);
  // Counted from before the first pack: 200 from pack 1 and 1000 from pack 2.
  EXPECT_EQ(GameData::GetCoin() - coins, 1200);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint) - hints, 5);
  // The ladder stores the index of the last pack taken, counted from 0, so packs 1 and 2 leave a
  // 1.
  EXPECT_EQ(Store::GetInt(season), 1);
  // A pack out of view is still in the scene but has no height. With 1 and 2 taken, the next three
  // are 3, 4 and 5, while 6 and 7 wait.
  for (int i = 1; i <= 7; i++)
    EXPECT_EQ(Scene::TryFind("Halloween2022/Panel/ListEventOfferPack/" + ToText(i) + "/Panel")->Size().y > 0, i >= 3 && i <= 5) << i;
  // Index 6 is pack 7. Taking it directly ends the ladder without going through packs 3 to 6, and
  // the popup then closes by itself.
  Find<Ladder>("Halloween2022")->OnGetFreePack(6);
  EXPECT_FALSE(Ladder::HasSomeThingToBuy());
  Run(2);
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
}

TEST_F(SeasonsTest, ThePackOfOneDayIsSoldOnce) {
  Begin("BlackFriday2022");
  const int coins = GameData::GetCoin(), magnets = BoosterTypeExtensions::GetTotal(BoosterType::Magnet);
  Tap("BlackFriday2022/Panel/ListEventOfferPack/Buy");
  Run(4);
  EXPECT_EQ(GameData::GetCoin() - coins, 2500);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Magnet) - magnets, 20);
  EXPECT_FALSE(BlackFriday::HasSomeThingToBuy());
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
}

TEST_F(SeasonsTest, GiftsComeWithWhatIsSold) {
  struct Offer {
    const char *popup, *button;
    // Coins of each pack in the order of the list; pack 0 here is the node named 1.
    std::vector<int> coins;
  };
  const Offer offers[] = {{"Xmas2022", "PurchaseButton", {1000, 1000}},
                          {"LunarNewYear2023", "PurchaseButton", {1000, 1000}},
                          {"Valentine2023", "PurchaseButton", {1000, 500, 700}},
                          {"Harvest2021", "PurchaseButton", {500, 1100, 1600}},
                          {"MountainDay2022", "Panel/Button", {0, 1200, 250}}};
  for (const Offer& offer : offers) {
    SCOPED_TRACE(offer.popup);
    Begin(offer.popup);
    for (size_t pack = 0; pack < offer.coins.size(); pack++) {
      // Read anew for each pack, so the expected numbers do not add up: the second pack of
      // Valentine2023 must give 500, not 1500.
      const int coins = GameData::GetCoin();
      Tap(Format("{0}/Panel/ListEventOfferPack/{1}/{2}", offer.popup, pack + 1, offer.button));
      Run(5);
      EXPECT_EQ(GameData::GetCoin() - coins, offer.coins[pack]);
    }
    // The other offers are sold out after the packs listed above; MountainDay2022 still has one
    // left.
    EXPECT_EQ(SeasonalOffer::Of(season)->HasPackLeft(), std::string(offer.popup) == "MountainDay2022");
    Restart();
  }
}

TEST_F(SeasonsTest, ALatePurchaseCountsForItsSeason) {
  // Leaves an older remembered purchase behind, which must not be mistaken for the one made below.
  EventOffer::EventOfferUtilities::RememberPurchase(0, "10/24/2026,11/5/2026,Halloween2025");   // of an event long ago
  Begin("Xmas2022");
  const int coins = GameData::GetCoin(), hints = BoosterTypeExtensions::GetTotal(BoosterType::Hint);
  // The answer takes 31, longer than the 6 that pass before the popup is closed, and arrives
  // within the 30 that follow.
  Services::SetScript("Purchasing.InitiatePurchase", {.delay = 31});
  Tap("Xmas2022/Panel/ListEventOfferPack/1/PurchaseButton");
  Run(6);
  StateManager::I()->ExitPopUp();
  Run(30);
  // Another season is running by the time of the claim, so the reward has to come from what was
  // remembered at the purchase.
  FirebaseRemoteConfigMgr::eventOffer = "2/15/2027 20:00,Valentine2023";
  const auto store = VormelLibs::IAPManager::I();
  ASSERT_EQ(store->GetAllTransactions().size(), 1u);
  EXPECT_TRUE(store->ClaimTransaction(store->GetAllTransactions()[0].transactionId));
  Run(1);
  EXPECT_EQ(GameData::GetCoin() - coins, 1000);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint) - hints, 10);
  // The default of -1 tells a season with nothing stored from one whose first pack, index 0, was
  // taken.
  EXPECT_EQ(Store::GetInt(season, -1), 0);
  ExpectLogged("Deferring to manual claim");
}

TEST_F(SeasonsTest, WhatIsPaidAfterARestartAndTheSeasonsEndIsGivenOnce) {
  struct Offer {
    const char *popup, *button;
    // The progress stored before the purchase, where -1 means that nothing is written, and the
    // coins the pack must give.
    int taken, coins;
  };
  // The stored number is not the same measure in every offer: Halloween2022 has 3 when button 5 is
  // tapped, Harvest2021 has 2 when button 3 is. That is why the last check only asks that it has
  // grown.
  for (const Offer& offer : {Offer{"Xmas2022", "1/PurchaseButton", -1, 1000},
                             {"LunarNewYear2023", "1/PurchaseButton", -1, 1000},
                             {"Valentine2023", "1/PurchaseButton", -1, 1000},
                             {"Harvest2021", "3/PurchaseButton", 2, 1600},
                             {"Halloween2022", "5/Panel/Button", 3, 2500},
                             {"MountainDay2022", "2/Panel/Button", 0, 1200},
                             {"BlackFriday2022", "Buy", -1, 2500}}) {
    SCOPED_TRACE(offer.popup);
    // The steps of Begin are repeated here because the progress has to be stored between setting
    // the season and loading its popup.
    StartGame(12);
    Run(1);
    season = TimeFromEventHelper::Now().AddMinutes(1).ToText("M/d/yyyy H:mm:ss") + "," + offer.popup;
    FirebaseRemoteConfigMgr::eventOffer = season;
    if (offer.taken >= 0) Store::SetInt(season, offer.taken);
    StateManager::I()->LoadPopup(offer.popup);
    Run(4);
    Services::SetScript("Purchasing.InitiatePurchase", {.calls = 1, .values = {{"payment", "later"}}});
    Tap(Format("{0}/Panel/ListEventOfferPack/{1}", offer.popup, offer.button));
    Run(3);
    // Read after the tap but before the restart, so coins given too early would make the
    // difference fall short.
    const int coins = GameData::GetCoin();
    Restart();
    StartGame(12);
    // Outlasts the season's one minute, so the claim comes after its end.
    Run(61);
    const auto store = VormelLibs::IAPManager::I();
    ASSERT_FALSE(store->GetAllTransactions().empty());
    // The newest transaction is taken, as the list may still hold those of the offers before.
    const std::string bought = store->GetAllTransactions().back().transactionId;
    // The second claim must change nothing: for Xmas2022 the difference stays 1000 and does not
    // become 2000.
    for (int i = 0; i < 2; i++) {
      store->ClaimTransaction(bought);
      Run(1);
      EXPECT_EQ(GameData::GetCoin() - coins, offer.coins);
    }
    EXPECT_GT(Store::GetInt(season, -1), offer.taken);
    Restart();
  }
}

TEST_F(SeasonsTest, ItsMusicEndsWithIt) {
  Begin("Xmas2022");
  // Counts the sources that play this music in a loop, so a second copy started by mistake would
  // show as 2.
  const auto playing = [] {
    int loops = 0;
    for (const auto& source : Scene::FindAll<AudioSource>())
      loops += source->IsPlaying() && source->Loop() && Contains(source->Clip()->Name(), "Christmas_Offer");
    return loops;
  };
  EXPECT_EQ(playing(), 1);
  // The shop is opened over the offer and both are closed together, so the music has to stop on
  // this way out too.
  StateManager::I()->LoadPopup("Shop");
  Run(1);
  StateManager::I()->ExitPopUpAll();
  Run(1);
  EXPECT_EQ(playing(), 0);
}

TEST_F(SeasonsTest, AnOfferWearsOneOfFourLooks) {
  // The lists in the attributes are split at semicolons and name nodes of this same asset, so a
  // renamed node has to be renamed there as well.
  WriteAsset("States/Looks.xml", R"(
<EventOfferResourceChanger name="Looks" with="Canvas" sortingOrder="5" _background="Sky" _foreground="Front" _light="Light" _textTimer="Timer" _decorativeComponents="Left;Right"
    _gButtons="0;1;2;3" _spritesBackground="scene;scene;card-violet" _spritesForeground="panel;panel;panel" _packs="Pack0;Pack1">
  <Image name="Sky" rect="center 0 0 900 1200"/>
  <Image name="Light" sprite="rays" colour="#FFC93C" rect="center 0 0 600 600"/>
  <Image name="Front" rect="center 0 0 800 1000"/>
  <Text name="Timer" style="heading" text="2 DAYS" rect="center 0 0 300 60"/>
  <Icon name="Left" model="candy cane" rect="center -360 480 160 160"/><Icon name="Right" model="candy cane" rect="center 360 480 160 160"/>
  <Image name="Pack0" sprite="card" rect="center 0 31.5 808 278" with="Features.EventOffer.EventOfferPack" LockPart="Pack0/Lock" ActivePart="Pack0/Active" DonePart="Pack0/Done" PurchaseButton="Pack0/Buy"
         ImageLock="Pack0/Lock" ImageDone1="Pack0/Done" ImageCheck="Pack0/Done/Check">
    <Icon name="Active" model="coins" rect="left 120 0 200 180"/><Use template="button" name="Buy" text="BUY" rect="bottom-right -184 70 320 112"/>
    <Image name="Lock" sprite="sign-lock" rect="center 0 0 80 80"/><Image name="Done" sprite="system-pad" colour="#FFF3DEB8"><Image name="Check" sprite="done" rect="top-left 40 -40 90 90"/></Image>
  </Image>
  <Image name="Pack1" sprite="card" rect="center 0 31.5 808 278" with="Features.EventOffer.EventOfferPack" LockPart="Pack1/Lock" ActivePart="Pack1/Active" DonePart="Pack1/Done" PurchaseButton="Pack1/Buy"
         ImageLock="Pack1/Lock" ImageDone1="Pack1/Done" ImageCheck="Pack1/Done/Check">
    <Icon name="Active" model="coins" rect="left 120 0 200 180"/><Use template="button" name="Buy" text="BUY" rect="bottom-right -184 70 320 112"/>
    <Image name="Lock" sprite="sign-lock" rect="center 0 0 80 80"/><Image name="Done" sprite="system-pad" colour="#FFF3DEB8"><Image name="Check" sprite="done" rect="top-left 40 -40 90 90"/></Image>
  </Image>
  <Use template="button" name="0" text="0" rect="center 0 0 300 120"/><Use template="button" name="1" text="1" rect="center -200 -520 300 120"/>
  <Use template="button" name="2" text="2" rect="center 200 -520 300 120"/><Use template="button" name="3" text="3" rect="center 0 -415 300 120"/>
</EventOfferResourceChanger>)");
  const auto looks = Clone(Assets::Load<Node>("States/Looks"))->Get<EventOfferResourceChanger>();
  // The paths below start at Looks, so the clone must bear exactly this name.
  looks->GetNode()->SetName("Looks");
  struct Look {
    EventOfferState state;
    // The names of the active parts joined in the order they are asked: 123Pack1 means buttons 1,
    // 2 and 3 with the second pack alone.
    const char* shown;   // of the buttons and packs
    Vec2 light;
  };
  for (const Look& look : {Look{EventOfferState::Thanksgiving, "0", {0, 272.57f}},
                           {EventOfferState::BlackFriday, "3", {0, 272.57f}},
                           {EventOfferState::Xmas, "123Pack0Pack1", {0, 265.1f}},
                           {EventOfferState::Xmas1Pack, "123Pack1", {0, 229.7f}}}) {
    // The same object goes through all the looks, so each state must also hide what the one before
    // it had shown.
    looks->SetState({{"state", look.state}});
    Run(0.5);
    std::string shown;
    for (const char* part : {"0", "1", "2", "3", "Pack0", "Pack1"})
      if (Scene::TryFind(std::string("Looks/") + part)->IsActive()) shown += part;
    EXPECT_EQ(shown, look.shown);
    EXPECT_EQ(Scene::TryFind("Looks/Light")->AnchoredPosition(), look.light);
    // An angle other than zero after half a second shows that the light is turning.
    EXPECT_NE(Scene::TryFind("Looks/Light")->LocalAngles().z, 0);
  }
  EXPECT_EQ(Scene::TryFind("Looks/Pack1")->AnchoredPosition(), Vec2(0, 31.5f));
  // The state comes as a plain number here, not as an EventOfferState, and the second pack has to
  // stay in view.
  looks->SetState({{"state", 7}});
  EXPECT_TRUE(Scene::TryFind("Looks/Pack1")->IsActive());
}

TEST_F(SeasonsTest, NothingIsSoldAfterTheEnd) {
  // The season ended a minute ago; the offers are asked without any popup having been loaded.
  Begin("Halloween2022", -1);
  EXPECT_FALSE(Ladder::HasSomeThingToBuy());
  EXPECT_FALSE(BlackFriday::HasSomeThingToBuy());
}
