#pragma once

#include "engine/base/data/enum.h"
#include "engine/base/date_time.h"
#include "engine/base/static.h"

namespace NewFeature::DailyOffer {

ENUM(DailyOfferAvailableReason, None, ConfigDisabled, Bought, OfferDurationWrongValue, TimeUp, NotEnoughLevel)

struct DailyOfferConstant {
  static constexpr int LevelToShow = 20;
  inline static Static<int> OfferDuration{3};   // today's window in minutes, 0 for none
  static constexpr const char* KeyUserDataLastTimeSetOffer = "DailyOfferLastTimeSetOffer";
  static constexpr const char* KeyUserDataDailyOfferBuyIAP = "DailyOfferBuyIAP";
  static constexpr const char* KeyUserDataAutoShowDailyOffer = "AutoShowDailyOffer";
  static constexpr const char* KeyUserDataAvailableTime = "DailyOfferAvailableTime";
};

// Whether and how long the offer runs today is drawn once a day.
class DailyOfferUtilities {
 public:
  inline static Static<NewFeature::DailyOffer::DailyOfferAvailableReason> DailyOfferAvailableReason;   // of the last answer

  static void Init();
  static bool IsAvailable();
  static bool IsUnlocked();   // by level, or by the starter pack

  static bool IsFirstTimeInDay();
  static void SetFistTimeInDay();
  static TimeSpan GetTimeSpanRemaining();
  static double GetTimeRemaining() { return GetTimeSpanRemaining().TotalSeconds(); }

  static void SetBuyToday();
  static void ResetBuyToday();
  static bool DidBuyToday();
  static int GetAvailableTime();
  static void SetAvailableTime(int value);
  static void Log(const std::string& message);
};

}   // namespace NewFeature::DailyOffer
