/*
 * Opens and closes popups above the current screen. LoadPopup starts Open, which finds or creates
 * the popup, enters it and appends it to _showingPopups; Close and CloseAll run the exit, wait out
 * its duration and take the popup off again. The back of _showingPopups is the topmost popup.
 * _closingPopups holds those that CloseAll is taking down, so that one of them can be asked for
 * again during the wait. Once past its early checks, each routine pairs EnableShield with
 * DisableShield.
 */
#include "engine/time/animator.h"
#include "engine/ui/canvas.h"
#include "game/app/screen_cover.h"
#include "game/app/state_manager.h"
#include "game/core/asset_caching.h"

void StateManager::ShowTopRightButtons(bool on) {
  for (const Ref<GameState>& state : states)
    if (state) on ? state->ShowTopRightFunctionButton() : state->HideTopRightFunctionButton();
}

void StateManager::Prune() {
  // Popups whose node was destroyed elsewhere go too, so callers can read Name() or back() right
  // after this.
  std::erase_if(_showingPopups, [](const Ref<GameState>& popup) { return !popup || popup->GetNode()->IsDestroyed(); });
}
bool StateManager::HasPopup() {
  Prune();
  return !_showingPopups.empty();
}
bool StateManager::AnyShowingPopup() { return HasPopup() || ScreenCover::Any(); }
// Part of the name is enough: "Booster" finds StateBoosterSelect. Being const, it can't prune and
// tests for null itself.
bool StateManager::IsPopupShowing(const std::string& text) const {
  return std::any_of(_showingPopups.begin(), _showingPopups.end(),
                     [&](const Ref<GameState>& popup) { return popup && Contains(popup->Name(), text); });
}
// With A, B and C in the list, A is covered while B or C has the status DidEnter. A popup that
// isn't listed is not covered.
bool StateManager::IsCovered(const Ref<GameState>& popup) const {
  const auto at = std::find(_showingPopups.begin(), _showingPopups.end(), popup);
  return at != _showingPopups.end() &&
         std::any_of(at + 1, _showingPopups.end(), [](const Ref<GameState>& above) { return above && above->Status() == StateStatus::DidEnter; });
}

// ---------------------------------------------------------------- opening

void StateManager::LoadPopup(const std::string& name, Value param) {
  Prune();
  // A popup that is up isn't opened twice, but one that CloseAll is taking down may be asked for
  // again.
  for (const Ref<GameState>& popup : _showingPopups)
    if (popup->Name() == name && !IsClosing(popup)) return;
  CheckLoadOfflinePopup();
  Log::Info("Load popup name: " + name);
  StartRoutine(Open(name, std::move(param)));
}

bool StateManager::IsClosing(const Ref<GameState>& popup) const {
  return std::find(_closingPopups.begin(), _closingPopups.end(), popup) != _closingPopups.end();
}

// Null if there is no such template or it carries no GameState. The canvas stays off until Open
// has placed the copy.
Ref<GameState> StateManager::Create(const std::string& name) {
  const Ref<Node> original = AssetCaching::Instance().Get<Node>("States/" + name);
  if (!original || !original->TryGet<GameState>()) return nullptr;
  const Ref<GameState> popup = Clone(original)->Get<GameState>();
  popup->GetNode()->SetName(name);
  popup->Init(true);
  popup->Canvas()->SetEnabled(false);
  popups.push_back(popup);
  return popup;
}

Routine StateManager::Open(std::string name, Value param) {
  // Busy and shielded until the opening has run its time; both end below, also when no popup was
  // found.
  _isBusy = true;
  EnableShield();
  Ref<GameState> popup = FindPopupByName(name);
  if (popup && IsClosing(popup)) {   // a placed one turns round, one made on demand gets a successor
    // Out of _closingPopups, it is spared when the waiting CloseAll resumes; out of
    // _showingPopups, it isn't listed twice after the push below.
    std::erase(_closingPopups, popup);
    std::erase(_showingPopups, popup);
    // The exchange empties popup, so the next line makes a fresh one.
    if (popup->IsLazyLoading()) Forget(std::exchange(popup, nullptr));
  }
  if (!popup) Guard(this, "opening a popup", [&] { popup = Create(name); });
  if (popup) {
    ShowTopRightButtons(false);
    popup->SetParam(param);
    popup->SetActive(true);
    // The ancestors move too, because a node's own move orders it only among its siblings.
    for (Ref<Node> node = popup->GetNode(); node; node = node->Parent()) node->SetAsLast();   // above others of the same sorting order
    popup->Canvas()->SetEnabled(true);
    if (const Ref<Animator> opening = popup->TryGet<Animator>(); opening && !popup->IsLazyLoading())
      opening->Rebind();   // it has run since the scene began
    const float duration = popup->DurationIn();
    Guard(popup.TryGet(), "OnEnter", [&] { popup->OnEnter(true); });
    _showingPopups.push_back(popup);
    co_await Seconds(duration);
  } else {
    Log::Warning("There is no popup " + name + ": the scene has none, and States/" + name + " is no template of one");
  }
  _isBusy = false;
  DisableShield();
}

// ---------------------------------------------------------------- closing

void StateManager::ExitPopUp() { ClosePopUp(HasPopup() ? TopPopup() : nullptr); }
// ExitPopUp passes null when no popup is up; Close then logs its warning and ends.
void StateManager::ClosePopUp(const Ref<GameState>& popup) {
  Log::Info("Exit popup");
  ShowTopRightButtons(true);
  StartRoutine(Close(popup));
}
void StateManager::ExitPopUp2() {
  Log::Info("Exit popup2");
  ExitPopUp();
}
void StateManager::ExitPopUpAll() {
  Log::Info("Exit popup all");
  ShowTopRightButtons(true);
  StartRoutine(CloseAll());
}

// Spares the placed popups, which stay in popups for their next opening.
void StateManager::Forget(const Ref<GameState>& popup) {
  if (!popup || !popup->IsLazyLoading()) return;
  std::erase(popups, popup);
  Destroy(popup->GetNode());
}

// The screen below does not count as seen again when these close.
static bool IsExcluded(const std::string& popup) {
  static const std::vector<std::string> _excludedPopup = {"OpenChest", "ChangeCurrency", "Setting", "FeatureNotification"};
  return std::find(_excludedPopup.begin(), _excludedPopup.end(), popup) != _excludedPopup.end();
}

static void Appear(const Ref<GameState>& state) {
  if (state && state->Status() == StateStatus::DidEnter) Guard(state.TryGet(), "OnAppear", [&] { state->OnAppear(); });
}

Routine StateManager::Close(Ref<GameState> popup) {
  Prune();
  if (std::find(_showingPopups.begin(), _showingPopups.end(), popup) == _showingPopups.end()) {
    Log::Warning("NO CURRENT POP-UP");
    co_return;
  }
  EnableShield();
  // Taken before the wait, after which the popup may be gone while its name is still needed.
  const std::string name = popup->Name();
  const float duration = popup->DurationOut();
  Guard(popup.TryGet(), "OnExit", [&] { popup->OnExit(true); });
  // Compared after the wait to tell whether the popup is still as this exit left it.
  const StateStatus left = popup->Status();   // entered still, if its exit failed
  co_await Seconds(duration);
  DisableShield();
  if (popup && popup->Status() != left) co_return;   // an earlier call closed it, and it has opened again
  std::erase(_showingPopups, popup);
  Forget(popup);
  // HasPopup prunes first, so back() is a live popup. If none is left, the screen below appears,
  // except after a popup such as "Setting" that IsExcluded names.
  if (HasPopup())
    Appear(_showingPopups.back());
  else if (!IsExcluded(name))
    Appear(_currentGameState);
}

Routine StateManager::CloseAll() {
  if (!HasPopup()) {
    Log::Warning("NO CURRENT POP-UP");
    co_return;
  }
  EnableShield();
  _closingPopups = _showingPopups;   // what opens meanwhile stays
  // The top popup alone plays its exit and sets the length of the wait; the others vanish at once.
  const Ref<GameState> top = _showingPopups.back();
  const float duration = top->DurationOut();
  for (const Ref<GameState>& popup : _showingPopups)
    if (popup != top) popup->Canvas()->SetEnabled(false);
  Guard(top.TryGet(), "OnExit", [&] { top->OnExit(true); });
  co_await Seconds(duration);
  // A popup that Open took out of _closingPopups during the wait isn't met here and stays up.
  for (const Ref<GameState>& popup : std::exchange(_closingPopups, {})) {
    std::erase(_showingPopups, popup);
    if (popup) popup->Canvas()->SetEnabled(false);
    Forget(popup);
  }
  DisableShield();
}
