#pragma once

#include "engine/base/base.h"

struct Price {
  std::string ProductId;
  float ProductPrice = 0;
  std::string CurrencyCode;
  RECORD(Price)
};

// Everything the player has bought on this device, with its price.
struct PurchasedSpendHistory {
  List<Price> Prices;
  RECORD(PurchasedSpendHistory)

  inline static Static<Shared<PurchasedSpendHistory>> Ins;   // none before LoadData
  static void LoadData();
  static void SaveData();
  static void AddData(const Price& price);   // and saves
  static bool DidBuy(const std::string& productId);
  static bool DidBuyAnyThing();
};
