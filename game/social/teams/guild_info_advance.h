#pragma once

#include "engine/base/base.h"
#include "services/documents/documents.h"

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

  static constexpr const char* ADMIN = "admin";
  bool IsAdmin() const { return role == ADMIN; }
  int HelpsOfThisWeek() const;
  void UpdateInfo(const ValueMap& info);   // what of it is there
  static std::string TryGetStringValue(const ValueMap& dict, const std::string& field);
  static int TryGetIntValue(const ValueMap& dict, const std::string& field, int defaultValue);
  static ValueMap TryGetDictValue(const ValueMap& dict, const std::string& field);   // a copy, or none
};

struct GuildInfoAdvance {
  std::string id, name, description;
  std::string levelRequire = "0", badgeId = "0";
  bool isPublic = true;
  std::string country;
  List<MemberInfoAdvance> members;
  RECORD(GuildInfoAdvance)

  static Shared<GuildInfoAdvance> Of(const Document& document);
  const MemberInfoAdvance* Find(const std::string& uid) const;   // or none
  const MemberInfoAdvance* Leader() const;                       // the first of them
  void SortData() const;                                         // the highest level first
  void UpdateMembers(const List<ValueMap>& newMembers) const;
};
