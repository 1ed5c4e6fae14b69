#pragma once

// What a mail is about: the keys of its templates.
struct SocialMailType {
  static constexpr const char *SYSTEM = "system", *DONATE_COIN = "donate_coin", *DONATE_LIVE = "donate_live", *KICK_MEMBER = "kick_member";
};

// Those that the game's offers send to a whole team.
struct SocialMailTypeExtended : SocialMailType {
  static constexpr const char *TEAM_OFFER = "team_offer", *MISSION_PASS = "mission_pass", *VIP_SUBSCRIPTION = "vip_subscription";
};
