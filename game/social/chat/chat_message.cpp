/*
 * Turns messages into dictionaries and documents and back by walking the fields named in DESCRIBE,
 * so a field that isn't listed there is neither stored nor sent. Reading from the history goes
 * through Fill, which turns seconds into dates and then calls Take; reading a document calls Take
 * directly.
 */
#include "game/social/chat/chat_message.h"

#include "engine/time/time.h"
#include "game/social/kit/advance_constant.h"
#include "game/social/profiles/social_account_data.h"
#include "services/documents/documents.h"

namespace SocialServices::Chat {

DESCRIBE(IChatMessage, FIELDS(id, channel, sender, message, createdAt, updatedAt, ttl))
DESCRIBE(ChatMessage)

namespace {

bool IsStamp(const std::string& name) { return name == "createdAt" || name == "updatedAt"; }

// Type() describes the most derived record, so the field walk needs the address of that whole
// object. The dynamic_cast to void gives it, whatever base the reference has.
void* WholeOf(const ChatMessage& message) { return const_cast<void*>(dynamic_cast<const void*>(&message)); }

template <class F>
void EachProperty(const ChatMessage& message, F&& visit) {
  message.Type().EachField(WholeOf(message), [&](const FieldInfo& field, void* place) { visit(field.name, field.type->Write(place)); });
}

}   // namespace

ValueMap ChatMessage::ToDictionary() const {
  ValueMap map;
  EachProperty(*this, [&](const std::string& name, const Value& value) {
    // A stamp that still holds the mark for the server can't be kept as it is, so the present time
    // stands in for it.
    if (value.Is<DateTime>())
      map.Set(name, value.Get<DateTime>().ToUniversal().UnixSeconds());
    else if (value)
      map.Set(name, IsStamp(name) ? Value(Time::UtcNow().UnixSeconds()) : value);
  });
  return map;
}

ValueMap ChatMessage::ToDocument() const {
  ValueMap map;
  EachProperty(*this, [&](const std::string& name, const Value& value) {
    if (name != "id") map.Set(name, value);
  });
  return map;
}

void ChatMessage::Take(const std::string& documentId, const ValueMap& fields) {
  ReadRecord(Type(), WholeOf(*this), fields);
  // Set after the fields are read, so the document's own id wins over an "id" among them.
  id = documentId;
}

void ChatMessage::Fill(const ValueMap& map) {
  // The dates are replaced in a copy, so the caller's map keeps its seconds.
  ValueMap fields = map.Copy();
  for (const char* name : {"createdAt", "updatedAt", "ttl"}) {
    const Value seconds = map.Get(name);
    // The exception ends the loop in ChatHistory's constructor, which then starts without a
    // history. A missing ttl is accepted.
    if (!seconds.IsNumber() && IsStamp(name)) throw MissingObject(std::string("a kept message has no ") + name);
    if (seconds.IsNumber()) fields.Set(name, DateTime::FromUnix(seconds.Get<int64_t>()));
  }
  Take(map.Get("id").Text(), fields);
}

}   // namespace SocialServices::Chat

DESCRIBE(ChatMoreInfo, FIELDS(maxDonate))
DESCRIBE(ChatMessageAdvance, FIELDS(isPublic, typeChat, idMemberDonate, moreInfo))

Shared<ChatMessageAdvance> ChatMessageAdvance::Create(const std::string& channel, const std::string& message, const std::string& typeChat,
                                                      bool isPublic, const ValueMap& moreInfo) {
  const auto chat = New<ChatMessageAdvance>();
  chat->channel = channel;
  chat->message = message;
  chat->typeChat = typeChat;
  chat->isPublic = isPublic;
  const ValueMap profile = SocialAccountData::UserProfileChatMessageData();
  // The profile is copied, so laying the message's own entries over it doesn't change the profile
  // itself. With neither profile nor entries it stays null, which AddMessage later fills with the
  // usual limit.
  chat->moreInfo = profile ? profile.Copy() : moreInfo && !moreInfo.Empty() ? ValueMap() : ValueMap(nullptr);
  if (moreInfo)
    for (const auto& [key, value] : moreInfo) chat->moreInfo.Set(key, value);
  return chat;
}

// Several may help or take the gift at once: the database joins their names, so nobody's is lost.
ValueMap ChatMessageAdvance::ToDocument() const {
  ValueMap map = ChatMessage::ToDocument();
  if (!idMemberDonate) return map;
  Joined donors;
  for (const std::string& uid : idMemberDonate) donors.entries.Add(uid);
  map.Set("idMemberDonate", donors);
  return map;
}

// A moreInfo without the limit gives 0, and AddMessage then takes a request for full, as 0 >= 0.
int ChatMessageAdvance::MaxDonate() const { return moreInfo ? moreInfo.Get(Advance::Constant::FirestoreKey::MAX_DONATE).Get<int>(0) : 0; }
