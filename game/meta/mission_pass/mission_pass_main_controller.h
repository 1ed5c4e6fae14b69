#pragma once

#include "game/core/singletons.h"
#include "game/meta/mission_pass/mission_pass_manager.h"

// All passes by their keys.
class MissionPassMainController : public SingletonComponent<MissionPassMainController> {
  COMPONENT(MissionPassMainController, Component)

 public:
  void AddManager(const std::string& eventKey, Ref<MissionPassManager> manager);   // the first one of a key stays, as long as it lives
  Ref<MissionPassManager> GetManager(const std::string& eventKey) const;           // or none

 private:
  std::map<std::string, Ref<MissionPassManager>> _missionPassManagers;
};
