#pragma once

#include "game/core/singletons.h"

struct GoogleCredential {
  std::string IdToken, AccessToken;
  ValueMap UserInfo{nullptr};   // the profile
};

// Its presence as "SocialServices/Login/GoogleSignIn" lets players sign in with Google.
struct GoogleSignInSettings {
  std::string ClientId;
  RECORD(GoogleSignInSettings)
};

class GoogleManager : public SceneSingleton<GoogleManager> {
  COMPONENT(GoogleManager, Component)

 public:
  using Callback = Action<std::optional<GoogleCredential>>;
  void SignIn(Callback callback);
  void GetAccessToken(Callback callback, const ValueMap& profile);
  void SignOut(bool revokeAccessToken);

 protected:
  void OnStart() override;

 private:
  bool HasSettings() const;   // and complains
};
