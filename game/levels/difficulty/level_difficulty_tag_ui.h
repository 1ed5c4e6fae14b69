#pragma once

#include "engine/time/tween.h"

class Image;
class Text;

// The badge "x3, 1st TRY" of hard levels.
class LevelDifficultyTagUI : public Component {
  COMPONENT(LevelDifficultyTagUI, Component)

 public:
  static bool WillShowTagUI();
  void Init(bool onlyFirstTry, bool tagFail);   // shows it, or hides it where a win is worth no more than usual
  void EnableEffect() { PlayAnimation(); }
  void PlayAnimation();   // wobbles until it is hidden
  void StopAnimation() { labelSequence.Kill(); }

 protected:
  void OnDisable() override { StopAnimation(); }

 private:
  Ref<Image> tagImage, bannerImage;
  Ref<Node> firstTryTf, usualRewardTf, fTryFailTf;
  std::vector<Ref<Text>> multiplyValueTxt, descriptionTxt;
  Ref<Text> stringRewardTxt;
  bool playAnimation = true;
  Tween labelSequence;
};
