#pragma once

#include <string>

// Somebody who is signed in.
struct FirebaseUser {
  std::string UserId;
};
