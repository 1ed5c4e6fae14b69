#pragma once

#include "game/online/backend/firestore_manager.h"
#include "game/social/chat/chat_history.h"

namespace SocialServices::Chat {

// Chats through documents: each message is one, and everybody listens to those of a channel. Only what has changed since the last time is
// fetched; the listener always gets all that is kept.
class FirestoreChat : public IChat {
 public:
  explicit FirestoreChat(const MessageFactory& factory) : factory(factory) {}

  bool IsInitialized() override;
  void Connect() override;
  bool IsConnected() override;
  void Disconnect() override;
  void Listen(const List<std::string>& channels, int limit) override;
  void StopListening(const List<std::string>& channels) override;
  bool IsListening(const std::string& channel) override;
  // Both answer with a FirestoreQueryResult.
  void SendPublicMessage(const Shared<IChatMessage>& message, double expireTime, Callback callback) override;
  void UpdatePublicMessage(const Value& message, Callback callback) override;
  void SendPrivateMessage(const Shared<IChatMessage>&) override {}
  void ClearHistory(const List<std::string>& channels) override;

 private:
  std::weak_ptr<ChatHistory> HistoryOf(const std::string& channel) const;   // expired once the channel was left
  void Take(const std::string& channel, const List<Document>& documents);

  MessageFactory factory;
  int kept = 0;   // messages of a channel
  std::map<std::string, std::shared_ptr<void>> listening;
  std::map<std::string, std::shared_ptr<ChatHistory>> histories;
};

}   // namespace SocialServices::Chat
