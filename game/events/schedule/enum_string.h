#pragma once

#include "engine/base/base.h"

namespace KVTGameEvent {

// The text that a member of an enumeration has in data. An enumeration that has such texts specialises this:
//   template <> struct StringValueAttribute<Fruit> { static constexpr std::pair<Fruit, const char*> kTexts[] = {{Fruit::Apple, "a"}}; };
template <class T>
struct StringValueAttribute;

struct EnumStringExtension {
  template <class T>
  static std::optional<std::string> GetStringValue(T value) {   // or none
    if constexpr (requires { StringValueAttribute<T>::kTexts; })
      for (const auto& [member, text] : StringValueAttribute<T>::kTexts)
        if (member == value) return text;
    return {};
  }
};

// A member of an enumeration, kept as its text.
template <NamedEnum T>
struct EnumString {
  std::string StringValue;

  T EnumValue() const { return GetEnumValue(StringValue); }
  void SetEnumValue(T value) { StringValue = EnumStringExtension::GetStringValue(value).value_or(""); }
  static T GetEnumValue(const std::string& strValue) {
    for (const T member : ValuesOf<T>(EnumOrder::Numeric))
      if (EnumStringExtension::GetStringValue(member) == strValue) return member;
    return T();
  }
};

}   // namespace KVTGameEvent
