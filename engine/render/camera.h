#pragma once

#include "engine/scene/component.h"
#include "engine/scene/layer_set.h"

class RenderTexture;
struct WorldView;

ENUM(CameraClear, Everything, Depth)   // Depth: what was drawn before stays, and lies behind all that this camera sees

struct Ray {
  Vec3 from, direction;   // of length 1
};

// Draws the models, world canvases and particles of its layers, looking along its node's z. Several draw one over the other, those with a
// lower order first; the screen's own canvases follow. With a texture it draws there, before all that draw on the screen.
// Points on the screen are pixels, y up; their z is the distance before the camera.
class Camera : public Component {
  COMPONENT(Camera, Component)

 public:
  Vec3 WorldToScreen(Vec3 world) const;
  Vec3 ScreenToWorld(Vec3 screen) const;
  Vec3 WorldToViewport(Vec3 world) const;   // from (0, 0) to (1, 1)
  Ray ScreenRay(Vec2 pixel) const;

  int Order() const { return order; }
  void SetOrder(int next) { order = next; }
  const LayerSet& Layers() const { return layers; }
  void SetLayers(LayerSet next) { layers = next; }
  float FieldOfView() const { return fieldOfView; }   // degrees from top to bottom
  void SetFieldOfView(float degrees) { fieldOfView = degrees; }
  bool Orthographic() const { return orthographic; }
  void SetOrthographic(bool on) { orthographic = on; }
  float OrthographicSize() const { return orthographicSize; }   // half of what it sees from top to bottom
  void SetOrthographicSize(float size) { orthographicSize = size; }
  float Aspect() const;   // width to height
  const Shared<RenderTexture>& Texture() const { return texture; }
  void SetTexture(Shared<RenderTexture> next) { texture = std::move(next); }
  Colour Background() const { return background; }
  void SetBackground(Colour next) { background = next; }
  CameraClear Clear() const { return clear; }
  bool ShadesContacts() const { return shadesContacts; }   // it looks down on a heap, whose things darken what lies close below them

  // ---- for the engine
  static std::vector<Camera*> InOrder();   // all that are on
  WorldView View() const;
  Mat4 Matrix() const;                         // from the world to what it draws on, -1 to 1
  float PixelsPerUnit(float distance) const;   // how large a unit looks there
  void Shake(Vec3 by, Vec3 degrees) { shaken = by, shakenAngles = degrees; }

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  Vec2 Pixels() const;

  int order = 0;
  CameraClear clear = CameraClear::Everything;
  Colour background = Colour::Hex(0x8CCBF3);
  LayerSet layers;
  bool shadesContacts = false;
  float fieldOfView = 60;
  bool orthographic = false;
  float orthographicSize = 5;
  float nearest = 0.3f, farthest = 200;   // what lies nearer or farther is cut off
  Shared<RenderTexture> texture;

  Vec3 shaken, shakenAngles;
};
