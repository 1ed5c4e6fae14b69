#pragma once

#include "services/service.h"

// Push messages. Tokens and messages come once somebody has asked to listen.
class FirebaseMessagingSdk {
 public:
  virtual ~FirebaseMessagingSdk() = default;
  virtual void Listen() = 0;
  Signal<std::string> TokenReceived;     // the address of this install
  Signal<std::string> MessageReceived;   // its sender
};
