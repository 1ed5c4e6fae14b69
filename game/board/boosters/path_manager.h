#pragma once

#include "engine/time/path.h"
#include "game/core/singletons.h"

// One way off the board: a Bezier curve, for each piece its end and two control points, from its node's place on.
class FlightPath : public Component {
  COMPONENT(FlightPath, Component)

 public:
  std::vector<Vec3> Sample(Vec3 start, int count) const;   // moved to begin at `start`; its very end is left out

 private:
  std::vector<Vec3> points;
};

class PathManager : public SingletonComponent<PathManager> {
  COMPONENT(PathManager, Component)

 public:
  Ref<FlightPath> GetRandomPath(const std::vector<Ref<FlightPath>>& paths);   // the next one in turn; none without any

  std::vector<Ref<FlightPath>> pathTopsLeft;

 private:
  int count = 0;
};
