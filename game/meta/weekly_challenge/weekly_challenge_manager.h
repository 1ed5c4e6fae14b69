#pragma once

#include "game/core/singletons.h"
#include "game/meta/weekly_challenge/booster_data.h"

class StateWeeklyOffer : public Component {
  COMPONENT(StateWeeklyOffer, Component)

 public:
  List<ActionAmountBoosterData> rewardData;
};

class WeeklyChallengeManager : public SceneSingleton<WeeklyChallengeManager> {
  COMPONENT(WeeklyChallengeManager, Component)

 public:
  Ref<StateWeeklyOffer> popupWeeklyOffer;
};
