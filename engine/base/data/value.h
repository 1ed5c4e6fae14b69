#pragma once

#include <any>
#include <concepts>
#include <string>
#include <utility>
#include <variant>

#include "engine/base/date_time.h"
#include "engine/base/list.h"
#include "engine/base/ref.h"

class Value;
using ValueList = List<Value>;
using ValueMap = Map<std::string, Value>;

namespace detail {

template <class T, class... Kinds>
concept OneOf = (std::same_as<T, Kinds> || ...);

// What a Value has a kind of its own for; everything else travels in a box.
template <class T>
concept PlainValue = OneOf<T, bool, int, int64_t, float, double, std::string, DateTime, ValueList, ValueMap>;
template <class T>
concept MakesPlainValue = PlainValue<T> || OneOf<T, Value, std::nullptr_t, long long, std::string_view, const char*, char*>;

}   // namespace detail

// The one dynamic type: parameters of popups, JSON, documents, analytics.
// Its kind survives every journey, but whole numbers read as whole numbers whatever their width. None differs from an empty text.
// Lists and maps are shared, not copied. Anything else that can be copied (a record, a Shared, an Action, a Ref) fits in as it is.
class Value {
 public:
  Value() = default;
  Value(std::nullptr_t) {}
  Value(bool v) : data(v) {}
  Value(int v) : data(v) {}
  Value(int64_t v) : data(v) {}
  Value(long long v) : data(int64_t(v)) {}
  Value(float v) : data(v) {}
  Value(double v) : data(v) {}
  Value(const char* v) : data(std::string(v)) {}
  Value(std::string_view v) : data(std::string(v)) {}
  Value(std::string v) : data(std::move(v)) {}
  Value(DateTime v) : data(v) {}
  Value(ValueList v) : data(std::move(v)) {}
  Value(ValueMap v) : data(std::move(v)) {}
  template <class T>
  requires(!detail::MakesPlainValue<T> && std::copy_constructible<T>) Value(T object) : data(Boxed(std::move(object))) {}

  explicit operator bool() const { return !IsNone(); }   // whether there is a value at all, be it false or 0
  bool IsNone() const { return std::holds_alternative<std::monostate>(data); }

  template <class T>
  bool Is() const {
    if constexpr (detail::PlainValue<T>)
      return std::holds_alternative<T>(data);
    else
      return std::holds_alternative<std::any>(data) && Unboxed<T>().has_value();
  }

  // What it holds if it is exactly of this kind, else `otherwise`. Refs and Shareds also come out as any type their object has.
  template <class T>
  T Get(T otherwise = T()) const {
    if constexpr (detail::OneOf<T, int, int64_t>) {
      if (const int* narrow = std::get_if<int>(&data)) return *narrow;
      const int64_t* wide = std::get_if<int64_t>(&data);
      return wide && std::in_range<T>(*wide) ? static_cast<T>(*wide) : otherwise;
    } else if constexpr (detail::PlainValue<T>) {
      const T* found = std::get_if<T>(&data);
      return found ? *found : std::move(otherwise);
    } else {
      return Unboxed<T>().value_or(std::move(otherwise));
    }
  }

  bool IsNumber() const;
  double Number(double otherwise = 0) const;        // any of the four kinds of number
  int Whole(int otherwise = 0) const;               // the same without its fraction; what doesn't fit is none
  Value operator[](const std::string& key) const;   // none when this is no map or has no such key
  Value operator[](const char* key) const { return (*this)[std::string(key)]; }
  Value operator[](int index) const;

  std::string Text() const;              // as people read it: texts bare, "True", numbers, lists and maps as JSON
  const char* Kind() const;              // "none", "bool", "int", "long", "float", "double", "text", "date", "list", "map", "object"
  bool Same(const Value& other) const;   // equal kind and content, lists and maps entry by entry
  bool operator==(const Value& other) const { return Same(other); }

 private:
  template <class T>
  struct RefTo : std::false_type {};
  template <class T>
  struct RefTo<Ref<T>> : std::true_type {
    using To = T;
  };
  template <class T>
  struct SharedOf : std::false_type {};
  template <class T>
  struct SharedOf<Shared<T>> : std::true_type {
    using Of = T;
  };

  template <class T>
  static std::any Boxed(T object) {
    if constexpr (RefTo<T>::value)
      return Watch(dynamic_cast<const Object*>(object.TryGet()));
    else
      return std::any(std::move(object));
  }
  template <class T>
  std::optional<T> Unboxed() const {
    const std::any* box = std::get_if<std::any>(&data);
    if (!box) return {};
    if constexpr (RefTo<T>::value) {
      const Watch* watch = std::any_cast<Watch>(box);
      auto* object = watch ? dynamic_cast<typename RefTo<T>::To*>(watch->Get()) : nullptr;
      return object ? std::optional<T>(object) : std::nullopt;
    } else {
      const T* found = std::any_cast<T>(box);
      return found ? std::optional<T>(*found) : std::nullopt;
    }
  }

  std::variant<std::monostate, bool, int, int64_t, float, double, std::string, DateTime, ValueList, ValueMap, std::any> data;
};
