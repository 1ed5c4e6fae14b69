#pragma once

#include "engine/physics/hull_source.h"
#include "engine/render/model_file.h"
#include "engine/scene/component.h"

// A baked model by its name. Colliders on the same node take its hull.
class ModelRenderer : public Component, public HullSource {
  COMPONENT(ModelRenderer, Component)

 public:
  static const ModelFile& Models();   // all that were baked; throws when there are none

  const std::string& Model() const { return model; }
  void SetModel(std::string name) { model = std::move(name); }
  std::span<const Vec3> Hull() const override;

 private:
  std::string model;
};
