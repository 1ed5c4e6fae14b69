#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/core/singletons.h"
#include "services/facebook/facebook_sdk.h"

struct FacebookListener {
  inline static Static<Signal<bool, std::optional<FacebookAccessToken>>> OnLoggedIn;   // when whoever logged in gave no callback
  inline static Static<Signal<>> OnLoggedInCancel, OnLoggedOut;
  inline static Static<Signal<bool, ValueMap>> OnFetchUserProfile;
};

// The player's Facebook account: signing in there, the profile, and pictures of players.
class FacebookManager : public SceneSingleton<FacebookManager> {
  COMPONENT(FacebookManager, Component)

 public:
  using AvatarCallback = Action<bool, std::string, Shared<Sprite>>;   // whether it came, the player's id, the picture

  std::optional<FacebookAccessToken> accessToken;

  void LogIn(Action<std::optional<FacebookAccessToken>> callback = nullptr);
  void LogOut();
  void FetchUserProfile(const std::vector<std::string>& fields = {"id", "name"});
  void FetchAvatar(const std::string& id, AvatarCallback callback, int width, int height);   // one download for all who ask at the same time
  void OnAvatarPhotoCallback(const std::string& id, Shared<Sprite> picture);                 // none: it failed

 protected:
  void OnCreate() override;
  void OnPause(bool isPaused) override;

 private:
  void Deliver(const Action<std::optional<FacebookAccessToken>>& callback, std::optional<FacebookAccessToken> token);
  std::map<std::string, std::vector<AvatarCallback>> _fetchingAvatarCallbacks;
};
