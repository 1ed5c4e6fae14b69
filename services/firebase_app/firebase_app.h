#pragma once

#include "services/service.h"

// The client of the backend, which the other backend services need.
class FirebaseApp {
 public:
  virtual ~FirebaseApp() = default;
  virtual Task<> CheckAndFixDependenciesAsync() = 0;   // afterwards the backend can be used; needs no network
};
