#include <SQLiteCpp/SQLiteCpp.h>
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/device/files.h"
#include "engine/scene/frame.h"
#include "engine/time/time.h"
#include "services/backend/backend.h"
#include "services/backend/document_table.h"
#include "services/functions/functions.h"

// The local backend with 100,000 players on one leaderboard and as many messages in 2,000 chats. Times include the frame in which
// the answer comes.

namespace {

constexpr const char* kSeeds =
    "INSERT INTO documents VALUES('Leaderboard', 'levels', '{\"aggregation\":\"maximum\",\"sorting\":\"desc\",\"topItemsLimit\":100}');"
    "INSERT INTO scores(board, owner, value, country, fields) WITH RECURSIVE i(n) AS (SELECT 0 UNION ALL SELECT n + 1 FROM i WHERE n < 99999) SELECT "
    "'levels', 'u' || n, n * 7919 % 5000,"
    " iif(n % 5, 'US', 'DE'), json_object('moreInfo', json_object('displayName', 'Player ' || n, 'avatar', n % 50, 'frame', n % 9, 'guildID', NULL,"
    " 'guildName', 'The Toy Makers'), 'expireTime', 2592000) FROM i;"
    "INSERT INTO documents VALUES('User', 'u7', '{\"guild\":\"t7\"}');"   // only teammates see a message
    "INSERT INTO documents WITH RECURSIVE i(n) AS (SELECT 0 UNION ALL SELECT n + 1 FROM i WHERE n < 99999) SELECT 'UserChat', 'c' || n,"
    " json_object('uid', 'u' || n, 'channel', iif(n % 2, 't' || (n % 20), 't' || (n % 2000)), 'message', 'hello there, everybody',"
    " 'updatedAt', char(1) || 'd' || printf('%019d', n), 'moreInfo', json_object('avatar', n % 50, 'frame', n % 9)) FROM i; ANALYZE";

void Start() {
  static bool seeded = false;
  if (std::exchange(seeded, true)) return;
  const std::string folder = std::filesystem::temp_directory_path() / ("quinberry-bench-" + std::to_string(getpid()));
  std::filesystem::remove_all(folder);
  Files::SetFolder(folder);
  Log::SetPrinting(false);
  Time::Simulate(DateTime(2026, 10, 20, 10, 0, 0, DateKind::Universal));
  Frame::Restart();
  Service<Backend>().Data().exec(kSeeds);
  Service<Backend>().User = "u7";   // nobody else hears of changes
  std::atexit([] { std::filesystem::remove_all(Files::Folder()); });
}

template <class T>
T Await(benchmark::State& state, const Task<T>& task) {
  while (task.Running()) Frame::Run(1.0 / 60);
  if (!task.Succeeded()) state.SkipWithError(task.Error().c_str());
  return task.Succeeded() ? task.Result() : T();
}

void Call(benchmark::State& state, const std::string& name, const ValueMap& arguments) {
  Start();
  for (auto _ : state) Await(state, Service<Functions>().Call(name, arguments));
}
BENCHMARK_CAPTURE(Call, TopRanks, "getTopRanks", {{"leaderboardId", "levels"}, {"filterValue", "all"}})->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Call, TopRanksOfACountry, "getTopRanks", {{"leaderboardId", "levels"}, {"filterValue", "DE"}})->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Call, RankOfTheLast, "getRank", {{"leaderboardId", "levels"}, {"uid", "u0"}})->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Call, AroundTheLast, "getAroundPlayers", {{"leaderboardId", "levels"}, {"uid", "u0"}, {"count", 10}})
    ->Unit(benchmark::kMillisecond);

DocumentQuery Newest(int channel) {
  return {.collection = "UserChat",
          .where = {{"channel", DocumentQuery::Is::Equal, "t" + std::to_string(channel)}},
          .orders = {{"updatedAt", true}},
          .limit = 50};
}

void NewestMessages(benchmark::State& state) {   // of some 5,000
  Start();
  int found = 0;
  for (auto _ : state) found = Await(state, Service<CloudDocuments>().Find(Newest(7))).Count();
  state.counters["found"] = found;
}
BENCHMARK(NewestMessages)->Unit(benchmark::kMillisecond);

void MessageWithTwentyListeners(benchmark::State& state) {
  Start();
  std::vector<std::shared_ptr<void>> held;
  int heard = 0;
  for (int i = 0; i < 20; i++) held.push_back(Service<CloudDocuments>().Listen(Newest(i), Action<List<Document>>([&](List<Document>) { heard++; })));
  Frame::Run(1.0 / 60);
  Frame::Run(1.0 / 60);
  for (auto _ : state) {
    const int before = heard;
    DocumentTable::Write({{DocumentWrite::Kind::Set,
                           "UserChat",
                           "new" + std::to_string(before),
                           {{"channel", "t7"}, {"message", "hello"}, {"updatedAt", ServerTime()}}}});
    while (heard == before) Frame::Run(1.0 / 60);
  }
}
BENCHMARK(MessageWithTwentyListeners)->Unit(benchmark::kMillisecond);

}   // namespace
