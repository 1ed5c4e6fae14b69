/*
 * Ties the remote key "CoinToContinue" to the static of that name.
 */
#include "game/flow/continues/continue_constant.h"

#include "game/core/remote_config/remote_config_keys.h"

namespace {
const Registry<RemoteConfigPart>::Entry kKeys("continues", {.keys = {{"CoinToContinue", &ContinueConstant::CoinToContinue}}});
}
