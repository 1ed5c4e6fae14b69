/*
 * Keeps a picture that can be drawn anew while images go on holding the same sprite. Target makes
 * the buffers on first use, Finish shows them in the sprite, and Release goes back to the empty
 * one.
 */
#include "engine/render/render_texture.h"

#include "engine/render/gpu/screen.h"

static std::vector<RenderTexture*>& Made() {   // outlives all that a scene holds
  static auto* const made = new std::vector<RenderTexture*>;
  return *made;
}

// Each side is held to 1 to 4096: 0 becomes 1, 5000 becomes 4096.
RenderTexture::RenderTexture(int width, int height)
    : size{static_cast<float>(std::clamp(width, 1, 4096)), static_cast<float>(std::clamp(height, 1, 4096))} {
  empty = New<Sprite>(std::make_shared<gpu::Picture>("texture", gpu::Bitmap(static_cast<int>(size.x), static_cast<int>(size.y))));
  // A sprite of its own, so that it can change while the empty one stays to go back to.
  picture = New<Sprite>(*empty);
  Made().push_back(this);
}

RenderTexture::~RenderTexture() {
  Release();   // images may still show it
  std::erase(Made(), this);
}

gpu::Target& RenderTexture::Target() {
  if (!target)
    target = std::make_unique<gpu::Target>(static_cast<int>(size.x), static_cast<int>(size.y), gpu::Target::Options{.samples = 4, .depth = true});
  return *target;
}

void RenderTexture::Finish(Next next) {
  if (!target) return;   // nothing was drawn since its buffers were freed: the picture stays
  picture->ShowLike(Sprite(Target().Shown()));
  if (next == Next::Unknown) target.reset();
}

void RenderTexture::Release() {
  picture->ShowLike(*empty);
  target.reset();
}

void RenderTexture::ReleaseAll() {
  for (RenderTexture* texture : Made()) texture->Release();
}
