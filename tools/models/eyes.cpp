/*
 * Finds the balls that pass for eyes and puts a small ball on each as its glint. An eye is an
 * uncut ball of fitting size in a marked part with no white ball close by. The head's surface
 * tells which way the eye looks.
 */
#include "tools/models/eyes.h"

#include <algorithm>
#include <array>

#include "tools/models/distance.h"

namespace clay {
namespace {

constexpr float kSmallest = 0.045f, kLargest = 0.2f;

float Longest(const Solid& s) { return std::max({s.size.x, s.size.y, s.size.z}); }

// Where a ball's surface lies in a direction.
vec3 Edge(const Solid& ball, vec3 way) { return ball.at + way / glm::length(way * ball.turn / ball.size); }

}   // namespace

std::vector<Solid> Glints(const Model& model, const std::vector<bool>& hasEyes, const std::vector<bool>& isWhite) {
  std::vector<Solid> glints;
  const auto awake = [&](const Solid& eye) {
    for (size_t i = 0; i < model.parts.size(); i++)
      for (const Solid& s : model.parts[i].solids)
        if (isWhite[i] && s.form == Form::Ball && Longest(s) < Longest(eye) && glm::length(s.at - eye.at) < Longest(eye) * 1.4f) return true;
    return false;
  };
  // Parts with eyes are left out, or the eye's own ball would decide the direction. If no part
  // remains, the distance is constant and Normal answers straight up.
  const auto head = [&](vec3 p) {
    float d = 1e9f;
    for (size_t i = 0; i < model.parts.size(); i++)
      if (!hasEyes[i]) d = std::min(d, Distance(model.parts[i], p));
    return d;
  };
  for (size_t i = 0; i < model.parts.size(); i++)
    for (const Solid& eye : model.parts[i].solids) {
      if (!hasEyes[i] || eye.form != Form::Ball || eye.cut || Longest(eye) < kSmallest || Longest(eye) > kLargest || awake(eye)) continue;
      const vec3 way = glm::normalize(Normal(head, eye.at) + vec3(-0.3f, 0.55f, 0));
      std::array<float, 3> radii = {eye.size.x, eye.size.y, eye.size.z};
      std::sort(radii.begin(), radii.end());
      Solid glint;
      // The middle radius ignores one flattened axis: radii 0.05, 0.1 and 0.1 give 0.042.
      glint.form = Form::Ball;
      glint.size = vec3(glm::clamp(radii[1] * 0.42f, 0.034f, 0.055f));
      // Sunk by 0.35 of its radius, so 0.65 stands out.
      glint.at = Edge(eye, way) - way * glint.size.x * 0.35f;
      // Distance skips solids by their reach, so it must enclose the glint.
      glint.reach = glm::length(glint.size);
      glints.push_back(glint);
    }
  return glints;
}

}   // namespace clay
