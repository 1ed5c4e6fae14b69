#pragma once

#include "engine/time/tween.h"
#include "game/levels/objects/ss_object_type.h"

class DragableObject;

// New boosters on the board: they grow out of a point, wobble, and fly apart.
class BoosterLaunch {
 public:
  using Objects = std::vector<Ref<DragableObject>>;

  static Objects Make(SSObjectType type, int quantity);   // not to be seen yet; fewer where it can't be made
  // `before` may put something in front of each one's motion.
  static void Throw(const Objects& objects, Vec3 from, float push, const std::function<void(Sequence&)>& before = nullptr);
};
