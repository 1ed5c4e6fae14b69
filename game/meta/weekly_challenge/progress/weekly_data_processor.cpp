/*
 * Decides which configuration of the weekly challenge is in force and answers questions about its
 * seasons. The constructor reads the stored copy for the index first, then checks the given
 * configuration and, if it is valid, stores it over that copy. The queries work on Config and ask
 * the RealTimeManager for the time, so they also answer from the old copy when the given
 * configuration was refused; SetEvents does not.
 */
#include "game/meta/weekly_challenge/progress/weekly_data_processor.h"

#include "engine/device/store.h"
#include "game/core/time_server/real_time_manager.h"
#include "game/meta/weekly_challenge/progress/weekly_challenge_player_prefs.h"
#include "game/meta/weekly_challenge/weekly_date_time_event_manager.h"

static DateTime Now() { return RealTimeManager::GetRealCurrentTime(); }

// ---------------------------------------------------------------- the copy

static std::string KeyOf(int configIndex) { return WeeklyChallengePlayerPrefs::I()->GetSavedConfigPref() + "_" + ToText(configIndex); }

// The index is part of the key, so a configuration given another index meets the copy that was
// stored there before.
bool WeeklyDataSaveLoader::LoadData(int configIndex) {
  const std::string text = Store::GetText(KeyOf(configIndex));
  if (text.empty()) return false;
  const auto stored = WeeklyChallengeEventConfig::FromStored(Json::Parse(text));
  if (!stored) {
    Log::Warning("The stored configuration of the weekly challenge can't be read");
    return false;
  }
  Config = stored;
  return true;
}
// Needs a Config; SetData sets it before calling this.
void WeeklyDataSaveLoader::SaveData(int configIndex) const { Store::SetText(KeyOf(configIndex), Json::Write(Config->ToValue())); }
void WeeklyDataSaveLoader::SetData(const Shared<WeeklyChallengeEventConfig>& config, int configIndex) {
  Config = config;
  SaveData(configIndex);
}

// ---------------------------------------------------------------- the configuration

WeeklyDataProcessor::WeeklyDataProcessor(const Shared<WeeklyChallengeEventConfig>& config, int configIndex) {
  // Has to come before SetData, which overwrites the stored text. Saved keeps pointing to the old
  // copy after that.
  if (_saveLoader.LoadData(configIndex)) Saved = Config = _saveLoader.Config;
  IsValid = WeeklyDataValidator::ValidateConfig(config);
  // The old copy, if there was one, stays in Config, and the stored text is left as it is.
  if (!IsValid) return;
  // Config is still the old copy here, which is what the new one is compared with.
  DataConfigChanged = WeeklyDataValidator::CheckIfHasCriticalChanges(Config, config);
  _saveLoader.SetData(config, configIndex);
  Config = config;
}

// Saved and the stored text remain; only the configuration in force is dropped.
void WeeklyDataProcessor::ClearData() {
  Config = nullptr;
  IsValid = DataConfigChanged = false;
}

void WeeklyDataProcessor::SetEvents() const {
  if (!IsValid) return Log::Warning("Weekly Challenge Set Events: Data invalid. Can't set new event");
  const DateTime now = Now();
  if (!Config->IsInEvent(now)) return Log::Warning("Weekly Challenge Set Events: Is Not In Event. Can't set new event");
  const auto events = WeeklyDateTimeEventManager::I();
  if (!Config->IsLoop()) {
    const auto end = Config->EndDate();
    // A challenge without an end date queues nothing.
    if (!end || now > *end) return;
    // Without a loop no pause follows, so both events fall on the same second, the last before the
    // end.
    events->AddEvent(EventID::OnEndSeason, end->AddSeconds(-1));
    events->AddEvent(EventID::OnEndDelay, end->AddSeconds(-1));
    return;
  }
  const int season = Config->GetSeason(now);
  const auto end = Config->GetSeasonEndDate(season), next = Config->GetSeasonStartDate(season + 1);
  if (end && now <= *end) events->AddEvent(EventID::OnEndSeason, *end);
  // With a season ending on 8 March at 00:00 and the next starting on 10 March at 00:00, this
  // falls on 9 March at 23:59:59. When the two dates are equal there is no pause, and only
  // OnEndSeason is queued.
  if (next && now <= *next && (!end || *end != *next)) events->AddEvent(EventID::OnEndDelay, next->AddSeconds(-1));
}

bool WeeklyDataProcessor::DuringChallenge() const { return Config && (Config->IsLoop() ? Config->IsInSeason(Now()) : Config->IsInEvent(Now())); }
bool WeeklyDataProcessor::DuringDelay() const { return Config && Config->IsLoop() && Config->IsInDelayTime(Now()); }
int WeeklyDataProcessor::GetCurrentSeason() const { return Config && Config->IsLoop() ? Config->GetSeason(Now()) : 0; }
// Needs a Config, as do the two methods after it; the three before it also answer without one.
std::optional<DateTime> WeeklyDataProcessor::GetSeasonStartDate() const { return Config->GetSeasonStartDate(Config->GetSeason(Now())); }
std::optional<DateTime> WeeklyDataProcessor::GetSeasonEndDate() const { return Config->GetSeasonEndDate(Config->GetSeason(Now())); }

std::optional<TimeSpan> WeeklyDataProcessor::GetTimeTillEndSeason() const {
  const auto end = Config->IsLoop() ? GetSeasonEndDate() : Config->EndDate();
  const DateTime now = Now();
  // At the very moment of the end this is a span of zero; only afterwards is it none.
  return end && *end >= now ? std::optional(*end - now) : std::nullopt;
}
