#pragma once

#include "engine/ui/sprite.h"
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
  virtual Shared<Sprite> GetGameplayObjectIcon() const { return nullptr; }   // of the theme's object in levels; none without a challenge

  Ref<StateWeeklyOffer> popupWeeklyOffer;
};
