#pragma once

// A won level, as the cauldron pays for it.
struct MagicCauldronCurrencyParam {
  int LevelType = 0;   // how hard it was
  int MultiplyCount = 1;
  int CurrencyReceived = 0;   // filled by the cauldron
};
