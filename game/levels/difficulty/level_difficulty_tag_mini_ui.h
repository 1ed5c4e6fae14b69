#pragma once

#include "engine/time/tween.h"

class Image;
class Text;

// The small copy of the badge that flies along with the rewards of a won hard level.
class LevelDifficultyTagMiniUI : public Component {
  COMPONENT(LevelDifficultyTagMiniUI, Component)

 public:
  void Init(int direction);   // -1 bends its flight to the left, 1 to the right
  void FadeIn(Action<> callback = {});
  void FadeOut(Action<> callback = {});
  void PlayAnimationMoveToTarget(Vec3 targetPosition, Action<> callback);   // in the parent's space

 protected:
  void OnEnable() override { FadeIn(); }

 private:
  void Fade(float alpha, float seconds, Ease ease, const Action<>& callback);

  Ref<Image> imageTag;
  Ref<Text> textMultiplier;
  Ref<Node> _transform;
  int animationDirection = 1;
  Vec3 originScale = {1, 1, 1};
};
