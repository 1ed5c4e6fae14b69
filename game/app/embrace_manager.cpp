/*
 * Stores the monitoring switch each time the registered remote configuration part is applied, so
 * that a later start can read it.
 */
#include "game/app/embrace_manager.h"

#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/remote_config/remote_config_keys.h"

DESCRIBE(EmbraceManager)

namespace {
const Registry<RemoteConfigPart>::Entry kSwitch("monitoring",
                                                {.OnApplied = [] { EmbraceManager::SetEmbraceEnable(FirebaseRemoteConfigMgr::EnableEmbrace); }});
}
