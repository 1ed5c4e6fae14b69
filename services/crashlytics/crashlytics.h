#pragma once

#include "services/service.h"

// Lines that go along with the next crash report.
class Crashlytics {
 public:
  virtual ~Crashlytics() = default;
  virtual void Log(const std::string& line) = 0;
};
