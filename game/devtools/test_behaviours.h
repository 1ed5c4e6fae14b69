#pragma once

#include "engine/scene/component.h"

class Collider;
class DragableObject;
class Text;

// Small things that developers drop into a scene to try something.

namespace DailyReward {

// Claims on a thousand days in a row.
class TestClass : public Component {
  COMPONENT(TestClass, Component)

 public:
  inline static Static<int> offset{0};   // days after today

 protected:
  void OnCreate() override;
};

}   // namespace DailyReward

// How toys rest: the arrow keys go through them.
class RotationChecker : public Component {
  COMPONENT(RotationChecker, Component)

 public:
  int index = 0;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  void Arrange();
  std::vector<Ref<Node>> ObjectHolders, templates;
  std::vector<Ref<DragableObject>> holdObjects;
};

// Sets a shape down on an anchor, again and again.
class TestScript : public Component {
  COMPONENT(TestScript, Component)

 protected:
  void OnStart() override;

 private:
  Routine Repeat();
  Ref<Collider> meshFilter;
  Ref<Node> cube;
};

// Key 1 fetches events for testing, key 2 comes home with them.
class TestFunction : public Component {
  COMPONENT(TestFunction, Component)

 protected:
  void OnUpdate() override;
};

class TestMove : public Component {
  COMPONENT(TestMove, Component)

 protected:
  void OnStart() override;

 private:
  Ref<Node> posStart, posEnd;
};

class TestTimeServer : public Component {
  COMPONENT(TestTimeServer, Component)

 protected:
  void OnUpdate() override;

 private:
  Ref<Text> _textTimeUnity;
};
