#pragma once

#include "engine/base/base.h"

namespace VormelLibs {

// A purchase that wasn't simply received at once. The members' order is that of the stored text.
struct TransactionRecord {
  enum State { kPurchased, kFailed, kPending };   // purchased: the player may claim it

  std::string productId;       // the store id
  std::string transactionId;   // "__FAILED_..." when the store gave none
  std::string receipt;         // proves the purchase: never log it
  int purchaseState = kPurchased;
  bool claimed = false, seen = false;
  std::string actionName;
  bool isCustomAction = false;
  int64_t timestamp = 0;   // Unix seconds
  RECORD(TransactionRecord)

  static bool IsFailedId(const std::string& transactionId) { return transactionId.starts_with("__FAILED_"); }
};

struct TransactionHistory {
  std::vector<TransactionRecord> records;
  RECORD(TransactionHistory)
};

// Kept per product while the store hasn't decided, under "IAP_Pending_" and the store id.
struct PendingProductInfo {
  std::string productId, transactionId, receipt, actionName;
  bool isCustomAction = false;
  RECORD(PendingProductInfo)
};

}   // namespace VormelLibs
