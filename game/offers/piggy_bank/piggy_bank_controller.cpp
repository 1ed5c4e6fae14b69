/*
 * Fills the piggy bank from won levels and multiplies its content on request. Two registry entries
 * hook it into the game, and both paths end in SetPiggyBankProgress.
 */
#include "game/offers/piggy_bank/piggy_bank_controller.h"

#include "game/levels/level_rule.h"
#include "game/player/coin_holder.h"
#include "game/player/game_data.h"

DESCRIBE(PiggyBankController)

namespace {
const Registry<CoinHolder>::Entry kCoins("piggy bank", {.MultiplyBy = [](int factor) {
                                           PiggyBankController::SetPiggyBankProgress(
                                               MultiplySaturated(PiggyBankController::GetPiggyBankProgress(), factor));
                                         }});
const Registry<LevelRule>::Entry kSavings("piggy bank", {.OnWon = [](const LevelRule::Won& level) {
                                            if (level.number >= PiggyBankController::GetLevelRequired()) PiggyBankController::SaveWin();
                                          }});
}   // namespace

void PiggyBankController::SaveWin() {
  // A full bank takes nothing, and LastSaved says so with 0.
  LastSaved = IsFull() ? 0 : INCREASE_VALUE;
  IncreaseProgress(LastSaved);
}
void PiggyBankController::IncreaseProgress(int amount) {
  // The sum saturates before the cap; a wrapped, negative sum would pass min unnoticed.
  const int next = std::min(AddSaturated(GetPiggyBankProgress(), amount), MAX);
  Log::Warning(ToText(next));
  SetPiggyBankProgress(next);
}
bool PiggyBankController::MeetLevelRequire() { return GameData::GetCurrentLevel() + 1 >= GetLevelRequired(); }
