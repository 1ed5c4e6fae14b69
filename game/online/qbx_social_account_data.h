#pragma once

#include "engine/base/base.h"
#include "game/player/sign_in_type.h"

// Between the player's local progress and the document in the cloud. There are no accounts yet.
class QBX_SocialAccountData {
 public:
  static bool HaveAnyProvider() { return false; }
  static SignInType GetProvider() { return SignInType::Anonymous; }
  static void DeleteDeviceData() {}
  static void PullPlayerDataFromServer(const ValueMap& /*gameData*/) {}
  static ValueMap PlayerDataToPushToServer() { return nullptr; }
  static void SyncDataWithServerData(const ValueMap& /*gameData*/) {}
};
