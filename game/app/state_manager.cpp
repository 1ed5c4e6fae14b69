/*
 * Changes the full screens, finds screens and popups by name and passes on the back key. LoadState
 * checks a request and starts Switch, which shows the new screen while the old one leaves and
 * makes it the current one at the end. Further requests are refused while _isBusy is set.
 */
#include "game/app/state_manager.h"

#include "engine/device/input.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/skeleton_graphic.h"
#include "game/app/screen_cover.h"
#include "game/app/state_setting.h"
#include "game/events/state_game_event_system.h"
#include "game/flow/level_end/state_time_up.h"
#include "game/flow/state_game.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/home/state_home.h"
#include "game/offers/shop/state_shop.h"
#include "game/store/restore_panel.h"

DESCRIBE(StateManager, FIELDS(states, popups, Shield, StateShop, StateGame, StateHome, StateSetting, StateTimeUp, StateGameEvent)
                           FIELD_NAMED("OnUpdate", OnUpdate_))

void StateManager::EnableShield() {
  if (Shield) Shield->SetTakesTouches(true);
}
void StateManager::DisableShield() {
  if (Shield) Shield->SetTakesTouches(false);
}
bool StateManager::IsShieldEnabled() const { return Shield && Shield->TakesTouches(); }

static Ref<GameState> FindIn(const std::vector<Ref<GameState>>& all, const std::string& name) {
  // Empty and destroyed entries are passed over, and of several with the same name the first is
  // taken.
  for (const Ref<GameState>& state : all)
    if (state && !state->GetNode()->IsDestroyed() && state->Name() == name) return state;
  return nullptr;
}
Ref<GameState> StateManager::FindStateByName(const std::string& name) const { return FindIn(states, name); }
Ref<GameState> StateManager::FindPopupByName(const std::string& name) const { return FindIn(popups, name); }

bool StateManager::LoadState(const std::string& name) {
  if (_isBusy) return false;
  const Ref<GameState> next = FindStateByName(name);
  if (!next || CurrentStateName() == name) {
    Log::Warning(next ? "LoadState: already on " + name : "LoadState: there is no screen " + name);
    return false;
  }
  StartRoutine(Switch(next));
  return true;
}

Routine StateManager::Switch(Ref<GameState> next) {
  _isBusy = true;
  EnableShield();
  const Ref<GameState> last = _currentGameState;
  next->Canvas()->SetEnabled(true);
  // Until the wait below is over, CurrentState still answers with the old screen, also for code
  // called from OnEnter and OnExit. Only "Game" is entered with false.
  Guard(next.TryGet(), "OnEnter", [&] { next->OnEnter(next->Name() != "Game"); });
  Log::Info(next->Name() + " exit current: " + CurrentStateName());
  if (last) Guard(last.TryGet(), "OnExit", [&] { last->OnExit(true); });
  // Both canvases stay enabled for this time, so the old screen remains drawn while it leaves.
  co_await Seconds(0.3);
  if (last) last->Canvas()->SetEnabled(false);
  _currentGameState = next;
  _isBusy = false;
  DisableShield();
}

void StateManager::OnUpdate() {
  if (!_currentGameState || !Input::BackWentDown()) return;
  // One press reaches one receiver, by rank: the restore panel blocks it, then come the top cover,
  // the tutorial, the top popup and last the current screen.
  if (VormelLibs::RestorePanel::IsUp() || ScreenCover::TakeBackKey()) return;   // what is waited for leads on from here by itself
  if (const auto tutorial = PanelTutorial::Shown()) return tutorial->OnKeyBack();
  (HasPopup() ? _showingPopups.back() : _currentGameState)->OnKeyBack();
}

void StateManager::ClearSkeletonAnimationsInChildren() {
  if (!StateHome) return;
  // Hidden figures are included, so the ones in parts that are switched off are set up anew as
  // well.
  for (const Ref<SkeletonGraphic>& figure : StateHome->GetNode()->AllBelow<SkeletonGraphic>(Node::Hidden::Included)) {
    figure->Clear();
    figure->Initialise();
  }
}
