#pragma once

#include <istream>
#include <ostream>

#include "engine/base/base.h"
#include "game/analytics/iap_tracking.h"

namespace SocialServices {
using Quinberry::Tracking::IAPTracking;
using Quinberry::Tracking::UserIAP;
}   // namespace SocialServices

struct SerializableButton {
  explicit SerializableButton(std::string name) : Name(std::move(name)) {}
  std::string Name;
};

// Records between memory, files and the backend's maps.
struct ObjectSerialize {
  template <Described T>
  static void Serialize(const T& object, std::ostream& stream) {
    stream << ToJson(object);
  }
  template <Described T>
  static Shared<T> Deserialize(std::istream& stream) {   // a new record when the stream can't be read; throws when it holds something else
    const auto object = CreateInstance<T>();
    const std::string text{std::istreambuf_iterator<char>(stream), {}};
    if (stream.bad() || (text.empty() && stream.fail())) return object;
    if (!FromJson(text, *object)) throw std::invalid_argument("The stream holds no such record");
    return object;
  }
  template <class T>
  static Shared<T> CreateInstance() {
    return New<T>();
  }
  // Members that the record doesn't have, or has with another type, are skipped. Unix seconds become dates.
  template <Described T>
  static Shared<T> GetObjectFromDictionary(const ValueMap& map) {
    const auto object = CreateInstance<T>();
    const ValueMap dates = ToDictionary(*object);
    for (const auto& [name, value] : map) {
      const bool isTime = value.template Is<int64_t>() && dates.Get(name).template Is<DateTime>();
      (void)FromValue(ValueMap{{name, isTime ? Value(DateTime::FromUnix(value.template Get<int64_t>())) : value}}, *object);
    }
    return object;
  }
  template <Described T>
  static ValueMap ToDictionary(const T& object) {
    ValueMap map;
    for (const auto& [name, value] : WriteRecord(T::Description(), &object).template Get<ValueMap>())
      if (value) map.Set(name, value);
    return map;
  }
};

struct JSONCommon {
  template <class V>
  static ValueMap CreateNode(const Map<std::string, V>& entries) {
    ValueMap node;
    for (const auto& [name, value] : entries) node.Set(name, value);
    return node;
  }
};

struct ShareUtils {
  static Map<std::string, std::string> GetParametersFromUrl(const std::string& link);   // pieces without "=" are skipped
};
