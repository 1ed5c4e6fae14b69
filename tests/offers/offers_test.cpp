/*
 * Takes the offers, the shop and the store through purchases that are paid at once, paid late,
 * refused or claimed by hand, and checks that the goods arrive once and that screens and buttons
 * agree. A test sets up the scripted service, the clock or the stored progress, buys, lets time
 * run, and compares coins and boosters with the amounts before. A script with calls set to 1 holds
 * for the next call, one without it goes on. Scripts therefore go in before the purchase, and the
 * old amounts are read before it too.
 */
#include "engine/device/device.h"
#include "engine/device/store.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/ads/no_ads/remove_ad_with_duration_manager.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/offers/daily_offer/daily_offer_utilities.h"
#include "game/offers/event_offer/event_offer_bundle.h"
#include "game/offers/event_offer/event_offer_utilities.h"
#include "game/offers/event_offer/state_event_offer.h"
#include "game/offers/piggy_bank/piggy_bank_controller.h"
#include "game/offers/shop/free_coin_packs.h"
#include "game/offers/shop/state_shop.h"
#include "game/offers/special_offer/special_offer_controller.h"
#include "game/offers/vip_subscription/button_vip_subscription.h"
#include "game/offers/vip_subscription/state_vip_subscription.h"
#include "game/offers/vip_subscription/vip_subscription_data.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/store/base_item.h"
#include "game/store/iap_button.h"
#include "game/store/iap_manager.h"
#include "game/store/package_values.h"
#include "game/store/restore_panel.h"
#include "services/service.h"
#include "tests/board/board_rig.h"
#include "tests/rig/remote_values.h"

using VormelLibs::IAPManager;

namespace {

class OffersTest : public BoardRig {
 protected:
  void StartAtLevel(int level) {
    StartGame(level);
    Run(1);   // the store answers
  }
};

}   // namespace

// Each product at each place: its goods once, at once or by a claim, and whoever sells no ads says where.
TEST_F(OffersTest, EveryProductGivesItsGoodsOnceHoweverLate) {
  const std::map<std::string, std::string> places = {{"RemoveAdsOffer", "Shop_special"},
                                                     {"RemoveAdsOfferDuo", "Shop_special_2"},
                                                     {"RemoveAdsOfferHome", "Home_special"},
                                                     {"RemoveAdsOfferPause", "Pause"},
                                                     {"RemoveAdsOfferMultiStar", "MultiStar"}};
  // Measures what one payment brings. Coins and hints are read and old service calls thrown away
  // before pay runs, then the difference is compared with the product's own reward lines. The
  // quantities of the booster lines are expected as hints. A product in places must be reported
  // once with its place, the others not at all.
  const auto expectGoods = [&](const std::string& product, const std::function<void()>& pay) {
    const int coins = GameData::GetCoin(), hints = BoosterTypeExtensions::GetTotal(BoosterType::Hint);
    Services::TakeCalls();
    pay();
    Run(1);
    int wantedCoins = 0, wantedHints = 0, reports = 0;
    for (const auto& line : *InAppPurchaseConfig::InAppPurchaseValueManager::GetRewardData2(product)) {
      if (line.RewardName == InAppPurchaseConfig::RewardType::Coin) wantedCoins += line.Quantity;
      if (line.RewardName == InAppPurchaseConfig::RewardType::Booster) wantedHints += line.Quantity;
    }
    EXPECT_EQ(GameData::GetCoin() - coins, wantedCoins) << product;
    EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint) - hints, wantedHints) << product;
    for (const Services::Call& call : Services::TakeCalls()) {
      const std::string text = Services::ToText(call);
      if (!Contains(text, "Firebase") || !Contains(text, "BUY_REMOVE_ADS")) continue;
      reports++;
      // The quotes belong to the search: without them "Shop_special" would also be found in
      // "Shop_special_2". The contains before it keeps at from throwing for a product that has no
      // place.
      EXPECT_TRUE(places.contains(product) && Contains(text, "\"" + places.at(product) + "\"")) << product << ": " << text;
    }
    EXPECT_EQ(reports, places.contains(product) ? 1 : 0) << product;
    StateManager::I()->ExitPopUpAll();
    Run(0.5);
  };
  std::vector<std::string> products;
  StartAtLevel(12);
  for (const auto& product : VormelLibs::IAPCatalog::Instance()->_products)
    if (IAPManager::I()->GivesSomething(product->storeId.GooglePlayStore) &&
        InAppPurchaseConfig::InAppPurchaseValueManager::GetRewardData2(product->productId))
      products.push_back(product->productId);
  // Without a lower bound an empty catalogue would let the loops below pass with nothing tested.
  ASSERT_GE(products.size(), 20u);
  for (const std::string& product : products) expectGoods(product, [&] { IAPManager::I()->BuyProduct(product); });

  // Half are confirmed after the overlay has gone, half after the next start.
  for (size_t i = 0; i < products.size(); i++) {
    // Odd products get an answer after 31 seconds, even ones a payment that comes later. Each
    // script is used up by the purchase right after it, so the next one can be set at once.
    const Services::Script late = i % 2 ? Services::Script{.delay = 31, .calls = 1} : Services::Script{.calls = 1, .values = {{"payment", "later"}}};
    Services::SetScript("Purchasing.InitiatePurchase", late);
    IAPManager::I()->BuyProduct(products[i]);
  }
  Run(33);
  Restart();
  StartAtLevel(12);
  Run(30);
  const auto records = IAPManager::I()->LoadTransactionHistory().records;
  EXPECT_EQ(records.size(), products.size());
  // All of them wait as records, so the same check runs again with a claim as the payment, and the
  // goods have to come from the claim.
  for (const auto& record : records)
    expectGoods(IAPManager::I()->GetProductNameByIdStore(record.productId),
                [&] { EXPECT_TRUE(IAPManager::I()->ClaimTransaction(record.transactionId)); });
  EXPECT_EQ(Store::GetInt("Special"), 1);
  ExpectLogged("Deferring to manual claim");
}

TEST_F(OffersTest, WhatWasBoughtForGoodComesBackBesideAPaymentThatWaits) {
  StartAtLevel(12);
  Services::SetScript("Purchasing.InitiatePurchase", {.calls = 1, .values = {{"payment", "later"}}});
  IAPManager::I()->BuyProduct("RemoveAds");
  Run(2);
  // Called for what it does and not for its answer: looking for earlier purchases must not count
  // one that is still unpaid.
  IAPManager::I()->AnyPurchased();
  EXPECT_FALSE(GameData::IsRemoveAds()) << "it isn't paid";
  Run(70);
  EXPECT_TRUE(GameData::IsRemoveAds());
  Services::SetScript("Purchasing.InitiatePurchase", {.calls = 1, .values = {{"payment", "later"}}});
  IAPManager::I()->BuyProduct("Pack 1");
  Run(2);
  GameData::DeleteRemoveAds();   // the game was installed anew
  // The earlier purchase has to be found again even though Pack 1 is still waiting to be paid.
  EXPECT_TRUE(IAPManager::I()->AnyPurchased());
  EXPECT_TRUE(GameData::IsRemoveAds());
}

// A new player's day without ads comes with the remote values: on a slow start his first win may show by then, and nothing else leads on.
TEST_F(OffersTest, ALifeWithoutAdsClosesNothingButTheShopThatSoldIt) {
  StartAtLevel(12);
  StateManager::I()->LoadPopup("Clear");
  Run(1);
  // Ads are switched off while another popup is up, and that popup has to stay. The shop closes
  // when it made the sale itself, which leaves Clear on top again.
  RemoveAdWithDurationManager::I()->RemoveAdWithDuration(1);
  Run(3);
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("Clear"));
  StateManager::I()->LoadPopup("Shop");
  Run(1);
  Find<StateShop>("Shop")->OnBoughtNoAds();
  Run(3);
  EXPECT_EQ(StateManager::I()->TopPopup()->Name(), "Clear");
}

TEST_F(OffersTest, ThePiggyBankIsBrokenOnce) {
  StartAtLevel(12);
  // The bank is filled from 5800 up to its limit, so the purchase pays exactly 6000 and then
  // removes the progress.
  PiggyBankController::SetPiggyBankProgress(5800);
  PiggyBankController::IncreaseProgress(PiggyBankController::INCREASE_VALUE);
  EXPECT_TRUE(PiggyBankController::IsFull());
  const int coins = GameData::GetCoin();
  IAPManager::I()->BuyProduct("PiggyBank");
  Run(4);
  EXPECT_EQ(GameData::GetCoin() - coins, 6000);
  EXPECT_FALSE(Store::Has("PiggyBankProgress"));
}

TEST_F(OffersTest, APiggyBankPaidLateIsNeverEmpty) {
  StartAtLevel(12);
  PiggyBankController::SetPiggyBankProgress(3500);
  Services::SetScript("Purchasing.InitiatePurchase", {.calls = 1, .values = {{"payment", "later"}}});
  IAPManager::I()->BuyProduct("PiggyBank");
  Run(70);
  // The 3500 were saved when the purchase began but are wiped before it is claimed. The claim then
  // pays 3000, the least amount at which the bank is on sale.
  PiggyBankController::Reset();   // the game was installed anew
  const auto records = IAPManager::I()->GetAllTransactions();
  ASSERT_EQ(records.size(), 1u);
  const int coins = GameData::GetCoin();
  EXPECT_TRUE(IAPManager::I()->ClaimTransaction(records[0].transactionId));
  Run(4);
  EXPECT_EQ(GameData::GetCoin() - coins, 3000) << "it is sold from there on";
}

TEST_F(OffersTest, ALostLevelSellsThePiggyBankOnce) {
  StartLevel(12);
  PiggyBankController::SetPiggyBankProgress(3500);
  PlayerDataManager::SetValue(PlayerDataEnum::FreeFirstTimeContinue, 3);
  StateManager::I()->LoadPopup("TimeUp");
  Run(1);
  const int coins = GameData::GetCoin();
  // Older calls are thrown away, so the places collected below come from this purchase alone. It
  // has to be reported as made at "Continue", not at "Home".
  Services::TakeCalls();
  Tap("TimeUp/OfferBanners/Scroll/Content/Banner_PiggyBanner(Clone)/Banner/PiggyBanner(Clone)/mainPanel/buttonActive");
  Run(1);
  Tap("StateShopNotifyPurchase/panelComplete/btnContinue/Button");
  Run(3);
  EXPECT_EQ(GameData::GetCoin() - coins, 3500);
  EXPECT_FALSE(Store::Has("PiggyBankProgress"));
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("TimeUp")) << "the player still has to decide";
  std::string places;
  for (const auto& call : Services::TakeCalls())
    if (const std::string text = Services::ToText(call); Contains(text, "PiggyLocation")) places += text;
  EXPECT_NE(places.find("\"Continue\""), std::string::npos) << places;
  EXPECT_EQ(places.find("\"Home\""), std::string::npos) << places;
}

TEST_F(OffersTest, APiggyBankPaidInTheMiddleOfALevelGivesItsCoins) {   // no banner is there to do it
  StartLevel(12);
  PiggyBankController::SetPiggyBankProgress(3500);
  const int coins = GameData::GetCoin();
  IAPManager::I()->BuyProduct("PiggyBank");
  Run(2);
  EXPECT_EQ(GameData::GetCoin() - coins, 3500);
  EXPECT_FALSE(Store::Has("PiggyBankProgress"));
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("StateShopNotifyPurchase"));
}

// In the pause, or when the store answers after the shop was closed.
TEST_F(OffersTest, WhatIsBoughtDuringALevelShowsOnItsButtons) {
  StartLevel(12);
  IAPManager::I()->BuyProduct("Master");
  Run(1);
  Tap("StateShopNotifyPurchase/panelComplete/btnContinue/Button");
  Run(1);
  // The level isn't loaded again after the purchase, so the counter on the button has to follow by
  // itself.
  EXPECT_EQ(Find<Text>("Game/Boosters/Hint/Quantity/Text")->GetText(), "9");
}

TEST_F(OffersTest, SavingsAreCountedInAndTheStarsFollow) {
  StartAtLevel(12);
  struct Case {
    int saved;
    double tap, end;   // seconds
    std::string first, last;
  };
  // A win adds 500 and the bank holds 6000. From 5800 the counter runs from 5500 to 6000, as it
  // starts 500 below the capped end and not at the saved value. From 500 it runs to 1000, and a
  // bank that was full before says FULL at both ends.
  for (const Case& c :
       {Case{5800, 0, 3.2, "5500", "6000"}, {5800, 1.6, 2.4, "5500", "6000"}, {6000, 0, 3.4, "FULL", "FULL"}, {500, 0, 3.2, "500", "1000"}}) {
    PiggyBankController::SetPiggyBankProgress(c.saved);
    PiggyBankController::SaveWin();
    StateManager::I()->LoadPopup("PiggyBankAnimation");
    const auto counter = Scene::TryFind("PiggyBankAnimation/Panel/CoinTextHolder/PiggyQuantity")->Get<Text>();
    EXPECT_EQ(counter->GetText(), c.first);
    // The new sum is stored before the counter has moved, so it doesn't depend on the animation
    // being watched to its end.
    EXPECT_EQ(PiggyBankController::GetPiggyBankProgress(), std::min(c.saved + 500, 6000));
    Run(c.tap);
    if (c.tap > 0) Tap("PiggyBankAnimation/Tap");
    // Stops a tenth of a second before the expected end, and the run below passes it by the same,
    // so the stars must come within that window. With a tap at 1.6 and the end at 2.4 this is 0.7
    // seconds.
    Run(c.end - c.tap - 0.1);
    EXPECT_EQ(counter->GetText(), c.last);
    EXPECT_FALSE(StateManager::I()->IsPopupShowing("StarMultiple"));
    Run(0.2);
    EXPECT_TRUE(StateManager::I()->IsPopupShowing("StarMultiple")) << c.saved << " " << c.tap;
    StateManager::I()->ExitPopUpAll();
    Run(1);
  }
}

// Paid days later, and claimed from the list of purchases: the goods come, and no other popup closes for them.
TEST_F(OffersTest, WhatIsPaidLaterSaysSoUntilItIsClaimed) {
  StartAtLevel(12);
  PiggyBankController::SetPiggyBankProgress(4000);
  const int coins = GameData::GetCoin();
  Services::SetScript("Purchasing.InitiatePurchase", {.values = {{"payment", "later"}}});
  for (const char* product : {"PiggyBank", "DailyOffer"}) IAPManager::I()->BuyProduct(product);
  Run(3);
  StateManager::I()->LoadPopup("PiggyBank");
  Run(1);
  EXPECT_EQ(Scene::TryFind("PiggyBank/Panel/IAPPiggyBank/Text")->Get<Text>()->GetText(), "Pending...");
  EXPECT_FALSE(Scene::TryFind("PiggyBank/Panel/IAPPiggyBank")->Get<Button>()->Interactable());
  StateManager::I()->ExitPopUp();
  Run(70);
  StateManager::I()->ExitPopUpAll();
  Run(1);
  StateManager::I()->LoadPopup("Shop");
  Run(1);
  for (const auto& record : IAPManager::I()->GetAllTransactions()) {
    EXPECT_TRUE(IAPManager::I()->ClaimTransaction(record.transactionId)) << record.productId;
    // A second claim of the same record must be refused, or the goods would come twice.
    EXPECT_FALSE(IAPManager::I()->ClaimTransaction(record.transactionId)) << record.productId;
    Run(1);
    // Takes away just the thanks; the shop beneath must still be open at the end.
    StateManager::I()->ExitPopUp();   // the thanks
    Run(3);
  }
  EXPECT_EQ(GameData::GetCoin() - coins, 4000 + 3000);
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("Shop"));
}

TEST_F(OffersTest, WhoCannotBuyIsToldWhy) {
  StartAtLevel(12);
  StateManager::I()->LoadPopup("DailyOffer");
  Run(1);
  Device::SetConnected(false);
  Services::TakeCalls();
  const auto button = Scene::TryFind("DailyOffer")->TryGetBelow<VormelLibs::IAPButton>();
  // Presses the button, gives the message half a second to come up and returns its text. The
  // message goes away by itself within the three seconds that the test waits before the next
  // press.
  const auto press = [&] {
    button->Button()->onClick.Raise();
    Run(0.5);
    EXPECT_TRUE(VormelLibs::RestorePanel::IsUp());
    return VormelLibs::RestorePanel::I()->GetNode()->TryGetBelow<Text>()->GetText();
  };
  EXPECT_EQ(press(), "NO INTERNET");
  Run(3);
  // Without a connection the purchase has to stop before it reaches the store, so no such call may
  // have been recorded since the list was emptied.
  for (const Services::Call& call : Services::TakeCalls()) EXPECT_FALSE(Contains(Services::ToText(call), "InitiatePurchase"));
  EXPECT_FALSE(VormelLibs::RestorePanel::IsUp());
  EXPECT_TRUE(button->Button()->Interactable());
  Device::SetConnected(true);
  Run(3);
  Services::SetScript("Purchasing.InitiatePurchase", {.failure = "declined", .calls = 1});
  EXPECT_EQ(press(), "PURCHASE FAILED");
}

TEST_F(OffersTest, FreeCoinsComeEverySixHoursAndVideosTenTimesADay) {
  StartAtLevel(12);
  Time::SetNow(*DateTime::ParseIso("2026-12-23T10:00:00"));
  const std::string free = "Shop/Scroll/Sections/PackFree", video = "Shop/Scroll/Sections/PackVideo";
  const auto isShown = [](const std::string& path) { return Scene::TryFind(path)->IsActive(); };
  const int coins = GameData::GetCoin();
  StateManager::I()->LoadPopup("Shop");
  Run(1);
  Tap(free + "/button");
  Tap(video + "/button");   // a finger that taps twice starts no film
  Run(1);
  EXPECT_EQ(GameData::GetCoin() - coins, 25);
  // Ten films, counted down from 10. The button may rest after a film, so the loop waits until it
  // can be pressed and then until the count has dropped, each for at most 60 seconds.
  for (int i = 10; i > 0; i--) {
    ASSERT_TRUE(isShown(video) && !isShown(free)) << i;
    EXPECT_EQ(Find<Text>(video + "/Left/Words/videoCoinCount")->GetText(), ToText(i));
    RunUntil([&] { return Find<Button>(video + "/button")->Interactable(); }, 60);
    Tap(video + "/button");
    RunUntil([&] { return FreeCoinVideoPack::GetAvailableCount() < i; }, 60);
    Run(1);
  }
  // One free pack and ten films at 25 coins each make 275.
  EXPECT_EQ(GameData::GetCoin() - coins, 11 * 25);
  EXPECT_EQ(Store::GetInt("VideoCoinCount"), 10);
  ASSERT_TRUE(isShown(free) && !isShown(video));
  // The free pack was taken at the start of the test, so 05:50 to 05:59 remain as long as the
  // films took less than ten minutes.
  EXPECT_TRUE(Find<Text>(free + "/button/Text")->GetText().starts_with("05:5"));
  // Six hours and ten seconds after 10:00, so a little later than the moment at which the free
  // pack is due again.
  Time::SetNow(*DateTime::ParseIso("2026-12-23T16:00:10"));
  Run(1);
  EXPECT_EQ(Find<Text>(free + "/button/Text")->GetText(), "GET");
  Time::SetNow(Time::Now().AddDays(1));
  // Ten were used the day before. The use must start a new count first and then take one, which
  // leaves 9 of 10.
  FreeCoinVideoPack::OnUse();
  EXPECT_EQ(FreeCoinVideoPack::GetAvailableCount(), 9) << "the first film of a new day";
}

TEST_F(OffersTest, ABoosterIsBoughtForCoins) {
  StartAtLevel(12);
  GameData::SetCoin(1400);
  StateManager::I()->LoadPopup(BoosterTypeExtensions::GetShopName(BoosterType::Undo));
  Run(1);
  // The first tap spends all 1400 coins. If the second one counted, it would find too few and lead
  // to the shop, but no popup may be left open.
  for (int i = 0; i < 2; i++) {   // a slow double tap
    Tap("ShopBooster/Panel/panelBuyBoosters/3/buttonBuyBooster");
    Run(i ? 1.5 : 0.3);
  }
  EXPECT_EQ(GameData::GetCoin(), 0);
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Undo), 15);
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
  StateManager::I()->LoadPopup(BoosterTypeExtensions::GetShopName(BoosterType::Undo));
  Run(1);
  Tap("ShopBooster/Panel/panelBuyBoosters/1/buttonBuyBooster");
  Run(1);
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("Shop")) << "too few coins lead to the shop";
}

// The stored numbers are read at each question, so the answers change without a new start. A lost
// level opens the special offer, and the offer to remove ads takes its turn once Special is set.
TEST_F(OffersTest, TheFirstLostLevelOpensTheSpecialOffer) {
  SpecialOfferController::I();
  EXPECT_FALSE(SpecialOfferController::I()->CanShowSpecial());
  Store::SetInt("TimeUpCount", 1);
  EXPECT_TRUE(SpecialOfferController::I()->CanShowSpecial());
  EXPECT_FALSE(SpecialOfferController::I()->ShouldShowRemoveAd());
  Store::SetInt("Special", 1);
  EXPECT_TRUE(SpecialOfferController::I()->ShouldShowRemoveAd());
}

TEST_F(OffersTest, TheDailyOfferRunsOnceADay) {
  using NewFeature::DailyOffer::DailyOfferConstant, NewFeature::DailyOffer::DailyOfferUtilities;
  using Reason = NewFeature::DailyOffer::DailyOfferAvailableReason;
  GameData::SetCurrentLevel(14);
  int days = 0;
  for (int day = 0; day < 100; day++) {
    Time::SetNow(Time::Now().AddDays(1));
    DailyOfferUtilities::Init();
    // Each new day gets its own duration. Days with one from 30 up to but not including 180 are
    // counted, and the wide tolerance accepts 65 to 95 of the 100.
    if (DailyOfferConstant::OfferDuration >= 30 && DailyOfferConstant::OfferDuration < 180) days++;
  }
  EXPECT_NEAR(days, 80, 15);
  // A fixed time of 90 minutes is set for the rest of the test, so that 91 minutes later the offer
  // has to be over.
  DailyOfferUtilities::SetAvailableTime(90);
  DailyOfferUtilities::Init();
  // The reason is a by-product of IsAvailable, so that has to be called first; reading the reason
  // alone could give an old one.
  const auto why = [] {
    DailyOfferUtilities::IsAvailable();
    return *DailyOfferUtilities::DailyOfferAvailableReason;
  };
  EXPECT_EQ(why(), Reason::NotEnoughLevel);
  Store::SetInt("Special", 1);
  EXPECT_EQ(why(), Reason::None) << "the starter pack unlocks it";
  DailyOfferUtilities::SetBuyToday();
  EXPECT_EQ(why(), Reason::Bought);
  DailyOfferUtilities::ResetBuyToday();
  Time::SetNow(Time::Now().AddMinutes(91));
  EXPECT_EQ(why(), Reason::TimeUp);
}

TEST_F(OffersTest, AVipGoesOnFiveTimesADayAndClaimsOnceAWeek) {
  StartAtLevel(40);
  EXPECT_EQ(VipSubscriptionUtilities::GetRemainingFreeContinue(), 0);
  IAPManager::I()->BuyProduct("vip_week");
  Run(3);
  ASSERT_TRUE(StateVipSubscription::IsSubscribed());
  EXPECT_FALSE(DelegateButtonManager::IsButtonActive("remove_ad")) << "ads are off already";
  for (int i = 0; i < 3; i++) VipSubscriptionUtilities::UseFreeContinue();
  EXPECT_EQ(VipSubscriptionUtilities::GetRemainingFreeContinue(), 5) << "the day's first question fills them up";
  VipSubscriptionUtilities::UseFreeContinue();
  EXPECT_EQ(VipSubscriptionUtilities::GetRemainingFreeContinue(), 4);
  Time::SetNow(Time::Now().AddDays(1));
  EXPECT_EQ(VipSubscriptionUtilities::GetRemainingFreeContinue(), 5);
  // Neither a gift that failed nor one of another kind may give boosters, so the magnet has no
  // time yet.
  ButtonVipSubscription::OnReceiveTeamOffer("VipSubscription", false);   // it couldn't be stored, and will be offered again
  ButtonVipSubscription::OnReceiveTeamOffer("MissionPass", true);
  EXPECT_FALSE(BoosterTypeExtensions::isUnlimitedTime(BoosterType::Magnet));
  ButtonVipSubscription::OnReceiveTeamOffer("VipSubscription", true);
  EXPECT_NEAR(BoosterTypeExtensions::GetRemainingTime(BoosterType::Magnet).TotalMinutes(), 15, 0.1);
  ASSERT_TRUE(VipSubscriptionData::Instance()->AbleToEarnRewards());
  VipSubscriptionManager::I()->CheckToSendRewards();
  EXPECT_NEAR(BoosterTypeExtensions::GetRemainingTime(BoosterType::ExtraBox).TotalMinutes(), 75, 0.1);
  EXPECT_FALSE(VipSubscriptionData::Instance()->AbleToEarnRewards());

  // The store tells of the same subscription after each start, with another receipt.
  for (const auto& [days, isVip, canClaim] : {std::tuple(0, true, false), {7, true, true}, {30, false, true}}) {
    // Restarted on the same day, the claim is spent. With seven days added it is due again, and
    // with 30 the subscription is over while AbleToEarnRewards stays true, so that answer alone
    // doesn't say that somebody is a subscriber.
    Restart();
    StartAtLevel(40);
    Time::SetNow(Time::Now().AddDays(days));
    EXPECT_EQ(StateVipSubscription::IsSubscribed(), isVip) << days;
    EXPECT_EQ(VipSubscriptionData::Instance()->AbleToEarnRewards(), canClaim) << days;
    EXPECT_EQ(VipSubscriptionUtilities::GetRemainingFreeContinue(), isVip ? 5 : 0) << days;
  }
}

TEST_F(OffersTest, AVipIsKnownAsSoonAsTheStoreAnswers) {   // the day's calendar opens before that
  StartAtLevel(40);
  IAPManager::I()->BuyProduct("vip_week");
  Run(3);
  Restart();
  // Set between the restart and the start, so that the store answers only after four seconds.
  // StartGame is used without the extra second of StartAtLevel, as the popup has to open before
  // the answer.
  Services::SetScript("Purchasing.Initialize", {.delay = 4});
  SetRemoteValue("magic-cauldron", "{}");   // else its button lies in the drawer
  StartGame(40);
  StateManager::I()->LoadPopup("DailyReward");
  Run(1);
  const auto claim = Scene::TryFind("DailyReward/Panel/PanelButtonClaimDailyReward/buttonClaimVip");
  EXPECT_FALSE(claim->IsActive());
  Run(4);
  // The popup was open all the time, so it has to react to the answer and not just look once when
  // it opens.
  EXPECT_TRUE(claim->IsActive());
  EXPECT_EQ(Scene::TryFind("Home/Panel/Top/Left")->TryFindBelow("ButtonVip(Clone)")->Find("Button/Text")->Get<Text>()->GetText(), "SUBSCRIBED");
}

TEST_F(OffersTest, AnEventRunsFromItsFirstDayUntilItsLastBegins) {
  using EventOffer::EventOfferUtilities;
  struct Case {
    const char *schedule, *date, *name;
  };
  // The first day counts from midnight, the last one is already outside. Days with and without a
  // leading zero are read, dates in the order of year, month and day are not.
  for (const Case& c : {Case{"10/24/2026,11/5/2026,Halloween2025", "2026-10-23T23:50:00", ""},
                        {"10/24/2026,11/5/2026,Halloween2025", "2026-10-24T00:00:00", "Halloween2025"},
                        {"10/24/2026,11/05/2026,Halloween2025", "2026-11-04T23:00:00", "Halloween2025"},
                        {"10/24/2026,11/5/2026,Halloween2025", "2026-11-05T00:01:00", ""},
                        {"2026-10-24,2026-11-05,Halloween2025", "2026-10-28T00:00:00", ""}}) {
    // An entry that can't be read stands first in each list and must not stop the search for the
    // next one.
    FirebaseRemoteConfigMgr::eventOffer = R"({"Events":["rubbish",")" + std::string(c.schedule) + R"("]})";
    Time::SetNow(*DateTime::ParseIso(c.date));
    EventOfferUtilities::FetchEvent();
    EXPECT_EQ(EventOfferUtilities::GetEventName(), c.name) << c.date;
    EXPECT_EQ(EventOfferConfig::GetConfig() != nullptr, *c.name != 0);
  }
}

TEST_F(OffersTest, AnEventCountsDownOverALevel) {
  StartAtLevel(12);
  FirebaseRemoteConfigMgr::eventOffer = R"({"Events":["10/1/2026,11/5/2026,BlackFriday2025"]})";
  DelegateButtonManager::CheckAvailable("event_offer");
  StateManager::I()->LoadState("Game");
  Run(1);
  // Read after home was left for the level, so the second reading shows whether the time is still
  // worked out there.
  const auto before = DelegateButtonManager::GetText("event_offer");
  Time::SetNow(Time::Now().AddDays(3));
  EXPECT_NE(DelegateButtonManager::GetText("event_offer"), before);
}

TEST_F(OffersTest, AnEventMaySellAFewPacksInAll) {
  StartAtLevel(12);
  FirebaseRemoteConfigMgr::eventOffer = R"({"Events":["10/1/2026,11/5/2026,BlackFriday2025"]})";
  EventOffer::EventOfferUtilities::FetchEvent();
  const std::string body = "StateEventOffer/Panel/Body/Panel/";
  // Each round buys one pack, so the label is read before the purchase. After the third the label,
  // the purchase button and the button at home are all gone.
  for (const char* left : {"3/3 Available", "2/3 Available", "1/3 Available"}) {
    StateManager::I()->LoadPopup("StateEventOffer");
    Run(2);
    EXPECT_EQ(Scene::TryFind(body + "Available/Text")->Get<Text>()->GetText(), left);
    Tap(body + "ListEventOfferPack/1/PurchaseButton");   // the first one again and again
    Run(3);
    StateManager::I()->ExitPopUpAll();
    Run(1);
  }
  StateManager::I()->LoadPopup("StateEventOffer");
  Run(2);
  EXPECT_FALSE(Scene::TryFind(body + "Available")->IsActive());
  EXPECT_FALSE(Scene::TryFind(body + "ListEventOfferPack/1/PurchaseButton")->IsActive());
  EXPECT_FALSE(DelegateButtonManager::IsButtonActive("event_offer"));
}

TEST_F(OffersTest, EndlessBoostersShareOneTime) {
  StartAtLevel(12);
  StateManager::I()->LoadPopup("StateSpecialOffer");
  Run(1);
  const auto row = Scene::TryFind("StateSpecialOffer/Panel/Frame/ItemList/Pre/Items");
  // 90 with true is a time in minutes, shown as +1h30m on the plate that the row shares; 3 without
  // it is a number, shown as x3 on the item itself.
  for (const auto& [line, plate, each] : {std::tuple("PreBooster,90,true", "+1h30m", ""), {"PreBooster,3", "", "x3"}}) {
    // Hidden items are included, since one that is hidden for the first line may be needed for the
    // second.
    for (const auto& item : row->AllBelow<Quinberry::Screen::Shop::BaseItem>(Node::Hidden::Included))
      item->UpdateUI(InAppPurchaseConfig::RewardData::Parse(line));
    const auto shown = [&](const char* text) { return row->Find(text)->IsActive() ? row->Find(text)->Get<Text>()->GetText() : ""; };
    EXPECT_EQ(shown("Time/Text"), plate);
    EXPECT_EQ(shown("2/Text"), each);
    EXPECT_EQ(row->Find("2/Endless")->IsActive(), *plate != 0);
  }
}

TEST_F(OffersTest, AnEventsPackCountsForTheEventAtWhichItWasBought) {
  using EventOffer::EventOfferUtilities;
  StartAtLevel(12);
  const std::string halloween = "10/1/2026,11/5/2026,Halloween2025", winter = "12/1/2026,1/6/2027,XMas2025";
  FirebaseRemoteConfigMgr::eventOffer = R"({"Events":[")" + halloween + R"(",")" + winter + R"("]})";
  EventOfferUtilities::FetchEvent();
  // Pack 0 is noted for Halloween before the clock moves to winter, and "Event Offer 01" is that
  // pack. The purchase has to be written under the noted event.
  EventOfferUtilities::RememberPurchase(0, halloween);   // pressed, and paid much later
  Time::SetNow(*DateTime::ParseIso("2026-12-24T10:00:00"));
  const int coins = GameData::GetCoin();
  IAPManager::I()->BuyProduct("Event Offer 01");
  Run(4);
  EXPECT_EQ(GameData::GetCoin() - coins, 1000);
  // The number of the bought pack is stored under the text of the event. The default is -1, as 0
  // is a real pack.
  EXPECT_EQ(Store::GetInt(halloween, -1), 0);
  EXPECT_EQ(EventOfferUtilities::GetBuyCount(halloween), 1);
  EXPECT_EQ(EventOfferUtilities::EventOfferIndex(), -1) << "winter's packs are all there";

  // The event ends while its popup is open: what it shows is still sold, and given.
  Time::SetNow(*DateTime::ParseIso("2027-01-05T23:59:50"));
  StateManager::I()->ExitPopUpAll();
  Run(1);
  StateManager::I()->LoadPopup("StateEventOffer");
  Run(1.5);
  // Twenty seconds later the event is over and GetEventData is empty, yet the open popup still
  // sells. The second 1000 coins count for winter.
  Time::SetNow(*DateTime::ParseIso("2027-01-06T00:00:10"));
  EXPECT_EQ(EventOfferUtilities::GetEventData(), "");
  Tap("StateEventOffer/Panel/Body/Panel/ListEventOfferPack/1/PurchaseButton");
  Run(4);
  EXPECT_EQ(GameData::GetCoin() - coins, 2000);
  EXPECT_EQ(EventOfferUtilities::GetBuyCount(winter), 1);

  // The text of an event is its key in the store, so a text that names another key must not be
  // written to.
  EventOffer::StateEventOffer::OnBoughtPack("level");   // from a saved game that somebody tampered with
  EXPECT_NE(Store::GetInt("level"), 3);

  // Begun on a device that was lost, or at an event that is gone since, and today none is known: it can be claimed when one is.
  for (const char* begun : {"", "10/1/2024,11/5/2024,Halloween1924"}) {
    SCOPED_TRACE(begun);
    // Pack 2 is noted without an event that is known today. The purchase can't be filled then and
    // stays as a record, and the claim works once winter is in the list, even though the clock is
    // already past its last day.
    EventOfferUtilities::RememberPurchase(2, begun);
    FirebaseRemoteConfigMgr::eventOffer = R"({"Events":[]})";
    EventOfferUtilities::FetchEvent();
    IAPManager::I()->BuyProduct("Event Offer 03");
    Run(4);
    const auto records = IAPManager::I()->GetAllTransactions();
    ASSERT_FALSE(records.empty());
    ExpectLogged("Nobody knows what pack 2 of the event holds");
    FirebaseRemoteConfigMgr::eventOffer = R"({"Events":[")" + winter + R"("]})";
    EventOfferUtilities::FetchEvent();
    EXPECT_TRUE(IAPManager::I()->ClaimTransaction(records[0].transactionId));
    Run(4);
  }
}

TEST_F(OffersTest, TheShopsCardLeadsToNoEventThatIsOver) {
  StartAtLevel(12);
  FirebaseRemoteConfigMgr::eventOffer = R"({"Events":["10/1/2026,11/5/2026,Halloween2025"]})";
  EventOffer::EventOfferUtilities::FetchEvent();
  StateManager::I()->LoadPopup("Shop");
  Run(1);
  StateManager::I()->StateShop->OnMoreClicked();
  const auto card = Scene::TryFind("Shop/Scroll/Sections/EventOffer");
  for (const bool isOver : {false, true}) {
    ASSERT_TRUE(card->IsActive());
    // The event ends while the shop is open. A click on the card must then open nothing, and the
    // card itself has to go.
    if (isOver) Time::SetNow(*DateTime::ParseIso("2026-11-05T00:00:10"));
    card->TryGetBelow<EventOffer::EventOfferBundleComponent>()->OnClicked();
    Run(2);
    EXPECT_EQ(StateManager::I()->IsPopupShowing("StateEventOffer"), !isOver);
    if (!isOver) StateManager::I()->ExitPopUp();
    Run(1);
  }
  EXPECT_FALSE(card->IsActive());
}

TEST_F(OffersTest, ASubscriptionBeginsWhenItIsPaidAndCanBeBoughtAgain) {
  StartAtLevel(40);
  Services::SetScript("Purchasing.InitiatePurchase", {.calls = 1, .values = {{"payment", "later"}}});
  IAPManager::I()->BuyProduct("vip_week");
  Run(1);
  struct Case {
    int days;
    double wait;   // seconds
    bool isVip, canBuy;
  };
  // Started again at once, the payment is still waiting: no subscriber, and no second purchase.
  // After 70 seconds it is paid, the next start still knows it, and 60 days later it has run out
  // and can be bought again.
  for (const Case& c : {Case{0, 2, false, false}, {0, 70, true, false}, {0, 2, true, false}, {60, 2, false, true}}) {
    Restart();
    Time::SetNow(Time::Now().AddDays(c.days));
    StartAtLevel(40);
    Run(c.wait);
    StateManager::I()->ExitPopUpAll();
    Run(1);
    StateManager::I()->LoadPopup("VipSubscription");
    EXPECT_EQ(StateVipSubscription::IsSubscribed(), c.isVip) << c.days << " " << c.wait;
    EXPECT_EQ(Scene::TryFind("VipSubscription/Panel/Calling/Button")->Get<Button>()->Interactable(), c.canBuy) << c.days << " " << c.wait;
  }
}
