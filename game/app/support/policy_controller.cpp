/*
 * Opens the policy page in the light web view, with the page taken from the settings asset. The
 * canvas and the closing panel start hidden, and HidePolicy puts them away again along with a web
 * view of the game's own.
 */
#include "game/app/support/policy_controller.h"

#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "game/ads/ads_listener.h"
#include "game/app/light_webview_android.h"
#include "game/app/state_manager.h"

DESCRIBE(PolicyController, FIELDS(canvas, panelClosePolicy, webViewObject, topMargin) OPERATIONS(ShowPolicy, HidePolicy))

namespace {

struct PolicySettings {
  std::string page;
  RECORD(PolicySettings)
};
DESCRIBE(PolicySettings, FIELDS(page))

}   // namespace

void PolicyController::OnCreate() {
  if (canvas) canvas->SetEnabled(false);
  if (panelClosePolicy) panelClosePolicy->SetActive(false);
}

void PolicyController::ShowPolicy() {
  Log::Info("ShowPolicy Subscription");
  OpenPage();
}

void PolicyController::OpenPage() {
  // Cleared before the page opens, so that it is already off when the player returns.
  SessionFlag::Enable = false;
  if (const auto settings = Assets::Load<PolicySettings>("settings/policy")) LightWebviewAndroid::instance().open(settings->page, CloseMode::close);
}

void PolicyController::HidePolicy() {
  if (canvas) canvas->SetEnabled(false);
  StateManager::I()->DisableShield();
  if (panelClosePolicy) panelClosePolicy->SetActive(false);
  if (webViewObject) Destroy(webViewObject);
}
