/*
 * Starts the store and links the game's product names, the store's ids and the price labels.
 * OnCreate prepares the actions and the saved purchases, then OnStart asks the store to
 * initialise, and the answer comes later in OnInitialized, which fills in the prices. Until then
 * GetProduct finds nothing and labels show dots. Two kinds of id are in use, the catalogue's
 * productId and the store id, here the Google Play one, so check which of them a method takes.
 */
#include "game/store/iap_manager.h"

#include "engine/ui/graphics/text.h"
#include "game/ads/ads_listener.h"
#include "game/ads/ads_manager.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/reward_animation_parameter.h"
#include "game/app/state_manager.h"
#include "game/store/iap_button.h"
#include "game/store/iap_message.h"
#include "game/store/iap_price_text.h"
#include "game/store/restore_panel.h"
#include "services/advertising_id/advertising_id.h"

// The catalogue, the start, and the prices.

namespace VormelLibs {

DESCRIBE(IAPManager, FIELDS(_actions, _debugType))
DESCRIBE(TransactionRecord, FIELDS(productId, transactionId, receipt, purchaseState, claimed, seen, actionName, isCustomAction, timestamp))
DESCRIBE(TransactionHistory, FIELDS(records))
DESCRIBE(PendingProductInfo, FIELDS(productId, transactionId, receipt, actionName, isCustomAction))

namespace {

constexpr const char* kRemoveAds = "and.vormel.quinberryapp.removeads";

// A part of the catalogue name is enough; without a manager or a match the key is empty.
std::string KeyOf(const char* fragment) { return IAPManager::I() ? IAPManager::I()->GetProductKeyById(fragment) : ""; }

std::string ReadAdvertisingId() {
  // The id is optional: if it can't be read, the start goes on with an empty account.
  try {
    const std::string id = Service<AdvertisingId>().GetId();
    Log::Info("device advertising id is: " + id);
    return id;
  } catch (const std::exception&) {
    Log::Info("device advertising can't be fetched");
    return "";
  }
}

}   // namespace

std::string IAPConstant::KeySubscription1Week() { return KeyOf("vip_week"); }
std::string IAPConstant::KeySubscription1Month() { return KeyOf("vip_month"); }
std::string IAPConstant::KeySubscription1Year() { return KeyOf("vip_year"); }

// ---------------------------------------------------------------- the start

void IAPManager::OnCreate() {
  SetInstance(this);
  ArrangeActions();
  TryStep("The processed transactions could not be loaded: ", [&] { LoadProcessedTransactions(); });
  TryStep("The pending state could not be rebuilt: ", [&] { UpdatePendingStateMap(); });
}

// One for each product, in the catalogue's order. The scene names those that it binds; other screens add theirs.
void IAPManager::ArrangeActions() {
  // Collected apart and moved in at the end, so FindAction can still read the bound actions
  // meanwhile.
  std::vector<ActionNamable> arranged;
  for (const auto& product : Products()) {
    const ActionNamable* bound = FindAction(product->productId);
    arranged.push_back(bound ? *bound : ActionNamable{.actionName = product->productId});
  }
  _actions = std::move(arranged);
  // Comes after the move, which would otherwise throw this action away with the old list.
  SetIAPAction("RemoveAds", [] {
    AdsManager::I()->PurchaseRemoveAds();
    DelegateButtonManager::CheckAvailable("remove_ad");
  });
}

void IAPManager::OnStart() {
  IAPConstant::ENABLE_DEBUG = _debugType;
  UpdateListPriceText();
  if (!isInitialized) InitializePurchasing();
  StartRoutine(WaitUntilMainSceneLoaded());
  CheckPurchasePending();
  InitPendingSnapshot();
  // Added last, so changes that the steps above make at once don't reach the handler.
  OnTransactionHistoryChanged->Add(this, &IAPManager::OnTransactionHistoryChangedHandler);
}

void IAPManager::OnQuit() { CheckAndSaveAllPendingPurchases(); }

void IAPManager::InitializePurchasing() {
  IAPUtilities::DebugLog("Initialize Purchasing");
  Purchasing& store = Service<Purchasing>();
  // Both handlers are set before Initialize, so a purchase that the store reports while starting
  // finds them.
  store.ProcessPurchase = {this, &IAPManager::ProcessPurchase};
  store.OnPurchaseFailed = {this, &IAPManager::OnPurchaseFailed};

  const std::string account = ReadAdvertisingId();
  if (!account.empty()) Log::Info("adding device advertising id");
  List<PurchasedProduct::Definition> definitions;
  // The Google Play id is given twice, so definition.id can be compared with store ids such as
  // kRemoveAds.
  for (const auto& product : Products()) definitions.Add({product->storeId.GooglePlayStore, product->storeId.GooglePlayStore, product->_productType});
  store.Initialize(definitions, account).Then(this, [this](const Task<>& answer) {
    answer.Succeeded() ? OnInitialized() : OnInitializeFailed(answer.Error());
  });
}

void IAPManager::OnInitialized() {
  IAPUtilities::DebugLog("Initialized: SUCCESS");
  // Must come first: while it is false, GetProduct gives nothing, AnyPurchased returns false and
  // SetPrice writes dots.
  isInitialized = true;
  OnInitializeSuccess->Raise();
  AnyPurchased();   // else who reinstalls the game sees advertisements until the next start
  // Collects the labels again before they are priced, so those that appeared after OnStart are
  // included.
  UpdateListPriceText();
  UpdateLocalizePrice();
  UpdateListIAPButton();
  CheckPurchasePending();
}

void IAPManager::OnInitializeFailed(const std::string& reason) {
  IAPUtilities::DebugLog("OnInitializeFailed InitializationFailureReason:" + reason);
  OnInitializeFail->Raise();
}

Routine IAPManager::WaitUntilMainSceneLoaded() {
  Log::Info("Loaded scene: " + ToText(Scene::Active()));
  co_await Until([] { return Scene::IsLoaded(Scene::Active()); });
  onStartPurchase->Set([](std::string message) {
    IAPUtilities::DebugLog("Start purchase");
    SessionFlag::Enable = false;   // the way back from the store's own screen
    RestorePanel::Show(message);
  });
  onPurchaseFail->Add([](std::string message) {
    shouldTrackIAP = false;
    IAPUtilities::DebugLog("Purchase fail");
    // Being offline takes precedence over the message from the shop. Otherwise the message is
    // shown in capitals and the pop-up gets an empty reason.
    const std::string reason = NoInternetController::HasInternet() ? "" : "NO INTERNET";
    RestorePanel::Hide(reason.empty() ? ToUpper(message) : reason,   // as the shops' own handlers say it
                       [reason] { StateManager::I()->LoadPopup("StateShopNotifyPurchase", RewardAnimationParameter{.Reason = reason}); });
  });
  instantHidePanelBuying->Set([] {
    IAPUtilities::DebugLog("RestorePanel.didCallFromRestore: " + ToText(RestorePanel::didCallFromRestore.Get()));
    // A restore keeps its panel, as it has not ended with a single purchase.
    if (!RestorePanel::didCallFromRestore) RestorePanel::InstantHide();
  });
}

// Tells whether some product has a receipt and, on the way, turns advertisements off for an owner
// of kRemoveAds. It doesn't stop at the first receipt, or that product could be missed.
bool IAPManager::AnyPurchased() {
  if (!IsInitialized()) return false;
  bool any = false;
  for (const auto& product : Products()) {
    const auto owned = GetProduct(product->storeId.GooglePlayStore);
    if (!owned || !owned->HasReceipt()) continue;
    any = true;
    // A receipt alone is not enough: while the store calls the purchase pending, advertisements
    // stay.
    if (owned->definition.id != kRemoveAds || Service<Purchasing>().GetPurchaseState(kRemoveAds) == PurchaseState::Pending) continue;
    AdsManager::I()->PurchaseRemoveAds();
    DelegateButtonManager::CheckAvailable("remove_ad");
  }
  return any;
}

// ---------------------------------------------------------------- the catalogue

bool IAPManager::IsInitialized() const { return isInitialized; }

Shared<PurchasedProduct> IAPManager::GetProduct(const std::string& storeId) const {
  // An empty id or a store that has not started gives none, so callers test just the result.
  return storeId.empty() || !isInitialized ? Shared<PurchasedProduct>() : Service<Purchasing>().Find(storeId);
}
Shared<PurchasedProduct> IAPManager::GetProductByKey(const std::string& key) const { return GetProduct(GetProductKeyById(key)); }

// Takes a store id and gives the catalogue's entry, not the store's product, so it also works
// before the store has started.
Shared<Product> IAPManager::GetProductIdByKey(const std::string& storeId) const {
  for (const auto& product : Products())
    if (product->storeId.GooglePlayStore == storeId) return product;
  return nullptr;
}

// Takes a part of a productId and returns the store id of the first match in catalogue order, so
// the text must be distinctive.
std::string IAPManager::GetProductKeyById(const std::string& text) const {
  for (const auto& product : Products())
    if (Contains(product->productId, text)) return product->storeId.GooglePlayStore;
  return "";
}

std::string IAPManager::GetProductNameByIdStore(const std::string& storeId) const {
  if (const auto exact = storeId.empty() ? Shared<Product>() : GetProductIdByKey(storeId)) return exact->productId;
  for (const auto& product : Products()) {
    const std::string& known = product->storeId.GooglePlayStore;
    // The text may be a part of the store id: "removeads" would match kRemoveAds if the catalogue
    // sells it.
    if (known.empty() || !Contains(known, storeId)) continue;
    IAPUtilities::DebugLog("GetProductNameByIdStore: fallback contains match for id=" + storeId + " -> " + product->productId);
    return product->productId;
  }
  IAPUtilities::DebugLog("GetProductNameByIdStore: no match found for id=" + storeId);
  return "";
}

Shared<PurchasedProduct::Metadata> IAPManager::GetProductMetadata(const std::string& storeId) const {
  const auto product = GetProduct(storeId);
  // A copy, so later changes to the store's product don't show in it.
  return product ? New<PurchasedProduct::Metadata>(product->metadata) : nullptr;
}

Shared<PurchasedProduct::Metadata> IAPManager::GetProductMetadataById(const std::string& key) const {
  std::string storeId = StoreIdOf(key);   // "Endless Offer 10" is not the first product that "Endless Offer 1" is a part of
  // Runs only without an exact match, and compares both ways: for a product "Endless Offer 1", the
  // keys "Endless" and "Endless Offer 1 Sale" both match. A match with an empty store id doesn't
  // end the search.
  for (size_t i = 0; storeId.empty() && i < Products().size(); i++)
    if (const Product& product = *Products()[i]; Contains(product.productId, key) || Contains(key, product.productId))
      storeId = product.storeId.GooglePlayStore;
  // Before the store has started, a known key also ends in the warning and null.
  if (!storeId.empty() && IsInitialized()) return GetProductMetadata(storeId);
  Log::Warning("Cannot get Metadata. Due to ProductID of input " + key + " not exist in catalog product");
  return nullptr;
}

std::string IAPManager::StoreIdOf(const std::string& catalogId) const {
  // Runs to the end, so of two products with the same name the last one counts.
  std::string found;
  for (const auto& product : Products())
    if (product->productId == catalogId) found = product->storeId.GooglePlayStore;
  return found;
}

// ---------------------------------------------------------------- prices

void IAPManager::SetPrice(Ref<Text> text, const std::string& key, const std::string& defaultPrice, const std::string& additionText) const {
  if (!text) return;
  // Set both ways, so a label that was bold for its dots turns normal once it is priced.
  text->SetBold(!IsInitialized());
  if (!IsInitialized()) return text->SetText(". . .");
  const auto product = GetProduct(StoreIdOf(key));
  const std::string price = product ? product->metadata.localizedPriceString : "";
  // Reached when neither the store nor the caller has a price; additionText is left off here.
  if (price.empty() && defaultPrice.empty()) return text->SetText("NaN");
  text->SetText(additionText + (price.empty() ? defaultPrice : price));
}

std::string IAPManager::GetPrice(const std::string& key, const std::string& defaultPrice) const {
  const auto product = GetProduct(StoreIdOf(key));
  // The default stands in for a product that can't be found, which includes the time before the
  // store has started.
  return product ? product->metadata.localizedPriceString : defaultPrice;
}

// Hidden nodes are included so that screens not yet opened get their prices too.
void IAPManager::UpdateListPriceText() { _iapPriceTexts = Scene::FindAll<IAPPriceText>(Node::Hidden::Included); }
void IAPManager::UpdateListIAPButton() { _iapButtons = Scene::FindAll<IAPButton>(Node::Hidden::Included); }
void IAPManager::UpdateLocalizePrice() {
  // A label without its text looks for it once through the comma expression and is skipped if
  // there is still none.
  for (const auto& label : _iapPriceTexts)
    if (label && (label->TextPrice || (label->FindText(), label->TextPrice))) SetPrice(label->TextPrice, label->Id, label->DefaultPrice);
  // Comes after the prices, or they would be written over the mark of a waiting product.
  for (const auto& [catalogId, state] : *PendingStateMap)
    if (state == State::Pending) ShowPending(catalogId);
}
void IAPManager::Register(Ref<IAPButton> button) {
  // A button registers each time it is enabled, so the same one comes again and must not be listed
  // twice.
  if (std::find(_iapButtons.begin(), _iapButtons.end(), button) == _iapButtons.end()) _iapButtons.push_back(std::move(button));
}
void IAPManager::Register(Ref<IAPPriceText> label) {
  // The label is read before any test, so it must not be null.
  if (label->Id.empty() || std::find(_iapPriceTexts.begin(), _iapPriceTexts.end(), label) != _iapPriceTexts.end()) return;
  // Labels of destroyed screens are dropped here, so the list doesn't grow with each visit.
  std::erase_if(_iapPriceTexts, [](const Ref<IAPPriceText>& old) { return !old; });
  _iapPriceTexts.push_back(label);
  // The round of pricing in OnInitialized is over by now, so a late label gets its price here; an
  // earlier one waits for that round.
  if (IsInitialized()) SetPrice(label->TextPrice, label->Id, label->DefaultPrice);
}

}   // namespace VormelLibs
