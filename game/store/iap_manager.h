#pragma once

#include "game/core/helpers/action_extension.h"
#include "game/core/singletons.h"
#include "game/store/iap_catalog.h"
#include "game/store/iap_utilities.h"
#include "game/store/late_purchases/transaction_history.h"
#include "services/purchasing/purchasing.h"

class Text;

namespace VormelLibs {

class IAPButton;
class IAPPriceText;

// Buying. A purchase that the store hands back within 30 seconds gives its goods at once. A later one becomes a record that the player
// claims. Whatever happens in between, "IAP_Success_" and the transaction's id says that the goods were given: it is on the disk with
// them before the store hears that they were, and nothing is given where it stands. Goods that fail to be given can be claimed again.
class IAPManager : public SceneSingleton<IAPManager> {
  COMPONENT(IAPManager, Component)

 public:
  enum class State { Normal, Pending };   // Pending: the store hasn't decided yet

  // ---------------------------------------------------------------- hooks
  inline static Static<Signal<std::string>> onStartPurchase, onPurchaseFail;   // with a message for the player
  inline static Static<Signal<PurchasedProduct>> OnTrackIAP;
  inline static Static<Signal<Shared<Product>>> OnPurchaseSuccess;   // once a transaction; none when the catalogue hasn't got the product
  inline static Static<Signal<>> OnInitializeSuccess, OnInitializeFail, instantHidePanelBuying, OnTransactionHistoryChanged;
  // Called once when the next purchase of that product is granted, and forgotten when it fails or is deferred.
  static void SetUICallback(const std::string& catalogId, Action<> callback);

  // ---------------------------------------------------------------- catalogue (iap_manager.cpp)
  bool IsInitialized() const;
  Shared<PurchasedProduct> GetProduct(const std::string& storeId) const;   // the store's, or none
  Shared<PurchasedProduct> GetProductByKey(const std::string& key) const;
  Shared<Product> GetProductIdByKey(const std::string& storeId) const;     // the catalogue's, or none
  std::string GetProductKeyById(const std::string& text) const;            // the store id of the first product whose name has the text, or ""
  std::string GetProductNameByIdStore(const std::string& storeId) const;   // or ""
  Shared<PurchasedProduct::Metadata> GetProductMetadata(const std::string& storeId) const;   // or none
  Shared<PurchasedProduct::Metadata> GetProductMetadataById(const std::string& key) const;
  bool AnyPurchased();   // gives back what was bought for good

  // ---------------------------------------------------------------- prices
  void SetPrice(Ref<Text> text, const std::string& key, const std::string& defaultPrice, const std::string& additionText = "") const;
  std::string GetPrice(const std::string& key, const std::string& defaultPrice) const;
  void UpdateListPriceText();   // looks for the price labels of all screens
  void UpdateListIAPButton();
  void UpdateLocalizePrice();   // writes the prices into them; every screen does it when it opens
  void Register(Ref<IAPButton> button);
  void Register(Ref<IAPPriceText> label);   // of a screen made later than the shop

  // ---------------------------------------------------------------- buying (iap_manager_buying.cpp)
  void BuyProduct(const std::string& catalogId);
  void BuyProductID(const std::string& storeId);
  void SetIAPAction(const std::string& catalogId, Action<> listener);   // what the purchase gives, besides what the scene says
  const ActionNamable* FindAction(const std::string& catalogId) const;
  bool GivesSomething(const std::string& storeId) const;   // else the purchase waits for a version of the game that knows it
  void RestorePurchases();
  static std::string HashReceipt(const std::string& receipt);
  static bool WasGranted(const std::string& transactionId);
  static const std::string& GrantedNow() { return granted; }   // the transaction whose goods are being given; "" outside of that

  // ---------------------------------------------------------------- purchases that wait (iap_manager_pending.cpp)
  TransactionHistory LoadTransactionHistory() const;
  void AddOrUpdateTransactionRecord(TransactionRecord record);
  void RemoveTransaction(const std::string& transactionId);
  void MarkTransactionSeen(const std::string& transactionId);
  std::vector<TransactionRecord> GetAllTransactions() const;   // that can be claimed or fail, the newest first
  int GetPendingCount() const;
  std::optional<TransactionRecord> GetTransactionById(const std::string& transactionId) const;
  void ClearPendingForCatalogName(const std::string& catalogId);
  void ClearAllPendingRecords();   // for developers: what the player hasn't claimed is gone
  void UpdatePendingStateMap();
  static bool TryGetPendingState(const std::string& catalogId, State& state);
  static void RemovePendingState(const std::string& catalogId);
  void SetState(State state, const std::string& catalogId);
  void HandleRestorePanelInstantHide();

  // ---------------------------------------------------------------- the makers' server, and the claim (iap_manager_claims.cpp)
  void CheckPurchasePending();
  bool ClaimTransaction(const std::string& transactionId);   // whether it gave the goods

 protected:
  void OnCreate() override;
  void OnStart() override;
  void OnQuit() override;

 private:
  using PendingMap = std::map<std::string, State>;
  struct Verdict {   // of the server; -1: it didn't say
    int purchaseState = -1, consumptionState = -1, acknowledgementState = -1;
  };

  void ArrangeActions();
  void InitializePurchasing();
  void OnInitialized();
  void OnInitializeFailed(const std::string& reason);
  Routine WaitUntilMainSceneLoaded();
  const std::vector<Shared<Product>>& Products() const { return IAPCatalog::Instance()->_products; }
  std::string StoreIdOf(const std::string& catalogId) const;   // exactly this one's, or ""

  Purchasing::Processing ProcessPurchase(const PurchasedProduct& bought);
  Purchasing::Processing OnProcessPurchasePassed(const PurchasedProduct& bought);
  Purchasing::Processing Defer(const PurchasedProduct& bought, double elapsed);
  Purchasing::Processing Forget(const PurchasedProduct& bought);
  bool Grant(const ActionNamable& action, const std::string& transactionId);
  void OnProcessPurchase(const std::string& storeId);
  void OnPurchaseFailed(const PurchasedProduct& product, PurchaseFailureReason reason);
  void Refuse(const std::string& storeId);
  void SaveFailedProduct(const PurchasedProduct& product);
  void RestoreDuplicateTransaction(const std::string& storeId);
  void SafeInvokeOnPurchaseSuccess(const Shared<Product>& product, std::string transactionId, const std::string& receipt = "");
  void LoadProcessedTransactions();
  void SaveProcessedTransactions();
  static void MarkGranted(const std::string& transactionId);
  void Confirm(const std::string& storeId, const char* when);
  Routine PollAndSavePendingProduct(std::string storeId, double timeOut, double interval);

  void SaveTransactionHistory(const TransactionHistory& history);
  void SavePendingProduct(const PurchasedProduct& product);
  void CheckAndSaveAllPendingPurchases();
  void ShowPending(const std::string& catalogId) const;   // on its labels and buttons
  void DeletePendingKeys(const std::string& catalogId);
  bool IsListed(const TransactionRecord& record) const;
  std::string PendingKeyOf(const std::string& storeId) const;   // in the map of states
  void InitPendingSnapshot();
  void OnTransactionHistoryChangedHandler();
  Routine ShowPendingPopupNextFrame();

  Routine CheckAllPendingTransactions();
  void OnVerdict(const PendingProductInfo& entry, const Verdict& verdict);
  void CheckAgainLater();
  Routine ReconcileProcessingRecords(std::vector<TransactionRecord> orphaned);
  Routine AskServer(std::string storeId, std::string receipt, Shared<Verdict> verdict);   // leaves it as it is when nobody answers
  Routine VerifyConsumptionAndFinalize(TransactionRecord record, double retryDelay);
  void Finalize(const TransactionRecord& record);
  void TrackPendingIAPClaim(const TransactionRecord& record);

  inline static Static<bool> isInitialized{false}, shouldTrackIAP{false};
  inline static Static<std::map<std::string, Action<>>> UICallback;   // by store id
  inline static Static<PendingMap> PendingStateMap;
  inline static Static<std::string> granted;

  std::vector<ActionNamable> _actions;   // what each product gives, by its catalogue id and in the catalogue's order
  DebugType _debugType = DebugType::Enable;

  std::map<std::string, double> _purchaseStartTimes;   // by store id, in real seconds
  std::vector<Ref<IAPPriceText>> _iapPriceTexts;
  std::vector<Ref<IAPButton>> _iapButtons;
  std::set<std::string> _processedTransactionIds, _lastPendingTxIds;
  RoutineHandle C_CheckIAPPending, recheck;
};

}   // namespace VormelLibs
