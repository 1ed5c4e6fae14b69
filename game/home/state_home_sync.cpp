/*
 * Decides when the home screen compares its data with the cloud save, and can set one particular
 * account to a level given by remote config. The comparison waits for the state manager to be
 * idle; the repair runs only if every condition on account, sign-in and device mark holds.
 */
#include "engine/device/store.h"
#include "engine/ui/graphics/graphic.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/save_load_manager.h"
#include "game/home/state_home.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/online/cloud_save/qbx_social_account_data.h"
#include "game/online/sign_in/firebase_auth.h"
#include "game/player/game_data.h"

// Settings would change what is being merged.
Routine StateHome::WaitToSync() {
  Log::Warning("OnEnter");
  const auto setTouches = [this](bool on) {
    if (ImageSetting) ImageSetting->SetTakesTouches(on);
  };
  setTouches(false);
  co_await Until([] { return !StateManager::I()->IsBusy(); });
  // Checks when the shown level is a multiple of five, such as a saved 4 or 9, and at every call
  // if WinGameBackHome is off.
  if ((GameData::GetCurrentLevel() + 1) % 5 == 0 || !FirebaseRemoteConfigMgr::WinGameBackHome) {
    Log::Info("CheckSyncData - IsStateManager");
    CheckSyncDataFromFirestore(false);
  }
  setTouches(true);
}

void StateHome::CheckSyncDataFromFirestore(bool force) { QBX_SocialAccountData::CheckSyncDataFromFirestore(force); }

// "customData" names an account, a level, and the key that marks this device as repaired.
void StateHome::CheckDataForAnonymousUser() {
  const std::vector<std::string> parts = Split(*FirebaseRemoteConfigMgr::customData, ",");
  if (parts.size() != 3) return;
  const std::string &id = parts[0], &mark = parts[2];
  const auto level = ParseInt(parts[1]);
  const auto& login = *FirebaseService::FirebaseAuth::LastLoginInfo;
  const auto& user = *FirebaseService::FirebaseAuth::CurrentUser;
  // A missing signInType reads as -1 and so fails the test for 0. A level that does not parse also
  // ends the repair before anything is cleared.
  if (Store::GetInt(mark) != 0 || !login || login.Get("signInType").Number(-1) != 0 || !user || user->UserId != id || !level) return;
  SaveLoadManager::ClearSaveGame(false);
  GameData::ForceUpdateLevel(*level);
  ChestUtilities::ResetLevelChestProgress();
  // Written last, so a repair that was cut short can run again, while a finished one is not
  // repeated.
  Store::SetInt(mark, 1);
}
