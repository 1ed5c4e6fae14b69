/*
 * Declares components that move ornaments while they are shown. The small ones hold nodes and
 * timing and wait to be told to start or reset; the controllers hold references to them and pass
 * on their own enabling and disabling. The two screen backgrounds also grow their parts in stages
 * before the loops set in.
 */
#pragma once

#include "engine/scene/component.h"

class CanvasGroup;
class JumpLoopYFx;
class RotateLoopByAngleFx;

// Small endless motions behind and around the row. They begin anew each time they show.

class BgBackLightRotate : public Component {
  COMPONENT(BgBackLightRotate, Component)

 public:
  void InitAnim();
  void ResetAnim();

 private:
  Ref<Node> rect;
  // True turns by -360 degrees a round, false by +360.
  bool rotateToRight = true;
  // Seconds for a whole turn, so 20 means 18 degrees a second.
  float rotateDurationTimePerRound = 20;
};

class BgBlinkLightFadeFx : public Component {
  COMPONENT(BgBlinkLightFadeFx, Component)

 public:
  void Init();
  void ResetAnim();

 private:
  std::vector<Ref<CanvasGroup>> lightCanvasGroup;
};

class BgTitleFx : public Component {
  COMPONENT(BgTitleFx, Component)

 public:
  void InitEffect();
  void ResetAnim();

 private:
  Ref<Node> titleRect, ribbonRect;
  // Seconds for one way; up and back again takes 3.2.
  float upDownDurationTime = 1.6f;
  // Empty until InitEffect has read the resting places, so a reset that comes first leaves the
  // nodes where they are.
  std::optional<Vec3> titleOriginRectPos, ribbonOriginRectPos;
};

class BackgroundFxController : public Component {
  COMPONENT(BackgroundFxController, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  std::vector<Ref<BgBackLightRotate>> backLightList;
  // This and the title effect may be unset; the controller then skips them.
  Ref<BgBlinkLightFadeFx> blinkLightFxList;
  Ref<BgTitleFx> titleFxList;
};

// ---------------------------------------------------------------- the two looks

class SixSlotHomeBtnTriggerFx : public Component {
  COMPONENT(SixSlotHomeBtnTriggerFx, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<RotateLoopByAngleFx> planetRotateFx;
  Ref<JumpLoopYFx> astronautLoopYFx, titleJumpFx;
};

class ThreeSlotHomeBtnTriggerFx : public Component {
  COMPONENT(ThreeSlotHomeBtnTriggerFx, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<BgBackLightRotate> rudderRotateFx;
  Ref<JumpLoopYFx> jumpLoopYFx;
};

// Title, planet and astronaut arrive one after the other.
class SixSlotBgFx : public Component {
  COMPONENT(SixSlotBgFx, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  std::vector<Ref<RotateLoopByAngleFx>> rotateLoopByAngleFx;
  Ref<Node> titleComponentsRect, astronautRect, planetRect;
  Ref<JumpLoopYFx> foreTopCompJumpFx;
};

// The sign falls, leaves and light come out from behind it, and the wheel begins to turn.
class ThreeSlotBgFx : public Component {
  COMPONENT(ThreeSlotBgFx, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<Node> titleComponentsRect, backLightRect, backLeafRect, fontLeafRect;
  // The wheel turns as soon as the title stands, the light once it has grown to full size.
  Ref<BgBackLightRotate> backlightFx, rudderFx;
  std::vector<Ref<RotateLoopByAngleFx>> rotateLoopByAngleFx;
  Ref<JumpLoopYFx> foreTopCompJumpFx;
};
