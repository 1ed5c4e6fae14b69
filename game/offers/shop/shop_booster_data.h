#pragma once

#include <string>
#include <vector>

struct BoosterPriceData {
  int Price = 0, Quantity = 0;
  std::string SaleMessage;   // empty: no label
};

// How the booster shop sells one kind.
struct ShopBoosterData {
  std::vector<::BoosterPriceData> BoosterPriceData;   // in the order of its rows
  std::string TrackEvent, TrackLimitedEvent;          // for analytics
  std::string SpendOnItem, Title, Description;
};
