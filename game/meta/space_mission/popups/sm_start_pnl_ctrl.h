/*
 * Declares the invitation panel and the flight of its rockets as two separate components, with a
 * record of places and times for each rocket. Nothing here ties them together in code; the
 * animation follows its own enabling and disabling.
 */
#pragma once

#include "engine/time/tween.h"
#include "game/meta/space_mission/popups/ui_rect_cvg_component.h"

class Image;
class Sprite;
class Particles;
class Text;

// Invites the player to a stage.
class SM_StartPnlCtrl : public Component {
  COMPONENT(SM_StartPnlCtrl, Component)

 public:
  void OnOpenStartPnl(const std::string& title, int stageIndex);   // from 1
  void OnExitStartPnl();
  bool IsActivePnl() const;

 private:
  Ref<Text> stageTitleTMP, descriptionTMP;
  SpaceMissionPlugin::UIRectCvgComponent uiComp;
  Ref<Image> stageBgImg;
  // Entry 0 belongs to stage 1.
  std::vector<Shared<Sprite>> stateImgList;
};

struct RocketComponent {
  Ref<Node> rocketRect, startPosRect, midPosRect, desPosRect;
  Ease easeMoving = Ease::InOutSine, easeRotating = Ease::InOutSine;
  // With these values the rocket moves, turns and shrinks side by side for three seconds.
  float moveTime = 3, delayMoving = 0, rotationDuration = 3, rotationDelay = 0, startScaleValue = 1, endScaleValue = 0.6f;
  Vec3 originRotateVector, rocketRotateVector;
  RECORD(RocketComponent)
};

// Two rockets fly to the planet of the invitation, again and again.
class SM_StartPnlAnim : public Component {
  COMPONENT(SM_StartPnlAnim, Component)

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  static void Reset(const RocketComponent& rocket);
  Tween Fly(const RocketComponent& rocket);

  Ref<Particles> starFx;
  std::vector<Ref<Node>> stageStartPnlList;
  std::vector<RocketComponent> rocketComponentList;   // two for each stage
  // Kept so that OnDisable can end the loops.
  Tween _seq, _seq2;
};
