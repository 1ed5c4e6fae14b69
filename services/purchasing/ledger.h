#pragma once

#include "services/purchasing/purchasing.h"

// What the practice shop remembers of its customers: one file in the data folder. Nobody pays anything.
struct Sale {
  std::string product, transaction, token;
  PurchaseState state = PurchaseState::Purchased;
  int64_t time = 0;         // Unix seconds: of the order, then of the payment
  bool confirmed = false;   // the game has the goods
  int64_t expires = 0;      // of a subscription
  int renewals = 0;         // that are left
  RECORD(Sale)
};

class Ledger {
 public:
  static std::vector<Sale> All();
  static std::optional<Sale> Latest(const std::string& product);
  static Sale Add(Sale sale);             // gives it a transaction and a token
  static void Update(const Sale& sale);   // the one with its transaction
  static std::string ReceiptOf(const Sale& sale, const std::string& title);
};
