#pragma once

#include <cstdint>
#include <string>
#include <vector>

// Somebody who is signed in.
struct FirebaseUser {
  std::string UserId;
  std::string DisplayName = "";
  struct Provider {
    std::string ProviderId, UserId, Email;
  };
  std::vector<Provider> ProviderData = {};                  // the linked accounts of other providers
  int64_t CreationTimestamp = 0, LastSignInTimestamp = 0;   // milliseconds since 1970, by the server's clock
};
