#include "game/offers/piggy_bank/piggy_bank_controller.h"

#include "game/player/coin_holder.h"
#include "game/player/game_data.h"

DESCRIBE(PiggyBankController)

namespace {
const Registry<CoinHolder>::Entry kCoins("piggy bank", {.MultiplyBy = [](int factor) {
                                           PiggyBankController::SetPiggyBankProgress(
                                               MultiplySaturated(PiggyBankController::GetPiggyBankProgress(), factor));
                                         }});
}   // namespace

void PiggyBankController::IncreaseProgress(int amount) {
  const int next = std::min(AddSaturated(GetPiggyBankProgress(), amount), MAX);
  Log::Warning(ToText(next));
  SetPiggyBankProgress(next);
}
bool PiggyBankController::MeetLevelRequire() { return GameData::GetCurrentLevel() + 1 >= GetLevelRequired(); }
