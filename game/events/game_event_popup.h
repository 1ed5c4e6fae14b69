#pragma once

#include "game/events/game_event.h"

namespace KVTGameEvent {

// The base of all popups of scheduled events. GameEventPopupManager opens and closes them.
class GameEventPopup : public Component {
  COMPONENT(GameEventPopup, Component)

 public:
  virtual bool AutoDestroyAfterUse() const { return true; }   // else it is kept for the next time
  virtual void InitWithGameEvent(Ref<GameEvent> gameEvent);   // one that needs time sets `initialized` later
  virtual void OnShow() { _isPresenting = true; }
  virtual void OnDismiss();

  bool IsPresenting() const { return _isPresenting; }
  const Shared<GameEventPlayerPrefs>& PlayerPrefs() const { return gameEvent->PlayerPrefs(); }

  Ref<GameEvent> gameEvent;
  bool initialized = false;          // ready to be shown
  float waitingForDestroyTime = 1;   // after it was closed

 protected:
  bool _isPresenting = false;
};

// Shows the popups of scheduled events, several at a time, inside the event screen. The scene's ShowGameEventPopup brings that screen
// up with each popup, and HideGameEventPopup closes it after the last one, or when there was nothing to close.
class GameEventPopupManager : public Component {
  COMPONENT(GameEventPopupManager, Component)

 public:
  static Ref<GameEventPopupManager> I();

  static Ref<GameEventPopup> Show(Ref<GameEvent> gameEvent, const std::string& popupPath);
  static Ref<GameEventPopup> Show(Ref<GameEvent> gameEvent, Ref<GameEventPopup> refPopup);   // a copy of it; no call below closes it
  static void Hide(Ref<GameEvent> gameEvent);                                                // the newest one of the event
  static void Hide(Ref<GameEventPopup> gameEventPopup);
  static void HideAllPopups(Ref<GameEvent> gameEvent);
  bool IsNewest(const Ref<GameEventPopup>& popup) const { return !_currentGameEventPopups.empty() && _currentGameEventPopups.back() == popup; }

  Event<> ShowGameEventPopup, HideGameEventPopup;

 protected:
  void OnCreate() override;

 private:
  Ref<GameEventPopup> Init(const std::string& popupPath);
  Ref<GameEventPopup> Init(Ref<GameEventPopup> refPopup);
  Ref<GameEventPopup> Present(Ref<GameEventPopup>& cached, Ref<GameEventPopup> original);
  Ref<GameEventPopup> SetupCurrentGameEventPopup(Ref<GameEvent> gameEvent, Ref<GameEventPopup> eventPopup);
  Routine ShowWhenReady(Ref<GameEventPopup> popup);
  void HidePopups(const std::vector<Ref<GameEventPopup>>& popups);
  template <class Wanted>
  void HideNewest(Wanted wanted);
  Routine WaitUntilReadyToDestroy(Ref<GameEventPopup> popup);

  std::map<std::string, Ref<GameEventPopup>> _gameEventPopupsCached;
  std::map<uint64_t, Ref<GameEventPopup>> _gameEventPopupsCached2;   // by the id of what they are copies of
  std::vector<Ref<GameEventPopup>> _currentGameEventPopups;          // the newest last
};

// Opens a screen of the navigator for what shows in it, and closes it once nothing does: not when the next thing comes at once.
class CustomGameEventPopupLoader : public Component {
  COMPONENT(CustomGameEventPopupLoader, Component)

 public:
  void LoadPopup(const std::string& popupName);
  void ExitPopup();

 private:
  Routine Close();

  std::string _popup;
  bool _isWanted = false, _isClosing = false;
  RoutineHandle _closing;
};

}   // namespace KVTGameEvent
