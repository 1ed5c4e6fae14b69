/*
 * Starts the services that the game needs and then exchanges the splash for the main scene.
 * OnCreate and OnStart set up the helpers, and OnStart also begins loading the scene with its
 * activation held back. The routine Load waits for the splash time and the loading progress, then
 * for consent and remote configuration, and only then lets the scene in.
 */
#include "game/app/scene_loader.h"

#include "engine/device/device.h"
#include "game/ads/att_controller.h"
#include "game/ads/mediation/native_event_tracking.h"
#include "game/ads/ump_manager.h"
#include "game/analytics/attribution/attribution_sdk_helper.h"
#include "game/analytics/currency_helper.h"
#include "game/core/asset_loader.h"
#include "game/core/constant.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_server/time_server_manager.h"
#include "game/core/update_manager.h"
#include "game/flow/save_load_manager.h"
#include "game/levels/local_model_manager.h"
#include "game/meta/daily_reward/time_from_event_helper.h"
#include "game/online/screens/state_facebook_login.h"
#include "game/player/boosters_unlock_status.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/store/purchased_spend_history.h"

DESCRIBE(SceneLoader, FIELDS(firstSplashPanel1) OPERATIONS(AcceptClicked))

void SceneLoader::OnCreate() {
  KvtSDK::NativeEventTracking::NativeEventTracking::Init();
  // Both screens get a half-second interval, but only the global one is started here.
  for (const ScreenEnum screen : {ScreenEnum::Home, ScreenEnum::Global}) UpdateManager::I()->RegisterUpdateInterval(screen, {.Interval = 0.5f});
  UpdateManager::I()->Run(ScreenEnum::Global);
  LocalModelManager::Instance()->Init();
  PlayerDataManager::IncreaseValue(PlayerDataEnum::OpenGameCount);
  AttributionSdkHelper::Init();
}

static DateTime TrustedTime() {
  // Without a time server manager the answer is the smallest date, not the clock of the device.
  const auto server = Quinberry::TimeServer::TimeServerManager::I();
  return server ? server->CurrentDateTime() : DateTime::kMin;
}

void SceneLoader::OnStart() {
  ATTController::Init();
  BoostersUnlockStatus::Init();
  SaveLoadManager::CheckOldSaveGame();
  PurchasedSpendHistory::LoadData();
  CurrencyHelper::UpdateCurrencyList();
  if (const Ref<Node> panel = AssetLoader::Loader().Load<Node>("States/ConfirmPanel")) Clone(panel);
  asyncLoad = Scene::LoadAsync(Constant::MainSceneIndex);
  // Keeps the loaded scene from taking over until Load has finished its waiting.
  asyncLoad.AllowActivation(false);
  DailyReward::TimeFromEventHelper::GetCurrentDateTime = Func<DateTime>(&TrustedTime);
  StartRoutine(Load());
  StateFacebookLogin::CheckLevelStartFacebookReminder();
  GameData::MigrateOldData();
}

Routine SceneLoader::Load() {
  float splash = 1;   // seconds that it stays at least
  while ((splash -= Time::SmoothDelta()) > 0 || asyncLoad.Progress() < 0.9f) co_await NextFrame();
  Log::Info("scene progress complete");

  for (float time = Time::SmoothDelta();; time += Time::SmoothDelta()) {
    // Consent is asked about first, so a finished remote configuration can't skip a form. When
    // nothing holds, the configuration gets until 4 seconds, counted from the end of the splash
    // loop, and the game then goes on without it.
    if (HoldsForConsent(time)) {
      co_await EndOfFrame(2);
    } else if (FirebaseRemoteConfigMgr::isFinish || time > 4) {
      break;
    } else {
      co_await EndOfFrame();
    }
  }
  asyncLoad.AllowActivation(true);
  Log::Info("SceneLoader - Active scene");
}

// As long as a consent form may still come, the game waits for its answer; after that only for a form that is there.
bool SceneLoader::HoldsForConsent(float time) {
  // While consent is needed and the device is online, a form that hasn't loaded yet holds the game
  // at 2 seconds, but no longer at 5.
  const bool mayCome = UmpManager::WaitForConsentIfNeeded() && Device::IsConnected() && time <= 4;
  const bool isThere = UmpManager::PopupLoaded() && UmpManager::IsConsentLoaded();
  return mayCome ? !(isThere && UmpManager::ConsentDone()) : isThere;
}

void SceneLoader::AcceptClicked() {
  GameData::FirstSplash();
  if (firstSplashPanel1) firstSplashPanel1->SetActive(false);
}

bool SceneLoader::ConditionToShowAskingATT() {
  const std::string& system = Device::Facts().system;
  // A system that doesn't start with "iOS " leaves the version empty.
  const std::string version = system.starts_with("iOS ") ? system.substr(4) : "";
  Log::Info("IOS version: " + version);
  int total = 0, weight = 1000;
  // Turns the version into one number with the weights 1000, 100 and then 10. "14.5" gives 14000 +
  // 500 = 14500 and passes the limit below; "14.4.2" gives 14000 + 400 + 20 = 14420 and doesn't. A
  // part that isn't a number ends the check with false.
  for (const std::string& part : Split(Split(version, " ")[0], ".")) {
    const auto number = ParseInt(part);
    if (!number) return false;
    total += *number * weight;
    weight = std::max(weight / 10, 10);
  }
  Log::Info("total " + ToText(total));
  return total > 14499;
}
