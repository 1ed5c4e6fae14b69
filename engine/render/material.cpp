#include "engine/render/material.h"

DESCRIBE(Material, FIELDS(numbers, textureOffset))

float Material::Number(std::string_view name, float otherwise) const { return numbers.Get(std::string(name), otherwise); }

Shared<Material> Material::Copy() const {
  const auto copy = New<Material>(*this);
  copy->numbers = numbers.Copy();
  return copy;
}
