/*
 * Answers remote config from a JSON file instead of a network. Two maps of texts hold the state:
 * `defaults`, which the game registers, and `active`, which is read from disk at construction and
 * replaced by a fetch that finds something different. Lookups go through GetString, which asks
 * `active` first, and the typed getters parse its text anew at every call.
 */
#include "engine/device/files.h"
#include "engine/scene/assets.h"
#include "services/remote_config/remote_config.h"

namespace {

constexpr const char *kSource = "remote_config.json", *kActive = "services/remote_config-active.json";

// One JSON object: remote_config.json in the data folder, else the one shipped in assets/settings. A text member is the value as it
// stands; anything else is the value's text.
class LocalRemoteConfig : public RemoteConfig {
 public:
  LocalRemoteConfig() {
    // Texts throws before the assignment, so a damaged file leaves `active` empty and the defaults
    // answer.
    Guard(nullptr, "reading the activated remote values", [&] { active = Texts(Files::Read(kActive).value_or("{}"), kActive); });
  }

 private:
  using Values = std::map<std::string, std::string>;

  static Values Texts(const std::string& json, const std::string& file) {
    const Json::Result read = Json::Read(json);
    // Both broken JSON and valid JSON of another kind, such as a list, are refused as a whole. No
    // half-read map can reach `active`.
    if (!read || !read.value.Is<ValueMap>()) throw std::runtime_error(file + " is no JSON object (" + read.error + "): nothing is taken from it");
    Values values;
    for (const auto& [key, value] : read.value.Get<ValueMap>()) values[key] = TextOf(value);
    return values;
  }
  static std::string TextOf(const Value& value) {
    // Yes and no are spelled out as words that GetBoolean understands.
    if (value.Is<bool>()) return value.Get<bool>() ? "true" : "false";
    return value.Text();
  }

  Task<> SetDefaultsAsync(ValueMap given) override {
    return Answer(
        "RemoteConfig.SetDefaults", {{"count", given.Count()}},
        [this, given] {
          // Adds to what is there: a second call replaces the keys it names and leaves the other
          // defaults alone.
          for (const auto& [key, value] : given) defaults[key] = TextOf(value);
        },
        Services::Needs::Nothing);
  }
  Task<> SetConfigSettingsAsync(int fetchTimeout, int minimumFetchInterval) override {
    return Answer(
        "RemoteConfig.SetConfigSettings", {{"fetchTimeout", fetchTimeout}, {"minimumFetchInterval", minimumFetchInterval}}, [] {},
        Services::Needs::Nothing);
  }
  Task<bool> FetchAndActivateAsync() override {
    return Answer<bool>("RemoteConfig.FetchAndActivate", {}, [this] {
      const auto own = Files::Read(kSource);
      // The shipped file is read only when the data folder has none. A file there that can't be
      // parsed throws instead of falling back, and `active` stays as it was.
      const Values fetched = Texts(own ? *own : Assets::ReadFile("settings/remote_config", {".json"}).value_or("{}"), kSource);
      if (fetched == active) return false;
      // The whole map is replaced, not merged. A key that was active and is absent from the new
      // source goes back to its default.
      active = fetched;
      ValueMap stored;
      for (const auto& [key, text] : active) stored.Set(key, text);
      // The new values are in effect even if this fails, but the next start then reads what was
      // stored before.
      if (!Files::Write(kActive, Json::Write(stored))) Log::Error("the activated remote values can't be stored");
      return true;
    });
  }

  std::string GetString(const std::string& key) override {
    for (const Values* values : {&active, &defaults})
      if (const auto found = values->find(key); found != values->end()) return found->second;
    // An unknown key gives an empty text, not an error. GetBoolean throws on it, since an empty
    // text is in neither of its lists.
    return "";
  }
  bool GetBoolean(const std::string& key) override {
    // Case and outer blanks don't count: " Yes " becomes "yes" and is true.
    const std::string text = ToLower(Trim(GetString(key)));
    for (const char* yes : {"true", "1", "yes", "on", "t", "y"})
      if (text == yes) return true;
    for (const char* no : {"false", "0", "no", "off", "f", "n"})
      if (text == no) return false;
    throw std::invalid_argument("it is neither yes nor no");
  }
  int64_t GetLong(const std::string& key) override { return Number(ParseLong(GetString(key))); }
  double GetDouble(const std::string& key) override { return Number(ParseDouble(GetString(key))); }

  template <class T>
  static T Number(std::optional<T> number) {
    if (!number) throw std::invalid_argument("it is no number of this kind");
    return *number;
  }

  Values active, defaults;
};
SERVICE(RemoteConfig, LocalRemoteConfig, "local")

}   // namespace
