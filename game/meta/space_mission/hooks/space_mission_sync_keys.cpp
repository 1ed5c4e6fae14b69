/*
 * Keeps the race's small facts in the device's store, so that they outlast a restart: the rivals'
 * names, the fetched racers and what has already been shown by itself. Flags are stored as 1,
 * lists as JSON text.
 */
#include "game/meta/space_mission/hooks/space_mission_sync_keys.h"

#include "engine/device/store.h"
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"
#include "game/player/game_data.h"

using Bridge = SpaceMissionSyncToMain;
using Keys = SpaceMissionSyncKeys;

bool Bridge::IsAlreadyGetSocialDataBefore() { return Store::GetInt(Keys::AlreadyGetSocialDataSpaceMission) == 1; }
// Flag and names are written together, so a set flag means that a list was stored too.
void Bridge::SaveIsAlreadyGetSocialData(const List<std::string>& names) {
  Store::SetInt(Keys::AlreadyGetSocialDataSpaceMission, 1);
  ValueList all;
  for (const std::string& name : names) all.Add(name);
  Store::SetText(Keys::AI_NAME_LIST, Json::Write(all));
}
List<std::string> Bridge::LoadPrevAiNameList() {
  const Value stored = Json::Parse(Store::GetText(Keys::AI_NAME_LIST));
  // Text that isn't a list gives a null list, unlike a stored empty one, which gives an empty
  // list.
  if (!stored.Is<ValueList>()) return nullptr;
  List<std::string> names;
  for (const Value& name : stored.Get<ValueList>()) names.Add(name.Text());
  return names;
}

void Bridge::SaveRacerListFetchedBefore(const AiRacerInfoDto& racers) { Store::SetText(Keys::AiListFetchedBefore, ToJson(racers)); }
std::optional<AiRacerInfoDto> Bridge::LoadRacerListFromFetchedBefore() {
  AiRacerInfoDto racers;
  // Unreadable text gives no value rather than a half-filled record.
  if (!FromJson(Store::GetText(Keys::AiListFetchedBefore), racers)) return {};
  return racers;
}

void Bridge::SetLastAutoShowWhenFinishStage() { Store::SetInt(Keys::KEY_SPACE_MISSION_FINISH_STAGE_SHOW, 1); }
bool Bridge::IsAlreadyAutoShowWhenFinishStage() { return Store::GetInt(Keys::KEY_SPACE_MISSION_FINISH_STAGE_SHOW) == 1; }
// Stored plus one, which keeps 0 free for the reset below: level 0 is stored as 1, level 11 as 12.
void Bridge::SetLastLevelAutoShowWhenFinishState() { Store::SetInt(Keys::KEY_LAST_LEVEL_SHOW, GameData::GetCurrentLevel() + 1); }
void Bridge::ResetLastLevelAutoShowWhenFinishState() { Store::SetInt(Keys::KEY_LAST_LEVEL_SHOW, 0); }
int Bridge::GetLastLevelAutoShowWhenFinishState() { return Store::GetInt(Keys::KEY_LAST_LEVEL_SHOW); }
