#pragma once

#include "engine/ui/graphics/graphic.h"

class RenderTexture;

// Shows models in the interface: those below its node, seen by a camera of their own. Places are counted from the stage, y up, z away
// from the viewer. The picture is drawn again when one of them moves, turns, comes or goes, or another size is needed.
class ModelStage : public Graphic {
  COMPONENT(ModelStage, Graphic)

 public:
  ModelStage();
  ~ModelStage() override;
  void Draw(gpu::Painter& painter, const gpu::Paint& paint) const override;

  static void Forget();   // what is kept on the graphics chip; before it is left

 private:
  void DrawModels(RenderTexture& onto) const;
  bool HaveMoved() const;   // since the last look
  bool IsFresh() const;     // its picture will do for now

  Vec3 camera = {0, 1, -8}, lookAt;
  float fieldOfView = 30;   // from top to bottom
  Vec2 ground;              // width and depth of the floor that takes shadows; none without

  mutable std::unique_ptr<RenderTexture> texture;
  mutable bool isMoving = false;   // it was drawn again last time: the buffers for drawing are kept
  mutable double drawnAt = 0;
  mutable uint32_t drawnChanges = 0;
  mutable std::vector<Mat4> places;   // of the models on the stage, as last drawn
};
