#pragma once

#include "engine/ui/graphics/graphic.h"
#include "engine/ui/graphics/sprite.h"
#include "engine/ui/layout/layout.h"

namespace gpu {
struct ImageShape;
}

ENUM(ImageType, Automatic, Simple, Sliced, Tiled)   // Automatic: sliced when the picture has borders
ENUM(ImageFill, Whole, Horizontal, Vertical, Radial)

// A sprite, or a plain area of its colour. With a fill only a part of it shows; sliced ones keep their round end while they grow.
class Image : public Graphic, public LayoutSource {
  COMPONENT(Image, Graphic)

 public:
  const Shared<::Sprite>& Sprite() const { return sprite; }
  void SetSprite(Shared<::Sprite> next) { SetSizing(sprite, std::move(next)); }
  void SetSprite(const std::string& name);   // logs an error when there is none
  // Shown in place of the sprite until it is cleared with none: a button's pressed look, a theme.
  const Shared<::Sprite>& OverrideSprite() const { return overrideSprite; }
  void SetOverrideSprite(Shared<::Sprite> next) { SetSizing(overrideSprite, std::move(next)); }
  virtual const Shared<::Sprite>& ShownSprite() const { return overrideSprite ? overrideSprite : sprite; }

  ImageType Mode() const { return type; }
  void SetMode(ImageType next) { SetSizing(type, next); }
  float FillAmount() const { return amount; }   // 0 to 1
  void SetFillAmount(float next);
  float BorderScale() const { return borderScale; }
  void SetBorderScale(float scale) { borderScale = scale; }
  void SetNativeSize();   // that of the sprite

  void Draw(gpu::Painter& painter, const gpu::Paint& paint) const override;
  LayoutSize Measure(LayoutAxis axis) const override;
  gpu::ImageShape Shape() const;

 protected:
  bool keepsShape = false;   // fits into the rectangle instead of filling it

 private:
  Shared<::Sprite> sprite, overrideSprite;
  ImageType type = ImageType::Automatic;
  ImageFill fill = ImageFill::Whole;
  float amount = 1;
  bool reversed = false;   // filled from the right, from the top, counter-clockwise
  float start = 0;         // of a radial fill: degrees clockwise from the top
  float borderScale = 1;
  float drop = 0;                                   // lies on the shadow of its own shape, so many units lower,
  float outline = 0;                                // and on an outline
  ::Colour edge = ::Colour::Hex(0x3B2046, 0.25f);   // of this colour
};
