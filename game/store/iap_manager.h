#pragma once

#include "game/core/helpers/action_extension.h"
#include "game/core/singletons.h"
#include "game/store/iap_catalog.h"

class Text;

namespace VormelLibs {

// Buying. While no store answers there are no products, prices read ". . .",
// and whoever buys is told that it failed.
class IAPManager : public SceneSingleton<IAPManager> {
  COMPONENT(IAPManager, Component)

 public:
  enum class State { Normal, Pending };   // Pending: the store hasn't decided yet

  // ---------------------------------------------------------------- hooks
  inline static Static<Action<>> UICallback;   // for the next purchase that is granted, then empty again
  inline static Static<Signal<std::string>> onStartPurchase,
      onPurchaseFail;   // with a message for the player
  inline static Static<Signal<PurchasedProduct>> OnTrackIAP;
  inline static Static<Signal<Shared<Product>>> OnPurchaseSuccess;   // once a transaction; none when the catalogue hasn't
                                                                     // got the product
  inline static Static<Signal<>> OnInitializeSuccess, OnInitializeFail, instantHidePanelBuying, OnTransactionHistoryChanged;

  // ---------------------------------------------------------------- catalogue
  bool IsInitialized() const { return false; }                             // whether the store answers
  Shared<Product> GetProductIdByKey(const std::string& storeId) const;     // or none
  std::string GetProductKeyById(const std::string& text) const;            // the store id of the first product whose name has the text, or ""
  std::string GetProductNameByIdStore(const std::string& storeId) const;   // or ""
  Shared<PurchasedProduct::Metadata> GetProductMetadataById(const std::string& key) const;   // or none

  // ---------------------------------------------------------------- prices
  void SetPrice(Ref<Text> text, const std::string& key, const std::string& defaultPrice, const std::string& additionText = "") const;
  std::string GetPrice(const std::string& key, const std::string& defaultPrice) const;
  void UpdateListPriceText() {}   // looks for the price labels of all screens
  void UpdateLocalizePrice() {}   // and writes the prices into them

  // ---------------------------------------------------------------- buying
  void BuyProduct(const std::string& catalogId);
  void SetIAPAction(const std::string& catalogId,
                    Action<> listener);   // what the purchase gives, besides what
                                          // the scene says
  void CheckPurchasePending() {}

  // ---------------------------------------------------------------- purchases
  // that wait
  void SetState(State, const std::string& /*catalogId*/) {}
  static bool TryGetPendingState(const std::string&, State&) { return false; }
  void UpdatePendingStateMap() {}
  void ClearPendingForCatalogName(const std::string&) {}

 protected:
  void OnStart() override;

 private:
  std::vector<Shared<Product>> _products;
  std::vector<ActionNamable> _actions;   // what each product gives, by its name
};

}   // namespace VormelLibs
