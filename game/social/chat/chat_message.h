#pragma once

#include "engine/base/base.h"

namespace SocialServices::Chat {

// A message as its document in the cloud holds it.
struct ChatMessage {
  virtual ~ChatMessage() = default;
  std::string id;   // of the document
  std::string channel, sender, message;
  Value createdAt, updatedAt;   // times, or the server's time to come
  DateTime ttl;
};

}   // namespace SocialServices::Chat

// A message in a team's chat.
struct ChatMessageAdvance : SocialServices::Chat::ChatMessage {
  bool isPublic = false;
  std::string typeChat;
  List<std::string> idMemberDonate = nullptr;   // who helped, or claimed
  ValueMap moreInfo = nullptr;                  // who wrote it, and what he asks for
};
