#pragma once

#include "game/core/singletons.h"

namespace SocialServices {

// Starts the backend's client, and tries again until it works.
class FirebaseManager : public Component {
  COMPONENT(FirebaseManager, Component)

 public:
  inline static Static<Ref<FirebaseManager>> instance;
  inline static Static<bool> IsInitialized{false};

  void OnAddShareManager();   // to this object, once
  void OnAddFriendManager();

  Routine InitFirebaseApp();
  void OnFirebaseInitialized(bool success);
  void ChangeDisplayName(const std::string& newName, const Action<bool>& callback);   // of the account that is signed in

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  bool autoInit = true;
  float RetryInitDelayTime = 60;
};

}   // namespace SocialServices
