#pragma once

#include "engine/scene/component.h"

class Collider;
class RigidBody;

// Beside a toy from the main game's pools while a side game has it: it lies still, can be found by rays on the layers of side games,
// and goes back as the main game made it. Toys come from there in any state: small from the tray, lit, without a body.
class BorrowedToy : public Component {
  COMPONENT(BorrowedToy, Component)

 public:
  void Borrow(int layer);
  void GiveBack();   // to the pool; removes what the side game added to it

  const Ref<Node>& Original() const { return original; }   // the template it was copied from
  const Ref<Collider>& Shape() const { return collider; }

 private:
  void StopTweens();

  Ref<Node> original;
  Ref<RigidBody> body;
  Ref<Collider> collider;
  int layerBefore = 0;
};
