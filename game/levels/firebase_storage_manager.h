#pragma once

#include "game/core/singletons.h"

// Fetches a newer level table when remote configuration names one.
class FirebaseStorageManager : public SingletonComponent<FirebaseStorageManager> {
  COMPONENT(FirebaseStorageManager, Component)

 public:
  void CheckRemoteCsvData() {}
};
