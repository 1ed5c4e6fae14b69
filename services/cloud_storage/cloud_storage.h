#pragma once

#include "services/service.h"

// Files that whoever runs the game publishes.
class CloudStorage {
 public:
  virtual ~CloudStorage() = default;
  // `location` is an address (gs://, https://) or a path in the default bucket. The code of a failure is the HTTP status.
  virtual Task<std::string> GetBytesAsync(const std::string& location) = 0;
};
