#pragma once

#include "game/core/singletons.h"
#include "services/firebase_auth/firebase_user.h"

namespace SocialServices {

// Starts the backend's client, and tries again until it works.
class FirebaseManager : public Component {
  COMPONENT(FirebaseManager, Component)

 public:
  inline static Static<Ref<FirebaseManager>> instance;
  inline static Static<bool> IsInitialized{false};

  static Shared<FirebaseUser> CurrentUser();   // none while nobody is signed in
  static bool IsLoggedIn() { return static_cast<bool>(CurrentUser()); }

  // Each adds its manager to this object, once.
  void OnAddLeaderboardManager();
  void OnAddGuildManager();
  void OnAddShareManager();
  void OnAddMailManager();
  void OnAddFriendManager();

  Routine InitFirebaseApp();
  void OnFirebaseInitialized(bool success);
  void ChangeDisplayName(const std::string& newName, const Action<bool>& callback);   // of the account that is signed in

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  template <class T>
  void AddOnce(const char* name);
  bool autoInit = true;
  float RetryInitDelayTime = 60;
};

}   // namespace SocialServices
