#pragma once

#include <exception>

#include "engine/base/ref.h"

// The failure barrier: every hook, routine step, tween callback, listener and click runs behind it.
// What it throws ends that call only, and stands in the log with the object's path.
void LogFailure(const Object* where, const char* what);   // call it inside a catch block

template <class F>
bool Guard(const Object* where, const char* what, F&& call) {
  try {
    call();
    return true;
  } catch (...) {
    LogFailure(where, what);
    return false;
  }
}
