/*
 * Answers lookups on the leaderboard settings: the settings object itself, the pictures for a
 * rank, and the hours of the boards' time zone. The zone is kept as display text; TimezoneHours
 * finds that text in kTexts and takes the number of the matching enum value as the offset. Ranks
 * count from 0 throughout.
 */
#include "game/social/leaderboards/ss_leaderboard_setting.h"

#include "game/social/kit/ss_setting.h"
#include "services/backend/computer_players/world.h"

template <>
struct KVTGameEvent::StringValueAttribute<RegionTimezone> {
  // The text is compared as a whole, with its UTC part, so a changed label no longer matches
  // settings that hold the old one. The enum counts up by one from -11, which makes Europe_London
  // 0 and Pacific_Kiritimati 14; a zone inserted in between would shift all behind it.
  static constexpr std::pair<RegionTimezone, const char*> kTexts[] = {
      {RegionTimezone::Pacific_Midway, "Pacific/Midway (UTC-11)"},
      {RegionTimezone::Pacific_Honolulu, "Pacific/Honolulu (UTC-10)"},
      {RegionTimezone::America_Anchorage, "America/Anchorage (UTC-9)"},
      {RegionTimezone::America_Los_Angeles, "America/Los_Angeles (UTC-8)"},
      {RegionTimezone::America_Boise, "America/Boise (UTC-7)"},
      {RegionTimezone::America_Bahia_Banderas, "America/Bahia_Banderas (UTC-6)"},
      {RegionTimezone::America_New_York, "America/New_York (UTC-5)"},
      {RegionTimezone::America_Montserrat, "America/Montserrat (UTC-4)"},
      {RegionTimezone::America_Sao_Paulo, "America/Sao_Paulo (UTC-3)"},
      {RegionTimezone::Atlantic_South_Georgia, "Atlantic/South_Georgia (UTC-2)"},
      {RegionTimezone::Atlantic_Azores, "Atlantic/Azores (UTC-1)"},
      {RegionTimezone::Europe_London, "Europe/London (UTC+0)"},
      {RegionTimezone::Europe_Amsterdam, "Europe/Amsterdam (UTC+1)"},
      {RegionTimezone::Europe_Helsinki, "Europe/Helsinki (UTC+2)"},
      {RegionTimezone::Asia_Qatar, "Asia/Qatar (UTC+3)"},
      {RegionTimezone::Asia_Dubai, "Asia/Dubai (UTC+4)"},
      {RegionTimezone::Asia_Oral, "Asia/Oral (UTC+5)"},
      {RegionTimezone::Asia_Dhaka, "Asia/Dhaka (UTC+6)"},
      {RegionTimezone::Asia_Bangkok, "Asia/Bangkok (UTC+7)"},
      {RegionTimezone::Asia_Hong_Kong, "Asia/Hong_Kong (UTC+8)"},
      {RegionTimezone::Asia_Tokyo, "Asia/Tokyo (UTC+9)"},
      {RegionTimezone::Australia_Sydney, "Australia/Sydney (UTC+10)"},
      {RegionTimezone::Antarctica_Casey, "Antarctica/Casey (UTC+11)"},
      {RegionTimezone::Antarctica_McMurdo, "Antarctica/McMurdo (UTC+12)"},
      {RegionTimezone::Pacific_Apia, "Pacific/Apia (UTC+13)"},
      {RegionTimezone::Pacific_Kiritimati, "Pacific/Kiritimati (UTC+14)"},
  };
};

DESCRIBE(LeaderboardData, FIELDS(LeaderboardID, LeaderboardName, Aggregation, LimitTopRank))
DESCRIBE(SSLeaderboardSetting,
         FIELDS(LevelToShowLeaderboard, Leaderboards, Medals, Cell_You, Cell_Other, Cell_Top, colorTextYou, colorTextOther, timezone))

const char *const SocialLeaderboardData::UserLevel = World::kPlayers, *const SocialLeaderboardData::GuildLevel = World::kTeams,
                  *const SocialLeaderboardData::Season = World::kSeason;

Shared<SSLeaderboardSetting> SSLeaderboardSetting::I() {
  const auto all = SSSetting::I();
  // Without the asset each call makes a new object, so a change written to it is lost by the next
  // call. HasSetting tells the two cases apart.
  return all && all->LeaderboardSetting ? all->LeaderboardSetting : New<SSLeaderboardSetting>();
}
bool SSLeaderboardSetting::HasSetting() {
  const auto all = SSSetting::I();
  return all && all->LeaderboardSetting;
}

Shared<Sprite> SSLeaderboardSetting::GetMedal(int index) const {
  // With three medals, index 5 gives the last one and -1 the first. The empty case has to be
  // caught first, since size() - 1 would wrap around.
  return Medals.empty() ? nullptr : Medals[std::min(static_cast<size_t>(std::max(index, 0)), Medals.size() - 1)];
}
Shared<Sprite> SSLeaderboardSetting::GetCell(int rank, bool isMe) const {
  // Being the player goes before rank: whoever leads the board still sees Cell_You on the own row.
  if (isMe) return Cell_You;
  return rank >= 0 && rank < static_cast<int>(Cell_Top.size()) ? Cell_Top[static_cast<size_t>(rank)] : Cell_Other;
}
int SSLeaderboardSetting::TimezoneHours() const {
  // "America/Los_Angeles (UTC-8)" gives -8. The offset is fixed, without summer time, and a result
  // of 0 can mean London as well as an unknown text.
  for (const auto& [zone, text] : KVTGameEvent::StringValueAttribute<RegionTimezone>::kTexts)
    if (timezone == text) return static_cast<int>(zone);
  return 0;
}
