/*
 * Leads the player to the Helpshift support pages and conversations. OnCreate keeps the node
 * across scenes, loads the settings if none were assigned and installs the SDK; until isInstalled
 * is set, the other calls don't reach it. The longer ShowFAQs logs the player in before it opens
 * the pages.
 */
#include "game/app/support/help_shift_manager.h"

#include "game/ads/ads_listener.h"
#include "game/core/asset_loader.h"
#include "services/helpshift/helpshift_sdk.h"

DESCRIBE(PlatformConfig, FIELDS(API_KEY, DOMAIN_NAME, APP_ID))
DESCRIBE(HelpShiftAppConfig, FIELDS(Android, iOS))
DESCRIBE(HelpShiftManager, FIELDS(_Config))

void HelpShiftManager::OnCreate() {
  Scene::Keep(GetNode());
  if (!_Config) _Config = AssetLoader::Loader().Load<HelpShiftAppConfig>("HelpshiftSettings");
  if (!_Config) Log::Error("Help shift config not found. Please it check again!!!");
  Init();
}

void HelpShiftManager::Init() {
  if (!_Config) return Log::Error("Help shift config not found!!!");
  Log::Info("HelpShiftManager init");
  Service<HelpshiftSdk>().Install(_Config->Android.APP_ID, _Config->Android.DOMAIN_NAME, configMap);
  isInstalled = true;
}

void HelpShiftManager::ShowFAQs(const std::string& UserID, const std::string& UserName, const std::string& Email) {
  isShowingHelpShift = true;
  ValueMap user;
  for (const auto& [key, label, value] :
       {std::tuple("userId", "id", &UserID), std::tuple("userName", "UserName", &UserName), std::tuple("userEmail", "Email", &Email)}) {
    if (value->empty()) continue;
    Log::Info(Format("HelpShiftManager Login with {0} {1}", label, *value));
    user.Set(key, *value);
  }
  // _isFailToLogin turns true once a login is sent, so later calls skip it. It is tested last: a
  // call without user data or before the installation leaves it alone, and a later one can still
  // log in.
  if (isInstalled && user.Count() > 0 && !std::exchange(_isFailToLogin, true)) Service<HelpshiftSdk>().Login(user);
  ShowFAQs();
}

void HelpShiftManager::ShowFAQs() {
  isShowingHelpShift = true;
  Log::Info("HelpShiftManager ShowFAQs");
  if (isInstalled) Service<HelpshiftSdk>().ShowFAQs(configMap);
}

void HelpShiftManager::ShowConversation() {
  Log::Info("HelpShiftManager ShowConversation");
  if (isInstalled) Service<HelpshiftSdk>().ShowConversation(configMap);
}

void HelpShiftManager::OnFocus(bool hasFocus) {
  Log::Info("HelpShiftManager focus: " + ToText(hasFocus));
  // Losing focus leaves the mark in place; the first return uses it up, so later returns don't
  // touch SessionFlag.
  if (hasFocus && std::exchange(isShowingHelpShift, false)) SessionFlag::Enable = false;
}

void HelpShiftManager::AuthenticationFailedForUser(const std::string& reason) {
  // Lets the next ShowFAQs with user data log in again.
  _isFailToLogin = false;
  Log::Info("AuthenticationFailedForUser: " + reason);
}
