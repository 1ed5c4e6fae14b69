#pragma once

#include "game/core/singletons.h"

namespace FirebaseService {

// The backend's gate: work that needs the backend is done at once when it is ready, else as soon as it is.
class FirebaseManager : public SceneSingleton<FirebaseManager> {
  COMPONENT(FirebaseManager, Component)

 public:
  static bool HasInstance();   // whether the backend is ready
  static void CheckAndTryInit(Action<> callback);

  // Each adds its component to this object, once.
  void AddAuthentication();
  void AddCloudMessaging();

 protected:
  void OnCreate() override;

 private:
  inline static Static<Signal<>> EventOnInitSuccess;   // who waits; without a gate in the scene they wait on
  void OnBackendReady();
};

}   // namespace FirebaseService
