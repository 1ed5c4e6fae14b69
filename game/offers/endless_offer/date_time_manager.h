#pragma once

#include "game/core/singletons.h"

class Text;

namespace EndlessOfferPlugin {

// The season in which the row runs, on the clock that the game gives.
class DateTimeManager : public SingletonComponent<DateTimeManager> {
  COMPONENT(DateTimeManager, Component)

 public:
  // A missing date leaves the old one. Another season or event begins the row anew.
  void Init(std::optional<DateTime> start, std::optional<DateTime> end, int season, const std::string& key);
  static void CheckResetSavedDataAfterEndEvent(int season, const std::string& key);

  TimeSpan GetEventRemainingTimeSpan() const;
  std::string GetEventRemainingTimeString() const;   // "2 DAYS", "27:04:05"
  void CheckResetEventAtEndTime();
  static std::string ConvertMinToHourMin(int minutes);

  bool IsInDuration = false;

 private:
  static std::optional<DateTime> GameTime();
  bool isEnding = false;
  DateTime _startDateTime, _endDateTime;
};

}   // namespace EndlessOfferPlugin

// The countdown on the home button.
class EndlessOfferHomeTimeCount : public Component {
  COMPONENT(EndlessOfferHomeTimeCount, Component)

 public:
  const Ref<Text>& TimeCountTMP() const { return timeCountTMP; }
  const Ref<Text>& TextTitle() const { return textTitle; }

 protected:
  void OnEnable() override { StartRoutine(SetEventCountdownTime()); }

 private:
  Routine SetEventCountdownTime();

  Ref<Text> timeCountTMP, textTitle;
  bool _isActiveAtEndTime = true;   // whether it stays when the season is over
};
