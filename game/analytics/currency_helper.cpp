/*
 * Loads currency rates and uses them to add up the stored purchases in dollars. UpdateCurrencyList
 * is registered as the OnApplied step of remote configuration, and its rates must be in place
 * before the sum means anything.
 */
#include "game/analytics/currency_helper.h"

#include "engine/scene/assets.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/remote_config/remote_config_keys.h"
#include "game/store/purchased_spend_history.h"

namespace {
const Registry<RemoteConfigPart>::Entry kRates("currency rates", {.OnApplied = &CurrencyHelper::UpdateCurrencyList});
}   // namespace

void CurrencyHelper::UpdateCurrencyList() {
  const auto& configured = FirebaseRemoteConfigMgr::currencyRateData.Get();
  // The file among the assets is read only when no rates are configured.
  const std::string text = configured ? *configured : Assets::ReadFile("settings/currency_rates", {".json"}).value_or("");
  InitData(Json::Parse(text).Get<ValueMap>());
}

void CurrencyHelper::InitData(const ValueMap& currencyData) {
  Map<std::string, float> rates;
  for (const auto& [code, rate] : currencyData) rates.Set(code, static_cast<float>(rate.Number()));
  // The whole table is replaced, so a currency absent from the new data loses its old rate.
  currencyRates = rates;
}

float CurrencyHelper::CheckAndConvertToUSD() {
  if (!*PurchasedSpendHistory::Ins) PurchasedSpendHistory::LoadData();
  float sum = 0;
  for (const Price& price : PurchasedSpendHistory::Ins.Get()->Prices) {
    const float rate = currencyRates->Get(price.CurrencyCode);
    // Leaves out purchases without a usable rate, which also prevents a division by zero.
    if (rate <= 0) continue;
    Log::Info("currencyRates[" + price.CurrencyCode + "]: " + ToText(rate));
    // Rates are units for a dollar, hence the division: 50 units at a rate of 25 add 2 dollars.
    sum += price.ProductPrice / rate;
  }
  Log::Info(ToText(sum));
  return sum;
}
