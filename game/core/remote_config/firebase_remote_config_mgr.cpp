/*
 * Fetches remote values and copies them into the static fields that features read. Creation starts
 * a fetch, but the routine runs only when a registered part reports its backend ready. It then
 * sends defaults, fetches, waits for the campaign, applies the values and finally wakes those who
 * waited. Two flags steer this: _isFetchingData covers the whole span from request to applied
 * values, while isFinish stays set after the first fetch.
 */
#include "game/core/remote_config/firebase_remote_config_mgr.h"

#include "engine/scene/assets.h"
#include "game/core/remote_config/remote_config_keys.h"
#include "services/attribution_sdk/attribution_sdk.h"
#include "services/remote_config/remote_config.h"

DESCRIBE(FirebaseRemoteConfigMgr)

namespace {

using Part = RemoteConfigPart;

template <class F>
void ForEachPart(F call) {   // one never costs the others theirs
  for (const auto& [name, part] : Registry<Part>::All()) Guard(nullptr, name.c_str(), [&] { call(part); });
}
// The argument selects which hook to call; parts that left that hook empty are skipped.
void Tell(void (*Part::*hook)()) {
  ForEachPart([&](const Part& part) {
    if (part.*hook) (part.*hook)();
  });
}
bool IsCampaignKnown() {
  const auto& parts = Registry<Part>::All();
  // A part without this check counts as known, so with no such parts there is nothing to wait for.
  return std::all_of(parts.begin(), parts.end(), [](const auto& entry) { return !entry.second.IsCampaignKnown || entry.second.IsCampaignKnown(); });
}

}   // namespace

void FirebaseRemoteConfigMgr::OnCreate() {
  Scene::Keep(GetNode());
  CheckToFetchData();
}

void FirebaseRemoteConfigMgr::WaitForLoaded(Action<> callback) {
  // Callers also queue during a later fetch, even though earlier values have been applied.
  if (_isFetchingData || !isFinish)
    OnFinishFetchData.Add(std::move(callback));
  else if (callback)
    callback();
}

void FirebaseRemoteConfigMgr::CheckToFetchData() {
  // Tests and sets the flag in one step, so a request during a running fetch, or while the backend
  // is still awaited, does nothing.
  if (std::exchange(_isFetchingData, true)) return;
  Tell(&Part::OnFetch);
  ForEachPart([this](const Part& part) {
    if (part.WhenBackendReady) part.WhenBackendReady({this, &FirebaseRemoteConfigMgr::StartFetch});
  });
}

ValueMap FirebaseRemoteConfigMgr::Defaults() {
  ValueMap defaults;
  // Defaults come from the fields' current values, so on a repeated fetch they are the last
  // applied ones, not the built-in ones.
  for (const RemoteConfigKey& key : RemoteConfigKeys())
    if (key.hasDefault) defaults.Set(key.name, std::visit([](auto* field) { return Value(field->Get()); }, key.field));
  // Uses the text already held, else the shipped file, else an empty text.
  defaults.Set("CurrencyRates", currencyRateData.Get() ? **currencyRateData : Assets::ReadFile("settings/currency_rates", {".json"}).value_or(""));
  for (const char* key : {"GameEvent", "MissionPass", "MissionPass2", "ContinueConfig"}) defaults.Set(key, "");   // read by their features
  ForEachPart([&](const Part& part) {
    if (part.AddDefaults) part.AddDefaults(defaults);
  });
  return defaults;
}

Routine FirebaseRemoteConfigMgr::FetchData() {
  Log::Info("FirebaseRemoteConfig - FetchData");
  RemoteConfig& client = Service<RemoteConfig>();
  co_await client.SetDefaultsAsync(Defaults());
  Log::Warning("FCM - Set default value completed");
  co_await client.SetConfigSettingsAsync(0, 0);
  Log::Warning("FCM - Set config setting completed");

  const Task<bool> fetch = client.FetchAndActivateAsync();
  co_await fetch;
  TaskStatus = fetch.Succeeded() ? ::TaskStatus::RanToCompletion : fetch.Cancelled() ? ::TaskStatus::Canceled : ::TaskStatus::Faulted;
  Log::Warning("FCM - Set fetch data completed with status: " + ToText(TaskStatus.Get()));
  if (!fetch.Succeeded())
    Log::Warning("FCM - Remote Config FetchAndActivateAsync failed: " + fetch.Error());
  else if (fetch.Result())
    Log::Info("FCM - Remote Config values successfully fetched and activated.");
  else
    Log::Info("FCM - Remote Config values were already up-to-date or not fetched.");
  // Reached after a failed or cancelled fetch too, so waiting callers are still answered.
  co_await Until(&IsCampaignKnown);

  Log::Info("Done get conversion AF");
  if (UseCcRemoteConfig()) Service<AttributionSdk>().SetConversionData(GetCampaign());
  // While values are applied, _isFetchingData is still true, so a WaitForLoaded call from an
  // OnApplied hook queues and runs at the Raise below.
  isFinish = true;
  ApplyConfig();
  // Cleared before the Raise, so callbacks can call WaitForLoaded or UpdateConfigWinGameBackHome
  // without being held back.
  _isFetchingData = false;
  OnFinishFetchData.Raise();
  Tell(&Part::OnDone);
  Log::Info("OnDoneFetchFirebaseRemoteConfig");
}

void FirebaseRemoteConfigMgr::ApplyConfig() {
  for (const RemoteConfigKey& key : RemoteConfigKeys()) {
    if (key.applied != RemoteConfigKey::Applied::Yes) continue;
    // The type of the field pointer picks the getter. The current value serves as fallback for
    // flags and numbers. Texts have no fallback: without an acceptText check even an empty answer
    // replaces the old text, and a refused one leaves it.
    if (auto* const* flag = std::get_if<Static<bool>*>(&key.field)) {
      **flag = GetBooleanValue(key.name, **flag);
    } else if (auto* const* number = std::get_if<Static<int>*>(&key.field)) {
      const int read = GetIntValue(key.name, **number);
      **number = key.acceptNumber ? key.acceptNumber(**number, read) : read;
    } else if (auto* const* part = std::get_if<Static<float>*>(&key.field)) {
      **part = GetFloatValue(key.name, **part);
    } else if (const std::string read = GetStringValue(key.name); !key.acceptText || key.acceptText(read)) {
      *std::get<Static<std::string>*>(key.field) = read;
    }
    Log::Info(std::string(key.name) + ": " + std::visit([](auto* field) { return ToText(field->Get()); }, key.field));
  }
  // From here on the optional holds a text, even an empty one, so Defaults no longer reads the
  // shipped file.
  currencyRateData = std::optional(GetStringValue("CurrencyRates"));
  ApplyAudioAdConfig();
  // This key has no acceptText check, so an empty answer gets through the loop and is replaced
  // here.
  if (ConfigLevelSetting->empty()) {
    Log::Info("ConfigLevelSetting Set default value: ");
    ConfigLevelSetting = std::string(RemoteConfigDefaults::kConfigLevelSetting);
  }
  UpdatePara();
  Tell(&Part::OnApplied);
}

void FirebaseRemoteConfigMgr::UpdateConfigWinGameBackHome() {
  // Before the first fetch has ended, or during a later one, the field keeps its value.
  if (_isFetchingData || !isFinish) return;
  WinGameBackHome = GetBooleanValue("WinGameBackHome", WinGameBackHome);
  Log::Info("Update value WinGameBackHome to " + ToText(WinGameBackHome.Get()));
}
