#include "game/online/user_manager.h"

#include "game/online/social_listener.h"

void UserManager::UpdateProfile(const ValueMap& fields, const Action<bool>& callback) {
  const bool success = fields.Empty();   // nothing to write always works
  if (callback) callback(success);
  SocialListener::OnUpdatedProfile->Raise(success);
}
void UserManager::DeleteAccount() { SocialListener::OnDeletedAccount->Raise(false); }
