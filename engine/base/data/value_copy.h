#pragma once

#include "engine/base/data/value.h"

// A copy that shares no list and no map with the original: for whoever keeps what he was given.
inline Value DeepCopy(const Value& value) {
  if (value.Is<ValueMap>() && value.Get<ValueMap>(nullptr)) {
    ValueMap copy;
    for (const auto& entry : value.Get<ValueMap>()) copy.Set(entry.key, DeepCopy(entry.value));
    return copy;
  }
  if (value.Is<ValueList>() && value.Get<ValueList>(nullptr)) {
    ValueList copy;
    for (const Value& entry : value.Get<ValueList>()) copy.Add(DeepCopy(entry));
    return copy;
  }
  return value;
}
inline ValueMap DeepCopy(const ValueMap& map) { return map ? DeepCopy(Value(map)).Get<ValueMap>() : map; }
