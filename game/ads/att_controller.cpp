/*
 * Leads from the screen about tracking to the main scene, and remembers in the Store that the
 * question was shown. The first form loads the main scene in the background behind a minimum wait;
 * the second loads it directly when the background, "not now" or "ask not to track" is tapped.
 * Both share the one stored flag.
 */
#include "game/ads/att_controller.h"

#include "engine/device/store.h"
#include "engine/scene/scene.h"
#include "engine/time/time.h"
#include "engine/ui/controls/button.h"
#include "game/analytics/tracking_manager.h"
#include "game/core/constant.h"
#include "services/permissions/permissions.h"

DESCRIBE(ATTController, FIELDS(buttonNext) OPERATIONS(OnAllowClicked, StartLoadMainScene))
DESCRIBE(ATTController2, FIELDS(AskingShowNativePart, NotAskingShowNativePart, PopupAskingShowNative, Background)
                             OPERATIONS(OnAllowClicked, OnBackgroundClicked, OnAskAppNotToTrackClicked, OnNotNowClicked, OnGoToSettingClicked))

static constexpr const char* kShown = "ShowATT";

void ATTController::SetUsedToShowATT() { Store::SetInt(kShown, 1); }
bool ATTController::UsedToShowATTNative() { return Store::GetInt(kShown) == 1; }

void ATTController::CheckAndTrackEventReaskATT() {
  if (Store::GetInt(ClickedATTSettingKey) != 1) return;
  // Cleared before the event is sent, so one visit gives one event; later calls return at once
  // until the flag is 1 again.
  Store::SetInt(ClickedATTSettingKey, 0);
  const bool allowed = Service<Permissions>().TrackingStatus() == TrackingAuthorization::AUTHORIZED;
  TrackingManager::I()->TrackEvent("ShowReaskATT", "allow", allowed ? "true" : "false");
}

void ATTController::OnAllowClicked() {
  Log::Info("OnAllowClicked");
  buttonNext->SetInteractable(false);
  buttonNext->SetActive(false);
  SaveShowNativeATT();
}

void ATTController::StartLoadMainScene() {
  Log::Info("ATTController: StartLoadMainScene");
  StartRoutine(LoadMainScene());
}

Routine ATTController::LoadMainScene() {
  SceneLoad load = Scene::LoadAsync(Constant::MainSceneIndex);
  load.AllowActivation(false);
  // Both conditions must be met: if loading reaches 0.9 after 0.3 seconds, the loop still runs for
  // about 0.7 more. Activation is held back meanwhile, so the scene can't appear early.
  for (float left = 1; left > 0 || load.Progress() < 0.9f;) {   // a second at least
    left -= Time::SmoothDelta();
    co_await NextFrame();
  }
  load.AllowActivation(true);
  Log::Info("ATTController - Active scene");
}

void ATTController2::OnAllowClicked() {
  SaveShowNativeATT();
  Background->SetInteractable(true);
}
void ATTController2::OnBackgroundClicked() { Scene::Load(Constant::MainSceneIndex); }
void ATTController2::OnNotNowClicked() {
  TrackingManager::I()->TrackEvent("NotNowATTClicked");
  Scene::Load(Constant::MainSceneIndex);
}
