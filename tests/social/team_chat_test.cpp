/*
 * Plays a team's chat in the running game, with the tab opened by taps and the other members'
 * doings written straight into the table of documents. SetUp builds a team of two with three
 * messages, a plain one, a request for coins and a team offer, and most tests measure against
 * those three rows. What the player does goes out through ChatController or a row's button; the
 * results are then read from the rows and from the documents, so screen and server are both
 * checked. Scripted failures cover answers that get lost after the work was done.
 */
#include "engine/ui/controls/touch_keyboard.h"
#include "engine/ui/graphics/text.h"
#include "game/online/cloud_save/qbx_social_account_data.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/user_manager.h"
#include "game/player/game_data.h"
#include "game/social/chat/chat_controller.h"
#include "game/social/chat/chat_items.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/kit/popups/social_pop_up_manager.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/guild_manager.h"
#include "game/social/teams/social_guild_manager.h"
#include "game/store/iap_manager.h"
#include "services/backend/backend.h"
#include "services/backend/document_table.h"
#include "services/functions/functions.h"
#include "tests/board/board_rig.h"
#include "tests/home/quiet_home.h"

// The tab of the player's team, with everything around it.
class TeamChatTest : public BoardRig {
 protected:
  using Kind = DocumentWrite::Kind;

  // The documents are written before LoadUser, which is how the game learns that the player has a
  // team. Only then is the tab opened, so it shows the team's own page with its chat.
  void SetUp() override {
    BoardRig::SetUp();
    KeepHomeQuiet();
    StartGame(30);
    Run(2);
    const std::string me = LoginManager::UserId();
    DocumentTable::Write({{Kind::Merge, "User", "ann", {{"guild", "team"}, {"displayName", "Ann"}}},
                          {Kind::Merge, "User", me, {{"guild", "team"}, {"displayName", "Tim"}, {"country", "DE"}}},
                          {Kind::Set,
                           "UserGuild",
                           "team",
                           {{"name", "Berry Good Friends"},
                            {"badgeId", "8"},
                            {"members", ValueList{Member("ann", "Ann", 120), Member(me, "Tim", 30)}},
                            {"privateData", ValueMap{{"memberCount", 2}}}}}});
    Say("1", "normal", "Welcome! Ask for coins if you run short.");
    Say("2", "donate_coin", "asked for coins");
    Say("3", "GoldTeamOffer", "team offer");
    UserManager::LoadUser(Action<bool, bool>([](bool, bool) {}));
    Run(1);
    Tap("Home/Bottom/Bar/Team");
    Run(4);
  }
  // Counts the list's data and not its views, so messages scrolled out of sight are included.
  static int Rows() { return Scene::TryFind("Home/Teams/Page/Safe/Own/Panel/ChatView/List")->Get<InfiniteScrollRect>()->ListItemElementCount(); }
  static ValueMap Member(const std::string& uid, const std::string& name, int level) {
    return {{"uid", uid},     {"name", name}, {"role", "member"}, {"joinedAt", Services::Now()},
            {"level", level}, {"help", 0},    {"helpAt", 0LL},    {"moreInfo", ValueMap{{"avatar", "panda"}}}};
  }
  // Writes as Ann on another device would, past the game's own sending. An id used twice replaces
  // the earlier message. The list of helpers starts out empty, and the message expires after 24
  // hours.
  static void Say(const std::string& id, const std::string& type, const std::string& text) {
    DocumentTable::Write({{Kind::Set,
                           "UserChat",
                           id,
                           {{"channel", "team"},
                            {"sender", "ann"},
                            {"message", text},
                            {"typeChat", type},
                            {"isPublic", type != "normal"},
                            {"createdAt", ServerTime()},
                            {"updatedAt", ServerTime()},
                            {"ttl", Services::Now().AddHours(24)},
                            {"idMemberDonate", Value()},
                            {"moreInfo", ValueMap{{"maxDonate", 5}, {"displayName", "Ann"}}}}}});
  }
};

// A message of one's own is shown and also comes back from the server, but it must make one row: 3
// + 1 = 4 and not 5. Its tags have to appear as typed instead of turning the text bold.
TEST_F(TeamChatTest, MessagesBecomeRowsAndWhatIsWrittenComesBackOnce) {
  EXPECT_EQ(Rows(), 3);
  ChatController::I()->SendPublicMessage("Hello <b>all</b>");
  Run(2);
  EXPECT_EQ(Rows(), 4);
  const Ref<ItemMeChat> mine = Scene::FindFirst<ItemMeChat>();
  ASSERT_TRUE(mine);
  EXPECT_EQ(mine->Find<Text>("Canvas/Bubble/Text")->GetText(), "Hello <b>all</b>");
  Say("4", "normal", "Hi Tim!");   // somebody else, on another device
  Service<Backend>().Changed("UserChat");
  Run(1);
  EXPECT_EQ(Rows(), 5);
}

// Leaving the chat by another tab has to close the keyboard, and closing it must not count as
// sending.
TEST_F(TeamChatTest, TheKeyboardGoesWithTheTalk) {
  Tap("Home/Teams/Page/Safe/Own/Panel/ChatView/Write/Input");
  Run(0.5);
  ASSERT_TRUE(TouchKeyboard::Current());
  Tap("Home/Teams/Page/Safe/Own/Panel/Tabs/Members/Button");
  Run(1);
  EXPECT_FALSE(TouchKeyboard::Current());
  EXPECT_EQ(Rows(), 3) << "nothing was sent";
}

TEST_F(TeamChatTest, TheTalkOpensAtItsEnd) {
  const std::string text = "This is a rather long message, which wraps into several lines without any trouble at all, and then goes on.";
  // Wrapped texts make rows taller than a single line, so the end of the list depends on their
  // measured heights. Opening the tab must still arrive there.
  for (int i = 0; i < 12; i++) Say("long" + ToText(i), "normal", text);
  Say("5", "BronzeTeamOffer", "team offer");
  Restart();
  KeepHomeQuiet();
  Scene::Load(0);
  Run(6);
  Tap("Home/Bottom/Bar/Team");
  Run(4);
  EXPECT_TRUE(ChatController::I()->TeamView()->IsAtEnd());
  Shot("chat-end");
}

// Counts are collected as text to keep their order. Three messages from Ann give 3, the player's
// own must not raise that to 4, and her fourth does.
TEST_F(TeamChatTest, OnlyWhatTeammatesWroteSinceCountsAsNew) {
  static Static<std::string> counts;
  SocialAdvanceListener::Guild::OnGetNewMessage->Add(Action<int>([](int count) { counts.Get() += ToText(count) + " "; }));
  ChatController::I()->SetLastTimeSeen();
  Run(1);
  for (const char* id : {"a", "b", "c"}) Say(id, "normal", "Hi!");
  Run(1);
  ChatController::I()->SendPublicMessage("Hello!");
  Run(1);
  const std::string before = counts.Get();
  EXPECT_TRUE(before.starts_with("3 ") && !Contains(before, "4")) << before;
  Say("d", "normal", "Four");
  Run(1);
  EXPECT_TRUE(counts.Get().ends_with("4 ")) << counts.Get();
}

// Clearing empties only what the game holds. Once it is connected again, the same three messages
// have to be fetched anew.
TEST_F(TeamChatTest, WhoComesBackFindsTheTalkAgain) {
  ChatController::I()->Disconnected();
  ChatController::I()->ClearAll();
  EXPECT_EQ(Rows(), 0);
  ChatController::I()->Connected();
  Run(1);
  EXPECT_EQ(Rows(), 3);
}

TEST_F(TeamChatTest, ATeamThatIsGoneTakesItsTalkWithIt) {
  DocumentTable::Write(
      {{Kind::Set,
        "UserGuild",
        "owls",
        {{"name", "Owls"}, {"isPublic", true}, {"members", ValueList{Member("bob", "Bob", 40)}}, {"privateData", ValueMap{{"memberCount", 1}}}}}});
  // The server carries out the departure but reports a failure. The game has to find out that the
  // team is gone and drop its chat, instead of believing the error.
  Services::SetScript("Functions.Call leaveGuild", {.failure = "DEADLINE_EXCEEDED", .done = true, .calls = 1});
  SocialGuildManager::I()->LeaveGuild();
  Run(4);
  EXPECT_FALSE(SocialAccountData::HasGuild());
  EXPECT_EQ(Rows(), 0);
  Shot("teams-left-unheard");
  (*SocialPopUpManager::Instance)->OnKeyBack();
  SocialGuildManager::I()->ApplyToGuild("owls");
  Run(4);
  EXPECT_EQ(Rows(), 1) << "that he has joined";
  Shot("teams-joined");
  // Done directly at the server, so the game isn't told. Without clearing the cache, reopening the
  // tab could still show the old team.
  Functions::CallAs(LoginManager::UserId(), "leaveGuild", {});   // as if he had been sent away
  (*GuildManager::instance)->Caching->Clear();                   // they are kept for a minute
  Tap("Home/Bottom/Bar/Home");
  Run(1);
  Tap("Home/Bottom/Bar/Team");
  Run(3);
  EXPECT_TRUE(Scene::TryFind("Home/Teams/Page/Safe/None")->IsActive());
  Shot("teams-kicked");
}

// The game still takes itself for a member when it sends. The refusal is what makes it look again
// and change to the page for players without a team.
TEST_F(TeamChatTest, WhoWasSentAwayLearnsItWhenHeWrites) {
  Functions::CallAs(LoginManager::UserId(), "leaveGuild", {});
  ChatController::I()->SendPublicMessage("Are you there?");
  Run(4);
  ExpectLogged("PERMISSION_DENIED");
  EXPECT_TRUE(Scene::TryFind("Home/Teams/Page/Safe/None")->IsActive());
}

// Messages that arrive while the clock is 30 days ahead carry dates from the future. If they were
// kept as the latest known, a game asking only for newer ones would hear nothing for a month.
// After the clock is put right, they must be gone and new messages, Ann's and the player's own,
// must still arrive.
TEST_F(TeamChatTest, AClockThatStoodAheadSilencesNobody) {
  const DateTime now = Time::UtcNow();
  const auto startAt = [this](DateTime date) {
    Restart();
    // The date is changed while the game is down, so everything it does at the start already sees
    // the new time.
    Time::SetNow(date);
    KeepHomeQuiet();
    Scene::Load(0);
    Run(6);
    Tap("Home/Bottom/Bar/Team");
    Run(4);
  };
  startAt(now.AddDays(30));
  for (int i = 0; i < 60; i++) Say("ahead" + ToText(i), "normal", "What year is it?");
  Run(2);
  startAt(now.AddMinutes(5));
  const int rows = Rows();
  EXPECT_EQ(rows, 3);
  Say("4", "normal", "Hi Tim!");
  Run(1);
  ChatController::I()->SendPublicMessage("Hi Ann!");
  Run(2);
  EXPECT_EQ(Rows(), rows + 2);
  Scene::FindFirst<ItemTeamOffer>()->OnClickHelp();   // it was read from the phone's own file
  Run(2);
  EXPECT_EQ(DocumentTable::Get("UserChat", "3").fields.Get("idMemberDonate").Get<ValueList>().Count(), 1);
}

// The first claim fails on its way to the server: it is reported as failed and the button stays
// usable. The second succeeds, and the third finds the button inactive and does nothing, so the
// record reads one minus and one plus.
TEST_F(TeamChatTest, AGiftIsClaimedOnceAndAFailedClaimCanBeTriedAgain) {
  static Static<std::string> got;
  SocialAdvanceListener::Guild::OnReceiveTeamOffer->Add(
      Action<std::string, bool>([](std::string name, bool success) { got.Get() += name + (success ? "+ " : "- "); }));
  const auto claim = [this] {
    const auto row = Scene::FindFirst<ItemTeamOffer>();
    if (row->IsActiveBtnClaim) row->OnClickHelp();
    Run(2);
  };
  Services::SetScript("Documents.Write", {.failure = "lost", .calls = 1});
  claim();
  ExpectLogged("OnUpdateData encountered an error");
  EXPECT_TRUE(Scene::FindFirst<ItemTeamOffer>()->IsActiveBtnClaim);
  claim();
  claim();
  EXPECT_EQ(got.Get(), "GoldTeamOffer- GoldTeamOffer+ ");
  EXPECT_EQ(DocumentTable::Get("UserChat", "3").fields.Get("idMemberDonate").Get<ValueList>().Count(), 1);
  // Another device's progress replaces the coins with 70. The claimed gift of 500 has to be added
  // again on top, which makes 570.
  QBX_SocialAccountData::PullPlayerDataFromServer({{"level", 40}, {"newCoin", 70}});
  EXPECT_EQ(GameData::GetCoin(), 570) << "it outlives another device's game";
}

// One purchase leads to a single message in the chat and a mail to each of the others. The buyer
// gets none himself.
TEST_F(TeamChatTest, WhoBuysForTheTeamTellsItOnceAndWritesToTheOthers) {
  VormelLibs::IAPManager::I()->BuyProduct("SilverTeamOffer");
  Run(3);
  const auto count = [](const char* collection, const char* field, const std::string& value) {
    return DocumentTable::Find({.collection = collection, .where = {{field, DocumentQuery::Is::Equal, value}}}).Count();
  };
  EXPECT_EQ(count("UserChat", "typeChat", "SilverTeamOffer"), 1);
  EXPECT_EQ(count("UserMail", "uid", "ann"), 1);
  EXPECT_EQ(count("UserMail", "uid", LoginManager::UserId()), 0);
}

TEST_F(TeamChatTest, WhoTakesAGiftAtTheSameTimeIsNotForgotten) {
  // The stored list now holds a name that the row on screen doesn't know. Claiming must add to
  // what is stored; writing back the row's own list would erase the other helper and leave 1
  // instead of 2.
  DocumentTable::Write({{Kind::Merge, "UserChat", "3", {{"idMemberDonate", ValueList{"bob"}}}}});   // this game hasn't heard of it yet
  Scene::FindFirst<ItemTeamOffer>()->OnClickHelp();
  Run(2);
  EXPECT_EQ(DocumentTable::Get("UserChat", "3").fields.Get("idMemberDonate").Get<ValueList>().Count(), 2);
  EXPECT_FALSE(Scene::FindFirst<ItemTeamOffer>()->IsActiveBtnClaim);
}

TEST_F(TeamChatTest, AskingTakesADay) {
  Tap("Home/Teams/Page/Safe/Own/Panel/ChatView/Write/Ask/Active");
  Run(3);
  // Seven characters leave out the seconds, which depend on how long the request took. The time
  // left is just below 24 hours.
  EXPECT_EQ(Find<Text>("Home/Teams/Page/Safe/Own/Panel/ChatView/Write/Ask/Disabled/Timer")->GetText().substr(0, 7), "23h 59m");
  EXPECT_EQ(Rows(), 4);
  const auto asked = DocumentTable::Find({.collection = "UserChat", .where = {{"sender", DocumentQuery::Is::Equal, LoginManager::UserId()}}});
  ASSERT_EQ(asked.Count(), 1);
  EXPECT_EQ(asked[0].fields.Get("message").Text(), "asked for coins");
  EXPECT_EQ(asked[0].fields.Get("moreInfo")["maxDonate"].Whole(), 5);
  // The message lasts as long as the wait for the next request. The tolerance of 0.1 hours is six
  // minutes.
  EXPECT_NEAR((asked[0].fields.Get("ttl").Get<DateTime>() - asked[0].fields.Get("createdAt").Get<DateTime>()).TotalHours(), 24, 0.1);
}

TEST_F(TeamChatTest, QuickTapsHelpOnce) {
  const auto row = Scene::FindFirst<ItemDonateCoin>();
  // All five taps come before any time passes, so no answer can have disabled the button yet. The
  // row itself has to remember that a help is under way, or Ann would get five gifts of 20.
  for (int i = 0; i < 5; i++) row->OnClickHelp();
  Run(3);
  const auto mails = DocumentTable::Find({.collection = "UserMail", .where = {{"uid", DocumentQuery::Is::Equal, "ann"}}});
  ASSERT_EQ(mails.Count(), 1);
  EXPECT_FALSE(mails[0].fields.Has("id"));
  EXPECT_EQ(mails[0].fields.Get("GiftMails")[0]["countGift"].Whole(), 20);
  EXPECT_EQ(DocumentTable::Get("UserChat", "2").fields.Get("idMemberDonate").Get<ValueList>().Count(), 1);
  EXPECT_EQ(row->Find<Text>("Canvas/Bar/Point")->GetText(), "1/5");
}

// The help is stored, but the answer is an error, so the row lets the player try again. Ann has
// taken her gift meanwhile, and the missing mail must not be mistaken for a help that never
// arrived. The second tap adds no mail, and the row counts one helper of five.
TEST_F(TeamChatTest, AHelpWhoseAnswerGotLostIsNotGivenTwice) {
  Services::SetScript("Documents.Write", {.delay = 1, .failure = "DEADLINE_EXCEEDED", .done = true, .calls = 1});
  const auto row = Scene::FindFirst<ItemDonateCoin>();
  row->OnClickHelp();
  Run(3);
  ExpectLogged("OnCommitBatches encountered an error: DEADLINE_EXCEEDED");
  const auto gifts = DocumentTable::Find({.collection = "UserMail", .where = {{"uid", DocumentQuery::Is::Equal, "ann"}}});
  ASSERT_EQ(gifts.Count(), 1);
  DocumentTable::Write({{Kind::Delete, "UserMail", gifts[0].id, {}}});   // Ann has taken it
  row->OnClickHelp();
  Run(3);
  EXPECT_EQ(DocumentTable::Count({.collection = "UserMail", .where = {{"uid", DocumentQuery::Is::Equal, "ann"}}}), 0);
  EXPECT_EQ(row->Find<Text>("Canvas/Bar/Point")->GetText(), "1/5");
}
