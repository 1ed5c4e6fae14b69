/*
 * Holds the state of each event in memory and writes it to one JSON file per event. StateOf reads
 * a file when its id is first used and serves both reads and changes from then on. A change puts
 * the id on a waiting list; OnUpdate writes the whole list once no further change has come for a
 * short while, and pausing, quitting or destroying the component writes it at once. The maps are
 * static, while the list and its timer belong to the component, which StateOf makes on demand.
 */
#include "game/events/game_event_player_prefs.h"

#include "engine/device/store.h"
#include "engine/scene/scene.h"
#include "engine/time/time.h"

namespace KVTGameEvent {

DESCRIBE(GameEventPlayerPrefsManager)

static Static<Ref<GameEventPlayerPrefsManager>> instance;
// One shared object for each id, made by Get on first request and kept from then on.
static Static<std::map<std::string, Shared<GameEventPlayerPrefs>>> _generatedGameEventPlayerPrefs;
// The states by id. Once an id is in here its file isn't read again, so later changes to the file
// from outside go unseen.
static Static<std::map<std::string, ValueMap>> _dictionary;
// In seconds, counted from the last change of any event.
static constexpr float _delayTimeToSave = 0.2f;

void GameEventPlayerPrefsManager::OnCreate() { instance = this; }

Shared<GameEventPlayerPrefs> GameEventPlayerPrefsManager::Get(const GameEventInfo& info) {
  auto& prefs = (*_generatedGameEventPlayerPrefs)[info.Id];
  if (!prefs) prefs = New<GameEventPlayerPrefs>(info.Id);
  return prefs;
}

static ValueMap Read(const std::string& gameEventID) {
  const auto text = Store::ReadFile(GameEventPlayerPrefsManager::FilePath(gameEventID));
  if (!text) Log::Info("GameEventPlayerPrefsManager: Error loading string from file: there is none of " + gameEventID);
  // A missing file is the normal start of a new event and gives an empty state.
  return text ? Json::Parse(*text).Get<ValueMap>() : ValueMap();
}

ValueMap GameEventPlayerPrefsManager::StateOf(const std::string& gameEventID) {
  // The component has to exist before a change can wait for its write, as its OnUpdate does the
  // writing.
  if (!instance) Node::Make("GameEventPlayerPrefsManager")->Add<GameEventPlayerPrefsManager>();
  auto found = _dictionary->find(gameEventID);
  // Also stores the empty state of an event without a file, so the disk is asked only once.
  if (found == _dictionary->end()) found = _dictionary->emplace(gameEventID, Read(gameEventID)).first;
  return found->second;
}

// ---------------------------------------------------------------- changes

void GameEventPlayerPrefsManager::Set(const std::string& gameEventID, const std::string& key, Value value) {
  StateOf(gameEventID).Set(key, std::move(value));
  // Not forced: several changes in a row end in a single write.
  SaveToFile(gameEventID, false);
}
void GameEventPlayerPrefsManager::PlayerPrefs_SetLong(const std::string& gameEventID, const std::string& key, int64_t value) {
  Set(gameEventID, key, value);
}
void GameEventPlayerPrefsManager::PlayerPrefs_SetFloat(const std::string& gameEventID, const std::string& key, float value) {
  Set(gameEventID, key, value);
}
// An empty text is a value and is stored; only a missing one deletes the key.
void GameEventPlayerPrefsManager::PlayerPrefs_SetString(const std::string& gameEventID, const std::string& key, std::optional<std::string> value) {
  if (value)
    Set(gameEventID, key, *value);
  else
    PlayerPrefs_DeleteKey(gameEventID, key);
}
void GameEventPlayerPrefsManager::PlayerPrefs_SetDateTime(const std::string& gameEventID, const std::string& key, DateTime value) {
  // Kept as text, which PlayerPrefs_GetDateTime turns back with FromBinaryText.
  Set(gameEventID, key, value.ToBinaryText());
}
void GameEventPlayerPrefsManager::PlayerPrefs_DeleteKey(const std::string& gameEventID, const std::string& key) {
  // Deleting a key that isn't there causes no write.
  if (StateOf(gameEventID).Remove(key)) SaveToFile(gameEventID, false);
}
// The file stays and is overwritten with an empty state, after the same delay as other changes.
void GameEventPlayerPrefsManager::PlayerPrefs_DeleteAll(const std::string& gameEventID) {
  StateOf(gameEventID);
  (*_dictionary)[gameEventID] = ValueMap();
  SaveToFile(gameEventID, false);
}

// ---------------------------------------------------------------- answers

bool GameEventPlayerPrefsManager::PlayerPrefs_HasKey(const std::string& gameEventID, const std::string& key) { return StateOf(gameEventID).Has(key); }

std::string GameEventPlayerPrefsManager::PlayerPrefs_GetString(const std::string& gameEventID, const std::string& key,
                                                               const std::string& defaultValue) {
  const ValueMap state = StateOf(gameEventID);
  return state.Has(key) ? state[key].Text() : defaultValue;
}
int64_t GameEventPlayerPrefsManager::PlayerPrefs_GetLong(const std::string& gameEventID, const std::string& key, int64_t defaultValue) {
  // Goes through the text form, so a stored number and a stored text of digits read alike. What
  // can't be parsed gives the default.
  return ParseLong(PlayerPrefs_GetString(gameEventID, key)).value_or(defaultValue);
}
int GameEventPlayerPrefsManager::PlayerPrefs_GetInt(const std::string& gameEventID, const std::string& key, int defaultValue) {
  // For example, a stored 4294967301 (2^32 + 5) comes back as 5, not as the default.
  return static_cast<int>(PlayerPrefs_GetLong(gameEventID, key, defaultValue));   // the low 32 bits
}
float GameEventPlayerPrefsManager::PlayerPrefs_GetFloat(const std::string& gameEventID, const std::string& key, float defaultValue) {
  return ParseFloat(PlayerPrefs_GetString(gameEventID, key)).value_or(defaultValue);
}
std::optional<DateTime> GameEventPlayerPrefsManager::PlayerPrefs_GetDateTime(const std::string& gameEventID, const std::string& key,
                                                                             std::optional<DateTime> defaultValue) {
  const auto date = DateTime::FromBinaryText(PlayerPrefs_GetString(gameEventID, key));
  return date ? date : defaultValue;
}

std::string GameEventPlayerPrefsManager::GetGameEventSystemUserData(const std::string& gameEventID) { return Json::Write(StateOf(gameEventID)); }

void GameEventPlayerPrefsManager::LogDictionary(const ValueMap& dict) {
  for (const auto& [key, value] : dict) Log::Info("Key: " + key + ", Value: " + value.Text());
}

// ---------------------------------------------------------------- files

void GameEventPlayerPrefsManager::SaveToFile(const std::string& gameEventID, bool forceToSaveNow) {
  Log::Info(Format("SaveToFile called {0}, {1}", gameEventID, forceToSaveNow));
  // Built before the check on purpose of order: it passes through StateOf, which makes the
  // component that the next line needs.
  const std::string text = GetGameEventSystemUserData(gameEventID);
  if (!forceToSaveNow) return instance.Get()->WaitingForSaveToFile(gameEventID);
  Log::Info("SaveToFile saved " + gameEventID);
  // Replaces the whole file with the state as it is now, so one write covers every change made
  // while the id was waiting.
  Store::WriteFile(FilePath(gameEventID), text);
  Log::Info("GameEventPlayerPrefsManager: String saved to file: " + FilePath(gameEventID));
}

void GameEventPlayerPrefsManager::WaitingForSaveToFile(const std::string& gameEventID) {
  Log::Info("SaveToFile WaitingForSaveToFile " + gameEventID);
  // Any change restarts the one shared timer: with event A changed at 0 s and B at 0.15 s, both
  // are written at the first update from 0.35 s on.
  _updateDeltaTime = 0;
  // An id that already waits keeps its place, so each is written once per round.
  if (std::find(_waitingForSaveList.begin(), _waitingForSaveList.end(), gameEventID) == _waitingForSaveList.end())
    _waitingForSaveList.push_back(gameEventID);
}

void GameEventPlayerPrefsManager::OnUpdate() {
  if (_waitingForSaveList.empty()) return;
  _updateDeltaTime += Time::Delta();
  if (_updateDeltaTime >= _delayTimeToSave) SaveWaiting();
}
void GameEventPlayerPrefsManager::OnPause(bool paused) {
  // The app may not get another update after it leaves the screen, so the delay is cut short here.
  if (paused) SaveWaiting();
}

void GameEventPlayerPrefsManager::SaveWaiting() {
  // Empties the list before writing, so a second call, such as OnDestroy after OnQuit, doesn't
  // write the same changes again.
  const std::vector<std::string> waiting = std::exchange(_waitingForSaveList, {});
  // Goes from the back of the list, so the id that joined last is written first.
  for (auto event = waiting.rbegin(); event != waiting.rend(); ++event) SaveToFile(*event, true);
}

}   // namespace KVTGameEvent
