/*
 * Keeps a board's last pushed score on the device, by its leaderboardID; -1 means none is stored.
 */
#include "game/social/leaderboards/social_leaderboard_base.h"

#include "engine/device/store.h"

DESCRIBE(SocialLeaderboardBase, FIELDS(leaderboardID))

int SocialLeaderboardBase::GetLastPush() const { return Store::GetInt("SSVA" + leaderboardID, -1); }
void SocialLeaderboardBase::SetLastPush(int value) { Store::SetInt("SSVA" + leaderboardID, value); }
