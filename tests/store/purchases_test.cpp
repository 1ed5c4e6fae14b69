/*
 * Checks that a paid purchase gives its goods exactly once, whether the answer comes at once,
 * late, after a restart or after a fault, and that subscriptions, package contents and the waiting
 * overlay follow their own rules. A test opens the shop, scripts how the purchasing service will
 * answer, buys, and lets time pass with Run. It then compares the coins in GameData with the
 * shop's transaction history and, where needed, the service's Ledger. Restart ends the running
 * shop, so a test must open it again before it goes on.
 */
#include "engine/device/store.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/core/update_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/player/game_data.h"
#include "game/store/iap_button.h"
#include "game/store/iap_manager.h"
#include "game/store/iap_subscription.h"
#include "game/store/late_purchases/pending_transaction_item.h"
#include "game/store/package_values.h"
#include "game/store/purchased_spend_history.h"
#include "game/store/restore_panel.h"
#include "services/purchasing/ledger.h"
#include "tests/rig/rig.h"

using namespace VormelLibs;

namespace {

const std::string kPack = "and.vormel.quinberryapp.coins1";

class PurchasesTest : public Rig {
 public:
  Ref<IAPManager> Open() {   // as the main scene does; the pack gives 500 coins
    const Ref<IAPManager> shop = Node::Make("Shop")->Add<IAPManager>();
    shop->SetIAPAction("Pack 1", [] { GameData::IncreaseCoin(500, ""); });
    shop->SetIAPAction("Master", [this] { masters++; });
    IAPManager::OnPurchaseSuccess->Add([this](const Shared<Product>& product) { reported += product->productId + ";"; });
    return shop;
  }
  // Half a second is enough for the purchasing service to answer. A purchase tried before that is
  // refused, as ARefusalLeavesNothingBehind shows.
  Ref<IAPManager> OpenAndWait() {
    const auto shop = Open();
    Run(0.5);
    return shop;
  }
  // Loads the history anew on each call and returns its own list, so a check sees what the last
  // step left, and a loop over the list can claim without disturbing itself.
  static std::vector<TransactionRecord> History() { return IAPManager::I()->LoadTransactionHistory().records; }

  int masters = 0;
  std::string reported;
};

}   // namespace

TEST_F(PurchasesTest, APurchaseGivesItsGoodsAtOnce) {
  const auto shop = OpenAndWait();
  EXPECT_EQ(shop->GetPrice("Pack 1", "?"), "$0.99");
  shop->BuyProduct("Pack 1");
  Run(1);
  EXPECT_EQ(GameData::GetCoin(), 500);
  EXPECT_EQ(reported, "Pack 1;");
  const std::string transaction = Ledger::Latest(kPack)->transaction;
  EXPECT_EQ(Store::GetText("IAP_Success_" + transaction), "1");
  EXPECT_EQ(Store::GetText("IAP_Processed"), "{\"Ids\":[\"" + transaction + "\"]}");
  EXPECT_FALSE(Store::Has("IAP_Pending_" + kPack));
  EXPECT_TRUE(History().empty());
  EXPECT_TRUE(Ledger::Latest(kPack)->confirmed);
  // What marks a purchase as done belongs to the transaction, not the product, so buying the same
  // pack again pays again: 500 + 500 = 1000.
  shop->BuyProduct("Pack 1");
  Run(1);
  EXPECT_EQ(GameData::GetCoin(), 1000);
}

TEST_F(PurchasesTest, WhatComesLateWaitsForItsPlayer) {
  const auto shop = OpenAndWait();
  // An answer after 31 seconds counts as late: the payment is recorded, but no coins move until
  // the player claims them.
  Services::SetScript("Purchasing.InitiatePurchase", {.delay = 31});
  shop->BuyProduct("Pack 1");
  Run(32);
  EXPECT_EQ(GameData::GetCoin(), 0);
  ASSERT_EQ(History().size(), 1u);
  const TransactionRecord record = History()[0];
  EXPECT_EQ(record.purchaseState, TransactionRecord::kPurchased);
  EXPECT_FALSE(record.claimed);
  EXPECT_TRUE(Store::GetText("IAP_TransactionHistory").starts_with(R"({"records":[{"productId":")" + kPack + R"(","transactionId":)"));
  EXPECT_EQ(PendingTransactionItem::ExtractNameFromReceipt(record.receipt), "500 Coins");
  EXPECT_TRUE(shop->ClaimTransaction(record.transactionId));
  // A second claim of the same id is refused, which keeps the balance at 500 instead of 1000.
  EXPECT_FALSE(shop->ClaimTransaction(record.transactionId));
  Run(3);
  EXPECT_EQ(GameData::GetCoin(), 500);
  EXPECT_EQ(reported, "Pack 1;");
  ExpectLogged("Deferring to manual claim");
}

TEST_F(PurchasesTest, APaymentThatIsDueSurvivesARestart) {
  OpenAndWait();
  Services::SetScript("Purchasing.InitiatePurchase", {.calls = 1, .values = {{"payment", "later"}}});
  IAPManager::I()->BuyProduct("Pack 1");
  Run(3);
  ASSERT_EQ(History().size(), 1u);
  EXPECT_EQ(History()[0].purchaseState, TransactionRecord::kPending);
  IAPManager::State state = IAPManager::State::Normal;
  EXPECT_TRUE(IAPManager::TryGetPendingState("Pack 1", state));
  EXPECT_EQ(state, IAPManager::State::Pending);
  Restart();
  OpenAndWait();
  EXPECT_EQ(History()[0].purchaseState, TransactionRecord::kPending);
  // The payment that was due goes through within this minute. Even then the coins stay at 0 until
  // the claim.
  Run(61);
  EXPECT_EQ(History()[0].purchaseState, TransactionRecord::kPurchased) << "it was paid, and waits for the claim";
  EXPECT_EQ(GameData::GetCoin(), 0);
  EXPECT_TRUE(IAPManager::I()->ClaimTransaction(History()[0].transactionId));
  EXPECT_EQ(GameData::GetCoin(), 500);
}

TEST_F(PurchasesTest, ARefusalLeavesNothingBehind) {
  const auto button = Node::Make("Buy")->Add<Button>();
  const auto buy = button->GetNode()->Add<IAPButton>();
  buy->Id = "Pack 1";
  buy->useCustomAction = true;
  int custom = 0;
  buy->customAction.Add([&] { custom++; });
  // The service answers after 0.3 seconds and two frames last about 0.03, so the first click comes
  // too early. It must leave neither a pending state nor a locked button.
  Services::SetScript("Purchasing.Initialize", {.delay = 0.3, .calls = 1});
  const auto shop = Open();
  Frames(2);   // the store has not answered yet
  button->onClick.Raise();
  IAPManager::State state;
  EXPECT_FALSE(IAPManager::TryGetPendingState("Pack 1", state));
  EXPECT_TRUE(button->Interactable());
  Run(0.5);
  // Buying another product shows whether the refused click left its custom action behind, which
  // would then run here.
  shop->BuyProduct("Master");
  Run(1);
  EXPECT_EQ(masters, 1);
  EXPECT_EQ(custom, 0) << "the refused purchase must not be paid by the next one";

  // With calls = 1 the script holds for one purchase, so this click is cancelled and the next one
  // succeeds.
  Services::SetScript("Purchasing.InitiatePurchase", {.cancelled = true, .calls = 1});
  button->onClick.Raise();
  EXPECT_FALSE(button->Interactable());
  Run(1);
  EXPECT_TRUE(button->Interactable());
  EXPECT_EQ(History().at(0).purchaseState, TransactionRecord::kFailed);
  EXPECT_TRUE(TransactionRecord::IsFailedId(History().at(0).transactionId));
  button->onClick.Raise();
  Run(1);
  EXPECT_EQ(custom, 1);

  Services::SetScript("Purchasing.InitiatePurchase", {.silent = true, .calls = 1});
  button->onClick.Raise();
  // No answer comes at all. The button is still locked after 50 seconds and free after 62, so the
  // time limit lies between the two.
  Run(50);
  EXPECT_FALSE(button->Interactable()) << "the player may take his time";
  Run(12);
  EXPECT_TRUE(button->Interactable()) << "the answer got lost";
}

// A cancelled purchase must not take the earlier one along that was paid and waits for its claim.
TEST_F(PurchasesTest, ACancelledPurchaseLeavesThePaidOneAlone) {
  OpenAndWait();
  Services::SetScript("Purchasing.InitiatePurchase", {.delay = 31, .calls = 1});
  IAPManager::I()->BuyProduct("Pack 1");
  Run(35);
  ASSERT_EQ(History().size(), 1u);
  EXPECT_EQ(History()[0].purchaseState, TransactionRecord::kPurchased);
  const std::string transaction = History()[0].transactionId;
  // This is the same product as the waiting payment, so the cancellation must touch its own record
  // and not whatever the product has in the history.
  Services::SetScript("Purchasing.InitiatePurchase", {.cancelled = true, .calls = 1});
  IAPManager::I()->BuyProduct("Pack 1");
  Run(3);
  EXPECT_TRUE(IAPManager::I()->GetTransactionById(transaction)) << "gone";
  EXPECT_EQ(IAPManager::I()->GetTransactionById(transaction)->purchaseState, TransactionRecord::kPurchased);
  // Saving first puts the paid record on the disk. Without it, Kill could lose the record and the
  // claim after the restart would have nothing to find.
  Store::Save();
  Store::Kill();
  Restart();
  OpenAndWait();
  Run(70);
  EXPECT_TRUE(IAPManager::I()->ClaimTransaction(transaction));
  EXPECT_EQ(GameData::GetCoin(), 500);
}

// A fault in what gives the goods must cost the player nothing: neither half of them, nor the claim.
TEST_F(PurchasesTest, GoodsThatFailToComeCanBeClaimed) {
  const auto shop = OpenAndWait();
  bool isBroken = true;
  std::string granted;
  // This action joins the one from Open instead of replacing it: it gives no coins itself, yet 500
  // arrive once it stops throwing. As long as it throws, the balance must stay at 0, so nothing
  // the other action gave may remain.
  shop->SetIAPAction("Pack 1", [&] {
    granted = IAPManager::GrantedNow();
    if (isBroken) throw std::runtime_error("a fault in the goods");
  });
  shop->BuyProduct("Pack 1");
  Run(1);
  EXPECT_EQ(GameData::GetCoin(), 0);
  ASSERT_EQ(History().size(), 1u);
  const std::string transaction = History()[0].transactionId;
  EXPECT_EQ(granted, transaction);
  EXPECT_EQ(reported, "");
  // A claim that meets the same fault returns false and leaves the transaction open for another
  // try.
  EXPECT_FALSE(shop->ClaimTransaction(transaction));
  isBroken = false;
  EXPECT_TRUE(shop->ClaimTransaction(transaction));
  EXPECT_FALSE(shop->ClaimTransaction(transaction));
  EXPECT_EQ(GameData::GetCoin(), 500);
  ExpectLogged("a fault in the goods");
  ExpectLogged("a fault in the goods");
}

// Whatever answer is lost and wherever the app is killed: each payment gives its goods once, at once or by a claim.
TEST_F(PurchasesTest, PaidOnceGivenOnce) {
  Random chance(7);
  const auto oneOf = [&](int count) { return chance.Range(0, count); };
  int paid = 0;
  for (int round = 0; round < 150; round++) {
    Open();
    // The wait is at most 0.4 seconds, so a purchase may also be tried before the shop is ready.
    Run(0.05 * oneOf(8));
    for (int steps = oneOf(4); steps > 0; steps--) {
      switch (oneOf(4)) {
        case 0: Services::SetScript("Purchasing.InitiatePurchase", {.done = true, .calls = 1}); break;
        case 1: Services::SetScript("Purchasing.InitiatePurchase", {.calls = 1, .values = {{"payment", "later"}}}); break;
        case 2: Services::SetScript("Purchasing.InitiatePurchase", {.delay = 31, .calls = 1}); break;
        default: break;
      }
      if (oneOf(3)) IAPManager::I()->BuyProduct("Pack 1");
      // 35 seconds outlast the answer that takes 31. The short wait leaves a purchase unfinished
      // when the next step or the restart comes.
      Run(oneOf(2) ? 0.02 * oneOf(6) : 35);
      for (const TransactionRecord& record : History())
        if (oneOf(2)) IAPManager::I()->ClaimTransaction(record.transactionId);
    }
    if (oneOf(2)) Store::Kill();   // in the middle of a frame: what is not on the disk never gets there
    Restart();
  }
  // The last shop gets time for payments that are still due, so that the claims below can reach
  // them.
  Open();
  Run(70);
  for (int i = 0; i < 3; i++) {
    for (const TransactionRecord& record : History()) IAPManager::I()->ClaimTransaction(record.transactionId);
    Run(1);
  }
  // The ledger knows what was paid, independently of the shop's own records: 60 paid sales must
  // make 30000 coins. The lower bound keeps the equality from passing on a run with hardly any
  // sales.
  for (const Sale& sale : Ledger::All()) paid += sale.state == PurchaseState::Purchased;
  EXPECT_GT(paid, 50);
  EXPECT_EQ(GameData::GetCoin(), 500 * paid);
}

// ---------------------------------------------------------------- the subscription

TEST_F(PurchasesTest, ASubscriptionRenewsAndEnds) {
  const auto shop = OpenAndWait();
  int live = 0;
  IAPSubscription::OnPurchaseSubscription->Add([&] { live++; });
  const std::string week = IAPConstant::KeySubscription1Week();
  shop->SetIAPAction("vip_week", [&] { IAPSubscription::SetNewSubscriptionEndDate(week); });
  EXPECT_FALSE(IAPSubscription::Verify());
  shop->BuyProduct("vip_week");
  Run(1);
  EXPECT_EQ(live, 1);
  EXPECT_TRUE(IAPSubscription::Verify());
  EXPECT_NEAR(IAPSubscription::GetRemainingTime("1Week").TotalDays(), 7, 0.01);
  // Each step goes past the end of a week, so the first two calls must find a renewal: live on
  // days 7.5 and 15, over on day 22.5. No time runs in between, so Verify itself has to bring the
  // state up to date.
  for (const bool isLive : {true, true, false}) {
    Time::SetNow(Time::Now().AddDays(7.5));
    EXPECT_EQ(IAPSubscription::Verify(), isLive);
  }
  EXPECT_FALSE(Store::Has("1Week"));
  EXPECT_TRUE(IAPSubscription::IsSubscriptionExpired());
}

TEST_F(PurchasesTest, ASubscriptionThatWasPaidSlowlyNeedsNoClaim) {
  const auto shop = OpenAndWait();
  int given = 0;
  shop->SetIAPAction("vip_week", [&] { given++; });
  // The same delay makes a pack of coins wait for a claim, but a subscription is given as soon as
  // the answer comes.
  Services::SetScript("Purchasing.InitiatePurchase", {.delay = 31});
  shop->BuyProduct("vip_week");
  Run(32);
  EXPECT_EQ(given, 1);
  EXPECT_TRUE(History().empty());
}

// ---------------------------------------------------------------- what packages hold

TEST_F(PurchasesTest, PackagesBecomeRewards) {
  using namespace InAppPurchaseConfig;
  const auto texts = [](const std::string& product) {
    std::vector<std::string> all;
    if (const auto rewards = InAppPurchaseValueManager::GetRewardData(product))
      for (const auto& reward : rewards) all.push_back(reward.ToString());
    return Join(all, " ");
  };
  const auto remote = New<ProductValueList>();
  // One entry can become several rewards: "PreBooster,3" turns into three of 3 each. "Coin"
  // without an amount gives no reward and is logged, while the entries after it still count.
  ASSERT_TRUE(FromJson(R"({"ProductValues":[{"ProductId":"x","RewardList":{"Rewards":["Coin,500","Coin","Booster,2,true","DoubleCollect,30"]}},
                                            {"ProductId":"y","RewardList":{"Rewards":["PreBooster,3"]}}]})",
                       *remote));
  InAppPurchaseRemoteConfigManager::ProductValueList = remote;
  EXPECT_EQ(texts("x"), "C,500 ,2 ,2 UTime,2 STime,2");
  EXPECT_EQ(texts("y"), "M,3 E,3 B,3");
  EXPECT_EQ(texts("Pack 2"), "C,1000");
  EXPECT_EQ(texts("unknown"), "");
  ExpectLogged("Not enough data");

  Open();
  EXPECT_EQ(InAppPurchaseRemoteConfigManager::GetAudience()->AudienceType, "NonPurchaser");
  PurchasedSpendHistory::AddData({"and.vormel.quinberryapp.beginner.special", 1.99f, "USD"});
  EXPECT_EQ(InAppPurchaseRemoteConfigManager::GetAudience()->Default.front(), "legendary");
}

// ---------------------------------------------------------------- the overlay

TEST_F(PurchasesTest, TheOverlayNeverStaysForGood) {
  const auto panel = Node::Make("RestorePanel")->Add<RestorePanel>();
  UpdateManager::I()->RegisterUpdateInterval(ScreenEnum::Global, UpdateInterval(0.5f));
  UpdateManager::I()->Run(ScreenEnum::Global);
  EXPECT_FALSE(panel->IsActive());
  RestorePanel::Show("LOADING");
  // Nothing hides this overlay, so it must give up by itself: it is still up after 5.4 seconds and
  // gone after 7.2.
  Run(5.4);
  EXPECT_TRUE(RestorePanel::IsStarted());
  Run(1.8);
  EXPECT_FALSE(panel->IsActive());

  RestorePanel::Show("one");
  RestorePanel::Hide("NO INTERNET");
  RestorePanel::Show("two");   // the first one's end hides it, as before, and it is over then
  Run(1.3);
  EXPECT_FALSE(panel->IsActive());
  EXPECT_FALSE(RestorePanel::IsStarted());

  // With no overlay open, the answer brings up the panel itself and takes it down again within two
  // seconds.
  IAPSubscription::OnTransactionsRestored(true, "");   // long after the overlay went
  Run(0.5);
  EXPECT_TRUE(panel->IsActive());
  Run(1.5);
  EXPECT_FALSE(panel->IsActive());
}
