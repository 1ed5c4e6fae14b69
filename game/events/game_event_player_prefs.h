/*
 * Offers key and value storage for each scheduled event in two layers. The manager does the work
 * with static calls that take an event id, while its component side only times the writes to disk.
 * The small class below it binds one id and forwards each call, so that an event needn't repeat
 * its id. Both layers see the same state, whichever of them made the change.
 */
#pragma once

#include "engine/scene/component.h"
#include "game/events/game_event_info.h"

namespace KVTGameEvent {

// Named ahead because the manager's Get returns it, while the class itself needs the complete
// manager for its inline calls.
class GameEventPlayerPrefs;

// Keeps a small state for each scheduled event, in a file named after its id. It never touches the player's own store: wiping that
// leaves these files. Changes reach the disk together, 0.2 s after the last one, and at the latest when the app leaves the screen.
class GameEventPlayerPrefsManager : public Component {
  COMPONENT(GameEventPlayerPrefsManager, Component)

 public:
  // Asking twice for the same id gives the same object.
  static Shared<GameEventPlayerPrefs> Get(const GameEventInfo& info);

  // Stored as a long, so a key written here can be read with PlayerPrefs_GetLong and the other way
  // round.
  static void PlayerPrefs_SetInt(const std::string& gameEventID, const std::string& key, int value) { PlayerPrefs_SetLong(gameEventID, key, value); }
  static void PlayerPrefs_SetLong(const std::string& gameEventID, const std::string& key, int64_t value);
  static void PlayerPrefs_SetFloat(const std::string& gameEventID, const std::string& key, float value);
  static void PlayerPrefs_SetString(const std::string& gameEventID, const std::string& key, std::optional<std::string> value);   // none: deletes it
  // The date is stored as a text, so PlayerPrefs_GetString on its key gives that text.
  static void PlayerPrefs_SetDateTime(const std::string& gameEventID, const std::string& key, DateTime value);

  // A value of another kind gives the default; numbers come as texts, too.
  static int PlayerPrefs_GetInt(const std::string& gameEventID, const std::string& key, int defaultValue = 0);
  // A stored value equal to the default can't be told from a missing one; ask PlayerPrefs_HasKey
  // where that matters.
  static int64_t PlayerPrefs_GetLong(const std::string& gameEventID, const std::string& key, int64_t defaultValue = 0);
  static float PlayerPrefs_GetFloat(const std::string& gameEventID, const std::string& key, float defaultValue = 0);
  static std::string PlayerPrefs_GetString(const std::string& gameEventID, const std::string& key, const std::string& defaultValue = "");
  // Without a default, none is returned both for a missing key and for a text that is no date.
  static std::optional<DateTime> PlayerPrefs_GetDateTime(const std::string& gameEventID, const std::string& key,
                                                         std::optional<DateTime> defaultValue = {});

  static bool PlayerPrefs_HasKey(const std::string& gameEventID, const std::string& key);
  static void PlayerPrefs_DeleteKey(const std::string& gameEventID, const std::string& key);
  // Empties the state of this one event; the others keep theirs.
  static void PlayerPrefs_DeleteAll(const std::string& gameEventID);

  // With false the id only joins the waiting list; with true the file is written before the call
  // returns.
  static void SaveToFile(const std::string& gameEventID, bool forceToSaveNow);
  // Taken from memory, so it includes changes that haven't reached the disk yet.
  static std::string GetGameEventSystemUserData(const std::string& gameEventID);   // the whole state as JSON
  static std::string FolderPath() { return "GameEventSystem"; }
  // The id goes into the name unchanged, for example "GameEventSystem/abc.json" for "abc", so it
  // has to be valid in a file name and differ from the other ids.
  static std::string FilePath(const std::string& gameEventID) { return FolderPath() + "/" + gameEventID + ".json"; }
  static void LogDictionary(const ValueMap& dict);

 protected:
  void OnCreate() override;
  // Counts the time since the last change, but only while something is waiting.
  void OnUpdate() override;
  void OnPause(bool paused) override;
  void OnQuit() override { SaveWaiting(); }
  // The waiting list goes with the component, so what is still on it has to be written now.
  void OnDestroy() override { SaveWaiting(); }

 private:
  // The one way to a state: it makes the component and reads the file if either hasn't happened
  // yet.
  static ValueMap StateOf(const std::string& gameEventID);
  // The setters for single values all end here, so each of them also asks for a write.
  static void Set(const std::string& gameEventID, const std::string& key, Value value);
  void WaitingForSaveToFile(const std::string& gameEventID);
  void SaveWaiting();

  // Holds each id at most once, in the order in which they began to wait.
  std::vector<std::string> _waitingForSaveList;   // the latest last
  // One timer for all ids, started again by a change to any of them.
  float _updateDeltaTime = 0;                     // since the last change
};

// The state of one event.
class GameEventPlayerPrefs {
  using Manager = GameEventPlayerPrefsManager;

 public:
  // Touches no file; the state is read when a key is first used.
  explicit GameEventPlayerPrefs(std::string gameEventID) : GameEventID(std::move(gameEventID)) {}
  // Constant, because every call below reaches its state through it.
  const std::string GameEventID;

  // The setters are const as they change the manager's state and nothing in this object.
  void SetInt(const std::string& key, int value) const { Manager::PlayerPrefs_SetInt(GameEventID, key, value); }
  void SetLong(const std::string& key, int64_t value) const { Manager::PlayerPrefs_SetLong(GameEventID, key, value); }
  void SetFloat(const std::string& key, float value) const { Manager::PlayerPrefs_SetFloat(GameEventID, key, value); }
  // As in the manager, no value means that the key is deleted.
  void SetString(const std::string& key, std::optional<std::string> value) const {
    Manager::PlayerPrefs_SetString(GameEventID, key, std::move(value));
  }
  void SetDateTime(const std::string& key, DateTime value) const { Manager::PlayerPrefs_SetDateTime(GameEventID, key, value); }

  int GetInt(const std::string& key, int defaultValue = 0) const { return Manager::PlayerPrefs_GetInt(GameEventID, key, defaultValue); }
  int64_t GetLong(const std::string& key, int64_t defaultValue = 0) const { return Manager::PlayerPrefs_GetLong(GameEventID, key, defaultValue); }
  float GetFloat(const std::string& key, float defaultValue = 0) const { return Manager::PlayerPrefs_GetFloat(GameEventID, key, defaultValue); }
  std::string GetString(const std::string& key, const std::string& defaultValue = "") const {
    return Manager::PlayerPrefs_GetString(GameEventID, key, defaultValue);
  }
  std::optional<DateTime> GetDateTime(const std::string& key, std::optional<DateTime> defaultValue = {}) const {
    return Manager::PlayerPrefs_GetDateTime(GameEventID, key, defaultValue);
  }

  bool HasKey(const std::string& key) const { return Manager::PlayerPrefs_HasKey(GameEventID, key); }
  void DeleteKey(const std::string& key) const { Manager::PlayerPrefs_DeleteKey(GameEventID, key); }
  // Clears the keys of this event only, and the write follows after the usual delay.
  void DeleteAll() const { Manager::PlayerPrefs_DeleteAll(GameEventID); }
  // Skips the delay for this event alone. If it was already waiting it stays on the list, and its
  // file is written once more later.
  void ForceSaveToFileNow() const { Manager::SaveToFile(GameEventID, true); }   // with what else this frame stores: all or nothing
};

}   // namespace KVTGameEvent
