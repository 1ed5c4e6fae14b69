/*
 * Takes a purchase from the button to its goods, or to a record that can be claimed later.
 * BuyProductID notes the start time by store id and asks the store; the store's answer enters at
 * ProcessPurchase, which sends it to Forget, OnProcessPurchasePassed or Defer, or at
 * OnPurchaseFailed. The returned Processing value matters as much as the work done: Complete lets
 * the store close the purchase, Pending makes it bring the purchase again. So every path that
 * gives or records something saves first and confirms afterwards. Start times and UI callbacks are
 * kept by store id, while the marks that goods were given are kept by transaction id.
 */
#include "engine/base/codec.h"
#include "engine/device/device.h"
#include "engine/device/store.h"
#include "engine/time/time.h"
#include "game/core/main_thread_dispatcher.h"
#include "game/online/cloud_save/bought_goods.h"
#include "game/online/screens/social_login_button_manager.h"
#include "game/store/iap_manager.h"
#include "game/store/iap_message.h"

// One purchase, from the button to its goods.

namespace VormelLibs {

namespace {

constexpr const char* PROCESSED_KEY = "IAP_Processed";
// In real seconds, and the limit itself still counts: an answer after 30.0 s is in time, one after
// 30.5 s is late unless ProcessPurchase finds another reason to grant it.
constexpr double PURCHASE_IMMEDIATE_WINDOW = 30;

// These keys stay in the players' saves. With another prefix, WasGranted would no longer recognise
// earlier transactions, and one that the store brings again would be given twice.
std::string SuccessKey(const std::string& transactionId) { return "IAP_Success_" + transactionId; }
int64_t UnixNow() { return Time::UtcNow().UnixSeconds(); }

// The stored form of _processedTransactionIds: a set in memory, a plain list in the JSON text.
struct ProcessedTransactions {
  std::vector<std::string> Ids;
  RECORD(ProcessedTransactions)
};
DESCRIBE(ProcessedTransactions, FIELDS(Ids))

}   // namespace

// ---------------------------------------------------------------- asking for it

void IAPManager::SetUICallback(const std::string& catalogId, Action<> callback) {
  // Kept under the store id because the store's answers carry that one and not the catalogue's. A
  // second call for the same product replaces the first callback.
  if (const auto shop = I()) (*UICallback)[shop->StoreIdOf(catalogId)] = std::move(callback);
}

// An id that the catalogue hasn't got does nothing at all: no message and no signal.
void IAPManager::BuyProduct(const std::string& catalogId) {
  for (const auto& product : Products())
    if (product->productId == catalogId) BuyProductID(product->storeId.GooglePlayStore);
}

void IAPManager::BuyProductID(const std::string& storeId) {
  IAPUtilities::DebugLog("BuyProductID: " + storeId);
  // The flag is shared by all products, so it is cleared before the checks: a refused attempt must
  // not leave an earlier one's flag standing.
  shouldTrackIAP = false;
  if (!IsInitialized()) {
    IAPUtilities::DebugLog("BuyProductID FAIL. Not initialized.");
    Refuse(storeId);
    onStartPurchase->Raise(IAPMessage::START_BUY);
    return onPurchaseFail->Raise(IAPMessage::FAIL_PURCHASE);
  }
  const auto product = GetProduct(storeId);
  Log::Info("AVAILABLE: " + ToText(product && product->availableToPurchase));
  if (!product || !product->availableToPurchase) {
    IAPUtilities::DebugLog("BuyProductID: FAIL. Not purchasing product, either is not found or is not available for purchase");
    return Refuse(storeId);
  }
  shouldTrackIAP = true;
  IAPUtilities::DebugLog("Purchasing product asychronously: '" + product->definition.id + "'");
  onStartPurchase->Raise(IAPMessage::START_BUY);
  // This must come before InitiatePurchase. If the answer arrived with no start time,
  // ProcessPurchase would take it for a purchase of an earlier run and, in most cases, defer it.
  _purchaseStartTimes[storeId] = Time::Real();
  Service<Purchasing>().InitiatePurchase(storeId);
  StartRoutine(PollAndSavePendingProduct(storeId, 60, 1));
}

// Nothing was started, so the button must work again, unless an earlier purchase of the product still waits.
void IAPManager::Refuse(const std::string& storeId) {
  // A callback left here would be run by a later purchase of the same product that never asked for
  // it.
  UICallback->erase(storeId);
  const std::string catalogId = GetProductNameByIdStore(storeId);
  RemovePendingState(catalogId);
  // The map is brought up to date before it is asked. An entry that is there afterwards belongs to
  // a purchase that still waits, and then the state is left alone.
  UpdatePendingStateMap();
  if (State state; !TryGetPendingState(catalogId, state)) {
    SetState(State::Normal, catalogId);
    RemovePendingState(catalogId);
  }
}

// Watches for a transaction id that the store shows before it hands the purchase over, and writes
// it down as pending. The store id is taken by value because the routine runs on after
// BuyProductID has returned.
Routine IAPManager::PollAndSavePendingProduct(std::string storeId, double timeOut, double interval) {
  // The wait is the loop's step, so "continue" waits as well. The first look happens at once; with
  // 60 and 1 there is then about one look a second for a minute.
  for (const double start = Time::Real(); Time::Real() - start < timeOut; co_await RealSeconds(interval)) {
    const auto product = GetProduct(storeId);
    // The product may still show the transaction of an earlier purchase whose goods were given.
    // That one isn't the purchase being waited for, so the search goes on.
    if (!product || product->transactionID.empty() || WasGranted(product->transactionID)) continue;
    const auto known = GetTransactionById(product->transactionID);
    if (known && known->purchaseState == TransactionRecord::kPurchased) co_return;   // it came late, and can be claimed
    SavePendingProduct(*product);
    CheckPurchasePending();
    co_return;
  }
  // The start time is compared below because the product may have been bought again meanwhile: if
  // that was at second 50, only 10 seconds have passed for it, and its own routine looks after it.
  // An entry that is gone means that the store has answered. The entry isn't erased here, so a
  // later ProcessPurchase still knows that this run started the purchase.
  Log::Info("[IAPManager] PollAndSavePendingProduct timed out waiting for transactionID. Skipping persistent save of placeholder pending entry.");
  // Nobody answered: its button works again, and what comes later can be claimed.
  if (const auto start = _purchaseStartTimes.find(storeId); start != _purchaseStartTimes.end() && Time::Real() - start->second >= timeOut)
    ClearPendingForCatalogName(GetProductNameByIdStore(storeId));
}

// ---------------------------------------------------------------- the store hands it over

Purchasing::Processing IAPManager::ProcessPurchase(const PurchasedProduct& bought) {
  const std::string& id = bought.definition.id;
  // Without a start time the purchase counts as endlessly late.
  double elapsed = std::numeric_limits<float>::max();
  const auto start = _purchaseStartTimes.find(id);
  const bool wasStarted = start != _purchaseStartTimes.end();   // by this run
  if (wasStarted) {
    elapsed = Time::Real() - start->second;
    // A start time serves for one answer only. If the store brings the purchase again, it is
    // judged as one that this run didn't start.
    _purchaseStartTimes.erase(start);
  }
  // Asked before anything about time, as goods already given must be neither given again nor
  // offered for a claim.
  if (WasGranted(bought.transactionID)) return Forget(bought);
  // What isn't listed can't be claimed later: who took his time over paying has it at once, too; a subscription even from an earlier run.
  const bool isSubscription = bought.definition.type == ProductType::Subscription;
  // After 45 s, a listed product that isn't a subscription is deferred; a subscription, or an
  // unlisted product started by this run, is still granted. The record passed to IsListed is made
  // up for the question and carries just the product id.
  const bool isInTime = elapsed <= PURCHASE_IMMEDIATE_WINDOW || isSubscription || (wasStarted && !IsListed({.productId = id}));
  // Being in time isn't enough: with neither a callback nor a listener there is nothing to give,
  // so the purchase is deferred.
  return isInTime && GivesSomething(id) ? OnProcessPurchasePassed(bought) : Defer(bought, elapsed);
}

// It comes again although its goods were given: the game ended before the store heard of it.
Purchasing::Processing IAPManager::Forget(const PurchasedProduct& bought) {
  ClearPendingForCatalogName(GetProductNameByIdStore(bought.definition.id));
  RemoveTransaction(bought.transactionID);
  Confirm(bought.definition.id, "granted before");
  return Purchasing::Processing::Complete;
}

Purchasing::Processing IAPManager::OnProcessPurchasePassed(const PurchasedProduct& bought) {
  const std::string& id = bought.definition.id;
  Log::Info("OnProcessPurchasePassed: " + id);
  const ActionNamable* action = FindAction(GetProductNameByIdStore(id));
  // A product without an action gets an empty one, so that a purchase which only has a UI callback
  // still passes through Grant and gets its mark.
  if (!Grant(action ? *action : ActionNamable(), bought.transactionID)) {
    instantHidePanelBuying->Raise();
    shouldTrackIAP = false;
    // What isn't listed can't be claimed: the store brings it again.
    return IsListed({.productId = id}) ? Defer(bought, 0) : Purchasing::Processing::Pending;
  }
  OnProcessPurchase(id);
  // The goods are given by now. A failure while tidying up is only logged, so that the save and
  // the confirmation below still happen.
  TryStep("Failed to remove transaction after successful purchase: ", [&] {
    ClearPendingForCatalogName(GetProductNameByIdStore(id));
    RemoveTransaction(bought.transactionID);
  });
  const Shared<Product> product = GetProductIdByKey(id);
  SafeInvokeOnPurchaseSuccess(product, bought.transactionID, bought.receipt);
  // Read and cleared in one step, so one start of a purchase is tracked at most once.
  if (std::exchange(shouldTrackIAP.Get(), false)) {
    if (!*OnTrackIAP) Log::Info("You must set action OnTrackIAP in IAPManager if you want to track IAP");
    OnTrackIAP->Raise(bought);
  }
  // Goods and mark are on the disk before the store hears of it. Else the purchase comes again with the next start.
  if (!Store::Save()) return Purchasing::Processing::Pending;
  Confirm(id, "immediate");
  return Purchasing::Processing::Complete;
}

// The elapsed time is used for the log only; a refused grant passes 0.
Purchasing::Processing IAPManager::Defer(const PurchasedProduct& bought, double elapsed) {
  const std::string& id = bought.definition.id;
  Log::Warning(Format("ProcessPurchase arrived after {0:0.0}s for {1}. Deferring to manual claim.", elapsed, id));
  UICallback->erase(id);
  if (bought.transactionID.empty()) return Purchasing::Processing::Complete;
  // The record is written as purchased, which is what lets the player claim it. It is then read
  // back and saved to disk; the throw turns a failure of either into isKept being false.
  const bool isKept = TryStep("ProcessPurchase (deferred) failed to persist state: ", [&] {
    SavePendingProduct(bought);
    AddOrUpdateTransactionRecord({.productId = id,
                                  .transactionId = bought.transactionID,
                                  .receipt = bought.receipt,
                                  .purchaseState = TransactionRecord::kPurchased,
                                  .timestamp = UnixNow()});
    if (!GetTransactionById(bought.transactionID) || !Store::Save()) throw std::runtime_error("it can't be stored");
  });
  // For the log only. It has a step of its own so that a failing query can't change whether the
  // purchase counts as kept.
  TryStep("GetPurchaseState failed: ",
          [&] { Log::Warning(Format("GooglePlay GetPurchaseState for {0}: {1}", id, ToText(Service<Purchasing>().GetPurchaseState(id)))); });
  if (!isKept) return Purchasing::Processing::Pending;   // paid and nowhere written down: the store must bring it again
  Confirm(id, "deferred");
  return Purchasing::Processing::Complete;
}

// A failing call is logged and goes no further: the callers have saved everything by then and
// return Complete all the same.
void IAPManager::Confirm(const std::string& storeId, const char* when) {
  if (!GetProduct(storeId)) return;
  IAPUtilities::DebugLog("Confirming pending purchase for " + storeId + " (" + when + ")");
  TryStep("ConfirmPendingPurchase failed: ", [&] { Service<Purchasing>().ConfirmPendingPurchase(storeId); });
}

// ---------------------------------------------------------------- the goods

const ActionNamable* IAPManager::FindAction(const std::string& catalogId) const {
  // The pointer leads into _actions, so it must not be kept across a change of that list.
  for (const ActionNamable& action : _actions)
    if (action.actionName == catalogId) return &action;
  return nullptr;
}

bool IAPManager::GivesSomething(const std::string& storeId) const {
  const ActionNamable* action = FindAction(GetProductNameByIdStore(storeId));
  return UICallback->contains(storeId) || (action && action->action.HasAny());
}

// The listener joins those already there. An id that isn't in _actions is ignored.
void IAPManager::SetIAPAction(const std::string& catalogId, Action<> listener) {
  for (ActionNamable& action : _actions)
    if (action.actionName == catalogId) return action.action.Add(std::move(listener));
}

// The goods and the mark that they were given: both, or none of them.
bool IAPManager::Grant(const ActionNamable& action, const std::string& transactionId) {
  if (SocialLoginButtonManager::IsSwitchingAccount()) return false;   // the game that would get them is about to be replaced
  // Set for as long as the listeners run, so that they can ask GrantedNow() which transaction they
  // are giving goods for.
  granted = transactionId;
  const bool isGiven = Guard(this, "giving what was bought", [&] {
    // It first leaves seasons that have ended. Goods that are refused must not undo that.
    BoughtGoods::Keep(transactionId, [&] {
      // Mark and goods belong in the same block. With the mark outside, a failure between the two
      // could leave goods that are given twice, or a mark for goods that never came.
      Store::Together([&] {
        MarkGranted(transactionId);
        action.InvokeStrictly();
      });
    });
  });
  granted = "";
  return isGiven;
}

void IAPManager::OnProcessPurchase(const std::string& storeId) {
  for (const auto& product : Products()) {
    if (product->storeId.GooglePlayStore != storeId) continue;
    instantHidePanelBuying->Raise();
    if (const auto callback = UICallback->find(storeId); callback != UICallback->end()) {
      // Queued rather than called here, and erased right after, so that it runs once even if
      // several catalogue entries share the store id.
      MainThreadDispatcher::Enqueue(callback->second);
      UICallback->erase(callback);
    }
    IAPUtilities::DebugLog("Buy " + storeId + " success");
  }
}

// An empty id is never granted, and MarkGranted writes none. Otherwise all purchases without an id
// would share one key, and the first would block the rest.
bool IAPManager::WasGranted(const std::string& transactionId) { return !transactionId.empty() && Store::Has(SuccessKey(transactionId)); }

void IAPManager::MarkGranted(const std::string& transactionId) {
  if (!transactionId.empty()) Store::SetText(SuccessKey(transactionId), "1");
}

// The same receipt gives the same text, so the hash can stand for a missing transaction id. An
// empty receipt stays empty, as its hash would be the same for unrelated purchases.
std::string IAPManager::HashReceipt(const std::string& receipt) { return receipt.empty() ? "" : Sha256Hex(receipt); }

void IAPManager::SafeInvokeOnPurchaseSuccess(const Shared<Product>& product, std::string transactionId, const std::string& receipt) {
  if (transactionId.empty()) transactionId = HashReceipt(receipt);
  if (!transactionId.empty()) {
    // insert reports false for an id that is already in the set, which keeps the signal to once a
    // transaction. With neither id nor receipt there is nothing to compare, and the signal is
    // raised each time.
    if (!_processedTransactionIds.insert(transactionId).second)
      return IAPUtilities::DebugLog("SafeInvokeOnPurchaseSuccess: transaction " + transactionId + " already processed - skipping.");
    // Noted before the signal is raised, so a listener that fails doesn't cause it to be raised a
    // second time.
    SaveProcessedTransactions();
    MarkGranted(transactionId);
  }
  OnPurchaseSuccess->Raise(product);
}

void IAPManager::LoadProcessedTransactions() {
  ProcessedTransactions stored;
  if (const std::string text = Store::GetText(PROCESSED_KEY); !text.empty() && !FromJson(text, stored))
    Log::Warning("LoadProcessedTransactions failed: it is no JSON object");
  _processedTransactionIds.clear();
  for (const std::string& id : stored.Ids)
    if (!id.empty()) _processedTransactionIds.insert(id);
  // The marks are the stronger evidence: a granted transaction in the history is added even if the
  // stored list was unreadable or lacks it.
  for (const TransactionRecord& record : LoadTransactionHistory().records)
    if (WasGranted(record.transactionId)) _processedTransactionIds.insert(record.transactionId);
}

void IAPManager::SaveProcessedTransactions() {
  Store::SetText(PROCESSED_KEY, ToJson(ProcessedTransactions{{_processedTransactionIds.begin(), _processedTransactionIds.end()}}));
}

// ---------------------------------------------------------------- it failed

void IAPManager::OnPurchaseFailed(const PurchasedProduct& product, PurchaseFailureReason reason) {
  const std::string& id = product.definition.id;
  Log::Info("The purchase failed: " + id);
  TryStep("OnPurchaseFailed - cleanup failed: ", [&] { ClearPendingForCatalogName(GetProductNameByIdStore(id)); });
  // Leaving here skips the failed record and keeps the start time and the callback, which the
  // first purchase needs when its answer comes.
  if (reason == PurchaseFailureReason::ExistingPurchasePending)   // the first one is still under way, and so is its callback
    return onPurchaseFail->Raise(IAPMessage::FAIL_PURCHASE);
  TryStep("Failed to save failed product: ", [&] { SaveFailedProduct(product); });
  IAPUtilities::DebugLog(
      Format("OnPurchaseFailed: FAIL. Product: '{0}', PurchaseFailureReason: {1}", product.definition.storeSpecificId, ToText(reason)));
  if (reason == PurchaseFailureReason::DuplicateTransaction) RestoreDuplicateTransaction(id);
  _purchaseStartTimes.erase(id);
  onPurchaseFail->Raise(IAPMessage::FAIL_PURCHASE);
  UICallback->erase(id);
}

void IAPManager::SaveFailedProduct(const PurchasedProduct& product) {
  const std::string& id = product.definition.id;
  if (id.empty()) return;
  // For a product "gems" at second 1700000000 this gives "__FAILED_gems_1700000000000". The clock
  // is read in whole seconds, so two such failures of one product within a second get the same id
  // and share one record.
  const std::string made = Format("__FAILED_{0}_{1}", id, Time::UtcNow().UnixSeconds() * 1000);
  const auto known = GetTransactionById(product.transactionID);
  // A failure can carry the id of a transaction that was granted or paid for. Writing it under
  // that id would turn a claimable purchase into a failed one, so it gets the made-up id.
  const bool isAnothers = WasGranted(product.transactionID) || (known && known->purchaseState == TransactionRecord::kPurchased);
  AddOrUpdateTransactionRecord({.productId = id,
                                .transactionId = product.transactionID.empty() || isAnothers ? made : product.transactionID,
                                .receipt = product.receipt,
                                .purchaseState = TransactionRecord::kFailed,
                                .timestamp = UnixNow()});
}

void IAPManager::RestoreDuplicateTransaction(const std::string& storeId) {
  // Products and actions are matched by position, which holds only while _actions keeps the
  // catalogue's order. Only products bought for good are given again here; for others, a duplicate
  // gives nothing.
  for (size_t i = 0; i < Products().size() && i < _actions.size(); i++)
    if (Products()[i]->storeId.GooglePlayStore == storeId && Products()[i]->_productType == ProductType::NonConsumable) _actions[i].Invoke();
}

void IAPManager::RestorePurchases() {
  IAPUtilities::DebugLog("RestorePurchases");
  if (!IsInitialized()) return IAPUtilities::DebugLog("RestorePurchases FAIL. Not initialized.");
  if (Device::Facts().platform != Platform::iOS)
    return IAPUtilities::DebugLog("RestorePurchases FAIL. Not supported on this platform. Current = " + ToText(Device::Facts().platform));
  IAPUtilities::DebugLog("RestorePurchases started...");
  // The answer is only logged: success here says nothing about whether there was something to
  // restore.
  Service<Purchasing>().RestoreTransactions().Then(this, [](const Task<>& answer) {
    IAPUtilities::DebugLog("RestorePurchases continuing: " + ToText(answer.Succeeded()) + " error: " + answer.Error() +
                           ". If no further messages, no purchases available to restore.");
  });
}

}   // namespace VormelLibs
