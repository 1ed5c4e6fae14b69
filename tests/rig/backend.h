#pragma once

#include "game/online/backend/firebase_manager.h"
#include "game/online/backend/social_firebase_manager.h"
#include "game/online/social_listener.h"

// The backend reports that it is ready, in a scene without its client.
inline void ReportBackendReady() {
  if (!FirebaseService::FirebaseManager::I()) Node::Make("BackendGate")->Add<FirebaseService::FirebaseManager>();
  SocialServices::FirebaseManager::IsInitialized = true;
  SocialListener::OnFirebaseInitialized->Raise();
}
