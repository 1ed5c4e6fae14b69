/*
 * Keeps a queue of coming ends, earliest first, and raises the matching event once the real time
 * reaches the first. While enabled, CheckEvents is registered with UpdateManager for the home
 * screen, but does nothing until IsStarted is set. The queue is stored as JSON after each change
 * made by AddEvent or CheckEvents.
 */
#include "game/meta/weekly_challenge/weekly_date_time_event_manager.h"

#include "engine/base/data/data_for_optional.h"
#include "engine/device/store.h"
#include "game/core/time_server/real_time_manager.h"
#include "game/core/update_manager.h"

DESCRIBE(DateTimeEvent, FIELDS(EventID, DateTime))
DESCRIBE(WeeklyDateTimeEventManager, FIELDS(onEndChallenge, onEndInterval))

namespace {

constexpr const char* kSaved = "save_data";
constexpr const char* kNoEvents = "WeeklyDateTimeEventManager error: gameEvent not set";

}   // namespace

void WeeklyDateTimeEventManager::OnCreate() {
  // Both events are needed. Without them the component disables itself, and AddEvent then refuses
  // with the same error.
  if (onEndChallenge && onEndInterval) return;
  Log::Error(kNoEvents);
  SetEnabled(false);
}
void WeeklyDateTimeEventManager::OnEnable() {
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->RegisterAction(ScreenEnum::Home, {this, &WeeklyDateTimeEventManager::CheckEvents});
}
void WeeklyDateTimeEventManager::OnDisable() {
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->UnRegisterAction(ScreenEnum::Home, {this, &WeeklyDateTimeEventManager::CheckEvents});
}

void WeeklyDateTimeEventManager::AddEvent(EventID id, std::optional<DateTime> dateTime) {
  if (!IsEnabled()) return Log::Error(kNoEvents);
  if (!dateTime) return;
  if (!_events) _events = List<DateTimeEvent>();
  _events.Add({id, dateTime->WithKind(DateKind::None)});
  // CheckEvents looks only at the first entry, so the order must hold. Equal dates stay in the
  // order they were added.
  std::stable_sort(_events.All().begin(), _events.All().end(),
                   [](const DateTimeEvent& a, const DateTimeEvent& b) { return a.DateTime < b.DateTime; });
  SaveEvent();
}

// Stored after the listeners have run: one that found its season still going on has loaded the queue as it was before, and hears again.
void WeeklyDateTimeEventManager::CheckEvents() {
  if (!IsStarted || !_events || _events.Empty()) return;
  const DateTimeEvent next = _events.First();
  if (!next.DateTime || *next.DateTime > RealTimeManager::GetRealCurrentTime()) return;
  // Taken out before the event is raised, because a listener may reload or extend the queue and
  // the first entry could then be another. One entry goes per call, so two overdue ends take two
  // calls.
  _events.RemoveAt(0);
  (next.EventID == EventID::OnEndDelay ? onEndInterval : onEndChallenge)->Raise();
  SaveEvent();
}

void WeeklyDateTimeEventManager::LoadEvent() {
  const std::string text = Store::GetText(kSaved);
  if (text.empty()) return;
  const Value stored = Json::Parse(text);
  if (!stored.Is<ValueList>()) return Log::Warning("The stored ends of the weekly challenge can't be read");
  DataTypeOf<List<DateTimeEvent>>::Get().Read(&_events, stored);
}
void WeeklyDateTimeEventManager::SaveEvent() {
  // A null queue writes nothing and leaves the stored text alone, whereas an emptied one replaces
  // it with an empty list.
  if (_events) Store::SetText(kSaved, Json::Write(DataTypeOf<List<DateTimeEvent>>::Get().Write(&_events)));
}
// Clears the store only; _events stays, and the next SaveEvent would write it back.
void WeeklyDateTimeEventManager::ClearSavedEvent() { Store::SetText(kSaved, ""); }
