#pragma once

#include "engine/base/static.h"

// What a continue costs and gives where no remote table says otherwise.
class ContinueConstant {
 public:
  static constexpr int BonusTimeContinueVideo = 60, ObjectToReturn = 8;
  inline static Static<int> CoinToContinue{100};
  inline static Static<int> CurrentBonusTimeContinueVideo{BonusTimeContinueVideo}, CurrentObjectToReturn{ObjectToReturn};
};
