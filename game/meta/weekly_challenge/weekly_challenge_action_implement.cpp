#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"

#include "game/core/remote_config/remote_config_keys.h"

namespace {
const Registry<RemoteConfigPart>::Entry kNews("weekly challenge", {.OnFetch = [] { WeeklyChallengeActionImplement::OnDoneFetchRemoteConfig = false; },
                                                                   .OnDone = [] { WeeklyChallengeActionImplement::OnDoneFetchRemoteConfig = true; }});
}
