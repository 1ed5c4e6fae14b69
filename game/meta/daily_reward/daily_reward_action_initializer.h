#pragma once

namespace DailyReward {

// The game's side of the calendar: rewards fly and are granted, a video doubles them.
class DailyRewardActionInitializer {
 public:
  static void Init();
};

}   // namespace DailyReward
