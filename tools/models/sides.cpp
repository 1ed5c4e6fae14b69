/*
 * Finds the sides from which a mesh shows hardly more than one paint. Look draws the mesh into a
 * coarse grid for one direction and keeps in each dot the paint nearest to the viewer. PlainSides
 * counts the paints in each such picture, and PlainSidesText joins the names it returns.
 */
#include "tools/models/sides.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace clay {
namespace {

constexpr int kDots = 48;   // across the model

// The paints that one sees from a side, dot by dot; -1 where there is nothing.
std::vector<int> Look(const Mesh& skin, vec3 way) {
  const vec3 right = std::abs(way.x) > 0.5f ? vec3(0, 0, 1) : vec3(1, 0, 0), up = glm::cross(way, right);
  std::vector<int> paints(kDots * kDots, -1);
  std::vector<float> nearest(kDots * kDots, -1e9f);
  // A dot is 0.05 wide: -1.2 falls on 0, 0 on 24 and 1.2 on 48, which leaves a margin around a
  // ball of radius 1.
  const auto dot = [](float f) { return (f / 2.4f + 0.5f) * kDots; };
  for (size_t i = 0; i < skin.indices.size(); i += 3) {
    std::array<vec3, 3> c;
    for (size_t k = 0; k < 3; k++) {
      const vec3 p = skin.vertices[skin.indices[i + k]].position;
      c[k] = {dot(glm::dot(p, right)), dot(glm::dot(p, up)), glm::dot(p, way)};
    }
    const vec3 middle = (c[0] + c[1] + c[2]) / 3.0f;   // triangles are smaller than dots
    const int x = static_cast<int>(middle.x), y = static_cast<int>(middle.y);
    if (x < 0 || y < 0 || x >= kDots || y >= kDots) continue;
    const size_t at = static_cast<size_t>(y * kDots + x);
    // `way` points to the viewer, so the larger z hides the smaller.
    if (middle.z > nearest[at]) nearest[at] = middle.z, paints[at] = skin.vertices[skin.indices[i]].paint;
  }
  return paints;
}

}   // namespace

std::vector<Side> PlainSides(const Mesh& skin) {
  static const Side kSides[] = {
      {"above", {0, 1, 0}}, {"below", {0, -1, 0}}, {"behind", {0, 0, -1}}, {"the left", {-1, 0, 0}}, {"the right", {1, 0, 0}}};
  std::vector<Side> plain;
  for (const Side& side : kSides) {
    std::array<int, 256> seen{};
    int all = 0;
    for (const int paint : Look(skin, side.way))
      if (paint >= 0) seen[static_cast<size_t>(paint)]++, all++;
    // Of 1000 dots one paint needs 961. An empty picture compares 0 with 0 and isn't plain.
    if (*std::max_element(seen.begin(), seen.end()) > all * 0.96) plain.push_back(side);
  }
  return plain;
}

std::string PlainSidesText(const Mesh& skin) {
  std::string text;
  for (const Side& side : PlainSides(skin)) text += (text.empty() ? "" : ", ") + std::string(side.name);
  return text;
}

}   // namespace clay
