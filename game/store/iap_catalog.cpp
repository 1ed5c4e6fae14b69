/*
 * Reads the products from a JSON file on the first call of Instance and keeps them in the file's
 * order.
 */
#include "game/store/iap_catalog.h"

#include "engine/scene/assets.h"

namespace VormelLibs {

Shared<IAPCatalog> IAPCatalog::Instance() {
  static Static<Shared<IAPCatalog>> shared;
  if (!*shared) {
    // Kept even if the file turns out to be missing: the list is then empty, and Instance doesn't
    // read again.
    shared = New<IAPCatalog>();
    shared.Get()->UpdateProductList();
  }
  return shared;
}

void IAPCatalog::UpdateProductList() {
  const auto text = Assets::ReadFile("IAPProductCatalog", {".json"});
  if (!text) return Log::Warning("IAPProductCatalog.json not found");
  jsonCalalog = *text;
  ReadAndConvertToProducts();
}

void IAPCatalog::ReadAndConvertToProducts() {
  if (jsonCalalog.empty()) return;
  const Json::Result read = Json::Read(jsonCalalog);
  // Returns before the clear, so broken text leaves the earlier products in place.
  if (!read) return Log::Error("The product catalogue is broken: " + read.error);
  _products.clear();
  for (const Value& row : read.value["products"].Get<ValueList>()) {
    const Value stores = row["storeIDs"];
    _products.push_back(New<Product>(Product{.productId = row["id"].Text(),
                                             ._productType = static_cast<ProductType>(row["type"].Whole()),
                                             .storeId = {stores[0]["id"].Text(), stores[1]["id"].Text()}}));
  }
}

}   // namespace VormelLibs
