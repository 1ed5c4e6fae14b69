#include <SQLiteCpp/SQLiteCpp.h>

#include "services/backend/backend.h"
#include "services/world/world.h"
#include "tests/rig/rig.h"

namespace {

int Number(const std::string& sql) { return Service<Backend>().Data().execAndGet(sql).getInt(); }
bool Work(const char* job, double minutes) {   // one call of many
  return Registry<BackendJob>::Find(job)->run(Services::Now().AddMinutes(-minutes), Services::Now());
}

class WorldOfOthersTest : public Rig {};

}   // namespace

// Each player stands in exactly the team that knows him, and the boards agree with both.
TEST_F(WorldOfOthersTest, PeopleTeamsAndBoardsAgree) {
  for (int i = 0; i < 12; i++) EXPECT_TRUE(Work("aWorld", 0));
  const int teams = Number("SELECT count(*) FROM documents WHERE collection = 'UserGuild'");
  EXPECT_GE(teams, 60);
  EXPECT_EQ(Number("SELECT count(DISTINCT fields ->> '$.name') FROM documents WHERE collection = 'UserGuild'"), teams);
  const auto agreeing = [] {
    return Number("WITH people AS (SELECT fields ->> '$.guild' AS team, count(*) AS number, sum(fields ->> '$.profile.level') AS levels FROM documents "
                  "WHERE collection = 'User' GROUP BY team) "
                  "SELECT count(*) FROM people JOIN documents t ON t.collection = 'UserGuild' AND t.id = team JOIN scores s ON s.owner = team "
                  "WHERE s.value = levels AND t.fields ->> '$.privateData.memberCount' = number AND json_array_length(t.fields, '$.members') = number");
  };
  EXPECT_EQ(agreeing(), teams);
  const auto sum = [] { return Number("SELECT sum(value) FROM scores WHERE board = '" + std::string(World::kPlayers) + "'"); };
  const int before = sum();
  Work("life", 10);
  EXPECT_GT(sum(), before) << "others go on playing";
  EXPECT_EQ(agreeing(), teams);
}
