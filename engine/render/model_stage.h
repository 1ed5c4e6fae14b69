#pragma once

#include "engine/ui/graphic.h"

class RenderTexture;

// Shows models in the interface: those below its node, seen by a camera of their own. Places are counted from the stage, y up, z away
// from the viewer. They stand still; the picture is drawn again when something below comes or goes, or another size is needed.
class ModelStage : public Graphic {
  COMPONENT(ModelStage, Graphic)

 public:
  ModelStage();
  ~ModelStage() override;
  void Draw(gpu::Painter& painter, const gpu::Paint& paint) const override;

 private:
  void DrawModels(RenderTexture& onto) const;

  Vec3 camera = {0, 1, -8}, lookAt;
  float fieldOfView = 30;   // from top to bottom
  Vec2 ground;              // width and depth of the floor that takes shadows; none without

  mutable std::unique_ptr<RenderTexture> texture;
  mutable uint32_t drawnChanges = 0;
};
