#pragma once

#include "engine/ui/graphics/sprite.h"

namespace gpu {
class Target;
}

// A picture that a camera draws and that images show.
class RenderTexture {
 public:
  RenderTexture(int width, int height);
  ~RenderTexture();
  RenderTexture(const RenderTexture&) = delete;
  RenderTexture& operator=(const RenderTexture&) = delete;

  Vec2 Size() const { return size; }
  const Shared<Sprite>& Picture() const { return picture; }   // empty until something was drawn
  bool IsEmpty() const { return picture->Picture() == empty->Picture(); }
  void Release();   // frees its memory; the next drawing makes it anew

  // ---- for the engine
  gpu::Target& Target();   // to draw onto, then call Finish
  enum class Next { Frame, Unknown };
  void Finish(Next next = Next::Frame);   // Unknown frees the buffers for drawing: they are large, and the picture needs none
  static void ReleaseAll();               // before the graphics chip is left

 private:
  Vec2 size;
  Shared<Sprite> picture, empty;
  std::unique_ptr<gpu::Target> target;
};
