#pragma once

#include "engine/scene/component.h"
#include "engine/ui/pointer_events.h"
#include "game/app/screen_cover.h"

class Graphic;
class Image;
class ModelRenderer;
class Particles;
class RacerController;
class Text;

// The flame of a rocket, and its sway.
class RacerMovingFxController : public Component {
  COMPONENT(RacerMovingFxController, Component)

 public:
  void PlaySmokeFx();

 protected:
  void OnEnable() override;

 private:
  std::vector<Ref<Particles>> nitroFxList;   // one for each stage
  Ref<Particles> smokeFx;
  Ref<Image> racerImg;
  Ref<RacerController> _ownRacerCtrl;
  float swingRadius = 2, swingTime = 1;
};

// The parts of the journey map spring up one after the other.
class FX_JourneyMapOpen : public Component {
  COMPONENT(FX_JourneyMapOpen, Component)

 public:
  void OnEnter();
  void OnExit();
  void OnResetAnim();

 protected:
  void OnCreate() override { OnResetAnim(); }
  void OnDisable() override { SetShield(false); }

 private:
  Routine Open();
  void SetShield(bool isUp);
  bool isShieldUp = false;
  Ref<Node> ownSceneObject;
  std::vector<Ref<Node>> animComponentRectList;
  float animZoomDuration = 3, animStepDelay = 0.02f;
};

class FX_WinningParticle : public Component {
  COMPONENT(FX_WinningParticle, Component)

 public:
  void OnPlayFx();   // once, until it is reset
  void OnResetFxParam() { _isPlayedAnim = false; }

 private:
  bool _isPlayedAnim = false;
  Ref<Particles> winningParticle;
  Ref<Node> startFxPosition;
};

// What lies behind a popup, to close it.
class CloseActionByOutsideScreenTouch : public Component, public PointerClickHandler {
  COMPONENT(CloseActionByOutsideScreenTouch, Component)

 public:
  void OnPointerClick(const PointerEvent& event) override;

 private:
  Event<> actionAfterClickList;
  bool isIgnoreClick = false;
};

// Gives a place the planet of the stage, and its sky.
class SM_StageLook : public Component {
  COMPONENT(SM_StageLook, Component)

 protected:
  void OnEnable() override;

 private:
  Ref<ModelRenderer> planet;
  Ref<Graphic> sky;   // may be none
  std::vector<std::string> planets{"mission moon", "mission mars", "mission saturn"};
  std::vector<Colour> skies;
};

// Tells who was first, when it wasn't the player.
class SM_LosePnl : public Component {
  COMPONENT(SM_LosePnl, Component)

 protected:
  void OnEnable() override;

 private:
  Ref<Text> text;
  Ref<Image> face;
};

// A part of the race that covers the whole screen, so that nothing else opens over it and the back key leaves it.
class SM_Screen : public Component {
  COMPONENT(SM_Screen, Component)

 protected:
  void OnEnable() override {
    ScreenCover::Show(this, [this] { onBack.Raise(); });
  }
  void OnDisable() override { ScreenCover::Hide(this); }

 private:
  Event<> onBack;
};
