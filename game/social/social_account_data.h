#pragma once

// The signed-in player and team, as the social screens see them.
class SocialAccountData {
 public:
  static bool NeedToSetProfile() { return false; }   // a name or a country is missing
  static void SyncDataWithServerData() {}   // nothing while no user document is loaded
  static void PushPlayerDataToServer() {}   // the same
};
