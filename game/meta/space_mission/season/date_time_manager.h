#pragma once

#include "game/meta/space_mission/singleton.h"

class Text;

// The clock of the season, on the device's time. Another season or another race begins everything anew.
class DateTimeManager : public SpaceMissionPlugin::Singleton<DateTimeManager> {
  COMPONENT(DateTimeManager, Component)

 public:
  void Init(std::optional<DateTime> start, std::optional<DateTime> end, int currentSeason, const std::string& eventKey);
  TimeSpan GetEventRemainingTimeSpan() const;   // none when no end is known
  std::string GetEventRemainingTimeString() const;
  double GetTotalMinuteOfEventTime() const;   // of the season
  void CheckResetEventAtEndTime();            // a second later, if the time is up
  static std::string ConvertMinToHourMin(int min);

  bool IsInDuration = false;

 private:
  Routine ResetAtEndTime();

  DateTime _startDateTime, _endDateTime;
};

// What is left of the season, on the home button.
class SpaceMissionHomeTimeCount : public Component {
  COMPONENT(SpaceMissionHomeTimeCount, Component)

 protected:
  void OnEnable() override;

 private:
  Routine Count();

  Ref<Text> timeCountTMP;
  bool _isActiveAtEndTime = false;   // it stays when the time is up
};
