#pragma once

#include "engine/base/base.h"

class Graphic;
class Text;

namespace DailyReward {

struct DailyRewardConstant {
  inline static const std::string KeyUserDataFirstDayClaim = "DailyRewardFirstDayClaim", KeyUserDataLastTimeClaim = "DailyRewardLastTimeClaim",
                                  KeyUserDataDailyRewardClaimCount = "DailyRewardDailyRewardClaimCount",
                                  KeyUserDataDailyRewardRemoteConfig = "DailyRewardRemoteConfig";
  static constexpr int DailyRewardBonusMultiple = 2, TotalDay = 7;
  inline static const std::string NextRewardString = "Tomorrow: ";
};

// The player's row of daily claims: one each calendar day, and a day left out starts it anew.
class DailyRewardUtilities {
 public:
  // These two end a broken row.
  static bool IsAbleToShowDailyReward();                 // whether a claim is due
  static float GetRemainingTimeToGetNextDailyReward();   // seconds; 0 when one is due

  static int GetDisplayDay();         // the day that is current on the calendar
  static void SetDailyRewardData();   // a claim was made
  static void ResetData();

  static int GetDailyRewardCount();   // claims in this row
  static void SetDailyRewardCount(int count);
  static void AddDailyRewardCount();
  static void ResetDailyRewardCount() { SetDailyRewardCount(0); }
  static void SetFirstTimeShow();
  static void SetLastTimeClaimDailyReward(DateTime date);   // stores now, whatever the date
  static std::optional<DateTime> GetLastTimeClaimDailyReward();
  static void ClearFirstTimeShowDailyReward();
  static void ClearLastTimeClaimDailyReward();

  static void FormatTextTimer(Ref<Text> text, float timeRemaining, const std::string& additionString = "");
  static std::string GetTimeFormat(int seconds);
  static void SetAlpha(Ref<Graphic> graphic, float alpha);
};

}   // namespace DailyReward
