#pragma once

#include "engine/scene/component.h"

class CanvasGroup;
class EndlessPackSlot;
class Icon;

// A slot that was taken: its button goes, a check springs up, and then the row moves on.
class SixSlotSpaceFXController : public Component {
  COMPONENT(SixSlotSpaceFXController, Component)

 public:
  void OnBoughtSuccessFx();
  void ResetAnim();
  void InitAnim() {}

 private:
  Ref<CanvasGroup> ctaBtnCanvasGroup;
  Ref<Node> checkIconRect;
};

// An ornament beside an island: it rocks, or drifts a little.
class ShakeMoveXDecorThreeSlotFx : public Component {
  COMPONENT(ShakeMoveXDecorThreeSlotFx, Component)

 public:
  void InitAnim(Vec3 originPos, bool isRotate, bool isLeft);
  void ResetAnim();
  void StopAnim() { ResetAnim(); }

 private:
  Ref<Node> rect;
  float distance = 12, duration = 2;
  std::optional<Vec3> _originLocalPos;
};

// Islands have an ornament on each side as well; the pairs follow the background.
class ThreeSlotPirateFXController : public SixSlotSpaceFXController {
  COMPONENT(ThreeSlotPirateFXController, SixSlotSpaceFXController)

 public:
  void SetCustomSpriteToSlot(int bgId);

 protected:
  void OnCreate() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  struct Places {
    int left, right;
    bool isRotated;
  };
  void SetDecorIconForSlot(int bgId);

  Ref<EndlessPackSlot> endlessPackSlot;
  std::vector<Ref<ShakeMoveXDecorThreeSlotFx>> shakeMoveXFx;   // left, right
  Ref<Icon> leftCustomImg, rightCustomImg;
  std::vector<std::string> leftModels, rightModels;   // by background
  std::vector<Ref<Node>> customSlotUIPosition;        // nine places
  Action<> OnObjectEnabled;
};
