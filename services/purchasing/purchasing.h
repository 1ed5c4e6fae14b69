#pragma once

#include "services/purchasing/purchased_product.h"
#include "services/service.h"

ENUM(PurchaseFailureReason, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
     DuplicateTransaction, Unknown)
ENUM(PurchaseState, Purchased, Cancelled, Pending)

// What the store makes of a subscription's receipt.
struct SubscriptionInfo {
  std::string productId;
  DateTime purchaseDate, expireDate;   // universal
  bool isFreeTrial = false, isCancelled = false, isAutoRenewing = false;
};

// The device's store. What was paid comes through ProcessPurchase, and again after every start until the game has confirmed it.
class Purchasing {
 public:
  enum class Processing { Complete, Pending };   // Complete confirms it at once

  virtual ~Purchasing() = default;
  virtual Task<> Initialize(const List<PurchasedProduct::Definition>& products, const std::string& accountId) = 0;
  virtual List<Shared<PurchasedProduct>> Products() = 0;   // of the store, with prices; empty before it has answered
  Shared<PurchasedProduct> Find(const std::string& id) {   // or none
    for (const auto& product : Products())
      if (product->definition.id == id) return product;
    return nullptr;
  }

  virtual void InitiatePurchase(const std::string& id) = 0;
  virtual void ConfirmPendingPurchase(const std::string& id) = 0;   // harmless when repeated
  virtual PurchaseState GetPurchaseState(const std::string& id) = 0;
  virtual SubscriptionInfo GetSubscriptionInfo(const std::string& id) = 0;   // of a product with a receipt
  virtual Task<> RestoreTransactions() = 0;

  Func<Processing, const PurchasedProduct&> ProcessPurchase;
  Action<const PurchasedProduct&, PurchaseFailureReason> OnPurchaseFailed;
};
