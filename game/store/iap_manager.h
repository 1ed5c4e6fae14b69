#pragma once

#include "game/core/singletons.h"

struct Product {
  std::string productId;   // what its purchase is known by
};

namespace VormelLibs {

// Buying. Without a store there are no products.
class IAPManager : public SceneSingleton<IAPManager> {
  COMPONENT(IAPManager, Component)

 public:
  Shared<Product> GetProductIdByKey(const std::string& productId) const;   // none when the catalogue hasn't got it
  bool IsInitialized() const { return false; }                             // whether the store answers
};

}   // namespace VormelLibs
