/*
 * Reads, prints and compares what a Value's variant holds. A wrong kind, a missing key or a bad
 * index gives the fallback or none rather than an error. Lists and maps print through Json::Write
 * and compare entry by entry, which leads back into Same for nested values.
 */
#include "engine/base/data/value.h"

#include "engine/base/data/json.h"
#include "engine/base/text.h"

bool Value::IsNumber() const { return Is<int>() || Is<int64_t>() || Is<float>() || Is<double>(); }

double Value::Number(double otherwise) const {
  if (Is<int>()) return Get<int>();
  if (Is<int64_t>()) return double(Get<int64_t>());
  if (Is<float>()) return double(Get<float>());
  return Get<double>(otherwise);
}

int Value::Whole(int otherwise) const {
  const double number = Number(otherwise);
  // Tested before the cast, since casting a double beyond int's range is undefined. 2.9 gives 2,
  // 3e9 gives `otherwise`.
  return std::abs(number) < 2147483648.0 ? static_cast<int>(number) : otherwise;   // never so for what is no number
}

Value Value::operator[](const std::string& key) const {
  const ValueMap* map = std::get_if<ValueMap>(&data);
  return map && *map ? map->Get(key) : Value();
}

Value Value::operator[](int index) const {
  const ValueList* list = std::get_if<ValueList>(&data);
  return list && *list && index >= 0 && index < list->Count() ? (*list)[index] : Value();
}

std::string Value::Text() const {
  if (IsNone()) return "";
  if (const auto* text = std::get_if<std::string>(&data)) return *text;
  if (Is<bool>()) return ToText(Get<bool>());
  if (Is<DateTime>()) return Get<DateTime>().ToText();
  return Json::Write(*this);
}

const char* Value::Kind() const {
  // Indexed by the variant's alternative, so both must keep the same order.
  static constexpr const char* kNames[] = {"none", "bool", "int", "long", "float", "double", "text", "date", "list", "map", "object"};
  return kNames[data.index()];
}

bool Value::Same(const Value& other) const {
  // The kind counts too: an int 1 and an int64_t 1 are not the same.
  if (data.index() != other.data.index()) return false;
  if (const auto* list = std::get_if<ValueList>(&data)) {
    const auto& theirs = std::get<ValueList>(other.data);
    return *list == theirs || (*list && theirs && list->All() == theirs.All());
  }
  if (const auto* map = std::get_if<ValueMap>(&data)) {
    const auto& theirs = std::get<ValueMap>(other.data);
    // Walks both maps in step, so equal entries in a different order don't match.
    return *map == theirs || (*map && theirs && std::equal(map->begin(), map->end(), theirs.begin(), theirs.end(), [](const auto& a, const auto& b) {
      return a.key == b.key && a.value == b.value;
    }));
  }
  if (const auto* box = std::get_if<std::any>(&data)) {
    const auto& theirs = std::get<std::any>(other.data);
    // A std::any can't be compared, so only boxed Refs, kept as Watch, can be equal; other boxes
    // never are.
    const Watch *a = std::any_cast<Watch>(box), *b = std::any_cast<Watch>(&theirs);
    return a && b && *a == *b;
  }
  return std::visit(
      [&]<class T>(const T& mine) {
        // Already answered above; the branch is here because visit must compile for each
        // alternative.
        if constexpr (std::is_same_v<T, std::any> || std::is_same_v<T, ValueList> || std::is_same_v<T, ValueMap>)
          return false;
        else
          return mine == std::get<T>(other.data);
      },
      data);
}
