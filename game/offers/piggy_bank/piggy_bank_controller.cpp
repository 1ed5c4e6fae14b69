#include "game/offers/piggy_bank/piggy_bank_controller.h"

#include "game/player/coin_holder.h"

namespace {
const Registry<CoinHolder>::Entry kCoins("piggy bank", {.MultiplyBy = [](int factor) {
  PiggyBankController::SetPiggyBankProgress(MultiplySaturated(PiggyBankController::GetPiggyBankProgress(), factor));
}});
}   // namespace
