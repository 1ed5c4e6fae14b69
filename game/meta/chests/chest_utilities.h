#pragma once

#include "game/player/rewards/reward_data.h"

// The numbers behind the two chests at home: one fills with won levels, the other with stars.
class ChestUtilities {
 public:
  // ---------------------------------------------------------------- levels
  static int GetLevelChestRewardNext();   // the step: the chest opens at step x 5 levels
  static void OnClaimLevelChest();
  static void ResetLevelChestProgress();

  // ---------------------------------------------------------------- stars
  static int GetStarChestProgress();
  static void SetStarChestProgress(int progress);   // never beyond what fills the chest
  static void IncreaseStarChestProgress(int amount);
  static void ResetStarChestProgress();
  static void IncreaseStar(int starCount, bool starFromClock);   // won just now; home moves them into the chest

  inline static Static<int> LastWonStars{0};   // of the last level, as they went towards the chest

  static List<DailyReward::RewardData> RandomChestReward();

  // ---------------------------------------------------------------- shown, but not claimed yet
  // Films and popups lie before a claim. Who ends the app there has everything at the next start.
  static void KeepUnclaimedStars(int starCount);
  static void KeepUnclaimedReward(const List<DailyReward::RewardData>& rewards);
  static void ClaimAllKept();

  static void Log(const std::string& message);
};
