/*
 * Shows at home how many purchases wait unseen, and fills the popup that lists them. The number
 * and the rows come from the same filter, so both leave out the same records. A change of the
 * history runs RefreshCount, which shows or hides the button. A tap builds the rows anew and opens
 * the popup, and a row's claim comes back to OnClaimClicked, which refreshes both.
 */
#include "game/store/late_purchases/iap_pending_ui.h"

#include "engine/scene/follow.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/analytics/events/event_routes.h"
#include "game/app/state_manager.h"
#include "game/store/iap_manager.h"
#include "game/store/late_purchases/pending_transaction_item.h"

namespace VormelLibs {

DESCRIBE(IAPPendingUI, FIELDS(mainButton, countText, popupPanel, contentContainer, pendingItemTemplate, layoutGroup)
                           OPERATIONS(OnMainButtonClicked, OnMainButtonClickedHandler))

namespace {

// Filters a copy of its own, so erasing here leaves the manager's history as it is. Without a
// manager the list is empty and the button hides.
std::vector<TransactionRecord> Unseen() {
  auto records = IAPManager::I() ? IAPManager::I()->GetAllTransactions() : std::vector<TransactionRecord>();
  std::erase_if(records, [](const TransactionRecord& record) { return record.seen; });
  return records;
}

}   // namespace

void IAPPendingUI::OnStart() {
  instance = this;
  if (mainButton) mainButton->onClick.Add(this, &IAPPendingUI::OnMainButtonClickedHandler);
  RefreshCount();
}
void IAPPendingUI::OnEnable() {
  RefreshCount();
  Follow(IAPManager::OnTransactionHistoryChanged, this, &IAPPendingUI::RefreshOnHistoryChanged);
}

void IAPPendingUI::RefreshCount() {
  if (!countText) return;
  const int count = static_cast<int>(Unseen().size());
  countText->SetText(count);
  if (!mainButton) return;
  mainButton->SetActive(count > 0);
  GetNode()->SetParent(count > 0 ? layoutGroup : nullptr);
  // Set again on each return to the layout, so that the button has its full size whatever the
  // change of parent did to it.
  if (count > 0) GetNode()->SetLocalScale({1, 1, 1});
}

void IAPPendingUI::OnMainButtonClickedHandler() {
  OnMainButtonClicked();
  Log::Info(Format("[IAPManager] firebaseParams - {0}: {1}", "package_count", package_count));
  EventRoutes::Firebase("iap_pending_open", {{"package_count", package_count}});
}

void IAPPendingUI::OnMainButtonClicked() {
  if (!popupPanel) return;
  for (const Ref<Node>& row : contentContainer->Children()) Destroy(row);
  // The list is a copy, so the last loop can remove transactions from the manager while it walks
  // over it.
  const auto records = Unseen();
  if (records.empty()) return;
  package_count = 0;
  for (const TransactionRecord& record : records) {
    Clone(pendingItemTemplate, contentContainer)->Setup(record, {this, &IAPPendingUI::OnClaimClicked});
    // Failed purchases get a row but don't count: two paid, one pending and one failed make four
    // rows and a count of 3.
    if (record.purchaseState != TransactionRecord::kFailed) package_count++;
  }
  StateManager::I()->LoadPopup("PendingPurchasesPopup");
  for (const TransactionRecord& record : records)   // these were shown once more, and go
    if (record.claimed || record.purchaseState == TransactionRecord::kFailed) IAPManager::I()->RemoveTransaction(record.transactionId);
}

// The id comes by value, because OnMainButtonClicked below destroys the row that it came from.
void IAPPendingUI::OnClaimClicked(std::string transactionId) {
  if (!IAPManager::I()->ClaimTransaction(transactionId)) {
    const auto record = IAPManager::I()->GetTransactionById(transactionId);
    if (record && !record->claimed)   // elixirs while no cauldron is on, or a second pass
      StateManager::I()->LoadPopup("NotifyMessage",
                                   ValueMap{{"title", "NOT YET"}, {"description", "It can't be used right now. It waits for you here."}});
    return;
  }
  RefreshCount();
  OnMainButtonClicked();
}

}   // namespace VormelLibs
