#pragma once

#include "engine/base/base.h"
#include "services/purchasing/purchased_product.h"

struct StoreId {
  std::string AppleAppStore,
      GooglePlayStore;   // the second one is what the game calls the store id
};

// Something that is sold, under the game's own name for it.
struct Product {
  std::string productId;
  ProductType _productType = ProductType::Consumable;
  StoreId storeId;
  std::string defaultPrice;
};
