/*
 * Lets code that knows only a DataType and a void* read, write and copy fields of the C++ types
 * that have a DataFor. DataTypeOf passes each virtual call on to the static functions of
 * DataFor<T>, and finds out at compile time which of the optional ones exist. In the readers
 * written out here, text that doesn't fit goes to NotA, which doesn't return, while a Value that
 * doesn't fit leaves the field as it was.
 */
#pragma once

#include "engine/base/data/type_info.h"

// How values of each plain C++ type are read, written and copied. A new kind of field gets its own DataFor.

template <class T>
struct DataFor;   // Read(T&, text, context), Read(T&, Value), Write(const T&); Copy where = does not do

// Each void* must point at a T, as As casts it unchecked. One instance for each T, made at the
// first Get, serves all fields of that type.
template <class T>
class DataTypeOf final : public DataType {
 public:
  static const DataType& Get() {
    static const DataTypeOf type;
    return type;
  }
  void Read(void* to, const std::string& text, ReadContext* context) const override { DataFor<T>::Read(As(to), text, context); }
  void Read(void* to, const Value& json) const override {
    // A type without this function still compiles, and its field keeps its value.
    if constexpr (requires { DataFor<T>::Read(As(to), json); }) DataFor<T>::Read(As(to), json);
  }
  Value Write(const void* from) const override {
    if constexpr (requires { DataFor<T>::Write(*static_cast<const T*>(from)); })
      return DataFor<T>::Write(*static_cast<const T*>(from));
    else
      return {};
  }
  Value ReadValue(const std::string& text) const override {
    // There is no context here, so DataFor<T>::Read has to cope with null, and T has to convert to
    // Value.
    T value{};
    DataFor<T>::Read(value, text, nullptr);
    return value;
  }
  void Copy(void* to, const void* from, const CopyContext& context) const override {
    // The condition is not run; it only asks whether such a Copy compiles. Without one, plain
    // assignment does the work.
    if constexpr (requires { DataFor<T>::Copy(As(to), As(to), context); })
      DataFor<T>::Copy(As(to), *static_cast<const T*>(from), context);
    else
      As(to) = *static_cast<const T*>(from);
  }
  bool TakesElements() const override {
    return requires(T & t, const Element& e, ReadContext* c) { DataFor<T>::ReadElement(t, e, c); };
  }
  void Read(void* to, const Element& element, ReadContext* context) const override {
    if constexpr (requires { DataFor<T>::ReadElement(As(to), element, context); }) DataFor<T>::ReadElement(As(to), element, context);
  }
  void MakeRoom(void* to, size_t elements) const override {
    if constexpr (requires { DataFor<T>::MakeRoom(As(to), elements); }) DataFor<T>::MakeRoom(As(to), elements);
  }
  void SetReference(void* to, Object* object) const override {
    if constexpr (requires { DataFor<T>::SetReference(As(to), object); }) DataFor<T>::SetReference(As(to), object);
  }
  void SetPlaceholder(void* to, const Object& placeholder) const override {
    if constexpr (requires { DataFor<T>::SetPlaceholder(As(to), placeholder); }) DataFor<T>::SetPlaceholder(As(to), placeholder);
  }

 private:
  static T& As(void* data) { return *static_cast<T*>(data); }
};

namespace detail {

[[noreturn]] void NotA(std::string_view text, std::string_view wanted);
std::vector<float> ReadNumbers(const std::string& text, size_t least, size_t most);
std::vector<std::string> SplitEntries(const std::string& text);   // "" has none

template <class T>
T Required(std::optional<T> value, const std::string& text, const char* wanted) {
  if (!value) NotA(text, wanted);
  return *value;
}

}   // namespace detail

template <>
struct DataFor<bool> {
  static void Read(bool& to, const std::string& text, ReadContext*);
  static void Read(bool& to, const Value& v) { to = v.Is<bool>() ? v.Get<bool>() : v.IsNumber() ? v.Number() != 0 : to; }
  static Value Write(bool from) { return from; }
};

template <class T>
requires std::is_arithmetic_v<T>
struct DataFor<T> {
  // exact is used when given, since a double can't hold every int64_t. Otherwise the fraction is
  // cut off: 3.9 gives 3. The bound lies just below the largest int64_t, beyond which the cast is
  // undefined, and NaN fails the test as well. A result outside T gives none: 300 for a uint8_t.
  static std::optional<T> Whole(double number, std::optional<int64_t> exact) {
    if (!exact && std::abs(number) < 9e18) exact = static_cast<int64_t>(number);
    return exact && std::in_range<T>(*exact) ? std::optional(static_cast<T>(*exact)) : std::nullopt;
  }
  // The 0 passed to Whole is not looked at, since exact is given. "300" for an int8_t is a whole
  // number but fails there, and so reaches NotA.
  static void Read(T& to, const std::string& text, ReadContext*) {
    if constexpr (std::is_floating_point_v<T>)
      to = static_cast<T>(detail::Required(ParseDouble(text), text, "a number"));
    else
      to = detail::Required(Whole(0, detail::Required(ParseLong(text), text, "a whole number")), text, "a number of this size");
  }
  static void Read(T& to, const Value& v) {   // one that does not fit changes nothing
    if constexpr (std::is_floating_point_v<T>) {
      if (v.IsNumber()) to = static_cast<T>(v.Number());
    } else if (v.IsNumber()) {
      to = Whole(v.Number(), v.Is<int64_t>() ? std::optional(v.Get<int64_t>()) : std::nullopt).value_or(to);
    }
  }
  static Value Write(T from) {
    if constexpr (std::is_floating_point_v<T>)
      return from;
    else
      return static_cast<std::conditional_t<(sizeof(T) > 4), int64_t, int>>(from);
  }
};

template <>
struct DataFor<std::string> {
  static void Read(std::string& to, const std::string& text, ReadContext*) { to = text; }
  static void Read(std::string& to, const Value& v) {
    if (v.IsNone())
      to.clear();
    else if (v.Is<std::string>() || v.IsNumber() || v.Is<bool>())
      to = v.Text();
  }
  static Value Write(const std::string& from) { return from; }
};

template <NamedEnum T>
struct DataFor<T> {
  static void Read(T& to, const std::string& text, ReadContext*) {
    const auto value = ParseEnum<T>(text);
    if (!value) detail::NotA(text, "one of " + Join(TableOfEnum(T()).Names(), ", "));
    to = *value;
  }
  // A number is taken without a look at the names, its fraction cut off; a name may be in upper or
  // lower case. Write gives the number, so what was written reads back the same.
  static void Read(T& to, const Value& v) {
    if (v.IsNumber())
      to = static_cast<T>(DataFor<int>::Whole(v.Number(), std::nullopt).value_or(static_cast<int>(to)));
    else if (v.Is<std::string>())
      to = ParseEnum<T>(v.Text(), LetterCase::Ignored).value_or(to);
  }
  static Value Write(T from) { return static_cast<int>(from); }
};

namespace detail {
// T has to be N floats side by side, as its memory is used as an array. Text replaces the whole
// vector: "1 2" makes a Vec3 of 1 2 0. A Value replaces only the parts it names: y = 5 turns 1 2 3
// into 1 5 3.
template <class T, size_t N, size_t Least>
struct DataOfFloats {   // Vec2, Vec3, Vec4: numbers with blanks between; fewer leave the rest at 0
  static void Read(T& to, const std::string& text, ReadContext*) {
    to = T();
    const auto numbers = ReadNumbers(text, Least, N);
    std::copy(numbers.begin(), numbers.end(), reinterpret_cast<float*>(&to));
  }
  static void Read(T& to, const Value& v) {
    static constexpr const char* kNames[] = {"x", "y", "z", "w"};
    for (size_t i = 0; i < N; i++)
      if (v[kNames[i]].IsNumber()) reinterpret_cast<float*>(&to)[i] = static_cast<float>(v[kNames[i]].Number());
  }
  static Value Write(const T& from) {
    static constexpr const char* kNames[] = {"x", "y", "z", "w"};
    ValueMap map;
    for (size_t i = 0; i < N; i++) map.Set(kNames[i], reinterpret_cast<const float*>(&from)[i]);
    return map;
  }
};
}   // namespace detail
// The two numbers are the most and the least that a text may hold: a Vec3 takes 2 or 3, the others
// need all of theirs.
template <>
struct DataFor<Vec2> : detail::DataOfFloats<Vec2, 2, 2> {};
template <>
struct DataFor<Vec3> : detail::DataOfFloats<Vec3, 3, 2> {};
template <>
struct DataFor<Vec4> : detail::DataOfFloats<Vec4, 4, 4> {};

// Only text is read: through DataTypeOf a JSON value leaves a Quat alone, and writing one gives an
// empty Value.
template <>
struct DataFor<Quat> {   // three angles
  static void Read(Quat& to, const std::string& text, ReadContext* context);
};

template <>
struct DataFor<Colour> {   // "#RRGGBB" or "#RRGGBBAA"
  static void Read(Colour& to, const std::string& text, ReadContext*);
  static void Read(Colour& to, const Value& v);
  static Value Write(const Colour& from);
};
std::optional<Colour> ParseColour(std::string_view text);

template <>
struct DataFor<DateTime> {
  static void Read(DateTime& to, const std::string& text, ReadContext*);
  static void Read(DateTime& to, const Value& v);
  static Value Write(DateTime from) { return from; }
};

template <>
struct DataFor<Value> {
  // The text is kept as text and not parsed: "12" does not become a number.
  static void Read(Value& to, const std::string& text, ReadContext*) { to = text; }
  static void Read(Value& to, const Value& v) { to = v; }
  static Value Write(const Value& from) { return from; }
};
