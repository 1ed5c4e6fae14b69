#pragma once

#include "game/core/singletons.h"
#include "game/core/update_interval.h"

// Runs a screen's actions at an interval instead of every frame: countdowns, button states, the look for a network.
// It lives as long as the app. One failing action never stops the others.
class UpdateManager : public SingletonComponent<UpdateManager> {
  COMPONENT(UpdateManager, Component)

 public:
  void RegisterUpdateInterval(ScreenEnum screen, UpdateInterval interval);   // the first one of a screen stays
  void RegisterAction(ScreenEnum screen, const Action<>& action);
  void UnRegisterAction(ScreenEnum screen, const Action<>& action);
  float GetInterval(ScreenEnum screen) const;   // 1 when there is none
  void Run(ScreenEnum screen);                  // the actions run at once, then at the interval
  void Stop(ScreenEnum screen);

 protected:
  void OnCreate() override;

 private:
  UpdateInterval* Find(ScreenEnum screen);
  Routine Tick(ScreenEnum screen);

  std::map<ScreenEnum, UpdateInterval> updateIntervals;
  std::map<ScreenEnum, RoutineHandle> runningRoutines;
};
