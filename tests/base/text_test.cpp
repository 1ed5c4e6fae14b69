/*
 * Checks how numbers, versions, enums and foreign characters turn into text and back, together
 * with regular expressions and packed data. Most tests run good input through a function and then
 * a row of broken inputs, which must be refused and not read halfway.
 */
#include "engine/base/text.h"

#include <gtest/gtest.h>

#include "engine/base/codec.h"
#include "engine/base/data/enum.h"
#include "engine/base/regex.h"

// Sleepy follows Wild and becomes 6. The underscore at the end of None_ doesn't appear in its
// text.
ENUM(Mood, Calm, Wild = 5, Sleepy, None_ = -1)

TEST(TextTest, NumbersReadBackEqual) {
  EXPECT_EQ(ToText(0.1f), "0.1");
  EXPECT_EQ(ToText(0.1), "0.1");
  EXPECT_EQ(ToText(16777216.0f), "1.6777216E+07");
  EXPECT_EQ(ToText(true), "True");
  // The text has to carry enough digits to give exactly the same number again.
  for (const double d : {1.0 / 3, 1e300, -2.5e-9, 123456789.125}) EXPECT_EQ(ParseDouble(ToText(d)), d);
}

TEST(TextTest, PatternsFillInDigits) {
  // Halves round away from zero: 2.5 gives 3 and -2.5 gives -3. The 1.005 lies slightly below its
  // written value in binary and must still become 1.01. A negative number that rounds to zero
  // loses its sign.
  struct Case {
    double value;
    const char *pattern, *text;
  };
  for (const Case& c : std::initializer_list<Case>{{7, "00", "07"},
                                                   {1.005, "0.##", "1.01"},
                                                   {2.5, "0", "3"},
                                                   {-2.5, "0", "-3"},
                                                   {0.1234567, "0.#####", "0.12346"},
                                                   {3, "0.0", "3.0"},
                                                   {1234567, "#,##0", "1,234,567"},
                                                   {-0.001, "0.0", "0.0"},
                                                   {22845, "0.#####", "22845"},
                                                   {600000000, "#,##0", "600,000,000"},
                                                   {12, "000", "012"}})
    EXPECT_EQ(ToText(c.value, c.pattern), c.text) << c.value << " " << c.pattern;
  // Doubled braces become single ones, and a place without an argument stays as it is written.
  EXPECT_EQ(Format("{0:00}:{1:00} {2} {{x}} {9}", 3, 7, "a"), "03:07 a {x} {9}");
  // D2 fills up to two digits but never cuts, so 70 stays 70.
  EXPECT_EQ(Format("{0:D2}:{1:D2} after {2:F1}s", 3, 70, 30.25), "03:70 after 30.3s");
}

TEST(TextTest, ReadingNumbersIsStrict) {
  EXPECT_EQ(ParseInt(" +12 "), 12);
  EXPECT_EQ(ParseInt("-3"), -3);
  // The row of nines is a proper number, but too large for an int.
  for (const char* wrong : {"", "1.5", "12a", "+-3", "99999999999", "0x10"}) EXPECT_FALSE(ParseInt(wrong)) << wrong;
  EXPECT_EQ(ParseFloatAnyPoint("1,5"), 1.5f);
  EXPECT_EQ(ParseBool(" TRUE"), true);
  EXPECT_FALSE(ParseBool("1"));
}

TEST(TextTest, ForeignTextsAreCutBetweenCharacters) {
  const std::string text = "a\xC3\xA9\xF0\x9F\x98\x80z";   // a, e with accent, a face, z
  // Counted in UTF-16 units: one for the a, one for the accented e, two for the face and one for
  // the z.
  EXPECT_EQ(Utf16Length(text), 5);
  // The third unit would be the first half of the face, so the cut falls back to two units. With
  // four the face fits.
  EXPECT_EQ(CutToUtf16(text, 3), "a\xC3\xA9");
  EXPECT_EQ(CutToUtf16(text, 4), "a\xC3\xA9\xF0\x9F\x98\x80");
  // Both the stray byte and the character broken off at the end become the replacement sign
  // U+FFFD.
  EXPECT_EQ(MendUtf8("a\xFFz\xC3"), "a\xEF\xBF\xBDz\xEF\xBF\xBD");
}

TEST(TextTest, VersionsCompareByNumbers) {
  // A part that isn't given counts as less than a zero.
  EXPECT_LT(*Version::Parse("4.2"), *Version::Parse("4.2.0"));
  // As plain text "4.10" would come before "4.9.1"; as numbers 10 follows 9.
  EXPECT_LT(*Version::Parse("4.9.1"), *Version::Parse("4.10"));
  for (const char* wrong : {"4", "4.x", "1.2.3.4.5", "", "-1.2"}) EXPECT_FALSE(Version::Parse(wrong)) << wrong;
}

TEST(TextTest, EnumsKnowTheirNames) {
  EXPECT_EQ(ToText(Mood::Sleepy), "Sleepy");
  EXPECT_EQ(static_cast<int>(Mood::Sleepy), 6);
  EXPECT_EQ(ToText(Mood::None_), "None");
  EXPECT_EQ(ParseEnum<Mood>("Wild"), Mood::Wild);
  EXPECT_FALSE(ParseEnum<Mood>("wild"));
  EXPECT_EQ(ParseEnum<Mood>("wild", LetterCase::Ignored), Mood::Wild);
  EXPECT_EQ(ParseEnum<Mood>("5"), Mood::Wild);
  // It is declared last but has the lowest value, so this order puts it first.
  EXPECT_EQ(ValuesOf<Mood>(EnumOrder::Numeric).front(), Mood::None_);
}

TEST(TextTest, ClosingDollarTakesOneLineBreak) {
  // A dollar in brackets is an ordinary character, while the one at the end also matches before a
  // single closing line break.
  const Regex whole("^a[$]?b$");
  EXPECT_TRUE(whole.IsIn("ab\n"));
  EXPECT_TRUE(whole.IsIn("a$b"));
  EXPECT_FALSE(whole.IsIn("ab\n\n"));
  const auto match = Regex("(\\d+)-(x)?", LetterCase::Ignored).Find("no 12-X");
  ASSERT_TRUE(match);
  EXPECT_EQ(match->start, 3u);
  EXPECT_EQ(match->groups[1], "12");
  EXPECT_EQ(match->groups[2], "X");
  EXPECT_THROW(Regex("("), std::invalid_argument);
}

TEST(TextTest, PackedTextsComeBack) {
  const std::string text(5000, 'x');
  EXPECT_EQ(Gunzip(*FromBase64(ToBase64(Gzip(text)))), text);
  EXPECT_FALSE(Gunzip("no gzip"));
  // Data that breaks off is refused as a whole; the part already unpacked isn't returned.
  EXPECT_FALSE(Gunzip(Gzip(text).substr(0, 20)));
  // The limit of 100 bytes is below the 5,000 that come out.
  EXPECT_FALSE(Gunzip(Gzip(text), 100)) << "a small text may unpack to more than the memory holds";
  EXPECT_FALSE(FromBase64("a*b"));
  EXPECT_EQ(Sha256Hex("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}
