/*
 * Keeps what is known about waiting purchases in three places: a saved history of transactions,
 * one saved entry per waiting product, and PendingStateMap, which tells the buttons and price
 * texts what to show. SavePendingProduct writes the entry and the record,
 * AddOrUpdateTransactionRecord merges news into the history and adjusts the map, and
 * ClearPendingForCatalogName undoes marks and entries but leaves the history alone. Each change
 * loads the whole history, alters it and saves it back before listeners are told. A snapshot of
 * pending ids reveals when a waiting purchase has become paid, which opens the list at home.
 */
#include "engine/device/store.h"
#include "engine/time/time.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/offers/endless_offer/endless_offer_manager.h"
#include "game/offers/endless_offer/row/endless_pack_slot.h"
#include "game/store/iap_button.h"
#include "game/store/iap_manager.h"
#include "game/store/iap_price_text.h"
#include "game/store/late_purchases/iap_pending_ui.h"
#include "game/store/late_purchases/state_pending_purchases.h"

// Purchases that wait: their history, their entries, and which products show that they do.

namespace VormelLibs {

namespace {

constexpr const char* TRANSACTION_HISTORY_KEY = "IAP_TransactionHistory";

std::string EntryKey(const std::string& id) { return "IAP_Pending_" + id; }
int64_t UnixNow() { return Time::UtcNow().UnixSeconds(); }

// Gives nothing for an empty id, a missing entry or text that cannot be read, so callers need no
// further check for these.
std::optional<PendingProductInfo> ReadEntry(const std::string& id) {
  PendingProductInfo entry;
  const std::string text = id.empty() ? "" : Store::GetText(EntryKey(id));
  return !text.empty() && FromJson(text, entry) ? std::optional(entry) : std::nullopt;
}
void DeleteEntry(const std::string& id) {
  if (!id.empty()) Store::Delete(EntryKey(id));
}

// A failed purchase may carry a made-up id that IsFailedId recognises; such an id does not count
// as the store's own.
bool HasRealId(const TransactionRecord& record) { return !record.transactionId.empty() && !TransactionRecord::IsFailedId(record.transactionId); }

// Looks for the same transaction id in the whole list first, so a looser match further up cannot
// win over the exact one. The pointer leads into the given vector and holds only until that vector
// changes.
TransactionRecord* FindRecord(std::vector<TransactionRecord>& records, const TransactionRecord& like) {
  for (TransactionRecord& record : records)
    if (!like.transactionId.empty() && record.transactionId == like.transactionId) return &record;
  // A failed record of a product without a real id matches a later failure with id T1, and Merge
  // then takes over T1. A record that already has T1 does not match news with the real id T2, so
  // two purchases of one product stay apart.
  for (TransactionRecord& record : records)   // the same failure, before or after the store gave it an id
    if (record.productId == like.productId && record.purchaseState == like.purchaseState &&
        (!HasRealId(record) || TransactionRecord::IsFailedId(like.transactionId)))
      return &record;
  return nullptr;
}

// Empty texts and timestamps below 1 mean "not given" and leave the known value as it is.
void Merge(TransactionRecord& known, const TransactionRecord& news) {
  const bool wasFailed = TransactionRecord::IsFailedId(known.transactionId);
  for (const auto member : {&TransactionRecord::productId, &TransactionRecord::receipt, &TransactionRecord::actionName})
    if (!(news.*member).empty()) known.*member = news.*member;
  // The state is taken over only from news with a real id, or when the known record held a failed
  // id, so a vague report cannot overturn a real transaction.
  if (HasRealId(news) || wasFailed) {
    known.purchaseState = news.purchaseState;
    Log::Info("The purchase of " + known.productId + " is in state " + ToText(known.purchaseState));
  }
  // These two flags only go from false to true; an older copy of the record cannot take back a
  // claim or a viewing.
  known.claimed |= news.claimed;
  known.seen |= news.seen;
  if (HasRealId(news)) known.isCustomAction = news.isCustomAction;
  if (news.timestamp >= 1) known.timestamp = news.timestamp;
  // A real id, once known, is never replaced; an empty or failed one gives way to whatever
  // non-empty id arrives.
  if (!news.transactionId.empty() && !HasRealId(known)) known.transactionId = news.transactionId;
}

}   // namespace

// ---------------------------------------------------------------- the history

TransactionHistory IAPManager::LoadTransactionHistory() const {
  TransactionHistory history;
  if (const std::string text = Store::GetText(TRANSACTION_HISTORY_KEY); !text.empty()) (void)FromJson(text, history);
  return history;
}

void IAPManager::SaveTransactionHistory(const TransactionHistory& history) { Store::SetText(TRANSACTION_HISTORY_KEY, ToJson(history)); }

// The one way by which records are added or altered by news from outside. A new record without a
// timestamp gets the current time, while a known one keeps its own unless the news brings one.
void IAPManager::AddOrUpdateTransactionRecord(TransactionRecord record) {
  TransactionHistory history = LoadTransactionHistory();
  // The key and waits are worked out now because the record may be moved into the list below.
  const std::string key = PendingKeyOf(record.productId);
  // A purchase waits while it is unpaid, and also when it is paid but not yet claimed; a failed or
  // claimed one does not.
  const bool waits =
      record.purchaseState == TransactionRecord::kPending || (record.purchaseState == TransactionRecord::kPurchased && !record.claimed);
  if (TransactionRecord* known = FindRecord(history.records, record)) {
    Merge(*known, record);
  } else {
    if (record.timestamp < 1) record.timestamp = UnixNow();
    history.records.push_back(std::move(record));
  }
  // Saved before the signal is raised, since OnTransactionHistoryChangedHandler reads the history
  // afresh from the store.
  SaveTransactionHistory(history);
  OnTransactionHistoryChanged->Raise();
  if (waits)
    (*PendingStateMap)[key] = State::Pending;
  else
    RemovePendingState(key);
}

// Removes the record and those product entries that carry the same transaction id. An entry
// belonging to another transaction of the same product stays.
void IAPManager::RemoveTransaction(const std::string& transactionId) {
  if (transactionId.empty()) return;
  TransactionHistory history = LoadTransactionHistory();
  std::erase_if(history.records, [&](const TransactionRecord& record) { return record.transactionId == transactionId; });
  SaveTransactionHistory(history);
  OnTransactionHistoryChanged->Raise();
  for (const auto& product : Products())
    if (const auto entry = ReadEntry(product->storeId.GooglePlayStore); entry && entry->transactionId == transactionId)
      DeleteEntry(product->storeId.GooglePlayStore);
}

// Also renews the timestamp, which moves the record to the top of GetAllTransactions. An unknown
// or empty id changes nothing, and no change signal is raised.
void IAPManager::MarkTransactionSeen(const std::string& transactionId) {
  TransactionHistory history = LoadTransactionHistory();
  for (TransactionRecord& record : history.records) {
    if (transactionId.empty() || record.transactionId != transactionId) continue;
    record.seen = true;
    record.timestamp = UnixNow();
    return SaveTransactionHistory(history);
  }
}

// Subscriptions and what is owned for good come back by themselves.
bool IAPManager::IsListed(const TransactionRecord& record) const {
  const Shared<Product> product = GetProductIdByKey(record.productId);
  // A product that the catalog does not know is listed too, so that its purchase does not vanish
  // from the player's view.
  return !product || product->_productType == ProductType::Consumable;
}

// Newest first; the stable sort keeps records from the same second in their stored order.
std::vector<TransactionRecord> IAPManager::GetAllTransactions() const {
  std::vector<TransactionRecord> records = LoadTransactionHistory().records;
  std::erase_if(records, [this](const TransactionRecord& record) { return !IsListed(record); });
  std::stable_sort(records.begin(), records.end(), [](const auto& a, const auto& b) { return a.timestamp > b.timestamp; });
  return records;
}

// Counts unpaid purchases among the listed ones; those paid and waiting for a claim are not
// included.
int IAPManager::GetPendingCount() const {
  const auto records = GetAllTransactions();
  return static_cast<int>(
      std::count_if(records.begin(), records.end(), [](const auto& r) { return r.purchaseState == TransactionRecord::kPending; }));
}

// Returns a copy, so a caller must hand its changes to AddOrUpdateTransactionRecord. An empty id
// never matches, even though records without an id can exist.
std::optional<TransactionRecord> IAPManager::GetTransactionById(const std::string& transactionId) const {
  for (const TransactionRecord& record : LoadTransactionHistory().records)
    if (!transactionId.empty() && record.transactionId == transactionId) return record;
  return {};
}

// ---------------------------------------------------------------- entries of products that wait

void IAPManager::SavePendingProduct(const PurchasedProduct& product) {
  const std::string &id = product.definition.id, &transaction = product.transactionID;
  const std::string catalogId = GetProductNameByIdStore(id);
  if (id.empty() || transaction.empty()) return;
  if (WasGranted(transaction)) {
    Log::Info("[IAPManager] Transaction " + transaction + " already processed, remove pending key: " + EntryKey(id));
    ClearPendingForCatalogName(catalogId);
    RemoveTransaction(transaction);
    return DeleteEntry(id);
  }
  // Saving would set the state back to pending, because Merge accepts a state that comes with a
  // real id.
  if (const auto known = GetTransactionById(transaction); known && known->purchaseState == TransactionRecord::kPurchased)
    return;   // it can be claimed
  const bool isCustom = std::any_of(_iapButtons.begin(), _iapButtons.end(),
                                    [&](const auto& button) { return button && button->Id == catalogId && button->useCustomAction; });
  // The action's name is saved along with the purchase, so that ClaimTransaction can still find
  // the action by it if the catalog id no longer leads there.
  const ActionNamable* action = FindAction(catalogId);
  const PendingProductInfo entry{id, transaction, product.receipt, action ? action->actionName : "", isCustom};
  Store::SetText(EntryKey(id), ToJson(entry));
  AddOrUpdateTransactionRecord({.productId = id,
                                .transactionId = transaction,
                                .receipt = entry.receipt,
                                .purchaseState = TransactionRecord::kPending,
                                .actionName = entry.actionName,
                                .isCustomAction = isCustom,
                                .timestamp = UnixNow()});
}

// Entries may lie under the catalog id or either store id, so all three are deleted.
void IAPManager::DeletePendingKeys(const std::string& catalogId) {
  DeleteEntry(catalogId);
  for (const auto& product : Products()) {
    if (product->productId != catalogId) continue;
    DeleteEntry(product->storeId.GooglePlayStore);
    DeleteEntry(product->storeId.AppleAppStore);
  }
}

void IAPManager::ClearPendingForCatalogName(const std::string& catalogId) {
  if (catalogId.empty()) return;
  // The order matters: SetState writes Normal into the map and the erase then removes it. The
  // other way round, a Normal mark would remain and TryGetPendingState would still find it.
  SetState(State::Normal, catalogId);
  RemovePendingState(catalogId);
  DeletePendingKeys(catalogId);
  // For "Endless Offer 12" the third word gives pack 12, whose slots are then released, hidden
  // ones included, and touch is unblocked. Names without a third word or a number there stop
  // before this.
  const auto words = Split(catalogId, " ");
  if (!catalogId.starts_with("Endless Offer ") || words.size() < 3) return;
  const auto pack = ParseInt(words[2]);
  if (!pack) return;
  for (const auto& slot : Scene::FindAll<EndlessPackSlot>(Node::Hidden::Included)) slot->ClearPendingIfMatches(*pack);
  EndlessOfferManager::I()->SetBlockTouch(false);
}

// Drops unpaid records only; purchases that are paid but unclaimed stay in the history. When there
// is nothing to drop, nothing is saved and no signal is raised.
void IAPManager::ClearAllPendingRecords() {
  for (const auto& product : Products()) {
    DeleteEntry(product->storeId.GooglePlayStore);
    RemovePendingState(product->productId);
  }
  TransactionHistory history = LoadTransactionHistory();
  if (!std::erase_if(history.records, [](const TransactionRecord& record) { return record.purchaseState == TransactionRecord::kPending; })) return;
  SaveTransactionHistory(history);
  OnTransactionHistoryChanged->Raise();
}

void IAPManager::CheckAndSaveAllPendingPurchases() {
  if (!IsInitialized()) return;
  for (const auto& product : Service<Purchasing>().Products()) {
    if (!product->HasReceipt() || product->transactionID.empty()) continue;
    const auto entry = ReadEntry(product->definition.id);
    // A complete entry is left alone; one lacking its transaction id or receipt is written again
    // from the store's product.
    if (entry && !entry->transactionId.empty() && !entry->receipt.empty()) continue;
    SavePendingProduct(*product);
    Log::Info("[IAPManager] Auto save pending for: " + product->definition.id);
  }
}

// ---------------------------------------------------------------- which products show it

std::string IAPManager::PendingKeyOf(const std::string& storeId) const {
  const Shared<Product> product = GetProductIdByKey(storeId);
  return product ? product->productId : storeId;
}

// Only adds marks, from the history and from the entries; existing marks that no longer apply are
// not removed here.
void IAPManager::UpdatePendingStateMap() {
  for (const TransactionRecord& record : LoadTransactionHistory().records)
    if (!record.claimed && !record.productId.empty() && record.purchaseState != TransactionRecord::kFailed)
      (*PendingStateMap)[PendingKeyOf(record.productId)] = State::Pending;
  for (const auto& product : Products()) {
    const auto entry = ReadEntry(product->storeId.GooglePlayStore);
    if ((entry && !WasGranted(entry->transactionId)) || Store::Has(EntryKey(product->productId)))
      (*PendingStateMap)[product->productId] = State::Pending;
  }
}

// Leaves state untouched when it returns false.
bool IAPManager::TryGetPendingState(const std::string& catalogId, State& state) {
  const auto found = PendingStateMap->find(catalogId);
  if (found == PendingStateMap->end()) return false;
  state = found->second;
  return true;
}
void IAPManager::RemovePendingState(const std::string& catalogId) { PendingStateMap->erase(catalogId); }

// Records the state and brings the registered texts and buttons in line with it. Going back to
// Normal renews the prices, removes the loading icons and makes the buttons usable again.
void IAPManager::SetState(State state, const std::string& catalogId) {
  if (catalogId.empty())
    return IAPUtilities::DebugLog(Format("SetState called with empty Id for state {0}. Ignoring.", state == State::Normal ? "Normal" : "Pending"));
  (*PendingStateMap)[catalogId] = state;
  if (state == State::Pending) return ShowPending(catalogId);
  UpdateLocalizePrice();
  for (const auto& label : _iapPriceTexts)
    if (label && label->Id == catalogId) label->DestroyLoadingIcon();
  for (const auto& button : _iapButtons)
    if (button && button->Id == catalogId) button->Button()->SetInteractable(true);
}

void IAPManager::ShowPending(const std::string& catalogId) const {
  for (const auto& label : _iapPriceTexts) {
    if (!label || label->Id != catalogId) continue;
    if (label->TextPrice) label->TextPrice->SetText("Pending...");
    label->DestroyLoadingIcon();
  }
  for (const auto& button : _iapButtons)
    if (button && button->Id == catalogId) button->Button()->SetInteractable(false);
}

void IAPManager::HandleRestorePanelInstantHide() {
  // Clearing erases from PendingStateMap, so the loop runs over a copy.
  const PendingMap now = PendingStateMap;
  for (const auto& [catalogId, state] : now)
    if (state == State::Pending)
      TryStep("HandleRestorePanelInstantHide internal cleanup failed: ", [&, id = catalogId] { ClearPendingForCatalogName(id); });
}

// ---------------------------------------------------------------- when one is paid at last

void IAPManager::InitPendingSnapshot() {
  _lastPendingTxIds.clear();
  for (const TransactionRecord& record : LoadTransactionHistory().records)
    if (record.purchaseState == TransactionRecord::kPending && !record.transactionId.empty()) _lastPendingTxIds.insert(record.transactionId);
}

// If T1 was pending in the snapshot and is now purchased and unclaimed, the list is opened once.
// The snapshot taken afterwards no longer holds T1, so the next change does not open it again.
// Several purchases paid at once share one opening.
void IAPManager::OnTransactionHistoryChangedHandler() {
  for (const TransactionRecord& record : LoadTransactionHistory().records) {
    if (record.purchaseState != TransactionRecord::kPurchased || record.claimed || !_lastPendingTxIds.contains(record.transactionId)) continue;
    StartRoutine(ShowPendingPopupNextFrame());
    break;
  }
  InitPendingSnapshot();
}

Routine IAPManager::ShowPendingPopupNextFrame() {
  co_await Until([] { return *StateManager::Initialized && Contains(StateManager::I()->CurrentStateName(), "Home"); });
  co_await NextFrame();
  // Read again because the purchase may have been claimed while this routine waited for the home
  // state.
  const auto records = LoadTransactionHistory().records;
  if (std::none_of(records.begin(), records.end(), [](const auto& r) { return r.purchaseState == TransactionRecord::kPurchased && !r.claimed; }))
    co_return;
  StatePendingPurchases::ShouldShowWithoutAnim = true;
  if (const auto list = IAPPendingUI::Instance()) list->OnMainButtonClicked();
}

}   // namespace VormelLibs
