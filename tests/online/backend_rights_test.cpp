/*
 * Tries out what one player may do to the data of another, through direct document writes, reads,
 * and the team and leaderboard functions. Ann, bob and cat start each test with an account and a
 * user document. Write and Call act in a player's name and turn a thrown error into its text, so
 * an empty text means success, and Call leaves its answer in last. DocumentTable::Write takes no
 * player and sets up what the players themselves may not write.
 */
#include <SQLiteCpp/SQLiteCpp.h>

#include "services/backend/backend.h"
#include "services/backend/document_table.h"
#include "services/backend/teams/teams.h"
#include "services/functions/functions.h"
#include "tests/rig/rig.h"

// The backend trusts no client: each of these lies gets an error and changes nothing.
namespace {

using Kind = DocumentWrite::Kind;

class BackendRightsTest : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    for (const char* player : {"ann", "bob", "cat"}) {
      // The account row has to be there before the user document, since a write by a player
      // without an account is refused, as the case of dan shows. All three get level 7 and 50
      // coins, which the searches for coins rely on.
      SQLite::Statement(Service<Backend>().Data(), "INSERT INTO accounts(uid, created, signedIn) VALUES('" + std::string(player) + "', 0, 0)").exec();
      Write(player,
            {{Kind::Set, "User", player, {{"displayName", player}, {"country", "DE"}, {"gameData", ValueMap{{"level", 7}, {"newCoin", 50}}}}}});
    }
  }
  static std::string Write(const std::string& player, const std::vector<DocumentWrite>& writes) {
    return ErrorOf([&] { DocumentTable::WriteAs(player, writes); });
  }
  // When the function throws, the assignment doesn't happen and last keeps the answer of an
  // earlier call, so read it only after a call that went through.
  static std::string Call(const std::string& player, const std::string& name, const ValueMap& arguments) {
    return ErrorOf([&] { last = Functions::CallAs(player, name, arguments); });
  }
  static std::string TeamOf(const std::string& player) { return DocumentTable::Get("User", player).fields.Get("guild").Text(); }
  // The names come from the member list and the number from a separately stored count, so one
  // comparison also shows that the two agree.
  static std::string Members(const std::string& team) {   // "ann* bob 2": the leader with a star, and the count that lists go by
    const Document document = DocumentTable::Get("UserGuild", team);
    if (!document) return "none";
    std::string text;
    for (const Value& member : document.fields.Get("members").Get<ValueList>())
      text += member["uid"].Text() + (member["role"].Text() == "admin" ? "* " : " ");
    return text + document.fields.Get("privateData")["memberCount"].Text();
  }
  inline static Value last;

 private:
  template <class F>
  static std::string ErrorOf(F call) {
    try {
      call();
      return "";
    } catch (const std::exception& e) {
      return e.what();
    }
  }
};

// A letter that the rules accept when ann sends it to bob with 100 coins, so a refused case needs
// to change just the point it is about.
ValueMap Mail(const char* to, const char* from, const char* gift, int count, const char* type = "donate_coin") {
  return {{"uid", to},
          {"sender", from},
          {"createdAt", ServerTime()},
          {"ttl", Services::Now().AddDays(60)},   // by a phone whose clock is a month ahead
          {"GiftMails", ValueList{ValueMap{{"nameGift", gift}, {"countGift", count}}}},
          {"info", ValueMap{{"mailType", type}, {"isRead", false}}}};
}

}   // namespace

TEST_F(BackendRightsTest, PlayersWriteOnlyWhatIsTheirs) {
  Write("ann", {{Kind::Set, "UserMail", "toBob", Mail("bob", "ann", "coin", 100)}});
  // This write goes past the players' rights: ann may not set her own guild, as one of the cases
  // shows. She has to be in the team before she can write to its chat.
  for (const char* member : {"ann", "bob"}) DocumentTable::Write({{Kind::Merge, "User", member, {{"guild", "team"}}}});
  Write("ann", {{Kind::Set, "UserChat", "hello", {{"sender", "ann"}, {"channel", "team"}, {"message", "hi"}}}});
  // const holds for the handle alone: Add and Set below still change the contents, so the letter
  // really ends up with the coin gift twice.
  const ValueMap twoGifts = Mail("bob", "ann", "coin", 100);
  twoGifts.Get("GiftMails").Get<ValueList>().Add(twoGifts.Get("GiftMails")[0]);
  const ValueMap fromTheFuture = Mail("bob", "ann", "coin", 10);
  fromTheFuture.Set("createdAt", DateTime(9000, 1, 1));
  const ValueMap forEver = Mail("bob", "ann", "coin", 10);
  forEver.Set("ttl", DateTime(9999, 1, 1));
  struct Case {
    const char* player;
    DocumentWrite write;
    bool allowed;
  };
  // The cases run in this order on the same documents. Ann fails to mark toBob as read, bob then
  // does it, cat fails to delete it, and bob's deletion goes through, so moving a case can change
  // what it proves. The UserIAP document p is likewise created first and then can't be altered.
  const Case cases[] = {
      {"ann", {Kind::Merge, "User", "ann", {{"gameData", ValueMap{{"level", 8}}}}}, true},
      {"ann", {Kind::Merge, "User", "bob", {{"displayName", "Bobby"}}}, false},
      {"", {Kind::Merge, "User", "ann", {{"displayName", "Nobody"}}}, false},
      {"ann", {Kind::Merge, "User", "ann", {{"guild", "other"}}}, false},
      {"bob", {Kind::Set, "User", "bob", {{"displayName", "bob"}}}, false},   // it would take him out of his team
      {"ann", {Kind::Delete, "User", "ann", {}}, false},
      {"dan", {Kind::Merge, "User", "dan", {{"displayName", "gone"}}}, false},   // no account
      {"", {Kind::Set, "UserIAP", "p", {{"price", 1}}}, true},
      {"", {Kind::Merge, "UserIAP", "p", {{"price", 2}}}, false},
      {"ann", {Kind::Set, "UserMail", "1", Mail("bob", "cat", "coin", 10)}, false},
      {"ann", {Kind::Set, "UserMail", "2", Mail("bob", "ann", "coin", 1000000)}, false},
      {"ann", {Kind::Set, "UserMail", "3", Mail("bob", "ann", "level", 1)}, false},
      {"ann", {Kind::Set, "UserMail", "4", Mail("bob", "ann", "coin", 10, "system")}, false},
      {"ann", {Kind::Set, "UserMail", "5", twoGifts}, false},
      {"ann", {Kind::Set, "UserMail", "6", Mail("ann", "ann", "coin", 10)}, false},
      {"ann", {Kind::Set, "UserMail", "7", fromTheFuture}, false},
      {"ann", {Kind::Set, "UserMail", "8", forEver}, false},
      {"ann", {Kind::Set, "UserMail", "9", Mail("bob", "ann", "coin", 10, "unheard of")}, false},
      {"ann", {Kind::Merge, "UserMail", "toBob", {{"info", ValueMap{{"isRead", true}}}}}, false},
      {"bob", {Kind::Merge, "UserMail", "toBob", {{"GiftMails", ValueList{ValueMap{{"nameGift", "coin"}, {"countGift", 5000}}}}}}, false},
      {"bob", {Kind::Merge, "UserMail", "toBob", {{"info", ValueMap{{"isRead", true}}}}}, true},
      {"cat", {Kind::Delete, "UserMail", "toBob", {}}, false},
      {"bob", {Kind::Delete, "UserMail", "toBob", {}}, true},
      {"cat", {Kind::Set, "UserChat", "5", {{"sender", "bob"}, {"channel", "team"}}}, false},
      {"cat", {Kind::Merge, "UserChat", "hello", {{"idMemberDonate", Joined{{"cat"}}}}}, false},
      {"bob", {Kind::Merge, "UserChat", "hello", {{"idMemberDonate", Joined{{"cat"}}}}}, false},
      {"bob", {Kind::Merge, "UserChat", "hello", {{"message", "I am a fool"}}}, false},
      {"bob", {Kind::Merge, "UserChat", "hello", {{"idMemberDonate", Joined{{"bob"}}}}}, true},
      {"ann", {Kind::Merge, "UserChat", "hello", {{"message", "hi!"}}}, true},
      {"cat", {Kind::Set, "UserChat", "6", {{"sender", "cat"}, {"channel", "team"}, {"typeChat", "GoldTeamOffer"}}}, false},
      {"bob", {Kind::Set, "UserChat", "7", {{"sender", "bob"}, {"channel", "team"}, {"updatedAt", DateTime(9000, 1, 1)}}}, false},
      {"bob", {Kind::Merge, "UserGuild", "team", {{"name", "Mine"}}}, false},
      {"bob", {Kind::Set, "LeaderboardHistory/x/TopItems", "bob", {{"value", 1}}}, false},
      {"bob", {Kind::Set, "Anything", "x", {{"value", 1}}}, false},
  };
  for (const Case& one : cases) {
    const std::string what = Format("{0} writes {1}/{2}", one.player, one.write.collection, one.write.id);
    // Reading before and after catches a write that is refused yet leaves a trace, and also an
    // allowed one that does nothing. A document that doesn't exist has no fields, so a deletion
    // counts as a change and a refused creation as none.
    const Document before = DocumentTable::Get(one.write.collection, one.write.id);
    EXPECT_EQ(Write(one.player, {one.write}), one.allowed ? "" : "PERMISSION_DENIED") << what;
    const bool isSame = Value(DocumentTable::Get(one.write.collection, one.write.id).fields).Same(before.fields);
    EXPECT_EQ(isSame, !one.allowed) << what;
  }
}

TEST_F(BackendRightsTest, OthersReadWhatIsPublic) {
  EXPECT_EQ(DocumentTable::GetAs("ann", "User", "ann").fields.Get("gameData")["newCoin"].Number(), 50);
  const ValueMap seen = DocumentTable::GetAs("bob", "User", "ann").fields;
  // Comparing the whole text pins down the exact set of fields: newCoin is gone from inside
  // gameData, while level next to it stays.
  EXPECT_EQ(Value(seen).Text(), R"({"displayName":"ann","country":"DE","gameData":{"level":7}})");
  const auto found = [](const std::string& player, const char* field, const Value& value) {
    return DocumentTable::FindAs(player, {.collection = "User", .where = {{field, DocumentQuery::Is::Equal, value}}}).Count();
  };
  EXPECT_EQ(found("", "displayName", "ann"), 1) << "an account is looked up before anybody has signed in";
  // Each of the three has 50 coins, so a search that looked at the private fields of others would
  // find 3 here instead of 1.
  EXPECT_EQ(found("bob", "gameData.newCoin", 50), 1) << "his own: what is private can't be searched for";
  // CloudDocuments acts for the backend's current user, so bob has to be set first. Ann's document
  // does fit both conditions, and the count must still be 0, or it would tell bob how many coins
  // she has.
  Service<Backend>().User = "bob";
  const auto counted = Service<CloudDocuments>().Count(
      {.collection = "User", .where = {{"displayName", DocumentQuery::Is::Equal, "ann"}, {"gameData.newCoin", DocumentQuery::Is::AtLeast, 50}}});
  Frames(3);
  EXPECT_EQ(counted.Result(), 0) << "nor counted";
  Call("ann", "createGuild", {{"name", "Quiet"}, {"isPublic", false}});
  Write("ann", {{Kind::Set, "UserChat", "c", {{"sender", "ann"}, {"channel", TeamOf("ann")}}}});
  EXPECT_TRUE(DocumentTable::GetAs("ann", "UserChat", "c"));
  for (const char* stranger : {"", "bob"}) EXPECT_FALSE(DocumentTable::GetAs(stranger, "UserChat", "c"));
  Write("ann", {{Kind::Set, "UserMail", "m", Mail("bob", "ann", "coin", 5)}});
  EXPECT_TRUE(DocumentTable::GetAs("bob", "UserMail", "m"));
  EXPECT_FALSE(DocumentTable::GetAs("cat", "UserMail", "m"));
}

TEST_F(BackendRightsTest, TeamsHoldTogether) {
  EXPECT_EQ(Call("", "createGuild", {{"name", "Clay"}}), "UNAUTHENTICATED");
  EXPECT_EQ(Call("ann", "createGuild", {{"name", "Clay"}, {"members", ValueList()}}), "INVALID_ARGUMENT");
  EXPECT_EQ(Call("ann", "createGuild", {{"name", "Clay"}, {"levelRequire", "21"}}), "");
  const std::string team = TeamOf("ann");
  EXPECT_EQ(Members(team), "ann* 1");
  EXPECT_EQ(DocumentTable::Get("UserGuild", team).fields.Get("country").Text(), "DE");
  EXPECT_EQ(Call("ann", "createGuild", {{"name", "Second"}}), "ALREADY_EXISTS");

  EXPECT_EQ(Call("bob", "sendGuildApplication", {{"guildId", team}}), "");
  EXPECT_EQ(Call("cat", "sendGuildApplication", {{"guildId", team}}), "");
  EXPECT_TRUE(last["success"].Get<bool>());
  EXPECT_EQ(Members(team), "ann* bob cat 3");
  EXPECT_EQ(TeamOf("cat"), team);

  struct Case {
    const char *player, *function;
    ValueMap arguments;
    const char* error;
  };
  // Ann is the only leader, so she can't step down, and kicking herself is refused as well. A role
  // sent through updateGuildMemberInfo is an argument it doesn't take, hence INVALID_ARGUMENT
  // rather than PERMISSION_DENIED.
  const Case cases[] = {{"bob", "updateGuildInfo", {{"description", "mine"}}, "PERMISSION_DENIED"},
                        {"bob", "kickGuildMember", {{"memberId", "cat"}}, "PERMISSION_DENIED"},
                        {"bob", "updateGuildMemberRole", {{"memberId", "bob"}, {"role", "admin"}}, "PERMISSION_DENIED"},
                        {"bob", "updateGuildMemberInfo", {{"role", "admin"}}, "INVALID_ARGUMENT"},
                        {"bob", "updateGuildMemberInfo", {{"name", "Bob"}, {"help", 2.0f}}, ""},
                        {"ann", "kickGuildMember", {{"memberId", "ann"}}, "PERMISSION_DENIED"},
                        {"ann", "updateGuildMemberRole", {{"memberId", "ann"}, {"role", "member"}}, "FAILED_PRECONDITION"},
                        {"ann", "updateGuildInfo", {{"privateData", ValueMap()}}, "INVALID_ARGUMENT"},
                        {"ann", "updateGuildInfo", {{"description", "ours"}, {"badgeId", "3"}}, ""}};
  for (const Case& one : cases) EXPECT_EQ(Call(one.player, one.function, one.arguments), one.error) << one.player << " " << one.function;
  const Document document = DocumentTable::Get("UserGuild", team);
  EXPECT_EQ(document.fields.Get("description").Text(), "ours");
  EXPECT_TRUE(document.fields.Get("members")[1]["help"].Is<int64_t>()) << "a whole number, however it was sent";

  EXPECT_EQ(Call("ann", "kickGuildMember", {{"memberId", "cat"}, {"addToBlackList", true}}), "");
  EXPECT_EQ(last["memberId"].Text(), "cat");
  // Being turned away is an answer and not an error: the call goes through with an empty text, and
  // success is false.
  EXPECT_EQ(Call("cat", "sendGuildApplication", {{"guildId", team}}), "");
  EXPECT_FALSE(last["success"].Get<bool>()) << "who is on the black list stays out";
  // With cat gone bob is the only one left, so the lead passes to him. When he leaves too, the
  // team document goes with him and Members says none.
  EXPECT_EQ(Call("ann", "leaveGuild", {}), "");
  EXPECT_EQ(Members(team), "bob* 1") << "the oldest member leads on";
  Teams::Leave("bob");
  EXPECT_EQ(Members(team), "none");
  EXPECT_EQ(TeamOf("bob"), "");
}

TEST_F(BackendRightsTest, BrokenAndHugeTextsHarmNobody) {
  DocumentTable::Write({{Kind::Set, "Leaderboard", "players", {{"aggregation", "maximum"}}}});
  Call("ann", "createGuild", {{"name", "Clay"}});
  const std::string team = TeamOf("ann"), huge(600'000, 'x');
  Call("bob", "sendGuildApplication", {{"guildId", team}});
  // f0 9f opens a UTF-8 sequence of four bytes and the other two are missing; ff in the next call
  // can't occur in UTF-8 at all. Both calls go through, and the reads further down show that the
  // team and the board still answer.
  EXPECT_EQ(Call("bob", "updateGuildMemberInfo", {{"name", "Bob\xf0\x9f"}}), "");   // half an emoji
  EXPECT_EQ(Call("bob", "pushLeaderboardData", {{"leaderboardId", "players"}, {"value", 5}, {"displayName", "Bob\xff"}}), "");
  // Refused as a whole: the 6 isn't stored either, which is why the top entry is still 5 below.
  EXPECT_EQ(Call("bob", "pushLeaderboardData", {{"leaderboardId", "players"}, {"value", 6}, {"displayName", huge}}), "INVALID_ARGUMENT");
  // Two texts of 600,000 bytes make 1,200,000, so one passes on its own and the second is refused
  // because of what is already stored.
  EXPECT_EQ(Call("bob", "updateGuildSharedData", {{"a", huge}}), "");
  EXPECT_EQ(Call("bob", "updateGuildSharedData", {{"b", huge}}), "INVALID_ARGUMENT") << "together they would be too much";
  EXPECT_EQ(Members(team), "ann* bob 2");
  EXPECT_EQ(Call("ann", "getTopRanks", {{"leaderboardId", "players"}}), "");
  EXPECT_EQ(last[0]["value"].Whole(), 5);

  EXPECT_EQ(Call("bob", "leaveGuild", {}), "");
  const auto say = [&](const char* type) {
    return Write("bob", {{Kind::Set, "UserChat", type, {{"sender", "bob"}, {"channel", team}, {"typeChat", type}}}});
  };
  EXPECT_EQ(say("notification"), "") << "who left says goodbye";
  EXPECT_EQ(say("normal"), "PERMISSION_DENIED");
}

TEST_F(BackendRightsTest, ClosedTeamsAnswerWhoAsks) {
  Call("ann", "createGuild", {{"name", "Quiet"}, {"isPublic", false}});
  const std::string team = TeamOf("ann");
  // A closed team only notes the application, so bob isn't in until ann accepts; he can't do it
  // himself.
  Call("bob", "sendGuildApplication", {{"guildId", team}});
  EXPECT_FALSE(last["success"].Get<bool>());
  EXPECT_EQ(Call("bob", "replyGuildApplication", {{"memberId", "bob"}, {"isAccept", true}}), "PERMISSION_DENIED");
  EXPECT_EQ(Call("ann", "replyGuildApplication", {{"memberId", "bob"}, {"isAccept", true}}), "");
  // Bob is a plain member by now, and that is enough to invite. The reply must name a team that
  // has invited cat, so other gives NOT_FOUND.
  EXPECT_EQ(Call("bob", "sendGuildInvitation", {{"uid", "cat"}}), "");
  EXPECT_EQ(Call("cat", "replyGuildInvitation", {{"guildId", "other"}, {"isAccept", true}}), "NOT_FOUND");
  EXPECT_EQ(Call("cat", "replyGuildInvitation", {{"guildId", team}, {"isAccept", true}}), "");
  EXPECT_EQ(Members(team), "ann* bob cat 3");
  EXPECT_EQ(DocumentTable::Count({.collection = "GuildApplication"}) + DocumentTable::Count({.collection = "GuildInvitation"}), 0);
}

TEST_F(BackendRightsTest, SeasonsCloseByThemselves) {
  Services::SetAhead(TimeSpan());
  // Ranks count from 0, so minRank 0 to maxRank 1 covers the first two, the same number that
  // historyTopCount keeps.
  DocumentTable::Write(
      {{Kind::Set,
        "Leaderboard",
        "season",
        {{"type", "seasonal"},
         {"aggregation", "sum"},
         {"sorting", "desc"},
         {"seasonal",
          ValueMap{{"lifeCycle", "monthly"},
                   {"historyTopCount", 2},
                   {"giftConfig", ValueList{ValueMap{
                                      {"minRank", 0}, {"maxRank", 1}, {"gifts", ValueList{ValueMap{{"nameGift", "hint"}, {"countGift", 2}}}}}}}}}}}});
  const auto close = [] { Service<Backend>().RunJobs("closeSeasons"); };
  close();
  for (const auto& [player, value] : {std::pair("ann", 5), std::pair("bob", 9), std::pair("cat", 1)})
    EXPECT_EQ(Call(player, "pushLeaderboardData", {{"leaderboardId", "season"}, {"value", value}}), "");
  EXPECT_EQ(Call("ann", "pushLeaderboardData", {{"leaderboardId", "season"}, {"value", 3e9}}), "INVALID_ARGUMENT");
  const auto closed = [] { return DocumentTable::Find({.collection = "LeaderboardHistory"}); };
  Services::SetAhead(TimeSpan::FromDays(11));   // 31 October
  close();
  EXPECT_EQ(closed().Count(), 0);
  // A hundred days from 20 October lead to 28 January, past three month ends, yet just one season
  // is filed. The second run right after must add neither another season nor a second round of
  // gifts.
  Services::SetAhead(TimeSpan::FromDays(100));   // nobody was there for three months
  close();
  close();
  ASSERT_EQ(closed().Count(), 1);
  // The season ends at the month's border in UTC, not at the moment when the job finally ran.
  EXPECT_EQ(closed()[0].fields.Get("endTime").Get<DateTime>(), DateTime(2026, 11, 1, 0, 0, 0, DateKind::Universal));
  const auto top = DocumentTable::Find({.collection = "LeaderboardHistory/" + closed()[0].id + "/TopItems", .orders = {{"value", true}}});
  // Only two entries are kept: bob with 9 and ann with 5, while cat with 1 falls out. Two letters
  // go out, one for each place that earns a gift.
  ASSERT_EQ(top.Count(), 2);
  EXPECT_EQ(top[0].fields.Get("uid").Text() + top[1].fields.Get("uid").Text(), "bobann");
  EXPECT_EQ(DocumentTable::Count({.collection = "UserMail"}), 2);
  EXPECT_EQ(DocumentTable::FindAs("bob", {.collection = "UserMail"})[0].fields.Get("GiftMails")[0]["nameGift"].Text(), "hint");
  Call("ann", "getRank", {{"leaderboardId", "season"}});
  EXPECT_EQ(last["currentRank"].Text(), "-1") << "the next season begins anew";
}
