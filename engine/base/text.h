#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8. Numbers are written and read with a point, whatever the device's language.

std::string ToText(bool value);    // "True", "False"
std::string ToText(float value);   // the shortest form that reads back equal
std::string ToText(double value);
std::string ToText(int64_t value);
template <std::integral T>
requires(!std::same_as<T, bool> && !std::same_as<T, int64_t>) std::string ToText(T value) { return ToText(static_cast<int64_t>(value)); }
inline std::string ToText(std::string_view value) { return std::string(value); }
inline std::string ToText(const char* value) { return value; }

// By a pattern of "0" (always a digit), "#" (a digit if there is one), "." and "," (groups of three): "0.#####", "00", "#,##0".
// Half goes away from zero.
std::string ToText(double value, std::string_view pattern);

// Fills "{0}", "{1:00}" ... ; "{{" is a brace.
std::string FormatAll(std::string_view pattern, const std::vector<std::string>& texts, const std::vector<double>& numbers);
template <class... T>
std::string Format(std::string_view pattern, const T&... values) {
  constexpr auto number = []<class V>(const V& v) -> double {
    if constexpr (std::is_arithmetic_v<V>)
      return static_cast<double>(v);
    else
      return 0;
  };
  return FormatAll(pattern, {ToText(values)...}, {number(values)...});
}

// Reading allows a sign and blanks around; anything else, also a number out of range, gives none.
std::optional<int> ParseInt(std::string_view text);
std::optional<int64_t> ParseLong(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);
std::optional<double> ParseDouble(std::string_view text);
std::optional<float> ParseFloatAnyPoint(std::string_view text);   // "1.5", else "1,5"
std::optional<bool> ParseBool(std::string_view text);             // "true" and "false" in any letter case

std::string_view Trim(std::string_view text);
std::string_view Trim(std::string_view text, std::string_view characters);
std::string ToLower(std::string_view text);   // A to Z only
std::string ToUpper(std::string_view text);
bool EqualsIgnoringCase(std::string_view a, std::string_view b);
bool Contains(std::string_view text, std::string_view part);
std::vector<std::string> Split(std::string_view text, std::string_view separator);   // "" gives one empty text
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string ReplaceAll(std::string text, std::string_view from, std::string_view to);

// Length and cutting as other systems count: in UTF-16 units, never splitting a character.
int Utf16Length(std::string_view text);
std::string CutToUtf16(std::string_view text, int units);
std::vector<uint32_t> CodePoints(std::string_view text);   // a broken byte becomes U+FFFD
std::string FromCodePoint(uint32_t character);
std::string MendUtf8(std::string_view text);

std::string PercentEncode(std::string_view piece);   // one piece of a web address
bool IsIpAddress(std::string_view text);             // version 4 or 6

// The name among `known` that someone probably meant, as " (did you mean 'onClick'?)", or nothing.
std::string DidYouMean(std::string_view wrong, const std::vector<std::string>& known);

// 32-bit sums that stop at the limits instead of wrapping.
int AddSaturated(int a, int b);
int MultiplySaturated(int a, int b);
int RoundHalfToEven(double value);

// "4.2.1": two to four numbers. A missing part ranks below 0.
struct Version {
  int parts[4] = {-1, -1, -1, -1};

  static std::optional<Version> Parse(std::string_view text);
  auto operator<=>(const Version&) const = default;
};
