/*
 * Answers for a chat that is never ready: calls log a hint or an error, and nothing is sent.
 */
#include "game/social/chat/photon_chat.h"

#include "game/online/backend/social_firebase_manager.h"
#include "game/online/user_manager.h"

namespace SocialServices::Chat {

bool PhotonChat::IsInitialized() {
  Log::Info("PhotonChat: Enable Photon Chat first! (Tools/Vormel Services/Social Services/Chat/Photon/Enable)");
  return false;
}
void PhotonChat::Connect() {
  Log::Info("PhotonChat: Connect");
  if (!FirebaseManager::IsLoggedIn() || !*UserManager::CurrentUser) Log::Error("PhotonChat: Please login Firebase first.");
}
// Answers with an empty Value, so that a caller waiting for the callback isn't left hanging.
void PhotonChat::UpdatePublicMessage(const Value&, Callback callback) {
  Log::Error("PhotonChat: update message not supported.");
  if (callback) callback(Value());
}

}   // namespace SocialServices::Chat
