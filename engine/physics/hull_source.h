#pragma once

#include <span>

#include "engine/base/geometry.h"

// A component with a shape of its own, which colliders on the same node fit themselves to.
class HullSource {
 public:
  virtual ~HullSource() = default;
  virtual std::span<const Vec3> Hull() const = 0;   // corners of a convex body around it, in the node's own space
};
