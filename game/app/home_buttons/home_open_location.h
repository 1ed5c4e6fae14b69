#pragma once

#include "engine/base/data/enum.h"
#include "engine/base/static.h"

ENUM(HomeOpenLocation, StartUp, LevelFail, LevelComplete, Pause)

class HomeOpenLocationHelper {
 public:
  inline static Static<::HomeOpenLocation> HomeOpenLocation{::HomeOpenLocation::StartUp};   // how the player last came home
};
