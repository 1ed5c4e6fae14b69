#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/meta/weekly_challenge/event_assets.h"
#include "game/meta/weekly_challenge/home/i_animator.h"
#include "game/meta/weekly_challenge/progress/check_point.h"

class DoubleCollect;
class Image;
class RewardIconHandler;
class Text;

// How far the next reward is: bar, count, what is collected, the reward. It shows copies; the ladder knows nothing of its motion.
class WeeklyProgress : public Component, public IAnimator {
  COMPONENT(WeeklyProgress, Component)

 public:
  static constexpr int StepAnimProgressBar = 1;

  void InitData(const CheckPointProgress& currProgress, const WeeklyReward& reward, const Shared<Sprite>& objIcon);
  void SetProgress(float fillAmount, bool anim);
  void SetNumericalProgress(int current, int target);
  void SetupImages(const WeeklyReward& reward, const Shared<Sprite>& obj);
  void UpdateIcon(const Shared<Sprite>& objIcon);
  void SetupAnimationData(const CheckPointProgress& nextProgress);   // where it will go
  void UpdateUI(const WeeklyReward& reward);
  void SetEmptyProgress(const Action<>& callback);   // calls back half a second later
  void BlurredOutProgressUI(bool doGrey);
  void ShowDoubleCollect();
  void HideDoubleCollect();

  void PlayAnimation(int step) override { PlayAnimationWithDelay(step, 0); }
  void PlayAnimationWithDelay(int step, float delay);
  void OnDoneAnimation(int step) override;
  bool IsAnimating() const override { return _isAnimating; }

 private:
  Shared<BoolGameEvent> onDoneAnimation;   // whether a checkpoint is full now
  Ref<Image> progressBar, objectIcon;
  Ref<Text> numericalProgress;
  Ref<RewardIconHandler> monoRewardIconHandler;
  Ref<DoubleCollect> doubleCollect;
  CheckPointProgress _currProgress, _nextProgress;
  bool _isAnimating = false, _transition = false;
};
