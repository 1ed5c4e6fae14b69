#include "engine/render/frame_drawing.h"

#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/camera.h"
#include "engine/render/gpu/model_painter.h"
#include "engine/render/gpu/painter.h"
#include "engine/render/gpu/screen.h"
#include "engine/render/gpu/sketch.h"
#include "engine/render/model_renderer.h"
#include "engine/render/model_stage.h"
#include "engine/render/particles.h"
#include "engine/render/render_texture.h"
#include "engine/render/sun.h"
#include "engine/scene/running.h"
#include "engine/time/time.h"
#include "engine/ui/interface_drawing.h"

namespace {

std::unique_ptr<gpu::Painter> painter;
std::unique_ptr<gpu::ModelPainter> modelPainter;   // made when the first model is seen
FrameDrawing::Costs costs;
bool seesModels = false;   // a camera, in this frame
Static<int> quality{2};

// A sun on a layer that the camera sees goes before all others.
gpu::Light LightFor(const Camera& camera) {
  gpu::Light light;
  light.strength = 0;
  bool own = false;
  for (const Sun* sun : Running<Sun>::All()) {
    const bool sees = camera.Layers().Has(sun->GetNode()->Layer());
    if (own && !sees) continue;
    own |= sees;
    light.toSun = -sun->GetNode()->Forward();
    light.sun = sun->Colour(), light.strength = sun->Strength();
    light.sky = sun->Sky(), light.ground = sun->Ground(), light.up = sun->SkyIsAt();
  }
  return light;
}

// Whether a camera sees the model, or the shadow that it throws from beside the view. What stands elsewhere would only make the
// shadows coarse, as they share one map.
bool IsSeen(const ModelRenderer& model, const Mat4& camera) {
  constexpr float kShadowReach = 4;
  const Mat4& place = model.GetNode()->World();
  const Vec3 middle = place.Point({0, 0, 0});
  const float scale = std::max({place.Direction({1, 0, 0}).Length(), place.Direction({0, 1, 0}).Length(), place.Direction({0, 0, 1}).Length()});
  const float reach = ModelRenderer::Models().ShapeOf(*model.Baked()).radius * scale + kShadowReach;
  const float* m = camera.m;
  for (int axis = 0; axis < 3; axis++)
    for (const float side : {1.0f, -1.0f}) {   // a plane of the view: its points have a distance of 0
      const auto part = [&](int column) { return m[column * 4 + 3] + side * m[column * 4 + axis]; };
      const Vec3 inwards(part(0), part(1), part(2));
      if (Dot(inwards, middle) + part(3) < -reach * inwards.Length()) return false;
    }
  return true;
}

bool DrawsInSoftware() {
  const gpu::Screen* screen = Window::Graphics();
  return screen && screen->Software();
}

// Without a graphics chip a moving heap would stutter. As soon as it rests, a smooth picture of it takes over.
bool IsHurried(const gpu::Target& target) { return quality < 2 || (target.Samples() == 1 && DrawsInSoftware()); }

// What a camera sees. Still is all that a heap at rest keeps; Over is what may move before it, such as halos and sparks, and needs a target
// that has the depth of the models.
enum class Part { All, Still, Over };

void DrawModels(const Camera& camera, gpu::Target& target, Part part) {
  const Mat4 matrix = camera.Matrix();
  std::vector<ModelRenderer*> models = Running<ModelRenderer>::All();
  std::erase_if(models, [&](const ModelRenderer* m) {
    return !camera.Layers().Has(m->GetNode()->Layer()) || !m->Baked() || !IsSeen(*m, matrix) || m->GetNode()->TryGetAbove<ModelStage>();
  });
  if (models.empty()) return;
  seesModels = true;
  if (!modelPainter) modelPainter = std::make_unique<gpu::ModelPainter>(ModelRenderer::Models());
  const float interfaceUnit = Screen::Unit() * static_cast<float>(target.Height()) / static_cast<float>(Screen::Height());
  constexpr size_t kMany = 60;   // a shelf full of things, though no heap
  modelPainter->Begin(LightFor(camera), (camera.ShadesContacts() || models.size() > kMany) && IsHurried(target));
  for (const ModelRenderer* model : models) modelPainter->Add(*model->Baked(), model->GetNode()->World(), model->Look(interfaceUnit));
  if (gpu::Sketch::Runs()) {
    for (const ShadowFloor* floor : Running<ShadowFloor>::All()) gpu::Sketch::Add(floor->GetNode()->World()), gpu::Sketch::Add(floor->Colour());
    return gpu::Sketch::Add(matrix);
  }
  if (part == Part::Over) return modelPainter->DrawHalos(target, matrix);
  modelPainter->CastShadows();
  if (camera.ShadesContacts()) {
    const Vec3 up = -camera.GetNode()->Forward();
    float ground = 0;
    for (const ShadowFloor* floor : Running<ShadowFloor>::All())
      if (camera.Layers().Has(floor->GetNode()->Layer())) ground = Dot(up, floor->GetNode()->Position());
    modelPainter->MeasureHeap(matrix, camera.Aspect(), up, ground);
  }
  modelPainter->Draw(target, matrix);
  for (const ShadowFloor* floor : Running<ShadowFloor>::All())
    if (camera.Layers().Has(floor->GetNode()->Layer()))
      modelPainter->DrawShadowsOn(target, matrix, floor->GetNode()->World(), floor->Size(), floor->Colour());
  if (part == Part::All) modelPainter->DrawHalos(target, matrix);
  modelPainter->DrawOver(target, matrix);
  costs.modelCalls += modelPainter->DrawCalls();
}

void DrawCamera(const Camera& camera, gpu::Target& target, Part part) {
  const bool sketch = gpu::Sketch::Runs();
  const WorldView view = camera.View();
  const auto draw = [&](InterfaceDrawing::Part flat) {
    painter->Begin(target, view.matrix);
    InterfaceDrawing::DrawWorld(*painter, view, flat);
    if (flat == InterfaceDrawing::Part::Rest)
      for (const Particles* particles : Running<Particles>::All())
        if (view.Sees(*particles->GetNode()) && !particles->GetCanvas()) {
          painter->SetMatrix(particles->GetNode()->World());
          Guard(particles, "drawing", [&] { particles->Show(*painter, 1); });
        }
    painter->End();
  };
  if (part != Part::Over) {
    if (sketch)
      gpu::Sketch::Add(camera.Background());
    else if (camera.Clear() == CameraClear::Everything)
      target.Clear(camera.Background());
    else
      target.ClearDepth();
    draw(InterfaceDrawing::Part::Background);
    if (!sketch) target.ClearDepth();
  }
  if (part != Part::Over || !sketch) DrawModels(camera, target, part);
  if (part != Part::Still) draw(InterfaceDrawing::Part::Rest);
}

}   // namespace

namespace {

constexpr Colour kBehindAll = Colour::Hex(0x8CCBF3);

std::vector<const Camera*> CamerasOfScreen() {
  std::vector<const Camera*> all;
  for (const Camera* camera : Camera::InOrder())
    if (!camera->Texture()) all.push_back(camera);
  return all;
}

void DrawCameras(std::span<const Camera* const> cameras, gpu::Target& target, Part part = Part::All) {
  for (const Camera* camera : cameras) Guard(camera, "drawing", [&] { DrawCamera(*camera, target, part); });
}

void DrawTextures() {
  for (const Camera* camera : Camera::InOrder())
    if (const Shared<RenderTexture>& texture = camera->Texture()) {
      Guard(camera, "drawing", [&] { DrawCamera(*camera, texture->Target(), Part::All); });
      if (!gpu::Sketch::Runs()) texture->Finish();
    }
}

using Share = InterfaceDrawing::Share;
void DrawInterface(gpu::Target& target, Share share = Share::All) {
  painter->Begin(target, Screen::Unit());
  InterfaceDrawing::DrawScreen(*painter, share);
  painter->End();
}

void Cover(gpu::Target& target, const gpu::PictureRef& picture) {
  painter->Begin(target, Screen::Unit());
  painter->SetMatrix(Mat4::Place({}, {}, {1, 1, 1}));
  painter->Image(picture, {0, 0, static_cast<float>(target.Width()), static_cast<float>(target.Height())});
  painter->End();
}

void BeginFrame() {
  if (!painter) painter = std::make_unique<gpu::Painter>(InterfaceDrawing::Fonts());
  costs = {};
  seesModels = false;
}

void EndFrame() {
  costs.pictureCalls = painter->DrawCalls();
  painter->NextFrame();
}

// The window as it was drawn last, and what lies behind everything: a heap at rest is drawn once and shown as a picture, and so is home's
// room, where something always moves in front.
struct Kept {
  uint64_t shown = 0, world = 0, picture = 0;   // sketches: of the window, of the first camera's still part, of what `worldPicture` shows
  uint64_t halos = 0, over = 0;                 // of all halos in the window, of what `models` shows before the still part
  double shownAt = 0, overAt = 0;
  uint64_t backdrop = 0, backdropDrawn = 0;   // of the interface's backdrop, where no models are, and of what `backdropPicture` shows
  std::unique_ptr<gpu::Target> models, worldPicture, backdropPicture;   // `models` keeps their depth, for what moves before them
  bool calm = false;
  int unwatched = 0;
};
Kept kept;

gpu::Target& Fit(std::unique_ptr<gpu::Target>& picture, const gpu::Target& window, gpu::Target::Options options = {}) {
  if (!picture || picture->Width() != window.Width() || picture->Height() != window.Height())
    picture = std::make_unique<gpu::Target>(window.Width(), window.Height(), options);
  return *picture;
}

// Without a graphics chip, halos that pulse by themselves get every third frame: nobody sees that they grow in steps.
bool AreHalosFresh(double drawnAt) {
  constexpr double kThreeFrames = 0.045;
  const double age = Time::Unscaled() - drawnAt;
  return DrawsInSoftware() && age >= 0 && age < kThreeFrames;
}

}   // namespace

void FrameDrawing::DrawTo(gpu::Target& target) {
  BeginFrame();
  DrawTextures();
  target.Clear(kBehindAll);
  DrawCameras(CamerasOfScreen(), target);
  DrawInterface(target);
  EndFrame();
}

bool FrameDrawing::DrawWindow(gpu::Target& window) {
  constexpr int kUnwatched = 4;   // frames in a row, while everything moves: a sketch costs time, too
  if (!kept.calm && ++kept.unwatched < kUnwatched) {
    kept.shown = 0;
    DrawTo(window);
    return true;
  }
  kept.unwatched = 0;
  BeginFrame();
  const std::vector<const Camera*> cameras = CamerasOfScreen();
  const std::span<const Camera*const> all(cameras), first = all.first(std::min<size_t>(all.size(), 1)), others = all.subspan(first.size());

  uint64_t world, over, backdrop, now, halos;
  bool hasBackdrop, movesBefore;
  {
    const gpu::Sketch sketch;
    sketch.Add(window.Width()), sketch.Add(window.Height());
    DrawCameras(first, window, Part::Still);
    world = sketch.Sum();
    DrawCameras(first, window, Part::Over);
    over = sketch.Sum();
    movesBefore = over != world || sketch.Halos() != 0;
    DrawTextures();
    DrawCameras(others, window);
    const uint64_t bare = sketch.Sum();
    DrawInterface(window, Share::Backdrop);
    backdrop = sketch.Sum();
    hasBackdrop = backdrop != bare && !seesModels;
    DrawInterface(window, Share::Rest);
    now = sketch.Sum();
    halos = sketch.Halos();
  }

  const bool sameWorld = std::exchange(kept.world, world) == world, sameBackdrop = std::exchange(kept.backdrop, backdrop) == backdrop;
  kept.calm = sameWorld || kept.shown == 0;   // the first sketch is compared with the next frame's
  if (std::exchange(kept.shown, now) == now && (kept.halos == halos || AreHalosFresh(kept.shownAt))) {
    EndFrame();
    return false;
  }
  kept.halos = halos;
  kept.shownAt = Time::Unscaled();
  DrawTextures();
  window.Clear(kBehindAll);
  const auto drawWorld = [&](gpu::Target& onto) {
    if (!sameWorld || first.empty() || first[0]->Clear() != CameraClear::Everything) return DrawCameras(first, onto);
    gpu::Target& models = Fit(kept.models, window, {.samples = 4, .depth = true});
    gpu::Target& picture = Fit(kept.worldPicture, window);
    if (std::exchange(kept.picture, world) != world) {
      DrawCameras(first, models, Part::Still);
      picture.ClearColours();
      Cover(picture, models.Shown());
      kept.over = 0;
    }
    Cover(onto, picture.Shown());
    if (!movesBefore) return;
    if (std::exchange(kept.over, over) != over || !AreHalosFresh(kept.overAt)) {
      kept.overAt = Time::Unscaled();
      models.ClearColours();
      DrawCameras(first, models, Part::Over);
    }
    Cover(onto, models.Shown());
  };
  if (sameBackdrop && hasBackdrop) {
    if (std::exchange(kept.backdropDrawn, backdrop) != backdrop) {
      gpu::Target& picture = Fit(kept.backdropPicture, window);
      picture.Clear(kBehindAll);
      drawWorld(picture);
      DrawCameras(others, picture);
      DrawInterface(picture, Share::Backdrop);
    }
    Cover(window, kept.backdropPicture->Shown());
    DrawInterface(window, Share::Rest);
  } else {
    drawWorld(window);
    DrawCameras(others, window);
    DrawInterface(window);
  }
  EndFrame();
  return true;
}

FrameDrawing::Costs FrameDrawing::LastCosts() { return costs; }
void FrameDrawing::SetQuality(int level) { quality = level; }

void FrameDrawing::ForgetWindow() { kept.shown = 0; }

void FrameDrawing::Forget() {
  kept = {};
  RenderTexture::ReleaseAll();
  ModelStage::Forget();
  modelPainter.reset();
  painter.reset();
}
