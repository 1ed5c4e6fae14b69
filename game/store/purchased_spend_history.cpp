/*
 * Keeps the list of purchases in memory and, as one JSON text, in the device's store. Questions
 * and additions go through Purchases(), which loads the list at first use; each addition writes
 * the whole list again.
 */
#include "game/store/purchased_spend_history.h"

#include "engine/device/store.h"

DESCRIBE(Price, FIELDS(ProductId, ProductPrice, CurrencyCode))
DESCRIBE(PurchasedSpendHistory, FIELDS(Prices))

namespace {

constexpr const char* purchasedSpendHistory = "purchasedSpendHistory";

const List<Price>& Purchases() {
  if (!*PurchasedSpendHistory::Ins) PurchasedSpendHistory::LoadData();
  return PurchasedSpendHistory::Ins.Get()->Prices;
}

}   // namespace

void PurchasedSpendHistory::LoadData() {
  // Set before the text is read, so that Ins exists even when nothing is stored or the text is
  // unreadable.
  Ins = New<PurchasedSpendHistory>();
  const std::string stored = Store::GetText(purchasedSpendHistory);
  if (!stored.empty() && !FromJson(stored, *Ins.Get())) Log::Error("the history of purchases can't be read");
}

void PurchasedSpendHistory::SaveData() {
  // Needs a loaded Ins; AddData sees to that by calling Purchases() first.
  const std::string json = ToJson(*Ins.Get());
  Store::SetText(purchasedSpendHistory, json);
  Log::Info(json);
}

void PurchasedSpendHistory::AddData(const Price& price) {
  Purchases().Add(price);
  SaveData();
}

bool PurchasedSpendHistory::DidBuy(const std::string& productId) {
  return Purchases().FindIndex([&](const Price& p) { return !p.ProductId.empty() && Contains(p.ProductId, productId); }) >= 0;
}
bool PurchasedSpendHistory::DidBuyAnyThing() { return !Purchases().Empty(); }
