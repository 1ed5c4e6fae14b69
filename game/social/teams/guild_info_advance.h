#pragma once

#include "engine/base/base.h"

// A team as its document in the cloud holds it.
struct MemberInfoAdvance {
  std::string name;
  int help = 0;         // how often he helped this week
  int64_t helpAt = 0;   // when last, in Unix seconds
  int level = 0;
  std::string uid, role;   // "admin" leads the team
  Value joinedAt;
  ValueMap moreInfo = nullptr;   // his public profile
  RECORD(MemberInfoAdvance)
};

struct GuildInfoAdvance {
  std::string id, name, description;
  std::string levelRequire = "0", badgeId = "0";
  bool isPublic = true;
  std::string country;
  List<MemberInfoAdvance> members;
  RECORD(GuildInfoAdvance)
};
