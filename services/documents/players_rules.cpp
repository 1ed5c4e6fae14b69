#include <SQLiteCpp/SQLiteCpp.h>

#include "services/backend/backend.h"
#include "services/documents/document_table.h"
#include "services/documents/write_rule.h"

// What players may do with their own documents, with mail and with chats. Teams and leaderboards change through functions alone.
namespace {

Value Field(const Document& document, const char* name) { return document ? document.fields.Get(name) : Value(); }

bool HasAccount(const std::string& player) {
  SQLite::Statement row(Service<Backend>().Data(), "SELECT 1 FROM accounts WHERE uid = ?");
  row.bind(1, player);
  return row.executeStep();
}

// ---------------------------------------------------------------- User

// A document whose account was deleted on another device stays deleted.
bool MayWriteUser(const std::string& player, const Document& before, const Document& after) {
  return after && after.id == player && Field(before, "guild").Same(Field(after, "guild")) && HasAccount(player);
}

ValueMap UserSeenBy(const std::string& player, const Document& document) {
  if (document.id == player) return document.fields;
  ValueMap seen;
  for (const char* open : {"firebaseUserId", "displayName", "country", "guild", "profile", "anonymousUserId", "guestUserId", "facebookUserId",
                           "appleUserId", "gamecenterUserId", "googleUserId"})
    if (document.fields.Has(open)) seen.Set(open, document.fields.Get(open));
  if (const Value level = document.fields.Get("gameData")["level"]) seen.Set("gameData", ValueMap{{"level", level}});
  return seen;
}

// ---------------------------------------------------------------- UserIAP

bool MayWritePurchase(const std::string&, const Document& before, const Document& after) { return !before && after; }

// ---------------------------------------------------------------- UserMail

// What a teammate may give at once. Richer gifts come from the backend itself.
bool IsDonation(const Value& gift) {
  const std::string name = gift["nameGift"].Text();
  const double count = gift["countGift"].Number(-1);
  return count >= 0 && ((name == "coin" && count <= 100) || (name == "live" && count <= 1));
}

bool MayWriteMail(const std::string& player, const Document& before, const Document& after) {
  if (player.empty()) return false;
  if (before) {   // its recipient reads and deletes it, and what it gives stays as it was
    const auto isKept = [&](const char* name) { return Field(before, name).Same(Field(after, name)); };
    return Field(before, "uid").Text() == player && (!after || (isKept("uid") && isKept("sender") && isKept("GiftMails") && (!Field(before, "takenBy") || isKept("takenBy"))));
  }
  if (!after || Field(after, "sender").Text() != player || Field(after, "uid").Text().empty()) return false;
  if (Field(after, "info")["mailType"].Text() == "system") return false;
  const auto gifts = Field(after, "GiftMails").Get<ValueList>(nullptr);
  return !gifts || std::all_of(gifts.begin(), gifts.end(), &IsDonation);
}

ValueMap MailSeenBy(const std::string& player, const Document& mail) {
  const bool isTheirs = !player.empty() && (Field(mail, "uid").Text() == player || Field(mail, "sender").Text() == player);
  return isTheirs ? mail.fields : ValueMap(nullptr);
}

// ---------------------------------------------------------------- UserChat

// Who leaves a team says so when he has left already, so a new message asks for no team.
bool MayWriteChat(const std::string& player, const Document& before, const Document& after) {
  if (player.empty() || !after) return false;
  if (!before) return Field(after, "sender").Text() == player;
  const std::string channel = Field(before, "channel").Text();
  return Field(after, "channel").Text() == channel && Field(after, "sender").Same(Field(before, "sender")) &&
         !channel.empty() && Field(DocumentTable::Get("User", player), "guild").Text() == channel;
}

const Registry<WriteRule>::Entry users("User", {.mayWrite = &MayWriteUser, .seenBy = &UserSeenBy}),
    purchases("UserIAP", {.mayWrite = &MayWritePurchase, .seenBy = [](const std::string&, const Document&) { return ValueMap(nullptr); }}),
    mails("UserMail", {.mayWrite = &MayWriteMail, .seenBy = &MailSeenBy}), chats("UserChat", {.mayWrite = &MayWriteChat});

}   // namespace
