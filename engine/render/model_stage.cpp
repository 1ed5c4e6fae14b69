#include "engine/render/model_stage.h"

#include "engine/render/gpu/model_painter.h"
#include "engine/render/gpu/painter.h"
#include "engine/render/model_renderer.h"
#include "engine/ui/canvas.h"

DESCRIBE(ModelStage, FIELDS(camera, lookAt, fieldOfView, ground) INTERFACE)

ModelStage::ModelStage() = default;
ModelStage::~ModelStage() = default;

void ModelStage::Draw(gpu::Painter& painter, const gpu::Paint& paint) const {
  const Vec2 size = GetNode()->Size() * GetCanvas()->ScaleFactor();
  const int width = std::clamp(RoundHalfToEven(size.x), 1, 4096), height = std::clamp(RoundHalfToEven(size.y), 1, 4096);
  if (!target || target->Width() != width || target->Height() != height || drawnChanges != GetNode()->Changes()) {
    drawnChanges = GetNode()->Changes();
    target = std::make_unique<gpu::Target>(width, height, gpu::Target::Options{.samples = 4, .depth = true});
    DrawModels(*target);
  }
  painter.Image(target->Shown(), GetNode()->Rect(), paint);
}

void ModelStage::DrawModels(gpu::Target& onto) const {
  const Mat4 view = Mat4::Place(camera, Quat::Look(lookAt - camera), {1, 1, 1}).Inverse();
  const float aspect = static_cast<float>(onto.Width()) / static_cast<float>(onto.Height());
  const Mat4 toScreen = Mat4::Perspective(fieldOfView, aspect, 0.5f, 100) * view;
  const Mat4 toStage = GetNode()->World().Inverse();

  gpu::ModelPainter models(ModelRenderer::Models());
  models.Begin({});
  for (const Ref<ModelRenderer>& model : GetNode()->AllBelow<ModelRenderer>())
    models.Add(ModelRenderer::Models().Find(model->Model()), toStage * model->GetNode()->World());
  models.CastShadows();
  onto.Clear({0, 0, 0, 0});
  models.Draw(onto, toScreen);
  if (ground.x > 0) models.DrawShadowsOn(onto, toScreen, {}, ground);
}
