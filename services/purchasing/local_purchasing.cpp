/*
 * Runs a whole practice shop: it offers the catalogue's products, sells them, hands them to the
 * game and answers a server's question about a receipt. A purchase goes from InitiatePurchase
 * through the sheet or a script to Sell, which enters it in the Ledger. Deliver then passes it to
 * ProcessPurchase, and Confirm marks it once the game has the goods. The Ledger is what outlasts a
 * restart; the offered products only carry the transaction and receipt that were marked last.
 */
#include "engine/device/device.h"
#include "engine/device/http.h"
#include "engine/scene/assets.h"
#include "services/purchasing/ledger.h"
#include "services/purchasing/payment_sheet.h"

namespace {

constexpr int64_t kUntilPaid = 60;   // seconds until a purchase that is paid later has been paid
constexpr int kRenewals = 2;         // so that a subscription's renewal and its end can both be seen

int64_t Seconds() { return Services::Now().UnixSeconds(); }

// A shop for practice. It asks the player with a sheet, or a test's script:
//   Purchasing.InitiatePurchase   failure with a PurchaseFailureReason as its code, cancelled, silent; done: paid, but the game doesn't
//                                 hear of it before its next start; values {"payment": "later"}
class LocalPurchasing : public Purchasing {
  Task<> Initialize(const List<PurchasedProduct::Definition>& registered, const std::string& accountId) override {
    // A copy, so that later changes to the caller's list don't alter what is offered.
    const auto products = registered.Copy();
    return Answer("Purchasing.Initialize", {{"count", products.Count()}, {"hasAccount", !accountId.empty()}}, [=, this] {
      offered = List<Shared<PurchasedProduct>>();
      // The products come before the sales, because TakeUp skips a sale whose product it can't
      // find.
      for (const auto& definition : products) offered.Add(Offer(definition));
      for (const Sale& sale : Ledger::All()) TakeUp(sale);
    });
  }

  List<Shared<PurchasedProduct>> Products() override { return offered; }

  static Shared<PurchasedProduct> Offer(const PurchasedProduct::Definition& definition) {
    const auto product = New<PurchasedProduct>();
    product->definition = definition;
    static Static<Value> shelf;
    // The catalogue is read for the first product and kept for the others.
    if (!*shelf) shelf = Json::Parse(Assets::ReadFile("IAPProductCatalog", {".json"}).value_or(""))["products"];
    product->availableToPurchase = false;
    for (const Value& row : shelf->Get<ValueList>()) {
      // A definition that no row matches stays unavailable and without a price. Nothing ends the
      // loop early, so the last of several matching rows counts.
      if (row["storeIDs"][1]["id"].Text() != definition.id) continue;
      const double price = row["price"].Number();
      // A price of 4.5 reads "$4.50".
      product->metadata = {.localizedPriceString = "$" + ToText(price, "0.00"),
                           .localizedTitle = row["title"].Text(),
                           .localizedDescription = row["title"].Text(),
                           .isoCurrencyCode = "USD",
                           .localizedPrice = price};
      product->availableToPurchase = true;
    }
    return product;
  }

  // ---------------------------------------------------------------- what was bought earlier
  void TakeUp(const Sale& sale) {
    const auto product = Find(sale.product);
    if (!product || sale.state == PurchaseState::Cancelled) return;
    const bool isOwned = product->definition.type != ProductType::Consumable;
    // A pending sale waits out the rest of its time. One that was paid but not confirmed is
    // delivered again, which is how a purchase with a lost answer reaches the game at its next
    // start.
    if (sale.state == PurchaseState::Pending)
      AwaitPayment(sale);
    else if (!sale.confirmed)
      Services::Later(0.1, [=, this] { Deliver(sale); });
    // A confirmed consumable is used up, so its product gets no receipt; open sales and lasting
    // goods do.
    if (!sale.confirmed || isOwned) Mark(*product, sale);
  }

  void AwaitPayment(const Sale& sale) {
    // Waits for what is left of the minute: for a sale at 1000 and a clock at 1045 that is 15
    // seconds, plus 0.1. If the time passed while the game was closed, only the 0.1 remains.
    Services::Later(static_cast<double>(std::max<int64_t>(sale.time + kUntilPaid - Seconds(), 0)) + 0.1, [this, paid = sale]() mutable {
      paid.state = PurchaseState::Purchased;
      Ledger::Update(paid);
      Deliver(paid);
    });
  }

  static void Mark(PurchasedProduct& product, const Sale& sale) {
    product.transactionID = sale.transaction;
    product.receipt = Ledger::ReceiptOf(sale, product.metadata.localizedTitle);
  }

  void Deliver(const Sale& sale) {
    const auto product = Find(sale.product);
    if (!product) return;
    // Marked before the handler runs, so that it finds the transaction and the receipt on the
    // product.
    Mark(*product, sale);
    // Without a handler, or with another result than Complete, the sale stays open until
    // ConfirmPendingPurchase is called, and Initialize delivers it again.
    if (ProcessPurchase && ProcessPurchase(*product) == Processing::Complete) Confirm(sale.transaction);
  }

  static void Confirm(const std::string& transaction) {
    for (Sale sale : Ledger::All()) {
      // A pending sale can't be confirmed before it is paid, and a second confirmation writes
      // nothing.
      if (sale.transaction != transaction || sale.confirmed || sale.state != PurchaseState::Purchased) continue;
      sale.confirmed = true;
      Ledger::Update(sale);
    }
  }

  void ConfirmPendingPurchase(const std::string& id) override {
    Services::Record("Purchasing.ConfirmPendingPurchase", {{"id", id}});
    // Confirms the transaction that was marked last on the product.
    if (const auto product = Find(id)) Confirm(product->transactionID);
  }

  // ---------------------------------------------------------------- buying
  void InitiatePurchase(const std::string& id) override {
    Services::Record("Purchasing.InitiatePurchase", {{"id", id}});
    const Services::Script script = Services::TakeScript("Purchasing.InitiatePurchase").value_or(Services::Script());
    // Neither a sale nor a refusal follows, so the game waits in vain.
    if (script.silent) return;
    Services::Later(script.delay, [=, this] {
      const auto product = Find(id);
      // The first reason that holds is the one told: the script's, then the network, then the
      // product.
      if (script.cancelled) return Refuse(id, PurchaseFailureReason::UserCancelled);
      if (!script.failure.empty()) return Refuse(id, static_cast<PurchaseFailureReason>(script.code));
      if (!Device::IsConnected()) return Refuse(id, PurchaseFailureReason::PurchasingUnavailable);
      if (!product) return Refuse(id, PurchaseFailureReason::ProductUnavailable);
      if (const auto before = Ledger::Latest(id)) {
        // An unfinished sale blocks the next one of the same product, even of a consumable, until
        // the game has confirmed it.
        if (before->state == PurchaseState::Pending || (before->state == PurchaseState::Purchased && !before->confirmed))
          return Refuse(id, PurchaseFailureReason::ExistingPurchasePending);
        // A subscription is owned until it expires. A consumable's expires stays 0, so it can be
        // bought again once it is confirmed.
        const bool isOwned = product->definition.type == ProductType::NonConsumable || before->expires > Seconds();
        if (isOwned && before->state == PurchaseState::Purchased) return Refuse(id, PurchaseFailureReason::DuplicateTransaction);
      }
      // Without a player the script chooses the payment, and its done becomes isAnswerLost in
      // Sell.
      if (!Services::IsAttended()) return Sell(product, script.values["payment"].Text() == "later" ? Payment::Later : Payment::Now, script.done);
      AskForPayment(*product, [=, this](Payment payment) { Sell(product, payment, false); });
    });
  }

  void Sell(const Shared<PurchasedProduct>& product, Payment payment, bool isAnswerLost) {
    const std::string& id = product->definition.id;
    if (payment == Payment::Never) return Refuse(id, PurchaseFailureReason::UserCancelled);
    Sale sale{.product = id, .state = payment == Payment::Later ? PurchaseState::Pending : PurchaseState::Purchased, .time = Seconds()};
    if (product->definition.type == ProductType::Subscription) {
      // Needs the sale's time, which is set above; expires is still 0 here, so the first period
      // starts at the purchase.
      sale.expires = PeriodFrom(sale);
      sale.renewals = kRenewals;
    }
    // The sale that comes back has the transaction and the token, without which Mark and a later
    // Update would have nothing to go by.
    sale = Ledger::Add(sale);
    // The sale is on the books, but the game hears nothing until TakeUp finds it at the next
    // Initialize.
    if (isAnswerLost) return;
    if (payment == Payment::Now) return Deliver(sale);
    // The game can see the receipt of a pending purchase already; the goods come only after
    // AwaitPayment.
    Mark(*product, sale);
    AwaitPayment(sale);
  }

  void Refuse(const std::string& id, PurchaseFailureReason reason) {
    PurchasedProduct product;
    // Filled as a copy, so the offered product stays as it is. For an unknown id the handler still
    // gets a product that names it.
    if (const auto known = Find(id)) product = *known;
    product.definition.id = product.definition.storeSpecificId = id;
    if (OnPurchaseFailed) OnPurchaseFailed(product, reason);
  }

  PurchaseState GetPurchaseState(const std::string& id) override {
    const auto sale = Ledger::Latest(id);
    // A product that was never bought also counts as Cancelled.
    return sale ? sale->state : PurchaseState::Cancelled;
  }

  // ---------------------------------------------------------------- subscriptions
  static int64_t PeriodFrom(const Sale& sale) {
    // A renewal starts where the last period ended, however late it is worked out, so no gap
    // arises.
    const DateTime start = DateTime::FromUnix(std::max(sale.time, sale.expires));
    // The product's id decides the length; with neither word in it a period is 7 days, so a
    // purchase at 1000000 expires at 1604800.
    const bool month = Contains(sale.product, "month"), year = Contains(sale.product, "year");
    return (month ? start.AddMonths(1) : year ? start.AddYears(1) : start.AddDays(7)).UnixSeconds();
  }

  SubscriptionInfo GetSubscriptionInfo(const std::string& id) override {
    auto sale = Ledger::Latest(id);
    if (!sale) throw std::runtime_error("there is no receipt for this subscription");
    // Renewals are caught up only when someone asks. A weekly subscription bought on day 0 and
    // asked about on day 15 goes round twice: it then runs from day 14 to day 21 with no renewals
    // left, and so reads as cancelled though it hasn't expired.
    while (sale->expires <= Seconds() && sale->renewals > 0) {
      sale->time = sale->expires;
      sale->expires = PeriodFrom(*sale);
      sale->renewals--;
      // Kept at each step, so the next question goes on from here.
      Ledger::Update(*sale);
    }
    return {.productId = id,
            .purchaseDate = DateTime::FromUnix(sale->time),
            .expireDate = DateTime::FromUnix(sale->expires),
            .isCancelled = sale->renewals == 0,
            .isAutoRenewing = sale->renewals > 0};
  }

  Task<> RestoreTransactions() override {
    return Answer("Purchasing.RestoreTransactions", {}, [this] {
      // Goes from the oldest sale to the newest, so a product ends up with its latest receipt.
      // Confirmed sales are delivered too, so the game's handler must cope with a transaction that
      // it has seen before.
      for (const Sale& sale : Ledger::All())
        if (const auto product = Find(sale.product); product && product->definition.type != ProductType::Consumable) Deliver(sale);
    });
  }

  List<Shared<PurchasedProduct>> offered;
};
SERVICE(Purchasing, LocalPurchasing, "local")

// ---------------------------------------------------------------- the makers' server, which asks the store about a receipt

HttpAnswer Verify(const HttpMessage& message) {
  if (!Device::IsConnected()) return {.error = "offline"};
  const auto header = [&](std::string_view name) {
    // HTTP header names don't depend on case. A missing header gives an empty text, which fails
    // the checks below.
    for (const auto& [key, value] : message.headers)
      if (EqualsIgnoringCase(key, name)) return value;
    return std::string();
  };
  if (message.method != "POST" || !message.address.ends_with("/api/analytics/verify/in-app-purchase")) return {.status = 404};
  if (header("Authorization").size() <= std::string("Bearer ").size() || header("project_id") != "quinberry-game") return {.status = 401};
  const Value request = Json::Parse(message.body);
  for (const Sale& sale : Ledger::All()) {
    // Token and product must belong to the same sale; a token sent with another product's id ends
    // in the 404 below.
    if (sale.token != request["receipt"].Text() || sale.product != request["productId"].Text()) continue;
    // Both of the last states follow from confirmed, so a lasting product that the game has
    // confirmed reports 1 as consumed, too.
    const ValueMap data = {{"purchaseState", static_cast<int>(sale.state)},
                           {"consumptionState", sale.confirmed ? 1 : 0},
                           {"acknowledgementState", sale.confirmed ? 1 : 0}};
    return {.status = 200, .body = Json::Write(ValueMap{{"data", data}})};
  }
  return {.status = 404};
}
const HttpHost verification("purchases.quinberry.local", &Verify);

}   // namespace
