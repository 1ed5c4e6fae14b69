#pragma once

#include <algorithm>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/text.h"

// ENUM(Season, Spring, Summer = 3, Autumn) defines `enum class Season` and knows its names.
// Values are counted on from the last number given. `None_` is called "None" in data: C++ or a library takes some names.
#define ENUM(Name, ...)                                        \
  enum class Name : int { __VA_ARGS__ };                       \
  [[maybe_unused]] inline const EnumTable& TableOfEnum(Name) { \
    static const EnumTable table(#Name, #__VA_ARGS__);         \
    return table;                                              \
  }

class EnumTable {
 public:
  struct Entry {
    std::string name;
    int value;
  };

  EnumTable(const char* type, std::string_view list);
  const std::string& Type() const { return type; }
  const std::vector<Entry>& Entries() const { return entries; }   // as declared
  const std::string* NameOf(int value) const;
  std::optional<int> Find(std::string_view name, bool ignoringCase) const;
  std::vector<std::string> Names() const;

 private:
  std::string type;
  std::vector<Entry> entries;
};

template <class E>
concept NamedEnum = requires(E e) {
  { TableOfEnum(e) } -> std::same_as<const EnumTable&>;
};

enum class LetterCase { Matters, Ignored };

template <NamedEnum E>
std::string ToText(E value) {   // the name, or the number where it has none
  const std::string* name = TableOfEnum(E()).NameOf(static_cast<int>(value));
  return name ? *name : std::to_string(static_cast<int>(value));
}

template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view text, LetterCase letters = LetterCase::Matters) {   // a name or a number
  text = Trim(text);
  if (const auto value = TableOfEnum(E()).Find(text, letters == LetterCase::Ignored)) return static_cast<E>(*value);
  if (const auto number = ParseInt(text)) return static_cast<E>(*number);
  return {};
}

enum class EnumOrder { Declared, Numeric };

template <NamedEnum E>
std::vector<E> ValuesOf(EnumOrder order = EnumOrder::Declared) {
  std::vector<E> values;
  for (const auto& entry : TableOfEnum(E()).Entries()) values.push_back(static_cast<E>(entry.value));
  if (order == EnumOrder::Numeric) std::stable_sort(values.begin(), values.end());
  return values;
}

template <NamedEnum E>
bool IsNamed(E value) {
  return TableOfEnum(E()).NameOf(static_cast<int>(value)) != nullptr;
}
