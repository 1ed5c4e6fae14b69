#pragma once

#include "engine/physics/hull_source.h"
#include "engine/render/material.h"
#include "engine/render/model_file.h"
#include "engine/scene/component.h"

namespace gpu {
struct ModelLook;
}

// A baked model by its name. Colliders on the same node take its hull; a Highlight there lights it up.
class ModelRenderer : public Component, public HullSource {
  COMPONENT(ModelRenderer, Component)

 public:
  static const ModelFile& Models();   // all that were baked; throws when there are none

  const std::string& Model() const { return model; }
  void SetModel(std::string name);
  Colour Tint() const { return tint; }
  void SetTint(Colour next) { tint = next; }   // multiplies; with an alpha below 1 the rest shines through
  const Shared<Material>& GetMaterial() const { return material; }
  void SetMaterial(Shared<Material> next) { material = std::move(next); }
  bool CastsShadow() const { return castsShadow; }
  void SetCastsShadow(bool on) { castsShadow = on; }
  bool TakesShadows() const { return takesShadows; }
  void SetTakesShadows(bool on) { takesShadows = on; }

  Bounds WorldBounds() const;   // where it is now
  std::span<const Vec3> Hull() const override;

  // ---- for the engine
  gpu::ModelLook Look(float interfaceUnit) const;   // how many pixels a unit of the interface takes
  const ModelFile::Model* Baked() const;            // none when there is no such model, which the log tells once

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  std::string model;
  Colour tint;
  Shared<Material> material;
  bool castsShadow = true, takesShadows = true;

  mutable const ModelFile::Model* baked = nullptr;
  mutable std::string sought;   // what `baked` was found for
};
