/*
 * Remembers in the store which season a feature saw last and the records of seasons the player
 * left, and turns time left into text. SeenSeason compares the current season with the stored pair
 * and restarts the feature on a difference. LeftSeasons keeps its encoded records together in one
 * JSON map under one key.
 */
#include "game/events/schedule/event_season.h"

#include "engine/device/store.h"
#include "engine/time/time.h"
#include "engine/ui/graphics/text.h"
#include "game/core/saves/string_compression.h"
#include "game/core/time_from_event_helper.h"

namespace KVTGameEvent {

int SeenSeason::Season() const { return Store::GetInt(_seasonKey, -1); }
std::string SeenSeason::EventKey() const { return Store::GetText(_eventKey); }

void SeenSeason::Remember(int season, const std::string& eventKey) const {
  Store::SetInt(_seasonKey, season);
  Store::SetText(_eventKey, eventKey);
}

void SeenSeason::BeginAnewIfChanged(int season, const std::string& eventKey, const Action<>& begin) const {
  // Both must match, as two events can have the same season number.
  if (Season() == season && EventKey() == eventKey) return;
  begin();
  // Stored last, so `begin` can still read the season before through Season() and EventKey().
  Remember(season, eventKey);
}

void LeftSeasons::Keep(const std::string& event, int season, const std::string& record) const {
  const ValueMap seasons = Json::Parse(Store::GetText(_key)).Get<ValueMap>();
  const std::string id = event + "/" + ToText(season);
  seasons.Remove(id);   // the newest stands last
  seasons.Set(id, StringCompression::Encode(record));
  // At most four stay; a fifth pushes out the one kept longest ago.
  if (seasons.Count() > 4) seasons.Remove(seasons.Keys().First());
  Store::SetText(_key, Json::Write(seasons));
}

std::string LeftSeasons::Get(const std::string& event, int season) const {
  return StringCompression::Decode(Json::Parse(Store::GetText(_key))[event + "/" + ToText(season)].Text());
}

std::string SeasonTimeText(TimeSpan left) {
  if (left <= TimeSpan()) return "Finished";
  if (left.TotalDays() <= 1) return CountdownText(left);
  // Whole days are counted: 36 hours are 1.5 days and give "1 DAY", 60 hours give "2 DAYS".
  return Format(left.TotalDays() > 2 ? "{0} DAYS" : "{0} DAY", left.Days());
}

std::string MinutesText(int minutes) {
  if (minutes < 60) return Format("{0}m", minutes);
  return minutes % 60 ? Format("{0}h {1}m", minutes / 60, minutes % 60) : Format("{0}h", minutes / 60);
}

Routine ShowTimeLeft(Ref<Text> label, DateTime end) {
  for (;;) {
    label->SetText(SeasonTimeText(end - Time::Now()));
    co_await UnscaledSeconds(0.2);   // oftener than it changes: no second is skipped
  }
}

}   // namespace KVTGameEvent
