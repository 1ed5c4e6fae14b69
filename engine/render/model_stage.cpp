/*
 * Draws the models below a node into a texture and shows that as a picture in the interface. While
 * a Sketch runs, Draw reports what could change the picture and shows the last texture. Otherwise
 * it compares size, node changes and the models' places with what it kept, and calls DrawModels
 * when something differs. All stages share one ModelPainter, which DrawModels begins afresh each
 * time.
 */
#include "engine/render/model_stage.h"

#include "engine/device/window.h"
#include "engine/render/gpu/model_painter.h"
#include "engine/render/gpu/painter.h"
#include "engine/render/gpu/screen.h"
#include "engine/render/gpu/sketch.h"
#include "engine/render/model_renderer.h"
#include "engine/render/render_texture.h"
#include "engine/time/time.h"
#include "engine/ui/canvas.h"

DESCRIBE(ModelStage, FIELDS(camera, lookAt, fieldOfView, ground) INTERFACE)

// For all stages: its shapes and programs take longer to get ready than a picture to draw.
static std::unique_ptr<gpu::ModelPainter> models;
// The next DrawModels makes the painter anew.
void ModelStage::Forget() { models.reset(); }

// Both are defined here because the header only declares RenderTexture, and destroying the
// unique_ptr needs the whole type.
ModelStage::ModelStage() = default;
ModelStage::~ModelStage() = default;

void ModelStage::Draw(gpu::Painter& painter, const gpu::Paint& paint) const {
  if (gpu::Sketch::Runs()) {   // nothing is drawn yet: what has moved must still count as moved when it is
    for (const Ref<ModelRenderer>& model : GetNode()->AllBelow<ModelRenderer>()) {
      const gpu::ModelLook look = model->Look(GetCanvas()->ScaleFactor());
      gpu::Sketch::Add(model->Baked()), gpu::Sketch::Add(model->GetNode()->World());
      gpu::Sketch::Add(look.tint), gpu::Sketch::Add(look.grey), gpu::Sketch::Add(look.halo);
    }
    if (isMoving) gpu::Sketch::Add(Time::Unscaled());   // its last move may still have to be drawn
    if (texture && !texture->IsEmpty()) painter.Image(texture->Picture()->Picture(), GetNode()->Rect(), paint);
    return;
  }
  // This must come before HaveMoved, which stores the new places: a move during a skipped frame is
  // then still found later.
  if (IsFresh()) return painter.Image(texture->Picture()->Picture(), GetNode()->Rect(), paint);
  const Vec2 size = GetNode()->Size() * GetCanvas()->ScaleFactor();
  // A node without size still gets a texture of one pixel.
  const int width = std::clamp(RoundHalfToEven(size.x), 1, 4096), height = std::clamp(RoundHalfToEven(size.y), 1, 4096);
  const Vec2 wanted = {static_cast<float>(width), static_cast<float>(height)};
  // The test for a missing texture stands first because the next two look into it.
  if (!texture || texture->Size() != wanted || texture->IsEmpty() || drawnChanges != GetNode()->Changes() || HaveMoved()) {
    drawnChanges = GetNode()->Changes();
    if (!texture || texture->Size() != wanted) texture = std::make_unique<RenderTexture>(width, height);
    DrawModels(*texture);
    // The first drawing after a rest doesn't promise another one; from the second in a row on, the
    // next frame is announced.
    texture->Finish(isMoving ? RenderTexture::Next::Frame : RenderTexture::Next::Unknown);
    isMoving = true;
    drawnAt = Time::Unscaled();
  } else if (std::exchange(isMoving, false)) {
    // Runs once, at the first Draw that finds nothing changed after a movement.
    texture->Finish(RenderTexture::Next::Unknown);
  }
  painter.Image(texture->Picture()->Picture(), GetNode()->Rect(), paint);
}

// Without a graphics chip a moving stage gets every third frame: it costs as much as all the rest.
bool ModelStage::IsFresh() const {
  // At 60 frames a second the second frame comes after 0.033 seconds and keeps the old picture;
  // the third comes after 0.050 and draws.
  constexpr double kThreeFrames = 0.045;
  const gpu::Screen* screen = Window::Graphics();
  // isMoving is only set once a texture exists, so the texture needs no test for null here.
  return isMoving && screen && screen->Software() && !texture->IsEmpty() && Time::Unscaled() - drawnAt < kThreeFrames && Time::Unscaled() >= drawnAt;
}

bool ModelStage::HaveMoved() const {
  // Places are compared as seen from the stage, so moving the stage with its models causes no new
  // drawing.
  const Mat4 toStage = GetNode()->World().Inverse();
  std::vector<Mat4> now;
  for (const Ref<ModelRenderer>& model : GetNode()->AllBelow<ModelRenderer>()) now.push_back(toStage * model->GetNode()->World());
  const auto isNear = [](const Mat4& a, const Mat4& b) {   // a stage that moves as a whole leaves rounding errors
    return std::equal(std::begin(a.m), std::end(a.m), std::begin(b.m), [](float x, float y) { return std::abs(x - y) < 1e-3f; });
  };
  if (now.size() == places.size() && std::equal(now.begin(), now.end(), places.begin(), isNear)) return false;
  // Places are replaced only when a difference was found, so slow movement adds up: steps of
  // 0.0004 are noticed at the third, with 0.0012.
  places = std::move(now);
  return true;
}

void ModelStage::DrawModels(RenderTexture& onto) const {
  const Mat4 view = Mat4::Place(camera, Quat::Look(lookAt - camera), {1, 1, 1}).Inverse();
  const Mat4 toScreen = Mat4::Perspective(fieldOfView, onto.Size().x / onto.Size().y, 0.5f, 100) * view;
  const Mat4 toStage = GetNode()->World().Inverse();

  gpu::Sketch::TextureChanged();
  if (!models) models = std::make_unique<gpu::ModelPainter>(ModelRenderer::Models());
  models->Begin({});
  for (const Ref<ModelRenderer>& model : GetNode()->AllBelow<ModelRenderer>())
    if (model->Baked()) models->Add(*model->Baked(), toStage * model->GetNode()->World(), model->Look(GetCanvas()->ScaleFactor()));
  // Shadows are cast once all models are added and before anything is drawn that may take them.
  models->CastShadows();
  gpu::Target& target = onto.Target();
  // Clears to transparent, so that the interface behind shows around the models.
  target.Clear({0, 0, 0, 0});
  models->Draw(target, toScreen);
  if (ground.x > 0) models->DrawShadowsOn(target, toScreen, {}, ground);
  models->DrawHalos(target, toScreen);
  models->DrawOver(target, toScreen);
}
