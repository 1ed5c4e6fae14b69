#include "game/social/profiles/ss_login_setting.h"

#include "game/social/kit/ss_setting.h"

DESCRIBE(SSCountry, FIELDS(Code, Name))
DESCRIBE(SSProfileLocked, FIELDS(DefaultLocked, ToolTipMsg))
DESCRIBE(SSProfileData, FIELDS(Lock, Code, Name))
DESCRIBE(SSAvatar, FIELDS(Lock, Code, Name))
DESCRIBE(SSFrame, FIELDS(Lock, Code, Name))
DESCRIBE(SSProfileField, FIELDS(Field, SyncWithLeaderboard, SyncWithGuildMemberInfo, SyncWithChatMessage))
DESCRIBE(SSLoginSetting, FIELDS(ForceSignInProvider, DisplayNameLimit, Countries, Avatars, Frames, CustomProfileFields))

Shared<SSLoginSetting> SSLoginSetting::I() {
  const auto all = SSSetting::I();
  return all && all->LoginSetting ? all->LoginSetting : New<SSLoginSetting>();
}

bool SSCountry::IsContainsCode(const std::string& code) {
  const auto settings = SSLoginSetting::I();
  return std::any_of(settings->Countries.begin(), settings->Countries.end(), [&](const SSCountry& country) { return country.Code == code; });
}
