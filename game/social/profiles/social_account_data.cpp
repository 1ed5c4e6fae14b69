/*
 * Reads the signed-in player's fields from the current user map, and moves the game's progress
 * between device and cloud as the map "gameData". A push reloads the document first and hands the
 * cloud's copy to the game when the device may not replace it. Pull and sync give the cloud's map
 * to the game, and turn into a push when there is none. Game() can be null, so it is tested before
 * it is used.
 */
#include "game/social/profiles/social_account_data.h"

#include "game/online/cloud_save/qbx_social_account_data.h"
#include "game/online/i_social_services_constant.h"
#include "game/online/screens/social_login_button_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/user_manager.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/kit/social_advance_listener.h"

namespace {
const Ref<ISocialServicesConstant>& Game() { return *ISocialServicesData::Delegate; }
}   // namespace

std::string SocialAccountData::Text(const char* field) { return *UserManager::CurrentUser ? UserManager::CurrentUser->Get(field).Text() : ""; }

ValueMap SocialAccountData::UserProfile() {
  return LoginManager::IsLoggedIn() && *UserManager::CurrentUser ? UserManager::CurrentUser->Get("profile").Get<ValueMap>(nullptr) : nullptr;
}
bool SocialAccountData::HaveAnyProvider() { return QBX_SocialAccountData::HaveAnyProvider(); }
bool SocialAccountData::NeedToSetProfile() {
  const ValueMap& user = *UserManager::CurrentUser;
  // Without a user nothing is needed. Presence of the fields counts here, while
  // IsSetUserNameAndCountry() looks at their texts.
  return user && !(user.Has("displayName") && user.Has("country"));
}

void SocialAccountData::PushPlayerDataToServer() {
  // Asked before the load and again in its answer, because a switch or deletion may have begun in
  // between.
  const auto mayPush = [] {
    return Game() && SocialAccountData::HaveAnyProvider() && !SocialLoginButtonManager::IsSwitchingAccount() && !UserManager::IsBeingDeleted();
  };
  if (!mayPush()) return;
  // Another device may have played on since the document was read.
  UserManager::LoadUser([mayPush](bool success, bool hasUser) {
    if (!success || !mayPush()) return;
    // A player without a document has nothing in the cloud to protect, so the push goes ahead.
    const ValueMap cloud = hasUser ? UserManager::CurrentUser->Get("gameData").Get<ValueMap>(nullptr) : ValueMap(nullptr);
    // The cloud's copy may not be overwritten: the game syncs with it and nothing is written.
    if (cloud && !QBX_SocialAccountData::MayReplace(cloud)) return Game()->SyncDataWithServerData(cloud);
    if (const ValueMap data = Game()->PlayerDataToPushToServer()) UserManager::UpdateProfile({{"gameData", data}});
  });
}

void SocialAccountData::WithCloudData(const Action<ValueMap>& use) {
  const ValueMap data = UserManager::CurrentUser->Get("gameData").Get<ValueMap>(nullptr);
  // The action isn't called in this case; what the device has goes up instead.
  if (!data) return PushPlayerDataToServer();
  if (Game()) use(data);
}

void SocialAccountData::PullPlayerDataFromServer() {
  // Unlike the sync, this also runs while the account is being switched. Should the cloud be empty
  // then, the push declines by itself.
  if (HaveAnyProvider()) WithCloudData([](ValueMap data) { Game()->PullPlayerDataFromServer(data); });
}

void SocialAccountData::SyncDataWithServerData() {
  if (!HaveAnyProvider() || SocialLoginButtonManager::IsSwitchingAccount()) return;
  if (Game()) Game()->TrackEvent(Advance::Constant::TrackingKey::SOCIAL_PROFILE_SYNC_DATA, nullptr);
  WithCloudData([](ValueMap data) { Game()->SyncDataWithServerData(data); });
}

void SocialAccountData::DeleteDeviceData() {
  SocialAdvanceListener::Leaderboard::OnClearLastPush->Raise();
  if (Game()) Game()->DeleteDeviceData();
}
void SocialAccountData::DeleteDeviceDataForAccountDeletion() {
  SocialAdvanceListener::Leaderboard::OnClearLastPush->Raise();
  if (Game()) Game()->DeleteDeviceDataForAccountDeletion();
}
