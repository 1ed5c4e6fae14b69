/*
 * Runs one overlay through its showing: Show sets the message and starts the time-out, Hide
 * changes the message and closes after a wait, and InstantHide closes without one. The static
 * calls look up the one panel. isStarted links them: it is true from Show until the first Hide or
 * InstantHide, and while it is true CheckTimeOut counts and a Hide is accepted.
 */
#include "game/store/restore_panel.h"

#include "engine/device/device.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/core/update_manager.h"
#include "game/store/iap_manager.h"

namespace VormelLibs {

DESCRIBE(RestorePanel, FIELDS(txtRestoreStatus, waitingTime) OPERATIONS(CheatShow, CheatHide))

namespace {
constexpr float kTimeOut = 5, kFade = 0.15f;
}   // namespace

void RestorePanel::OnCreate() {
  SetInstance(this);   // it is found while it is hidden, too
  // Show sets isShowed, so a panel that has already been shown isn't hidden again here.
  if (!isShowed) SetActive(false);
}

void RestorePanel::Show(const std::string& msg, bool callFromRestore) {
  const Ref<RestorePanel> panel = I();
  if (!panel) return;
  UpdateManager::I()->RegisterAction(ScreenEnum::Global, {panel, &RestorePanel::CheckTimeOut});
  panel->isShowed = panel->isStarted = true;
  Log::Info("RestorePanel - Show msg: " + msg);
  // A Show over a running one starts the count again, so the new message gets its full time.
  panel->timeOut = 0;
  tween::FadeIn(panel->GetNode(), !panel->GetNode()->ActiveSelf(), kFade);
  panel->SetActive(true);
  didCallFromRestore = callFromRestore;
  UpdateStatus(msg);
}

void RestorePanel::ShowLoading() { Device::IsConnected() ? Show("Loading...") : ShowNoInternet(); }
void RestorePanel::ShowNoInternet() {
  // Hide ignores a panel that isn't started, so Show has to come first even though its text is
  // replaced at once.
  Show("Loading...");
  Hide("NO INTERNET");
}

void RestorePanel::CheckTimeOut() {
  if (!isStarted) return;
  timeOut += UpdateManager::I()->GetInterval(ScreenEnum::Global);
  // With a waitingTime of 1, closing starts about 6 s after Show: 5 s of counting, then the wait
  // in Hide.
  if (timeOut > kTimeOut) Hide("Loading...");
}

void RestorePanel::Hide(const std::string& status, const Action<>& callback) {
  if (const Ref<RestorePanel> panel = I()) HideWithDelayTime(status, callback, panel->waitingTime);
}

void RestorePanel::HideWithDelayTime(const std::string& status, const Action<>& callback, float delay) {
  const Ref<RestorePanel> panel = I();
  if (!panel || !panel->isStarted) return;
  // Cleared before the wait, which stops the time-out and makes a second Hide return early,
  // without calling its callback.
  panel->isStarted = false;
  UpdateStatus(status);
  tween::Call(delay, [panel, callback] {
    didCallFromRestore = false;
    if (panel) {
      panel->isStarted = false;   // a newer showing ends with this one
      panel->Close();
    }
    // Outside the check of the panel, so whoever waits goes on even when the panel is gone.
    if (callback) callback();
  });
}

void RestorePanel::InstantHide() {
  const Ref<RestorePanel> panel = I();
  if (!panel || didCallFromRestore) return;   // what a restore brings back must not end the restore's own message
  TryStep("RestorePanel.InstantHide - failed to notify IAPManager: ", [] {
    if (const auto shop = IAPManager::I()) shop->HandleRestorePanelInstantHide();
  });
  panel->isStarted = false;
  panel->Close();
}

// What opens next, such as an advertisement, comes before it has faded: nothing is seen between them.
void RestorePanel::Close() {
  tween::FadeOut(GetNode(), kFade).OnComplete([panel = Ref<RestorePanel>(this)] { panel->SetActive(false); });
  UpdateManager::I()->UnRegisterAction(ScreenEnum::Global, {this, &RestorePanel::CheckTimeOut});
}

void RestorePanel::UpdateStatus(const std::string& status) {
  if (const Ref<RestorePanel> panel = I(); panel && panel->txtRestoreStatus) panel->txtRestoreStatus->SetText(status);
}
bool RestorePanel::IsStarted() { return I() && I()->isStarted; }

}   // namespace VormelLibs
