/*
 * Keeps the identity that the sign-in sheet gave in `current`: SignIn fills it, GetTokenResponse
 * fails without it, and SignOut forgets it.
 */
#include "services/google_sign_in/google_sign_in.h"
#include "services/screens/sign_in_sheet.h"

namespace {

class LocalGoogleSignIn : public GoogleSignIn {
  static ValueMap ProfileOf(const ProviderIdentity& who) { return {{"sub", who.userId}, {"name", who.name}, {"email", who.email}}; }

  Task<ValueMap> SignIn() override {
    // Whoever is signed in is not asked again. The identity is copied into the work, which
    // therefore does not depend on `current` still being set when it runs.
    if (current) return Answer<ValueMap>("GoogleSignIn.SignIn", {}, [who = *current] { return ProfileOf(who); });
    const TaskSource<ValueMap> source;
    AskWhoPlays("GoogleSignIn.SignIn", "google.com", "Google").Then([=, this](const Task<ProviderIdentity>& answer) {
      // A cancelled sheet is passed on as cancelled, not as an error, and like a failed one it
      // leaves `current` empty.
      if (answer.Cancelled()) return source.Cancel();
      if (!answer.Succeeded()) return source.Fail(answer.Error(), answer.Code());
      current = answer.Result();
      source.Succeed(ProfileOf(*current));
    });
    return source.GetTask();
  }
  Task<Tokens> GetTokenResponse() override {
    return Answer<Tokens>("GoogleSignIn.GetTokenResponse", {}, [this] {
      if (!current) throw std::runtime_error("Nobody is signed in.");
      // The sheet gives a single token, which serves as both.
      return Tokens{current->token, current->token};
    });
  }
  void SignOut(bool revokeAccessToken) override {
    // Whether to revoke is only recorded; the identity is forgotten either way.
    Services::Record("GoogleSignIn.SignOut", {{"revokeAccessToken", revokeAccessToken}});
    current.reset();
  }
  std::optional<ProviderIdentity> current;
};
SERVICE(GoogleSignIn, LocalGoogleSignIn, "local")

}   // namespace
