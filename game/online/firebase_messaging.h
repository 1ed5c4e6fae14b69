#pragma once

#include "engine/base/base.h"

namespace FirebaseService {

// The address under which this install gets push messages.
class FirebaseMessaging {
 public:
  inline static Static<std::string> FirebaseMessagingToken;   // empty until it arrives
  inline static Static<Signal<std::string>> EventOnTokenReceived;
};

}   // namespace FirebaseService
