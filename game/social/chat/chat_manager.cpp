/*
 * Creates the chat client of the kind set in the scene and passes calls on to it. Before
 * Initialize has made one, the other calls do nothing, so a listener must be added after it.
 */
#include "game/social/chat/chat_manager.h"

#include "game/social/chat/firestore_chat.h"
#include "game/social/chat/photon_chat.h"

using namespace SocialServices::Chat;

DESCRIBE(ChatManager, FIELDS(type))

void ChatManager::Initialize(const ValueMap&, const MessageFactory& factory) {
  // A second call keeps the existing client and its listener.
  if (client) return;
  if (type == ChatType::Photon)
    client = std::make_shared<PhotonChat>();
  else if (type == ChatType::Firestore)
    client = std::make_shared<FirestoreChat>(factory);
  else
    Log::Error("Chat type not exist");
}
void ChatManager::AddListener(Ref<IChatListener> listener) {
  // There is one listener at a time; a new one replaces the last.
  if (client) client->Listener = listener;
}
void ChatManager::ClearHistory(const List<std::string>& channels) {
  if (client) client->ClearHistory(channels);
}
void ChatManager::OnDestroy() {
  if (client) client->Disconnect();
}
void ChatManager::OnQuit() {
  if (client) client->Disconnect();
}
