#pragma once

#include "engine/scene/component.h"

struct WeeklyReward;

// Shared by its path in the assets: whoever raises one reaches all who listen, wherever in the scene they stand.
template <class... Args>
struct EventAsset {
  void Raise(Args... args) { listeners.Raise(args...); }
  template <class T, class U>
  void AddListener(T* object, void (U::*method)(Args...)) {
    listeners.Add(object, method);
  }
  template <class T, class U>
  void RemoveListener(T* object, void (U::*method)(Args...)) {
    listeners.Remove(object, method);
  }

 private:
  Signal<Args...> listeners;
};

struct PlainGameEvent : EventAsset<> {
  RECORD(PlainGameEvent)
};
struct IntGameEvent : EventAsset<int> {
  RECORD(IntGameEvent)
};
struct BoolGameEvent : EventAsset<bool> {
  RECORD(BoolGameEvent)
};
struct WeeklyRewardGameEvent : EventAsset<WeeklyReward> {
  RECORD(WeeklyRewardGameEvent)
};

// A fact that several know by its path.
struct BoolVariable {
  bool Value = false;
  RECORD(BoolVariable)
};
