#pragma once

#include "game/social/chat/i_chat.h"

namespace SocialServices::Chat {

// Makes messages of the type that the chat is used with.
struct MessageFactory {
  Shared<IChatMessage> (*fromDictionary)(const ValueMap& map);
  Shared<IChatMessage> (*fromDocument)(const std::string& id, const ValueMap& fields);

  template <class T>
  static MessageFactory Of() {
    return {[](const ValueMap& map) -> Shared<IChatMessage> { return ChatMessage::FromDictionary<T>(map); },
            [](const std::string& id, const ValueMap& fields) -> Shared<IChatMessage> { return ChatMessage::FromDocument<T>(id, fields); }};
  }
};

struct ChatHistoryData {
  std::string Channel;
  ChatMessages Messages;

  void MergeMessages(const ChatMessages& newMessages, int limit);   // by id; the newest `limit` stay, the oldest first
  const ChatMessages& MessageArray() const { return Messages; }
};

// The newest messages of a channel in a file, so that only what has changed since must be fetched.
class ChatHistory {
 public:
  ChatHistory(const std::string& channel, const MessageFactory& factory);
  void Save(const std::string& channel, const ChatMessages& newMessages, int limit);
  Shared<IChatMessage> GetLastUpdatedMessage() const;   // or none
  void ClearHistory() const;                            // the file; what is in memory stays

  std::string Channel;
  std::optional<ChatHistoryData> SaveData;

 private:
  std::string SavePath() const;   // below the data folder; empty for a channel that is no plain name
};

}   // namespace SocialServices::Chat
