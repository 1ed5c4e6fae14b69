/*
 * Settles purchases that were not finished when they were made. CheckPurchasePending starts a pass
 * over the saved entries, AskServer fetches a verdict, and OnVerdict turns it into a history
 * record that is purchased, failed or still pending; a pending one brings another pass later. A
 * purchased record waits until ClaimTransaction grants its action and marks it claimed, after
 * which VerifyConsumptionAndFinalize polls for confirmation and removes what is left over. Both
 * checks ask WasGranted again after the server wait, because a grant may have happened in the
 * meantime.
 */
#include "engine/device/device.h"
#include "engine/device/http.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/time/time.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/event_routes.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/flow/game_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/player/game_data.h"
#include "game/store/iap_manager.h"

// What becomes of purchases that came late: the makers' server tells, and the player claims them.

// Where the makers verify purchases.
struct PurchaseSettings {
  std::string verificationServer;
  RECORD(PurchaseSettings)
};
DESCRIBE(PurchaseSettings, FIELDS(verificationServer))

namespace VormelLibs {

namespace {

// The purchase's token lies three texts deep in a receipt of the phone's store; elsewhere the receipt itself proves the purchase.
std::string TokenOf(const std::string& receipt) {
  Value wrapped = Json::Parse(receipt);
  // A receipt without "Payload" is read as if it were already the inner text, so both shapes lead
  // to the same "json" field.
  if (wrapped["Payload"]) wrapped = Json::Parse(wrapped["Payload"].Text());
  const std::string token = Json::Parse(wrapped["json"].Text())["purchaseToken"].Text();
  return token.empty() ? receipt : token;
}

// Leaves the state and the timestamp unset; OnVerdict fills in both before the record is stored.
TransactionRecord RecordOf(const PendingProductInfo& entry) {
  return {.productId = entry.productId,
          .transactionId = entry.transactionId,
          .receipt = entry.receipt,
          .actionName = entry.actionName,
          .isCustomAction = entry.isCustomAction};
}

}   // namespace

// The answer comes back through the shared verdict. On a missing token, a failed request or a
// reply without "data", the routine ends early and the verdict stays as the caller made it, so
// callers must cope with an untouched one.
Routine IAPManager::AskServer(std::string storeId, std::string receipt, Shared<Verdict> verdict) {
  // The optional tells "no answer yet" from "answered with an empty token", and it is shared
  // because the callback may fill it after this routine has been suspended.
  const auto answer = New<std::optional<std::string>>();
  LoginManager::GetIdToken([answer](std::string token) { *answer = std::move(token); });
  co_await Until([answer] { return answer->has_value(); });
  const std::string token = **answer;
  if (token.empty()) co_return;

  const auto settings = Assets::Load<PurchaseSettings>("settings/purchases");
  // The platform is "android" or else "ios"; there is no third value, so any other device is
  // reported as "ios".
  const ValueMap data = {{"platform", Device::Facts().platform == Platform::Android ? "android" : "ios"},
                         {"packageName", Device::Facts().appId},
                         {"productId", storeId},
                         {"receipt", TokenOf(receipt)}};
  const HttpRequest request =
      HttpRequest::Post(settings->verificationServer + "/api/analytics/verify/in-app-purchase", Json::Write(data),
                        {{"Content-Type", "application/json"}, {"project_id", "quinberry-game"}, {"Authorization", "Bearer " + token}});
  co_await request;
  if (!request.Answer().Succeeded()) {
    Log::Warning("Google API error: " + (request.Answer().error.empty() ? ToText(request.Answer().status) : request.Answer().error));
    co_return;
  }
  Log::Info("Google API response: " + request.Answer().body);
  const Value response = Json::Parse(request.Answer().body)["data"];
  if (!response) {
    Log::Warning("Parse GooglePurchaseResponseWrapper failed: " + request.Answer().body);
    co_return;
  }
  const auto number = [&](const char* name) { return response[name].Whole(); };
  *verdict = {number("purchaseState"), number("consumptionState"), number("acknowledgementState")};
}

// ---------------------------------------------------------------- the check

void IAPManager::CheckPurchasePending() {
  // The running pass is stopped first, so that two passes never work on the same entries side by
  // side.
  C_CheckIAPPending.Stop();
  C_CheckIAPPending = StartRoutine(CheckAllPendingTransactions());
}

// Reads entries under the Google Play id of each product. A missing entry reads as "{}" and is
// skipped for its empty transaction id. Each remaining purchase is asked about in turn, so one
// slow answer delays those behind it.
Routine IAPManager::CheckAllPendingTransactions() {
  co_await Until(&LoginManager::IsLoggedIn);
  bool anyEntry = false;
  for (const auto& product : Products()) {
    const std::string& storeId = product->storeId.GooglePlayStore;
    PendingProductInfo entry;
    if (!FromJson(Store::GetText("IAP_Pending_" + storeId, "{}"), entry) || entry.transactionId.empty()) continue;
    // Already paid out, so the entry and its record are only leftovers. They are removed without
    // asking the server and do not count as an entry found.
    if (WasGranted(entry.transactionId)) {
      Log::Info("[IAPManager] Transaction " + entry.transactionId + " already processed, remove pending key: IAP_Pending_" + storeId);
      ClearPendingForCatalogName(product->productId);
      RemoveTransaction(entry.transactionId);
      continue;
    }
    anyEntry = true;
    Log::Info("[IAPManager] Found pending product: " + entry.productId);
    const auto verdict = New<Verdict>();
    co_await AskServer(entry.productId, entry.receipt, verdict);
    OnVerdict(entry, *verdict);
  }
  // Pending records are followed up from the history alone when no entry needed asking about.
  // Otherwise they wait for a later pass, which keeps the same purchase from being asked about
  // twice in one go.
  std::vector<TransactionRecord> orphaned = LoadTransactionHistory().records;
  std::erase_if(orphaned, [](const TransactionRecord& record) { return record.purchaseState != TransactionRecord::kPending; });
  if (!anyEntry && !orphaned.empty()) StartRoutine(ReconcileProcessingRecords(orphaned));
}

// Expects the store's product id in the entry and translates it to the catalog id for the pending
// marks. It grants no action itself: a purchased record is stored unclaimed, for ClaimTransaction
// to pay out.
void IAPManager::OnVerdict(const PendingProductInfo& entry, const Verdict& verdict) {
  Log::Info(Format("[IAPManager] Google API returned purchaseState: {0} for product {1}", verdict.purchaseState, entry.productId));
  const std::string catalogId = GetProductNameByIdStore(entry.productId);
  if (WasGranted(entry.transactionId)) {   // meanwhile
    ClearPendingForCatalogName(catalogId);
    return RemoveTransaction(entry.transactionId);
  }
  // A known record is preferred over a fresh one, as it keeps the timestamp and flags it already
  // has.
  TransactionRecord record = GetTransactionById(entry.transactionId).value_or(RecordOf(entry));
  if (record.timestamp < 1) record.timestamp = Time::UtcNow().UnixSeconds();
  // State 0 means purchased and 1 means failed. Anything else counts as pending, so a verdict of 2
  // keeps the product waiting and asks again in five seconds.
  record.purchaseState = verdict.purchaseState == 0   ? TransactionRecord::kPurchased
                         : verdict.purchaseState == 1 ? TransactionRecord::kFailed
                                                      : TransactionRecord::kPending;
  // Removing ads takes effect right here, without waiting for the player's claim.
  if (record.purchaseState == TransactionRecord::kPurchased && entry.productId == "and.vormel.quinberryapp.removeads") {
    AdsManager::I()->PurchaseRemoveAds();
    DelegateButtonManager::CheckAvailable("remove_ad");
  }
  if (record.purchaseState == TransactionRecord::kFailed) ClearPendingForCatalogName(catalogId);
  if (record.purchaseState == TransactionRecord::kPending) {
    SetState(State::Pending, catalogId);
    CheckAgainLater();
  }
  AddOrUpdateTransactionRecord(record);
}

// The handle recheck doubles as the flag that a round is already arranged, so three pending
// products in one pass still lead to a single new pass.
void IAPManager::CheckAgainLater() {
  if (recheck) return;   // one for all that wait
  recheck = StartRoutine([this]() -> Routine {
    co_await RealSeconds(5);
    // Must be reset before the new pass starts, or a purchase that is still pending then could not
    // arrange the round after it.
    recheck = RoutineHandle();
    if (const auto game = GameManager::I(); game && game->IsStarted())
      C_CheckIAPPending.Stop();   // the next visit at home goes on
    else
      CheckPurchasePending();
  });
}

// Works on its own copy of the records, which may grow old during the waits. Merge only ever turns
// the claimed flag on, so writing an old copy back cannot undo a claim made meanwhile.
Routine IAPManager::ReconcileProcessingRecords(std::vector<TransactionRecord> orphaned) {
  for (TransactionRecord& record : orphaned) {
    if (record.transactionId.empty()) continue;
    const auto verdict = New<Verdict>();
    co_await AskServer(record.productId, record.receipt, verdict);
    if (WasGranted(record.transactionId)) {
      RemoveTransaction(record.transactionId);
    } else {
      const int state = verdict->purchaseState;
      record.purchaseState = state == 0 || state == 1 ? state : TransactionRecord::kPending;
      AddOrUpdateTransactionRecord(record);
    }
    co_await RealSeconds(0.1);
  }
}

// ---------------------------------------------------------------- the claim

bool IAPManager::ClaimTransaction(const std::string& transactionId) {
  auto record = GetTransactionById(transactionId);
  if (!record || record->purchaseState != TransactionRecord::kPurchased || record->claimed) return false;
  const std::string catalogId = GetProductNameByIdStore(record->productId);
  // The grant is known although the record was not marked claimed, so the leftovers are cleared
  // and the purchase confirmed without granting again.
  if (WasGranted(transactionId)) {
    ClearPendingForCatalogName(catalogId);
    RemoveTransaction(transactionId);
    Confirm(record->productId, "granted before");
    return false;
  }
  const ActionNamable* action = FindAction(catalogId);
  // The name saved with the purchase is the fallback when the catalog id leads to no action.
  if (!action && !record->actionName.empty()) action = FindAction(record->actionName);
  if (!action || !action->action.HasAny()) {
    IAPUtilities::DebugLog(Format("ClaimTransaction: no action found for product {0} (tx={1})", catalogId, transactionId));
    return false;
  }
  if (!Grant(*action, transactionId)) return false;   // it stays in the list
  // Marked only after Grant succeeded; marking first would lose the purchase for the player if the
  // grant then failed.
  record->claimed = true;
  record->timestamp = Time::UtcNow().UnixSeconds();
  AddOrUpdateTransactionRecord(*record);
  // Confirmed here only once the save succeeded, so that the grant is on record first. Finalize
  // calls Confirm again later.
  if (Store::Save()) Confirm(record->productId, "claim");
  TryStep("ClaimTransaction: failed to track pending IAP claim: ", [&] { TrackPendingIAPClaim(*record); });
  StartRoutine(VerifyConsumptionAndFinalize(*record, 2));
  return true;
}

void IAPManager::TrackPendingIAPClaim(const TransactionRecord& record) {
  if (const auto product = GetProduct(record.productId)) {
    const ValueMap parameters = {{"product_id", record.productId},
                                 {"product_name", GetProductNameByIdStore(record.productId)},
                                 {"transaction_id", record.transactionId},
                                 {"price", product->metadata.localizedPrice},
                                 {"currency", product->metadata.isoCurrencyCode},
                                 {"level", GameData::GetCurrentLevel() + 1},
                                 {"placement", "iap_pending"}};
    for (const auto& [name, value] : parameters) IAPUtilities::DebugLog(Format("[IAPManager] firebaseParams - {0}: {1}", name, value.Text()));
    EventRoutes::Firebase("iap_sdk", parameters);
  }
  Log::Info("[IAPManager] Tracked pending IAP claim: " + record.productId);
}

// Keeps the product pending, and its button disabled, until the purchase is confirmed. Storing the
// claimed record has just removed the pending mark, so it is set anew here. The record is a copy,
// since the routine outlives the claim that started it.
Routine IAPManager::VerifyConsumptionAndFinalize(TransactionRecord record, double retryDelay) {
  SetState(State::Pending, GetProductNameByIdStore(record.productId));
  for (bool isConfirmed = false; !isConfirmed;) {
    TryStep("GooglePlay GetPurchaseState check failed: ", [&] {
      if (!GetProduct(record.productId)) return;
      const PurchaseState state = Service<Purchasing>().GetPurchaseState(record.productId);
      Log::Info(Format("[IAPManager] GetPurchaseState for {0}: {1}", record.productId, ToText(state)));
      isConfirmed = state == PurchaseState::Purchased;
    });
    const auto verdict = New<Verdict>();
    co_await AskServer(record.productId, record.receipt, verdict);
    // Either source is enough: the store reporting Purchased, or the server reporting 1 for
    // consumption or acknowledgement. With neither, the loop waits retryDelay seconds and asks
    // both again.
    isConfirmed |= verdict->consumptionState == 1 || verdict->acknowledgementState == 1;
    if (!isConfirmed) co_await Seconds(retryDelay);
  }
  Finalize(record);
}

void IAPManager::Finalize(const TransactionRecord& record) {
  const std::string catalogId = GetProductNameByIdStore(record.productId);
  ClearPendingForCatalogName(catalogId);
  // Clearing by catalog name does nothing when that name is empty, so the entries are also deleted
  // by the ids at hand.
  for (const std::string& id : {record.productId, catalogId, record.transactionId})
    if (!id.empty()) Store::Delete("IAP_Pending_" + id);
  Confirm(record.productId, "finalize");
  SafeInvokeOnPurchaseSuccess(GetProductIdByKey(record.productId), record.transactionId);
}

}   // namespace VormelLibs
