/*
 * Follows text from its tags to the places of its glyphs, without a window. ReadTags splits tagged
 * text into pieces that carry their style, LayText places glyphs within a rectangle, and
 * PreferredSize measures without one. Widths are compared with other measurements of the same
 * fonts rather than with fixed numbers. The fixture makes new fonts and options for each test,
 * which then changes the options between one layout and the next.
 */
#include "engine/render/gpu/text_layout.h"

#include <gtest/gtest.h>

#include "engine/base/text.h"

using namespace gpu;

namespace {

class TextLayoutTest : public testing::Test {
 protected:
  TextLayout Lay(std::string_view text, Rect in = {0, 0, 1000, 500}) const { return LayText(fonts, text, options, in); }

  // The characters of each line from the top, and where it starts.
  static std::vector<std::string> Lines(const TextLayout& layout) {
    std::vector<std::string> lines;
    float y = 1e9f;
    for (const auto& glyph : layout.glyphs) {
      // y grows upwards, so a pen that sinks by more than one unit has begun a new line. The huge
      // first y makes the first glyph open a line, without which back() would have nothing to
      // return. Spaces leave no glyph, which is why the tests expect "takethree".
      if (glyph.pen.y < y - 1) lines.emplace_back();
      y = glyph.pen.y;
      lines.back() += static_cast<char>(glyph.character);
    }
    return lines;
  }

  Fonts fonts;
  TextOptions options;
};

// Writes pieces as one line that a table can hold: text in brackets or a sprite in parentheses,
// then the size and the colour as RRGGBBAA. A font other than ExtraBold shows as "light", so Bold
// does too.
std::string Describe(const std::vector<TextPiece>& pieces) {
  std::string out;
  for (const TextPiece& piece : pieces) {
    const Colour c = piece.style.colour;
    char look[80];
    std::snprintf(look, sizeof look, "%s%.0f/%02X%02X%02X%02X", piece.style.font == "ExtraBold" ? "" : "light ", piece.style.size,
                  static_cast<int>(c.r * 255 + .5f), static_cast<int>(c.g * 255 + .5f), static_cast<int>(c.b * 255 + .5f),
                  static_cast<int>(c.a * 255 + .5f));
    out += out.empty() ? "" : " ";
    switch (piece.kind) {
      case TextPiece::Kind::Text: out += "[" + piece.text + "]" + look; break;
      case TextPiece::Kind::Sprite: out += "(" + piece.sprite->Name() + ")" + look + (piece.tinted ? " tinted" : ""); break;
      case TextPiece::Kind::Gap: out += "gap " + std::to_string(static_cast<int>(piece.gap)); break;
      case TextPiece::Kind::Break: out += "break"; break;
    }
    if (piece.raise != 0) out += " raised " + std::to_string(static_cast<int>(piece.raise));
  }
  return out;
}

}   // namespace

TEST(TextTagsTest, PiecesFollowTheTags) {
  const TextStyle style = {.size = 40};
  // The size 99 must not turn up in the results: a named style lends its font and colour, while
  // the text keeps its 40.
  const TextStyles styles = {{"Tutorial", {.font = "Bold", .size = 99, .colour = Colour::Hex(0xFFD61F)}}};
  const SpriteSet sprites = {{{"E", std::make_shared<Picture>("coin", Bitmap(1, 1))}, {"F", std::make_shared<Picture>("star", Bitmap(1, 1))}}};
  // A closing tag goes back to the value around it, so "c" in the second case is yellow again and
  // not white. Percentages build on the size in force: 40 to 20 to 10; "+4" adds to 40, and a bare
  // 12 replaces it. The short colour 0f08 doubles its digits to 00FF0088. Lengths in em count in
  // sizes, so -1em is -40 and -0.3em is -12. A tag left open holds until the end.
  const struct {
    const char *text, *pieces;
  } cases[] = {
      {"a<color=red>b</color>c", "[a]40/FFFFFFFF [b]40/FF0000FF [c]40/FFFFFFFF"},
      {"<color=#ffea00>a<color=#0f08>b</color>c", "[a]40/FFEA00FF [b]40/00FF0088 [c]40/FFEA00FF"},
      {"<size=50%>a<size=50%>b</size></size><size=+4>c</size><size=12>d", "[a]20/FFFFFFFF [b]10/FFFFFFFF [c]44/FFFFFFFF [d]12/FFFFFFFF"},
      {"a<alpha=#00>b", "[a]40/FFFFFFFF [b]40/FFFFFF00"},
      {"<style=\"Tutorial\">a</style>b", "[a]light 40/FFD61FFF [b]40/FFFFFFFF"},
      {"<style=Tutorial><b>a</b>b", "[a]40/FFD61FFF [b]light 40/FFD61FFF"},
      {"<sprite name=E><sprite name=\"F\"/><sprite index=0>", "(coin)40/FFFFFFFF (star)40/FFFFFFFF (coin)40/FFFFFFFF"},
      {"<sprite color=#00000000 name=\"E\">", "(coin)40/00000000 tinted"},
      {"a<space=-1em>b<br>c\nd", "[a]40/FFFFFFFF gap -40 [b]40/FFFFFFFF break [c]40/FFFFFFFF break [d]40/FFFFFFFF"},
      {"<voffset=-0.3em>a</voffset>b", "[a]40/FFFFFFFF raised -12 [b]40/FFFFFFFF"},
      // What is no tag, or names what is not there, is text.
      {"1 < 2 <3 <> </> <color=nix> <sprite name=X> <sprite index=-1> <size=nan> <style=\"No",
       "[1 < 2 <3 <> </> <color=nix> <sprite name=X> <sprite index=-1> <size=nan> <style=\"No]40/FFFFFFFF"},
      {"<color=\"red>a", "[<color=\"red>a]40/FFFFFFFF"},
  };
  for (const auto& c : cases) EXPECT_EQ(Describe(ReadTags(c.text, style, styles, sprites)), c.pieces) << c.text;
}

TEST_F(TextLayoutTest, MeasuresWithoutAScreen) {
  const float one = PreferredSize(fonts, "n", options).x;
  EXPECT_NEAR(PreferredSize(fonts, "nnnn", options).x, 4 * one, 0.5f);
  EXPECT_LT(PreferredSize(fonts, "Te", options).x, PreferredSize(fonts, "T", options).x + PreferredSize(fonts, "e", options).x - 4);   // kerning
  EXPECT_EQ(PreferredSize(fonts, "one\ntwo", options).y, 120);
  options.style.size = 30;
  EXPECT_NEAR(PreferredSize(fonts, "n", options).x, one / 2, 0.01f);
  // Empty text has no width but still the height of one line.
  EXPECT_EQ(PreferredSize(fonts, "", options), (Vec2{0, 30}));
}

TEST_F(TextLayoutTest, WrapsBetweenWordsAndBreaksWhatIsTooLong) {
  const float width = PreferredSize(fonts, "take three", options).x;
  // The two spaces at the break neither count towards the first line nor indent the second.
  EXPECT_EQ(Lines(Lay("take three  toys", {0, 0, width + 1, 500})), (std::vector<std::string>{"takethree", "toys"}));
  EXPECT_EQ(Lines(Lay("take three", {0, 0, width - 5, 500})), (std::vector<std::string>{"take", "three"}));
  const auto broken = Lay("nnnnnn", {0, 0, PreferredSize(fonts, "nnnn", options).x + 1, 500});
  EXPECT_EQ(Lines(broken), (std::vector<std::string>{"nnnn", "nn"}));
  // A line takes at least one character even where there is no room at all.
  EXPECT_EQ(Lay("n", {0, 0, 0, 0}).lines, 1);
  options.wrap = false;
  EXPECT_EQ(Lay("take three toys", {0, 0, 10, 10}).lines, 1);
}

TEST_F(TextLayoutTest, StandsWhereItIsAligned) {
  const Rect in = {100, 200, 400, 300};
  const float width = PreferredSize(fonts, "n", options).x;
  EXPECT_NEAR(Lay("n", in).glyphs[0].pen.x, 300 - width / 2, 0.01f);
  // The rectangle runs from 200 to 500, so its middle is 350; the pen stands on the baseline, half
  // a capital's height below that.
  EXPECT_NEAR(Lay("n", in).glyphs[0].pen.y, 350 - 60 * kCapitals / 2, 0.01f);   // capitals stand in the middle
  options.across = Across::Right, options.down = Down::Top;
  EXPECT_NEAR(Lay("n", in).glyphs[0].pen.x, 500 - width, 0.01f);
  EXPECT_NEAR(Lay("n\nn", in).glyphs[0].pen.y - Lay("n\nn", in).glyphs[1].pen.y, 60, 0.01f);
  options.down = Down::Bottom, options.lineSpacing = 1.5f;
  // At the bottom the last line stays where a single line would stand, so the wider spacing pushes
  // the first line up and adds nothing below.
  EXPECT_NEAR(Lay("n\nn", in).glyphs[1].pen.y, Lay("n", in).glyphs[0].pen.y, 0.01f);
}

TEST_F(TextLayoutTest, ShrinksUntilItFits) {
  // This lets the size sink from 60 to no less than 10.
  options.smallest = 10;
  const Rect in = {0, 0, 300, 70};
  const auto layout = Lay("A much longer title than there is room for", in);
  EXPECT_LT(layout.fontSize, 60);
  EXPECT_LE(layout.size.x, 300.5f);
  EXPECT_LE(layout.size.y, 70.5f);
  EXPECT_EQ(Lay("short", in).fontSize, 60);
  // The height has room for several lines, so breaking the word would fit too; one line shows that
  // shrinking goes first.
  const auto word = Lay("Unbreakableword", {0, 0, 200, 500});   // rather small than torn apart
  EXPECT_EQ(word.lines, 1);
  EXPECT_LE(word.size.x, 200.5f);
}

TEST_F(TextLayoutTest, TextsOfPlayersAreShownAsWritten) {
  options.plain = true;
  EXPECT_EQ(Lines(Lay("<size=900>x</size>")), (std::vector<std::string>{"<size=900>x</size>"}));
  // 0xFF never occurs in UTF-8, and 0xC3 begins a pair that the end cuts off. Either becomes one
  // replacement character, so three glyphs remain.
  const auto broken = Lay("a\xff\xc3");
  ASSERT_EQ(broken.glyphs.size(), 3u);
  EXPECT_EQ(broken.glyphs[1].character, 0xFFFDu);
  const auto mixed = Lay("a\xD0\xAF");   // a Cyrillic letter comes from the other typeface
  EXPECT_NE(mixed.glyphs[0].face, mixed.glyphs[1].face);
  EXPECT_NE(fonts.FaceWith(0, 0x4F60), fonts.FaceWith(0, 0x42F)) << "and what is Chinese, Japanese or Korean from a third";
  EXPECT_EQ(fonts.FaceWith(0, 0x4F60), fonts.FaceWith(0, 0xC548));
}

TEST_F(TextLayoutTest, MarksThatNobodySeesTakeNoPlace) {
  options.plain = true;
  const auto width = [&](std::string_view text) { return PreferredSize(fonts, text, options).x; };
  EXPECT_EQ(width("\u2068Anna\u2069 \u2068\u05E9\u05DC\u2069"), width("Anna \u05E9\u05DC")) << "as phones copy names";
  // \U takes exactly eight digits, so the last B is a letter of its own after the mark that ends
  // the flag's hidden letters.
  EXPECT_EQ(width("\U0001F3F4\U000E0067\U000E0062\U000E007FB"), width("\U0001F3F4B")) << "the letters within a flag";
  EXPECT_EQ(width("\u05E9\u05C1\u05B8\u05DC"), width("\u05E9\u05DC")) << "vowels stand below their letter";
}

TEST_F(TextLayoutTest, HebrewAndArabicAreReadFromTheRight) {
  // Glyphs of a line are stored in the order they are seen from the left, not in the order they
  // are read.
  const auto fromTheLeft = [&](std::string_view text) {
    std::string shown;
    for (const auto& glyph : Lay(text).glyphs) shown += FromCodePoint(glyph.character);
    return shown;
  };
  // The first letter is Latin, so the line runs from the left and the Hebrew part alone is turned
  // round. The colour tag inside that part must not split it, and 25 keeps the order of its
  // digits.
  EXPECT_EQ(fromTheLeft("<b>Hi</b> \u05D0<color=red>\u05D1 25</color>, you!"), "Hi25\u05D1\u05D0,you!");
  EXPECT_EQ(fromTheLeft("\u202EAnna joined"), "Annajoined") << "whatever a player has in his name";
  options.plain = true;
  // Here the first letter is Hebrew, so the whole line starts at the right and the closing "!"
  // lands at the far left. The brackets are mirrored and still enclose the number.
  EXPECT_EQ(fromTheLeft("\u05D0\u05D1 (25) you!"), "!you(25)\u05D1\u05D0");
  // The first letter takes its initial form and the second its final one; the third stands alone
  // after the space.
  EXPECT_EQ(fromTheLeft("\u0628\u0627 \u0628"), "\uFE8F\uFE8E\uFE91") << "Arabic letters join";
  // Lines are broken in reading order and turned round afterwards. Turned first, "you" would have
  // come into the upper line.
  const auto lines = Lay("\u05D0 \u05D1 you", {0, 0, PreferredSize(fonts, "\u05D0 \u05D1", options).x + 1, 500});
  EXPECT_EQ(lines.glyphs[0].character, 0x5D1u);
  EXPECT_EQ(lines.glyphs[2].character, 'y') << "the last word stands in the last line";
}

TEST_F(TextLayoutTest, AStyleMayNameAnotherTypeface) {
  const int other = fonts.Face("DejaVuSans");
  EXPECT_EQ(fonts.Face("DejaVuSans"), other);
  EXPECT_GT(fonts.Advance(other, 'W'), fonts.Advance(fonts.Face("Book"), 'W'));
  EXPECT_EQ(fonts.FaceWith(fonts.Face("Book"), 0x42F), fonts.FaceWith(fonts.Face("Light"), 0x42F)) << "the one behind stays";
  EXPECT_THROW(fonts.Face("Nonsense"), std::runtime_error);
}
