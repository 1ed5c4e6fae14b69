#pragma once

#include "game/meta/weekly_challenge/config/weekly_challenge_event_config.h"

// Keeps a copy of each configuration, by its place in the list: what the stored progress was made under.
class WeeklyDataSaveLoader {
 public:
  bool LoadData(int configIndex);   // false, and nothing changes, when there is none
  void SaveData(int configIndex) const;
  void SetData(const Shared<WeeklyChallengeEventConfig>& config, int configIndex);

  Shared<WeeklyChallengeEventConfig> Config;
};

// One configuration and its seasons, by the trusted clock.
class WeeklyDataProcessor {
 public:
  WeeklyDataProcessor(const Shared<WeeklyChallengeEventConfig>& config, int configIndex);
  void ClearData();
  void SetEvents() const;   // queues the ends of the season and of the pause after it

  bool DuringChallenge() const;
  bool DuringDelay() const;
  int GetCurrentSeason() const;   // 0 when it doesn't loop
  std::optional<DateTime> GetSeasonStartDate() const;
  std::optional<DateTime> GetSeasonEndDate() const;
  std::optional<TimeSpan> GetTimeTillEndSeason() const;   // none when it never ends, or is over

  Shared<WeeklyChallengeEventConfig> Config;   // in force: the given one, or the copy when that can't be used
  Shared<WeeklyChallengeEventConfig> Saved;    // the copy before it was renewed, to which the stored progress belongs; or none
  bool IsInitialized = true, IsValid = false, DataConfigChanged = false;

 private:
  WeeklyDataSaveLoader _saveLoader;
};
