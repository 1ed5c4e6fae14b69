/*
 * Plays the leaderboard and team pages of home as the signed-in player Lina, against backend
 * tables which the tests also read and write directly. The fixture makes PlayerAtThirty the
 * delegate, writes the settings of two boards and signs in before a page is opened. Open clones a
 * page, while OpenForm and ShowTeam lead on to the form for a new team and to the popup of an
 * existing one. Scripts make single calls fail, come late or get lost. Answers need time, so a
 * test lets it run before it looks at a result.
 */
#include "engine/device/device.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/graphics/text.h"
#include "game/online/user_manager.h"
#include "game/social/leaderboards/leaderboard_records.h"
#include "game/social/leaderboards/leaderboard_rows.h"
#include "game/social/leaderboards/season_times.h"
#include "game/social/leaderboards/social_leaderboard_manager.h"
#include "game/social/leaderboards/ss_leaderboard_setting.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/create_view.h"
#include "game/social/teams/social_guild_layer.h"
#include "game/social/teams/social_guild_manager.h"
#include "game/social/teams/social_pop_up_guild_infor.h"
#include "services/backend/document_table.h"
#include "services/functions/functions.h"
#include "tests/social/accounts_rig.h"

namespace {

// Level and score are one number, so changing level moves both what is open to the player and what
// he pushes to a board.
class PlayerAtThirty : public GameSeam {
  COMPONENT(PlayerAtThirty, GameSeam)

 public:
  int UserLevel() override { return level; }
  int LeaderboardScore(const std::string&) override { return level; }
  int level = 30;
};
DESCRIBE(PlayerAtThirty)

// The two pages of home, for a signed-in player with a name.
class BoardsAndTeamsTest : public AccountsRig {
 public:
  void SetUp() override {
    AccountsRig::SetUp();
    player = Node::Make("Player")->Add<PlayerAtThirty>();
    player->gold = 600;
    // AccountsRig has already made its own seam the delegate. This one takes its place, so the
    // screens spend the gold of player and not of game.
    ISocialServicesData::Delegate = Ref<ISocialServicesConstant>(player.Get());
    // With "last" a push replaces the earlier value. The board of the season, which one test adds,
    // sums them up instead.
    for (const char* board : {SocialLeaderboardData::UserLevel, SocialLeaderboardData::GuildLevel})
      DocumentTable::Write({{DocumentWrite::Kind::Set, "Leaderboard", board, {{"aggregation", "last"}, {"sorting", "desc"}, {"topItemsLimit", 3}}}});
    if (!LoginManager::IsLoggedIn()) LoginManager::SignIn(SignInType::Guest);
    Run(1);
    UserManager::UpdateProfile({{"displayName", "Lina"}, {"country", "DE"}});
    Run(1);
  }
  void Open(const char* page) {
    // The first page makes the canvas and later ones join it, so paths begin with Pages whichever
    // page came first.
    const Ref<Node> before = Scene::TryFind("Pages"), canvas = before ? before : Node::Make("Pages");
    canvas->Ensure<Canvas>();
    Clone(Assets::Load<Node>(std::string("Social/") + page), canvas)->SetName(page);
    Frames(3);
    // This page calls an operation of home, which isn't there, and each of the three places is
    // logged.
    if (page == std::string("Ranking"))
      for (int i = 0; i < 3; i++) ExpectLogged("has the operation 'OnPlayClicked'");   // home's
  }
  // Without a rank the entry has no currentRank at all, which shows whether MergeRanks gives it
  // one.
  static ValueMap Entry(const char* uid, int value, int rank = -1) {
    const ValueMap entry{{"uid", uid}, {"value", value}};
    if (rank >= 0) entry.Set("currentRank", rank);
    return entry;
  }
  // A membership stands in two records, guild in the user's and members in the team's, so both are
  // written together. The one member is named after the team, as owls-ann in owls. The level a
  // team asks for is text, not a number.
  static void Team(const char* id, bool isPublic = true, const char* role = "admin") {
    const std::string ann = std::string(id) + "-ann";
    const ValueMap member{{"uid", ann}, {"name", "Ann"}, {"role", role}, {"joinedAt", Services::Now()}, {"level", 99}};
    const ValueMap team{
        {"name", id}, {"levelRequire", "25"}, {"isPublic", isPublic}, {"members", ValueList{member}}, {"privateData", ValueMap{{"memberCount", 1}}}};
    DocumentTable::Write({{DocumentWrite::Kind::Set, "User", ann, {{"guild", id}}}, {DocumentWrite::Kind::Set, "UserGuild", id, team}});
  }
  Ref<CreateView> OpenForm() {   // of a new team
    Open("Ranking");
    Open("Teams");
    SocialGuildManager::ShowGuild();
    Run(1);
    const auto form = Find<CreateView>("Pages/Teams/Page/Safe/None/Panel/Create");
    form->Show();
    return form;
  }
  // The popup comes with the answer to GetGuildInfo, hence the wait before it is looked up.
  Ref<SocialPopUpGuildInfor> ShowTeam(const char* id) {
    SocialGuildManager::I()->GetGuildInfo(id);
    Run(1);
    return Scene::FindFirst<SocialPopUpGuildInfor>();
  }
  Ref<PlayerAtThirty> player;
};

}   // namespace

TEST_F(BoardsAndTeamsTest, TheListAroundThePlayerContinuesTheBest) {
  const auto text = [](const LeaderboardEntries& entries) {
    std::string all;
    for (const ValueMap& entry : entries) all += entry.Get("uid").Text() + entry.Get("currentRank").Text() + " ";
    return all;
  };
  // B and C are in both lists and stay in the first only, where the position gives the ranks from
  // 0. D and E go on with the ranks 3 and 4 they came with.
  const auto [top, around] = DemoExtension::MergeRanks({Entry("A", 100), Entry("B", 90), Entry("C", 80)},
                                                       {Entry("B", 90, 1), Entry("C", 80, 2), Entry("D", 70, 3), Entry("E", 60, 4)});
  EXPECT_EQ(text(top) + "| " + text(around), "A0 B1 C2 | D3 E4 ");
  // Here the lists don't touch. X and Y keep 57 and 58, and A is left without a rank.
  const auto [best, far] = DemoExtension::MergeRanks({Entry("A", 100)}, {Entry("X", 5, 57), Entry("Y", 4, 58)});
  EXPECT_EQ(text(best) + "| " + text(far), "A | X57 Y58 ");
}

TEST_F(BoardsAndTeamsTest, SeasonsEndByTheBoardsClock) {
  SetTimeZone("UTC-7");   // seven hours ahead of universal time
  const DateTime evening(2026, 3, 31, 20, 0, 0, DateKind::Local);
  EXPECT_EQ(SeasonTimes::FindTimeZoneDiff(), 15);
  EXPECT_EQ(SeasonTimes::CalculateTimeToDisplay(evening, SeasonTimes::FirstDayOfNextMonth(evening)), "Mar 2026");
  // A difference of 15 hours, with this place 7 ahead of universal time, puts the board's clock 8
  // behind it. So 20:00 here is 05:00 there, still on March 31. Its midnight is 19 hours away, and
  // the season ends one minute after that.
  EXPECT_EQ((SeasonTimes::EndOfMonth(evening) - evening).TotalMinutes(), 19 * 60 + 1);
  // November is in the last quarter, so the next one begins in the following year.
  EXPECT_EQ(SeasonTimes::FirstDayOfNextQuarter(DateTime(2026, 11, 20)).Year(), 2027);
}

TEST_F(BoardsAndTeamsTest, ABoardPushesWhatIsNewAndShowsIt) {
  Open("Ranking");
  const auto boards = *SocialLeaderboardManager::Instance;
  const auto board = boards->FindLeaderboardWithID(SocialLeaderboardData::UserLevel);
  boards->ShowLeaderboard(SocialLeaderboardData::UserLevel);
  Run(2.5);
  EXPECT_EQ(board->GetLastPush(), 30);
  EXPECT_FALSE(board->IsShowLoading);
  // 30 has just been pushed and isn't sent again by itself. A higher level gets through, and so
  // does the same one with true as the second argument.
  EXPECT_FALSE(board->CanPush(30, false));
  EXPECT_TRUE(board->CanPush(31, false) && board->CanPush(30, true));
  // The boards open at 5, so this is the highest level that still sees the lock.
  player->level = 4;
  board->RefreshLeaderboardLayer();
  EXPECT_EQ(Find<Text>("Pages/Ranking/Safe/Board/Players/Panel/Locked/Layer/LockedLayer_Text")->GetText(), "The boards open at level 5");
}

TEST_F(BoardsAndTeamsTest, ATeamIsMadePaidAndLeft) {
  const auto form = OpenForm();
  const auto level = Find<InputField>("Pages/Teams/Page/Safe/None/Panel/Create/Form/Level/Input");
  // What is typed is brought into a range: 99 comes down to 30, which is the player's own level,
  // and 5 goes up to 21. Text that is no number ends at 21 as well.
  for (const auto& [typed, becomes] : {std::pair("99", "30"), std::pair("5", "21"), std::pair("x", "21")}) {
    form->CheckEndEditLevelRequire(typed);
    EXPECT_EQ(level->GetText(), becomes);
  }
  const auto name = Find<InputField>("Pages/Teams/Page/Safe/None/Panel/Create/Form/Name/Input");
  name->SetText(" abc ");
  EXPECT_FALSE(form->CheckName());
  name->SetText("Clay Club");
  form->OnClickButtonCreate();
  EXPECT_EQ(player->gold, 600) << "it costs nothing before it is there";
  Run(3);
  // 600 less the price of 500.
  EXPECT_EQ(player->gold, 100);
  const auto teams = SocialGuildManager::I();
  ASSERT_TRUE(teams->GuildInfo);
  EXPECT_EQ(teams->GuildInfo->name, "Clay Club");
  EXPECT_TRUE(teams->IsAdmin());
  EXPECT_EQ(teams->SumScores(true), 30);
  const auto board = (*SocialLeaderboardManager::Instance)->FindLeaderboardWithID(SocialLeaderboardData::UserLevel);
  // The push can no longer take the team's name from memory, yet the entry on the board must still
  // carry it.
  teams->GuildInfo = nullptr;   // as after a start
  board->PushScore(true);
  Run(2);
  const Value first = Functions::CallAs(Uid(), "getTopRanks", {{"leaderboardId", SocialLeaderboardData::UserLevel}})[0];
  EXPECT_EQ(LeaderboardPlayer::Of(first.Get<ValueMap>()).guildName, "Clay Club");
  teams->LeaveGuild();
  Run(3);
  EXPECT_FALSE(SocialAccountData::HasGuild() || teams->GuildInfo);

  player->gold = 600;
  // The backend makes the team, but the game is told that the call failed. It has to find out that
  // the team exists and take the 500 all the same; otherwise the team would be free.
  Services::SetScript("Functions.Call createGuild", {.failure = "no answer", .done = true, .calls = 1});
  form->OnClickButtonCreate();
  Run(3);
  EXPECT_TRUE(SocialAccountData::HasGuild());
  EXPECT_EQ(player->gold, 100);
}

// By the popup of a team: in, over to another one, and what a leader does there.
TEST_F(BoardsAndTeamsTest, TheWayFromTeamToTeam) {
  Open("Ranking");
  Open("Teams");
  Clone(Assets::Load<Node>("scenes/main/Mail"));
  // Each team asks for level 25, so 24 is refused below. Owls and bears are open, cats isn't. In
  // bears Ann is a plain member, which leaves the part of the leader to the player.
  Team("owls"), Team("bears", true, "member"), Team("cats", false);
  player->level = 24;
  ShowTeam("owls")->OnClickJoin();
  EXPECT_TRUE(Shows(SocialPopUpType::Notice)) << "he isn't good enough yet";
  player->level = 30;
  ShowTeam("owls")->OnClickJoin();
  Run(4);
  EXPECT_EQ(SocialAccountData::GuildId(), "owls");
  EXPECT_FALSE(Shows(SocialPopUpType::GuildInfor));

  auto popup = ShowTeam("bears");
  popup->OnClickJoin();
  Run(1);
  EXPECT_EQ(SocialAccountData::GuildId(), "owls") << "he is asked first";
  // The change is made of two steps, out of owls and into bears, and gets a longer wait. Ann stays
  // behind, so the count of owls is back at 1.
  popup->OnClickChangeGuild();
  Run(5);
  EXPECT_EQ(SocialAccountData::GuildId(), "bears");
  EXPECT_FALSE(popup->Find("Change")->IsActive()) << "it would lie behind the next popup";
  EXPECT_EQ(DocumentTable::Get("UserGuild", "owls").fields.Get("privateData")["memberCount"].Whole(), 1);

  // Makes the player the leader of bears, for the kick and the edit below. The write goes past the
  // game, which still holds the team as it was and has to fetch it anew.
  DocumentTable::Write({{DocumentWrite::Kind::Merge,
                         "UserGuild",
                         "bears",
                         {{"members", ValueList{ValueMap{{"uid", "bears-ann"}, {"role", "member"}, {"level", 99}},
                                                ValueMap{{"uid", Uid()}, {"role", "admin"}, {"level", 30}}}}}}});
  Run(61);   // longer than answers are kept
  popup = ShowTeam("bears");
  popup->OnKick("bears-ann");
  Run(3);
  // A kick shows in three places: the record of the member, the count in the popup and one mail to
  // the member.
  EXPECT_EQ(DocumentTable::Get("User", "bears-ann").fields.Get("guild").Text(), "");
  EXPECT_EQ(popup->Find<Text>("Panel/Facts/Members/Text")->GetText(), "1/50");
  EXPECT_EQ(DocumentTable::Count({.collection = "UserMail", .where = {{"uid", DocumentQuery::Is::Equal, "bears-ann"}}}), 1);
  popup->OnClickEdit();
  (*SocialPopUpManager::Instance)->OnKeyBack();
  EXPECT_TRUE(popup->IsShow && !popup->Find("EditTeam")->ActiveSelf()) << "the back key closes one thing at a time";
  popup->OnClickEdit();
  popup->Find<PopupEditGuild>("EditTeam")->CheckEndEditLevelRequire("28");
  popup->Find<PopupEditGuild>("EditTeam")->OnEditMyTeam();
  Run(4);
  EXPECT_EQ(DocumentTable::Get("UserGuild", "bears").fields.Get("levelRequire").Text(), "28");
  EXPECT_EQ(player->gold, 500);

  popup = ShowTeam("cats");
  popup->OnClickJoin();
  Run(1);
  // Since a change leaves the old team before it enters the new one, a closed team has to be
  // noticed before the leaving. Otherwise he would end up in no team.
  popup->OnClickChangeGuild();
  Run(1.5);
  EXPECT_EQ(Find<Text>("Accounts/PopUps/Loading/Panel/txtInfor")->GetText(), "Fail") << "nobody joins a closed team by himself";
  Run(3);
  EXPECT_TRUE(popup->IsShow);
  EXPECT_EQ(DocumentTable::Get("User", Uid()).fields.Get("guild").Text(), "bears") << "and nobody loses his own for it";
}

TEST_F(BoardsAndTeamsTest, WhoLosesTheNetworkBetweenTwoTeamsFindsTheListOfTeams) {
  Open("Ranking");
  Open("Teams");
  Team("owls"), Team("bears");
  ShowTeam("owls")->OnClickJoin();
  Run(4);
  SocialGuildManager::ShowGuild();
  Run(2);
  // Own is the page of a member. None is the one for players without a team, with the list and the
  // form.
  const Ref<Node> own = Scene::TryFind("Pages/Teams/Page/Safe/Own"), none = Scene::TryFind("Pages/Teams/Page/Safe/None");
  EXPECT_TRUE(own->IsActive());
  const auto change = [&](const char* id) {
    ShowTeam(id)->OnClickJoin();
    Run(1);
    Scene::FindFirst<SocialPopUpGuildInfor>()->OnClickChangeGuild();
    Run(4);
  };
  // Only the second half of the change fails, when the player is already out of owls. The page
  // must follow what the backend now holds, so None has to show along with a notice.
  Services::SetScript("Functions.Call sendGuildApplication", {.failure = "UNAVAILABLE", .calls = 1});
  change("bears");
  EXPECT_TRUE(none->IsActive() && !SocialAccountData::HasGuild());
  EXPECT_FALSE(Shows(SocialPopUpType::GuildInfor));
  EXPECT_TRUE(Shows(SocialPopUpType::Notice));
  Shot("teams-left");
}

TEST_F(BoardsAndTeamsTest, TheListOfTeamsComesAsSoonAsTheNetworkLetsIt) {
  // Fifteen teams, team10 to team24, are more than the ten that the list loads at first.
  for (int i = 10; i < 25; i++) Team(("team" + ToText(i)).c_str());
  Open("Ranking");
  Open("Teams");
  const auto list = Find<InfiniteScrollRect>("Pages/Teams/Page/Safe/None/Panel/Join/List");
  Device::SetConnected(false);
  SocialGuildManager::ShowGuild();
  Run(3);
  // The page was opened offline, and the first search after the return of the network fails too.
  // Nothing is pressed again, so the list has to repeat the search by itself.
  Services::SetScript("Documents.Find UserGuild", {.failure = "UNAVAILABLE", .calls = 1});
  Device::SetConnected(true);
  Run(5);
  ExpectLogged("UNAVAILABLE");
  EXPECT_EQ(list->ListItemElementCount(), 10);
  Services::SetScript("Documents.Find UserGuild", {.failure = "UNAVAILABLE", .calls = 1});
  // A position below 0 lies past the end and asks for more teams. The first try fails here as
  // well, and a repeated one brings the missing five.
  list->onValueChanged.Raise({1, -0.1f});   // pulled beyond its end
  Run(5);
  ExpectLogged("UNAVAILABLE");
  EXPECT_EQ(list->ListItemElementCount(), 15);
}

TEST_F(BoardsAndTeamsTest, ATeamWhoseFounderCantBeReadIsPaidOnce) {
  const auto form = OpenForm();
  Find<InputField>("Pages/Teams/Page/Safe/None/Panel/Create/Form/Name/Input")->SetText("Clay Club");
  player->gold = 2000;
  Services::SetScript("Documents.Get User", {.failure = "UNAVAILABLE", .calls = 1});
  form->OnClickButtonCreate();
  Run(4);
  ExpectLogged("UNAVAILABLE");
  // The press may have made a team or not, and the test allows both: it presses again only if
  // there is none. Either way 500 is taken once, from 2000 to 1500.
  if (!SocialAccountData::HasGuild()) form->OnClickButtonCreate();
  Run(4);
  EXPECT_TRUE(SocialAccountData::HasGuild());
  EXPECT_EQ(player->gold, 1500);

  SocialGuildManager::I()->LeaveGuild();
  Run(3);
  // The team is made but the answer is lost, and reading the user takes three seconds. The second
  // press, after 1.5, therefore falls into a time when the first is still unsettled. Again one
  // payment is right, from 1500 to 1000.
  Services::SetScript("Functions.Call createGuild", {.failure = "no answer", .done = true, .calls = 1});
  Services::SetScript("Documents.Get User", {.delay = 3, .calls = 2});
  for (int i = 0; i < 2; i++) {   // he doesn't wait for what became of it
    form->OnClickButtonCreate();
    Run(1.5);
  }
  Run(5);
  EXPECT_TRUE(SocialAccountData::HasGuild());
  EXPECT_EQ(player->gold, 1000);
}

TEST_F(BoardsAndTeamsTest, WhoIsInATeamAlreadyPaysForNoNewOne) {
  Team("owls");
  const auto form = OpenForm();
  Find<InputField>("Pages/Teams/Page/Safe/None/Panel/Create/Form/Name/Input")->SetText("Clay Club");
  // This goes straight to the backend, so the game doesn't know of the new team when the form is
  // sent. It has to end up in owls with its gold untouched.
  Functions::CallAs(Uid(), "sendGuildApplication", {{"guildId", "owls"}});   // from his other phone
  form->OnClickButtonCreate();
  Run(5);
  EXPECT_EQ(SocialAccountData::GuildId(), "owls");
  EXPECT_EQ(player->gold, 600);
}

TEST_F(BoardsAndTeamsTest, PointsOfASeasonAreSentOnceAndNeverLost) {
  // With "sum" each push adds to the value on the board. Points sent twice would count twice, and
  // points dropped after a failure would be lost.
  DocumentTable::Write({{DocumentWrite::Kind::Set, "Leaderboard", SocialLeaderboardData::Season, {{"aggregation", "sum"}, {"sorting", "desc"}}}});
  Open("Ranking");
  const auto boards = *SocialLeaderboardManager::Instance;
  const auto season = boards->FindLeaderboardWithID(SocialLeaderboardData::Season);
  boards->IncreaseSeasonalScore(SocialLeaderboardData::Season, 3);
  // The push of 3 is under way for a second and then fails, while 2 more are earned. GetLastPush
  // tells the points still to be sent here, so it has to be 5, and 0 once a push got through.
  Services::SetScript("Functions.Call pushLeaderboardData", {.delay = 1, .failure = "UNAVAILABLE", .calls = 1});
  season->PushScore(false);
  boards->IncreaseSeasonalScore(SocialLeaderboardData::Season, 2);
  Run(2);
  EXPECT_EQ(season->GetLastPush(), 5);
  season->PushScore(false);
  Run(2);
  EXPECT_EQ(season->GetLastPush(), 0);
  UserManager::UpdateProfile({{"displayName", "Mona"}});   // tells the board, without points
  Run(2);
  const Value first = Functions::CallAs(Uid(), "getTopRanks", {{"leaderboardId", SocialLeaderboardData::Season}})[0];
  // The new name went to the board with no points, so the sum is still 5.
  EXPECT_EQ(first["value"].Whole(), 5);
  EXPECT_EQ(LeaderboardPlayer::Of(first.Get<ValueMap>()).userName, "Mona");

  const auto counted = [] { return Functions::CallAs(Uid(), "getTopRanks", {{"leaderboardId", SocialLeaderboardData::Season}})[0]["value"].Whole(); };
  EXPECT_EQ(counted(), 5);

  boards->IncreaseSeasonalScore(SocialLeaderboardData::Season, 4);
  // The backend adds the 4, from 5 to 9, but the game hears only a failure. The next push may
  // carry just the 1 earned since, which makes 10; sending the 4 again would make 14.
  Services::SetScript("Functions.Call pushLeaderboardData", {.failure = "DEADLINE_EXCEEDED", .done = true, .calls = 1});
  season->PushScore(false);
  Run(2);
  EXPECT_EQ(counted(), 9) << "but nobody heard it";
  boards->IncreaseSeasonalScore(SocialLeaderboardData::Season, 1);
  season->PushScore(false);
  Run(2);
  EXPECT_EQ(counted(), 10);

  boards->IncreaseSeasonalScore(SocialLeaderboardData::Season, 1);
  Services::SetScript("Functions.Call pushLeaderboardData", {.silent = true, .calls = 1});
  season->PushScore(false);
  // No time has run since the push. The point must count as unsent until an answer comes, and not
  // be cleared on sending.
  EXPECT_EQ(season->GetLastPush(), 1) << "the game may end before the answer";
}
