#pragma once

#include "game/core/singletons.h"

// What the main scene shows in place of banner ads while the device is offline.
class NoInternetController : public SingletonComponent<NoInternetController> {
  COMPONENT(NoInternetController, Component)

 public:
  void ShowNoInternetBanner();
};
