#pragma once

#include "engine/time/ease.h"
#include "engine/ui/sprite.h"
#include "game/core/singletons.h"

class WeeklyCollectUI;

// What is picked up on the board flies as an icon to its counter: weekly objects, time, coins. The counter of the weekly challenge slides
// in for its first object and out again two seconds later.
class CollectThingUI : public SceneSingleton<CollectThingUI> {
  COMPONENT(CollectThingUI, Component)

 public:
  inline static Static<Action<Vec3>> OnPlayEffect;   // a weekly object was picked up there; may be empty

  void Init();                       // a level begins
  void Resume(bool /*activated*/);   // a stored one
  void PlayEffect(Vec3 worldPosition);
  void PlayAnimCollectThing(Vec3 worldPosition);
  void PlayAnimCollectBooster(Vec3 worldPosition, Shared<Sprite> boosterIcon, Action<> onMovingComplete);   // to the clock
  void PlayAnimCollectRemainBooster(Vec3 worldPosition, Action<> onMovingComplete);                         // as a coin, to the coins

  bool DidShow = false;   // the weekly counter slid in during this level
};
