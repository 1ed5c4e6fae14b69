/*
 * Measures how far a point is from the surface of the clay, negative inside. A point is first
 * moved into the frame of a solid, where a formula for its form gives the distance; the solids of
 * a part are then joined or cut softly in their order, and the parts of a model meet in a plain
 * minimum. HalfBox and Around give the matching bounds, and have to grow along with the formulas
 * when a form changes.
 */
#include "tools/models/distance.h"

#include <algorithm>
#include <cmath>

namespace clay {
namespace {

// Keeps the smallest squared distance to an edge and flips the sign at each edge that a ray from p
// crosses. The centre of a unit square meets one such edge and gets -0.5. The outline must not be
// empty.
float ToOutline(const std::vector<vec2>& v, vec2 p) {   // signed distance to a closed polygon
  float d = glm::dot(p - v[0], p - v[0]), sign = 1;
  for (size_t i = 0, j = v.size() - 1; i < v.size(); j = i, i++) {
    const vec2 e = v[j] - v[i], w = p - v[i], b = w - e * glm::clamp(glm::dot(w, e) / glm::dot(e, e), 0.0f, 1.0f);
    d = std::min(d, glm::dot(b, b));
    // An edge includes its lower end but not its upper one, so a corner at exactly the height of p
    // isn't counted twice.
    const bool above = p.y >= v[i].y, below = p.y<v[j].y, left = e.x * w.y> e.y * w.x;
    if ((above && below && left) || (!above && !below && !left)) sign = -sign;
  }
  return sign * std::sqrt(d);
}

// The shape is shrunk by the rounding and grown again, so its size stays: with half 0.1 and round
// 0.03, a point over the middle at height 0.1 gets 0.03 - 0.03 = 0.
float Slab(float flat, float along, float half, float round) {   // a flat shape with thickness and rounded edges
  const vec2 d(flat + round, std::abs(along) - half + round);
  return std::min(std::max(d.x, d.y), 0.0f) + glm::length(glm::max(d, 0.0f)) - round;
}

float Cone(vec3 size, float rounding, vec2 q) {   // flat ends; q is the distance from the axis and the height
  // The limits keep the shrunken cone from losing its height or both its radii, which would leave
  // k2 at zero and divide by zero below.
  const float h = size.y / 2, r = std::min({rounding, h * 0.9f, std::max(size.x, size.z) * 0.9f});
  const float low = std::max(size.x - r, 0.0f), high = std::max(size.z - r, 0.0f), half = h - r;
  const vec2 k1(high, half), k2(high - low, 2 * half);
  const vec2 ca(q.x - std::min(q.x, q.y < 0 ? low : high), std::abs(q.y) - half);
  const vec2 cb = q - k1 + k2 * glm::clamp(glm::dot(k1 - q, k2) / glm::dot(k2, k2), 0.0f, 1.0f);
  // A point is inside only if it is within both the side and the flat ends.
  return (cb.x < 0 && ca.y < 0 ? -1.0f : 1.0f) * std::sqrt(std::min(glm::dot(ca, ca), glm::dot(cb, cb))) - r;
}

float Rod(vec3 size, vec2 a) {   // two balls and all between them; a is the distance from the axis and the height above the lower end
  // The sine and cosine of the side's lean. The clamp keeps the root above zero when one ball
  // swallows the other.
  const float length = std::max(size.y, 1e-3f), slope = glm::clamp((size.x - size.z) / length, -0.99f, 0.99f), across = std::sqrt(1 - slope * slope);
  const float k = glm::dot(a, vec2(-slope, across));
  if (k < 0) return glm::length(a) - size.x;
  if (k > across * length) return glm::length(a - vec2(0, length)) - size.z;
  return glm::dot(a, vec2(across, slope)) - size.x;
}

// Within the gap, the nearest clay is the ball at the closer end; elsewhere it is the tube around
// the circle.
float Ring(const Solid& s, vec3 p) {   // open degrees are missing around +x, the ends are round
  const float half = glm::radians(s.open / 2), angle = s.open > 0 ? std::atan2(p.z, p.x) : 0;
  if (s.open > 0 && std::abs(angle) < half) {
    const vec2 end(std::cos(half), angle < 0 ? -std::sin(half) : std::sin(half));
    return glm::length(p - vec3(end.x, 0, end.y) * s.size.x) - s.size.y;
  }
  return glm::length(vec2(glm::length(vec2(p.x, p.z)) - s.size.x, p.y)) - s.size.y;
}

float Distance(const Solid& s, vec3 p) {
  // Multiplying from the left uses the transpose, which is the inverse only while the turn is a
  // pure rotation.
  p = (p - s.at) * s.turn;   // the turn undone
  const auto fromAxis = [&] { return glm::length(vec2(p.x, p.z)); };
  switch (s.form) {
    case Form::Ball: {
      const vec3 q = p / s.size;
      // Exact for a sphere, an estimate for other balls: radius 0.5 at distance 1 gives 2 * 1 / 4
      // = 0.5. At the centre k1 is zero, hence the special case.
      const float k0 = glm::length(q), k1 = glm::length(q / s.size);
      return k0 < 1e-4f ? -std::min({s.size.x, s.size.y, s.size.z}) : k0 * (k0 - 1) / k1;
    }
    case Form::Box: {
      const float round = std::min(s.round, std::min({s.size.x, s.size.y, s.size.z}) * 0.95f);
      const vec3 d = glm::abs(p) - s.size + round;
      return glm::length(glm::max(d, 0.0f)) + std::min(std::max({d.x, d.y, d.z}), 0.0f) - round;
    }
    case Form::Rod: return Rod(s.size, {fromAxis(), p.y + s.size.y / 2});
    case Form::Cone: return Cone(s.size, s.round, {fromAxis(), p.y});
    case Form::Disc: return Slab(fromAxis() - s.size.x, p.y, s.size.y, std::min(s.round, s.size.y * 0.95f));
    case Form::Ring: return Ring(s, p);
    case Form::Plate: return Slab(ToOutline(s.outline, vec2(p.x, p.y)), p.z, s.size.z, std::min(s.round, s.size.z * 0.95f));
    case Form::Lathe: return ToOutline(s.outline, {fromAxis(), p.y}) - s.round;
  }
  return 1;
}

}   // namespace

vec3 HalfBox(const Solid& s) {
  const float wide = std::max(s.size.x, s.size.z);
  switch (s.form) {
    case Form::Ball:
    case Form::Box: return s.size;
    case Form::Rod: return {wide, wide + s.size.y / 2, wide};
    case Form::Cone: return {wide, s.size.y / 2, wide};
    case Form::Disc: return {s.size.x, s.size.y, s.size.x};
    case Form::Ring: return {s.size.x + s.size.y, s.size.y, s.size.x + s.size.y};
    case Form::Plate:
    case Form::Lathe: {
      vec3 r(0, 0, s.size.z);
      for (vec2 p : s.outline) r = glm::max(r, vec3(std::abs(p.x), std::abs(p.y), s.form == Form::Lathe ? std::abs(p.x) : 0));
      return r + s.round;
    }
  }
  return vec3(1);
}

// The order of solids matters: a cut works on what came before it, and one ahead of all clay is
// skipped.
float Distance(const Part& part, vec3 p) {
  float all = 1e9f;
  for (const Solid& s : part.solids) {
    const float k = std::max(s.blend, 1e-4f);
    // A solid matters only while its distance is less than k above the current one. With reach
    // 0.1, blend 0.05 and 0.02 so far, it is skipped beyond 0.1 + 0.07 * 2 = 0.24.
    if (const float effect = s.reach + (k + (s.cut ? -all : all)) * 2; effect < 0 || glm::dot(p - s.at, p - s.at) > effect * effect)
      continue;   // most solids are too far away
    const float d = Distance(s, p);
    if (all > 1e8f) {
      all = d;
    } else if (s.cut) {
      const float h = glm::clamp(0.5f - 0.5f * (all + d) / k, 0.0f, 1.0f);
      all = glm::mix(all, -d, h) + k * h * (1 - h);
    } else {
      // Where both distances are equal, h is 0.5 and the result sinks by k / 4, so the joint
      // bulges.
      const float h = glm::clamp(0.5f + 0.5f * (all - d) / k, 0.0f, 1.0f);
      all = glm::mix(all, d, h) - k * h * (1 - h);
    }
  }
  return all;
}

float Distance(const Model& model, vec3 p) {
  float d = 1e9f;
  for (const Part& part : model.parts) d = std::min(d, Distance(part, p));
  return d;
}

Box Around(const Part& part) {
  Box box{vec3(1e9f), vec3(-1e9f)};
  for (const Solid& s : part.solids) {
    if (s.cut) continue;
    // The absolute columns of the turn give the box around the turned box: a square of half edge 1
    // turned by 45 degrees needs 1.41. Cuts are left out because they only take clay away.
    const vec3 r = HalfBox(s), half = glm::abs(s.turn[0]) * r.x + glm::abs(s.turn[1]) * r.y + glm::abs(s.turn[2]) * r.z + s.blend / 2;
    box.low = glm::min(box.low, s.at - half), box.high = glm::max(box.high, s.at + half);
  }
  return box;
}

}   // namespace clay
