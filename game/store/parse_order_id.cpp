/*
 * Gets the order id out of JSON nested as text: the receipt holds Payload, that text holds json,
 * and that one holds orderId. Member parses one layer at a time.
 */
#include "game/store/parse_order_id.h"

#include "engine/base/base.h"

namespace Quinberry::InAppPurchase {

namespace {

std::string Member(const std::string& json, const char* name) {
  const std::string text = Json::Parse(json)[name].Get<std::string>();
  if (text.empty()) Log::Error(std::string("a receipt has no ") + name);   // never its text, which proves the purchase
  return text;
}

}   // namespace

std::string ParseOrderId::GetPayload(const std::string& receipt) { return Member(receipt, "Payload"); }

std::string ParseOrderId::GetOrderId(const std::string& receipt) {
  const std::string payload = GetPayload(receipt);
  // An empty layer ends the descent, so a receipt without Payload logs one error and not three.
  const std::string purchase = payload.empty() ? "" : Member(payload, "json");
  return purchase.empty() ? "" : Member(purchase, "orderId");
}

}   // namespace Quinberry::InAppPurchase
