#include "game/social/teams/social_guild_manager.h"

#include "game/online/i_social_services_constant.h"
#include "game/social/profiles/social_account_data.h"

DESCRIBE(MemberInfoAdvance, FIELDS(name, help, helpAt, level, uid, role, joinedAt, moreInfo))
DESCRIBE(GuildInfoAdvance, FIELDS(id, name, description, levelRequire, badgeId, isPublic, country, members))
DESCRIBE(SocialGuildManager)

float SocialGuildManager::SumScores(bool includeMe) const {
  float sum = 0;
  const std::string me = SocialAccountData::UserID();
  if (GuildInfo)
    for (const MemberInfoAdvance& member : GuildInfo->members)
      if (member.uid != me) sum += static_cast<float>(member.level);
  const auto game = *ISocialServicesData::Delegate;
  return includeMe && game ? sum + static_cast<float>(game->UserLevel()) : sum;
}
