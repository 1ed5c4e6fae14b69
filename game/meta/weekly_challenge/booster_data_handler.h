#pragma once

#include "game/core/singletons.h"
#include "game/meta/weekly_challenge/booster_data.h"

// Knows the reward kinds of the weekly challenge by their names.
class BoosterDataHandler : public SceneSingleton<BoosterDataHandler> {
  COMPONENT(BoosterDataHandler, Component)

 public:
  const BoosterData* GetBoosterData(const std::string& fullName) const;   // none when there is no such kind

 private:
  List<BoosterData> boosterData;
};
