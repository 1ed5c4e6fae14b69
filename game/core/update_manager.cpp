/*
 * Holds one group of actions for each screen and runs it in a routine that repeats. The interval
 * must be registered first: before that RegisterAction logs an error and drops the action, and Run
 * does nothing. Stop ends the routine but keeps the actions, so a later Run takes them up again.
 */
#include "game/core/update_manager.h"

DESCRIBE(UpdateManager)

void UpdateManager::OnCreate() { Scene::Keep(GetNode()); }

void UpdateManager::RegisterUpdateInterval(ScreenEnum screen, UpdateInterval interval) {
  interval.Screen = screen;
  // Does nothing if the screen has an entry, so actions already registered there aren't lost.
  updateIntervals.try_emplace(screen, std::move(interval));
}

UpdateInterval* UpdateManager::Find(ScreenEnum screen) {
  const auto found = updateIntervals.find(screen);
  if (found != updateIntervals.end()) return &found->second;
  Log::Error("No update interval for " + ToText(screen));
  return nullptr;
}

void UpdateManager::RegisterAction(ScreenEnum screen, const Action<>& action) {
  if (UpdateInterval* interval = Find(screen)) interval->AddAction(action);
}

void UpdateManager::UnRegisterAction(ScreenEnum screen, const Action<>& action) {
  if (UpdateInterval* interval = Find(screen)) interval->RemoveAction(action);
}

float UpdateManager::GetInterval(ScreenEnum screen) const {
  const auto found = updateIntervals.find(screen);
  return found == updateIntervals.end() ? 1 : found->second.Interval;
}

void UpdateManager::Run(ScreenEnum screen) {
  // A second Run while the handle is live starts nothing; otherwise the actions would run twice in
  // each interval.
  if (updateIntervals.contains(screen) && !runningRoutines[screen]) runningRoutines[screen] = StartRoutine(Tick(screen));
}

void UpdateManager::Stop(ScreenEnum screen) {
  const auto running = runningRoutines.find(screen);
  if (running == runningRoutines.end()) return;
  running->second.Stop();
  runningRoutines.erase(running);
}

Routine UpdateManager::Tick(ScreenEnum screen) {
  // The reference may be held across the waits, as a std::map doesn't move its entries when others
  // are added.
  const UpdateInterval& interval = updateIntervals.at(screen);   // entries are never taken away
  for (;;) {
    interval.OnUpdate.Raise();
    co_await Seconds(interval.Interval);
  }
}
