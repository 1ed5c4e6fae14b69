#pragma once

#include "game/app/game_state.h"
#include "game/core/singletons.h"

class Graphic;
class StateGame;
class StateGameEventSystem;
class StateHome;
class StateSetting;
class StateShop;
class StateTimeUp;
namespace Module::OfflineUI {
class OfflinePopup;
}

// The navigator: one full screen at a time, popups in a stack above it. All are addressed by the names of their objects.
// While something opens or closes a shield takes all touches; it is one flag, and whoever finishes first drops it.
class StateManager : public SingletonComponent<StateManager> {
  COMPONENT(StateManager, Component)

 public:
  inline static Static<bool> Initialized{false};   // the first screen shows

  // ---------------------------------------------------------------- screens
  bool LoadState(const std::string& name);   // ignored while busy; answers whether it goes there
  std::string CurrentStateName() const { return _currentGameState ? _currentGameState->Name() : ""; }
  Ref<GameState> CurrentState() const { return _currentGameState; }
  Ref<GameState> FindStateByName(const std::string& name) const;
  template <class T>
  Ref<T> FindState(const std::string& name) const {
    return FindStateByName(name).As<T>();
  }
  template <class T>
  bool IsStateShowing(const std::string& name) const {
    const Ref<T> state = FindState<T>(name);
    return state && state->IsShown();
  }

  // ---------------------------------------------------------------- popups (state_manager_popups.cpp)
  // From the scene, else made from the template States/NAME and destroyed when it closes. One that shows already stays as it is.
  void LoadPopup(const std::string& name, Value param = {});
  void ExitPopUp();                               // the top one, whichever that is: a popup closes itself by GameState::Close
  void ClosePopUp(const Ref<GameState>& popup);   // also under others; nothing happens when it doesn't show
  void ClosePopUp(const std::string& name) { ClosePopUp(FindPopupByName(name)); }
  void ExitPopUp2();
  void ExitPopUpAll();
  Ref<GameState> FindPopupByName(const std::string& name) const;
  template <class T>
  Ref<T> FindPopup(const std::string& name) const {
    return FindPopupByName(name).As<T>();
  }
  bool AnyShowingPopup();   // or something else that covers the screen
  Ref<GameState> TopPopup() const { return _showingPopups.empty() ? nullptr : _showingPopups.back(); }
  bool IsCovered(const Ref<GameState>& popup) const;    // by a popup that opened after it
  bool IsPopupShowing(const std::string& text) const;   // one whose name contains the text

  // ---------------------------------------------------------------- touches
  bool IsBusy() const { return _isBusy; }   // a screen changes or a popup opens
  void EnableShield();
  void DisableShield();
  bool IsShieldEnabled() const;

  void ClearSkeletonAnimationsInChildren();   // of the home screen

  // ---------------------------------------------------------------- connection and subscription (state_manager_checks.cpp)
  void CheckLoadOfflinePopup();
  bool AbleToShowOfflinePopup() const;
  void UpdateAbleToShowOfflinePopup();
  void LoadOfflinePopup();
  void ShowOfflinePopup();
  void HideOfflinePopup();
  void CheckSubscription();

  // ---------------------------------------------------------------- set in the scene
  std::vector<Ref<GameState>> states, popups;   // popups made on demand follow those of the scene
  Ref<Graphic> Shield;
  Ref<::StateShop> StateShop;
  Ref<::StateGame> StateGame;
  Ref<::StateHome> StateHome;
  Ref<::StateSetting> StateSetting;
  Ref<::StateTimeUp> StateTimeUp;
  Ref<StateGameEventSystem> StateGameEvent;
  Event<> OnUpdate_;   // every half second

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnStart() override;
  void OnUpdate() override;

 private:
  Routine Switch(Ref<GameState> next);
  Routine Open(std::string name, Value param);
  Routine Close(Ref<GameState> popup);
  Routine CloseAll();
  Ref<GameState> Create(const std::string& name);
  bool IsClosing(const Ref<GameState>& popup) const;
  void Forget(const Ref<GameState>& popup);   // destroys it if it was made on demand
  void Prune();                               // drops popups that somebody destroyed
  bool HasPopup();
  void ShowTopRightButtons(bool on);

  Routine StartUp();
  Routine EnterTutorial();
  void ApplyLevelSettings();
  void CheckPeriodically();
  Routine WatchSubscription();

  Ref<GameState> _currentGameState;
  bool _isBusy = false;
  std::vector<Ref<GameState>> _showingPopups;   // the last one is the top
  std::vector<Ref<GameState>> _closingPopups;   // of these, by ExitPopUpAll
  Ref<Module::OfflineUI::OfflinePopup> _offlinePopup;
  bool _ableToShowOfflinePopup = false;
};
