#pragma once

#include "engine/base/base.h"
#include "services/purchasing/purchased_product.h"

struct StoreId {
  std::string AppleAppStore, GooglePlayStore;   // the second one is what the game calls the store id
};

// Something that is sold, under the game's own name for it.
struct Product {
  std::string productId;
  ProductType _productType = ProductType::Consumable;
  StoreId storeId;
  std::string defaultPrice;
};

namespace VormelLibs {

// All products, in the order of assets/IAPProductCatalog.json. There stand their prices in the practice shop and their contents, too.
class IAPCatalog {
 public:
  static Shared<IAPCatalog> Instance();   // read when it is first asked for

  void UpdateProductList();
  void ReadAndConvertToProducts();

  std::string jsonCalalog;
  std::vector<Shared<Product>> _products;
};

}   // namespace VormelLibs
