/*
 * Turns points into a polyline with running lengths, so that a share of the way is looked up by
 * distance and the speed stays even. The factories only store the points; StartAt samples them,
 * and At reads the result.
 */
#include "engine/time/path.h"

Path Path::Through(std::vector<Vec3> points, int segmentsPerPoint) {
  Path path;
  path.given = std::move(points);
  path.segments = std::max(1, segmentsPerPoint);
  return path;
}

Path Path::Bezier(std::vector<Vec3> triples, int segmentsPerPoint) {
  Path path = Through(std::move(triples), segmentsPerPoint);
  // An incomplete last piece is dropped: 7 vectors become 6.
  path.given.resize(path.given.size() / 3 * 3);
  path.bezier = true;
  return path;
}

void Path::StartAt(Vec3 start) {
  line = {start};
  const auto add = [&](auto&& at) {
    for (int i = 1; i <= segments; i++) line.push_back(at(static_cast<float>(i) / static_cast<float>(segments)));
  };
  if (bezier) {
    for (size_t i = 0; i + 2 < given.size(); i += 3) {
      const Vec3 a = line.back(), b = given[i + 1], c = given[i + 2], d = given[i];
      add([&](float t) {
        const float u = 1 - t;
        return a * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + d * (t * t * t);
      });
    }
  } else {
    std::vector<Vec3> p = {start};
    p.insert(p.end(), given.begin(), given.end());
    for (size_t i = 0; i + 1 < p.size(); i++) {
      // The curve needs a neighbour on both sides, so at the ends one is mirrored: going from 0 to
      // 10, the point before is -10.
      const Vec3 b = p[i], c = p[i + 1], a = i ? p[i - 1] : b * 2 - c, d = i + 2 < p.size() ? p[i + 2] : c * 2 - b;
      add([&](float t) { return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f; });
    }
  }
  // Done before the lengths are summed, or they would count movement in z that is gone.
  if (flat)
    for (Vec3& point : line) point.z = start.z;
  lengths = {0};
  for (size_t i = 1; i < line.size(); i++) lengths.push_back(lengths.back() + Distance(line[i - 1], line[i]));
}

Vec3 Path::At(float part) const {
  if (line.empty()) return {};
  const float wanted = part * Length();
  // With lengths 0, 2, 6 and part 0.5, 3 is wanted: a quarter of the way from the second point to
  // the third.
  const auto next = std::lower_bound(lengths.begin(), lengths.end(), wanted);
  if (next == lengths.begin()) return line.front();
  if (next == lengths.end()) return line.back();
  const size_t b = static_cast<size_t>(next - lengths.begin());
  const float piece = lengths[b] - lengths[b - 1];
  return Lerp(line[b - 1], line[b], piece > 0 ? (wanted - lengths[b - 1]) / piece : 1);
}
