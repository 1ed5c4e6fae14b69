#pragma once

// What kinds of mail there are, as mails name them.
struct SocialMailType {
  static constexpr const char *SYSTEM = "system", *DONATE_COIN = "donate_coin", *DONATE_LIVE = "donate_live", *KICK_MEMBER = "kick_member";
};
struct SocialMailTypeExtended : SocialMailType {
  static constexpr const char *TEAM_OFFER = "team_offer", *MISSION_PASS = "mission_pass", *VIP_SUBSCRIPTION = "vip_subscription";
};
