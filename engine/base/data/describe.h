#pragma once

#include "engine/base/data/describe_macros.h"

// A class names once what can be set from data. Templates, settings, JSON and cloning all read that line.
//
//   struct Prize {
//     std::string code;
//     int quantity = 1;
//     RECORD(Prize)
//   };
//   DESCRIBE(Prize, FIELDS(code, quantity))      in the .cpp
//
// After FIELDS may follow FIELDS_NOT_STORED (set by templates, cloned, but not part of JSON), FIELDS_ONLY_WRITTEN (left
// alone when JSON is read), FIELD_NAMED("default", default_), OPERATIONS(...) that events in data can call, and
// CHECK(Method), whose text, if any, is an error of the template that set the fields. Components may add
// NEEDS(Canvas, CanvasGroup): their node gets these first; and INTERFACE: their node has a rectangle.

// ---------------------------------------------------------------- JSON of records

// Compact, members in declared order. A missing member keeps its old value, unknown ones are ignored, enums are numbers.
template <Described T>
std::string ToJson(const T& record) {
  return Json::Write(WriteRecord(T::Description(), &record));
}
template <Described T>
[[nodiscard]] bool FromValue(const Value& json, T& record) {   // false, and nothing changes, when it is no JSON object
  if (!json.Is<ValueMap>()) return false;
  ReadRecord(T::Description(), &record, json.Get<ValueMap>());
  return true;
}
template <Described T>
[[nodiscard]] bool FromJson(std::string_view text, T& record) {
  return FromValue(Json::Parse(text), record);
}
