#pragma once

#include "services/service.h"

// Who the player is at a provider, and the token that proves it to the backend.
struct ProviderIdentity {
  std::string userId, name, email, token;
};

// A provider asks whether the game may know who plays. `call` is the name under which it is recorded and scripted; a script's values
// may name another "userId", "name" and "email".
Task<ProviderIdentity> AskWhoPlays(const std::string& call, const std::string& providerId, const std::string& providerName);
