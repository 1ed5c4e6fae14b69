/*
 * Counts progress towards each step of the ladder, marks a step ready when it fills up, and hands
 * its state to the row that shows it.
 */
#include "game/meta/weekly_challenge/progress/check_point.h"

#include "game/meta/weekly_challenge/booster_data_handler.h"
#include "game/meta/weekly_challenge/popups/check_point_ui.h"

void CheckPointProgress::SetTarget(int value) {
  if (_target < 1) return;
  _target = value;
  // Cuts the count to a lower target: 8 of 10 with a new target of 5 becomes 5 of 5, which is
  // full.
  _current = std::min(_current, value);
}

namespace WeeklyChallenge {

// A mission of 30 starts as 0 of 30; a mission of 0 is full from the start.
CheckPoint::CheckPoint(int index, std::optional<int> currentChainIndex, int mission, int quantity, const std::string& type)
    : CheckPoint(index, currentChainIndex, BoosterDataHandler::I()->GetRewardFromAbbreviatedFormat(type, quantity), {std::min(mission, 0), mission}) {
  if (!IsValid) Log::Error(Format("check point index: {0} reward is none type", index));
}
// Members are initialized in the order of their declaration, so IsValid must stay declared before
// Reward, which moves the reward away.
CheckPoint::CheckPoint(int index, std::optional<int> currentChainIndex, WeeklyReward reward, CheckPointProgress progress)
    : Index(index),
      IsValid(reward.RewardType() != BoosterName::RewardTypeNone),
      CurrentChainIndex(currentChainIndex),
      Progress(progress),
      Reward(std::move(reward)) {}

void CheckPoint::IncreaseProgress(int amount) {
  Progress.IncreaseProgress(amount);
  // A claimed step stays full but must not become ready a second time.
  if (IsFull() && !RewardClaimed) ReadyToBeClaimed = true;
}

void CheckPoint::GenerateUI(const Ref<CheckPointUI>& row, const CheckPointLook& look) {
  IsValid = static_cast<bool>(row);
  if (!row) return;
  UI = row;
  // Without a CurrentChainIndex the comparison is false, and no row shows as current.
  row->Init(Index, CurrentChainIndex == Index, IsFull(), Reward, look, TargetValue());
}

}   // namespace WeeklyChallenge
