#pragma once

#include "engine/scene/component.h"

// Lights all models along its node's z, and lets them cast shadows. They look round when it stands some 55 degrees beside the viewer.
// Without one only sky and ground light them.
class Sun : public Component {
  COMPONENT(Sun, Component)

 public:
  ::Colour Colour() const { return colour; }
  void SetColour(::Colour next) { colour = next; }
  float Strength() const { return strength; }
  void SetStrength(float next) { strength = next; }

  ::Colour Sky() const { return sky; }
  ::Colour Ground() const { return ground; }
  Vec3 SkyIsAt() const { return skyIsAt; }

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  ::Colour colour = ::Colour::Hex(0xFFF5E0);
  float strength = 1;
  ::Colour sky = ::Colour::Hex(0x9EB3CC), ground = ::Colour::Hex(0x755C61);   // the light that comes from all around
  Vec3 skyIsAt = {0, 1, 0};                                                   // for a board seen from above: towards the viewer
};

// Takes the shadows of all models: a rectangle that lies flat around its node, its size in x and z. Nothing else of it is seen.
class ShadowFloor : public Component {
  COMPONENT(ShadowFloor, Component)

 public:
  Vec2 Size() const { return size; }
  ::Colour Colour() const { return colour; }

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Vec2 size = {20, 20};
  ::Colour colour = ::Colour::Hex(0x3B2046, 0.3f);
};
