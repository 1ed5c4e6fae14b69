#pragma once

#include "engine/base/base.h"

// Turns what the player has spent into US dollars.
class CurrencyHelper {
 public:
  inline static Static<Map<std::string, float>> currencyRates;   // units of each currency for a dollar, by ISO code

  static void UpdateCurrencyList();   // from remote configuration
  static void InitData(const ValueMap& currencyData);
  static float CheckAndConvertToUSD();   // all purchases on this device whose currency is known
};
