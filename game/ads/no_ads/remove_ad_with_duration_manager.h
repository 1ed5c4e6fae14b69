#pragma once

#include "game/core/singletons.h"

class CSVReader;

// Days without ads: some at the first opening, some with each purchase, as the remote value "DayNoAd" grants them.
class RemoveAdWithDurationManager : public Singleton<RemoveAdWithDurationManager> {
 public:
  static constexpr const char* REGEX_PATTERN = R"(^(0|[1-9]\d*)\|((0\.\d*[1-9]\d*)|([1-9]\d*(?:\.\d+)?))$)";   // days|price of a day
  static constexpr const char *KEY_FIRST_OPEN = "RemoveAdFewDayFirstOpen", *KEY_REMOVE_AD_EXPIRATION_DAY = "RemoveAdExpirationDay";

  void Init();                                      // with every set of remote values
  void CheckExpirationDate();                       // when home opens or closes
  void AddDuration(const std::string& productId);   // after a purchase
  void AddDuration(int days);
  void RemoveAdWithDuration(int days);   // from now on, or after the days that are left
  void IncreaseExpirationDay(int days);
  DateTime GetExpirationDay() const;   // now when there is none
  bool DidFirstOpen() const;
  void SetDidFirstOpen();

 private:
  void AddPendingDays();
  void Check();

  Shared<CSVReader> _csvReader;
  std::string _config = "0|1000000";
  std::optional<std::pair<int, float>> _configData;
};
