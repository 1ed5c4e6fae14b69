/*
 * Holds one number, CoinToContinue, which starts at 100.
 */
#pragma once

#include "engine/base/static.h"

class ContinueConstant {
 public:
  inline static Static<int> CoinToContinue{100};
};
