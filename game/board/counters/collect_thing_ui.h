#pragma once

#include "engine/time/ease.h"
#include "engine/ui/graphics/sprite.h"
#include "game/core/singletons.h"

class WeeklyCollectUI;

// What is picked up on the board flies as an icon to its counter: weekly objects, time, coins. The counter of the weekly challenge slides
// in for its first object and out again two seconds later.
class CollectThingUI : public SceneSingleton<CollectThingUI> {
  COMPONENT(CollectThingUI, Component)

 public:
  inline static Static<Action<Vec3>> OnPlayEffect;   // a weekly object was picked up there; may be empty

  void Init();                                  // a level begins
  void Resume(bool /*activated*/) { Init(); }   // a stored one
  void PlayEffect(Vec3 worldPosition);
  void PlayAnimHide();
  void PlayAnimCollectThing(Vec3 worldPosition);
  void PlayAnimCollectBooster(Vec3 worldPosition, Shared<Sprite> boosterIcon, Action<> onMovingComplete);   // to the clock
  void PlayAnimCollectRemainBooster(Vec3 worldPosition, Action<> onMovingComplete);                         // as a coin, to the coins
  void SpawnParticle(float x, float y, float z);                                                            // where a flight starts

  bool DidShow = false;   // the weekly counter slid in during this level

 protected:
  void OnCreate() override;
  void OnStart() override;

 private:
  struct Look {
    Shared<Sprite> icon;
    float startScale, popScale, volume;
  };
  void Fly(Vec3 worldPosition, Vec3 target, const Look& look, Action<> onArrival);
  void SlidePanel(float x, Ease ease, float delay);
  float Outside() const;
  Vec3 InArea(const Ref<Node>& target) const { return rectTransform->ToLocal(target->Position()); }

  Ref<Node> rectTransform;   // in which they fly
  Ref<Node> templateWeeklyObject, templateWeeklyParticle, targetTransform, transformPanelCollect;
  Ref<WeeklyCollectUI> weeklyCollectUI;
  Shared<Sprite> coinIcon;
  Ease easeType = Ease::InOutQuad;
  float _delay = 0.2f, _timeToHide = 2;
  Vec2 _originAnchoredPosition;
  Vec3 _targetPosition;
};
