#pragma once

#include "engine/base/base.h"

// A built-in table of keys and prices.
class CSVReader {
 public:
  explicit CSVReader(const std::string& filePath);
  float GetDefaultPrice(const std::string& key) const { return prices.Get(key, 0); }

 private:
  Map<std::string, float> prices;
};
