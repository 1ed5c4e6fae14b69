#pragma once

#include "engine/scene/component.h"

class ActionExtension {
 public:
  template <class... Args>
  static void Execute(const Action<Args...>& action, std::type_identity_t<Args>... args) {
    if (action) action(args...);
  }
};

// A listener that fails is logged, the others are still called.
class ActionExtensionPlus {
 public:
  template <class... Args>
  static void SafeInvoke(const Signal<Args...>& listeners, std::type_identity_t<Args>... args) {
    listeners.Raise(args...);
  }
  static void SafeInvoke(const Event<>& event) { event.Raise(); }
};

// Something to do that data names and binds.
struct ActionNamable {
  std::string actionName;
  Event<> action;

  void Invoke() const { action.Raise(); }
  void InvokeStrictly() const { action.RaiseStrictly(); }   // what fails in it reaches the caller
  RECORD(ActionNamable)
};
