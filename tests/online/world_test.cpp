/*
 * Fills a database with made-up players and teams by running backend jobs, then checks by SQL that
 * what they wrote agrees. Work runs a job by name over a span that ends now, and Number reads one
 * integer back. Where a test needs other dates, it hands the job its two times itself. The tables
 * documents, scores and accounts are the state that jobs and checks share, so the order within a
 * test counts: fill the world, run the job, then count.
 */
#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

#include "engine/base/codec.h"
#include "services/backend/backend.h"
#include "services/backend/computer_players/world.h"
#include "services/backend/document_table.h"
#include "services/functions/functions.h"
#include "tests/rig/rig.h"

namespace {

// Reads the first column of the first row. An aggregate such as count or max gives a row even for
// an empty table, and its NULL reads as 0, so these queries don't throw for want of a row.
int Number(const std::string& sql) { return Service<Backend>().Data().execAndGet(sql).getInt(); }
// The name must belong to a registered job, since the result of Find is used at once. With 0
// minutes the span is empty and both times are now. Loops below go on for as long as the result is
// true.
bool Work(const char* job, double minutes) {   // one call of many
  return Registry<BackendJob>::Find(job)->run(Services::Now().AddMinutes(-minutes), Services::Now());
}

class WorldOfOthersTest : public Rig {};

}   // namespace

TEST_F(WorldOfOthersTest, AFirstStartWritesLittle) {
  for (int i = 0; i < 60; i++) Service<Backend>().Together([] { Work("aWorld", 0); });
  int pages = 0, most = 0;
  // The final 0 leaves the counter running, so it holds the pages this connection has written from
  // its cache since it was opened.
  sqlite3_db_status(Service<Backend>().Data().getHandle(), SQLITE_DBSTATUS_CACHE_WRITE, &pages, &most, 0);
  // The limit grows with the world: 100 players allow fewer than 300 written pages.
  EXPECT_LT(pages, 3 * Number("SELECT count(*) FROM documents WHERE collection = 'User'"));
}

// Each player stands in exactly the team that knows him, and the boards agree with both.
TEST_F(WorldOfOthersTest, PeopleTeamsAndBoardsAgree) {
  for (int i = 0; i < 60; i++) EXPECT_TRUE(Work("aWorld", 0));
  const int teams = Number("SELECT count(*) FROM documents WHERE collection = 'UserGuild'");
  EXPECT_GE(teams, 60);
  // DISTINCT skips NULL, so this fails for a team without a name as well as for two with the same
  // one.
  EXPECT_EQ(Number("SELECT count(DISTINCT fields ->> '$.name') FROM documents WHERE collection = 'UserGuild'"), teams);
  // Counts the teams for which people, team document and board say the same. Five people whose
  // levels add up to 60 need a score of 60, a memberCount of 5 and five entries in members. The
  // inner joins drop a team that lacks a document or a score, so the result then falls below the
  // number of teams.
  const auto agreeing = [] {
    return Number(
        "WITH people AS (SELECT fields ->> '$.guild' AS team, count(*) AS number, sum(fields ->> '$.profile.level') AS levels FROM documents "
        "WHERE collection = 'User' GROUP BY team) "
        "SELECT count(*) FROM people JOIN documents t ON t.collection = 'UserGuild' AND t.id = team JOIN scores s ON s.owner = team "
        "WHERE s.value = levels AND t.fields ->> '$.privateData.memberCount' = number AND json_array_length(t.fields, '$.members') = number");
  };
  EXPECT_EQ(agreeing(), teams);
  const auto sum = [] { return Number("SELECT sum(value) FROM scores WHERE board = '" + std::string(World::kPlayers) + "'"); };
  const int before = sum();
  // Starts at 1 to include the call that returns false and ends the loop. More than 10 calls thus
  // means at least ten that returned true.
  int calls = 1;
  while (Work("life", 60)) calls++;
  EXPECT_GT(sum(), before) << "others went on playing";
  EXPECT_GT(calls, 10) << "it waits for whoever comes back and wants to play at once";
  EXPECT_EQ(agreeing(), teams);

  const std::string won = "fields ->> '$.profile.stats.levels'", best = "fields ->> '$.profile.stats.streak'";
  // A player at level 30 has won 29 levels, because everyone begins at level 1.
  EXPECT_EQ(Number("SELECT count(*) FROM documents WHERE collection = 'User' AND " + won + " <> fields ->> '$.profile.level' - 1"), 0);
  EXPECT_EQ(Number("SELECT count(*) FROM documents WHERE collection = 'User' AND " + best + " > " + won), 0);
  // Joins a player's row on the season board with his row on the other, so someone who has just
  // one of them isn't counted. The text ends within its WHERE clause, which lets a further
  // condition be appended below.
  const std::string season =
      Format("SELECT count(*) FROM scores s JOIN scores p USING (owner) WHERE s.board = '{0}' AND p.board = '{1}'", World::kSeason, World::kPlayers);
  EXPECT_GT(Number(season), 100);
  EXPECT_EQ(Number(season + " AND s.value >= p.value"), 0) << "who has won more in the season than ever";
}

TEST_F(WorldOfOthersTest, OthersPlayOnInTheSeasonWhileTheAppIsAway) {
  // The account is what sets ann apart from bo, who has the same numbers: her score must still be
  // 9 at the end.
  Service<Backend>().Data().exec("INSERT INTO accounts(uid, created, signedIn) VALUES('ann', 0, 0)");
  // The second number is the score in the season, the third the level on the players' board. Each
  // insert writes one row for either board.
  for (const auto& [player, value, level] : {std::tuple("ann", 9, 500), {"bo", 9, 500}, {"cy", 2, 500}, {"di", 9, 30}, {"ed", 1, 1}})
    Service<Backend>().Data().exec(Format("INSERT INTO scores(board, owner, value) VALUES('{0}', '{2}', {3}), ('{1}', '{2}', {4})", World::kSeason,
                                          World::kPlayers, player, value, level));
  const auto of = [](const std::string& player) {
    return Number(Format("SELECT value FROM scores WHERE board = '{0}' AND owner = '{1}'", World::kSeason, player));
  };
  const BackendJob* job = Registry<BackendJob>::Find("aSeason");
  // The spans join without gap or overlap: the last one ends on 3 October at 8:00, where the long
  // span below begins.
  for (int hour = 0; hour < 24; hour++)
    job->run(DateTime(2026, 10, 2, 8, 0, 0, DateKind::Universal).AddHours(hour), DateTime(2026, 10, 2, 9, 0, 0, DateKind::Universal).AddHours(hour));
  EXPECT_NEAR(of("bo"), 16, 10);
  job->run(DateTime(2026, 10, 3, 8, 0, 0, DateKind::Universal), DateTime(2026, 11, 20, 8, 0, 0, DateKind::Universal));
  EXPECT_GT(of("bo"), 60) << "a month's levels, though nobody was there to see it";
  EXPECT_LT(of("bo"), 400) << "the season ended in between";
  EXPECT_LT(of("cy"), of("bo"));
  // The cap is the level less one: 30 gives 29 for di, and 1 gives 0 for ed, whose score of 1 has
  // to come down.
  EXPECT_EQ(of("di"), 29) << "all that he has ever won";
  EXPECT_EQ(of("ed"), 0) << "he has won none";
  EXPECT_EQ(of("ann"), 9);
}

// Not even those who played in its first hour are out of reach.
TEST_F(WorldOfOthersTest, TwelveWinsADayAreEnoughForASeasonsFirstPlace) {
  const DateTime begin(2026, 11, 1, 8, 0, 0, DateKind::Universal);
  Time::SetNow(begin.AddMinutes(30));
  for (int i = 0; i < 60; i++) Work("aWorld", 0);
  while (Work("life", 60)) {
  }
  // Ten spans of a day each. Twelve wins a day make 120, and the upper limit below leaves room for
  // three more.
  for (int day = 0; day < 10; day++) Registry<BackendJob>::Find("aSeason")->run(begin.AddDays(day), begin.AddDays(day + 1));
  const int best = Number("SELECT max(value) FROM scores WHERE board = '" + std::string(World::kSeason) + "'");
  EXPECT_GT(best, 80);
  EXPECT_LE(best, 123);
}

TEST_F(WorldOfOthersTest, PeopleComeToATeamThatAPlayerFounds) {
  // The levels run from 20 to 59, so twenty of these players meet the 40 that the team asks for
  // and twenty don't.
  for (int i = 0; i < 40; i++)
    DocumentTable::Write({{DocumentWrite::Kind::Set,
                           "User",
                           ToHex(RandomBytes(14)),
                           {{"displayName", "Bo"}, {"profile", ValueMap{{"level", 20 + i}}}, {"gameData", ValueMap{{"level", 19 + i}}}}}});
  Service<Backend>().Data().exec("INSERT INTO accounts(uid, created, signedIn) VALUES('ann', 0, 0)");
  DocumentTable::WriteAs("ann", {{DocumentWrite::Kind::Set, "User", "ann", {{"displayName", "Ann"}, {"country", "DE"}}}});
  DocumentTable::Write({{DocumentWrite::Kind::Set, "Leaderboard", World::kTeams, {{"aggregation", "last"}}}});
  const std::string team = Functions::CallAs("ann", "createGuild", {{"name", "Clay Club"}, {"levelRequire", "40"}})["guildId"].Text();
  for (int i = 0; i < 100; i++) Work("neighbours", 0);
  const Document found = DocumentTable::Get("UserGuild", team);
  const auto members = found.fields.Get("members").Get<ValueList>();
  ASSERT_GT(members.Count(), 1);
  EXPECT_GE(members[1]["level"].Whole(), 40);
  EXPECT_EQ(found.fields.Get("privateData")["memberCount"].Whole(), members.Count());
  // All who can join are called Bo, so one text finds every arrival. The founder has no such
  // message, hence one fewer than there are members.
  const auto talk = DocumentTable::Find({.collection = "UserChat", .where = {{"message", DocumentQuery::Is::Equal, "Bo joined the team"}}});
  EXPECT_EQ(talk.Count(), members.Count() - 1);
  EXPECT_EQ(DocumentTable::Count({.collection = "UserChat", .where = {{"createdAt", DocumentQuery::Is::Less, Services::Now().AddMinutes(-2)}}}), 0)
      << "a new team has no past";
}
