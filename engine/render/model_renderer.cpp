/*
 * Ties a node to a baked model by name and gathers what is needed to draw it. All renderers share
 * one ModelFile, opened at the first call of Models; Baked looks the name up there and keeps the
 * answer until the name changes. Look folds tint, material and a running Highlight into one
 * gpu::ModelLook, while Hull and WorldBounds read the geometry of the same shape.
 */
#include "engine/render/model_renderer.h"

#include "engine/physics/collider.h"
#include "engine/render/gpu/model_painter.h"
#include "engine/render/highlight.h"
#include "engine/scene/assets.h"
#include "engine/scene/running.h"

DESCRIBE(ModelRenderer, FIELDS(model, tint, material, castsShadow, takesShadows))
DESCRIBE(HighlightProfile, FIELDS(colour, outline, glow))
DESCRIBE(Highlight, FIELDS(profile, highlighted, outlineWidth, glow) NEEDS(ModelRenderer))

const ModelFile& ModelRenderer::Models() {
  // If opening throws, the static stays unset and the next call tries again.
  static const std::unique_ptr<ModelFile> models = [] {
    const auto file = Assets::FindFile("models", {".bin"});
    if (!file) throw MissingObject("there are no baked models: build them with the game");
    return std::make_unique<ModelFile>(*file);
  }();
  return *models;
}

void ModelRenderer::OnEnable() { Running<ModelRenderer>::Enter(this); }
void ModelRenderer::OnDisable() { Running<ModelRenderer>::Leave(this); }

void ModelRenderer::SetModel(std::string name) {
  if (name == model) return;
  model = std::move(name);
  // The new name must be in place by now, because Hull looks the shape up by it.
  for (const Ref<Collider>& collider : GetNode()->All<Collider>()) collider->Fit();
}

const ModelFile::Model* ModelRenderer::Baked() const {
  // A failed search is kept too, so each wrong name is logged once and not at every drawing. An
  // empty name at the start equals `sought` and is never looked up.
  if (sought == model) return baked;
  sought = model;
  baked = Models().TryFind(model);
  if (!baked) Log::Error(Path() + ": there is no model '" + model + "'");
  return baked;
}

gpu::ModelLook ModelRenderer::Look(float interfaceUnit) const {
  gpu::ModelLook look{.tint = tint, .casts = castsShadow, .takes = takesShadows};
  if (material) {
    look.tint = look.tint * material->Colour("_Color");
    look.grey = Clamp01(material->Number("_EffectAmount"));
    // The defaults give 2 * 0.5 + 0 = 1; a _Metallic of 1 makes it 2.
    look.gloss = 2 * material->Number("_Glossiness", 0.5f) + material->Number("_Metallic");
  }
  const Ref<Highlight> highlight = TryGet<Highlight>();
  if (highlight && highlight->IsRunning() && highlight->Highlighted() && highlight->Profile()) {
    const HighlightProfile& profile = *highlight->Profile();
    look.halo = {profile.colour, profile.outline * highlight->OutlineWidth() * interfaceUnit, profile.glow * highlight->Glow() * interfaceUnit};
  }
  return look;
}

// Throws for an unknown name, where Baked gives null.
std::span<const Vec3> ModelRenderer::Hull() const { return Models().ShapeOf(Models().Find(model)).hull; }

Bounds ModelRenderer::WorldBounds() const {
  const Vec3 here = GetNode()->Position();
  Bounds bounds = {here, here};
  if (!Baked()) return bounds;
  const Mat4& world = GetNode()->World();
  // Starts inside out, so that the first vertex sets both corners. Without a model the bounds are
  // the node's position alone.
  bounds = {Vec3::All(1e9f), Vec3::All(-1e9f)};
  for (const ModelFile::ShadowVertex& vertex : Models().ShapeOf(*baked).shadowVertices) {
    const Vec3 p = world.Point(vertex.Position());
    bounds.low = {std::min(bounds.low.x, p.x), std::min(bounds.low.y, p.y), std::min(bounds.low.z, p.z)};
    bounds.high = {std::max(bounds.high.x, p.x), std::max(bounds.high.y, p.y), std::max(bounds.high.z, p.z)};
  }
  return bounds;
}

TweenMaker tween::Outline(Ref<Highlight> light, float width, float seconds) {
  Highlight* const l = light.Get();   // the tween ends with it
  return Value(
      l, [l] { return l->OutlineWidth(); }, [l](float w) { l->SetOutlineWidth(w); }, width, seconds);
}
TweenMaker tween::Glow(Ref<Highlight> light, float amount, float seconds) {
  Highlight* const l = light.Get();
  return Value(
      l, [l] { return l->Glow(); }, [l](float g) { l->SetGlow(g); }, amount, seconds);
}
