/*
 * Looks a surface's numbers and colours up by name with a fallback, and makes copies that get
 * their own copies of both maps.
 */
#include "engine/render/material.h"

DESCRIBE(Material, FIELDS(numbers, colours, textureOffset))

float Material::Number(std::string_view name, float otherwise) const { return numbers.Get(std::string(name), otherwise); }
Colour Material::Colour(std::string_view name, ::Colour otherwise) const { return colours.Get(std::string(name), otherwise); }

Shared<Material> Material::Copy() const {
  const auto copy = New<Material>(*this);
  copy->numbers = numbers.Copy();
  copy->colours = colours.Copy();
  return copy;
}
