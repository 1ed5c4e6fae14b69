#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/events/game_event_element.h"
#include "game/events/game_event_info.h"
#include "game/events/game_event_player_prefs.h"

namespace KVTGameEvent {

class GameEventPopup;

// An event that runs on a schedule and is told what happens in the game. GameEventManager has the list of them.
class GameEvent : public GameEventElement {
  COMPONENT(GameEvent, GameEventElement)

 public:
  virtual const GameEventInfo& GameEventType() const = 0;
  virtual void FetchConfig() = 0;   // the list of events has come: time for FetchEvents

  // ---------------------------------------------------------------- its whole state, for the cloud
  virtual void SetData(const std::string& data) = 0;   // "": the account was deleted
  virtual std::string GetData() const = 0;             // or ""

  // ---------------------------------------------------------------- at home
  virtual void EnterHome(int inHomeCount);
  virtual void RefreshInHomeButton();
  virtual bool IsEnableInHomeUI() const = 0;
  virtual bool CheckAutoShow(int inHomeCount) = 0;              // opens its popup when it is due
  virtual bool CheckRewardsOnButtonAtHome() { return false; }   // yes: it animates rewards, and says when it is through
  virtual bool NeedToBackHome() { return false; }

  // ---------------------------------------------------------------- items that only this event knows
  virtual Shared<Sprite> GetInternalItemSprite(const std::string& /*itemID*/) const { return nullptr; }
  virtual void IncreaseInternalItem(const std::string& /*itemID*/, int /*amount*/) {}

  // ---------------------------------------------------------------- its popups
  virtual void Show();
  virtual void OnHide() {}   // one of them was closed

  // ---------------------------------------------------------------- in levels
  virtual void CompleteLevel(const ValueMap& /*parameters*/) {}
  virtual void LevelFail() {}
  virtual void PlayGame() {}
  virtual void SaveCurrentGame() {}
  virtual void RestorePreviousGame() {}
  virtual void OnAddProgress(const std::string& /*progressType*/, int /*valueToAdd*/) {}

  const Shared<GameEventPlayerPrefs>& PlayerPrefs();

  Ref<Node> InHomeButton;
  bool isDemoGameEvent = false;
  Ref<GameEventPopup> DemoPopup;
  bool PauseGameMusicOnShow = false;

 private:
  Shared<GameEventPlayerPrefs> _playerPrefs;
};

// A part of an event's interface that needs its owner.
class GameEventNode : public Component {
  COMPONENT(GameEventNode, Component)

 public:
  virtual const GameEventInfo& GameEventType() const = 0;
  virtual bool OnShow() { return false; }
  virtual void OnHide() {}

  Ref<GameEvent> Owner() const;   // or none
};

}   // namespace KVTGameEvent
