/*
 * Covers the saved history of a team's chat and the teammates that the backend plays. ChatTest
 * saves messages and reads them back through a second ChatHistory. NeighboursTest puts the player
 * in a team with Ann, Bob and Cleo, moves the clock and runs the backend job "neighbours" by hand,
 * then reads what it left in the chat, mail and team tables. The job is handed two times: Live
 * gives it the same one twice, the last test a span of twelve hours.
 */
#include "engine/device/files.h"
#include "game/social/chat/firestore_chat.h"
#include "services/backend/backend.h"
#include "services/backend/document_table.h"
#include "tests/social/accounts_rig.h"

using namespace SocialServices::Chat;

namespace {

using Kind = DocumentWrite::Kind;

Shared<ChatMessageAdvance> Message(const std::string& id, DateTime at, const std::string& text = "hello") {
  const auto message = ChatMessageAdvance::Create("team", text, ChatKind::NORMAL, false, {{"maxDonate", 5}});
  message->id = id;
  message->createdAt = message->updatedAt = at;
  return message;
}
std::string Ids(const ChatMessages& messages) {
  std::string ids;
  for (const auto& message : messages) ids += message->id + " ";
  return ids;
}

}   // namespace

class ChatTest : public AccountsRig {
 protected:
  const MessageFactory factory = MessageFactory::Of<ChatMessageAdvance>();
};

TEST_F(ChatTest, TheNewestMessagesAreKeptWithAllThatTheyTell) {
  const DateTime now = Time::UtcNow().AddHours(-3);
  ChatHistory history("team", factory);
  history.Save("team", {Message("b", now), Message("a", now.AddHours(-1))}, 3);
  // The save joins what is there already: b comes from the first one. That makes four messages for
  // a limit of three, and a, the oldest, drops out although its text has just changed.
  history.Save("team", {Message("c", now.AddHours(1)), Message("a", now.AddHours(-1), "changed"), Message("d", now.AddHours(2))}, 3);
  ChatHistory again("team", factory);
  ASSERT_TRUE(again.SaveData);
  EXPECT_EQ(Ids(again.SaveData->Messages), "b c d ");
  EXPECT_EQ(again.SaveData->Messages[0].As<ChatMessageAdvance>()->MaxDonate(), 5);
  EXPECT_EQ(again.GetLastUpdatedMessage()->id, "d");

  const auto unstamped = Message("e", now);
  // Without its times a message can't be put in order. Once it has been saved, a new ChatHistory
  // finds no SaveData at all.
  unstamped->createdAt = unstamped->updatedAt = Value();
  again.Save("team", {unstamped}, 9);
  EXPECT_FALSE(ChatHistory("team", factory).SaveData);   // it is fetched again
  // The channel becomes part of the file name, so one that contains a path must not lead to a
  // file.
  ChatHistory("../team", factory).Save("../team", {Message("a", now)}, 3);
  EXPECT_FALSE(Files::Exists("SocialServices_ChatHistory_../team.bin"));
}

// ---------------------------------------------------------------- teammates made of code

class NeighboursTest : public AccountsRig {
 protected:
  void SetUp() override {
    AccountsRig::SetUp();
    ValueList members{ValueMap{{"uid", Uid()}, {"name", "Me"}}};
    for (const char* name : {"Ann", "Bob", "Cleo"}) {
      members.Add(ValueMap{{"uid", name}, {"name", name}, {"moreInfo", ValueMap{{"avatar", "fox"}}}});
      DocumentTable::Write({{Kind::Merge, "User", name, {{"guild", "team"}}}});
    }
    DocumentTable::Write({{Kind::Set, "UserGuild", "team", {{"members", members}}}, {Kind::Merge, "User", Uid(), {{"guild", "team"}}}});
  }
  void Live(int times) {   // a look every twenty seconds
    for (int i = 0; i < times; i++) {
      Time::SetNow(Time::Now().AddSeconds(20));
      Registry<BackendJob>::Find("neighbours")->run(Services::Now(), Services::Now());
    }
  }
  static List<Document> Talk() { return DocumentTable::Find({.collection = "UserChat", .where = {{"channel", DocumentQuery::Is::Equal, "team"}}}); }
  static List<Document> Mails(const std::string& type) {
    return DocumentTable::Find(
        {.collection = "UserMail", .where = {{"uid", DocumentQuery::Is::Equal, Uid()}, {"info.mailType", DocumentQuery::Is::Equal, type}}});
  }
  void Write(const std::string& id, const std::string& type, const std::string& text) {
    // Written in the player's name, with the times left for the backend to fill in.
    DocumentTable::WriteAs(Uid(), {{Kind::Set,
                                    "UserChat",
                                    id,
                                    {{"channel", "team"},
                                     {"sender", Uid()},
                                     {"message", text},
                                     {"typeChat", type},
                                     {"createdAt", ServerTime()},
                                     {"updatedAt", ServerTime()},
                                     {"ttl", Services::Now().AddHours(24)},
                                     {"idMemberDonate", Value()},
                                     {"moreInfo", ValueMap{{"maxDonate", 3}}}}}});
  }
};

TEST_F(NeighboursTest, ATeamHasTalkedBeforeAndAnswersWhoWrites) {
  Live(1);
  EXPECT_GE(Talk().Count(), 9);
  const int before = Talk().Count();
  Write("mine", "normal", "Hello everybody");
  Live(1);
  // The player's own message and one answer to it.
  EXPECT_EQ(Talk().Count(), before + 2);
}

TEST_F(NeighboursTest, TheyAnswerAlsoAfterTheClockStoodAhead) {
  const DateTime now = Time::Now();
  Live(1);
  Time::SetNow(now.AddDays(30));
  // Once the clock is set back, these forty are dated later than anything written now. A job that
  // looked only at the newest messages would miss the player's.
  for (int i = 0; i < 40; i++) Write("ahead" + ToText(i), "normal", "Hello from the future");
  Time::SetNow(now.AddMinutes(5));
  const int before = Talk().Count();
  Write("mine", "normal", "Hello everybody");
  Live(1);
  EXPECT_EQ(Talk().Count(), before + 2);
}

TEST_F(NeighboursTest, WhoAsksIsHelpedByEachOnceAtAHumanPace) {
  Live(1);
  Write("ask", "donate_coin", "asked for coins");
  Live(2);
  const auto donors = [] { return DocumentTable::Get("UserChat", "ask").fields.Get("idMemberDonate").Get<ValueList>(ValueList()).Count(); };
  // Two looks are 40 seconds, too soon for all three to have given.
  EXPECT_LE(donors(), 2);
  // 200 looks of 20 seconds are 4000 seconds, a little over an hour. By then each of the three
  // teammates has given once, which is also the maxDonate of the request.
  Live(200);
  EXPECT_EQ(donors(), 3);
  const auto mails = Mails("donate_coin");
  ASSERT_EQ(mails.Count(), 3);
  EXPECT_EQ(mails[0].fields.Get("GiftMails")[0]["nameGift"].Text(), "coin");
  int helps = 0;
  for (const Value& member : DocumentTable::Get("UserGuild", "team").fields.Get("members").Get<ValueList>()) helps += member["help"].Whole();
  EXPECT_GE(helps, 3);
  EXPECT_LT(Talk().Count(), 70);   // in an hour
}

TEST_F(NeighboursTest, ThePlayerFindsWhatHappenedWhileHeWasAwayAndAGiftADay) {
  Live(1);
  const auto gifts = [] {
    int count = 0;
    for (const Document& message : Talk()) count += message.fields.Get("message").Text() == "team offer";
    return count;
  };
  EXPECT_EQ(gifts(), 1);
  Write("ask", "donate_coin", "asked for coins");
  const int before = Talk().Count();
  const DateTime left = Services::Now();
  Time::SetNow(Time::Now().AddHours(12));
  // One run has to make up for the whole absence: the three gifts of coins and some talk, but
  // fewer than 40 messages. They are spread over the past, so none may be dated later than now,
  // and the daily gift isn't repeated after twelve hours.
  Registry<BackendJob>::Find("neighbours")->run(left, Services::Now());
  EXPECT_EQ(Mails("donate_coin").Count(), 3);
  EXPECT_GT(Talk().Count(), before);
  EXPECT_LT(Talk().Count(), before + 40);
  EXPECT_EQ(gifts(), 1);
  for (const Document& message : Talk()) EXPECT_LE(message.fields.Get("createdAt").Get<DateTime>(), Services::Now());
}
