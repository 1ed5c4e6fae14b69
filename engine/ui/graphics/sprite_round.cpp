/*
 * Draws a picture into a bitmap of its own and fades each pixel by how far it lies inside the
 * ellipse.
 */
#include "engine/ui/graphics/sprite_round.h"

#include "engine/render/gpu/pictures.h"

Shared<Sprite> Rounded(const Shared<Sprite>& sprite) {
  const gpu::Picture& picture = *sprite->Picture();
  const int width = RoundHalfToEven(picture.Size().x), height = RoundHalfToEven(picture.Size().y);
  if (picture.Live() || width < 1 || height < 1) return nullptr;
  gpu::Bitmap drawn = picture.Draw(width, height);
  const Vec2 radius = Vec2(static_cast<float>(width), static_cast<float>(height)) / 2;
  for (int y = 0; y < height; y++)
    for (int x = 0; x < width; x++) {
      // Measured from the pixel's middle, with the ellipse scaled to a circle of radius 1: of 4
      // columns the first is at 0.5 / 2 - 1 = -0.75.
      const Vec2 from = Vec2((static_cast<float>(x) + 0.5f) / radius.x, (static_cast<float>(y) + 0.5f) / radius.y) - Vec2(1, 1);
      const float inside = Clamp01((1 - from.Length()) * std::min(radius.x, radius.y) + 0.5f);   // the edge is a pixel wide
      uint8_t* pixel = drawn.At(x, y);
      // All four bytes shrink alike, so colour fades together with alpha.
      for (int i = 0; i < 4; i++) pixel[i] = static_cast<uint8_t>(static_cast<float>(pixel[i]) * inside);
    }
  return New<Sprite>(std::make_shared<gpu::Picture>(picture.Name(), std::move(drawn)), sprite->Pivot());
}
