/*
 * Reads a team from the document tables and builds what its computer members write there. Visit
 * splits the members by whether they have an account and adds the recent talk; the result is a
 * snapshot, so a caller that acts repeatedly has to read the talk again. Message and Mail only
 * build a write, which lets callers store several together, while Say stores its message at once.
 * Times come from the caller, as some messages are dated back.
 */
#include "services/backend/computer_players/team.h"

#include <SQLiteCpp/SQLiteCpp.h>

#include "engine/base/codec.h"
#include "services/backend/backend.h"
#include "services/backend/computer_players/sayings.h"

namespace Neighbours {

using Kind = DocumentWrite::Kind;

// One generator serves the draws of Any as well. It is seeded at the first call from random bytes,
// so that runs differ.
Random& Dice() {
  static Static<Random> dice{Random(std::hash<std::string>()(RandomBytes(8)))};
  return dice;
}

// ---------------------------------------------------------------- who is there

static bool HasAccount(const std::string& uid) {
  SQLite::Statement row(Service<Backend>().Data(), "SELECT 1 FROM accounts WHERE uid = ?");
  row.bind(1, uid);
  return row.executeStep();
}

// A set, so a team with two players in it is visited once.
std::set<std::string> TeamsOfPlayers() {
  std::set<std::string> teams;
  SQLite::Statement players(Service<Backend>().Data(), "SELECT uid FROM accounts");
  // Accounts whose user document is missing or names no team drop out here.
  while (players.executeStep())
    if (const Document user = DocumentTable::Get("User", players.getColumn(0)))
      if (const std::string team = user.fields.Get("guild").Text(); !team.empty()) teams.insert(team);
  return teams;
}

List<Document> TalkOf(const std::string& id) {   // but for what was written while the clock stood ahead
  // Sorted by the last change, not by creation: a request from 10:00 that gets help at 10:05 moves
  // ahead of a line from 10:03. Whoever wants the line written last has to compare createdAt, as
  // Reply does.
  return DocumentTable::Find({.collection = "UserChat",
                              .where = {{"channel", DocumentQuery::Is::Equal, id}, {"updatedAt", DocumentQuery::Is::AtMost, ServerTime()}},
                              .orders = {{"updatedAt", true}},
                              .limit = 30});
}

// A team without a record comes back with no members, though its talk is still looked up. The
// neighbours keep the order of the member list, from which Welcome takes the last as the newcomer.
Team Visit(const std::string& id) {
  Team team{.id = id, .neighbours = {}, .talk = TalkOf(id), .players = {}};
  const Document record = DocumentTable::Get("UserGuild", id);
  const auto members = record ? record.fields.Get("members").Get<ValueList>(nullptr) : nullptr;
  if (members)
    for (const Value& member : members) {
      const std::string uid = member["uid"].Text();
      // The cast gives both branches the type void, since insert returns a pair and push_back
      // nothing.
      HasAccount(uid) ? void(team.players.insert(uid)) : team.neighbours.push_back(member.Get<ValueMap>());
    }
  return team;
}

// ---------------------------------------------------------------- what they write

static std::string NewId() { return ToHex(RandomBytes(10)); }

DocumentWrite Message(const Team& team, const ValueMap& from, const std::string& text, const std::string& type, double hours, DateTime at) {
  const ValueMap info{{"displayName", from.Get("name")}};
  if (const auto profile = from.Get("moreInfo").Get<ValueMap>(nullptr))
    for (const auto& [key, value] : profile) info.Set(key, value);
  // Help passes over a request once its list of donors has this many entries.
  if (type.starts_with("donate_")) info.Set("maxDonate", 5);
  // The lifetime counts from the given time, not from now: a line dated 30 hours back with 168
  // hours to live has 138 left. The empty idMemberDonate tells Help that nobody has given yet.
  return {Kind::Set,
          "UserChat",
          NewId(),
          {{"channel", team.id},
           {"sender", from.Get("uid")},
           {"message", text},
           {"createdAt", at},
           {"updatedAt", at},
           {"ttl", at.AddHours(hours)},
           {"isPublic", type != "normal"},
           {"typeChat", type},
           {"idMemberDonate", Value()},
           {"moreInfo", info}}};
}
// WriteAs takes a single uid, so Remember, whose lines come from several members, stores them with
// Write instead.
void Say(const Team& team, const ValueMap& from, const std::string& text, DateTime at, const std::string& type, double hours) {
  DocumentTable::WriteAs(from.Get("uid").Text(), {Message(team, from, text, type, hours, at)});
}

// The gifts may be empty, as in the letters of Treat, which only point to the chat.
DocumentWrite Mail(const std::string& whom, const ValueMap& from, const std::string& type, const ValueList& gifts, DateTime at, double days) {
  const auto& letter = *std::find_if(std::begin(kLetters), std::end(kLetters), [&](const auto& one) { return one.type == type; });
  return {Kind::Set,
          "UserMail",
          NewId(),
          {{"uid", whom},
           {"sender", from.Get("uid")},
           {"createdAt", at},
           {"ttl", at.AddDays(days)},
           {"GiftMails", gifts},
           {"info", ValueMap{{"senderName", from.Get("name")},
                             {"mailType", type},
                             {"title", std::string(letter.title)},
                             {"description", std::string(letter.description)},
                             {"content", std::string(letter.content)},
                             {"isRead", false}}}}};
}

}   // namespace Neighbours
