#pragma once

#include "engine/base/base.h"

namespace MissionPass {

// One season's pass.
struct MissionPassManager {
  virtual ~MissionPassManager() = default;
  virtual bool initialized() const = 0;
  virtual bool IsNotEnoughLevel() const = 0;
  virtual bool IsMatchCondition() const = 0;
  virtual bool IsInEvent() const = 0;
};

// The host of the passes, by the keys of their events. There is none yet.
class MissionPassMainController {
 public:
  static bool HasInstance() { return false; }
  static Shared<MissionPassManager> GetManager(const std::string& /*key*/) { return nullptr; }   // or none
};

}   // namespace MissionPass
