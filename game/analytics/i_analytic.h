#pragma once

#include "engine/base/base.h"

namespace AFramework::Analytics {

// A back end that events go to.
class IAnalytic {
 public:
  virtual ~IAnalytic() = default;
  virtual bool InitSuccess() const = 0;   // whether it started
  virtual void SetInitSuccess(bool value) = 0;
  virtual void Init(const std::vector<std::string>& args) = 0;
  virtual void TrackEvent(const std::string& eventName) = 0;
  virtual void TrackEvent(const std::string& eventName, const ValueMap& parameters) = 0;
  virtual void ApplicationOnPause(bool paused) = 0;
};

}   // namespace AFramework::Analytics
