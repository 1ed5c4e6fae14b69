/*
 * Opens or closes popups by name, and the loading panel, as the flag given to each operation says.
 * On leaving, it also runs the login failure handler of StateFacebookLogin half a second later, if
 * one is set.
 */
#include "game/app/popups/state_confirm_popup.h"

#include "engine/time/tween.h"
#include "game/app/state_manager.h"
#include "game/online/screens/state_facebook_login.h"
#include "game/store/restore_panel.h"

DESCRIBE(StateConfirmPopup, OPERATIONS(ShowSetupProfileManagerPopup, ShowConfirmPopup, ShowLeaderBoardPopup, ShowLoadingPanel))

void StateConfirmPopup::OnCreate() { Log::Info("SocialConfirmManager awake"); }
void StateConfirmPopup::OnStart() { Log::Info("SocialConfirmManager start"); }

void StateConfirmPopup::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  tween::Call(0.5f, [] {
    // Looked up when the delay is over, so a handler set or cleared meanwhile counts. Nothing of
    // this popup is captured, so it may be gone by then.
    if (*StateFacebookLogin::OnLogInFail) (*StateFacebookLogin::OnLogInFail)();
  });
}

static void ShowPopup(const std::string& name, bool on) { on ? StateManager::I()->LoadPopup(name) : StateManager::I()->ClosePopUp(name); }

void StateConfirmPopup::ShowSetupProfileManagerPopup(bool showPopup) { ShowPopup("StateSetProfile", showPopup); }
void StateConfirmPopup::ShowConfirmPopup(bool showPopup) { ShowPopup("StateConfirmPopup", showPopup); }
void StateConfirmPopup::ShowLeaderBoardPopup(bool showPopup) {
  if (!showPopup) Close();
}
void StateConfirmPopup::ShowLoadingPanel(bool showPopup) {
  showPopup ? VormelLibs::RestorePanel::Show("Loading...") : VormelLibs::RestorePanel::InstantHide();
}
