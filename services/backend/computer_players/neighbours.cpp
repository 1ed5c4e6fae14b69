#include <SQLiteCpp/SQLiteCpp.h>

#include "engine/base/codec.h"
#include "services/backend/backend.h"
#include "services/backend/computer_players/sayings.h"
#include "services/backend/computer_players/team.h"
#include "services/backend/computer_players/world.h"
#include "services/backend/teams/teams.h"
#include "services/functions/functions.h"

// Teammates made of code. In the teams of those who really play they answer, chat, ask for coins and help, a few acts a minute. They write
// as anybody does, by the rights of players.
namespace {

using namespace Neighbours;
using Kind = DocumentWrite::Kind;

std::string AnswerTo(const std::string& text) {
  const std::string heard = ToLower(text) + " ";
  for (const auto& answer : kAnswers)
    for (const std::string_view part : answer.heard)
      if (!part.empty() && Contains(heard, part)) return std::string(Any(answer.said));
  return std::string(Any(kElse));
}

std::string SmallTalk(std::set<std::string>& said) {
  for (int tries = 0; tries < 30; tries++)
    if (const std::string line(Any(kSmallTalk)); said.insert(line).second) return line;
  return std::string(Any(kSmallTalk));
}

// ---------------------------------------------------------------- what they do

// Somebody who plays wrote last, some moments ago.
bool Reply(const Team& team, DateTime now) {
  const Document* last = nullptr;
  for (const Document& message : team.talk)
    if (!last || message.fields.Get("createdAt").Get<DateTime>() > last->fields.Get("createdAt").Get<DateTime>()) last = &message;
  if (!last || !team.players.contains(last->fields.Get("sender").Text())) return false;
  const std::string type = last->fields.Get("typeChat").Text();
  const double age = (now - last->fields.Get("createdAt").Get<DateTime>()).TotalSeconds();
  if (type.starts_with("donate_") || age > 600) return false;
  if (age < 6) return true;   // he is still being read
  Say(team, Any(team.neighbours), AnswerTo(last->fields.Get("message").Text()), now);
  return true;
}

// The team sees who has helped how often since Monday.
void CountHelp(const ValueMap& helper, DateTime now) {
  const auto monday = [](DateTime at) { return at.AddDays(-((static_cast<int>(at.DayOfWeek()) + 6) % 7)).Date(); };
  const bool isThisWeek = monday(DateTime::FromUnix(helper.Get("helpAt").Whole())) == monday(now);
  Functions::CallAs(helper.Get("uid").Text(), "updateGuildMemberInfo",
                    {{"help", isThisWeek ? helper.Get("help").Whole() + 1 : 1}, {"helpAt", now.UnixSeconds()}});
}

// One of them helps whoever asks: with a mail, as players do, and with the name below the request.
void Help(const Team& team, DateTime now) {
  for (const Document& asked : team.talk) {
    const std::string type = asked.fields.Get("typeChat").Text(), whom = asked.fields.Get("sender").Text();
    if (!type.starts_with("donate_") || asked.fields.Get("ttl").Get<DateTime>() < now) continue;
    if ((now - asked.fields.Get("updatedAt").Get<DateTime>()).TotalSeconds() < 20) continue;
    const auto donors = asked.fields.Get("idMemberDonate").Get<ValueList>(nullptr);
    if (donors && donors.Count() >= asked.fields.Get("moreInfo")["maxDonate"].Whole()) continue;
    std::vector<ValueMap> helpers = team.neighbours;
    std::erase_if(helpers, [&](const ValueMap& one) { return one.Get("uid").Text() == whom || (donors && donors.Contains(one.Get("uid"))); });
    if (helpers.empty()) continue;
    const ValueMap helper = Any(helpers);
    const Value uid = helper.Get("uid");
    std::vector<DocumentWrite> writes = {{Kind::Merge, "UserChat", asked.id, {{"idMemberDonate", Joined{{uid}}}, {"updatedAt", now}}}};
    const bool isCoin = type == "donate_coin";
    if (team.players.contains(whom))
      writes.push_back(Mail(whom, helper, type, {ValueMap{{"nameGift", isCoin ? "coin" : "live"}, {"countGift", isCoin ? 20 : 1}}}, now, 30));
    DocumentTable::WriteAs(uid.Text(), writes);
    CountHelp(helper, now);
    return;
  }
}

void Ask(const Team& team, DateTime now) {
  const ValueMap who = Any(team.neighbours);
  int open = 0;
  for (const Document& message : team.talk)
    if (message.fields.Get("typeChat").Text() == "donate_coin" && message.fields.Get("ttl").Get<DateTime>() > now)
      open += message.fields.Get("sender").Same(who.Get("uid")) ? 10 : 1;
  if (open < 2) Say(team, who, "asked for coins", now, "donate_coin", 24);
}

void Chat(const Team& team, DateTime now) {
  std::set<std::string> said;
  for (const Document& message : team.talk) said.insert(message.fields.Get("message").Text());
  Say(team, Any(team.neighbours), SmallTalk(said), now);
}

// One of them buys something that has a gift for the team, about once a day for each player: whoever goes from team to team finds no more.
void Treat(const Team& team, DateTime now) {
  constexpr const char* kTreats = "NeighbourTreats";
  constexpr double kHoursBetween = 20;
  for (const std::string& player : team.players)
    if (const Document last = DocumentTable::Get(kTreats, player); last && (now - last.fields.Get("at").Get<DateTime>()).TotalHours() < kHoursBetween)
      return;
  const ValueMap buyer = Any(team.neighbours);
  const auto& bought = Any(kPurchases);
  Say(team, buyer, "team offer", now, std::string(bought.offer));
  std::vector<DocumentWrite> letters, treats;
  for (const std::string& player : team.players) {
    letters.push_back(Mail(player, buyer, std::string(bought.letter), {}, now, 1));
    treats.push_back({Kind::Set, kTreats, player, {{"at", now}}});
  }
  DocumentTable::WriteAs(buyer.Get("uid").Text(), letters);
  DocumentTable::Write(treats);
}

// Nobody finds a silent team: it has talked before anybody came. Who came later has nothing to remember.
void Remember(Team team, DateTime now) {
  double hours = 30;
  std::erase_if(team.neighbours, [&](const ValueMap& one) { return one.Get("joinedAt").Get<DateTime>() > now.AddHours(-hours); });
  if (team.neighbours.empty()) return;
  std::set<std::string> said;
  std::vector<DocumentWrite> writes;
  for (int i = 0; i < 9; i++, hours *= Dice().Range(0.45f, 0.8f))
    writes.push_back(Message(team, Any(team.neighbours), SmallTalk(said), "normal", 168, now.AddHours(-hours - 0.05)));
  DocumentTable::Write(writes);
  Treat(team, now.AddMinutes(-2));
}

// The team as its members' games tell it to the board.
void TellBoard(const std::string& player, const std::string& id) {
  const Document team = DocumentTable::Get("UserGuild", id);
  const ValueList members = team.fields.Get("members").Get<ValueList>();
  int levels = 0;
  for (const Value& member : members) levels += member["level"].Whole();
  Functions::CallAs(player, "pushLeaderboardData",
                    {{"leaderboardId", World::kTeams},
                     {"value", levels},
                     {"isGuild", true},
                     {"countMember", members.Count()},
                     {"badgeId", team.fields.Get("badgeId")},
                     {"displayName", team.fields.Get("name")},
                     {"expireTime", 2'592'000}});
}

// Whoever founds a team doesn't stay alone: people without one come by, soon the first of them, the others ever more rarely.
void Welcome(const Team& team) {
  const size_t members = team.neighbours.size() + team.players.size();
  if (team.players.empty() || members >= 30 || Dice().Range(0.0f, 1.0f) > 0.7f / static_cast<float>(members * members)) return;
  const Document record = DocumentTable::Get("UserGuild", team.id);
  if (!record.fields.Get("isPublic").Get<bool>(true)) return;
  SQLite::Statement loner(
      Service<Backend>().Data(),
      "SELECT id FROM documents WHERE collection = 'User' AND fields ->> '$.guild' IS NULL AND id > ? AND fields ->> '$.profile.level' >= ? "
      "AND id NOT IN (SELECT uid FROM accounts) ORDER BY id LIMIT 1");
  loner.bind(1, ToHex(RandomBytes(4)));
  loner.bind(2, ParseInt(record.fields.Get("levelRequire").Text()).value_or(0));
  if (!loner.executeStep()) return;
  const std::string newcomer = loner.getColumn(0);
  if (!Functions::CallAs(newcomer, "sendGuildApplication", {{"guildId", team.id}})["success"].Get<bool>()) return;
  TellBoard(newcomer, team.id);
  const ValueMap entry = Visit(team.id).neighbours.back();
  Say(team, entry, entry.Get("name").Text() + " joined the team", Services::Now(), "notification");
}

// ---------------------------------------------------------------- when

// A look every twenty seconds, while somebody plays.
void Act(const Team& team, DateTime now) {
  if (Reply(team, now)) return;
  const int dice = Dice().Range(0, 100);
  if (dice < 40)
    Help(team, now);
  else if (dice < 47)
    Chat(team, now);
  else if (dice == 47)
    Ask(team, now);
  else if (dice == 48)
    Treat(team, now);
}

// Whoever comes back finds that the others went on: an act or two an hour, and everybody who asked has been helped.
void GoOn(Team team, DateTime since, DateTime now) {
  constexpr double kDaysToTell = 1;
  DateTime at = std::max(since.AddMinutes(2), now.AddDays(-kDaysToTell));
  for (; at < now; at = at.AddMinutes(Dice().Range(15, 60))) {
    team.talk = TalkOf(team.id);
    if (Reply(team, at)) continue;
    Help(team, at);
    const int dice = Dice().Range(0, 100);
    if (dice < 25)
      Chat(team, at);
    else if (dice < 31)
      Ask(team, at);
    else if (dice < 36)
      Treat(team, at);
  }
}

// A player's chat begins where it stands when he joins, so a silent team gets its memories at that moment.
void Hear(std::string collection) {
  if (collection == "UserGuild")
    for (const std::string& id : TeamsOfPlayers())
      if (const Team team = Visit(id); !team.neighbours.empty() && team.talk.Count() < 4) Remember(team, Services::Now());
}

bool Live(DateTime since, DateTime now) {
  constexpr double kMinutesAway = 10;
  auto& changes = Service<Backend>().Changes;
  changes.Remove(&Hear);
  changes.Add(&Hear);
  for (const std::string& id : TeamsOfPlayers()) {
    const Team team = Visit(id);
    Welcome(team);
    if (team.neighbours.empty()) continue;
    if (team.talk.Count() < 4) Remember(team, now);
    if ((now - since).TotalMinutes() > kMinutesAway)
      GoOn(team, since, now);
    else
      Act(team, now);
  }
  return false;
}
const Registry<BackendJob>::Entry neighbours("neighbours", {TimeSpan::FromSeconds(20), &Live});

}   // namespace
