#include <SQLiteCpp/SQLiteCpp.h>

#include "engine/base/codec.h"
#include "engine/base/random.h"
#include "services/backend/backend.h"
#include "services/backend/computer_players/world.h"
#include "services/backend/computer_players/world_names.h"
#include "services/backend/document_table.h"
#include "services/backend/leaderboards/seasons.h"
#include "services/backend/teams/teams.h"

namespace {

using Kind = DocumentWrite::Kind;

constexpr int kTeams = 2000, kPeople = 10'000, kPeopleAtOnce = 20, kBadges = 20, kClosedSeasons = 3;
constexpr int kTeamsOpen = 21;   // the level that teams ask for

// ---------------------------------------------------------------- boards

ValueMap Gift(int from, int to, std::initializer_list<std::pair<const char*, int>> gifts) {
  const ValueList list;
  for (const auto& [name, count] : gifts) list.Add(ValueMap{{"nameGift", name}, {"countGift", count}});
  return {{"minRank", from}, {"maxRank", to}, {"gifts", list}};
}

void MakeBoards() {
  const ValueMap season{
      {"lifeCycle", "monthly"},
      {"historyTopCount", 50},
      {"giftConfig", ValueList{Gift(0, 0, {{"coin", 3000}, {"hint", 5}, {"magnet", 5}}), Gift(1, 2, {{"coin", 1500}, {"hint", 3}, {"magnet", 3}}),
                               Gift(3, 9, {{"coin", 500}, {"hint", 2}}), Gift(10, 99, {{"coin", 100}})}}};
  const auto board = [](const char* id, const char* name, const char* aggregation, const char* type) {
    return DocumentWrite{
        Kind::Merge, "Leaderboard", id, {{"name", name}, {"aggregation", aggregation}, {"sorting", "desc"}, {"topItemsLimit", 100}, {"type", type}}};
  };
  DocumentTable::Write({board(World::kPlayers, "Players", "maximum", "default"),
                        board(World::kTeams, "Teams", "last", "default"),
                        board(World::kSeason, "Season", "sum", "seasonal"),
                        {Kind::Merge, "Leaderboard", World::kSeason, {{"seasonal", season}, {"onProcessing", false}}}});
}

// What one call makes is written together, which takes a third of the time.
struct Written {
  struct Score {
    const char* board;
    std::string owner;
    int value;
    std::string country;
    ValueMap fields;
  };
  std::vector<DocumentWrite> documents;
  std::vector<Score> scores;

  void Store() const {
    DocumentTable::Write(documents);
    SQLite::Statement put(Service<Backend>().Data(), "INSERT OR REPLACE INTO scores(board, owner, value, country, fields) VALUES(?, ?, ?, ?, ?)");
    for (const Score& score : scores) {
      put.reset();
      put.bind(1, score.board);
      put.bind(2, score.owner);
      put.bind(3, score.value);
      put.bind(4, score.country);
      put.bind(5, Json::Write(score.fields));
      put.exec();
    }
  }
};

// ---------------------------------------------------------------- people

// Ids that rise while the world is made, though they look like any other: what is written together lies together in the tables. Chance
// alone would have each call touch them all over, and the disk write a hundred times what is there in the end.
std::string IdOf(size_t number, int all, int bytes) {
  const auto part = static_cast<unsigned>(number * 0xFFFF / static_cast<size_t>(all)) & 0xFFFF;
  return ToHex(std::string{static_cast<char>(part >> 8), static_cast<char>(part)}) + ToHex(RandomBytes(bytes - 2));
}

struct Person {
  std::string uid, name, country, face, frame;
  int level = 1;

  ValueMap Looks() const {   // what has to be unlocked shows only with its permission
    return {{"avatar", face}, {"frame", frame}, {"unlockedAvatars", ValueMap{{face, Value()}}}, {"unlockedFrames", ValueMap{{frame, Value()}}}};
  }
};

struct Maker {
  Random random;
  std::vector<std::pair<std::string, std::string>> people;
  size_t next = 0;

  template <size_t N>
  const char* Any(const std::array<World::Look, N>& looks, int level) {
    for (;;)
      if (const World::Look& look = looks[static_cast<size_t>(random.Range(0, int(N)))]; look.level <= level) return look.code;
  }

  Person One(int from = 1) {   // their levels begin there
    const std::string uid = IdOf(next, kPeople, 14);
    const auto& [name, country] = people[next++ % people.size()];
    // Half of them live where most players do, so that their boards are lively.
    static constexpr std::array kBigOnes = {"US", "GB", "DE", "FR", "BR", "JP", "IN", "ID", "MX", "ES", "IT", "CA", "VN", "PL", "TR", "AU"};
    const std::string home = random.Range(0, 2) ? kBigOnes[static_cast<size_t>(random.Range(0, int(kBigOnes.size())))] : country;
    const int level = from + static_cast<int>(30 / std::sqrt(1.0001 - random.Range(0.0f, 0.9999f)) - 29.9);   // many begin, few pass a thousand
    return {uid, std::string(Trim(name)), home, Any(World::kFaces, level), Any(World::kFrames, level), level};
  }
};

int MostWon(TimeSpan run) { return 3 + static_cast<int>(run.TotalDays() * 12); }   // by anybody, since a season began

// A season that has run for some days finds many who played in it. Whoever has come far has won much in it, too: nobody has won more levels
// in a season than ever.
void FillSeason() {
  SQLite::Database& data = Service<Backend>().Data();
  SQLite::Statement count(data, "SELECT count(*) FROM (SELECT 1 FROM scores WHERE board = ? LIMIT 300)");
  count.bind(1, World::kSeason);
  if (!count.executeStep() || count.getColumn(0).getInt() >= 300) return;
  SQLite::Statement sixth(data, "SELECT count(*) / 6 FROM scores WHERE board = ?");
  sixth.bind(1, World::kPlayers);
  if (!sixth.executeStep()) return;
  SQLite::Statement fill(data,
                         "INSERT OR IGNORE INTO scores(board, owner, value, country, fields) SELECT ?1, owner, "
                         "min(value - 1, 1 + CAST(?2 * (1 - sqrt(1. * row_number() OVER () / ?4)) * (80 + abs(random()) % 21) / 100 AS INT)), "
                         "country, fields FROM (SELECT * FROM scores WHERE board = ?3 AND value > 1 AND owner NOT IN (SELECT uid FROM accounts) "
                         "ORDER BY value DESC LIMIT ?4)");
  fill.bind(1, World::kSeason);
  fill.bind(2, MostWon(Services::Now() - Seasons::BeginOf("monthly", Services::Now())));
  fill.bind(3, World::kPlayers);
  fill.bind(4, sixth.getColumn(0).getInt());
  fill.exec();
}

Static<Maker> making;   // only a help: its people are asked for again after a start

// What the card of somebody tells who has won so many levels. They are the same for all: of 37 triples or so, and from 20 on each tenth is hard.
ValueMap StatsAfter(int levels) {
  return {{"levels", levels}, {"hard", std::max(levels / 10 - 1, 0)}, {"days", 1 + levels / 4}, {"kinds", levels * 37}};
}

void Enter(const Person& person, const std::string& team, const std::string& teamName, const std::string& badge, Random& random, Written& written) {
  const int won = person.level - 1;
  const ValueMap stats = StatsAfter(won);
  stats.Set("streak", std::min(won, 3 + won % 23));
  stats.Set("gifts", person.level % 41);
  const DateTime joined = Services::Now().AddDays(-stats.Get("days").Whole() - random.Range(10, 400));
  const ValueMap profile = person.Looks(), more = person.Looks();
  profile.Set("level", person.level);
  profile.Set("joinedTime", joined);
  profile.Set("stats", stats);
  const ValueMap user{{"firebaseUserId", person.uid},
                      {"displayName", person.name},
                      {"country", person.country},
                      {"profile", profile},
                      {"gameData", ValueMap{{"level", won}}}};
  if (!team.empty()) user.Set("guild", team);
  written.documents.push_back({Kind::Set, "User", person.uid, user});
  const Value none;
  more.Set("guildID", team.empty() ? none : Value(team));
  more.Set("guildName", team.empty() ? none : Value(teamName));
  more.Set("guildBadgeID", badge);
  more.Set("displayName", person.name);
  written.scores.push_back({World::kPlayers, person.uid, person.level, person.country, {{"moreInfo", more}}});
}

void MakeTeam(int number, Maker& maker, Written& written) {
  Random& random = maker.random;
  const auto words = static_cast<int>(World::kFirstWords.size());
  const std::string id = IdOf(static_cast<size_t>(number), kTeams, 10), badge = ToText(random.Range(0, kBadges)),
                    name = std::string(World::kFirstWords[static_cast<size_t>(number % words)]) + " " +
                           World::kLastWords[static_cast<size_t>((number / words + number * 7) % words)];
  const int size = std::clamp(static_cast<int>(1.2 / std::pow(1.001 - random.Range(0.0f, 1.0f), 0.8)), 1, Teams::kMostMembers);
  const ValueList members;
  int64_t levels = 0;
  std::string country;
  for (int i = 0; i < size; i++) {
    const Person person = maker.One(kTeamsOpen);
    if (i == 0) country = person.country;
    levels += person.level;
    members.Add(ValueMap{{"uid", person.uid},
                         {"role", i == 0 ? "admin" : "member"},
                         {"joinedAt", Services::Now().AddDays(i - 200)},
                         {"name", person.name},
                         {"help", random.Range(0, 9)},
                         {"helpAt", Services::Now().AddHours(-random.Range(1, 90)).UnixSeconds()},
                         {"level", person.level},
                         {"moreInfo", person.Looks()}});
    Enter(person, id, name, badge, random, written);
  }
  const int asksMore = size < Teams::kMostMembers ? 0 : random.Range(0, 6) * 5;   // whoever has room takes newcomers
  written.documents.push_back({Kind::Set,
                               "UserGuild",
                               id,
                               {{"name", name},
                                {"description", World::kMottos[static_cast<size_t>(random.Range(0, int(World::kMottos.size())))]},
                                {"levelRequire", ToText(kTeamsOpen + asksMore)},
                                {"badgeId", badge},
                                {"isPublic", true},
                                {"country", country},
                                {"members", members},
                                {"privateData", ValueMap{{"memberCount", size}}}}});
  written.scores.push_back(
      {World::kTeams, id, static_cast<int>(levels), country, {{"countMember", size}, {"isGuild", true}, {"badgeId", badge}, {"displayName", name}}});
}

// Seasons that were over before this backend began.
void MakeHistory(Maker& maker) {
  FillSeason();
  const Document board = DocumentTable::Get("Leaderboard", World::kSeason);
  DateTime end = Seasons::BeginOf("monthly", Services::Now());
  for (int i = 0; i < kClosedSeasons; i++) {
    const DateTime begin = Seasons::BeginOf("monthly", end.AddDays(-3));
    const std::string id = ToHex(RandomBytes(10));
    std::vector<DocumentWrite> writes = {{Kind::Set, "LeaderboardHistory", id, Seasons::HistoryOf(board, begin, end)}};
    SQLite::Statement rows(Service<Backend>().Data(), "SELECT owner, country, fields, value FROM scores WHERE board = ? ORDER BY value DESC LIMIT ?");
    rows.bind(1, World::kPlayers);
    rows.bind(2, 50 * kClosedSeasons);
    int value = maker.random.Range(300, 420);
    for (int place = 0; rows.executeStep(); place++) {
      if (place % kClosedSeasons != i) continue;   // each season has winners of its own
      const ValueMap entry = Json::Parse(rows.getColumn(2).getString()).Get<ValueMap>();
      entry.Set("uid", rows.getColumn(0).getString());
      entry.Set("filterValue", rows.getColumn(1).getString());
      entry.Set("value", std::min(value, rows.getColumn(3).getInt() / 2));   // he has won others before and since
      writes.push_back({Kind::Set, "LeaderboardHistory/" + id + "/TopItems", rows.getColumn(0), entry});
      value -= maker.random.Range(1, 8);
    }
    DocumentTable::Write(writes);
    end = begin;
  }
}

// How far it has come stands in a document of its own, so an app that ends meanwhile goes on at its next start.
bool Seed(DateTime, DateTime) {
  const Document made = DocumentTable::Get("World", "seed");
  const int done = made ? made.fields.Get("teams").Whole() : 0;
  int people = made ? made.fields.Get("people").Whole() : 0;
  if (people >= kPeople) return false;
  if (!made) {
    MakeBoards();
    Service<Backend>().SortScores(false);
  }
  Maker& maker = making.Get();
  if (maker.people.empty()) {
    const WorldRoster* roster = Registry<WorldRoster>::Find("people");
    if (roster) maker.people = roster->people(kPeople);
    if (maker.people.empty()) return false;
    maker.random.Seed(static_cast<uint64_t>(Services::Now().Ticks()));
  }
  maker.next = static_cast<size_t>(people);
  int teams = done;
  Written written;
  if (teams < kTeams) {
    while (teams < kTeams && written.documents.size() < kPeopleAtOnce) MakeTeam(teams++, maker, written);
  } else {
    for (int i = std::min(kPeopleAtOnce, kPeople - people); i > 0; i--) Enter(maker.One(), "", "", "", maker.random, written);
  }
  written.Store();
  people = static_cast<int>(maker.next);
  if (people >= kPeople) {
    Service<Backend>().SortScores(true);
    MakeHistory(maker);
  }
  DocumentTable::Write({{Kind::Set, "World", "seed", {{"teams", teams}, {"people", people}}}});
  return people < kPeople;
}
const Registry<BackendJob>::Entry seed("aWorld", {TimeSpan::FromMinutes(10), &Seed});   // first of all

// ---------------------------------------------------------------- life

// Somebody wins a level every few seconds, and his team has it on its board. The season's grows by itself: see below.
void Climb(const std::string& player, int levels) {
  const Document user = DocumentTable::Get("User", player);
  if (!user) return;
  const int level = user.fields.Get("profile")["level"].Whole() + levels;
  const ValueMap profile{{"level", level}, {"stats", StatsAfter(level - 1)}};
  DocumentTable::Write({{Kind::Merge, "User", player, {{"profile", profile}, {"gameData", ValueMap{{"level", level - 1}}}}}});
  const auto add = [](const char* board, const std::string& owner, int value) {
    SQLite::Statement change(Service<Backend>().Data(), "UPDATE scores SET value = value + ? WHERE board = ? AND owner = ?");
    change.bind(1, value);
    change.bind(2, board);
    change.bind(3, owner);
    change.exec();
  };
  add(World::kPlayers, player, levels);
  const std::string team = user.fields.Get("guild").Text();
  const Document document = DocumentTable::Get("UserGuild", team);
  const int at = Teams::MemberAt(document, player);
  if (at < 0) return;
  const ValueList members = document.fields.Get("members").Get<ValueList>();
  members[at].Get<ValueMap>().Set("level", level);
  DocumentTable::Write({{Kind::Update, "UserGuild", team, {{"members", members}}}});
  add(World::kTeams, team, levels);
}

// The others play on, also while the app is away. Scores grow in proportion, so that the best stay ahead, and with some chance, so that equal ones
// part.
bool GrowSeason(DateTime since, DateTime now) {
  const DateTime begin = Seasons::BeginOf("monthly", since), end = std::min(now, Seasons::BeginOf("monthly", begin.AddDays(40)));
  SQLite::Statement grow(
      Service<Backend>().Data(),
      "UPDATE scores SET value = min(ever.value - 1, 1 + CAST((max(scores.value, 1) - 1 + abs(random()) % 1000 / 1000.) * ?1 / ?2 AS INT)) "
      "FROM scores AS ever WHERE scores.board = ?3 AND ever.board = ?4 AND ever.owner = scores.owner "
      "AND scores.owner NOT IN (SELECT uid FROM accounts)");
  grow.bind(1, MostWon(end - begin));
  grow.bind(2, MostWon(since - begin));
  grow.bind(3, World::kSeason);
  grow.bind(4, World::kPlayers);
  grow.exec();
  return false;
}
const Registry<BackendJob>::Entry growth("aSeason", {TimeSpan::FromHours(1), &GrowSeason});   // before "closeSeasons" gives the prizes

bool Live(DateTime since, DateTime now) {
  constexpr double kMostMinutes = 60;   // a long pause isn't made up for player by player
  constexpr int kAtOnce = 3;            // whoever comes back to the game sees it run smoothly
  static Static<int> due;
  if (due == 0) {
    FillSeason();
    due = static_cast<int>(std::ceil(std::min((now - since).TotalSeconds() / 60, kMostMinutes) * 4));
  }
  const Document made = DocumentTable::Get("World", "seed");
  const auto people = static_cast<size_t>(made ? std::max(made.fields.Get("people").Whole(), 1) : kPeople);   // those who are there so far
  SQLite::Statement one(Service<Backend>().Data(),
                        "SELECT owner FROM scores WHERE board = ? AND owner > ? AND owner NOT IN (SELECT uid FROM accounts) ORDER BY owner LIMIT 1");
  for (int i = 0; i < kAtOnce && due > 0; i++, (*due)--) {
    one.reset();
    one.bind(1, World::kPlayers);
    one.bind(2, IdOf(std::hash<std::string>()(RandomBytes(8)) % people, kPeople, 14));
    if (one.executeStep()) Climb(one.getColumn(0).getString(), 1 + static_cast<int>(static_cast<unsigned char>(RandomBytes(1)[0])) % 3);
  }
  return due > 0;
}
const Registry<BackendJob>::Entry life("life", {TimeSpan::FromSeconds(20), &Live});

}   // namespace
