#pragma once

#include "engine/base/ref.h"

class Collider;

// Components that want to know what touches their object have one of these. Every component of both objects hears it, once for
// each collider that comes; a collider below a RigidBody also tells the body's node.

class ContactHandler {
 public:
  virtual ~ContactHandler() = default;
  virtual void OnContactEnter(Ref<Collider> other) = 0;
};

class TriggerHandler {   // one of the two is a trigger
 public:
  virtual ~TriggerHandler() = default;
  virtual void OnTriggerEnter(Ref<Collider> other) = 0;
};
