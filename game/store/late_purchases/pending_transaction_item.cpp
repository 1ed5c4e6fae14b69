/*
 * Finds a readable name for a late purchase and sets up its row in the list. Setup takes the first
 * name that isn't empty: the one in the receipt, the manager's for the store id, the store id
 * itself, the transaction id, and a fixed text at last. The record's state and its claimed flag
 * then decide which texts, icon and button show.
 */
#include "game/store/late_purchases/pending_transaction_item.h"

#include "engine/base/regex.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/store/iap_manager.h"

namespace VormelLibs {

DESCRIBE(PendingTransactionItem, FIELDS(productNameText, statePendingText, stateFailedText, checkedIcon, claimButton))

namespace {

// If the text can't be parsed as it stands, outer quotes are cut off and one level of escaping is
// undone: {\"name\":\"A\"} becomes {"name":"A"}.
Value ParseLeniently(const std::string& text) {   // also a JSON text that was quoted once more
  if (const Value value = Json::Parse(text)) return value.Is<std::string>() ? Json::Parse(value.Text()) : value;
  return Json::Parse(ReplaceAll(ReplaceAll(std::string(Trim(text, "\"'")), "\\\"", "\""), "\\\\", "\\"));
}

Value Either(const Value& value, const char* a, const char* b) { return value[a] ? value[a] : value[b]; }

// Goes depth first, so a name nested under an earlier key wins over a "name" that comes later in
// the same map.
std::string NameIn(const Value& value) {   // the first one at any depth
  if (value.Is<ValueMap>()) {
    for (const auto& [key, inside] : value.Get<ValueMap>()) {
      if (key == "name" && inside.Is<std::string>() && !inside.Text().empty()) return inside.Text();
      if (const std::string name = NameIn(inside); !name.empty()) return name;
    }
  } else if (value.Is<ValueList>()) {
    for (const Value& inside : value.Get<ValueList>())
      if (const std::string name = NameIn(inside); !name.empty()) return name;
  }
  return "";
}

}   // namespace

// Searches from the most precise place to the vaguest: the product details inside the payload,
// then a "name" anywhere in the receipt, then a pattern over the raw text. A receipt that is no
// JSON ends the search at once.
std::string PendingTransactionItem::ExtractNameFromReceipt(const std::string& receipt) {
  if (receipt.empty()) return "";
  const Json::Result read = Json::Read(receipt);
  if (!read) {
    Log::Info("ExtractNameFromReceipt parse error: " + read.error);
    return "";
  }
  const Value payload = Either(read.value, "Payload", "payload");
  const Value details = Either(payload.Is<std::string>() ? ParseLeniently(payload.Text()) : payload, "skuDetails", "SkuDetails");
  for (const Value& entry : details.Get<ValueList>(ValueList())) {
    // An entry may be an object or a JSON text that holds one; "title" serves where "name" is
    // missing.
    const std::string name = Either(entry.Is<std::string>() ? ParseLeniently(entry.Text()) : entry, "name", "title").Text();
    if (!name.empty()) return name;
  }
  if (const std::string name = NameIn(read.value); !name.empty()) return name;
  static const Regex pattern(R"re("name"\s*:\s*"([^"]+)")re");
  const auto found = pattern.Find(receipt);
  return found ? found->groups.at(1) : "";
}

void PendingTransactionItem::Setup(const TransactionRecord& record, Action<std::string> onClaim) {
  transactionId = record.transactionId;
  std::string name = ExtractNameFromReceipt(record.receipt);
  if (name.empty()) name = IAPManager::I()->GetProductNameByIdStore(record.productId);
  for (const std::string& other : {record.productId, record.transactionId, std::string("Unknown product")})
    if (name.empty()) name = other;
  productNameText->SetText(name);

  // A state other than the three known ones shows in the pending text as "Unknown" and gets no
  // claim button.
  const bool isPaid = record.purchaseState == TransactionRecord::kPurchased, isFailed = record.purchaseState == TransactionRecord::kFailed;
  statePendingText->SetActive(!isPaid && !isFailed);
  statePendingText->SetText(record.purchaseState == TransactionRecord::kPending ? "Processing..." : "Unknown");
  stateFailedText->SetActive(isFailed);
  stateFailedText->SetText("Failed");
  checkedIcon->SetActive(isPaid && record.claimed);
  claimButton->SetActive(isPaid && !record.claimed);
  if (const auto image = TryGet<Image>(); image && isPaid && record.claimed) image->SetColour({0.5f, 0.5f, 0.5f, 1});
  // The handler keeps its own copy of the id, since the record is only borrowed for this call.
  claimButton->onClick.Set([id = transactionId, onClaim] { onClaim(id); });
}

}   // namespace VormelLibs
