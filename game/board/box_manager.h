#pragma once

#include "engine/scene/component.h"

class Image;
class Particles;

// One layout of the tray: a row of cells, fitted to the screen.
class BoxManager : public Component {
  COMPONENT(BoxManager, Component)

 public:
  void UpdateScale();
  Vec3 GetPosition(int i) const;   // of a cell; the row goes on beyond its last one
  virtual Ref<Node> GetTransformBooster() const { return transformBooster; }
  virtual void PlayEffect() {}

  std::vector<Ref<Node>> ListBoxes;

 protected:
  void OnCreate() override;
  void OnStart() override;

  Ref<Node> transformBooster;
  Vec3 originScale{1, 1, 1}, originPosition;
  Event<> onUpdateUI;
  bool updateScale = true, updatePosition = true;
};

class BoxManager7 : public BoxManager {
  COMPONENT(BoxManager7, BoxManager)

 protected:
  void OnStart() override;
};

// With the extra box.
class BoxManager8 : public BoxManager {
  COMPONENT(BoxManager8, BoxManager)

 public:
  void PlayEffect() override;

 protected:
  void OnStart() override;

 private:
  Ref<Image> effectMeshRenderer;   // lies over the tray, off but for the flash
  Ref<Particles> particleExplosion;
};
