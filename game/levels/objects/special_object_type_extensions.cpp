/*
 * Decides whether a seasonal set takes part now: its season must have a row in the table, the
 * player's next level must reach the row's required level, and today must fall in its yearly
 * window.
 */
#include "game/levels/objects/special_object_type_extensions.h"

#include "engine/time/time.h"
#include "game/levels/objects/special_object_manager.h"
#include "game/levels/packs/special_pack.h"
#include "game/player/game_data.h"

namespace {

using Type = ObjectManagement::Object::SpecialObjectType;

struct Season {
  Type type;
  DateTime start, end;
  int requiredLevel;
};

// None and DinosaurPack have no row and give null, which callers turn into false.
const Season* SeasonOf(Type type) {
  static const Season seasons[] = {
      {Type::Birthday, {2023, 9, 1}, {2023, 10, 1}, 1},
      {Type::Halloween_2021, {2023, 10, 15}, {2023, 11, 1}, 1},
      {Type::Christmas_2021, {2023, 12, 1}, {2024, 1, 1}, 1},
      {Type::Halloween_2023, {2023, 10, 15}, {2023, 11, 1}, SpecialPackHelper::RequiredLevel},
      {Type::Christmas_2023, {2023, 12, 1}, {2024, 1, 1}, SpecialPackHelper::RequiredLevel},
  };
  for (const Season& season : seasons)
    if (season.type == type) return &season;
  return nullptr;
}

}   // namespace

bool SpecialObjectTypeExtensions::IsAttendingEvent(Type type) {
  const Season* season = SeasonOf(type);
  return season && MeetRequiredLevel(type, GameData::GetCurrentLevel() + 1) && IsDateWithinRange(Time::Now(), season->start, season->end);
}

bool SpecialObjectTypeExtensions::MeetRequiredLevel(Type type, int levelNumber) {
  const Season* season = SeasonOf(type);
  return season && levelNumber >= season->requiredLevel;
}

// Moves both ends by the years between start and now; the end itself is excluded. On 20 December
// 2025 the Christmas row becomes 1 December 2025 to 1 January 2026. A window must not reach past 1
// January, because a January date is measured against the start later that same year.
bool SpecialObjectTypeExtensions::IsDateWithinRange(DateTime now, DateTime start, DateTime end) {
  if (end <= start) return false;
  const int years = now.Year() - start.Year();
  return start.AddYears(years) <= now && now < end.AddYears(years);
}

bool SpecialObjectTypeExtensions::IsSpecialObjectUnlocked(Type type) { return SpecialEventPackManager::IsUnlockedSpecialEventPack(ToText(type)); }
