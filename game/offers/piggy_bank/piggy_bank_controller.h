#pragma once

#include "engine/device/store.h"

// What the piggy bank holds.
class PiggyBankController {
 public:
  inline static const std::string PROGRESS = "PiggyBankProgress";

  static int GetPiggyBankProgress() { return Store::GetInt(PROGRESS); }
  static void SetPiggyBankProgress(int amount) { Store::SetInt(PROGRESS, amount); }
};
