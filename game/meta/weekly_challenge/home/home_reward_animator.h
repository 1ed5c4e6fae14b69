#pragma once

#include "engine/time/tween.h"
#include "engine/ui/graphics/sprite.h"
#include "game/meta/weekly_challenge/config/weekly_reward.h"
#include "game/meta/weekly_challenge/event_assets.h"
#include "game/meta/weekly_challenge/home/i_animator.h"

class Button;
class Graphic;
class Image;
class Particles;
class ParticleSound;
class RewardIconHandler;
class Text;

// The celebration at home, in three steps: what was found flies into the week's button; a reward comes out of it and waits for a
// touch; the next reward takes its place. The manager starts each step and grants what is claimed.
class HomeRewardAnimator : public Component, public IAnimator {
  COMPONENT(HomeRewardAnimator, Component)

 public:
  static constexpr int StepShowObjectCollected = 1, StepShowClaim = 2, StepShowNewReward = 3;

  void InitData(int objCount, bool doubleObj);   // so much is to be shown at the next visit
  void SetupAnimationData(const Shared<Sprite>& objIcon, std::optional<WeeklyReward> currentReward, std::optional<WeeklyReward> nextReward);
  bool ObjectCollectIncreased() const;   // there is something to show
  int GetMultiplyValue() const;          // of the hard level that was won last
  bool WillPlayAnimationIncreaseValue() const { return GetMultiplyValue() > 1; }

  void PlayAnimation(int step) override;
  void OnDoneAnimation(int step) override;
  bool IsAnimating() const override { return _isAnimating; }

  void OnClaimReward();
  void OnClickButtonClaimReward();
  void OnClaimAtEventEnd();   // nothing is left to be claimed
  void OnTogglePreventTouch(bool prevents);

 protected:
  void OnStart() override;

 private:
  void ChangeObjCountTo(int count);
  void ShowObjectCollected();
  void BumpCount(int multiplier, float delay);
  void TurnCountGreen(int count);
  void ShowClaim();
  void ShowNewReward();
  void RevealNextReward();
  void Congratulate(Sequence& sequence);
  std::vector<Ref<Graphic>> RewardPieces() const;
  void ToggleTouchClaim(bool value);
  void PlayEffectAppear();
  void StopEffectAppear();
  void SpawnTagMiniUI(Vec2 target, const Action<>& callback);
  void SpawnParticle(Vec3 position);
  Vec3 Up(int index) const { return objWayPointsUp.at(static_cast<size_t>(index))->Position(); }
  Vec3 Down(int index) const { return objWayPointsDown.at(static_cast<size_t>(index))->Position(); }

  Shared<IntGameEvent> onDoneAnimation;
  Shared<WeeklyRewardGameEvent> onClaimedReward;
  Shared<BoolVariable> congratulate;         // the last checkpoint was reached
  Ref<Image> refObjectIcon, refRewardIcon;   // on the week's button
  Ref<Image> objectIcon, background, touchScreen, congratulationsRibbon;
  Ref<Text> objectCount, textTapToClaim, congratulationsText;
  Ref<RewardIconHandler> monoRewardIconHandler;
  Ref<Node> preventTouchPanel, startPosition, objectLight, rewardLight;
  std::vector<Ref<Node>> objWayPointsUp, objWayPointsDown;
  Ref<Particles> objAuraParticleUI, objEffectAppearParticleUI, objEffectExplodeUpParticleUI;
  Ref<Button> congratulationsClaimButton;
  Ref<ParticleSound> confetti;
  Ref<Node> _friends;   // the theme's, around the last reward

  Vec2 _originObjIconPos, _originRewardIconPos;
  WeeklyReward _currentReward, _nextReward;
  bool _isAnimating = false;
  int _normalNum = 0, _doubleNum = 0;   // what is to be shown, and twice as much while all counts double
};
