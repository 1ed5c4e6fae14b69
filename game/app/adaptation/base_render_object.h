#pragma once

#include "engine/render/render_texture.h"
#include "engine/scene/component.h"

class Camera;

// Models that a SpatialImage shows inside the interface.
class BaseRenderObject : public Component {
  COMPONENT(BaseRenderObject, Component)

 public:
  virtual void UpdateUI(const ValueMap& /*data*/) {}
  virtual void Release() {}

  Shared<RenderTexture> renderTexture;   // what its camera sees

 protected:
  void OnCreate() override;

 private:
  Ref<Camera> camera;
  Vec2 pictureSize = {1080, 540};
};
