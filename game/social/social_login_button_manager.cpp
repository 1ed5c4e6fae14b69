/*
 * Keeps one flag per sign-in provider in the device's store, written as 1 or 0 under a prefixed
 * key; whatever isn't 0 reads as logged out.
 */
#include "game/social/social_login_button_manager.h"

#include "engine/device/store.h"
#include "game/online/sign_in_const.h"

namespace {
std::string KeyOf(SignInType type) { return "SocialDidLogout" + ToText(type); }
}   // namespace

bool SocialLoginButtonManager::GetDidLogoutProvider(SignInType type) { return Store::GetInt(KeyOf(type)) != 0; }
void SocialLoginButtonManager::SetDidLogoutProvider(SignInType type, bool didLogout) { Store::SetInt(KeyOf(type), didLogout ? 1 : 0); }
void SocialLoginButtonManager::ResetAllLogoutProviderStatus() {
  // Reaches only the providers listed in SignInUserKeys.
  for (const auto& [type, key] : SignInConst::SignInUserKeys) SetDidLogoutProvider(type, false);
}
