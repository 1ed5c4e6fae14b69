#include "engine/device/store.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/event_offer/event_offer_utilities.h"
#include "game/offers/seasons/black_friday_offer.h"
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
  void Begin(const std::string& popup, int minutes = 1) {
    StartGame(12);
    Run(1);
    season = TimeFromEventHelper::Now().AddMinutes(minutes).ToText("M/d/yyyy H:mm:ss") + "," + popup;
    FirebaseRemoteConfigMgr::eventOffer = season;
    if (minutes < 0) return;
    StateManager::I()->LoadPopup(popup);
    Run(4);
  }
  std::string season;
};

}   // namespace

TEST_F(SeasonsTest, TheLadderShowsTheNextThreeAndGivesThemInTurn) {
  Begin("Halloween2022");
  EXPECT_TRUE(Ladder::HasSomeThingToBuy());
  const int coins = GameData::GetCoin(), hints = BoosterTypeExtensions::GetTotal(BoosterType::Hint);
  Tap("Halloween2022/Panel/ListEventOfferPack/1/Panel/Button");
  Run(2);
  EXPECT_EQ(GameData::GetCoin() - coins, 200);
  Tap("Halloween2022/Panel/ListEventOfferPack/2/Panel/Button");
  Run(4);
  EXPECT_EQ(GameData::GetCoin() - coins, 1200);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint) - hints, 5);
  EXPECT_EQ(Store::GetInt(season), 1);
  for (int i = 1; i <= 7; i++)
    EXPECT_EQ(Scene::TryFind("Halloween2022/Panel/ListEventOfferPack/" + ToText(i) + "/Panel")->Size().y > 0, i >= 3 && i <= 5) << i;
  Find<Ladder>("Halloween2022")->OnGetFreePack(6);
  EXPECT_FALSE(Ladder::HasSomeThingToBuy());
  Run(2);
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
}

TEST_F(SeasonsTest, ThePackOfOneDayIsSoldOnce) {
  Begin("BlackFriday2022");
  const int coins = GameData::GetCoin(), magnets = BoosterTypeExtensions::GetTotal(BoosterType::Magnet);
  Tap("BlackFriday2022/Panel/Buy");
  Run(4);
  EXPECT_EQ(GameData::GetCoin() - coins, 2500);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Magnet) - magnets, 20);
  EXPECT_FALSE(BlackFriday::HasSomeThingToBuy());
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
}

TEST_F(SeasonsTest, GiftsComeWithWhatIsSold) {
  struct Offer {
    const char *popup, *button;
    std::vector<int> coins;
  };
  const Offer offers[] = {{"Xmas2022", "PurchaseButton", {1000, 1000}},      {"LunarNewYear2023", "PurchaseButton", {1000, 1000}},
                          {"Valentine2023", "PurchaseButton", {1000, 500, 700}}, {"Harvest2021", "PurchaseButton", {500, 1100, 1600}},
                          {"MountainDay2022", "Panel/Button", {0, 1200, 250}}};
  for (const Offer& offer : offers) {
    SCOPED_TRACE(offer.popup);
    Begin(offer.popup);
    for (size_t pack = 0; pack < offer.coins.size(); pack++) {
      const int coins = GameData::GetCoin();
      Tap(Format("{0}/Panel/ListEventOfferPack/{1}/{2}", offer.popup, pack + 1, offer.button));
      Run(5);
      EXPECT_EQ(GameData::GetCoin() - coins, offer.coins[pack]);
    }
    EXPECT_EQ(SeasonalOffer::Of(season)->HasPackLeft(), std::string(offer.popup) == "MountainDay2022");
    Restart();
  }
}

TEST_F(SeasonsTest, ALatePurchaseCountsForItsSeason) {
  EventOffer::EventOfferUtilities::RememberPurchase(0, "10/24/2026,11/5/2026,Halloween2025");   // of an event long ago
  Begin("Xmas2022");
  const int coins = GameData::GetCoin(), hints = BoosterTypeExtensions::GetTotal(BoosterType::Hint);
  Services::SetScript("Purchasing.InitiatePurchase", {.delay = 31});
  Tap("Xmas2022/Panel/ListEventOfferPack/1/PurchaseButton");
  Run(6);
  StateManager::I()->ExitPopUp();
  Run(30);
  FirebaseRemoteConfigMgr::eventOffer = "2/15/2027 20:00,Valentine2023";
  const auto store = VormelLibs::IAPManager::I();
  ASSERT_EQ(store->GetAllTransactions().size(), 1u);
  EXPECT_TRUE(store->ClaimTransaction(store->GetAllTransactions()[0].transactionId));
  Run(1);
  EXPECT_EQ(GameData::GetCoin() - coins, 1000);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint) - hints, 10);
  EXPECT_EQ(Store::GetInt(season, -1), 0);
  ExpectLogged("Deferring to manual claim");
}

TEST_F(SeasonsTest, NothingIsSoldAfterTheEnd) {
  Begin("Halloween2022", -1);
  EXPECT_FALSE(Ladder::HasSomeThingToBuy());
  EXPECT_FALSE(BlackFriday::HasSomeThingToBuy());
}
