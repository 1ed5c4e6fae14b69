#pragma once

#include "game/core/singletons.h"
#include "game/meta/weekly_challenge/event_assets.h"

ENUM(EventID, OnEndSeason, OnEndDelay)

struct DateTimeEvent {
  ::EventID EventID = ::EventID::OnEndSeason;
  std::optional<::DateTime> DateTime;
  RECORD(DateTimeEvent)
};

// Tells at home when a season, or the pause after it, is over by the trusted clock. What has yet to come is stored: an end that
// passed while the app was closed is told at the next visit.
class WeeklyDateTimeEventManager : public SceneSingleton<WeeklyDateTimeEventManager> {
  COMPONENT(WeeklyDateTimeEventManager, Component)

 public:
  void AddEvent(EventID id, std::optional<DateTime> dateTime);   // without a date there is nothing to add
  void LoadEvent();                                              // those stored, if there are any
  void SaveEvent();
  void ClearEvent() { _events = List<DateTimeEvent>(); }
  void ClearSavedEvent();

  bool IsStarted = false;

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  void CheckEvents();

  Shared<PlainGameEvent> onEndChallenge, onEndInterval;
  List<DateTimeEvent> _events = nullptr;   // by date
};
