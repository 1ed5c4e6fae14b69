/*
 * Checks what shows the world: cameras and their shaking, particles, textures that cameras draw
 * into, and a heap of models that is drawn and tapped. Camera and particle tests compare numbers
 * after steps of simulated time and need no window. Tests that look at colours call Drawn, which
 * opens a hidden window when there is none and reads the drawn frame back.
 */
#include "bench/heap_view.h"
#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/camera_shaker.h"
#include "engine/render/frame_drawing.h"
#include "engine/render/gpu/screen.h"
#include "engine/render/highlight.h"
#include "engine/render/particles.h"
#include "engine/render/render_texture.h"
#include "engine/ui/graphics/image.h"
#include "tests/ui/ui_rig.h"

namespace {

// Counts how often an effect reports its end. The effect's template adds it by name to the
// particles' own node.
class EffectListener : public Component, public ParticlesHandler {
  COMPONENT(EffectListener, Component)

 public:
  void OnParticlesStopped() override { stopped++; }
  int stopped = 0;
};
DESCRIBE(EffectListener)

class WorldTest : public UiRig {
 public:
  Ref<Camera> MakeCamera(Vec3 at = {0, 2, -10}) {
    const Ref<Node> node = Node::Make("Camera");
    node->SetPosition(at);
    return node->Add<Camera>();
  }
  // This hides the Open of UiRig, so a test that wants a user interface has to say UiRig::Open.
  Ref<Particles> Open(const std::string& text) {
    WriteAsset("effect.xml", text);
    return Clone(Assets::Load<Node>("effect"))->Get<Particles>();
  }
  gpu::Bitmap Drawn(int width = 270, int height = 480) {
    std::string why;
    // The last 0 keeps a driver that was chosen outside. It must be set before the window opens,
    // because SDL reads it when its video part starts.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    if (!Window::Graphics() && !Window::Open({.visible = false}, why)) throw std::runtime_error(why);
    gpu::Target target(width, height, {.depth = true});
    FrameDrawing::DrawTo(target);
    return target.Read();
  }
};

}   // namespace

TEST_F(WorldTest, CamerasTurnPixelsIntoPlacesAndBack) {
  Screen::Set(1000, 2000);
  const Ref<Camera> camera = MakeCamera();
  EXPECT_NEAR(camera->WorldToScreen({0, 2, 0}).x, 500, 1e-2f);
  EXPECT_GT(camera->WorldToScreen({1, 3, 0}).x, 500) << "x goes right";
  EXPECT_GT(camera->WorldToScreen({1, 3, 0}).y, 1000) << "y goes up";
  // Turning about three axes at once would show a matrix and its inverse that don't match in their
  // order.
  camera->GetNode()->SetAngles({30, 20, 10});
  for (const bool orthographic : {false, true}) {
    camera->SetOrthographic(orthographic);
    const Vec3 place = {1, -2, 4}, back = camera->ScreenToWorld(camera->WorldToScreen(place));
    EXPECT_LT(Distance(place, back), 1e-3f);
    const Ray ray = camera->ScreenRay(camera->WorldToScreen(place).XY());
    // The cross product vanishes when the ray's line runs through the place.
    EXPECT_LT(Cross(place - ray.from, ray.direction).Length(), 1e-3f);
  }
}

TEST_F(WorldTest, AShakeEndsAndLeavesTheCameraWhereItWas) {
  const Ref<Camera> camera = MakeCamera();
  const Ref<CameraShaker> shaker = camera->GetNode()->Add<CameraShaker>();
  const Mat4 still = camera->Matrix();
  const Shared<CameraShake> shake = shaker->Shake();
  Run(0.2);
  EXPECT_TRUE(shake->IsActive());
  EXPECT_NE(camera->Matrix(), still);
  Run(0.5);
  EXPECT_FALSE(shake->IsActive());
  // Compared without tolerance: no remainder of the shake may stay in the matrix.
  EXPECT_EQ(camera->Matrix(), still);
}

TEST_F(WorldTest, ParticlesLiveAndEndWithoutAScreen) {
  // The upper layer gives 7 particles at once and 3 at 0.25 s, each living 0.4 s; the lower gives
  // 100 a second for 0.1 s, so 10, each living 1 s. At 0.3 s all 20 are there. At 0.9 s the upper
  // ones have gone, the last at 0.65 s, and at 1.4 s nothing is left.
  const Ref<Particles> effect = Open(R"(<Particles duration="0.5" life="0.4 0.4" bursts="0 7; 0.25 3" with="EffectListener">
    <Particles duration="0.1" life="1 1" rate="100"/></Particles>)");
  const Ref<EffectListener> listener = effect->Get<EffectListener>();
  Frames();
  EXPECT_GE(effect->Count(), 7);
  Run(0.3);
  EXPECT_EQ(effect->Count(), 20) << "all three bursts and both layers";
  effect->Pause();
  // Far longer than any life in the effect, so a clock that ran on during the pause would empty
  // it.
  Run(5);
  EXPECT_EQ(effect->Count(), 20);
  effect->Play();
  Run(0.6);
  EXPECT_EQ(effect->Count(), 10) << "the lower layer's live on";
  EXPECT_EQ(listener->stopped, 0);
  Run(0.5);
  EXPECT_EQ(listener->stopped, 1);
  EXPECT_FALSE(effect->IsAlive());

  effect->SetFirstBurst(5);
  effect->Play();
  Frames(2);
  effect->Stop();
  effect->Clear();
  Frames();
  EXPECT_EQ(listener->stopped, 2) << "each play is told";
}

TEST_F(WorldTest, ATextureShowsWhatItsCameraSees) {
  const Ref<Camera> camera = MakeCamera({0, 0, -10});
  camera->SetBackground(Colour::Hex(0xFF0000));
  const auto texture = New<RenderTexture>(64, 64);
  camera->SetTexture(texture);
  const Ref<Node> image = UiRig::Open(R"(<Image name="Shown"/>)")->Find("Shown");
  image->Get<Image>()->SetSprite(texture->Picture());
  EXPECT_EQ(texture->Picture()->Size(), Vec2(64, 64));
  // The second round finds the texture released and must get the same red from a new drawing.
  for (int round = 0; round < 2; round++) {
    EXPECT_EQ(Drawn().ColourAt(135, 240), Colour::Hex(0xFF0000));
    texture->Release();   // and is made anew
  }
  Frames();
}

// What moved for one frame and rests since, such as the toys at home: its buffers are gone by then.
TEST_F(WorldTest, ATextureAtRestKeepsItsPicture) {
  // The picture isn't needed; this call opens the window, and so the graphics that the texture
  // below draws with.
  Drawn();
  RenderTexture texture(64, 64);
  texture.Target().Clear(Colour::Hex(0xFF0000));
  texture.Finish(RenderTexture::Next::Unknown);
  const auto shown = texture.Picture()->Picture();
  // Nothing was drawn since the last Finish, so the same picture must stay instead of a new one.
  texture.Finish(RenderTexture::Next::Unknown);
  EXPECT_EQ(texture.Picture()->Picture(), shown);
}

TEST_F(WorldTest, AHeapIsDrawnInFewCallsAndTappedWhereItIsSeen) {
  const HeapView view;
  Heap heap(20, 3, HeapView::Models(20));
  while (!heap.Poured()) {
    heap.PourOne();
    Frames();
  }
  Run(3);
  const Shared<HighlightProfile> profile = New<HighlightProfile>();
  profile->glow = 12;
  const Ref<Highlight> highlight = heap.things[0]->Add<Highlight>();
  // The highlight has its profile but is still off, so the calls counted below are those of the
  // plain heap.
  highlight->SetProfile(profile);
  Shot("heap");
  // These are the costs of the frame that Shot has just drawn.
  EXPECT_LE(FrameDrawing::LastCosts().modelCalls + FrameDrawing::LastCosts().pictureCalls, 60);
  highlight->SetHighlighted(true);
  Shot("heap-highlight");

  const std::string id = heap.things[0]->Get<ModelRenderer>()->Model();
  TapModel(id);
  // The tap left the pointer where it touched, so a ray through that point must meet the same
  // model. Ids are compared, as several things may share a model.
  const Ray ray = view.camera->Get<Camera>()->ScreenRay(Input::PointerPosition());
  const auto hit = Physics::Raycast(ray.from, ray.direction, 100);
  ASSERT_TRUE(hit);
  EXPECT_EQ(hit->collider->GetNode()->Get<ModelRenderer>()->Model(), id);
}
