/*
 * Decides whether to offer an update: it waits for the game's state, gives remote configuration a
 * moment, then asks the store and opens a popup if a newer version is available.
 */
#include "game/app/force_update_manager.h"

#include "engine/time/time.h"
#include "game/app/popups/rating_cotroller.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "services/app_update/app_update_sdk.h"

DESCRIBE(ForceUpdateManager)

void ForceUpdateManager::ForceUpdate() { RatingCotroller::RedirectRate(); }

Routine ForceUpdateManager::Check() {
  co_await Until([] { return bool(StateManager::Initialized); });
  // Waits about 2 s of game time at most; after that ForceUpdate is read with whatever value it
  // has.
  for (float left = 2; left > 0 && !FirebaseRemoteConfigMgr::isFinish; left -= Time::Delta()) co_await NextFrame();
  if (FirebaseRemoteConfigMgr::ForceUpdate == 0) co_return;

  const Task<UpdateAvailability> question = Service<AppUpdateSdk>().GetAppUpdateInfo();
  Log::Info("operation start");
  co_await question;
  // A failed query just ends the check, and the game goes on without the popup.
  if (!question.Succeeded()) co_return;
  Log::Info("operation succsess");
  Log::Info("operation result: " + ToText(question.Result()));
  if (question.Result() == UpdateAvailability::UpdateAvailable) StateManager::I()->LoadPopup("ForceUpdate");
}
