/*
 * Holds what events have in common: their saved values, their button at home and the opening of
 * their popup. Entering home refreshes the button from IsEnableInHomeUI, which each event answers
 * for itself.
 */
#include "game/events/game_event.h"

#include "engine/ui/layout/layout_element.h"
#include "game/events/game_event_extensions.h"
#include "game/events/game_event_manager.h"
#include "game/events/game_event_popup.h"

namespace KVTGameEvent {

DESCRIBE(GameEvent, FIELDS(InHomeButton, isDemoGameEvent, DemoPopup, PauseGameMusicOnShow) OPERATIONS(Show))
DESCRIBE(GameEventNode)

const Shared<GameEventPlayerPrefs>& GameEvent::PlayerPrefs() {
  // Fetched at first use because GameEventType is pure virtual here and cannot be asked during
  // construction.
  if (!_playerPrefs) _playerPrefs = GameEventPlayerPrefsManager::Get(GameEventType());
  return _playerPrefs;
}

void GameEvent::EnterHome(int) { RefreshInHomeButton(); }

void GameEvent::RefreshInHomeButton() {
  Log::Info("RefreshInHomeButton ");
  const Ref<LayoutElement> element = GetNode()->Ensure<LayoutElement>();
  const bool enabled = IsEnableInHomeUI();
  if (InHomeButton) InHomeButton->SetActive(enabled);
  // A disabled event also leaves its parent's layout, since hiding InHomeButton alone could leave
  // a gap where the event's own node stands.
  element->ignoreLayout = !enabled;
}

void GameEvent::Show() {
  if (isDemoGameEvent)
    GameEventExtensions::Show(this, DemoPopup);
  else
    GameEventExtensions::Show(this, FolderPathExtensions::GetVariantTemplatePath(*this, "GE_Popup"));
}

Ref<GameEvent> GameEventNode::Owner() const { return GameEventManager::GetGameEvent(GameEventType()); }

}   // namespace KVTGameEvent
