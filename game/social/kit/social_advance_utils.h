#pragma once

#include "engine/base/base.h"

// Reads what may be missing or something else in the maps that come from the cloud.
class SocialAdvanceUtils {
 public:
  template <class K>
  static std::string TryGetStringValue(const Map<K, Value>& data, const K& key) {
    return data && data.Has(key) ? data.Get(key).Text() : "";
  }
  static std::string TryGetStringValue(const ValueMap& data, const char* key) { return TryGetStringValue<std::string>(data, key); }
  template <class T>
  static T TryGetValue(const ValueMap& data, const std::string& key) {   // of exactly that type
    const Value found = data ? data.Get(key) : Value();
    return found.Is<T>() ? found.Get<T>() : T();
  }
  template <class K>
  static ValueMap TryParseDictionary(const Map<K, Value>& data) {   // with the texts of its keys
    const ValueMap texts;
    for (const auto& [key, value] : data) texts.Set(Value(key).Text(), value);
    return texts;
  }
};
