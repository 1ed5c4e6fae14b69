/*
 * Keeps the events that a pass knows and chooses the one that the player takes part in. Make
 * registers a list, fills it from the store and then merges in what was fetched, and the merged
 * list is stored again. UpdateCurrentEvent compares the list with the player's saved progress and
 * notes only the key of its choice. GetEventConfig looks that key up at each call, so an event
 * that was replaced in the list meanwhile is found in its new form.
 */
#include "game/meta/mission_pass/season/mission_pass_event_config.h"

#include "engine/device/store.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/events/game_event_info.h"
#include "game/events/schedule/game_event_config.h"
#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/meta/mission_pass/season/mission_pass_user_progress.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassEventConfig, FIELDS(remoteConfigKey, levelRequired, configData))
DESCRIBE(MissionPassEventConfigList, FIELDS(missionPassEventConfigs, missionPassName))

using Event = MissionPassEventConfig;

// The definition is checked last, since that reads the whole JSON text; the cheaper tests before
// it spare this for events that fail them.
bool Event::IsValid() const { return DefaultEventConfig::IsValid() && levelRequired >= 1 && MissionPassConfig::VerifyConfig(configData); }

// The game's level is one below the number that levelRequired is compared with: for 16, a current
// level of 15 is enough (15 + 1 >= 16), and 14 is not.
bool Event::IsMatchLevelRequired() const {
  const int level = MissionPassActionsRequired::Need(MissionPassActionsRequired::GetCurrentLevel,
                                                     "You must set action GetCurrentLevel if you want to get level in game");
  return level + 1 >= levelRequired;
}

// ---------------------------------------------------------------- the list and its cache

Shared<MissionPassEventConfigList> MissionPassEventConfigList::Make(const std::string& missionPassName) {
  const auto list = New<MissionPassEventConfigList>();
  list->missionPassName = missionPassName;
  MissionPassEventConfigManager::Instance().AddManager(missionPassName, list);
  // The cache has to be loaded before the fetch, which takes an empty list as a sign that every
  // valid event is new.
  list->LoadData();
  list->FetchAndCacheConfigs(false);
  return list;
}

void MissionPassEventConfigList::LoadData() {
  // Read into a record of its own, so that a text that can't be read, or one without a list,
  // leaves the present list alone. The name isn't taken over, as it is already part of the key.
  MissionPassEventConfigList cached;
  if (FromJson(Store::GetText(GetPlayerPrefsKey()), cached) && cached.missionPassEventConfigs)
    missionPassEventConfigs = cached.missionPassEventConfigs;
}
void MissionPassEventConfigList::SaveData() const { Store::SetText(GetPlayerPrefsKey(), ToJson(*this)); }

void MissionPassEventConfigList::FetchAndCacheConfigs(bool refreshData) {
  const auto fetched = KVTGameEvent::GameEventExtensions::FetchEvents<Event>(KVTGameEvent::GameEventConstant::MISSION_PASS.Id);
  // Without fetched events the list and its stored copy stay as they are. Events that merely no
  // longer come with a fetch aren't removed below either.
  if (fetched.empty()) return;
  // Asked before the loop, because the first Add would change the answer.
  const bool takesAll = missionPassEventConfigs.Empty();
  const auto pass = MissionPassMainController::Instance()->GetManager(missionPassName);
  const bool isInNone = !pass || !pass->UserProgress();   // whoever is in a season leaves it first, with what it owes him
  for (const Shared<Event>& event : fetched) {
    // The definition must be in place before IsValid, which verifies it. The key is copied only
    // afterwards, and Find and the cache go by that copy.
    event->configData = FirebaseRemoteConfigMgr::GetStringValue(event->Key());
    if (!event->IsValid()) continue;
    event->remoteConfigKey = event->Key();
    const Shared<Event> listed = Find(event->remoteConfigKey);
    if (takesAll || !listed) {
      missionPassEventConfigs.Add(event);
    } else if (refreshData || isInNone || !listed->enable) {   // it may be on again, or at another time
      // The new event takes the place of the old one instead of going to the end, so the order, by
      // which Newest chooses, stays the same.
      for (Shared<Event>& known : missionPassEventConfigs.All())
        if (known->remoteConfigKey == event->remoteConfigKey) known = event;
    }
  }
  for (const Shared<Event>& event : missionPassEventConfigs)
    if (event->IsValid()) Log::Info("Mission pass event: " + event->remoteConfigKey);
  SaveData();
}

// ---------------------------------------------------------------- which one the player takes part in

Shared<Event> MissionPassEventConfigList::Find(const std::string& key) const {
  const int index = missionPassEventConfigs.FindIndex([&](const auto& event) { return event->remoteConfigKey == key; });
  return index < 0 ? nullptr : missionPassEventConfigs[index];
}
Shared<Event> MissionPassEventConfigList::GetEventConfig() const { return Find(_eventToJoin); }

// Goes from the end to the front, so among several enabled events that fit, the one added last
// wins.
Shared<Event> MissionPassEventConfigList::Newest(bool (*fits)(const Event&)) const {
  for (int i = missionPassEventConfigs.Count() - 1; i >= 0; i--)
    if (missionPassEventConfigs[i]->enable && fits(*missionPassEventConfigs[i])) return missionPassEventConfigs[i];
  return nullptr;
}

// Whether the very season that was saved still runs. Another event with the same definition is a candidate, too.
bool MissionPassEventConfigList::Rejoin(const MissionPassUserProgress& saved) {
  // Only the same key and the same season number make the result true. A mere candidate sets
  // _eventToJoin as well, and that choice can outlast a false result: UpdateCurrentEvent replaces
  // it only if the saved event is still listed and enabled.
  bool isFound = false;
  for (int i = missionPassEventConfigs.Count() - 1; i >= 0; i--) {
    const Event& event = *missionPassEventConfigs[i];
    if (!event.enable || event.configData != saved.rawData || !event.IsRunning()) continue;
    _eventToJoin = event.remoteConfigKey;
    if (event.GetSeason() == saved.currentSeason && event.remoteConfigKey == saved.eventKey) isFound = true;
  }
  return isFound;
}

// Chooses in three steps: the saved season if it still runs, else the event of the saved progress
// if it is still enabled, and only without saved progress the best event of the list. So a player
// with a record isn't moved to a new season here just because a newer event was added.
void MissionPassEventConfigList::UpdateCurrentEvent(const MissionPassConfigData& configData) {
  Log::Info("Start choose current event");
  const std::string& key = configData.PlayerPrefsKeyUserProgress;
  // Must come before Read, or progress of the older format would be taken for a season to go on
  // with.
  if (Contains(Store::GetText(key), MissionPassConstant::KeyConditionUnlock)) Store::Delete(key);
  const Shared<MissionPassUserProgress> saved = MissionPassUserProgress::Read(Store::GetText(key));

  if (saved && Rejoin(*saved)) {
    Log::Info("Joined event: " + _eventToJoin);
  } else if (Log::Info("No any joined event."); saved) {
    // The saved season no longer runs or its definition differs. Its event stays chosen all the
    // same, so the player's progress keeps the event that it belongs to.
    const Shared<Event> old = Find(saved->eventKey);
    if (old && old->enable) {
      _eventToJoin = saved->eventKey;
      Log::Info("Restore old event: " + _eventToJoin);
    }
  } else {
    // An event that is within a season goes before one that is merely within its event time. If A
    // is in a season and B, added later, is between two, A is chosen; B would win only if none
    // were in a season.
    Shared<Event> best = Newest([](const Event& event) { return event.IsInEvent() && event.IsInSeason(); });
    if (!best) best = Newest([](const Event& event) { return event.IsInEvent(); });
    _eventToJoin = best ? best->remoteConfigKey : "";
    if (best) Log::Info("Joined highest priority event: " + _eventToJoin);
  }
  Log::Info("End choose current event");
}

MissionPassEventConfigManager& MissionPassEventConfigManager::Instance() {
  static Static<MissionPassEventConfigManager> instance;
  return instance;
}
// Uses find, as looking up an unknown name with [] would add an empty entry to the map.
Shared<MissionPassEventConfigList> MissionPassEventConfigManager::GetManager(const std::string& missionPassName) const {
  const auto found = _eventConfigLists.find(missionPassName);
  return found == _eventConfigLists.end() ? nullptr : found->second;
}

}   // namespace MetaLayer::MissionPass
