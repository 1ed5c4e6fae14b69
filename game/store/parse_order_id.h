#pragma once

#include <string>

namespace Quinberry::InAppPurchase {

// Finds the store's order id in a receipt; "" when it has none.
class ParseOrderId {
 public:
  static std::string GetPayload(const std::string& receipt);
  static std::string GetOrderId(const std::string& receipt);
};

}   // namespace Quinberry::InAppPurchase
