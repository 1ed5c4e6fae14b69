#pragma once

#include "engine/scene/component.h"
#include "engine/time/tween.h"

class Animator;
class GButton;
class Image;
class Particles;
class Text;

// The clock of a level. The game root advances it while the level runs. It can be frozen and gets time added, and at the end of a won
// level it turns what is left into stars.
class ClockController : public Component {
  COMPONENT(ClockController, Component)

 public:
  void Init(float current, float max);   // a level begins, goes on or comes back
  void _Reset();                         // shows 00:00
  void _Update(float deltaTime);
  void OnTimeUp();
  void OnClear();   // counts the rest down into stars, then the board goes on with the end of the level

  void StartFreeze();   // for 10 seconds
  void EndFreeze();
  void SetActiveFreeze(bool isActive, bool anim);   // only the look

  void PrepareAddTime();   // stands still until the time that is on its way has been added
  void AddTime(float amount);
  void AddTimeWithColor(float amount, Colour color);

  float MAXTime() const { return maxTime; }
  float RemainTime() const { return remainTime; }
  float RemainTimeSoon() const;   // once all that was added has arrived
  bool IsTimeUp() const { return isTimeUp; }
  bool IsFreeze() const { return isFreeze; }
  float PercentTimePassed() const { return remainTime / maxTime; }   // what is left: 1 at the start
  const Ref<Text>& ShownTime() const { return TimeText; }
  Ref<Node> IconClockTf() const;   // where icons fly to

  float remainTime = 0, maxTime = 0;

 protected:
  void OnCreate() override { SetActiveFreeze(false, false); }
  void OnDisable() override;

 private:
  void ShowTime(float seconds);
  void ShowHurry(bool on);
  void EndAddition();
  Routine RunOut();
  Routine RunAddTime();
  Routine RunClear();

  Ref<Text> TimeText;
  std::vector<Ref<Image>> freezeImages;   // "ClockFreeze" is the main one, the others only shimmer
  Ref<Image> ClockIcon;
  Ref<GButton> Freeze;
  std::vector<Ref<Particles>> FreezeEffects;
  Ref<Animator> hurryAnimator;
  std::vector<Ref<Node>> hurryLooks;

  bool isTimeUp = false, isFreeze = false, isHurrying = false;
  bool isCounted = false;   // the rest has become stars: what comes too late changes nothing
  float freezeTimeCounter = 0;
  RoutineHandle runningOut;

  bool isAddingTime = false, _isRunningRoutineAddtime = false;
  float _currentRemainingTime = 0, _remainingTimeToAdd = 0, _totalTimeRunRoutineAddTime = 0;
  Tween addition;
  float afterAddition = 0;
};
