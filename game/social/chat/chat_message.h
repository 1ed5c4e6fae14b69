#pragma once

#include "engine/base/base.h"

namespace SocialServices::Chat {

// What everybody in a channel reads. `createdAt` and `updatedAt` are a DateTime once the server has stamped them, and before that none, or
// the mark that asks it to.
struct IChatMessage {
  std::string id;   // of the document
  std::string channel, sender, message;
  Value createdAt, updatedAt;
  DateTime ttl;   // gone after that

  virtual ~IChatMessage() = default;
  virtual ValueMap ToDictionary() const = 0;   // for the history file: dates are Unix seconds, what is missing is left out
  virtual ValueMap ToDocument() const = 0;     // for the database: all but the id
  bool IsStamped() const { return createdAt.Is<DateTime>() && updatedAt.Is<DateTime>(); }
  RECORD(IChatMessage)
};

struct ChatMessage : IChatMessage {
  ValueMap ToDictionary() const override;
  ValueMap ToDocument() const override;
  virtual const TypeInfo& Type() const { return Description(); }

  // A record of type T from a dictionary or a document. A history entry without its dates throws.
  template <class T>
  static Shared<T> FromDictionary(const ValueMap& map) {
    const auto message = New<T>();
    message->Fill(map);
    return message;
  }
  template <class T>
  static Shared<T> FromDocument(const std::string& id, const ValueMap& fields) {
    const auto message = New<T>();
    message->Take(id, fields);
    return message;
  }
  RECORD(ChatMessage, IChatMessage)

 private:
  void Fill(const ValueMap& map);
  void Take(const std::string& documentId, const ValueMap& fields);
};

}   // namespace SocialServices::Chat

// What a message is: one of these, or the name of a gift to the team.
struct ChatKind {
  static inline const std::string NORMAL = "normal", NOTIFICATION = "notification", DONATE = "donate_", DONATE_COIN = "donate_coin",
                                  DONATE_LIVE = "donate_live";
};

struct ChatMoreInfo {
  int maxDonate = 0;
  RECORD(ChatMoreInfo)
};

// A message of a team's chat.
struct ChatMessageAdvance : SocialServices::Chat::ChatMessage {
  bool isPublic = false;   // others may change it: requests for help, gifts
  std::string typeChat;
  List<std::string> idMemberDonate = nullptr;   // who has helped, or taken the gift; none before the first one
  ValueMap moreInfo{nullptr};                   // the author's profile, with what belongs to the message laid over it

  static Shared<ChatMessageAdvance> Create(const std::string& channel, const std::string& message, const std::string& typeChat, bool isPublic,
                                           const ValueMap& moreInfo);
  int Donors() const { return idMemberDonate ? idMemberDonate.Count() : 0; }
  bool HasDonor(const std::string& uid) const { return idMemberDonate && idMemberDonate.Contains(uid); }
  int MaxDonate() const;   // 0 when it isn't told
  ValueMap ToDocument() const override;
  const TypeInfo& Type() const override { return Description(); }
  RECORD(ChatMessageAdvance, ChatMessage)
};
