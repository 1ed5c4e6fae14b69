#pragma once

#include "engine/base/data/data_for_containers.h"

// A value that may be absent: an empty text, null in JSON. For the .cpp file that describes a record with one.
template <class T>
struct DataFor<std::optional<T>> {
  static void Read(std::optional<T>& to, const std::string& text, ReadContext* context) {
    if (text.empty()) return to.reset();
    DataFor<T>::Read(to.emplace(), text, context);
  }
  static void Read(std::optional<T>& to, const Value& v) {
    if (v.IsNone()) return to.reset();
    T value = to.value_or(T());
    DataTypeOf<T>::Get().Read(&value, v);
    to = std::move(value);
  }
  static Value Write(const std::optional<T>& from) { return from ? DataTypeOf<T>::Get().Write(&*from) : Value(); }
};
