/*
 * Shows popups for scheduled events and takes them down again, pausing the game's music if the
 * event wants that. Show takes a cached copy or clones a new one, binds it to its event and starts
 * a routine that calls OnShow once the popup is initialized. Hiding dismisses the popup at once
 * but removes or switches it off only after its own delay. The loader at the end opens and closes
 * popups by name through StateManager, and closes with a delay so that a new request can still
 * overrule it.
 */
#include "game/events/game_event_popup.h"

#include "engine/scene/assets.h"
#include "game/app/state_manager.h"

namespace KVTGameEvent {

DESCRIBE(GameEventPopup, FIELDS(waitingForDestroyTime))
DESCRIBE(GameEventPopupManager, FIELDS(ShowGameEventPopup, HideGameEventPopup))
DESCRIBE(CustomGameEventPopupLoader, OPERATIONS(LoadPopup, ExitPopup))

void GameEventPopup::InitWithGameEvent(Ref<GameEvent> event) {
  gameEvent = event;
  // Releases ShowWhenReady, which waits for this flag before it calls OnShow.
  initialized = true;
}
void GameEventPopup::OnDismiss() {
  _isPresenting = false;
  // A popup that was never bound to an event has nobody to inform and no sounds to clean up.
  if (!gameEvent) return;
  gameEvent->OnHide();
  gameEvent->AudioSystem()->CheckAndRemoveNoLoopSounds();
}

static Static<Ref<GameEventPopupManager>> instance;
Ref<GameEventPopupManager> GameEventPopupManager::I() { return instance; }
void GameEventPopupManager::OnCreate() { instance = this; }

// ---------------------------------------------------------------- showing

Ref<GameEventPopup> GameEventPopupManager::Show(Ref<GameEvent> gameEvent, const std::string& popupPath) {
  // Needs a host in the scene. Init provides the popup first, then it is bound to the event.
  return I()->SetupCurrentGameEventPopup(gameEvent, I()->Init(popupPath));
}
Ref<GameEventPopup> GameEventPopupManager::Show(Ref<GameEvent> gameEvent, Ref<GameEventPopup> refPopup) {
  return I()->SetupCurrentGameEventPopup(gameEvent, I()->Init(refPopup));
}

Ref<GameEventPopup> GameEventPopupManager::Init(const std::string& popupPath) {
  const Ref<Node> original = Assets::Load<Node>(popupPath);
  // Stops here with the path in the message, before anything is cached or listed.
  if (!original) throw MissingObject("there is no popup '" + popupPath + "'");
  const Ref<GameEventPopup> popup = Present(_gameEventPopupsCached[popupPath], original->Get<GameEventPopup>());
  _currentGameEventPopups.push_back(popup);
  return popup;
}
// Cached by the id of the original, apart from those opened by path: the same popup opened both
// ways gives two copies.
Ref<GameEventPopup> GameEventPopupManager::Init(Ref<GameEventPopup> refPopup) { return Present(_gameEventPopupsCached2[refPopup->Id()], refPopup); }

// The cached parameter refers to the entry in the map, so assigning to it updates the cache.
Ref<GameEventPopup> GameEventPopupManager::Present(Ref<GameEventPopup>& cached, Ref<GameEventPopup> original) {
  Ref<GameEventPopup> popup = cached;
  // A cached popup may have been destroyed along with its node in the meantime; then a new one is
  // cloned.
  if (popup && !popup->GetNode()->IsDestroyed()) {
    popup->SetActive(true);
  } else {
    popup = Clone(original, GetNode());
    // One that destroys itself after use isn't kept, so each Show clones it anew.
    cached = popup->AutoDestroyAfterUse() ? nullptr : popup;
  }
  // A reused popup may still have the scale at which it was last left.
  popup->GetNode()->SetLocalScale(Vec3::All(1));
  return popup;
}

Ref<GameEventPopup> GameEventPopupManager::SetupCurrentGameEventPopup(Ref<GameEvent> gameEvent, Ref<GameEventPopup> eventPopup) {
  const Ref<Node> node = eventPopup->GetNode();
  // Centres the popup on the host and gives it the host's size, which only makes sense if both
  // have a rectangle.
  if (node->HasRect() && GetNode()->HasRect()) {
    node->SetLocalPosition({});
    node->SetSize(GetNode()->Size());
  }
  // A reused popup still has the flag from its last showing; without this, ShowWhenReady wouldn't
  // wait for the new setup.
  eventPopup->initialized = false;
  eventPopup->InitWithGameEvent(gameEvent);
  ShowGameEventPopup.Raise();
  StartRoutine(ShowWhenReady(eventPopup));
  return eventPopup;
}

// Gives null if the popup has no event or its event leaves the music alone, so callers need just
// one check.
static Ref<IGameEventAudioManager> MusicToPauseFor(const GameEventPopup& popup) {
  return popup.gameEvent && popup.gameEvent->PauseGameMusicOnShow ? GameEventAudioManager::GetDelegate() : nullptr;
}

Routine GameEventPopupManager::ShowWhenReady(Ref<GameEventPopup> popup) {
  // Also ends when the popup is gone, or the routine would wait forever for a flag that can't
  // come.
  co_await Until([popup] { return !popup || popup->initialized; });
  if (!popup) co_return;
  popup->OnShow();
  if (const auto music = MusicToPauseFor(*popup)) music->PauseMusicInGame();
}

// ---------------------------------------------------------------- hiding

template <class Wanted>
void GameEventPopupManager::HideNewest(Wanted wanted) {
  // Searches from the back, where the newest are. If an event has popups A and then B open, the
  // first Hide takes B and the second A.
  const auto found = std::find_if(_currentGameEventPopups.rbegin(), _currentGameEventPopups.rend(), wanted);
  // Listeners are told even if nothing matched, so whoever waits for the hiding still gets an
  // answer.
  if (found == _currentGameEventPopups.rend())
    HideGameEventPopup.Raise();
  else
    HidePopups({*found});
}
void GameEventPopupManager::Hide(Ref<GameEvent> gameEvent) {
  I()->HideNewest([&](const Ref<GameEventPopup>& popup) { return popup && popup->gameEvent == gameEvent; });
}
void GameEventPopupManager::Hide(Ref<GameEventPopup> gameEventPopup) {
  I()->HideNewest([&](const Ref<GameEventPopup>& popup) { return popup == gameEventPopup; });
}
void GameEventPopupManager::HideAllPopups(Ref<GameEvent> gameEvent) {
  // Filled at the front, so that the newest popup is dismissed first.
  std::vector<Ref<GameEventPopup>> ofEvent;
  for (const Ref<GameEventPopup>& popup : I()->_currentGameEventPopups)
    if (popup && popup->gameEvent == gameEvent) ofEvent.insert(ofEvent.begin(), popup);
  if (ofEvent.empty())
    I()->HideGameEventPopup.Raise();
  else
    I()->HidePopups(ofEvent);
}

// Dismisses at once and starts the delayed removal for each. The popups leave the list right away,
// so a second Hide during the delay doesn't find them.
void GameEventPopupManager::HidePopups(const std::vector<Ref<GameEventPopup>>& popups) {
  for (const Ref<GameEventPopup>& popup : popups) {
    popup->OnDismiss();
    StartRoutine(WaitUntilReadyToDestroy(popup));
  }
  std::erase_if(_currentGameEventPopups,
                [&](const Ref<GameEventPopup>& popup) { return !popup || std::find(popups.begin(), popups.end(), popup) != popups.end(); });
  // Raised only when the last popup has left the list, not for each one.
  if (_currentGameEventPopups.empty()) HideGameEventPopup.Raise();
}

Routine GameEventPopupManager::WaitUntilReadyToDestroy(Ref<GameEventPopup> popup) {
  co_await Seconds(popup->waitingForDestroyTime);
  // The popup may have been destroyed during the delay, for example with its scene.
  if (!popup) co_return;
  if (const auto music = MusicToPauseFor(*popup)) music->ResumeMusicInGame();
  // A cached popup may have been shown again during the delay; it is then presenting and has to
  // stay active.
  if (popup->AutoDestroyAfterUse())
    Destroy(popup->GetNode());
  else if (!popup->IsPresenting())
    popup->SetActive(false);
}

// ---------------------------------------------------------------- for the scene

void CustomGameEventPopupLoader::LoadPopup(const std::string& popupName) {
  _popup = popupName;
  _isWanted = true;
  // While the old popup is still closing, only the wish is noted; Close opens the popup when it is
  // done.
  if (!_isClosing) StateManager::I()->LoadPopup(popupName);
}
void CustomGameEventPopupLoader::ExitPopup() {
  _isWanted = false;
  if (!_closing) _closing = StartRoutine(Close());
}

Routine CustomGameEventPopupLoader::Close() {
  const Ref<StateManager> navigator = StateManager::I();
  // Leaves one frame for a LoadPopup that follows straight after ExitPopup: it sets _isWanted
  // again and the popup stays open.
  co_await NextFrame();
  if (_isWanted || !navigator->IsPopupShowing(_popup)) co_return;
  // From here until the popup is gone, LoadPopup leaves the opening to this routine.
  _isClosing = true;
  navigator->ClosePopUp(_popup);
  co_await While([this, navigator] { return navigator->IsPopupShowing(_popup); });
  _isClosing = false;
  // Makes up for a LoadPopup that came during the closing.
  if (_isWanted) navigator->LoadPopup(_popup);
}

}   // namespace KVTGameEvent
