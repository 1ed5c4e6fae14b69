/*
 * Averages the area of a model's outline seen from nine directions and turns it into a mild scale
 * factor.
 */
#include "game/levels/objects/visible_size.h"

namespace {

float Cross2(Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

// Builds the lower and upper outline from points sorted left to right, then subtracts the area
// under the lower from that under the upper. A unit square standing on y = 1 gives 2 - 1 = 1.
float AreaAround(std::vector<Vec2> points) {   // of the convex outline
  std::sort(points.begin(), points.end(), [](Vec2 a, Vec2 b) { return a.x != b.x ? a.x < b.x : a.y < b.y; });
  float area = 0;
  for (const bool upper : {false, true}) {
    std::vector<Vec2> chain;
    for (const Vec2 p : points) {
      while (chain.size() > 1 && (Cross2(chain[chain.size() - 2], chain.back(), p) > 0) == upper) chain.pop_back();
      chain.push_back(p);
    }
    for (size_t i = 1; i < chain.size(); i++) area += (chain[i].x - chain[i - 1].x) * (chain[i].y + chain[i - 1].y) / 2 * (upper ? 1.0f : -1.0f);
  }
  return area;
}

}   // namespace

float EvenSize(const ModelFile::Shape& shape) {
  constexpr float kUsualArea = 1.75f, kSmallest = 0.94f, kLargest = 1.22f;
  float sum = 0;
  const Vec3 views[] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}, {1, 1, 0}, {1, -1, 0}, {1, 0, 1}, {1, 0, -1}, {0, 1, 1}, {0, 1, -1}};
  for (const Vec3 view : views) {
    // A view close to the y axis takes x as helper, since crossing nearly parallel vectors leaves
    // no usable side.
    const Vec3 way = view.Normalized(), side = Cross(way, std::abs(way.y) > 0.9f ? Vec3(1, 0, 0) : Vec3(0, 1, 0)).Normalized(), up = Cross(side, way);
    std::vector<Vec2> seen;
    for (const Vec3 corner : shape.hull) seen.push_back({Dot(corner, side), Dot(corner, up)});
    sum += AreaAround(std::move(seen));
  }
  const float area = sum / static_cast<float>(std::size(views));
  // An area of 1.2 gives about 1.12; 3.5 gives 0.81, raised to 0.94. No area at all keeps the
  // size.
  return area > 0 ? std::clamp(std::pow(kUsualArea / area, 0.3f), kSmallest, kLargest) : 1;
}
