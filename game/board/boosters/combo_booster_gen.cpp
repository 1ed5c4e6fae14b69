/*
 * Turns a combo count into a booster in three steps. The count gives a table level, the player's
 * progress against the clock picks one of that level's two rows, and a weighted draw picks the
 * booster within the row.
 */
#include "game/board/boosters/combo_booster_gen.h"

#include "game/board/counters/clock_controller.h"
#include "game/board/game_logic_controller.h"
#include "game/flow/game_manager.h"

namespace {

using enum SSObjectType;

RewardComboBoosterData One(SSObjectType type, float probability) { return {{type, 1}, probability}; }

// The keys are built from a prefix and the level, and at() throws on a missing one, so each level
// that TableLevel can return needs both rows.
const std::map<std::string, std::vector<RewardComboBoosterData>> kRewards = {
    {"TimeLv1", {One(Magnet1, 1)}},
    {"CountLv1", {One(ExtraTime1, 0.5f), One(Freeze, 0.5f)}},
    {"TimeLv2", {One(Magnet1, 0.6f), One(Magnet2, 0.4f)}},
    {"CountLv2", {One(ExtraTime2, 0.6f), One(Freeze, 0.4f)}},
    {"TimeLv3", {One(Magnet2, 0.5f), One(Magnet3, 0.3f), One(Magnet1, 0.2f)}},
    {"CountLv3", {One(ExtraTime2, 0.4f), One(ExtraTime3, 0.4f), One(Freeze, 0.2f)}},
};

// Below 20 only exact counts earn something: 10 gives level 2, but 11 gives 0. From 20 on each
// further count gives level 3.
int TableLevel(int combo) {
  if (combo >= 20) return 3;
  if (combo == 10 || combo == 15) return 2;
  return combo == 5 ? 1 : 0;
}

}   // namespace

SpecialObjectData ComboBoosterGen::GetRewardByCombo(int comboCount) const {
  const int level = TableLevel(comboCount);
  if (!level) return {};
  const bool isQuick = PercentObjectsCompleted() >= PercentTimePassed();
  const auto& rewards = kRewards.at((isQuick ? "CountLv" : "TimeLv") + ToText(level));
  std::vector<float> probs;
  for (const auto& reward : rewards) probs.push_back(reward.Probability);
  return rewards[RandomByWeight(probs)].Booster;
}

size_t ComboBoosterGen::RandomByWeight(const std::vector<float>& probs) {
  float sum = 0;
  for (const float weight : probs) sum += weight;
  // The draw is scaled by the sum, so weights needn't add up to 1. With 0.4, 0.4, 0.2 and x = 0.5,
  // the first weight is passed, x drops to about 0.1, and index 1 wins.
  float x = GameRandom().Unit() * sum;
  for (size_t i = 0; i < probs.size(); i++) {
    if (probs[i] > x) return i;
    x -= probs[i];
  }
  // Reached when rounding leaves x just past the last weight.
  return probs.size() - 1;
}

float ComboBoosterGen::PercentObjectsCompleted() {
  const auto board = GameLogicController::I();
  if (board->totalPair <= 0) return 0;   // after a restore nobody knows how many there were
  return 1 - static_cast<float>(board->pairCount) / static_cast<float>(board->totalPair);
}

float ComboBoosterGen::PercentTimePassed() { return GameManager::I()->ClockController->PercentTimePassed(); }
