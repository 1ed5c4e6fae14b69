#include "engine/render/model_renderer.h"

#include "engine/scene/assets.h"

DESCRIBE(ModelRenderer, FIELDS(model))

const ModelFile& ModelRenderer::Models() {
  static const std::unique_ptr<ModelFile> models = [] {
    const auto file = Assets::FindFile("models", {".bin"});
    if (!file) throw MissingObject("there are no baked models: build them with the game");
    return std::make_unique<ModelFile>(*file);
  }();
  return *models;
}

std::span<const Vec3> ModelRenderer::Hull() const { return Models().ShapeOf(Models().Find(model)).hull; }
