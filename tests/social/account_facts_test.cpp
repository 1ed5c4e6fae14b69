#include "engine/scene/assets.h"
#include "game/home/state_home.h"
#include "game/online/login_manager.h"
#include "game/online/user_manager.h"
#include "game/player/game_data.h"
#include "game/social/social_account_data.h"
#include "game/social/ss_setting.h"
#include "tests/rig/rig.h"

namespace {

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
  UserManager::UpdateProfile({{"displayName", "Ada"}, {"profile", ValueMap{{"avatar", "owl"}, {"level", 7}, {"frame", "gold"}}}});
  Run(0.5);
  EXPECT_EQ(Keys(SocialAccountData::UserProfileLeaderboardData()), "avatar frame");
  EXPECT_EQ(SocialAccountData::UserProfileChatMessageData().Get("displayName").Text(), "Ada");
  UserManager::UpdateProfile({{"facebookUserId", "4711"}});
  Run(0.5);
  EXPECT_EQ(SocialAccountData::UserProfileGuildMemberData().Get("facebookUserId").Text(), "4711");

  WriteAsset("SocialServices/SSSetting.xml",
             "<SSSetting><LoginSetting ForceSignInProvider=\"yes\">"
             "<CustomProfileFields Field=\"frame\" SyncWithLeaderboard=\"no\"/></LoginSetting></SSSetting>");
  EXPECT_EQ(Keys(SocialAccountData::UserProfileLeaderboardData()), "facebookUserId");
  EXPECT_EQ(Keys(SocialAccountData::UserProfileGuildMemberData()), "frame facebookUserId");
  EXPECT_FALSE(SocialAccountData::NeedToSignInProvider());
  LoginManager::SignOut();
  EXPECT_FALSE(SocialAccountData::UserProfileLeaderboardData());
}

TEST_F(SocialAccountTest, TheShippedSettingsKnowTheCountriesAndUnlockNothingThatIsMissing) {
  EXPECT_EQ(SSLoginSetting::I()->Countries.Count(), 180);
  EXPECT_TRUE(SSCountry::IsContainsCode("NG") && SSCountry::IsContainsCode("OTH"));
  EXPECT_FALSE(SSCountry::IsContainsCode("nz") || SSCountry::IsContainsCode(""));
  GameData::SetCurrentLevel(100);
  EXPECT_FALSE(StateHome::IsUnlockLb() || StateHome::IsUnlockGuild());
}
