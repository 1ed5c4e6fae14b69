#pragma once

#include "game/app/home_buttons/item_animation.h"

// What a won level gave flies into a feature's button at home: keys, stars, tokens. A hard level's items first show the plain share; then the
// level's badge flies onto them, and they show all.
class WonItemAnimation : public CoreLogic::ItemAnimation {
  COMPONENT(WonItemAnimation, CoreLogic::ItemAnimation)

 public:
  void PlayItemAnimation() override;
  void SpawnItems() override;
  void SpawnItem(Ref<Node> target, int index) override;
  int GetValue() override { return itemToAdd; }
  void PlaySoundHit() override;
  Routine RoutineItemAnimation(Ref<Node> item, Ref<Node> target, int index) override;

  void PlayAnimationText();                                      // "+3" rises
  void SpawnTagMiniUI(Vec3 position, Action<> callback) const;   // calls when the badge has come

 protected:
  virtual Ref<Node> Target() const { return nullptr; }   // none: nothing flies
  virtual void Landed(int /*index*/) {}
  virtual void NothingToFly() {}   // there is no template
  float startDelay = 0.3f;
  int badgeSide = -1;   // from which it comes
};
