/*
 * Changes one remote value in the data folder's copy of the settings, or, without a copy, in the
 * shipped ones, so that the other values stay.
 */
#include "tests/rig/remote_values.h"

#include "engine/base/data/json.h"
#include "engine/device/files.h"
#include "engine/scene/assets.h"

void SetRemoteValue(const std::string& key, const Value& value) {
  constexpr const char* kFile = "remote_config.json";
  const auto own = Files::Read(kFile);
  const ValueMap values = Json::Parse(own ? *own : Assets::ReadFile("settings/remote_config", {".json"}).value()).Get<ValueMap>();
  values.Set(key, value);
  if (!Files::Write(kFile, Json::Write(values))) throw std::runtime_error("the data folder can't be written");
}
