#include <SQLiteCpp/SQLiteCpp.h>

#include "services/backend/backend.h"
#include "services/backend/document_table.h"
#include "services/backend/write_rule.h"

// What players may do with their own documents, with mail and with chats. Teams and leaderboards change through functions alone.
namespace {

Value Field(const Document& document, const char* name) { return document ? document.fields.Get(name) : Value(); }
bool Keeps(const Document& before, const Document& after, std::initializer_list<const char*> names) {
  return std::all_of(names.begin(), names.end(), [&](const char* name) { return Field(before, name).Same(Field(after, name)); });
}

// What is dated in the future would stay the newest until then, and hide all others.
bool IsPast(const Value& date) { return date.IsNone() || (date.Is<DateTime>() && date.Get<DateTime>() <= Services::Now()); }

bool HasAccount(const std::string& player) {
  SQLite::Statement row(Service<Backend>().Data(), "SELECT 1 FROM accounts WHERE uid = ?");
  row.bind(1, player);
  return row.executeStep();
}

// ---------------------------------------------------------------- User

// A document whose account was deleted on another device stays deleted.
bool MayWriteUser(const std::string& player, const Document& before, const Document& after) {
  return after && after.id == player && Keeps(before, after, {"guild"}) && (!Field(after, "leftGuild") || Keeps(before, after, {"leftGuild"})) &&
         HasAccount(player);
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

// Of all others no game shows a letter, but each counts it. The oldest games told no kind.
bool IsOfAPlayersKind(const Document& mail) {
  static const std::set<std::string> kKinds = {"donate_coin", "donate_live", "kick_member", "team_offer", "mission_pass", "vip_subscription"};
  return !Field(mail, "info") || kKinds.contains(Field(mail, "info")["mailType"].Text());
}

// Letters last for 30 days at most, and the phone that sends one says when they end: its clock may be months ahead.
bool HasDates(const Document& mail) {
  const Value sent = Field(mail, "createdAt"), end = Field(mail, "ttl");
  return sent.Is<DateTime>() && IsPast(sent) && end.Is<DateTime>() && end.Get<DateTime>() <= Services::Now().AddYears(1);
}

bool MayWriteMail(const std::string& player, const Document& before, const Document& after) {
  if (player.empty()) return false;
  if (before)   // its recipient reads, takes and deletes it, and what it gives stays as it was
    return Field(before, "uid").Text() == player &&
           (!after || (Keeps(before, after, {"uid", "sender", "GiftMails"}) && (!Field(before, "takenBy") || Keeps(before, after, {"takenBy"}))));
  if (!after || Field(after, "sender").Text() != player || Field(after, "uid").Text().empty()) return false;
  if (!IsOfAPlayersKind(after) || !HasDates(after)) return false;
  const auto gifts = Field(after, "GiftMails").Get<ValueList>(nullptr);
  return !gifts || gifts.Empty() || (gifts.Count() == 1 && IsDonation(gifts[0]) && Field(after, "uid").Text() != player);
}

ValueMap MailSeenBy(const std::string& player, const Document& mail) {
  const bool isTheirs = !player.empty() && (Field(mail, "uid").Text() == player || Field(mail, "sender").Text() == player);
  const bool isOver = Field(mail, "ttl").Is<DateTime>() && Field(mail, "ttl").Get<DateTime>() < Services::Now();   // it is swept away later
  return isTheirs && !isOver ? mail.fields : ValueMap(nullptr);
}

// ---------------------------------------------------------------- UserChat

// Asked for each message that is read, so it doesn't read the player's whole document.
bool IsIn(const std::string& team, const std::string& player) {
  SQLite::Statement row(Service<Backend>().Data(), "SELECT 1 FROM documents WHERE collection = 'User' AND fields ->> '$.guild' = ? AND id = ?");
  row.bind(1, team);
  row.bind(2, player);
  return !team.empty() && row.executeStep();
}

// Teammates may add their own names to a request or a gift; a sample in assets/DevTools counts them in "donated". Their games send the whole
// message back, with dates in whole seconds.
bool OnlyAddsName(const std::string& player, const Document& before, const Document& after) {
  const auto rest = [](const Document& message) {
    const ValueMap fields = message.fields.Copy();
    for (const char* open : {"idMemberDonate", "donated", "updatedAt"}) fields.Remove(open);
    for (const char* date : {"createdAt", "ttl"})
      if (fields.Get(date).Is<DateTime>()) fields.Set(date, fields.Get(date).Get<DateTime>().UnixSeconds());
    return Value(fields).Text();
  };
  const ValueList names = Field(before, "idMemberDonate").Get<ValueList>(ValueList()).Copy();
  if (!names.Contains(player)) names.Add(player);
  const Value now = Field(after, "idMemberDonate");
  return rest(before) == rest(after) && (now.Same(names) || now.Same(Field(before, "idMemberDonate")));
}

// Whoever leaves a team says goodbye in its chat when he has left already.
bool MayWriteChat(const std::string& player, const Document& before, const Document& after) {
  if (player.empty() || !after || !IsPast(Field(after, "updatedAt"))) return false;
  const std::string channel = Field(after, "channel").Text();
  const bool isOwn = Field(after, "sender").Text() == player;
  if (!before) {
    const bool saysGoodbye = !channel.empty() && Field(after, "typeChat").Text() == "notification" &&
                             Field(DocumentTable::Get("User", player), "leftGuild").Text() == channel;
    return isOwn && IsPast(Field(after, "createdAt")) && (IsIn(channel, player) || saysGoodbye);
  }
  return Keeps(before, after, {"channel", "sender"}) && IsIn(channel, player) && (isOwn || OnlyAddsName(player, before, after));
}

ValueMap ChatSeenBy(const std::string& player, const Document& message) {
  return IsIn(Field(message, "channel").Text(), player) ? message.fields : ValueMap(nullptr);
}

const Registry<WriteRule>::Entry users("User", {.mayWrite = &MayWriteUser, .seenBy = &UserSeenBy}),
    purchases("UserIAP", {.mayWrite = &MayWritePurchase, .seenBy = [](const std::string&, const Document&) { return ValueMap(nullptr); }}),
    mails("UserMail", {.mayWrite = &MayWriteMail, .seenBy = &MailSeenBy}),
    chats("UserChat", {.mayWrite = &MayWriteChat, .seenBy = &ChatSeenBy, .date = "updatedAt"});

}   // namespace
