/*
 * Gets a Firebase credential for the Game Center player in two steps: authenticate the player,
 * then ask for the credential. A failure in either step is logged and answered with none, so the
 * caller can't tell which one it was. Signing in to Firebase with the credential is left to the
 * caller.
 */
#include "game/online/sign_in/game_center_manager.h"

#include "game/online/social_settings.h"
#include "services/game_center/game_center.h"

DESCRIBE(GameCenterManager)

using SocialServices::Logger;
using Credential = FirebaseAuthSdk::Credential;

void GameCenterManager::SignIn(const Action<std::optional<Credential>>& callback) {
  // Every outcome goes through here, which makes the callback optional.
  const auto reply = [callback](std::optional<Credential> credential) {
    if (callback) callback(std::move(credential));
  };
  Service<GameCenter>().Authenticate().Then(this, [=, this](const Task<GameCenter::Player>& login) {
    if (!login.Succeeded()) {
      Logger::LogError("GameCenter signIn auth failed.");
      return reply({});
    }
    const GameCenter::Player& player = login.Result();
    Logger::Log("GameCenter signIn: Username: " + player.userName + "\nUser ID: " + player.userId + "\nUser Legacy ID: " + player.legacyId +
                "\nIsUnderage: " + ToText(player.isUnderage));
    // Asked for only after authentication has succeeded.
    Service<GameCenter>().GetCredential().Then(this, [=](const Task<Credential>& credential) {
      if (credential.Succeeded()) return reply(credential.Result());
      Logger::LogError(credential.Cancelled() ? "GameCenter signIn was canceled." : "GameCenter signIn encountered an error: " + credential.Error());
      reply({});
    });
  });
}
