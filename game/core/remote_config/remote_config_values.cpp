#include "engine/base/data/json.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/remote_config/remote_config_keys.h"
#include "services/attribution_sdk/attribution_sdk.h"
#include "services/crashlytics/crashlytics.h"
#include "services/remote_config/remote_config.h"

// Reading single keys, and what is worked out from the texts.

namespace {

void ReportFailure(const std::string& key, const std::string& reason) {
  Service<Crashlytics>().Log("FRC_" + key + "_ERROR");
  Log::Error("Get Key " + key + " error. Please check data again" + (reason.empty() ? "" : ". Reason: " + reason));
}

// First as the number that the client makes of it, then as the trimmed text.
template <class T, class Read, class Parse>
bool ReadNumber(const std::string& key, T& result, Read read, Parse parse) {
  try {
    result = read();
    return true;
  } catch (const std::exception& e) {
    ReportFailure(key, e.what());
  }
  if (const auto number = parse(Trim(Service<RemoteConfig>().GetString(key)))) {
    result = *number;
    return true;
  }
  ReportFailure(key, "");
  return false;
}

// What the campaign's configuration says; none when it doesn't hold the key.
template <class T, class Number>
std::optional<T> OfCampaign(const std::string& key, T defaultValue, std::optional<Number> (AttributionSdk::*read)(const std::string&)) {
  if (!FirebaseRemoteConfigMgr::UseCcRemoteConfig() || !Service<AttributionSdk>().GetString(key)) return {};
  const std::optional<Number> number = (Service<AttributionSdk>().*read)(key);
  const double most = static_cast<double>(std::numeric_limits<T>::max());
  if (number && std::abs(static_cast<double>(*number)) <= most) return static_cast<T>(*number);
  Log::Error("Get Key " + key + " error, " + ToText(defaultValue) + " is used: it is no number of this kind");
  return defaultValue;
}

}   // namespace

ValueMap FirebaseRemoteConfigMgr::GetCampaign() {
  for (const auto& [name, part] : Registry<RemoteConfigPart>::All())
    if (const ValueMap campaign = part.GetCampaign ? part.GetCampaign() : nullptr) return campaign;
  return nullptr;
}

bool FirebaseRemoteConfigMgr::UseCcRemoteConfig() { return static_cast<bool>(GetCampaign()); }

std::string FirebaseRemoteConfigMgr::GetStringValue(const std::string& key) {
  const auto ofCampaign = UseCcRemoteConfig() ? Service<AttributionSdk>().GetString(key) : std::nullopt;
  return ofCampaign ? *ofCampaign : Service<RemoteConfig>().GetString(key);
}

bool FirebaseRemoteConfigMgr::GetBooleanValue(const std::string& key, bool otherwise) {
  const auto ofCampaign = UseCcRemoteConfig() ? Service<AttributionSdk>().GetBoolean(key) : std::nullopt;
  if (ofCampaign) return *ofCampaign;
  try {
    return Service<RemoteConfig>().GetBoolean(key);
  } catch (const std::invalid_argument& e) {   // a slip of the pen must not switch a feature off
    ReportFailure(key, e.what());
    return otherwise;
  }
}

int FirebaseRemoteConfigMgr::GetIntValue(const std::string& key, int defaultValue) {
  if (const auto ofCampaign = OfCampaign(key, defaultValue, &AttributionSdk::GetLong)) return *ofCampaign;
  int result = defaultValue;
  TryGetIntValue(key, defaultValue, result);
  return result;
}

float FirebaseRemoteConfigMgr::GetFloatValue(const std::string& key, float defaultValue) {
  if (const auto ofCampaign = OfCampaign(key, defaultValue, &AttributionSdk::GetDouble)) return *ofCampaign;
  float result = defaultValue;
  TryGetFloatValue(key, defaultValue, result);
  return result;
}

bool FirebaseRemoteConfigMgr::TryGetIntValue(const std::string& key, int defaultValue, int& result) {
  result = defaultValue;
  const auto read = [&] {
    const int64_t number = Service<RemoteConfig>().GetLong(key);
    if (!std::in_range<int>(number)) throw std::out_of_range("it is too large");
    return static_cast<int>(number);
  };
  return ReadNumber(key, result, read, &ParseInt);
}

bool FirebaseRemoteConfigMgr::TryGetFloatValue(const std::string& key, float defaultValue, float& result) {
  result = defaultValue;
  return ReadNumber(
      key, result, [&] { return static_cast<float>(Service<RemoteConfig>().GetDouble(key)); }, &ParseFloatAnyPoint);
}

void FirebaseRemoteConfigMgr::UpdateObjectSize() {
  if (!isFinish) return;
  int size = ObjectSize;
  TryGetIntValue("ObjectSize", ObjectSize, size);
  ObjectSize = std::max(size, 100);
  Log::Info("UpdateObjectSize - ObjectSize: " + ToText(ObjectSize.Get()));
}

// ---------------------------------------------------------------- worked out

void FirebaseRemoteConfigMgr::UpdatePara() {
  auto parts = Split(*optionLevelFail, "|");
  parts.resize(3);
  minLevelFailCount = ParseInt(parts[0]).value_or(0);
  bonusTime = ParseInt(parts[1]).value_or(0);
  const int skip = ParseInt(parts[2]).value_or(0);
  Log::Info("Update Param: " + ToText(skip));
  enableSkip = skip != 0;
  UpdateButterflyLevelData();
}

void FirebaseRemoteConfigMgr::UpdateButterflyLevelData() {
  auto parts = Split(*ButterflyLevelData, ",");
  parts.resize(2);
  ButterflyLevel = ParseInt(parts[0]).value_or(ButterflyLevel);
  ButterflyPairInLevel = ParseInt(parts[1]).value_or(ButterflyPairInLevel);
  Log::Info("ButterflyLevel: " + ToText(ButterflyLevel.Get()));
  Log::Info("ButterflyPairInLevel: " + ToText(ButterflyPairInLevel.Get()));
}

void FirebaseRemoteConfigMgr::ApplyAudioAdConfig() {
  const Value settings = Json::Parse(*audioAdSettings);
  const Value enable = settings["enable"], startLevel = settings["start_level"], pacing = settings["pacing"];
  if (!enable || !startLevel || !pacing) return Log::Info("Json AudioAdSettings failed");
  audioAdEnable = enable.Get<bool>(audioAdEnable);
  if (startLevel.Number() > 0) DataFor<int>::Read(audioAdStartLevel, startLevel);
  DataFor<int>::Read(audioAdPacing, pacing);
}
