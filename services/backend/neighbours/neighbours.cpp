/*
 * Keeps the teams of account holders lively. At each look Live takes a snapshot of every such team
 * with Visit, may bring in a newcomer, fills a nearly silent chat with older talk, and lets Act do
 * at most one thing. What a teammate says or gives now is written under his own uid, so the chat
 * and mail rules for players apply to it; only the invented memories are written directly. Hear
 * fills silent chats too, as soon as teams change. Everything that picks a speaker needs at least
 * one neighbour, which the callers check first.
 */
#include <SQLiteCpp/SQLiteCpp.h>

#include "engine/base/codec.h"
#include "engine/base/random.h"
#include "services/backend/backend.h"
#include "services/backend/neighbours/sayings.h"
#include "services/documents/document_table.h"
#include "services/functions/functions.h"
#include "services/teams/teams.h"
#include "services/world/world.h"

// Teammates made of code. In the teams of those who really play they answer, chat, ask for coins and help, a few acts a minute. They write
// as anybody does, by the rights of players.
namespace {

using Kind = DocumentWrite::Kind;

// A snapshot taken by Visit. What is written during a look doesn't show in it, so a newcomer or a
// fresh message counts from the next look on.
struct Team {
  std::string id;
  std::vector<ValueMap> neighbours;   // members without an account
  List<Document> talk;                // the newest first
  std::set<std::string> players;      // the others
};

// One generator for the whole job, seeded from random bytes on first use, so that each start of
// the backend gives other choices.
Random& Dice() {
  static Static<Random> dice{Random(std::hash<std::string>()(RandomBytes(8)))};
  return dice;
}
// The choice must not be empty, and since a reference into it is returned, it must outlive the use
// of the result.
template <class T>
const auto& Any(const T& choice) {
  return choice[static_cast<size_t>(Dice().Range(0, static_cast<int>(std::size(choice))))];
}

// ---------------------------------------------------------------- who is there

bool HasAccount(const std::string& uid) {
  SQLite::Statement row(Service<Backend>().Data(), "SELECT 1 FROM accounts WHERE uid = ?");
  row.bind(1, uid);
  return row.executeStep();
}

// A set, so that a team with several account holders is visited once. Players without a team add
// nothing.
std::set<std::string> TeamsOfPlayers() {
  std::set<std::string> teams;
  SQLite::Statement players(Service<Backend>().Data(), "SELECT uid FROM accounts");
  while (players.executeStep())
    if (const Document user = DocumentTable::Get("User", players.getColumn(0)))
      if (const std::string team = user.fields.Get("guild").Text(); !team.empty()) teams.insert(team);
  return teams;
}

// A team whose record is gone comes back with nobody in it, and callers then leave it alone.
Team Visit(const std::string& id) {
  Team team{.id = id};
  const Document record = DocumentTable::Get("UserGuild", id);
  const auto members = record ? record.fields.Get("members").Get<ValueList>(nullptr) : nullptr;
  if (members)
    for (const Value& member : members) {
      const std::string uid = member["uid"].Text();
      HasAccount(uid) ? void(team.players.insert(uid)) : team.neighbours.push_back(member.Get<ValueMap>());
    }
  // A donation renews updatedAt, so an old request can stand before newer messages here. Reply
  // therefore looks for the latest createdAt itself.
  team.talk = DocumentTable::Find({.collection = "UserChat", .where = {{"channel", DocumentQuery::Is::Equal, id}}, .orders = {{"updatedAt", true}}, .limit = 30});
  return team;
}

// ---------------------------------------------------------------- what they do

ValueMap Message(const Team& team, const ValueMap& from, const std::string& text, const std::string& type, double hours, DateTime at) {
  const ValueMap info{{"displayName", from.Get("name")}};
  if (const auto profile = from.Get("moreInfo").Get<ValueMap>(nullptr))
    for (const auto& [key, value] : profile) info.Set(key, value);
  // Only requests carry maxDonate. Help reads it back from the message and stops once that many
  // have given.
  const bool isAsked = type.starts_with("donate_");
  if (isAsked) info.Set("maxDonate", 5);
  return {{"channel", team.id}, {"sender", from.Get("uid")}, {"message", text},       {"createdAt", at},         {"updatedAt", at}, {"ttl", at.AddHours(hours)},
          {"isPublic", isAsked}, {"typeChat", type},          {"idMemberDonate", Value()}, {"moreInfo", info}};
}
// The chat rule wants the sender's own User document to name this team, so whoever speaks must
// have joined already. A message lasts 168 hours, seven days, unless told otherwise.
void Say(const Team& team, const ValueMap& from, const std::string& text, const std::string& type = "normal", double hours = 168) {
  DocumentTable::WriteAs(from.Get("uid").Text(), {{Kind::Set, "UserChat", ToHex(RandomBytes(10)), Message(team, from, text, type, hours, Services::Now())}});
}

std::string AnswerTo(const std::string& text) {
  // The added space lets a part that ends in a space match the last word too: "hi " is found in
  // "Hi", but not in "history". The first answer that matches wins, and empty parts are passed
  // over because they would match any text.
  const std::string heard = ToLower(text) + " ";
  for (const auto& answer : Neighbours::kAnswers)
    for (const std::string_view part : answer.heard)
      if (!part.empty() && Contains(heard, part)) return std::string(Any(answer.said));
  return std::string(Any(Neighbours::kElse));
}

// Each line chosen is also put into the caller's set, so several calls with one set avoid
// repeating each other. After 30 draws without a new line a repeated one will do.
std::string SmallTalk(std::set<std::string>& said) {
  for (int tries = 0; tries < 30; tries++)
    if (const std::string line(Any(Neighbours::kSmallTalk)); said.insert(line).second) return line;
  return std::string(Any(Neighbours::kSmallTalk));
}

// Somebody who plays wrote last, some moments ago.
bool Reply(const Team& team, DateTime now) {
  const Document* last = nullptr;
  for (const Document& message : team.talk)
    if (!last || message.fields.Get("createdAt").Get<DateTime>() > last->fields.Get("createdAt").Get<DateTime>()) last = &message;
  // When a neighbour wrote last there is nothing to answer, and this also keeps a player's message
  // from being answered twice.
  if (!last || !team.players.contains(last->fields.Get("sender").Text())) return false;
  const std::string type = last->fields.Get("typeChat").Text();
  const double age = (now - last->fields.Get("createdAt").Get<DateTime>()).TotalSeconds();
  // Requests for donations are left to Help, and after ten minutes an answer would come too late.
  if ((type != "normal" && type != "notification") || age > 600) return false;
  // True without an answer still ends the turn, so nobody talks past the player. A message 3
  // seconds old waits, and gets its answer at the next look, when it is about 23 seconds old.
  if (age < 6) return true;   // he is still being read
  Say(team, Any(team.neighbours), AnswerTo(last->fields.Get("message").Text()));
  return true;
}

// One of them helps whoever asks: with a mail, as players do, and with the name below the request.
void Help(const Team& team, DateTime now) {
  // At most one donation is made in a call. A request that can't be served now is skipped for the
  // next one.
  for (const Document& asked : team.talk) {
    const std::string type = asked.fields.Get("typeChat").Text(), whom = asked.fields.Get("sender").Text();
    if (!type.starts_with("donate_") || asked.fields.Get("ttl").Get<DateTime>() < now) continue;
    // Each donation renews updatedAt, so this also keeps two gifts to one request at least 20
    // seconds apart.
    if ((now - asked.fields.Get("updatedAt").Get<DateTime>()).TotalSeconds() < 20) continue;
    const auto donors = asked.fields.Get("idMemberDonate").Get<ValueList>(nullptr);
    if (donors && donors.Count() >= asked.fields.Get("moreInfo")["maxDonate"].Whole()) continue;
    const ValueMap helper = Any(team.neighbours);
    const Value uid = helper.Get("uid");
    // The helper is drawn anew for each request. If he asked for it himself or has given already,
    // nobody else is tried for it in this call.
    if (uid.Text() == whom || (donors && donors.Contains(uid))) continue;
    const bool isCoin = type == "donate_coin";
    std::vector<DocumentWrite> writes = {{Kind::Merge, "UserChat", asked.id, {{"idMemberDonate", Joined{{uid}}}, {"updatedAt", ServerTime()}}}};
    // Only account holders get the mail; a neighbour who asked just gets the name below his
    // request. 20 coins or 1 live stay within what the mail rule lets a teammate give. The names
    // in braces are stored as they are.
    if (team.players.contains(whom))
      writes.push_back({Kind::Set,
                        "UserMail",
                        ToHex(RandomBytes(10)),
                        {{"uid", whom},
                         {"sender", uid},
                         {"createdAt", ServerTime()},
                         {"ttl", now.AddDays(30)},
                         {"GiftMails", ValueList{ValueMap{{"nameGift", isCoin ? "coin" : "live"}, {"countGift", isCoin ? 20 : 1}}}},
                         {"info", ValueMap{{"senderName", helper.Get("name")},
                                           {"mailType", type},
                                           {"title", "Team Donate"},
                                           {"description", isCoin ? "{senderName} send you coins!" : "{senderName} send you a live!"},
                                           {"content", isCoin ? "Dear {displayName},\n{senderName} sent coins to you!" : "Dear {displayName},\n{senderName} sent a live to you!"},
                                           {"isRead", false}}}}});
    DocumentTable::WriteAs(uid.Text(), writes);
    return;
  }
}

void Ask(const Team& team, DateTime now) {
  const ValueMap who = Any(team.neighbours);
  int open = 0;
  // His own open request counts 10 and anybody else's 1, with a limit of 2. So he never has two at
  // once, and the team asks no more while two others wait.
  for (const Document& message : team.talk)
    if (message.fields.Get("typeChat").Text() == "donate_coin" && message.fields.Get("ttl").Get<DateTime>() > now)
      open += message.fields.Get("sender").Same(who.Get("uid")) ? 10 : 1;
  if (open >= 2) return;
  Say(team, who, "asked for coins", "donate_coin", 24);
}

void Chat(const Team& team) {
  std::set<std::string> said;
  for (const Document& message : team.talk) said.insert(message.fields.Get("message").Text());
  Say(team, Any(team.neighbours), SmallTalk(said));
}

// Nobody finds a silent team: it has talked before anybody came. Who came later has nothing to remember.
void Remember(Team team, DateTime now) {
  double hours = 30;
  std::erase_if(team.neighbours, [&](const ValueMap& one) { return one.Get("joinedAt").Get<DateTime>() > now.AddHours(-hours); });
  if (team.neighbours.empty()) return;
  std::set<std::string> said;
  std::vector<DocumentWrite> writes;
  // The first message lies 30 hours back and each later one at 0.45 to 0.8 of the distance before
  // it, so talk grows denser towards now. The ninth falls between about 6 minutes and 5 hours ago;
  // the added 0.05 hours keep it from touching the present.
  for (int i = 0; i < 9; i++, hours *= Dice().Range(0.45f, 0.8f))
    writes.push_back({Kind::Set, "UserChat", ToHex(RandomBytes(10)),
                      Message(team, Any(team.neighbours), SmallTalk(said), "normal", 168, now.AddHours(-hours - 0.05))});
  // One write holds messages of several senders, which WriteAs with its single name couldn't do.
  DocumentTable::Write(writes);
}

// The team as its members' games tell it to the board.
void TellBoard(const std::string& player, const std::string& id) {
  const Document team = DocumentTable::Get("UserGuild", id);
  const ValueList members = team.fields.Get("members").Get<ValueList>();
  int levels = 0;
  for (const Value& member : members) levels += member["level"].Whole();
  Functions::CallAs(player, "pushLeaderboardData",
                    {{"leaderboardId", World::kTeams}, {"value", levels}, {"isGuild", true}, {"countMember", members.Count()},
                     {"badgeId", team.fields.Get("badgeId")}, {"displayName", team.fields.Get("name")}, {"expireTime", 2'592'000}});
}

// Whoever founds a team doesn't stay alone: people without one come by, soon the first of them, the others ever more rarely.
void Welcome(const Team& team) {
  const size_t members = team.neighbours.size() + team.players.size();
  // The chance falls with the square of the size: 70% at each look for a lone founder, 17.5% with
  // two members, 0.7% with ten.
  if (team.players.empty() || members >= 30 || Dice().Range(0.0f, 1.0f) > 0.7f / static_cast<float>(members * members)) return;
  const Document record = DocumentTable::Get("UserGuild", team.id);
  // In a closed team the call below would only leave an application waiting for the leader.
  if (!record.fields.Get("isPublic").Get<bool>(true)) return;
  // The first id after a random one makes a cheap random pick. When no fitting id follows, nobody
  // comes this time and a later look draws again.
  SQLite::Statement loner(Service<Backend>().Data(),
                          "SELECT id FROM documents WHERE collection = 'User' AND fields ->> '$.guild' IS NULL AND id > ? AND fields ->> '$.profile.level' >= ? "
                          "AND id NOT IN (SELECT uid FROM accounts) ORDER BY id LIMIT 1");
  loner.bind(1, ToHex(RandomBytes(4)));
  loner.bind(2, ParseInt(record.fields.Get("levelRequire").Text()).value_or(0));
  if (!loner.executeStep()) return;
  const Document user = DocumentTable::Get("User", loner.getColumn(0));
  const Value profile = user.fields.Get("profile");
  if (!Functions::CallAs(user.id, "sendGuildApplication", {{"guildId", team.id}})["success"].Get<bool>()) return;
  const ValueMap entry{{"name", user.fields.Get("displayName")},
                       {"level", profile["level"]},
                       {"moreInfo", ValueMap{{"avatar", profile["avatar"]}, {"frame", profile["frame"]}}}};
  Functions::CallAs(user.id, "updateGuildMemberInfo", entry);
  TellBoard(user.id, team.id);
  // The uid is added only now, because updateGuildMemberInfo refuses arguments of that name, while
  // the message needs it as its sender.
  entry.Set("uid", user.id);
  Say(team, entry, entry.Get("name").Text() + " joined the team", "notification");
}

void Act(const Team& team, DateTime now) {
  if (Reply(team, now)) return;
  // Of 100 equal chances 40 go to help, 7 to small talk and 1 to a request for coins; the rest
  // pass in silence. At 180 looks an hour that makes some 12 lines of small talk.
  const int dice = Dice().Range(0, 100);   // a look every twenty seconds
  if (dice < 40)
    Help(team, now);
  else if (dice < 47)
    Chat(team);
  else if (dice == 47)
    Ask(team, now);
}

// A player's chat begins where it stands when he joins, so a silent team gets its memories at that moment.
void Hear(std::string collection) {
  // Memories are written to UserChat, so they don't pass this test and can't set it off again.
  if (collection == "UserGuild")
    for (const std::string& id : TeamsOfPlayers())
      if (const Team team = Visit(id); !team.neighbours.empty() && team.talk.Count() < 4) Remember(team, Services::Now());
}

bool Live(DateTime, DateTime now) {
  auto& changes = Service<Backend>().Changes;
  // Live runs again and again, so the old subscription goes first; otherwise Hear would be called
  // once more for every look so far.
  changes.Remove(&Hear);
  changes.Add(&Hear);
  for (const std::string& id : TeamsOfPlayers()) {
    const Team team = Visit(id);
    Welcome(team);
    if (team.neighbours.empty()) continue;
    if (team.talk.Count() < 4) Remember(team, now);
    Act(team, now);
  }
  return false;
}
const Registry<BackendJob>::Entry neighbours("neighbours", {TimeSpan::FromSeconds(20), &Live});

}   // namespace
