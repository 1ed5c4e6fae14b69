#pragma once

#include "engine/base/signal.h"

// An action with a name, for a button that tries it out.
class ButtonTestFunction {
 public:
  explicit ButtonTestFunction(Action<> action, std::string name = "") : _action(std::move(action)), _functionName(std::move(name)) {}
  void SetAction(Action<> action) { _action = std::move(action); }   // under the old name
  void PerformAction() const {
    if (_action) _action();
  }
  const std::string& GetFunctionName() const { return _functionName; }

 private:
  Action<> _action;
  std::string _functionName;
};
