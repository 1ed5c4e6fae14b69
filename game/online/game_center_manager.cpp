/*
 * Fails each Game Center sign-in at once: logs an error and hands back no credential.
 */
#include "game/online/game_center_manager.h"

#include "game/online/social_settings.h"

DESCRIBE(GameCenterManager)

void GameCenterManager::SignIn(const Action<std::optional<FirebaseAuthSdk::Credential>>& callback) {
  SocialServices::Logger::LogError("GameCenter signIn auth failed.");
  if (callback) callback({});
}
