#pragma once

#include "engine/time/routine.h"
#include "game/events/schedule/default_event_config.h"

class Text;

// What the features that run in seasons do alike.
namespace KVTGameEvent {

// The one of these events whose season it is: the last on the list. Or none.
template <class T>
Shared<T> FindRunning(const std::vector<Shared<T>>& events, DateTime at, const std::function<bool(const T&)>& isWanted = {}) {
  for (auto event = events.rbegin(); event != events.rend(); ++event)
    if ((*event)->IsInSeason(at) && (!isWanted || isWanted(**event))) return *event;
  return nullptr;
}

// Which season of which event a feature has seen last, in the store under two keys of its own. With each new one it begins anew;
// leaving the event (season -1) counts as one, too.
class SeenSeason {
 public:
  SeenSeason(std::string seasonKey, std::string eventKey) : _seasonKey(std::move(seasonKey)), _eventKey(std::move(eventKey)) {}

  int Season() const;             // -1: none yet
  std::string EventKey() const;   // "": none yet
  void Remember(int season, const std::string& eventKey) const;
  void BeginAnewIfChanged(int season, const std::string& eventKey, const Action<>& begin) const;   // remembers them after `begin`

 private:
  std::string _seasonKey, _eventKey;
};

// Keeps the player's records of the last few seasons that ended, for one feature, in the store under a key of its own. When only the clock
// was wrong, he returns to his season and finds his record again.
class LeftSeasons {
 public:
  explicit LeftSeasons(std::string key) : _key(std::move(key)) {}

  void Keep(const std::string& event, int season, const std::string& record) const;
  std::string Get(const std::string& event, int season) const;   // "": none

 private:
  std::string _key;
};

// How buttons and popups show what is left of a season: "5 DAYS", "1 DAY", "23:59:59", "Finished".
std::string SeasonTimeText(TimeSpan left);
std::string MinutesText(int minutes);                  // of a reward for a time: "45m", "2h", "1h 30m"
Routine ShowTimeLeft(Ref<Text> label, DateTime end);   // until it is stopped; right also when the app was away meanwhile

}   // namespace KVTGameEvent
