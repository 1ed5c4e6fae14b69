#pragma once

#include "engine/base/base.h"

// Once guarded the way back from full-screen ads. Nothing depends on it today.
class AppResumeManager {
 public:
  inline static Static<Action<>> OnTimeOut;
  static void StartWaitForAutoResume() {}
  static void StopRoutine() {}
};
