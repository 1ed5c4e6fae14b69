#pragma once

#include "services/service.h"

// The makers' own tracking library on the phone. It asks for values of the game by a message to an object of the scene, and gets them,
// like those that the game sends by itself, as "name|value".
class NativeTracking {
 public:
  virtual ~NativeTracking() = default;
  virtual void Initialize(const std::string& className) = 0;
  virtual void ReceiveValueFromGame(const std::string& message) = 0;
};
