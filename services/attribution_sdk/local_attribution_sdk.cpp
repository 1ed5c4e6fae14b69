/*
 * Imitates campaign configuration. SetConversionData fills one shared map from a file, and the
 * getters read from it, so before that call they find nothing. The typed getters all go through
 * GetString and parse its text.
 */
#include "engine/device/files.h"
#include "services/attribution_sdk/attribution_sdk.h"

namespace {

Static<ValueMap> campaignValues{};

// Its values come from campaign_config.json in the data folder, one JSON object. Without that file it holds none.
class LocalAttributionSdk : public AttributionSdk {
  void SetFirebaseReady(bool ready) override { Services::Record("AttributionSdk.SetFirebaseReady", {{"ready", ready}}); }
  void SetPseudoId(const std::string& id) override { Services::Record("AttributionSdk.SetPseudoId", {{"id", id}}); }
  void SetConversionData(const ValueMap& data) override {
    Services::Record("AttributionSdk.SetConversionData", data);
    // The conversion data is recorded but doesn't choose the values: the file is read anew at each
    // call, and its content replaces the whole map.
    campaignValues = Json::Parse(Files::Read("campaign_config.json").value_or("")).Get<ValueMap>();
  }

  std::optional<std::string> GetString(const std::string& key) override {
    const Value value = campaignValues->Get(key);
    return value ? std::optional(value.Text()) : std::nullopt;
  }
  // A missing key reaches the parser as empty text, here and in the two getters below.
  std::optional<bool> GetBoolean(const std::string& key) override { return ParseBool(GetString(key).value_or("")); }
  std::optional<int64_t> GetLong(const std::string& key) override { return ParseLong(GetString(key).value_or("")); }
  std::optional<double> GetDouble(const std::string& key) override { return ParseDouble(GetString(key).value_or("")); }
};
SERVICE(AttributionSdk, LocalAttributionSdk, "local")

}   // namespace
