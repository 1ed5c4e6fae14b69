#pragma once

#include "engine/base/base.h"

namespace FirebaseService {

// The backend's gate: work that needs the backend is done at once when it is ready, else as soon as it is.
class FirebaseManager {
 public:
  static bool HasInstance();   // whether the backend is ready
  static void CheckAndTryInit(Action<> callback);
  static void OnFirebaseInitialized();   // the backend's client reports it, once
};

}   // namespace FirebaseService
