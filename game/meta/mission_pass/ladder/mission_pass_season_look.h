#pragma once

#include "game/meta/mission_pass/pass_screen.h"

class Graphic;

namespace MetaLayer::MissionPass {

// The head of the ladder shows the time of the year in which the pass began.
class MissionPassSeasonLook : public Component, public PassScreen {
  COMPONENT(MissionPassSeasonLook, Component)

 public:
  struct Look {
    Ref<Node> picture, falling;
    Colour sky, ground;   // what lies above and below the picture
    RECORD(Look)
  };

 protected:
  void OnEnable() override;

 private:
  std::vector<Look> looks;   // winter, spring, summer, autumn
  Ref<Graphic> sky, ground;
};

}   // namespace MetaLayer::MissionPass
