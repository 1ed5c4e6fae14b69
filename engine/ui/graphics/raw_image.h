#pragma once

#include "engine/ui/graphics/graphic.h"
#include "engine/ui/graphics/sprite.h"

// Shows a part of a picture as it is: a photo, a download, what a camera draws.
class RawImage : public Graphic {
  COMPONENT(RawImage, Graphic)

 public:
  const Shared<Sprite>& Texture() const { return texture; }
  void SetTexture(Shared<Sprite> next) { texture = std::move(next); }
  void SetPart(Vec4 next) { part = next; }   // left, bottom, width and height, from 0 to 1

  void Draw(gpu::Painter& painter, const gpu::Paint& paint) const override;

 private:
  Shared<Sprite> texture;
  Vec4 part = {0, 0, 1, 1};
};
