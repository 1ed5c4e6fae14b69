#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"

class Image;
class Particles;

// The clock of a level. The game root advances it while the level runs; it can
// be frozen, gets time added, and at the end of a won level turns what is left
// into stars.
class ClockController : public Component {
  COMPONENT(ClockController, Component)

 public:
  void Init(float current, float max);   // a level begins, goes on or comes back
  void _Reset();                         // shows 00:00
  void _Update(float deltaTime);
  void OnTimeUp();
  void OnClear();   // counts the rest down into stars, then
                    // GameLogicController::AfterClockAddStar

  void StartFreeze();   // for 10 seconds
  void EndFreeze();
  void SetActiveFreeze(bool isActive, bool anim);   // only the look

  void PrepareAddTime();   // stands still until the time that is on its way has
                           // been added
  void AddTime(float amount);
  void AddTimeWithColor(float amount, Colour color);

  float MAXTime() const { return maxTime; }
  float RemainTime() const { return remainTime; }
  bool IsTimeUp() const { return isTimeUp; }
  bool IsFreeze() const { return isFreeze; }
  float PercentTimePassed() const { return remainTime / maxTime; }   // what is left: 1 at the start
  const Ref<Text>& ShownTime() const { return TimeText; }
  Ref<Node> IconClockTf() const;                                     // where icons fly to

  float remainTime = 0, maxTime = 0;

 protected:
  void OnCreate() override;

 private:
  Ref<Text> TimeText;
  std::vector<Ref<Image>> freezeImages;
  Ref<Image> ClockIcon;
  Ref<Button> Freeze;
  std::vector<Ref<Particles>> FreezeEffects;

  bool isTimeUp = false, isFreeze = false;
};
