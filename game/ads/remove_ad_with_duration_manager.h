#pragma once

#include "game/core/singletons.h"

// Days without ads: some at the first opening, some with each purchase, as remote configuration grants them.
class RemoveAdWithDurationManager : public Singleton<RemoveAdWithDurationManager> {
 public:
  void Init() {}                                          // with every set of remote values
  void CheckExpirationDate() {}                           // when home opens or closes
  void AddDuration(const std::string& /*productId*/) {}   // after a purchase
  void RemoveAdWithDuration(int /*days*/) {}
};
