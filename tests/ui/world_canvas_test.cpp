/*
 * Places canvases in the world before a camera of its own and checks that they are touched where
 * they are seen and hidden by what stands in front of them. The fixture hands its camera to the
 * engine as the source of views, and OnScreen uses the same matrix to turn a point of the world
 * into a pixel. The last test paints models and then a canvas into one target and measures the
 * brightness of the result.
 */
#include <cstdlib>

#include "engine/device/screen.h"
#include "engine/render/gpu/model_painter.h"
#include "engine/render/gpu/painter.h"
#include "engine/render/model_renderer.h"
#include "engine/ui/interface_drawing.h"
#include "engine/ui/touches.h"
#include "tests/ui/ui_rig.h"

namespace {

// Lives outside the fixture because Views is a plain function without access to it. It has to be
// set before anyone asks for the views.
Static<Ref<Node>> camera;

std::vector<WorldView> Views() {
  const float aspect = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
  // Read from right to left: the inverse takes a point from the world to the camera, the
  // perspective from there to the screen.
  return {{*camera, Mat4::Perspective(40, aspect, 0.1f, 100) * (*camera)->World().Inverse()}};
}

class WorldCanvasTest : public UiRig {
 public:
  void SetUp() override {
    UiRig::SetUp();
    camera = Node::Make("Camera");
    (*camera)->SetPosition({0, 1.5f, -10});
    (*camera)->SetAngles({8, 0, 0});
    // Keeps the source that was there, for TearDown to put back.
    before = WorldView::SetSource(&Views);
  }
  void TearDown() override {
    WorldView::SetSource(before);
    UiRig::TearDown();
  }
  Ref<Node> OpenCanvas(const std::string& text) {
    WriteAsset("canvas.xml", text);
    return OpenPage("canvas");
  }
  static Vec2 OnScreen(Vec3 world) {
    // The matrix gives -1 to 1 across the screen, so 0 becomes the middle: (0 + 1) / 2 * 1080 =
    // 540.
    const Vec3 seen = Views()[0].matrix.Point(world);
    return {(seen.x + 1) / 2 * static_cast<float>(Screen::Width()), (seen.y + 1) / 2 * static_cast<float>(Screen::Height())};
  }

 private:
  WorldView::Source before = nullptr;   // the game's own
};

}   // namespace

TEST_F(WorldCanvasTest, AreTouchedWhereTheyAreSeen) {
  const Ref<Node> near = OpenCanvas(R"(<Canvas space="World" with="GraphicRaycaster"><Image name="Sign" rect="center 0 0 2 1"/></Canvas>)");
  const Ref<Node> far = OpenPage("canvas");
  near->SetPosition({0.5f, 0, 0});
  far->SetPosition({-0.5f, 0.6f, 3});
  far->SetAngles({0, 60, 0});
  EXPECT_EQ(Touches::At(OnScreen({0.5f, 0, 0})), near->Find("Sign"));
  // The sign is 2 by 1 and reaches 0.5 up from its middle, so 0.4 is still on it and 0.6 just
  // above, however the canvas is turned.
  EXPECT_EQ(Touches::At(OnScreen(far->ToWorld({-0.9f, 0.4f, 0}))), far->Find("Sign")) << "turned away";
  EXPECT_EQ(Touches::At(OnScreen(far->ToWorld({-0.9f, 0.6f, 0}))), nullptr);
  // The camera looks along z from -10, so one less in z is nearer to it.
  near->SetPosition(far->Position() - Vec3(0, 0, 1));
  EXPECT_EQ(Touches::At(OnScreen(far->Position())), near->Find("Sign")) << "the nearer one lies on top";
  (*camera)->SetAngles({0, 180, 0});
  // Points behind a camera can still be projected into the picture, so they have to be left out on
  // purpose.
  EXPECT_EQ(Touches::At({540, 960}), nullptr) << "behind the viewer";
  (*camera)->SetAngles({8, 0, 0});
  Open(R"(<Image name="Veil"/>)");
  EXPECT_EQ(Touches::At(OnScreen(far->Position()))->Name(), "Veil") << "the screen's own canvases lie over all";
}

TEST_F(WorldCanvasTest, ADarkImageCoversTheRearHalfOfAShelf) {
  const Ref<Node> back =
      OpenCanvas(R"(<Canvas space="Camera" planeDistance="1" with="GraphicRaycaster"><Image name="Dark" colour="#000000FA"/></Canvas>)");
  // The canvas is measured in the screen's units and scaled to fit the view at its distance.
  EXPECT_EQ(back->Size(), Vec2(1080, 1920));
  const Rect seen = Rect::Between(OnScreen(back->Corners()[0]), OnScreen(back->Corners()[2]));
  EXPECT_NEAR(seen.x, 0, 0.1f);
  EXPECT_NEAR(seen.height, 1920, 0.5f) << "it covers the screen";
  const Ref<Node> dark = back->Find("Dark");
  // Moved from 1 to about 10 units away, the image would look ten times smaller; the scale of 20
  // makes up for it. Its plane now cuts through the middle of the ring of ducks.
  dark->SetPosition({0, 0, 0});
  dark->SetLocalScale(Vec3::All(20));

  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  std::string why;
  const auto screen = gpu::Screen::Open({.visible = false}, why);
  if (!screen) GTEST_SKIP() << why;
  // The depth of the ducks stays in the target, so the image painted after them covers just what
  // lies behind it.
  gpu::Target target(540, 960, {.samples = 4, .depth = true});
  const ModelFile& models = ModelRenderer::Models();
  gpu::ModelPainter heap(models);
  gpu::Painter painter(InterfaceDrawing::Fonts());
  const WorldView view = Views()[0];
  target.Clear(Colour::Hex(0x8CCBF3));
  heap.Begin({});
  for (int i = 0; i < 8; i++) {
    // Eight ducks stand 45 degrees apart. The additional 22.5 keeps them clear of the image's
    // plane, four in front and four behind.
    const Quat turn = Quat::Euler({0, static_cast<float>(i) * 45 + 22.5f, 0});
    heap.Add(models.Find("duck"), Mat4::Place(turn * Vec3(0, 0, -2.2f), turn, {1, 1, 1}));
  }
  heap.CastShadows();
  heap.Draw(target, view.matrix);
  painter.Begin(target, view.matrix);
  InterfaceDrawing::DrawWorld(painter, view, InterfaceDrawing::Part::Rest);
  painter.End();
  const gpu::Bitmap picture = target.Read();
  std::filesystem::create_directories("build/shots");
  EXPECT_TRUE(gpu::SavePng(picture, "build/shots/rear-half.png"));
  const auto brightness = [&](Vec3 world) {
    // The target has half the screen's size, so pixels are halved: 540,960 becomes 270,480. The
    // picture's rows count from the top, which turns the height around.
    const Vec2 at = OnScreen(world) / 2;
    const uint8_t* p = picture.At(static_cast<int>(at.x), picture.height - 1 - static_cast<int>(at.y));
    return p[0] + p[1] + p[2];
  };
  EXPECT_GT(brightness(Quat::Euler({0, 22.5f, 0}) * Vec3(0, 0, -2.2f)), 200);
  // This duck stands opposite the first, behind the image. With an alpha of 250 out of 255 hardly
  // any of it shows through, while three full channels would add up to 765.
  EXPECT_LT(brightness(Quat::Euler({0, 180 + 22.5f, 0}) * Vec3(0, 0, -2.2f)), 60);
}
