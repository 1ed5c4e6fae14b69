/*
 * Plays through the life of a profile: naming, choosing a look, viewing cards, counting statistics
 * and deleting the account. Most tests first give a name through the set-up pop-up, then compare
 * what the pop-ups show with the fields of CurrentUser or the User documents. The fake game of the
 * rig supplies the gold that names cost and counts how often the game was wiped. What is kept in
 * Store outlives a sign-out, which the statistics and deletion tests rely on.
 */
#include "engine/ui/graphics/text.h"
#include "game/levels/level_rule.h"
#include "game/online/user_manager.h"
#include "game/online/utils.h"
#include "game/social/kit/lists/infinite_scroll_rect.h"
#include "game/social/profiles/avatar_item.h"
#include "game/social/profiles/social_pop_up_set_up_profile.h"
#include "game/social/profiles/social_profile_manager.h"
#include "services/backend/document_table.h"
#include "tests/board/board_rig.h"
#include "tests/home/quiet_home.h"
#include "tests/social/accounts_rig.h"

namespace {

class ProfilesTest : public AccountsRig {
 public:
  static constexpr const char* kPopUps = "Accounts/PopUps/Canvas/Area/";
  void Open(SocialPopUpType type, const Value& data = nullptr) {
    SocialPopUpManager::Instance->Get()->ShowPopUp(type, data);
    Run(1);
  }
  std::string TextOf(const std::string& path) { return Find<Text>(kPopUps + path)->GetText(); }
  // Goes through the pop-up, so its rules on names and price apply, but calls OnClickYes directly
  // instead of tapping. A refused name leaves the pop-up open; the long Run gives an accepted one
  // time to be saved.
  void Name(const std::string& name) {
    Open(SocialPopUpType::SetUpProfile);
    Find<InputField>(std::string(kPopUps) + "SetUpProfile/Panel/SetUp/nameField")->SetText(name);
    SocialPopUpManager::Instance->Get()->GetNode()->TryGetBelow<SocialPopUpSetUpProfile>(Node::Hidden::Included)->OnClickYes();
    Run(2.5);
  }
  static std::string Field(const char* name) { return UserManager::CurrentUser->Get(name).Text(); }
};

}   // namespace

TEST_F(ProfilesTest, TheFirstNameIsFreeLaterOnesCostCoins) {
  // Two letters are too few, while Bob with three passes below; the other name is refused for its
  // wording.
  for (const char* refused : {"Al", "Fuck you"}) Name(refused);
  EXPECT_TRUE(Shows(SocialPopUpType::SetUpProfile));
  EXPECT_EQ(Field("displayName"), "");
  // A later name costs 10. With 9 the first name still goes through and takes nothing, Robert is
  // refused, and with 10 he is accepted and 0 is left. The stored number counts the accepted
  // names, 1 and then 2.
  game->gold = 9;
  Name("Bob");
  EXPECT_FALSE(Shows(SocialPopUpType::SetUpProfile));
  EXPECT_EQ(Field("displayName") + " " + ToText(game->gold) + " " + ToText(Store::GetInt("SSVA_ChangeName")), "Bob 9 1");
  Name("Robert");
  EXPECT_TRUE(Shows(SocialPopUpType::SetUpProfile));
  EXPECT_EQ(Field("displayName"), "Bob");
  game->gold = 10;
  Name("Robert");
  EXPECT_EQ(Field("displayName") + " " + ToText(game->gold) + " " + ToText(Store::GetInt("SSVA_ChangeName")), "Robert 0 2");
}

TEST_F(ProfilesTest, ALookIsTriedOnAtOnceAndSavedTogether) {
  Name("Lina");
  Open(SocialPopUpType::EditProfile);
  const auto list = Find<InfiniteScrollRect>(std::string(kPopUps) + "EditProfile/Panel/Choice/Avatars");
  Shot("edit-profile");
  const auto cells = list->Content()->AllBelow<Button>();
  ASSERT_GE(cells.size(), 14u);
  // The preview has to change at once, while the stored profile gets the avatar with Save.
  cells[2]->onClick.Raise();
  const auto mine = Scene::TryFind(std::string(kPopUps) + "EditProfile/Panel/Avatar");
  const auto shown = [&] { return mine->Find("Avatar")->Get<Image>()->Sprite()->Name(); };
  EXPECT_EQ(shown(), "boards-avatar panda");
  // Lina was the free first name, so the change to Linda needs its 10 coins.
  game->gold = 10;
  Name("Linda");   // from here, too; what has been picked stays picked
  EXPECT_EQ(shown(), "boards-avatar panda");
  Tap(std::string(kPopUps) + "EditProfile/Panel/Save/Button");
  Run(2.5);
  EXPECT_FALSE(Shows(SocialPopUpType::EditProfile));
  EXPECT_EQ(UserManager::CurrentUser->Get("profile")["avatar"].Text(), "panda");
  Open(SocialPopUpType::EditProfile);
  Tap(std::string(kPopUps) + "EditProfile/Panel/Tabs/Frame/Button");
  Run(0.3);
  Shot("edit-profile-frames");
}

TEST_F(ProfilesTest, ALateAnswerNeverFillsAnotherCard) {
  Name("Lina");
  const auto person = [](const char* id, const char* name, const char* avatar) {
    DocumentTable::Write(
        {{DocumentWrite::Kind::Set,
          "User",
          id,
          {{"firebaseUserId", id},
           {"displayName", name},
           {"country", "DE"},
           {"profile", ValueMap{{"avatar", avatar}, {"frame", "gold"}, {"level", 128}, {"joinedTime", DateTime::FromUnix(1740000000)}}}}}});
  };
  person("anna", "Anna", "lion");
  person("bert", "Bert <b>", "pig");
  // No time passes between the two calls, so the answer for Anna comes when the card already
  // belongs to Bert. Text, level, country and picture must then all be his.
  SocialPopUpManager::Instance->Get()->ShowPopUp(SocialPopUpType::UserProfile, "anna");
  SocialPopUpManager::Instance->Get()->ShowPopUp(SocialPopUpType::UserProfile, "bert");
  Run(1.5);
  EXPECT_EQ(TextOf("UserProfile/Panel/_displayName"), "Bert <b>");
  EXPECT_EQ(TextOf("UserProfile/Panel/_levelUser/Text") + TextOf("UserProfile/Panel/Country"), "Level 128Germany");
  EXPECT_EQ(Find<Image>(std::string(kPopUps) + "UserProfile/Panel/Avatar/Avatar")->Sprite()->Name(), "boards-avatar pig");
  EXPECT_FALSE(Scene::TryFind(std::string(kPopUps) + "UserProfile/Panel/Edit")->IsActive());
  Shot("profile-card");
  // An unknown id brings a notice in place of a card.
  Open(SocialPopUpType::UserProfile, "nobody");
  EXPECT_EQ(TextOf("Notice/Panel/Text"), "User is not exist!");
  // Without an id the card is the player's own, and it alone of the cards here offers Edit.
  Open(SocialPopUpType::UserProfile);
  EXPECT_TRUE(Scene::TryFind(std::string(kPopUps) + "UserProfile/Panel/Edit")->IsActive());
  EXPECT_EQ(TextOf("UserProfile/Panel/_displayName"), "Lina");
  Shot("profile-own");
}

TEST_F(ProfilesTest, WhatWasPlayedBeforeTheFirstNameIsOnTheCard) {
  // The win happens while there is no profile to write to, so it has to be kept and carried over
  // once the name is given. Difficulty 1 counts as hard.
  Registry<LevelRule>::Find("profile")->OnWon({.number = 30, .difficulty = 1});
  Name("Lina");
  Run(1);
  const ValueMap stats = SocialProfileManager::Stats();
  EXPECT_EQ(stats.Get("days").Text() + " " + stats.Get("hard").Text(), "1 1");
}

TEST_F(ProfilesTest, ANewDeviceCountsOnFromWhatTheProfileTells) {
  Name("Lina");
  // Stands in for what another device has saved. The counts must go on from here: 9 days become 10
  // and 4 hard levels become 5, while the streak stays at 20 because the one on this device is
  // shorter.
  UserManager::UpdateProfile({{"profile", ValueMap{{"stats", ValueMap{{"streak", 20}, {"days", 9}, {"hard", 4LL}}}}}});
  Run(1);
  const auto Win = [&](int level) {
    Registry<LevelRule>::Find("profile")->OnWon({.number = level, .difficulty = 1});
    Run(1);
    const ValueMap stats = SocialProfileManager::Stats();
    std::string told;
    for (const char* name : {"levels", "streak", "days", "hard"}) told += stats.Get(name).Text() + " ";
    return told;
  };
  EXPECT_EQ(Win(30), "30 20 10 5 ");
  // A second win on the same day raises the hard levels but not the days.
  EXPECT_EQ(Win(31), "31 20 10 6 ");
  // The record on this device now names another player, so its 99s must be ignored and the
  // profile's numbers used. With the own record gone, today is counted anew and 10 days become 11.
  Store::SetText("ProfileStats", R"({"best": 99, "days": 99, "player": "somebody else"})");
  EXPECT_EQ(Win(32), "32 20 11 7 ");
}

TEST_F(ProfilesTest, AnUnlockEndsWithItsSecond) {
  // Expiry is compared in whole seconds. An unlock that ends at the current second is already
  // over, and the 2 added below leave room for the clock to move on during the test.
  const int64_t now = SocialServices::TimeServer::CurrentTime().ToUniversal().UnixSeconds();
  const auto Code = [](const Value& expiry) {
    return SocialProfileManager::GetFrameCode(ValueMap{{"frame", "ruby"}, {"unlockedFrames", ValueMap{{"ruby", expiry}}}});
  };
  // No expiry means unlocked without end, whereas a text that is no time counts as expired.
  EXPECT_EQ(Code(now + 2) + " " + Code(now) + " " + Code(nullptr) + " " + Code("for ever"), "ruby default ruby default");
  // Gold is worn without an entry among the unlocked frames, and a profile without a frame falls
  // back to default.
  EXPECT_EQ(SocialProfileManager::GetFrameCode(ValueMap{{"frame", "gold"}}) + " " + SocialProfileManager::GetFrameCode(ValueMap(nullptr)),
            "gold default");
  EXPECT_EQ(SSCountry::GetNameByCode("??") + SSCountry::GetCodeByName("??"), "Other RegionsOTH");
}

TEST_F(ProfilesTest, ADeletionWhoseAnswerWasLostIsFinishedWithTheNextSignIn) {
  Name("Lina");
  const std::string uid = Uid();
  LoginManager::SignOut();
  Store::SetText("SocialDeletingAccount", uid);   // as the app ended before the backend answered
  // The same uid signs in that the mark in Store names, so the deletion is taken up again; the
  // mark goes once it is finished.
  LoginManager::SignIn(SignInType::Guest, {{"guestId", uid}});
  Run(4);
  EXPECT_FALSE(DocumentTable::Get("User", uid).fields.Has("displayName"));
  EXPECT_FALSE(Store::Has("SocialDeletingAccount"));
}

// Whoever hears that it failed keeps his game; one that was done takes the game on this device with it, before a new account gets it.
TEST_F(ProfilesTest, ADeletionDeletesOrDoesNot) {
  // wiped is counted soon after the deletion, wipedNextTime after the restart. The count begins
  // anew with Restart, which is why the second case expects 1 and then 0.
  struct Case {
    const char* name;
    Services::Script script;
    int wiped, wipedNextTime;
  };
  // The first call changes nothing on the backend. The second reports a failure although the
  // account is gone, so the error cannot be taken at its word. The third gets no answer, and the
  // wipe has to wait for the next start.
  for (const Case& c : {Case{"refused", {.failure = "UNAVAILABLE", .calls = 1}, 0, 0},
                        Case{"done, but the answer gets lost", {.failure = "DEADLINE_EXCEEDED", .done = true, .calls = 1}, 1, 0},
                        Case{"done, but the app ends before the answer", {.silent = true, .done = true, .calls = 1}, 0, 1}}) {
    SCOPED_TRACE(c.name);
    // The case before may have deleted its account, so each one signs in again, and the count of
    // wipes is cleared after that.
    LoginManager::SignOut();
    LoginManager::SignIn(SignInType::Google);
    Run(2);
    ASSERT_TRUE(QBX_SocialAccountData::HaveAnyProvider());
    game->wiped = 0;
    Services::SetScript("Functions.Call deleteAccount", c.script);
    UserManager::DeleteAccount();
    Run(3);
    EXPECT_EQ(game->wiped, c.wiped);
    Restart();
    Begin();
    Run(4);
    EXPECT_EQ(game->wiped, c.wipedNextTime);
    EXPECT_FALSE(Store::Has("SocialDeletingAccount"));
  }
}

using WithoutNameTest = BoardRig;
// Both tabs ask a player without a name for one. Closing the question must choose the Home tab
// again instead of leaving the bar on a tab that cannot be used.
TEST_F(WithoutNameTest, WhoeverClosesTheQuestionForANameIsHomeAgain) {
  KeepHomeQuiet();
  StartGame(30);
  Run(2);
  for (const char* tab : {"Team", "Ranking"}) {
    Tap(std::string("Home/Bottom/Bar/") + tab);
    Run(3);
    ASSERT_TRUE(SocialPopUpManager::IsPopUpShowing(SocialPopUpType::SetUpProfile));
    // The label is active while Home is the chosen tab, so it tells where the bar stands.
    EXPECT_FALSE(Scene::TryFind("Home/Bottom/Bar/Home/Text")->IsActive());
    Tap("Accounts/PopUps/Canvas/Area/SetUpProfile/Panel/SetUp/Close");
    Run(1);
    EXPECT_FALSE(SocialPopUpManager::IsPopUpShowing(SocialPopUpType::SetUpProfile));
    EXPECT_TRUE(Scene::TryFind("Home/Bottom/Bar/Home/Text")->IsActive());
  }
}
