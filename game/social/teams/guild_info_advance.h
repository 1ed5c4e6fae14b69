#pragma once

#include "engine/base/base.h"

// A team as its document in the cloud holds it.
struct MemberInfoAdvance {
  std::string uid, name, role;
  int level = 0;
  RECORD(MemberInfoAdvance)
};

struct GuildInfoAdvance {
  std::string id, name, country;
  std::string badgeId = "0";
  List<MemberInfoAdvance> members;
  RECORD(GuildInfoAdvance)
};
