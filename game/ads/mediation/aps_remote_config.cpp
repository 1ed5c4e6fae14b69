/*
 * Offers the pre-bid switches to remote configuration as defaults and later copies the fetched
 * values back into them. One table of keys and pointers serves both directions, so a default and
 * its fetched value can't drift apart.
 */
#include "game/ads/mediation/aps_remote_config.h"

#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/remote_config/remote_config_keys.h"

namespace {
const Registry<RemoteConfigPart>::Entry kSwitchKeys("pre-bid", {.AddDefaults = &APSRemoteConfig::SetDefaultValues,
                                                                .OnApplied = &APSRemoteConfig::OnUpdateParameter});
}   // namespace

namespace {

// Key and field may differ in name: "UseAPSVideo" sets UseAPSInter.
const std::pair<const char*, Static<bool>*> kSwitches[] = {
    {"UseAPS", &APSRemoteConfig::UseAPS}, {"UseAPSVideo", &APSRemoteConfig::UseAPSInter}, {"UseAPSRv", &APSRemoteConfig::UseAPSRv}};

}   // namespace

void APSRemoteConfig::SetDefaultValues(const ValueMap& defaults) {
  for (const auto& [key, value] : kSwitches) defaults.Set(key, value->Get());
}

void APSRemoteConfig::OnUpdateParameter() {
  // Until then the switches keep their present values.
  if (!FirebaseRemoteConfigMgr::isFinish) return;
  for (const auto& [key, value] : kSwitches) *value = FirebaseRemoteConfigMgr::GetBooleanValue(key, *value);
}
