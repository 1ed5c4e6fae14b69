/*
 * Runs the backend behind the game's own services: documents with their queries, listeners and
 * offline copies, timed jobs, accounts and leaderboards. Calls through the services answer in a
 * later frame, so the tests use Await for a result and ErrorOf for a failure. DocumentTable::Write
 * and the raw database sit below that: they work at once and ask for no player's rights, which
 * makes them the way to prepare data. The Note and Talk rules, the failing function and the
 * counting job are registered for these tests, and a test that moves the clock ahead sets it back
 * at the end.
 */
#include <SQLiteCpp/SQLiteCpp.h>

#include <thread>

#include "engine/device/files.h"
#include "services/backend/backend.h"
#include "services/backend/document_table.h"
#include "services/backend/write_rule.h"
#include "services/firebase_auth/firebase_auth_sdk.h"
#include "services/functions/functions.h"
#include "tests/rig/rig.h"

namespace {

using Is = DocumentQuery::Is;
using Kind = DocumentWrite::Kind;

class CloudBackendTest : public Rig {
 public:
  // The task must still be running when it gets here, so pass it straight from the call. A failure
  // is reported by the expectation and then yields an empty T, so the test goes on.
  template <class T>
  T Await(const Task<T>& task) {
    EXPECT_TRUE(task.Running()) << "an answer never comes inside the call";
    for (int i = 0; i < 100 && task.Running(); i++) Frames();
    EXPECT_TRUE(task.Succeeded()) << task.Error();
    return task.Succeeded() ? task.Result() : T();
  }
  template <class T>
  std::string ErrorOf(const Task<T>& task) {
    Frames(3);
    return task.Error();
  }
  std::string Ids(const DocumentQuery& query) {
    std::string ids;
    for (const Document& document : Await(Service<CloudDocuments>().Find(query))) ids += document.id;
    return ids;
  }
};

// Collections in which everybody may do everything.
const WriteRule kFree{.mayWrite = [](const std::string&, const Document&, const Document&) { return true; }};
const Registry<WriteRule>::Entry notes("Note", kFree), talks("Talk", kFree);

// Writes a row and then throws. The accounts test looks for Half/x afterwards and expects nothing,
// so a function's writes have to be undone when it fails.
Value FailHalfway(const ValueMap&, const Functions::Caller&) {
  SQLite::Statement(Service<Backend>().Data(), "INSERT INTO documents VALUES('Half', 'x', '{}')").exec();
  throw std::runtime_error("INTERNAL");
}
BACKEND_FUNCTION("failHalfway", &FailHalfway)

std::string jobs;   // after how many hours
// Returns whether it wants to be called again. At 30 hours behind, jobs grows from 2 characters to
// 5, 8 and 11, so the third call is the last; with 0 hours one call is enough.
bool Work(DateTime since, DateTime now) {
  const int hours = static_cast<int>((now - since).TotalHours());
  jobs += ToText(hours) + " ";
  return hours > 0 && jobs.size() < 10;
}
const Registry<BackendJob>::Entry work("testsWork", {TimeSpan::FromHours(1), &Work});

}   // namespace

TEST_F(CloudBackendTest, DocumentsMergeAndOutliveARestart) {
  CloudDocuments* documents = &Service<CloudDocuments>();
  const DateTime date(2026, 10, 20, 10, 0, 0, DateKind::Universal);
  Await(
      documents->Write({{Kind::Merge, "Note", "u", {{"name", "\1dA"}, {"none", nullptr}, {"profile", ValueMap{{"joined", date}, {"avatar", 3}}}}}}));
  // Merge goes into nested maps: joined stays, NoField removes avatar and frame is added. The
  // Update after it reaches a single nested field by its dotted path, and its 4.0 is stored as a
  // whole number.
  Await(documents->Write({{Kind::Merge, "Note", "u", {{"seen", ServerTime()}, {"profile", ValueMap{{"avatar", NoField()}, {"frame", 1.5}}}}}}));
  Await(documents->Write({{Kind::Update, "Note", "u", {{"profile.size", 4.0}}}}));
  for (const char* donor : {"ann", "bob", "ann"}) Await(documents->Write({{Kind::Merge, "Note", "u", {{"donors", Joined{{donor}}}}}}));
  // The writes of one call stand or fall together. The update finds no document, so the deletion
  // before it must not happen either, and u is still there after the restart.
  EXPECT_EQ(ErrorOf(documents->Write({{Kind::Delete, "Note", "u", {}}, {Kind::Update, "Note", "nobody", {{"a", 1}}}})),
            "No document to update: Note/nobody");
  Restart();
  documents = &Service<CloudDocuments>();
  const ValueMap fields = Await(documents->Get("Note", "u")).fields;
  ASSERT_TRUE(fields);
  EXPECT_EQ(fields.Get("name").Text(), "\1dA") << "a text that looks like a date stays a text";
  EXPECT_TRUE(fields.Has("none") && fields.Get("none").IsNone());
  EXPECT_TRUE(fields.Get("seen").Is<DateTime>());
  EXPECT_EQ(fields.Get("profile")["joined"].Get<DateTime>(), date);
  EXPECT_FALSE(fields.Get("profile").Get<ValueMap>().Has("avatar"));
  EXPECT_EQ(fields.Get("profile")["frame"].Number() + fields.Get("profile")["size"].Number(), 5.5);
  EXPECT_TRUE(fields.Get("profile")["size"].Is<int64_t>());
  EXPECT_EQ(fields.Get("donors").Text(), R"(["ann","bob"])");
  EXPECT_FALSE(Await(documents->Get("Note", "nobody")));
}

TEST_F(CloudBackendTest, QueriesFilterOrderAndPage) {
  std::vector<DocumentWrite> writes;
  for (const auto& [id, value] : {std::pair("a", 2), std::pair("b", 1), std::pair("c", 2), std::pair("d", 3), std::pair("e", 10)})
    writes.push_back({Kind::Set, "Note", id, {{"uid", value == 3 ? "other" : "me"}, {"createdAt", value}, {"in", ValueMap{{"x", value}}}}});
  writes.push_back({Kind::Set, "Note", "f", {{"uid", "me"}}});
  Await(Service<CloudDocuments>().Write(writes));
  // Descending by createdAt gives e with 10, then a and c tied at 2. Ties follow the id in the
  // direction of the last order, so c comes first and the next page goes on with a and b.
  DocumentQuery query{.collection = "Note", .where = {{"uid", Is::Equal, "me"}}, .orders = {{"createdAt", true}}, .limit = 2};
  EXPECT_EQ(Ids(query), "ec");
  query.after = Await(Service<CloudDocuments>().Find(query)).Last();
  EXPECT_EQ(Ids(query), "ab");
  // 3 is less than 10 as a number though not as text, so d belongs in the result. a and c tie on
  // both orders, and the last one is descending, so c leads and d follows at the end.
  EXPECT_EQ(Ids({.collection = "Note", .where = {{"in.x", Is::AtLeast, 2}, {"in.x", Is::Less, 10}}, .orders = {{"in.x"}, {"uid", true}}}), "cad");
  EXPECT_EQ(Ids({.collection = "Note", .where = {{"createdAt", Is::Other, 2}}}), "bde");
  EXPECT_EQ(Ids({.collection = "Note", .where = {{"createdAt", Is::AtMost, 2}}}), "bac") << "by what was compared";
  EXPECT_EQ(Ids({.collection = "Note", .where = {{"uid' OR 1 = 1 --", Is::Equal, 1}}}), "") << "names from outside never become SQL";
  EXPECT_EQ(Await(Service<CloudDocuments>().Count({.collection = "Note", .where = {{"uid", Is::Equal, "me"}}, .limit = 4})), 4);
}

TEST_F(CloudBackendTest, WhatWasReadCanBeReadOffline) {
  auto& documents = Service<CloudDocuments>();
  Await(documents.Write({{Kind::Set, "Note", "a", {{"n", 1}}}, {Kind::Set, "Note", "b", {{"n", 2}}}}));
  Await(documents.Get("Note", "a"));
  Device::SetConnected(false);
  EXPECT_EQ(Await(documents.Get("Note", "a")).fields.Get("n").Number(), 1);
  EXPECT_EQ(Ids({.collection = "Note"}), "a");
  EXPECT_EQ(ErrorOf(documents.Get("Note", "b")), "offline");
  documents.SetPersistence(false);
  EXPECT_EQ(ErrorOf(documents.Get("Note", "a")), "offline");
}

TEST_F(CloudBackendTest, ListenersHearWhatChangedForThem) {
  std::vector<std::string> heard;   // how many there are, "?" for each whose time isn't known yet
  const auto listen = [&] {
    return Service<CloudDocuments>().Listen({.collection = "Talk", .where = {{"to", Is::Equal, "me"}}},
                                            Action<List<Document>>([&](List<Document> all) {
                                              heard.push_back(ToText(all.Count()));
                                              for (const Document& document : all)
                                                if (document.fields.Get("createdAt").IsNone()) heard.back() += "?";
                                            }));
  };
  const auto say = [&](const char* to) { Await(Service<CloudDocuments>().Add("Talk", {{"to", to}, {"createdAt", ServerTime()}})), Run(0.3); };
  // Empties heard while comparing, so each call sees only what came since the last one. An empty
  // list therefore claims silence.
  const auto expect = [&](std::vector<std::string> what) { EXPECT_EQ(std::exchange(heard, {}), what); };
  auto held = listen();
  expect({});
  Run(0.3);
  expect({});   // nobody is signed in
  Await(Service<FirebaseAuthSdk>().SignInAnonymously());
  Run(0.3);
  expect({"0"});
  say("me");
  say("you");
  expect({"1"});
  // For one call the server's time is held back, so the listener hears the new message first
  // without a time and then again with it.
  Services::SetScript("Documents.Listen Talk", {.calls = 1, .values = {{"pending", true}}});
  say("me");
  expect({"2?", "2"});
  Device::SetConnected(false);
  // Written straight to the table while the device is offline. The listener stays silent until the
  // connection is back and then hears the full count: two earlier messages and x make 3.
  DocumentTable::Write({{Kind::Set, "Talk", "x", {{"to", "me"}, {"createdAt", 1}}}});
  Run(0.5);
  expect({});
  Device::SetConnected(true);
  Run(0.5);
  expect({"3"});
  held.reset();
  say("me");
  expect({});
}

TEST_F(CloudBackendTest, GamesMeetInOneFile) {
  const std::string file = Files::Folder() + "/shared.db";
  // The variable names the database file, and Forget drops the running services so that new ones
  // read it. It has to be unset at the end, or later tests could end up on this file.
  setenv("QUINBERRY_BACKEND", file.c_str(), 1);
  Services::Forget();
  Await(Service<FirebaseAuthSdk>().SignInAnonymously());
  int count = -1;
  const auto held =
      Service<CloudDocuments>().Listen({.collection = "Talk"}, Action<List<Document>>([&](List<Document> all) { count = all.Count(); }));
  Run(0.1);
  EXPECT_EQ(count, 0);
  SQLite::Database other(file, SQLite::OPEN_READWRITE);   // as the other game has it open
  // This row comes from another connection, so the backend has no write of its own to react to and
  // has to notice the change in the file.
  other.exec("INSERT INTO documents VALUES('Talk', 'a', '{}')");
  Run(0.5);
  EXPECT_EQ(count, 1);
  unsetenv("QUINBERRY_BACKEND");
}

TEST_F(CloudBackendTest, WhatIsWrittenLeavesTheJournal) {
  const auto size = [] { return Files::Read("backend.db").value_or("").size(); };
  const size_t before = size();
  // 40 times 200,000 bytes are 8 million, of which at least 3 million must reach the main file.
  // The wait of up to 20 seconds runs no frames, so the move may not depend on them.
  for (int i = 0; i < 40; i++) DocumentTable::Write({{Kind::Set, "Note", ToText(i), {{"text", std::string(200'000, 'x')}}}});
  for (int i = 0; i < 2000 && size() < before + 3'000'000; i++) std::this_thread::sleep_for(std::chrono::milliseconds(10));
  EXPECT_GE(size(), before + 3'000'000);
}

TEST_F(CloudBackendTest, JobsCatchUp) {
  jobs.clear();
  Service<Backend>().RunJobs("testsWork");
  EXPECT_EQ(jobs, "0 ");
  Run(5);
  Service<Backend>().RunJobs("testsWork");
  Services::SetAhead(TimeSpan::FromHours(30));
  Service<Backend>().RunJobs("testsWork");
  EXPECT_EQ(jobs, "0 30 30 30 ") << "three calls until it was done";
  Services::SetAhead(TimeSpan());
}

TEST_F(CloudBackendTest, OneStartWithAClockAheadTakesNoLettersAway) {
  const auto letters = [](int daysAhead) {
    Services::SetAhead(TimeSpan::FromDays(daysAhead));
    Service<Backend>().RunJobs("sweep");
    return ToText(DocumentTable::Count({.collection = "UserMail"})) + " " + ToText(DocumentTable::CountAs("ann", {.collection = "UserMail"}));
  };
  DocumentTable::Write({{Kind::Set, "UserMail", "gift", {{"uid", "ann"}, {"ttl", Services::Now().AddDays(3)}}}});
  EXPECT_EQ(letters(0), "1 1");
  EXPECT_EQ(letters(365), "1 0") << "there, but out of date";
  EXPECT_EQ(letters(0), "1 1");
  // The letter ran out on day 3. The run on day 4 still leaves it in the table and the one on day
  // 5 takes it away, so a single run with a late clock isn't enough to lose it.
  EXPECT_EQ(letters(4), "1 0");
  EXPECT_EQ(letters(5), "0 0");
  Services::SetAhead(TimeSpan());
}

TEST_F(CloudBackendTest, ALetterThatIsOverHidesNoOther) {
  for (const int days : {3, 1})   // the newest goes first
    DocumentTable::Write({{Kind::Set,
                           "UserMail",
                           ToText(days),
                           {{"uid", "ann"}, {"createdAt", Services::Now().AddHours(-days)}, {"ttl", Services::Now().AddDays(days)}}}});
  // Letter 1 has run out by now and letter 3 has a day left. Letter 1 is the newer, so if the
  // limit of 1 were applied before the date check, ann would get nothing.
  Services::SetAhead(TimeSpan::FromDays(2));
  const auto newest = DocumentTable::FindAs(
      "ann", {.collection = "UserMail", .where = {{"uid", DocumentQuery::Is::Equal, "ann"}}, .orders = {{"createdAt", true}}, .limit = 1});
  Services::SetAhead(TimeSpan());
  ASSERT_EQ(newest.Count(), 1);
  EXPECT_EQ(newest[0].id, "3");
}

TEST_F(CloudBackendTest, AccountsBelongToWhoProvesThem) {
  auto& functions = Service<Functions>();
  auto& accounts = Service<FirebaseAuthSdk>();
  const auto sign = [&](const std::string& uid) {
    return Await(accounts.SignInWithCustomToken(Await(functions.Call("generateAccessToken", {{"uid", uid}}))["accessToken"].Text())).UserId;
  };
  EXPECT_EQ(sign(Backend::DeviceId()), Backend::DeviceId());
  const std::string facebook = Service<Backend>().Issue({"facebook.com", "f1", "a@b.c"}, TimeSpan::FromDays(1));
  EXPECT_EQ(Await(accounts.LinkWithCredential({"facebook.com", facebook})).ProviderData.at(0).UserId, "f1");
  // The new account has no provider yet, but f1 already belongs to the device's account, so
  // linking it a second time must fail.
  const std::string other = Await(accounts.SignInAnonymously()).UserId;
  EXPECT_NE(other, Backend::DeviceId());
  EXPECT_NE(ErrorOf(accounts.LinkWithCredential({"facebook.com", facebook})), "");
  EXPECT_NE(ErrorOf(accounts.SignInWithCredential({"google.com", facebook})), "") << "a token counts for its own provider only";
  EXPECT_EQ(Await(functions.Call("checkUserProvider", {{"providerId", "facebook.com"}, {"providerUid", "f1"}}))["exist"], Value(true));
  EXPECT_EQ(Await(accounts.SignInWithCredential({"facebook.com", facebook})).UserId, Backend::DeviceId());
  EXPECT_EQ(sign(other), other) << "it signed in here before";
  EXPECT_EQ(ErrorOf(functions.Call("generateAccessToken", {{"uid", "somebody"}})), "PERMISSION_DENIED");
  const std::string key = *Files::Read("device-key");
  Files::Delete("device-key");   // another phone, on which somebody wrote the id that all can see
  EXPECT_EQ(ErrorOf(functions.Call("generateAccessToken", {{"uid", Backend::DeviceId()}})), "PERMISSION_DENIED");
  EXPECT_TRUE(Files::Write("device-key", key));
  Service<Backend>().Data().exec("UPDATE devices SET device = '" + Backend::DeviceId() + "'");   // as it was before devices had keys
  EXPECT_EQ(sign(other), other);
  EXPECT_EQ(sign(Backend::DeviceId()), Backend::DeviceId());
  Await(functions.Call("deleteAccount", {}));
  EXPECT_EQ(ErrorOf(functions.Call("deleteAccount", {})), "UNAUTHENTICATED");
  EXPECT_EQ(ErrorOf(functions.Call("failHalfway", {})), "INTERNAL");
  EXPECT_FALSE(Await(Service<CloudDocuments>().Get("Half", "x")));
  Device::SetConnected(false);
  EXPECT_EQ(ErrorOf(accounts.SignInAnonymously()), "offline");
}

TEST_F(CloudBackendTest, LeaderboardsRankByTheirOwnRules) {
  auto& functions = Service<Functions>();
  auto& accounts = Service<FirebaseAuthSdk>();
  const std::vector<DocumentWrite> boards = {
      {Kind::Set, "Leaderboard", "levels", {{"aggregation", "maximum"}, {"sorting", "desc"}, {"topItemsLimit", 3}}},
      {Kind::Set, "Leaderboard", "times", {{"aggregation", "minimum"}, {"sorting", "asc"}}},
      {Kind::Set, "Leaderboard", "teams", {{"aggregation", "last"}, {"sorting", "desc"}}}};
  EXPECT_EQ(ErrorOf(Service<CloudDocuments>().Write(boards)), "PERMISSION_DENIED");
  DocumentTable::Write(boards);
  std::vector<std::string> uids;
  // Works on a copy, since Set changes the contents of a map even when it is const and could alter
  // the caller's fields.
  const auto push = [&](const std::string& board, int value, const ValueMap& fields = {}) {
    const ValueMap arguments = fields.Copy();
    arguments.Set("leaderboardId", board);
    arguments.Set("value", value);
    return functions.Call("pushLeaderboardData", arguments);
  };
  // Each round signs in a new player, so the last one stays signed in. The 5 can't beat a maximum
  // and the 200 can't beat a minimum, so the first values stand. The team takes points from the
  // first player alone, its only member.
  for (int i = 0; i < 6; i++) {   // 10, 20, 30, 30, 40, 50 points
    uids.push_back(Await(accounts.SignInAnonymously()).UserId);
    DocumentTable::Write({{Kind::Set, "User", uids.back(), {{"country", i % 2 ? "DE" : "US"}, {"guild", "t1"}}}});
    if (!i) DocumentTable::Write({{Kind::Set, "UserGuild", "t1", {{"country", "FR"}, {"members", ValueList{ValueMap{{"uid", uids[0]}}}}}}});
    Await(push("levels", i < 3 ? 10 * i + 10 : 10 * i, {{"moreInfo", ValueMap{{"avatar", i}, {"guildID", nullptr}}}}));
    Await(push("levels", 5));
    Await(push("times", 100 - i));
    Await(push("times", 200));
    EXPECT_EQ(ErrorOf(push("teams", 77, {{"isGuild", true}, {"uid", "t1"}})), i ? "PERMISSION_DENIED" : "");
  }
  const auto ranks = [&](const Value& list) {
    std::string text;
    for (const Value& entry : list.Get<ValueList>())
      text += Format("{0}={1}{2} ", std::find(uids.begin(), uids.end(), entry["uid"].Text()) - uids.begin(), entry["value"].Text(),
                     entry["currentRank"] ? "@" + entry["currentRank"].Text() : "");
    return text;
  };
  // Players 2 and 3 both have 30, and topItemsLimit leaves one place for them. It goes to the
  // greater uid, and uids aren't known beforehand, so both outcomes are prepared.
  const bool tie = uids[2] > uids[3];
  EXPECT_EQ(ranks(Await(functions.Call("getTopRanks", {{"leaderboardId", "levels"}, {"filterValue", "all"}}))),
            tie ? "5=50 4=40 2=30 " : "5=50 4=40 3=30 ");
  EXPECT_EQ(ranks(Await(functions.Call("getTopRanks", {{"leaderboardId", "levels"}, {"filterValue", "DE"}}))), "5=50 3=30 1=20 ");
  EXPECT_EQ(ranks(Await(functions.Call("getTopRanks", {{"leaderboardId", "times"}, {"filterValue", nullptr}}))), "5=95 4=96 3=97 2=98 1=99 0=100 ");
  const auto rank = [&](const ValueMap& of) { return Await(functions.Call("getRank", of))["currentRank"].Text(); };
  // Ranks count from 0. uids[1] with 20 has 50, 40, 30 and 30 above him, so 4; filtered to his
  // country DE just 50 and 30, so 2.
  EXPECT_EQ(rank({{"leaderboardId", "levels"}, {"filtered", false}}), "0");
  EXPECT_EQ(rank({{"leaderboardId", "levels"}, {"filtered", false}, {"uid", uids[1]}}), "4");
  EXPECT_EQ(rank({{"leaderboardId", "levels"}, {"filtered", true}, {"uid", uids[1]}}), "2");
  EXPECT_EQ(rank({{"leaderboardId", "levels"}, {"uid", "nobody"}}), "-1");
  EXPECT_EQ(ranks(Await(functions.Call("getAroundPlayers",
                                       {{"leaderboardId", "levels"}, {"count", 3}, {"filtered", true}, {"uid", uids[3]}}))["aroundPlayers"]),
            "5=50@0 3=30@1 1=20@2 ");
  // The team is filed under the country of its own document, FR, not under US, the country of the
  // player who pushed.
  const Value team = Await(functions.Call("getTopRanks", {{"leaderboardId", "teams"}, {"filterValue", "FR"}}))[0];
  EXPECT_EQ(team["uid"].Text() + team["value"].Text() + team["filterValue"].Text(), "t177FR");

  // uids[5] signed in last, so it is that account that goes, and its entry on the board with it.
  Await(functions.Call("deleteAccount", {}));
  EXPECT_EQ(rank({{"leaderboardId", "levels"}, {"uid", uids[5]}}), "-1");
  EXPECT_EQ(ErrorOf(push("levels", 1)), "UNAUTHENTICATED");
}
