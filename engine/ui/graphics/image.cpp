/*
 * Draws images, icons and raw pictures into the rectangle of their node, with a plain white
 * picture where an image or raw image has none. Image gets its picture through ShownSprite, which
 * Icon overrides, so that measuring, sizing and drawing follow the icon's model as well. RawImage
 * stands apart: it shows a part of its texture and may move it by its material's offset.
 */
#include "engine/ui/graphics/image.h"

#include <cmath>

#include "engine/render/gpu/painter.h"
#include "engine/render/material.h"
#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/icon.h"
#include "engine/ui/graphics/outline.h"
#include "engine/ui/graphics/raw_image.h"

DESCRIBE(Image, FIELDS(sprite, type, fill, amount, reversed, start, borderScale, keepsShape, drop, outline, edge) OPERATIONS(SetFillAmount))
DESCRIBE(Icon, FIELDS(model) OPERATIONS(SetModel))
DESCRIBE(RawImage, FIELDS(texture, part))

namespace {

const gpu::PictureRef& White() {
  static const gpu::PictureRef white = gpu::Pictures().White();
  return white;
}

// A picture of 100 by 50 in a square of 200 is scaled by 2, the smaller of 2 and 4, and lies in
// the middle as 200 by 100. Sizes below 1 count as 1, so nothing is divided by 0.
Rect Fitted(Rect into, Vec2 size) {
  const float scale = std::min(into.width / std::max(size.x, 1.0f), into.height / std::max(size.y, 1.0f));
  const Vec2 low = into.Centre() - size * scale / 2;
  return {low.x, low.y, size.x * scale, size.y * scale};
}

}   // namespace

void Image::SetSprite(const std::string& name) {
  SetSprite(Assets::Load<::Sprite>(name));
  if (!sprite && !name.empty()) Log::Error(Path() + ": there is no picture '" + name + "'");
}

void Image::SetFillAmount(float next) { amount = Clamp01(next); }
void Image::SetNativeSize() {
  if (ShownSprite()) GetNode()->SetSize(ShownSprite()->Size());
}

LayoutSize Image::Measure(LayoutAxis axis) const {
  const Shared<::Sprite>& shown = ShownSprite();
  if (!shown) return {};
  const Vec4 borders = shown->Borders();
  // A sliced picture asks only for the room its borders take: with 20 and 30 on its two sides that
  // is 50 across, however wide the picture is.
  const bool sliced = type == ImageType::Sliced || (type == ImageType::Automatic && borders != Vec4());
  const Vec2 size = sliced ? Vec2{borders.x + borders.z, borders.y + borders.w} : shown->Size();
  return {0, axis == LayoutAxis::Horizontal ? size.x : size.y, 0};
}

gpu::ImageShape Image::Shape() const {
  using Mode = gpu::ImageShape::Mode;
  gpu::ImageShape shape;
  if (type == ImageType::Tiled)
    shape.mode = Mode::Tiled;
  else if (type != ImageType::Simple)
    shape.mode = Mode::Sliced;   // without borders it is the same as simple
  shape.borderScale = borderScale;
  // An image set to Whole is filled horizontally once its amount is below 1. The cast relies on
  // both enums having the same order.
  shape.fill = static_cast<gpu::ImageShape::Fill>(fill == ImageFill::Whole && amount < 1 ? ImageFill::Horizontal : fill);
  shape.amount = amount, shape.reversed = reversed, shape.start = start;
  // The number is the degrees left out of the circle: 90 turns an amount of 1 into 0.75.
  if (const float missing = material ? material->Number("_Arc1") : 0; missing > 0)
    shape.fill = gpu::ImageShape::Fill::Radial, shape.amount = amount * Clamp01(1 - missing / 360);
  return shape;
}

void Image::Draw(gpu::Painter& painter, const gpu::Paint& paint) const {
  const Shared<::Sprite>& shown = ShownSprite();
  const gpu::PictureRef& picture = shown ? shown->Picture() : White();
  const gpu::ImageShape shape = Shape();
  const Rect rect = keepsShape && shown ? Fitted(GetNode()->Rect(), shown->Size()) : GetNode()->Rect();
  const auto put = [&](Vec2 by, const gpu::Paint& look) {
    painter.Image(picture, {rect.x + by.x, rect.y + by.y, rect.width, rect.height}, look, shape);
  };
  if (drop > 0 || outline > 0) {
    gpu::Paint dark = paint;
    dark.colour = edge.WithAlpha(edge.a * paint.colour.a);
    dark.flat = 1;
    Outline::EachPlace(outline, [&](Vec2 by) { put(by, dark); });
    if (drop > 0) put({0, -drop}, dark);
  }
  put({}, paint);
}

// ---------------------------------------------------------------- icons

const Shared<::Sprite>& Icon::ShownSprite() const {
  if (OverrideSprite() || model.empty()) return Image::ShownSprite();
  // The name is noted before loading, so a model without a picture is not looked up again at the
  // next call.
  if (shownModel != model) {
    shownModel = model;
    shown = Assets::Load<::Sprite>("icons/" + model);
  }
  return shown;
}

void Icon::Draw(gpu::Painter& painter, const gpu::Paint& paint) const {
  // Image would paint a plain area without a sprite; an icon stays empty.
  if (ShownSprite()) Image::Draw(painter, paint);
}

// ---------------------------------------------------------------- raw images

// Clouds that drift by a hair in each frame would have the whole screen drawn anew for it: they move by quarters of a pixel.
static Vec2 InSteps(Vec2 offset, Vec2 pixel) {
  // A rectangle without width or height gives an infinite or undefined step; the offset then stays
  // as it is.
  const auto round = [](float at, float step) { return step > 0 && std::isfinite(step) ? std::round(at / step) * step : at; };
  return {round(offset.x, pixel.x / 4), round(offset.y, pixel.y / 4)};
}

void RawImage::Draw(gpu::Painter& painter, const gpu::Paint& paint) const {
  const gpu::PictureRef& picture = texture ? texture->Picture() : White();
  const Rect at = GetNode()->Rect();
  const Vec2 size = {part.z, part.w};
  // The second argument is how much of the texture one screen pixel spans. With a material there
  // must be a canvas above.
  const Vec2 offset = material ? InSteps(material->TextureOffset(), size / (at.Size() * GetCanvas()->ScaleFactor())) : Vec2();
  if (part == Vec4{0, 0, 1, 1} && offset == Vec2()) return painter.Image(picture, at, paint);
  const Vec2 low = Vec2{part.x, part.y} + offset, high = low + size;
  // Beyond its edges the picture begins anew: each copy is a mesh of its own.
  for (float y = std::floor(low.y); y < high.y; y++)
    for (float x = std::floor(low.x); x < high.x; x++) {
      const Vec2 from = {std::max(low.x, x), std::max(low.y, y)}, to = {std::min(high.x, x + 1), std::min(high.y, y + 1)};
      const Vec2 a = at.Min() + (from - low) / size * at.Size(), b = at.Min() + (to - low) / size * at.Size();
      const Vec2 first = from - Vec2{x, y}, last = to - Vec2{x, y};
      const gpu::MeshPoint corners[] = {{a, first, {}}, {{a.x, b.y}, {first.x, last.y}, {}}, {b, last, {}}, {{b.x, a.y}, {last.x, first.y}, {}}};
      constexpr uint16_t kTriangles[] = {0, 1, 2, 0, 2, 3};
      painter.Mesh(corners, kTriangles, picture, paint);
    }
}
