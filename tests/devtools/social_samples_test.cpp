/*
 * Runs the sample screens for chat, mail, teams and leaderboards against the test's document
 * table. Documents a sample depends on are written first, then its methods or buttons are used,
 * and time is run so that the replies can arrive. Results are read both from the texts on the
 * screen and from the documents themselves, which shows whether the two agree.
 */
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/text.h"
#include "game/devtools/social_samples/social_chat_demo.h"
#include "game/devtools/social_samples/social_guild_demo.h"
#include "game/devtools/social_samples/social_leaderboard_demo.h"
#include "game/devtools/social_samples/social_ui_demo.h"
#include "game/online/user_manager.h"
#include "services/backend/document_table.h"
#include "tests/social/accounts_rig.h"

namespace {

class SocialSamplesTest : public AccountsRig {
 protected:
  // The sample hangs below a canvas of its own, so no game scene has to be loaded.
  static Ref<Node> Open(const char* sample) {
    const auto screen = Node::Make("Screen");
    screen->Add<Canvas>();
    return Clone(Assets::Load<Node>(std::string("DevTools/") + sample), screen);
  }
  static void Click(const Ref<Node>& button) { button->Get<Button>()->OnPointerClick({}); }
  static List<Document> Mails() { return DocumentTable::Find({.collection = "UserMail"}); }
};

}   // namespace

TEST_F(SocialSamplesTest, EveryHeartIsAMailThatReceivingDeletes) {
  // The guild must be in place before LoadUser, which reads the user's membership. Merge keeps the
  // user's other fields, while Set writes the guild as a whole.
  DocumentTable::Write(
      {{DocumentWrite::Kind::Merge, "User", Uid(), {{"guild", "owls"}}},
       {DocumentWrite::Kind::Set, "UserGuild", "owls", {{"name", "Owls"}, {"members", ValueList{ValueMap{{"uid", Uid()}, {"role", "admin"}}}}}}});
  UserManager::LoadUser([](bool, bool) {});
  Run(1);
  Clone(Assets::Load<Node>("scenes/main/Mail"));
  const auto chat = Open("SocialChat");
  Run(0.2);
  chat->Get<SocialChatDemo>()->ChangeChatType(1);
  Run(0.5);
  const auto window = chat->Find("Documents")->Get<FirestoreChatDemo>();
  window->Connect();
  Run(1);
  window->SendPublicDonateMessage();
  Run(1);
  // Looked up anew at each use, since the list may have been rebuilt after a click.
  const auto request = [&] { return chat->Find("Documents/View/Content")->Child(0); };
  for (int i = 0; i < 2; i++) {
    Click(request()->Find("Donate"));
    Run(1);
  }
  EXPECT_EQ(request()->Find("Donated")->Get<Text>()->GetText(), "2");
  // Two clicks make two mails with one heart each, not one mail with two; the request itself shows
  // the sum.
  ASSERT_EQ(Mails().Count(), 2);
  EXPECT_EQ(Mails()[0].fields.Get("heart").Get<int>(), 1);
  EXPECT_EQ(Mails()[0].fields.Get("message").Text(), "Test donate");

  const auto box = Open("SocialMail")->Find("View/Content");
  Run(1);
  ASSERT_EQ(box->Children().size(), 2u);
  EXPECT_EQ(box->Child(0)->Find("Name")->Get<Text>()->GetText(), Uid());
  EXPECT_EQ(box->Child(0)->Find("Receive/Text")->Get<Text>()->GetText(), "1 \u2764");
  // Receiving one mail removes its document and its row, and the other one stays.
  Click(box->Child(0)->Find("Receive"));
  Run(1);
  EXPECT_EQ(Mails().Count(), 1);
  EXPECT_EQ(box->Children().size(), 1u);
}

TEST_F(SocialSamplesTest, ATeamIsFoundedAndLeftByHand) {
  const auto sample = Open("SocialTeams");
  const auto demo = sample->Get<SocialGuildDemo>();
  Run(1);
  ASSERT_TRUE(sample->Find("Without")->IsActive());
  // CreateGuild takes the name from this field, so it has to be filled before the call.
  sample->Find("Without/Name")->Get<InputField>()->SetText("Testers");
  demo->CreateGuild();
  Run(1);
  EXPECT_TRUE(sample->Find("In")->IsActive());
  demo->LoadGuildMembers();
  Run(1);
  const auto me = sample->Find("In/Members/Content")->Child(0);
  // The founder becomes admin, and the player's own row offers no way to kick oneself.
  EXPECT_TRUE(me->Find("Name")->Get<Text>()->GetText().ends_with(" (admin) - You"));
  EXPECT_FALSE(me->Find("Kick")->IsActive());
  demo->LeaveGuild();
  Run(1);
  EXPECT_TRUE(sample->Find("Without")->IsActive());
}

TEST_F(SocialSamplesTest, ARunMakesItsAccountsOnce) {
  // The run pushes scores to a leaderboard with this id, so its settings must exist beforehand.
  DocumentTable::Write({{DocumentWrite::Kind::Set, "Leaderboard", "qLw7dRt2KpYx9mVb4ZsE", {{"aggregation", "last"}, {"sorting", "desc"}}}});
  const auto demo = Clone(Assets::Load<Node>("DevTools/SocialDemo"))->Get<SocialUIDemo>();
  Run(0.2);
  const auto made = [] { return DocumentTable::Find({.collection = "User", .where = {{"country", DocumentQuery::Is::Equal, "VN"}}}).Count(); };
  // Other users may already have this country, so the growth is compared and not the total.
  const int before = made();
  demo->AutoCreateAndPushLeaderboard();
  Run(40);
  EXPECT_EQ(made(), before + 15);
  // Takes away what the first run logged, so that "All Done." has to come from the second.
  Logged();
  demo->AutoCreateAndPushLeaderboard();
  Run(3);
  EXPECT_EQ(made(), before + 15);
  ExpectLogged("All Done.");
}

TEST_F(SocialSamplesTest, TheBoardWaitsForBothItsLists) {
  DocumentTable::Write({{DocumentWrite::Kind::Set, "Leaderboard", "qLw7dRt2KpYx9mVb4ZsE", {{"aggregation", "last"}, {"sorting", "desc"}}}});
  const auto sample = Open("SocialLeaderboards");
  const auto board = sample->Get<SocialLeaderboardDemo>();
  const auto rows = sample->Find("View/Content");
  Run(0.5);
  board->PushScoreToLeaderboard();
  Run(1);
  board->GetTopRanks();
  Run(1);
  // The best ranks have been asked for, but rows are built once the ranks around the player are
  // there too.
  EXPECT_TRUE(rows->Children().empty());
  board->GetAroundRanks(false);
  Run(1);
  // The one player with a score is in both lists and still gets a single row.
  EXPECT_EQ(rows->Children().size(), 1u) << "whoever is among the best isn't repeated around the player";
}
