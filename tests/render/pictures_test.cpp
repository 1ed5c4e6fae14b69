/*
 * Checks pictures from their bytes to their pixels: an SVG is drawn at a wished size, written as
 * PNG and read back, cut, scaled and found by name in a folder. Most tests share one small flag,
 * opaque red on its left half and half transparent blue on its right, so the expected numbers
 * follow from those two halves. The last test fills a page with boxes and holds each place against
 * the earlier ones.
 */
#include "engine/render/gpu/pictures.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/render/gpu/packer.h"

using namespace gpu;

namespace {

std::span<const uint8_t> BytesOf(std::string_view text) { return {reinterpret_cast<const uint8_t*>(text.data()), text.size()}; }

constexpr std::string_view kFlag =
    R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10" viewBox="0 0 20 10"><rect width="10" height="10" fill="#FF0000"/><rect x="10" width="10" height="10" fill="#0000FF" opacity=".5"/></svg>)";

}   // namespace

TEST(PicturesTest, AnSvgIsDrawnAtTheSizeAskedFor) {
  EXPECT_EQ(SizeOfPicture(BytesOf(kFlag)), (Vec2{20, 10}));
  for (const auto& [width, height] : {std::pair(20, 10), {40, 60}, {900, 800}}) {   // also stretched, and in bands
    const auto flag = ReadSvg(BytesOf(kFlag), width, height);
    ASSERT_TRUE(flag);
    ASSERT_EQ(std::pair(flag->width, flag->height), std::pair(width, height));
    for (const int y : {0, height / 2, height - 1}) {
      EXPECT_EQ(flag->ColourAt(width / 2 - 2, y), (Colour{1, 0, 0, 1})) << width << " " << y;
      // 255 times .5 is 127.5, so the tolerance leaves open which way a renderer rounds.
      EXPECT_NEAR(flag->At(width / 2 + 2, y)[2], 127, 2);   // multiplied by its alpha
      EXPECT_NEAR(flag->At(width / 2 + 2, y)[3], 127, 2);
    }
  }
}

TEST(PicturesTest, GradientsRunOverTheirShape) {
  constexpr std::string_view kShade = R"-(<svg xmlns="http://www.w3.org/2000/svg" width="100" height="10">
    <linearGradient id="g" x1="0" y1="0" x2="1" y2="0"><stop offset="0" stop-color="#000000"/><stop offset="1" stop-color="#FFFFFF"/></linearGradient>
    <rect width="100" height="10" fill="url(#g)"/></svg>)-";
  const auto picture = ReadSvg(BytesOf(kShade), 100, 10);
  ASSERT_TRUE(picture);
  // The ramp from black to white spans 100 pixels, so x = 50 must be about 0.5. The tolerance
  // takes in the half pixel to the sample's middle and the rounding to bytes.
  for (const int x : {10, 50, 90}) EXPECT_NEAR(picture->ColourAt(x, 5).r, x / 100.0f, 0.03f) << x;
}

TEST(PicturesTest, PngKeepsColoursAndAlpha) {
  const Bitmap flag = *ReadSvg(BytesOf(kFlag), 20, 10);
  const Bytes png = WritePng(flag);
  EXPECT_EQ(SizeOfPicture(png), (Vec2{20, 10}));
  const auto again = ReadBitmap(png);
  ASSERT_TRUE(again);
  // PNG stores colours that aren't multiplied by alpha, so the blue half is divided and multiplied
  // again on its way and may come back one step off.
  for (size_t i = 0; i < flag.pixels.size(); i++) ASSERT_NEAR(again->pixels[i], flag.pixels[i], 1);
}

TEST(PicturesTest, BytesFromOutsideMayBeAnything) {
  Bytes png = WritePng(*ReadSvg(BytesOf(kFlag), 20, 10));
  // The lengths end at nothing, within the signature, right after width and height, and within the
  // header's checksum.
  for (size_t length : {size_t{0}, size_t{5}, size_t{24}, size_t{30}}) EXPECT_FALSE(ReadBitmap(std::span(png).subspan(0, length)));
  // Byte 16 is the highest of the width's four, so 20 becomes 0x7F000014, or 2130706452.
  png[16] = 0x7F;   // says it is two thousand million pixels wide
  EXPECT_FALSE(ReadBitmap(png));
  EXPECT_FALSE(ReadBitmap(BytesOf("<svg")));
  EXPECT_EQ(Pictures::FromBytes("photo", BytesOf("no picture")), nullptr);
}

TEST(PicturesTest, CutsStayInsideAndSmallerOnesKeepTheirMean) {
  const Bitmap flag = *ReadSvg(BytesOf(kFlag), 20, 10);
  // Across, -5 to 5 leaves 0 to 5; upwards, 5 to 55 leaves 5 to 10.
  const Bitmap part = flag.Cut(-5, 5, 10, 50);
  EXPECT_EQ(std::pair(part.width, part.height), std::pair(5, 5));
  EXPECT_EQ(flag.Cut(30, 30, 5, 5).width, 0);
  const Bitmap small = flag.Scaled(2, 1);
  EXPECT_GT(small.At(0, 0)[0], 200);
  // Half the pixels have alpha 255 and half about 127, which makes a mean of 191.
  EXPECT_NEAR(flag.Scaled(1, 1).At(0, 0)[3], 191, 3);
}

TEST(PicturesTest, AFolderGivesNamesSizesAndBorders) {
  const auto folder = std::filesystem::path(testing::TempDir()) / "pictures_test";
  std::filesystem::create_directories(folder / "signs");
  std::ofstream(folder / "flag.svg") << kFlag;
  std::ofstream(folder / "signs/flag.svg") << kFlag;
  std::ofstream(folder / "slices.txt") << "flag 1 2 3 4\n";
  Pictures pictures;
  pictures.AddFolder(folder);
  const PictureRef flag = pictures.Find("flag");
  ASSERT_TRUE(flag);
  EXPECT_EQ(flag->Size(), (Vec2{20, 10}));
  EXPECT_EQ(flag->Border().right, 3);
  EXPECT_FALSE(pictures.Find("signs/flag")->Border().Any());
  EXPECT_EQ(pictures.Find("flag"), flag);
  EXPECT_EQ(pictures.Find("nix"), nullptr);
  std::ofstream(folder / "slices.txt") << "flag 1 2\n";
  EXPECT_THROW(pictures.AddFolder(folder), std::runtime_error);
  std::filesystem::remove_all(folder);
}

TEST(PackerTest, PlacesNeitherOverlapNorLeaveThePage) {
  Packer packer(200, 200);
  std::vector<Rect> taken;
  float area = 0;
  for (int i = 0; i < 400; i++) {
    // Widths run from 5 to 35 and repeat after 31 boxes, heights from 5 to 27 and repeat after 23,
    // so no two of the 400 boxes have the same pair.
    const int w = 5 + i * 7 % 31, h = 5 + i * 13 % 23;
    const auto place = packer.Add(w, h);
    // The boxes together have about three times the page's area, so a refusal is expected here;
    // the sum below shows that it doesn't come too early.
    if (!place) continue;
    const Rect rect = {static_cast<float>(place->x), static_cast<float>(place->y), static_cast<float>(w), static_cast<float>(h)};
    EXPECT_TRUE(rect.x >= 0 && rect.y >= 0 && rect.x + w <= 200 && rect.y + h <= 200);
    for (const Rect& other : taken) ASSERT_FALSE(rect.Overlaps(other));
    taken.push_back(rect);
    area += rect.width * rect.height;
  }
  EXPECT_GT(area, 200 * 200 * 0.85f);
  EXPECT_FALSE(packer.Add(201, 1));
}
