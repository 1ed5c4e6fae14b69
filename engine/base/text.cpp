/*
 * Turns values into text and text into values, and handles UTF-8 by bytes, code points and UTF-16
 * units. Floating-point writers go through std::to_chars and number readers through
 * std::from_chars, so the locale can't change the decimal point. FormatAll walks a pattern and
 * hands holes with a colon to ByPattern, which turns short forms into digit patterns for ToText.
 * The functions that read code points share CodePointAt, which steps over a broken byte alone, so
 * their loops move on through damaged input. Nothing here keeps state between calls.
 */
#include "engine/base/text.h"

#include <arpa/inet.h>

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/base/log.h"

namespace {

// Works in T itself and not in double, so that 0.1f comes out as "0.1" without the extra digits it
// would have after widening.
template <class T>
std::string Shortest(T value) {
  if (std::isnan(value)) return "NaN";
  if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
  // This takes negative zero as well, which compares equal to 0 and would otherwise be written
  // with its sign.
  if (value == 0) return "0";
  char buffer[64];
  const T size = std::abs(value);
  // Sizes from 0.00001 up to, but not including, 10 million (float) or 10^15 (double) are written
  // out; the rest take an exponent. So 9999999f stays "9999999" and 1e7f becomes "1E+07".
  const bool plain = size >= T(1e-5) && size < (sizeof(T) == 4 ? T(1e7) : T(1e15));
  const auto end = std::to_chars(buffer, buffer + sizeof buffer, value, plain ? std::chars_format::fixed : std::chars_format::scientific).ptr;
  std::string text(buffer, end);
  if (!plain) text[text.find('e')] = 'E';
  return text;
}

// std::from_chars neither skips blanks nor takes a plus, so both go first. It must then use up all
// the text: "12px" stops at the "p" and gives none, and so does an empty text.
template <class T>
std::optional<T> Parse(std::string_view text) {
  text = Trim(text);
  // With the plus gone, a minus behind it would still be read as a sign, so "+-5" is emptied here
  // and fails below.
  if (text.starts_with('+')) text.remove_prefix(1), text = text.starts_with('-') ? std::string_view() : text;
  T value{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size()) return {};
  return value;
}

size_t Distance(std::string_view a, std::string_view b) {   // letters to change, add or drop
  // One row of the edit table is enough: row[j] is the distance from the letters of `a` taken so
  // far to the first j letters of `b`. Before any are taken, that is j letters to add.
  std::vector<size_t> row(b.size() + 1);
  for (size_t j = 0; j <= b.size(); j++) row[j] = j;
  for (size_t i = 1; i <= a.size(); i++) {
    // `corner` holds the previous row's value one column to the left, which the loop is about to
    // overwrite.
    size_t corner = std::exchange(row[0], i);
    for (size_t j = 1; j <= b.size(); j++) {
      const size_t change = corner + (std::tolower(a[i - 1]) != std::tolower(b[j - 1]));
      corner = row[j];
      // The three ways to get here: change or keep a letter, drop one of `a`, or add one of `b`.
      // "onClik" to "onClick" ends at 1.
      row[j] = std::min({change, row[j] + 1, row[j - 1] + 1});
    }
  }
  return row.back();
}

// The character at `at` and its length in bytes; a broken byte stands alone.
std::pair<uint32_t, size_t> CodePointAt(std::string_view text, size_t at) {
  constexpr std::pair<uint32_t, size_t> kBroken = {0xFFFD, 1};
  const auto byte = [&](size_t i) { return static_cast<unsigned char>(text[at + i]); };
  const unsigned char first = byte(0);
  if (first < 0x80) return {first, 1};
  // The first byte tells the length. 0xC0 and 0xC1 could only begin overlong forms, and 0xF5 and
  // above would pass U+10FFFF, so they count as broken, like a stray continuation byte.
  const size_t length = first >= 0xF0 && first < 0xF5 ? 4 : first >= 0xE0 && first < 0xF0 ? 3 : first >= 0xC2 && first < 0xE0 ? 2 : 0;
  if (length == 0 || at + length > text.size()) return kBroken;
  // Keeps the payload bits of the first byte: five, four or three for lengths 2, 3 and 4. For C3
  // A9 that is 0xC3 & 0x1F = 3, and then 3 << 6 | 0x29 = 0xE9.
  uint32_t c = first & (0xFF >> (length + 1));
  for (size_t i = 1; i < length; i++) {
    if ((byte(i) & 0xC0) != 0x80) return kBroken;
    c = c << 6 | (byte(i) & 0x3F);
  }
  // The least code point that needs each length, indexed by length. A smaller one was written too
  // long: E0 80 80 decodes to 0, below 0x800. Surrogates are refused too, as they aren't
  // characters in UTF-8.
  static constexpr uint32_t kLeast[] = {0, 0, 0x80, 0x800, 0x10000};
  if (c < kLeast[length] || c > 0x10FFFF || (c >= 0xD800 && c < 0xE000)) return kBroken;
  return {c, length};
}

// "00" and the like, "D2" (whole, at least two digits), "F1" (one decimal).
std::string ByPattern(const std::string& text, double number, std::string_view how) {
  // The digits after the letter become zeros of a pattern: "D2" turns 7.9 into "07" by way of
  // "00", and "F1" uses "0.0". A pattern such as "00" may pass this test too, but its first
  // character is neither letter, so it falls through.
  if (const auto digits = how.empty() ? std::nullopt : ParseInt(how.substr(1)); digits && *digits >= 0 && *digits < 20) {
    const std::string zeros(static_cast<size_t>(*digits), '0');
    if (how[0] == 'D') return ToText(std::trunc(number), zeros.empty() ? "0" : zeros);
    if (how[0] == 'F') return ToText(number, zeros.empty() ? "0" : "0." + zeros);
  }
  if (how.find_first_not_of("0#.,") == std::string_view::npos) return ToText(number, how);
  Log::Error("'" + text + "' can't be written as '" + std::string(how) + "'");
  return text;
}

}   // namespace

std::string ToText(bool value) { return value ? "True" : "False"; }
std::string ToText(float value) { return Shortest(value); }
std::string ToText(double value) { return Shortest(value); }
std::string ToText(int64_t value) { return std::to_string(value); }

std::string ToText(double value, std::string_view pattern) {
  const size_t point = std::min(pattern.find('.'), pattern.size());
  const std::string_view whole = pattern.substr(0, point), fraction = pattern.substr(std::min(point + 1, pattern.size()));
  const auto count = [](std::string_view in, char c) { return static_cast<size_t>(std::count(in.begin(), in.end(), c)); };
  // For "0.0#", `least` is 1 whole digit, `most` is 2 decimals and `kept` is 1: decimals up to the
  // last "0" stay even when they are zero, and later ones are dropped if zero.
  const size_t least = count(whole, '0'), most = fraction.size(), kept = fraction.rfind('0') == std::string_view::npos ? 0 : fraction.rfind('0') + 1;

  const double scale = std::pow(10.0, static_cast<double>(most)), scaled = std::abs(value) * scale;
  const double near = std::nearbyint(scaled);   // 1.005 * 100 is a hair below its half: what people see counts
  // The tolerance grows with the number, as the rounding error does. The cap of 0.25 keeps it from
  // swallowing fractions far from a half when numbers are large.
  const double hair = std::min(0.25, 4 * std::numeric_limits<double>::epsilon() * std::max(1.0, scaled));
  // Ties are caught here because std::nearbyint would send them to the even neighbour: 0.125 by
  // "0.00" scales to 12.5 and gives 13, so "0.13". The work is done on the absolute value, so
  // -0.125 gives "-0.13".
  const double rounded = std::abs(scaled - std::trunc(scaled) - 0.5) < hair ? std::trunc(scaled) + 1 : near;
  char buffer[400];
  const auto end = std::to_chars(buffer, buffer + sizeof buffer, rounded / scale, std::chars_format::fixed, static_cast<int>(most)).ptr;
  std::string digits(buffer, end), decimals;
  if (const size_t dot = digits.find('.'); dot != std::string::npos) decimals = digits.substr(dot + 1), digits.resize(dot);
  while (decimals.size() > kept && decimals.back() == '0') decimals.pop_back();
  // Without a "0" before the point, a lone zero is left out: 0.5 by "#.##" is ".5", and 0 is an
  // empty text.
  if (digits == "0" && least == 0) digits.clear();
  if (digits.size() < least) digits.insert(0, least - digits.size(), '0');
  // Goes from the right, so that places still to come don't shift: 1234567 becomes "1234,567" and
  // then "1,234,567". Padding zeros are grouped too, which is why this follows the padding.
  if (Contains(whole, ","))
    for (size_t at = digits.size(); at > 3; at -= 3) digits.insert(at - 3, ",");
  // The sign depends on the rounded value, so -0.001 by "0.00" is "0.00" and not "-0.00".
  return (value < 0 && rounded != 0 ? "-" : "") + digits + (decimals.empty() ? "" : "." + decimals);
}

// `numbers` must be as long as `texts`, since one index, checked against `texts`, serves both.
// Format guarantees this by building both from the same values.
std::string FormatAll(std::string_view pattern, const std::vector<std::string>& texts, const std::vector<double>& numbers) {
  std::string out;
  for (size_t i = 0; i < pattern.size(); i++) {
    const char c = pattern[i];
    if ((c == '{' || c == '}') && i + 1 < pattern.size() && pattern[i + 1] == c) {
      out += c, i++;
      continue;
    }
    // A "{" that is never closed, and a single "}", are copied as they are.
    const size_t close = c == '{' ? pattern.find('}', i) : std::string_view::npos;
    if (close == std::string_view::npos) {
      out += c;
      continue;
    }
    const std::string_view hole = pattern.substr(i + 1, close - i - 1);
    const size_t colon = std::min(hole.find(':'), hole.size());
    const auto index = ParseInt(hole.substr(0, colon));
    // A hole without a usable index stays in the output with its braces, so a wrong pattern shows
    // up in the text instead of failing.
    if (!index || *index < 0 || static_cast<size_t>(*index) >= texts.size())
      out += pattern.substr(i, close - i + 1);
    else if (colon < hole.size())
      out += ByPattern(texts[static_cast<size_t>(*index)], numbers[static_cast<size_t>(*index)], hole.substr(colon + 1));
    else
      out += texts[static_cast<size_t>(*index)];
    // The loop's own step then moves past the closing brace.
    i = close;
  }
  return out;
}

std::optional<int> ParseInt(std::string_view text) { return Parse<int>(text); }
std::optional<int64_t> ParseLong(std::string_view text) { return Parse<int64_t>(text); }
std::optional<float> ParseFloat(std::string_view text) { return Parse<float>(text); }
std::optional<double> ParseDouble(std::string_view text) { return Parse<double>(text); }

// The text is tried unchanged first, so commas matter only when that fails. "1,5" gives 1.5, but
// "1,234.5" turns into "1.234.5" and gives none.
std::optional<float> ParseFloatAnyPoint(std::string_view text) {
  if (const auto value = ParseFloat(text)) return value;
  std::string comma(text);
  std::replace(comma.begin(), comma.end(), ',', '.');
  return ParseFloat(comma);
}

std::optional<bool> ParseBool(std::string_view text) {
  text = Trim(text);
  if (EqualsIgnoringCase(text, "true")) return true;
  if (EqualsIgnoringCase(text, "false")) return false;
  return {};
}

std::string_view Trim(std::string_view text) { return Trim(text, " \t\r\n\v\f"); }

// The result is a view into `text`, so the characters behind it must outlive it. A text made up of
// nothing but `characters` gives an empty view.
std::string_view Trim(std::string_view text, std::string_view characters) {
  const size_t first = text.find_first_not_of(characters);
  return first == std::string_view::npos ? std::string_view() : text.substr(first, text.find_last_not_of(characters) - first + 1);
}

// Bytes from 0x80 up are left alone, so UTF-8 sequences stay whole and the length doesn't change.
// EqualsIgnoringCase relies on that when it compares sizes first.
std::string ToLower(std::string_view text) {
  std::string out(text);
  for (char& c : out)
    if (c >= 'A' && c <= 'Z') c = static_cast<char>(c + 32);
  return out;
}

std::string ToUpper(std::string_view text) {
  std::string out(text);
  for (char& c : out)
    if (c >= 'a' && c <= 'z') c = static_cast<char>(c - 32);
  return out;
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) { return a.size() == b.size() && ToLower(a) == ToLower(b); }
bool Contains(std::string_view text, std::string_view part) { return text.find(part) != std::string_view::npos; }

std::vector<std::string> Split(std::string_view text, std::string_view separator) {
  std::vector<std::string> parts;
  // Each separator found ends one part, so "a//b" by "/" gives "a", "" and "b", and a separator at
  // the end gives a last empty part. An empty separator, which would be found at 0 forever, leaves
  // the text whole.
  for (size_t at; !separator.empty() && (at = text.find(separator)) != std::string_view::npos; text.remove_prefix(at + separator.size()))
    parts.emplace_back(text.substr(0, at));
  parts.emplace_back(text);
  return parts;
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
  std::string out;
  for (size_t i = 0; i < parts.size(); i++) out.append(i ? separator : "").append(parts[i]);
  return out;
}

std::string ReplaceAll(std::string text, std::string_view from, std::string_view to) {
  // Moving on by the length of `to` keeps the inserted text from being searched again, so
  // replacing "a" with "aa" comes to an end.
  for (size_t at = 0; !from.empty() && (at = text.find(from, at)) != std::string::npos; at += to.size()) text.replace(at, from.size(), to);
  return text;
}

std::vector<uint32_t> CodePoints(std::string_view text) {
  std::vector<uint32_t> out;
  // A code point takes at least one byte, so the byte count is enough room.
  out.reserve(text.size());
  for (size_t at = 0; at < text.size();) {
    const auto [c, length] = CodePointAt(text, at);
    out.push_back(c);
    at += length;
  }
  return out;
}

// Writes the form that CodePointAt reads: the first byte carries the length and the top bits, and
// `tail` gives six bits to each later byte. 0x20AC becomes E2 82 AC.
std::string FromCodePoint(uint32_t c) {
  const auto tail = [&](int shift) { return static_cast<char>(0x80 | (c >> shift & 0x3F)); };
  if (c < 0x80) return {static_cast<char>(c)};
  if (c < 0x800) return {static_cast<char>(0xC0 | c >> 6), tail(0)};
  if (c < 0x10000) return {static_cast<char>(0xE0 | c >> 12), tail(6), tail(0)};
  return {static_cast<char>(0xF0 | (c >> 18 & 7)), tail(12), tail(6), tail(0)};
}

std::string MendUtf8(std::string_view text) {
  // Plain ASCII can't be broken, so the common case skips decoding and encoding.
  if (std::all_of(text.begin(), text.end(), [](char c) { return static_cast<unsigned char>(c) < 0x80; })) return std::string(text);
  std::string out;
  for (const uint32_t c : CodePoints(text)) out += FromCodePoint(c);
  return out;
}

int Utf16Length(std::string_view text) {
  int units = 0;
  for (const uint32_t c : CodePoints(text)) units += c >= 0x10000 ? 2 : 1;
  return units;
}

// Stops before the character that would go over: with 2 units, "a" followed by a character above
// U+FFFF, which needs 2, gives just "a". Broken bytes cost one unit and are copied unchanged.
std::string CutToUtf16(std::string_view text, int units) {
  size_t at = 0;
  while (at < text.size()) {
    const auto [c, length] = CodePointAt(text, at);
    units -= c >= 0x10000 ? 2 : 1;
    if (units < 0) break;
    at += length;
  }
  return std::string(text.substr(0, at));
}

// Works on bytes, so a character outside ASCII gives several escapes: C3 A9 becomes "%C3%A9". "/"
// is escaped too, so encode the pieces of a path before joining them.
std::string PercentEncode(std::string_view piece) {
  std::string out;
  for (const char c : piece) {
    const auto byte = static_cast<unsigned char>(c);
    if (std::isalnum(byte) || Contains("-_.~", std::string_view(&c, 1)))
      out += c;
    else
      out += {'%', "0123456789ABCDEF"[byte >> 4], "0123456789ABCDEF"[byte & 15]};
  }
  return out;
}

bool IsIpAddress(std::string_view text) {
  std::array<unsigned char, 16> address;
  const std::string whole(text);
  // inet_pton reads up to the first zero byte. Comparing the lengths refuses a text that has an
  // address before such a byte and something else after it.
  return whole.size() == std::char_traits<char>::length(whole.c_str()) &&
         (inet_pton(AF_INET, whole.c_str(), address.data()) == 1 || inet_pton(AF_INET6, whole.c_str(), address.data()) == 1);
}

std::string DidYouMean(std::string_view wrong, const std::vector<std::string>& known) {
  const std::string* best = nullptr;
  // Up to a third of the letters may differ, but at least 2: a wrong name of 12 letters allows 4.
  // The 1 is added because a match must be strictly below `least`, which also lets the first of
  // equally near names win.
  size_t least = std::max<size_t>(2, wrong.size() / 3) + 1;
  for (const std::string& name : known)
    if (const size_t d = Distance(wrong, name); d < least) least = d, best = &name;
  return best ? " (did you mean '" + *best + "'?)" : "";
}

int AddSaturated(int a, int b) {
  const int64_t sum = int64_t(a) + b;
  return static_cast<int>(std::clamp<int64_t>(sum, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

int MultiplySaturated(int a, int b) {
  // The product of two 32-bit numbers fits in 64 bits, so nothing overflows before the clamp.
  const int64_t product = int64_t(a) * b;
  return static_cast<int>(std::clamp<int64_t>(product, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

int RoundHalfToEven(double value) {
  // NaN would pass through the clamp, and converting it to int is undefined. The clamp does the
  // same duty for numbers out of range.
  if (std::isnan(value)) return 0;
  return static_cast<int>(std::clamp<double>(std::nearbyint(value), std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

// Parts that aren't given keep their -1, so "4.2" becomes 4, 2, -1, -1 and sorts before "4.2.0".
// Empty or negative parts, as in "4..2", give none.
std::optional<Version> Version::Parse(std::string_view text) {
  const auto pieces = Split(Trim(text), ".");
  if (pieces.size() < 2 || pieces.size() > 4) return {};
  Version version;
  for (size_t i = 0; i < pieces.size(); i++) {
    const auto number = ParseInt(pieces[i]);
    if (!number || *number < 0) return {};
    version.parts[i] = *number;
  }
  return version;
}
