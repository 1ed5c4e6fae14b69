#pragma once

#include "game/core/singletons.h"

ENUM(MissionType, None_, Level, Collect)

// One season pass. Until its event has come it isn't set up, and nothing counts.
class MissionPassManager : public Component {
  COMPONENT(MissionPassManager, Component)

 public:
  virtual bool IsMatchCondition() const { return false; }   // it is set up
  virtual bool initialized() const { return false; }
  virtual bool IsInEvent() const { return false; }
  virtual bool IsNotEnoughLevel() const { return false; }
  virtual bool IsCompleteAllCheckPoint() const { return false; }
  virtual void CountTempData(MissionType /*type*/, int /*quantity*/, const std::string& /*itemName*/) {}
  virtual void IncreaseBonusBankLevel(int /*levels*/) {}
  virtual std::string UserProgressData() const { return ""; }             // as it is stored, for the cloud
  virtual void CheckMissionPassData(const std::string& /*progress*/) {}   // takes it over when it belongs to the same season
};

// All passes by their keys.
class MissionPassMainController : public SingletonComponent<MissionPassMainController> {
  COMPONENT(MissionPassMainController, Component)

 public:
  Ref<MissionPassManager> GetManager(const std::string& eventKey) const {   // or none
    const auto found = _missionPassManagers.find(eventKey);
    return found == _missionPassManagers.end() ? nullptr : found->second;
  }

 private:
  std::map<std::string, Ref<MissionPassManager>> _missionPassManagers;
};
