/*
 * Passes what happens in the game on to a list of scheduled events and carries their state in and
 * out. A fetch reads the remote text, parses it into Config and only then lets the events fetch
 * for themselves. Until Config exists, Tell drops its messages, while OnEnterHome keeps the last
 * visit and repeats it after the fetch. The static calls find the host through I(), which OnCreate
 * sets. Rewards at home run as a chain in which each completion starts the search for the next
 * event.
 */
#include "game/events/game_event_manager.h"

#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "game/events/schedule/enum_string.h"
#include "services/remote_config/remote_config.h"

namespace KVTGameEvent {

DESCRIBE(LocalEventData, FIELDS(Key, Value))
DESCRIBE(LocalRemoteConfig, FIELDS(IsUseLocal, GameEventConfig, LocalConfigList))
DESCRIBE(GameEventManager, FIELDS(ParameterKey, gameEvents, IAPAdapter, VibrateAdapter, AudioAdapter, SocialAdapter, gameEventElement))

static Static<Ref<GameEventManager>> instance;
// Remembers a FetchConfig() that came before there was a host; OnCreate then makes up for it.
static Static<bool> waitingForFetchConfig{false};
static constexpr const char* KeyCacheConfig = "GameEventConfigCache";

Ref<GameEventManager> GameEventManager::I() { return instance; }

void GameEventManager::OnCreate() {
  // Must come before the fetch below: FetchConfig looks for the host through I() and would
  // otherwise only set the waiting flag again.
  instance = this;
  std::erase_if(gameEvents, [](const Ref<GameEvent>& event) { return !event; });
  if (waitingForFetchConfig) FetchConfig();
  InitAdapters(true);
}

// Each system takes the adapter held here and returns the one to keep, so a later call starts from
// the result of the former.
void GameEventManager::InitAdapters(bool isRunTime) {
  IAPAdapter = GameEventIAPManager::InitWithAdapter(IAPAdapter, GetNode(), isRunTime);
  VibrateAdapter = GameEventVibrateManager::InitWithAdapter(VibrateAdapter, GetNode(), isRunTime);
  AudioAdapter = GameEventAudioManager::InitWithAdapter(AudioAdapter, GetNode(), isRunTime);
  SocialAdapter = GameEventSocialManager::InitWithAdapter(SocialAdapter, GetNode(), isRunTime);
}

// ---------------------------------------------------------------- the list of events

void GameEventManager::FetchConfig() {
  // Written on each call, so a call that finds a host also clears an older request.
  waitingForFetchConfig = !I();
  if (I()) I()->FetchConfigForAllGameEvents();
}

void GameEventManager::FetchConfigForAllGameEvents() {
  waitingForFetchConfig = false;
  const std::string text = GetGameEventConfigValue();
  Log::Info("GameEventManager.EventString:" + text);
  // An empty text ends the fetch early: a former Config stays in force, and a waiting entry of
  // home goes on waiting.
  if (text.empty()) return;
  // Parsed into a new object, so that a text that can't be read leaves the current Config
  // untouched.
  const Shared<GameEventConfig> config = New<GameEventConfig>();
  if (!FromJson(text, *config)) return Log::Error("GameEventManager: the list of events can't be read");
  Config = config;
  Log::Info("GameEventManager.FetchConfig() " + ToText(config->events.Count()));
  // Config has to be set by now, as Tell sends nothing without it.
  Tell(&GameEvent::FetchConfig);
  // Repeats the visit that came too early. Counts from 0 up are visits and -1 means none;
  // OnEnterHome puts it back to -1, so the next fetch doesn't repeat it again.
  if (waitingForEnterHomeCall >= 0) OnEnterHome(waitingForEnterHomeCall);
}

std::string GameEventManager::GetEventData(const std::string& keyToFind) { return Service<RemoteConfig>().GetString(keyToFind); }

std::string GameEventManager::GetCachedConfig() { return Store::GetText(KeyCacheConfig); }
void GameEventManager::SetCachedConfig(const std::string& configData) { Store::SetText(KeyCacheConfig, configData); }
void GameEventManager::CacheConfig(const std::string& eventString) {
  // An empty text never replaces a cached one, and an equal one isn't written again.
  if (!eventString.empty() && eventString != GetCachedConfig()) SetCachedConfig(eventString);
}
// Loads once and keeps the result. GameEventElement() must be set, since its value is used to
// build the path.
void GameEventManager::InitLocalRemoteConfig() {
  if (!localRemoteConfig)
    localRemoteConfig = Assets::Load<LocalRemoteConfig>(FolderPathExtensions::GetConfigFilePath(*GameEventElement(), "LocalRemoteConfig"));
}

// ---------------------------------------------------------------- what happens in the game

template <class... Args>
void GameEventManager::Tell(void (GameEvent::*what)(Args...), const std::type_identity_t<Args>&... args) {
  // The argument types come from the method alone (type_identity_t blocks deduction from args), so
  // callers may pass anything that converts to them.
  if (!I() || !I()->Config) return;
  // Walks a copy, because an event may change the list while it handles the message, for example
  // through AddEvent. One added that way doesn't hear the current message.
  for (const Ref<GameEvent>& event : std::vector(I()->gameEvents))
    if (event) (event.Get()->*what)(args...);
}

// With no Config, visits 3 and 4 leave only 4 waiting; the fetch then calls this again with 4, and
// the events hear of that one visit.
void GameEventManager::OnEnterHome(int enterHomeCount) {
  if (!I()) return;
  if (I()->Config) {
    Tell(&GameEvent::EnterHome, enterHomeCount);
    I()->waitingForEnterHomeCall = -1;
  } else {
    I()->waitingForEnterHomeCall = enterHomeCount;
    // Their buttons at home are refreshed even though the events can't be told of the visit yet.
    for (const Ref<GameEvent>& event : std::vector(I()->gameEvents))
      if (event) event->RefreshInHomeButton();
  }
}
void GameEventManager::OnCompleteLevel(const ValueMap& parameters) { Tell(&GameEvent::CompleteLevel, parameters); }
void GameEventManager::OnLevelFail() { Tell(&GameEvent::LevelFail); }
void GameEventManager::OnAddProgress(const std::string& progressType, int valueToAdd) { Tell(&GameEvent::OnAddProgress, progressType, valueToAdd); }
void GameEventManager::OnPlayGame() { Tell(&GameEvent::PlayGame); }
void GameEventManager::OnRestorePreviousGame() { Tell(&GameEvent::RestorePreviousGame); }
void GameEventManager::OnSaveCurrentGame() { Tell(&GameEvent::SaveCurrentGame); }

// The first event that says yes decides, and later ones aren't asked. Unlike the messages sent by
// Tell, this question doesn't depend on Config.
bool GameEventManager::NeedToBackHome() {
  if (!I()) return false;
  for (const Ref<GameEvent>& event : I()->gameEvents) {
    // Caught for each event on its own, so that one that throws counts as a no and the rest are
    // still asked.
    try {
      if (event && event->NeedToBackHome()) return true;
    } catch (const std::exception& e) {
      Log::Error(std::string("NeedToBackHome crash: ") + e.what());
    }
  }
  return false;
}

// Calls the function by name on the node of every event with this id, with the dictionary as its
// single argument. It works without Config, too.
void GameEventManager::SendMessage(const GameEventInfo* gameEventInfo, const std::string& function, const ValueMap& dictionary) {
  if (!gameEventInfo) return;
  for (const Ref<GameEvent>& event : std::vector(gameEvents))
    if (event && event->GameEventType().IsSameId(gameEventInfo)) event->GetNode()->Call(function, {Value(dictionary)});
}
void GameEventManager::SendMessage(GameEventFunction::WeeklyChallenge function, const ValueMap& dictionary) {
  SendMessage(&GameEventConstant::WEEKLY_CHALLENGE, EnumStringExtension::GetStringValue(function).value_or(""), dictionary);
}
void GameEventManager::SendMessage(GameEventFunction::MissionPasss function, const ValueMap& dictionary) {
  SendMessage(&GameEventConstant::MISSION_PASS, EnumStringExtension::GetStringValue(function).value_or(""), dictionary);
}

// ---------------------------------------------------------------- the events

Ref<GameEvent> GameEventManager::GetGameEvent(const GameEventInfo& gameEventName) {
  // With several events of the same id, the first in the list wins.
  if (I())
    for (const Ref<GameEvent>& event : I()->gameEvents)
      if (event && event->GameEventType().IsSameId(&gameEventName)) return event;
  return nullptr;
}
// Follows the order of the names and leaves out those without an event, so positions in the result
// need not match those in the request.
std::vector<Ref<GameEvent>> GameEventManager::GetGameEvents(const std::vector<GameEventInfo>& gameEventNames) {
  std::vector<Ref<GameEvent>> found;
  for (const GameEventInfo& name : gameEventNames)
    if (const auto event = GetGameEvent(name)) found.push_back(event);
  return found;
}
// Searches the template folder paths of the events, not their ids.
bool GameEventManager::ContainEvent(const std::string& packageName) const {
  return std::any_of(gameEvents.begin(), gameEvents.end(),
                     [&](const Ref<GameEvent>& event) { return event && Contains(event->TemplateFolderPath, packageName); });
}
void GameEventManager::AddEvent(Ref<GameEvent> gameEvent) {
  // Clears out empty entries first, then adds the event unless the same one is already listed; its
  // place in the list decides when it is told.
  std::erase_if(gameEvents, [&](const Ref<GameEvent>& event) { return !event; });
  if (std::find(gameEvents.begin(), gameEvents.end(), gameEvent) == gameEvents.end()) gameEvents.push_back(gameEvent);
}

// ---------------------------------------------------------------- their state

std::vector<std::pair<std::string, std::string>> GameEventManager::GetAllGameEventData() const {
  // Events without data are left out, so the result can be shorter than the list.
  std::vector<std::pair<std::string, std::string>> all;
  for (const Ref<GameEvent>& event : gameEvents)
    if (const std::string data = event ? event->GetData() : ""; !data.empty()) all.emplace_back(event->GameEventType().Id, data);
  return all;
}
// Only events with an entry under their id are changed; the others keep the state they have.
void GameEventManager::SetAllGameEventData(const ValueMap& serverData) {
  for (const Ref<GameEvent>& event : gameEvents)
    if (const Value data = event ? Value(serverData)[event->GameEventType().Id] : Value()) event->SetData(data.Text());
}
// Hands each event an empty text; what that clears is up to its SetData.
void GameEventManager::DeteteAllGameEventData() {
  if (!I()) return;
  for (const Ref<GameEvent>& event : I()->gameEvents)
    if (event) event->SetData("");
}

// ---------------------------------------------------------------- rewards that fly to their buttons at home

void GameEventManager::CheckRewardsOnButtonAtHome(Action<> onCompletedAction, std::optional<std::vector<Ref<GameEvent>>> customList) {
  // An empty custom list is not the same as none: it asks nobody and runs the action at once.
  _checkingRewardAnimationGameEvents = customList ? *customList : gameEvents;
  // Reset before the search, so that it names an event only while that one is showing its rewards.
  _waitingForHomeRewardsGameEvent = nullptr;
  for (const Ref<GameEvent>& event : std::vector(_checkingRewardAnimationGameEvents))
    if (event && event->CheckRewardsOnButtonAtHome()) {
      _onCompletedHomeRewardsAnimationAction = onCompletedAction;
      _waitingForHomeRewardsGameEvent = event;
      return;
    }
  onCompletedAction();
}
// For a list of A and B: A says yes and the search stops. When A reports back, the same list is
// asked from the start; A now says no and B yes. After B reports, nobody says yes and the action
// runs. A report from an event other than the awaited one is ignored.
void GameEventManager::CompletedShowRewardsOnButtonAtHome(Ref<GameEvent> gameEvent) {
  if (!_onCompletedHomeRewardsAnimationAction) return;
  if (!_waitingForHomeRewardsGameEvent)
    _onCompletedHomeRewardsAnimationAction();
  else if (gameEvent == _waitingForHomeRewardsGameEvent)
    CheckRewardsOnButtonAtHome(Action<>(_onCompletedHomeRewardsAnimationAction), std::vector(_checkingRewardAnimationGameEvents));
}

// ---------------------------------------------------------------- what the events share

Ref<GameEventElement> GameEventManager::GameEventElement() { return gameEventElement; }

Shared<GameEventGeneralConfig> GameEventManager::GeneralConfig() {
  // Only a successful load is kept, so a call after a failure tries again.
  if (!generalConfig && GameEventElement())
    generalConfig = Assets::Load<GameEventGeneralConfig>(FolderPathExtensions::GetConfigFilePath(*GameEventElement(), "GameEventGeneralConfig"));
  // Callers get a config or an exception, never null.
  if (!generalConfig)
    throw std::runtime_error(
        "File GameEventGeneralConfig not found. Please set up the Game Event to ensure that GameEventGeneralConfig is generated.");
  return generalConfig;
}

// Returns null as long as there is no element to take it from; each call tries again until one is
// found.
Shared<GameEventAudioManager> GameEventManager::AudioSystem() {
  if (!audioSystem && GameEventElement()) audioSystem = GameEventElement()->AudioSystem();
  return audioSystem;
}

}   // namespace KVTGameEvent
