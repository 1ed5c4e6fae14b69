/*
 * Draws pictures, text, masks, layers and models onto an offscreen target and compares single
 * pixels with colours worked out by hand. Each test queues its drawing on a painter that SetUp has
 * already begun, ends it, and then reads pixels through At. Where the number of draw calls is
 * checked, batching is part of what is promised. Without a usable graphics device the tests are
 * skipped.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/render/gpu/model_painter.h"
#include "engine/render/gpu/painter.h"

using namespace gpu;

namespace {

// Draws onto a target of 100 x 100 pixels and looks at single ones, counted from the lower left corner.
class DrawingTest : public testing::Test {
 protected:
  void SetUp() override {
    // The final 0 keeps a driver that the environment has already chosen.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    std::string why;
    screen = Screen::Open({.visible = false}, why);
    // TearDown still runs after a skip; it then resets pointers that are null, which does nothing.
    if (!screen) GTEST_SKIP() << why;
    target = std::make_unique<Target>(100, 100, Target::Options{.depth = true});
    painter = std::make_unique<Painter>(fonts);
    target->Clear(Colour::Hex(0x000000));
    painter->Begin(*target, 1);
  }
  // The painter goes before the target it was begun on, and both go before the screen, which lives
  // until the fixture itself is destroyed.
  void TearDown() override {
    painter.reset();
    target.reset();
  }

  // The target is read once and kept in picture, so End must come before the first call, and
  // whatever is drawn later won't show. Rows of the bitmap count from the top: At(5, 5) reads row
  // 100 - 1 - 5 = 94.
  std::string At(int x, int y) {
    if (!picture.width) picture = target->Read();
    const uint8_t* p = picture.At(x, picture.height - 1 - y);
    char text[8];
    std::snprintf(text, sizeof text, "%02X%02X%02X", p[0], p[1], p[2]);
    return text;
  }
  static PictureRef Dot(Colour colour) { return Frame(colour, colour, 1, 0); }
  static PictureRef Frame(Colour edge, Colour middle, int size, float border) {
    Bitmap bitmap(size, size);
    for (int y = 0; y < size; y++)
      for (int x = 0; x < size; x++) {
        // The distance to the nearest side decides: with size 30 and border 10, pixels 10 to 19
        // are the middle. With border 0 every pixel is, which is why Dot gets a single pixel of
        // its colour.
        const bool inside = std::min({x, y, size - 1 - x, size - 1 - y}) >= static_cast<int>(border);
        const Colour c = inside ? middle : edge;
        // Colours are stored multiplied by their alpha, and the 0.5 below rounds: red at alpha 0.5
        // becomes 127.5 + 0.5 = 128.
        const float dot[] = {c.r * c.a, c.g * c.a, c.b * c.a, c.a};
        for (int k = 0; k < 4; k++) bitmap.At(x, y)[k] = static_cast<uint8_t>(dot[k] * 255 + 0.5f);
      }
    return std::make_shared<Picture>("frame", std::move(bitmap), Borders{border, border, border, border});
  }

  Fonts fonts;
  std::unique_ptr<Screen> screen;
  std::unique_ptr<Target> target;
  std::unique_ptr<Painter> painter;
  Bitmap picture;
};

const Colour kRed = Colour::Hex(0xFF0000), kGreen = Colour::Hex(0x00FF00), kBlue = Colour::Hex(0x0000FF);

}   // namespace

TEST_F(DrawingTest, SlicesKeepTheirBordersAndShrinkAlike) {
  const ImageShape sliced = {.mode = ImageShape::Mode::Sliced};
  const auto frame = Frame(kRed, kGreen, 30, 10);
  // The borders stay 10 wide at this size, so green covers x from 10 to 50 and y from 10 to 30;
  // (51, 12) is already in the right border.
  painter->Image(frame, {0, 0, 60, 40}, {}, sliced);
  painter->Image(frame, {70, 0, 10, 40}, {}, sliced);   // half as wide as its borders: they shrink to 5, above and below, too
  painter->End();
  EXPECT_EQ(At(9, 20), "FF0000");
  EXPECT_EQ(At(12, 20), "00FF00");
  EXPECT_EQ(At(46, 14), "00FF00");
  EXPECT_EQ(At(51, 12), "FF0000");
  EXPECT_EQ(At(61, 20), "000000");
  EXPECT_EQ(At(75, 2), "FF0000");
  EXPECT_EQ(At(72, 20), "FF0000");
  EXPECT_EQ(painter->DrawCalls(), 1);
}

TEST_F(DrawingTest, MorePicturesThanAPageHoldsStillTakeOneCall) {
  // The sum grows with i, so no two pictures share a colour, and even for i = 99 it fits into six
  // hex digits.
  const auto colour = [](int i) { return Colour::Hex(static_cast<unsigned>(i * 0x020301 + 0x101010)); };
  for (int i = 0; i < 100; i++) {
    // Cells of 10 x 10 fill the target row by row from below: picture 37 lies at (70, 30), and its
    // centre is read at (75, 35).
    const Rect place = {i % 10 * 10.0f, std::floor(i / 10.0f) * 10, 10, 10};
    painter->Image(Frame(colour(i), colour(i), 300, 1), place, {}, {.mode = ImageShape::Mode::Sliced});
  }
  painter->End();
  EXPECT_EQ(painter->DrawCalls(), 1);
  for (int i = 0; i < 100; i++) {
    char hex[8];
    std::snprintf(hex, sizeof hex, "%06X", static_cast<unsigned>(i * 0x020301 + 0x101010));
    EXPECT_EQ(At(i % 10 * 10 + 5, i / 10 * 10 + 5), hex);
  }
}

TEST_F(DrawingTest, PaintsMixAsTheySay) {
  const auto half = Dot(kRed.WithAlpha(0.5f)), red = Dot(kRed);
  painter->Image(half, {0, 0, 10, 10});
  painter->Image(red, {10, 0, 10, 10}, {.grey = 1});
  painter->Image(red, {20, 0, 10, 10}, {.colour = kBlue, .flat = 1});
  painter->Image(red, {30, 0, 10, 10});
  painter->Image(Dot(kGreen), {30, 0, 10, 10}, {.light = 1});
  painter->Image(red, {40, 0, 10, 10}, {.colour = {1, 1, 1, 0.5f}});
  painter->End();
  EXPECT_EQ(At(5, 5), "800000");
  // Pure red becomes 76 of 255, its usual share of about 0.3 in brightness, and not a third or the
  // full value.
  EXPECT_EQ(At(15, 5), "4C4C4C");
  // With flat the tint takes the place of the picture's own red.
  EXPECT_EQ(At(25, 5), "0000FF");
  // Light adds to what is there: green upon red gives yellow instead of covering it.
  EXPECT_EQ(At(35, 5), "FFFF00");
  EXPECT_EQ(At(45, 5), "800000");
}

TEST_F(DrawingTest, ClipsMasksAndHoles) {
  const auto white = Dot({});
  painter->PushClip({0, 0, 50, 50});
  // Clips nest by their overlap: together they leave x and y from 10 to 50. (5, 5) fails the inner
  // one and (51, 30) the outer one.
  painter->PushClip({10, 10, 90, 90});
  painter->Image(white, {0, 0, 100, 100}, {.colour = kRed});
  painter->PopClip();
  painter->PopClip();
  // A transparent rim of 5 pixels around an opaque middle, so a mask made from it tells its inside
  // from its outside.
  const auto window = Frame({0, 0, 0, 0}, {}, 20, 5);
  // Outside turns the mask into a hole. Sliced, the rim stays 5 wide, so green appears at (62, 80)
  // but not at (80, 80), in the middle.
  painter->PushMask(window, {60, 60, 40, 40}, {.mode = ImageShape::Mode::Sliced}, Painter::MaskKind::Outside);
  painter->Image(white, {60, 60, 40, 40}, {.colour = kGreen});
  painter->PopMask();
  // Without a kind the mask lets through what its opaque middle covers: blue reaches (20, 80), but
  // neither the rim at (2, 80) nor the rest of the target.
  painter->PushMask(window, {0, 60, 40, 40});
  painter->Image(white, {0, 0, 100, 100}, {.colour = kBlue});
  painter->PopMask();
  painter->End();
  EXPECT_EQ(At(5, 5), "000000");
  EXPECT_EQ(At(49, 49), "FF0000");
  EXPECT_EQ(At(51, 30), "000000");
  EXPECT_EQ(At(62, 80), "00FF00");
  EXPECT_EQ(At(80, 80), "000000");
  EXPECT_EQ(At(20, 80), "0000FF");
  EXPECT_EQ(At(2, 80), "000000");
}

TEST_F(DrawingTest, FillsGrowFromTheirSide) {
  const auto white = Dot({});
  // A quarter of 40 is 10: the first bar ends at x = 10, and the reversed one next to it starts at
  // x = 80.
  painter->Image(white, {0, 0, 40, 10}, {}, {.fill = ImageShape::Fill::Horizontal, .amount = 0.25f});
  painter->Image(white, {50, 0, 40, 10}, {}, {.fill = ImageShape::Fill::Horizontal, .amount = 0.25f, .reversed = true});
  // A radial fill starts at the top and runs clockwise, so a quarter is the upper right one, which
  // holds (30, 50).
  painter->Image(white, {0, 20, 40, 40}, {}, {.fill = ImageShape::Fill::Radial, .amount = 0.25f});
  // 0.6 of a turn is 216 degrees, here counter-clockwise from the right: the upper half and 36
  // degrees more. (52, 30) lies about 29 degrees past the left of the centre (70, 40), so it is
  // just inside.
  painter->Image(white, {50, 20, 40, 40}, {}, {.fill = ImageShape::Fill::Radial, .amount = 0.6f, .reversed = true, .start = 90});
  painter->End();
  EXPECT_EQ(At(8, 5) + At(12, 5), "FFFFFF000000");
  EXPECT_EQ(At(78, 5) + At(82, 5), "000000FFFFFF");
  EXPECT_EQ(At(30, 50) + At(30, 30) + At(10, 50), "FFFFFF000000000000");
  EXPECT_EQ(At(80, 50) + At(60, 50) + At(52, 30) + At(80, 30), "FFFFFFFFFFFFFFFFFF000000");
}

TEST_F(DrawingTest, TextHasItsEdgeAroundIt) {
  TextOptions options;
  options.style = {.size = 60, .edge = kBlue};
  const TextLayout text = LayText(fonts, "I", options, {0, 0, 100, 100});
  painter->Text(text);
  painter->End();
  EXPECT_EQ(At(50, 50), "FFFFFF");
  int blue = 0;
  // Just pure blue counts; pixels blended with the letter or the ground fall out, and the
  // tolerance of 2 allows for them.
  for (int x = 0; x < 100; x++) blue += At(x, 50) == "0000FF";
  EXPECT_NEAR(blue, 12, 2);   // 3 + 60 / 20 on either side
}

TEST_F(DrawingTest, ATargetCanBeShownLikeAPicture) {
  Target other(10, 10, {});
  other.Clear(kRed);
  Painter inner(fonts);
  inner.Begin(other, 1);
  // Green fills the upper half alone, so a target shown upside down would be noticed.
  inner.Image(Dot(kGreen), {0, 5, 10, 5});
  // The inner painter has to end before its target is shown. The outer one stays begun all the
  // while, so two painters must not disturb each other.
  inner.End();
  painter->Image(other.Shown(), {0, 0, 100, 100});
  painter->End();
  EXPECT_EQ(At(50, 80) + At(50, 20), "00FF00FF0000");
}

TEST_F(DrawingTest, ALayerFadesAsOnePicture) {
  painter->Image(Dot(kBlue), {0, 0, 100, 100});
  ASSERT_TRUE(painter->BeginLayer());
  painter->Image(Dot(kRed), {0, 0, 50, 100});
  painter->Image(Dot(kGreen), {25, 0, 50, 100});
  // The fade applies to the finished layer, where green already hides red. Fading each picture by
  // itself would leave about a quarter of the red at (40, 50).
  painter->EndLayer(0.5f);
  painter->End();
  EXPECT_EQ(At(10, 50), "80007F");
  EXPECT_EQ(At(40, 50), "00807F") << "the red below can't be seen through it";
  EXPECT_EQ(At(90, 50), "0000FF");
}

TEST_F(DrawingTest, ModelsAreLitHideEachOtherAndThrowShadows) {
  // Ends what SetUp began, since the models are drawn on the target by a painter of their own.
  painter->End();
  // A flat box of the game's own winding: Cross(b - a, c - a) points inwards.
  std::vector<ModelFile::Vertex> corners;
  std::vector<uint16_t> triangles;
  std::vector<ModelFile::ShadowVertex> shadowCorners;
  // Scales a coordinate to 16 bits; it must lie within kReach on either side of zero, or the cast
  // no longer fits.
  const auto whole = [](float v) { return static_cast<int16_t>(v / ModelFile::kReach * 32767); };
  for (int axis = 0; axis < 3; axis++)
    for (const float side : {-1.0f, 1.0f}) {
      const uint16_t first = static_cast<uint16_t>(corners.size());
      for (int i = 0; i < 4; i++) {
        float p[3];
        // One face per axis and side: i walks around its square as (-1, -1), (1, -1), (1, 1), (-1,
        // 1) on the two other axes.
        p[axis] = side, p[(axis + 1) % 3] = i == 1 || i == 2 ? 1.0f : -1.0f, p[(axis + 2) % 3] = i > 1 ? 1.0f : -1.0f;
        // Ten bits per axis in two's complement: 511 stands for 1, and 1024 - 511 = 513 for -1.
        const uint32_t normal = static_cast<uint32_t>(side > 0 ? 511 : 1024 - 511) << (axis * 10);
        corners.push_back({whole(p[0]), whole(p[1] * 0.2f), whole(p[2]), 255, 0, normal});
        shadowCorners.push_back({whole(p[0]), whole(p[1] * 0.2f), whole(p[2]), 0});
      }
      // The walk is counter-clockwise seen from the positive side, which points inwards on the
      // negative faces. For the others (6 - i) % 4 swaps corners 0 and 2 and so reverses the
      // order.
      for (const int i : {0, 1, 2, 0, 2, 3}) triangles.push_back(static_cast<uint16_t>(first + (side < 0 ? i : (6 - i) % 4)));
    }
  const std::vector<Vec3> hull = {{-1, -0.2f, -1}, {1, -0.2f, -1}, {0, 0.2f, 1}, {0, 0.2f, -1}};
  ModelFile::Shape shape;
  shape.low = {-1, -0.2f, -1}, shape.high = {1, 0.2f, 1}, shape.radius = 1.5f;
  shape.vertices = corners, shape.indices = triangles, shape.shadowVertices = shadowCorners, shape.shadowIndices = triangles, shape.hull = hull;
  const std::vector<ModelFile::Paint> red = {{255, 0, 0, 0}}, blue = {{0, 0, 255, 0}};
  const std::string path = testing::TempDir() + "drawing_test.bin";
  ModelFile::Write(path, {{"blue", 2, 0, blue}, {"red", 1, 0, red}}, {shape});
  const ModelFile file(path);

  // Seen from above; the sun stands to the left, so that shadows fall to the right.
  const Mat4 camera =
      Mat4::Ortho(-5, 5, -5, 5, 0, 20) * Mat4::Place({}, Quat::Euler({90, 0, 0}).Inverse(), {1, 1, 1}) * Mat4::Place({0, -10, 0}, {}, {1, 1, 1});
  // The white ground makes shadows measurable: black at half strength leaves about 128.
  target->Clear({});
  {
    ModelPainter models(file);
    models.Begin({.toSun = {-1, 1, 0}});
    models.Add(file.Find("red"), Mat4::Place({0, 2, 0}, {}, {1, 1, 1}));
    // This one casts nothing: its shadow would have reached (50, 80), which has to stay white.
    models.Add(file.Find("red"), Mat4::Place({-3, 2, 3}, {}, {1, 1, 1}), {.grey = 1, .casts = false});
    // Wider than the red box above it, so blue shows at x = 37, where 10 pixels make one unit: red
    // spans 40 to 60, blue 35 to 65.
    models.Add(file.Find("blue"), Mat4::Place({0, 1, 0}, {}, {1.5f, 1, 0.5f}));
    models.CastShadows();
    models.Draw(*target, camera);
    models.DrawShadowsOn(*target, camera, {}, {10, 10}, Colour::Hex(0x000000, 0.5f));
    EXPECT_EQ(models.DrawCalls(), 5);
  }
  const auto channels = [&](int x, int y) {
    const std::string hex = At(x, y);
    return std::array{std::stoi(hex.substr(0, 2), nullptr, 16), std::stoi(hex.substr(2, 2), nullptr, 16), std::stoi(hex.substr(4), nullptr, 16)};
  };
  EXPECT_GT(channels(50, 50)[0], 180);   // red lies on blue
  EXPECT_LT(channels(50, 50)[2], 100);
  EXPECT_GT(channels(37, 50)[2], 120);
  EXPECT_EQ(channels(20, 80)[0], channels(20, 80)[2]);
  // The shadows of both boxes overlap here, yet the ground is darkened just once.
  EXPECT_NEAR(channels(72, 50)[0], 128, 6);
  EXPECT_EQ(At(50, 80), "FFFFFF");
  EXPECT_EQ(At(30, 30), "FFFFFF");
}
