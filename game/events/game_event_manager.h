#pragma once

#include "game/events/adapters/game_event_iap_manager.h"
#include "game/events/adapters/game_event_social_manager.h"
#include "game/events/adapters/game_event_vibrate_manager.h"
#include "game/events/game_event.h"
#include "game/events/schedule/game_event_config.h"

namespace KVTGameEvent {

// How scheduled events reach the game.
struct IGameEventManager {
  using Rewards = std::vector<std::pair<std::string, int>>;   // codes and amounts

  virtual ~IGameEventManager() = default;
  virtual int GetCurrentLevel() = 0;   // as players count
  virtual void TrackEvent(const std::string& eventName, const ValueMap& parameters) = 0;
  virtual void OnGetRewards(const Rewards& rewards, Ref<GameEvent> fromGameEvent) = 0;   // gives them
  virtual void SetEnableBannerAds(bool enable) = 0;
  virtual void ShowLoadingPanel(const std::string& message) = 0;
  virtual void HideLoadingPanel() = 0;
};

// Authoring support: remote values that a scene brings along. The fetch always asks the real ones.
struct LocalEventData {
  std::string Key, Value;
  RECORD(LocalEventData)
};
struct LocalRemoteConfig {
  bool IsUseLocal = false;
  std::string GameEventConfig;
  List<LocalEventData> LocalConfigList;
  RECORD(LocalRemoteConfig)

  void AddConfigToList(const std::string& key, const std::string& value) { LocalConfigList.Add({key, value}); }
};

// Methods of events that the game calls by name.
namespace GameEventFunction {
ENUM(WeeklyChallenge, OnMatch, GetLevelData)
ENUM(MissionPasss, MatchOnPos, GetObjectCount)
}   // namespace GameEventFunction

// Hosts the scheduled events and tells them what happens in the game, in the order of its list. They hear nothing before the list
// of events has come from afar; only the last entry of home is kept for them until then.
class GameEventManager : public Component {
  COMPONENT(GameEventManager, Component)

 public:
  static Ref<GameEventManager> I();   // or none
  inline static Static<Ref<IGameEventManager>> Delegate;

  // ---------------------------------------------------------------- the list of events
  static void FetchConfig();   // also before there is a host: it then fetches as soon as it exists
  void FetchConfigForAllGameEvents();
  std::string GetGameEventConfigValue() const { return GetEventData(ParameterKey); }
  static std::string GetEventData(const std::string& keyToFind);   // the remote text of any key
  Shared<GameEventConfig> Config;                                  // none until the first fetch

  static std::string GetCachedConfig();
  static void SetCachedConfig(const std::string& configData);
  static void CacheConfig(const std::string& eventString);
  void InitLocalRemoteConfig();
  bool IsUseLocalRemoteConfig() const { return localRemoteConfig && localRemoteConfig->IsUseLocal; }

  // ---------------------------------------------------------------- what happens in the game
  static void OnEnterHome(int enterHomeCount);
  static void OnCompleteLevel(const ValueMap& parameters);   // for each event that wants more, an entry under its id
  static void OnLevelFail();
  static void OnAddProgress(const std::string& progressType, int valueToAdd);
  static void OnPlayGame();
  static void OnRestorePreviousGame();
  static void OnSaveCurrentGame();
  static bool NeedToBackHome();
  void SendMessage(const GameEventInfo* gameEventInfo, const std::string& function, const ValueMap& dictionary);
  void SendMessage(GameEventFunction::WeeklyChallenge function, const ValueMap& dictionary);
  void SendMessage(GameEventFunction::MissionPasss function, const ValueMap& dictionary);

  // ---------------------------------------------------------------- the events
  const std::vector<Ref<GameEvent>>& GameEvents() const { return gameEvents; }
  static Ref<GameEvent> GetGameEvent(const GameEventInfo& gameEventName);   // or none
  static std::vector<Ref<GameEvent>> GetGameEvents(const std::vector<GameEventInfo>& gameEventNames);
  bool ContainEvent(const std::string& packageName) const;
  void AddEvent(Ref<GameEvent> gameEvent);

  // ---------------------------------------------------------------- their state, by their ids
  std::vector<std::pair<std::string, std::string>> GetAllGameEventData() const;
  void SetAllGameEventData(const ValueMap& serverData);
  static void DeteteAllGameEventData();

  // ---------------------------------------------------------------- rewards that fly to their buttons at home
  // One event after the other shows its own; the action follows. One that has shown them must not answer yes again.
  void CheckRewardsOnButtonAtHome(Action<> onCompletedAction, std::optional<std::vector<Ref<GameEvent>>> customList = {});
  void CompletedShowRewardsOnButtonAtHome(Ref<GameEvent> gameEvent);

  // ---------------------------------------------------------------- what the events share
  Ref<KVTGameEvent::GameEventElement> GameEventElement();   // whose folders the host uses; or none
  Shared<GameEventGeneralConfig> GeneralConfig();
  Shared<GameEventAudioManager> AudioSystem();

 protected:
  void OnCreate() override;

 private:
  void InitAdapters(bool isRunTime);
  template <class... Args>
  static void Tell(void (GameEvent::*what)(Args...), const std::type_identity_t<Args>&... args);

  std::string ParameterKey = "GameEvent";
  std::vector<Ref<GameEvent>> gameEvents;
  Ref<GEIAP_Adapter> IAPAdapter;
  Ref<GEVibrate_Adapter> VibrateAdapter;
  Ref<GEAudio_Adapter> AudioAdapter;
  Ref<GESocial_Adapter> SocialAdapter;
  Shared<LocalRemoteConfig> localRemoteConfig;

  int waitingForEnterHomeCall = -1;   // the home visit to tell them of once their list is there
  Action<> _onCompletedHomeRewardsAnimationAction;
  Ref<GameEvent> _waitingForHomeRewardsGameEvent;
  std::vector<Ref<GameEvent>> _checkingRewardAnimationGameEvents;
  Ref<KVTGameEvent::GameEventElement> gameEventElement;
  Shared<GameEventAudioManager> audioSystem;
  Shared<GameEventGeneralConfig> generalConfig;
};

}   // namespace KVTGameEvent
