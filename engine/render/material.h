#pragma once

#include "engine/base/base.h"

// How a surface looks beyond its picture or model. Whatever shares a material changes with it; a copy changes alone.
// Images and models know these numbers and colours; others are kept for those who ask.
//   _Color          multiplies
//   _EffectAmount   1 takes all colour away
//   _Arc1           of images: degrees that are missing of a ring
//   _Glossiness     of models: 0.5 is the model's own, 0 is dull
//   _Metallic       of models: 1 shines twice as much
class Material {
 public:
  float Number(std::string_view name, float otherwise = 0) const;
  void SetNumber(const std::string& name, float value) { numbers.Set(name, value); }
  ::Colour Colour(std::string_view name, ::Colour otherwise = {}) const;
  void SetColour(const std::string& name, ::Colour value) { colours.Set(name, value); }
  Vec2 TextureOffset() const { return textureOffset; }   // of raw images; 1 is the picture's width or height: there it begins anew
  void SetTextureOffset(Vec2 offset) { textureOffset = offset; }

  Shared<Material> Copy() const;
  RECORD(Material)

 private:
  Map<std::string, float> numbers;
  Map<std::string, ::Colour> colours;
  Vec2 textureOffset;
};
