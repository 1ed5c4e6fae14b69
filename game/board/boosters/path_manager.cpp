/*
 * Turns a Bezier curve into points that begin at a given place, and deals out the curves in turn
 * through one counter.
 */
#include "game/board/boosters/path_manager.h"

DESCRIBE(FlightPath, FIELDS(points))
DESCRIBE(PathManager, FIELDS(pathTopsLeft))

std::vector<Vec3> FlightPath::Sample(Vec3 start, int count) const {
  class Path way = Path::Bezier(points);
  way.StartAt({});
  std::vector<Vec3> sampled;
  // A count of 4 samples at 0, 0.25, 0.5 and 0.75.
  for (int i = 0; i < count; i++) sampled.push_back(start + way.At(static_cast<float>(i) / static_cast<float>(count)));
  return sampled;
}

Ref<FlightPath> PathManager::GetRandomPath(const std::vector<Ref<FlightPath>>& paths) {
  // The counter rises before use: three paths come as 1, 2, 0.
  return paths.empty() ? nullptr : paths[static_cast<size_t>(++count) % paths.size()];
}
