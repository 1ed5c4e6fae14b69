/*
 * Knows a player only when the scripted values name one; otherwise both calls fail in PlayerIn.
 * The credential is a token from the local backend, so the account service can redeem it like that
 * of any other provider.
 */
#include "services/backend/backend.h"
#include "services/game_center/game_center.h"

namespace {

// This device has none, unless a script names a player by "userId".
class LocalGameCenter : public GameCenter {
  static std::string PlayerIn(const ValueMap& scripted) {
    const std::string id = scripted.Get("userId").Text();
    if (id.empty()) throw std::runtime_error("This platform is not supported");
    return id;
  }
  Task<Player> Authenticate() override {
    return Answer<Player>("GameCenter.Authenticate", {}, [](const ValueMap& scripted) {
      const std::string id = PlayerIn(scripted);
      // A "userId" of 42 gives the legacyId "G:42".
      return Player{.userName = scripted.Get("name").Text(), .userId = id, .legacyId = "G:" + id};
    });
  }
  Task<FirebaseAuthSdk::Credential> GetCredential() override {
    return Answer<FirebaseAuthSdk::Credential>("GameCenter.GetCredential", {}, [](const ValueMap& scripted) {
      constexpr const char* kProvider = "gc.apple.com";
      // The provider stands both in the credential and as the token's kind. The two must agree,
      // because SignInWithCredential redeems the token under the credential's providerId.
      return FirebaseAuthSdk::Credential{kProvider, Service<Backend>().Issue({kProvider, PlayerIn(scripted), ""}, TimeSpan::FromHours(1))};
    });
  }
};
SERVICE(GameCenter, LocalGameCenter, "local")

}   // namespace
