#pragma once

#include "engine/base/base.h"
#include "game/player/sign_in_type.h"

// Between the player's local progress and its copy in the cloud, which only exists once a provider is linked.
class QBX_SocialAccountData {
 public:
  static bool HaveAnyProvider() { return FirstProvider().has_value(); }   // linked, and not logged out of
  static SignInType GetProvider() { return FirstProvider().value_or(SignInType::Anonymous); }
  static bool HaveProvider(SignInType type);
  static void DeleteDeviceData() {}

  static ValueMap PlayerDataToPushToServer();                       // none without a provider
  static void PullPlayerDataFromServer(const ValueMap& gameData);   // replaces the local progress, all or nothing
  static void SyncDataWithServerData(const ValueMap& gameData);     // the higher level wins whole
  static void CheckSyncDataFromFirestore(bool force);               // merges the cloud's copy into the local one; force reads it anew
  static bool MayReplace(const ValueMap& gameData);   // this cloud copy is no further; what was bought on another device is taken over from it

 private:
  static std::optional<SignInType> FirstProvider();
};
