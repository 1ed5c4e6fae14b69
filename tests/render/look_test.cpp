/*
 * Renders whole frames of a small scene or page into a target and measures colours in the result,
 * to check how materials, highlights, textures and signs look. Draw renders and keeps the picture,
 * and At reads from the latest one, so values to be compared across drawings must be taken before
 * the next Draw. The last test needs no window: it cuts, scales and encodes sprites in memory.
 */
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/camera.h"
#include "engine/render/frame_drawing.h"
#include "engine/render/gpu/screen.h"
#include "engine/render/highlight.h"
#include "engine/render/model_renderer.h"
#include "engine/render/sun.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/raw_image.h"
#include "engine/ui/graphics/sprite_round.h"
#include "tests/ui/ui_rig.h"

namespace {

// What materials and highlights do to the pixels of a small screen.
class LookTest : public UiRig {
 public:
  void SetUp() override {
    UiRig::SetUp();
    // The pixel positions in the tests below depend on this size; the test of the signs sets a
    // larger one for itself.
    Screen::Set(270, 480);
    std::string why;
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    // The window is opened just once and shared by later tests; where none can be opened the test
    // is skipped.
    if (!Window::Graphics() && !Window::Open({.visible = false}, why)) GTEST_SKIP() << why;
  }
  void Draw(const std::string& name) {
    gpu::Target target(Screen::Width(), Screen::Height(), {.samples = 4, .depth = true});
    FrameDrawing::DrawTo(target);
    picture = target.Read();
    std::filesystem::create_directories("build/shots");
    EXPECT_TRUE(gpu::SavePng(picture, "build/shots/" + name + ".png"));
  }
  // Takes positions that count upwards, like those from WorldToScreen, and turns them into rows
  // that count from the top.
  Colour At(Vec2 pixel) const { return picture.ColourAt(static_cast<int>(pixel.x), picture.height - 1 - static_cast<int>(pixel.y)); }
  // The spread between the strongest and the weakest channel: 0 for any grey, 1 for pure red.
  static float Colourful(Colour c) { return std::max({c.r, c.g, c.b}) - std::min({c.r, c.g, c.b}); }

  gpu::Bitmap picture;
};

}   // namespace

TEST_F(LookTest, ModelsFollowTheirMaterialAndHighlight) {
  const Ref<Camera> camera = Node::Make("Camera")->Add<Camera>();
  camera->GetNode()->SetPose({0, 10, 0}, Quat::Euler({90, 0, 0}));
  camera->SetOrthographic(true);
  camera->SetOrthographicSize(4);
  const Ref<Node> sun = Node::Make("Sun"), floor = Node::Make("Floor");
  sun->Add<Sun>();
  sun->SetTurn(Quat::Look({0.55f, -0.62f, -0.56f}));
  floor->Add<ShadowFloor>();
  std::vector<Ref<ModelRenderer>> apples;
  for (const float z : {2.5f, 0.0f, -2.5f}) {
    apples.push_back(Node::Make("Apple")->Add<ModelRenderer>());
    apples.back()->SetModel("apple");
    apples.back()->GetNode()->SetPosition({0, 0.6f, z});
  }
  // The pixel that lies the given number of world units to the right of an apple's centre;
  // negative values go left.
  const auto side = [&](size_t apple, float right) { return At(camera->WorldToScreen(apples[apple]->GetNode()->Position() + Vec3(right, 0)).XY()); };

  const auto material = New<Material>();
  apples[0]->SetMaterial(material);
  // The copy must be taken before the amount is set below; taken later it would turn grey as well.
  apples[1]->SetMaterial(material->Copy());
  material->SetNumber("_EffectAmount", 1);
  // Copied before it is changed, so the glow of 120 stays out of the loaded asset.
  const auto profile = New<HighlightProfile>(*Assets::Load<HighlightProfile>("settings/highlight-hint"));
  profile->glow = 120;
  const Ref<Highlight> highlight = apples[2]->GetNode()->Add<Highlight>();
  highlight->SetProfile(profile);
  highlight->SetHighlighted(true);
  // Outline and glow start at zero: the first drawing gives the plain ground beside the apple,
  // against which the glow is measured.
  highlight->SetOutlineWidth(0);
  highlight->SetGlow(0);
  Draw("look-models");
  const int calls = FrameDrawing::LastCosts().modelCalls;
  EXPECT_LT(Colourful(side(0, 0.6f)), 0.05f);
  EXPECT_GT(Colourful(side(1, 0.6f)), 0.5f) << "its copy stays";
  const Colour dark = side(2, -1);
  highlight->SetGlow(1);
  Draw("look-models-glowing");
  EXPECT_GT(side(2, -1).r, dark.r + 0.1f);
  highlight->SetOutlineWidth(8);
  Draw("look-models-outlined");
  EXPECT_NEAR(side(2, 0.87f).g, profile->colour.g, 0.01f) << "also where the ground lies in shadow";

  const Ref<ModelRenderer> elsewhere = Node::Make("Duck")->Add<ModelRenderer>();
  elsewhere->SetModel("duck");
  elsewhere->GetNode()->SetPosition({50, 0, 0});
  // With the highlight off the count must return to that of the first drawing, so the duck far off
  // to the side is the sole thing that could add to it.
  highlight->SetHighlighted(false);
  Draw("look-models");
  EXPECT_EQ(FrameDrawing::LastCosts().modelCalls, calls) << "what no camera sees costs nothing";
  elsewhere->GetNode()->SetPosition({1, 0, 1});
  Draw("look-models");
  EXPECT_EQ(FrameDrawing::LastCosts().modelCalls, calls + 2);
}

TEST_F(LookTest, ImagesThatShareAMaterialChangeTogether) {
  gpu::Bitmap halves(200, 1);
  // Red is channel 0, blue channel 2, and channel 3 is the alpha, without which nothing would
  // show.
  for (int x = 0; x < 200; x++)
    for (const int channel : {x < 100 ? 0 : 2, 3}) halves.At(x, 0)[channel] = 255;   // red beside blue
  const auto sprite = New<Sprite>(std::make_shared<gpu::Picture>("halves", halves));
  const auto material = New<Material>();
  const Ref<Node> canvas = UiRig::Open(R"(<RawImage name="Low" rect="center 0 -400 800 400"/><RawImage name="High" rect="center 0 400 800 400"/>)");
  for (const char* name : {"Low", "High"}) {
    canvas->Find(name)->Get<RawImage>()->SetTexture(sprite);
    canvas->Find(name)->Get<RawImage>()->SetMaterial(material);
  }
  Draw("look-images");
  // 1080 x 1920 page units shrink to a quarter here: the low image is centred at 240 - 100 = 140
  // and spans x from 35 to 235, so x = 50 falls into its red half.
  EXPECT_GT(At({50, 140}).r, 0.9f);
  EXPECT_GT(At({50, 340}).r, 0.9f);
  // Half of the picture is 100 pixels on the screen: x = 50 now shows blue and x = 220 red. One
  // change to the shared material has to move both images.
  material->SetTextureOffset({-0.5f, 0});
  Draw("look-images-moved");
  for (const float y : {140.0f, 340.0f}) {
    EXPECT_GT(At({50, y}).b, 0.9f) << "what left on one side comes in on the other";
    EXPECT_GT(At({220, y}).r, 0.9f);
  }
  material->SetNumber("_EffectAmount", 1);
  Draw("look-images-grey");
  EXPECT_LT(Colourful(At({50, 140})), 0.02f);
}

TEST_F(LookTest, SignsInTheWorldAreSharpNearAndFar) {
  const Ref<Camera> camera = Node::Make("Camera")->Add<Camera>();
  camera->GetNode()->SetPosition({0, 0, -30});
  Screen::Set(1080, 1920);
  // Two signs, on planes 1 and 100 away, must come out equally large and sharp. At this size one
  // page unit is one pixel, so they lie at 960 + 250 = 1210 and 960 - 250 = 710.
  for (const int distance : {1, 100}) {
    const std::string top = distance == 1 ? "250" : "-250";
    WriteAsset("sign.xml", "<Canvas space=\"Camera\" planeDistance=\"" + ToText(distance) +
                               "\"><Text text=\"SHARP\" style=\"violet\" size=\"200\" rect=\"center 0 " + top + " 1000 300\"/></Canvas>");
    OpenPage("sign");
  }
  Draw("look-signs");
  float difference = 0;
  // The mean difference in red over 600 columns through the middle of both signs.
  for (int x = 240; x < 840; x++) difference += std::abs(At({static_cast<float>(x), 1210}).r - At({static_cast<float>(x), 710}).r) / 600;
  EXPECT_LT(difference, 0.01f);
}

TEST(SpriteTest, DownloadedPicturesAreCutScaledAndStored) {
  gpu::Bitmap photo(40, 20);
  for (int y = 0; y < 20; y++)
    for (int x = 0; x < 40; x++)
      for (const int channel : {y < 10 ? 0 : 2, 3}) photo.At(x, y)[channel] = 255;   // red above blue
  const std::string file = Sprite(std::make_shared<gpu::Picture>("photo", photo)).Png();
  const Shared<Sprite> read = Sprite::FromBytes("photo", file);
  ASSERT_TRUE(read);
  EXPECT_EQ(read->Size(), Vec2(40, 20));
  // 128 columns are asked for and 40 exist, so the cut is trimmed. Its y starts at the bottom,
  // which is the blue half.
  const Shared<Sprite> corner = read->Cut({0, 0, 128, 10}, {0, 0});
  EXPECT_EQ(corner->Size(), Vec2(40, 10)) << "only what is there";
  EXPECT_EQ(corner->Pivot(), Vec2());
  EXPECT_EQ(corner->Picture()->Draw(40, 10).ColourAt(5, 0), Colour::Hex(0x0000FF)) << "y goes up";
  // Begins at x = 50, beyond the 40 columns there are, so nothing is left to return.
  EXPECT_FALSE(read->Cut({50, 0, 10, 10}));
  EXPECT_EQ(read->Scaled(128, 128)->Size(), Vec2(128, 128));
  const gpu::Bitmap round = Rounded(read)->Picture()->Draw(40, 20);
  // The corner has become transparent while the centre stays opaque.
  EXPECT_EQ(ToText(round.At(1, 1)[3]) + " " + ToText(round.At(20, 10)[3]), "0 255");
}
