/*
 * Declares the components that run a booster's effect once its model lies on the board. All kinds
 * but the shuffle split into a Base class with the work and a leaf that adds nothing or answers a
 * getter with another number. A tap enters through OnBoosterSelected, and the magnets add a way to
 * wait and to give the wait up. The movement tween and its length are shared through BOBase.
 */
#pragma once

#include "engine/scene/component.h"
#include "engine/time/tween.h"
#include "engine/ui/graphics/sprite.h"

class BoosterManager;
class DragableObject;
class Particles;

// Boosters that lie on the board: each one's model carries the class that does its work once it was tapped.
class IBoosterObject {
 public:
  virtual ~IBoosterObject() = default;
  virtual void OnBoosterSelected() = 0;
  virtual void OnPendingBehavior() = 0;   // waits for its turn
};

// Whoever holds only this interface can end a wait but can't start one; starting goes through
// IBoosterObject.
class IMagnetBoosterBehavior {
 public:
  virtual ~IMagnetBoosterBehavior() = default;
  virtual void CancelBehavior() = 0;   // waits no more
};

// Both entry points are empty here, so a kind that leaves one out ignores that call. Of the kinds
// below, only the magnets override OnPendingBehavior.
class BOBase : public Component, public IBoosterObject {
  COMPONENT(BOBase, Component)

 public:
  void OnBoosterSelected() override {}
  void OnPendingBehavior() override {}
  Ref<DragableObject> SelfDraggableObject();

 protected:
  // Rises out of the heap, then ends.
  void Rise(Vec3 by, float grow, Vec3 angles, Action<> end);

  Tween _moveSeq;
  // The magnets change this to 0.4 in their constructor, which runs after this initializer and so
  // wins.
  float _animTime = 0.3f;

 private:
  Ref<DragableObject> sdo;
};

class BOFreezeBase : public BOBase {
  COMPONENT(BOFreezeBase, BOBase)

 public:
  void OnBoosterSelected() override;
  // Virtual here, unlike in the hint, lightning and shuffle boosters. A subclass of those that
  // declares its own version only hides it, and calls made from the base class still reach the
  // base version.
  virtual void Dissapere();
};
class BOFreeze : public BOFreezeBase {
  COMPONENT(BOFreeze, BOFreezeBase)
};

class BOHintBase : public BOBase {
  COMPONENT(BOHintBase, BOBase)

 public:
  void OnBoosterSelected() override;
  void Dissapere();
};
class BOHint : public BOHintBase {
  COMPONENT(BOHint, BOHintBase)
};

class BOLightningBase : public BOBase {
  COMPONENT(BOLightningBase, BOBase)

 public:
  void OnBoosterSelected() override;
  void Dissapere();
};
class BOLightning : public BOLightningBase {
  COMPONENT(BOLightning, BOLightningBase)
};

class BOShuffle : public BOBase {
  COMPONENT(BOShuffle, BOBase)

 public:
  void OnBoosterSelected() override;
  void Dissapere();
};

// Flies to the tray, pulls triples in and carries them away. Only one runs at a time.
class BOMagnetBase : public BOBase, public IMagnetBoosterBehavior {
  COMPONENT(BOMagnetBase, BOBase)

 public:
  BOMagnetBase() { _animTime = 0.4f; }
  void OnBoosterSelected() override;
  void OnPendingBehavior() override;
  void CancelBehavior() override;
  // The number of sets one run takes. Level 1 keeps this value, levels 2 and 3 answer 2 and 3.
  virtual int GetSetToTake() const { return 1; }
  void VacObject();

 private:
  // The list comes by value, so later changes to the caller's vector don't reach it.
  void Leave(std::vector<Ref<DragableObject>> taken);

  Ref<Particles> VaccumEffect;
  Ref<Node> leftMagnet, rightMagnet;
  Tween _rotateTweener;
};
class BOMagnetLv1 : public BOMagnetBase {
  COMPONENT(BOMagnetLv1, BOMagnetBase)
};
class BOMagnetLv2 : public BOMagnetBase {
  COMPONENT(BOMagnetLv2, BOMagnetBase)

 public:
  int GetSetToTake() const override { return 2; }
};
class BOMagnetLv3 : public BOMagnetBase {
  COMPONENT(BOMagnetLv3, BOMagnetBase)

 public:
  int GetSetToTake() const override { return 3; }
};

class BOExtraTimeBase : public BOBase {
  COMPONENT(BOExtraTimeBase, BOBase)

 public:
  void OnBoosterSelected() override;   // its icon flies to the clock
  virtual void IncreaseTime();
  // A new level must override this or it stays at 0; the three levels below give 15, 30 and 60.
  virtual float GetTimeToIncrease() const { return 0; }

 private:
  Shared<Sprite> Icon;
  Colour Color;
};
class BOExtraTimeLv1 : public BOExtraTimeBase {
  COMPONENT(BOExtraTimeLv1, BOExtraTimeBase)

 public:
  float GetTimeToIncrease() const override { return 15; }
};
class BOExtraTimeLv2 : public BOExtraTimeBase {
  COMPONENT(BOExtraTimeLv2, BOExtraTimeBase)

 public:
  float GetTimeToIncrease() const override { return 30; }
};
class BOExtraTimeLv3 : public BOExtraTimeBase {
  COMPONENT(BOExtraTimeLv3, BOExtraTimeBase)

 public:
  float GetTimeToIncrease() const override { return 60; }
};
