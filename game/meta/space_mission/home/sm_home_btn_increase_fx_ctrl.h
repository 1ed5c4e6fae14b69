#pragma once

#include "engine/time/tween.h"
#include "game/app/home_buttons/item_animation.h"

class CanvasGroup;
class Image;
class Sprite;
class Particles;
class SM_IncreaseBtnComp;

// Gained steps fly onto the rocket of the home button, which takes off a little.
class SM_HomeBtnIncreaseFxCtrl : public CoreLogic::ItemAnimation {
  COMPONENT(SM_HomeBtnIncreaseFxCtrl, CoreLogic::ItemAnimation)

 public:
  inline static Static<bool> WaitForAnotherAnim{false};   // its steps fly after those of the other features

  void OnPlayFx(int increaseAmount);
  void StartAnim(int increaseAmount);
  void OnResetFx();
  int GetValue() override { return itemToAdd; }
  void PlayTestFunction() override { OnPlayFx(3); }
  void PlayItemAnimation() override;
  void SpawnItems() override;
  void SpawnItem(Ref<Node> target, int index) override;
  void PlaySoundHit() override;
  Routine RoutineItemAnimation(Ref<Node> item, Ref<Node> target, int index) override;

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Routine PlayWhenOthersAreDone(int increaseAmount);
  Routine FlyNowAndThen();
  void StartMoveRocket();
  void ResetRocket();

  Ref<SM_IncreaseBtnComp> _increaseBtnComp;
  std::optional<Vec3> _localRocketOriginPos;
  Tween _rocketBtnSeq;
  bool _isDoingFx = false;

  Event<> triggerButtonIncreaseNum;
  Ref<Node> btnRocket, startPosRect, fxParentRect;
  Ref<Particles> rocketParticle, smokeParticle;
  float moveTime = 1, rocketBtnYUpPos = 62;
};

// "+1". It also stands among the things that a lost level costs.
class SM_IncreaseBtnComp : public Component {
  COMPONENT(SM_IncreaseBtnComp, Component)

 public:
  void SetupData(Ref<Node> position, Ref<Node> parent, int spriteIndex);
  void ResetFx(const Action<>& callback);
  void DoJumpAnim(Ref<Node> target, int increaseAmount, float fadeInDur, float jumpDur, Action<> callback);
  bool SetDataLose();   // whether there is something to lose
  void ShowAmount(const std::string& text);

 private:
  Ref<Image> ownImg;
  std::vector<Shared<Sprite>> spriteList;   // one for each stage
  Ref<Node> ownRect, amountOriginPos;
  Ref<CanvasGroup> ownCvGroup;
  Ref<Text> increaseAmountTMP;
  Tween _seq;
};
