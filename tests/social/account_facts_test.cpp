/*
 * Checks what the game tells about the player's profile, his choice of pictures and his team under
 * given settings. The fixture clones the boot services and signs a guest in, which the profile
 * updates rely on. A test then changes the profile, a settings asset, a database record or the
 * loaded team, and reads the facts back. Run between an update and the reading gives the call time
 * to be answered.
 */
#include "engine/scene/assets.h"
#include "game/online/sign_in/login_manager.h"
#include "game/online/user_manager.h"
#include "game/player/game_data.h"
#include "game/social/kit/ss_setting.h"
#include "game/social/profiles/social_account_data.h"
#include "game/social/teams/social_guild_manager.h"
#include "services/backend/document_table.h"
#include "tests/rig/rig.h"

namespace {

// Keeps the map's own order, so the comparisons below check the order as well as the keys.
std::string Keys(const ValueMap& map) { return Join({map.Keys().begin(), map.Keys().end()}, " "); }

class SocialAccountTest : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    Clone(Assets::Load<Node>("scenes/boot/Services"))->SetName("Services");
    Frames(5);
    LoginManager::SignIn(SignInType::Guest);
    Run(0.5);
    ASSERT_TRUE(LoginManager::IsLoggedIn());
  }
};

}   // namespace

TEST_F(SocialAccountTest, OnlyWhatTheSettingsNameGoesAlongIntoOtherRecords) {
  // No settings have been written by the test yet. Avatar and frame pass on to the board, while
  // level stays behind though it is in the same profile.
  UserManager::UpdateProfile({{"displayName", "Ada"}, {"profile", ValueMap{{"avatar", "owl"}, {"level", 7}, {"frame", "gold"}}}});
  Run(0.5);
  EXPECT_EQ(Keys(SocialAccountData::UserProfileLeaderboardData()), "avatar frame");
  EXPECT_EQ(SocialAccountData::UserProfileChatMessageData().Get("displayName").Text(), "Ada");
  UserManager::UpdateProfile({{"facebookUserId", "4711"}});
  Run(0.5);
  EXPECT_EQ(SocialAccountData::UserProfileGuildMemberData().Get("facebookUserId").Text(), "4711");

  // The list of custom fields now holds frame alone, and that is kept from the leaderboard. So the
  // board's record loses avatar and frame, while the team's still gets frame. The facebookUserId
  // goes along without being in the list.
  WriteAsset("SocialServices/SSSetting.xml",
             "<SSSetting><LoginSetting ForceSignInProvider=\"yes\">"
             "<CustomProfileFields Field=\"frame\" SyncWithLeaderboard=\"no\"/></LoginSetting></SSSetting>");
  EXPECT_EQ(Keys(SocialAccountData::UserProfileLeaderboardData()), "facebookUserId");
  EXPECT_EQ(Keys(SocialAccountData::UserProfileGuildMemberData()), "frame facebookUserId");
  EXPECT_FALSE(SocialAccountData::NeedToSignInProvider());
  LoginManager::SignOut();
  EXPECT_FALSE(SocialAccountData::UserProfileLeaderboardData());
}

TEST_F(SocialAccountTest, NewPlayersMayChooseWhatIsNotLocked) {
  WriteAsset("SocialServices/SSSetting.xml",
             "<SSSetting><LoginSetting><Avatars Code=\"owl\"/><Avatars Code=\"facebook\"/><Avatars Code=\"facebook_login\"/>"
             "<Avatars Code=\"king\"><Lock DefaultLocked=\"yes\"/></Avatars><Frames Code=\"default\"/></LoginSetting></SSSetting>");
  EXPECT_TRUE(SocialAccountData::AvailableAvatars().Empty() && SocialAccountData::AvailableFrames().Empty());   // no profile yet
  UserManager::UpdateProfile({{"displayName", ""}, {"country", ""}, {"profile", ValueMap{{"unlockedFrames", ValueMap{{"gold", 5}}}}}});
  Run(0.5);
  const List<std::string> avatars = SocialAccountData::AvailableAvatars();
  // Of four codes one is left: king is locked by default, and the two facebook codes are held back
  // although they have no lock.
  EXPECT_EQ(Join({avatars.begin(), avatars.end()}, " "), "owl");
  EXPECT_EQ(SocialAccountData::AvailableFrames().Count(), 1);
  EXPECT_EQ(Keys(SocialAccountData::UnlockedFrames()), "gold");
  EXPECT_FALSE(SocialAccountData::NeedToSetProfile() || SocialAccountData::IsSetUserNameAndCountry());
}

TEST_F(SocialAccountTest, TeamFactsComeFromTheLoadedTeam) {
  WriteAsset("SocialServices/SSSetting.xml", "<SSSetting><GuildSetting><Badges Id=\"7\"/><Badges Id=\"8\"/></GuildSetting></SSSetting>");
  const auto Facts = [] {
    using Data = SocialAccountData;
    return Format("{0}|{1}|{2}|{3}|{4}|{5}", Data::GuildName(), Data::GuildCountry(), Data::GuildMemberCount(), Data::GuildBadgeId(),
                  Data::CanPushGuildLb(), Data::GuildScore(true));
  };
  // In order: name, country, members, badge, whether a push is allowed, score. Without a team the
  // badge is 7, the first in the settings.
  EXPECT_EQ(Facts(), "||0|7|False|0");
  const auto teams = Node::Make("Teams")->Add<SocialGuildManager>();
  // The user's record naming a team is enough to allow the push. The other facts wait for
  // GuildInfo.
  DocumentTable::Write({{DocumentWrite::Kind::Merge, "User", SocialAccountData::UserID(), {{"guild", "owls"}}}});
  UserManager::LoadUser([](bool, bool) {});
  Run(0.5);
  EXPECT_EQ(Facts(), "||0|7|True|0");
  teams->GuildInfo =
      New<GuildInfoAdvance>(GuildInfoAdvance{.id = "owls",
                                             .name = "Owls",
                                             .badgeId = "8",
                                             .country = "NG",
                                             .members = {{.level = 30, .uid = "a"}, {.level = 99, .uid = SocialAccountData::UserID()}}});
  // The score is 30, from member a alone: the 99 recorded for the player himself doesn't count.
  EXPECT_EQ(Facts(), "Owls|NG|2|8|True|30");
}

TEST_F(SocialAccountTest, TheShippedSettingsKnowTheCountriesAndWhatOpensWhen) {
  EXPECT_EQ(SSLoginSetting::I()->Countries.Count(), 180);
  EXPECT_TRUE(SSCountry::IsContainsCode("NG") && SSCountry::IsContainsCode("OTH"));
  EXPECT_FALSE(SSCountry::IsContainsCode("nz") || SSCountry::IsContainsCode(""));
  GameData::SetCurrentLevel(3);   // players count from 1
  // Stored levels start at 0, so 3 is the player's level 4 with everything shut, 19 is level 20
  // with the boards open, and 20 is level 21, where teams open too.
  EXPECT_FALSE(SSSetting::IsUnlockLb() || SSSetting::IsUnlockGuild());
  GameData::SetCurrentLevel(19);
  EXPECT_TRUE(SSSetting::IsUnlockLb() && !SSSetting::IsUnlockGuild());
  GameData::SetCurrentLevel(20);
  EXPECT_TRUE(SSSetting::IsUnlockGuild());
}
