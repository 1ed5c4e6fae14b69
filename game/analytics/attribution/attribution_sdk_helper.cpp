/*
 * Tells the attribution service whether Firebase is there, and gives it the player's pseudo id.
 */
#include "game/analytics/attribution/attribution_sdk_helper.h"

#include "game/app/state_setting.h"
#include "game/online/backend/firebase_manager.h"
#include "services/attribution_sdk/attribution_sdk.h"

using FirebaseService::FirebaseManager;

void AttributionSdkHelper::Init() {
  Guard(nullptr, "the attribution service",
        [] { FirebaseManager::CheckAndTryInit([] { Service<AttributionSdk>().SetFirebaseReady(FirebaseManager::HasInstance()); }); });
}

void AttributionSdkHelper::TrackingAttribution() {
  // Needs both a Firebase instance and a non-empty id; otherwise the call does nothing, and the
  // caller may try again later.
  if (FirebaseManager::HasInstance() && !StateSetting::PseudoId->empty()) Service<AttributionSdk>().SetPseudoId(StateSetting::PseudoId);
}
