#pragma once

#include "services/service.h"

// The client of the backend, which the other backend services need.
class FirebaseApp {
 public:
  static constexpr const char* kAvailable = "Available";   // any other status names what stands in the way

  virtual ~FirebaseApp() = default;
  virtual Task<std::string> CheckAndFixDependenciesAsync() = 0;   // its status; needs no network
};
