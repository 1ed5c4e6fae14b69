/*
 * Turns a team's cloud document into a record, looks members up in it and merges changes into
 * them. The TryGet functions read single fields from loosely typed maps, and UpdateInfo builds on
 * them to take over a partial change. Sorting and updating alter the member list in place although
 * the methods are const, so don't keep a pointer from Find or Leader across a sort.
 */
#include "game/social/teams/guild_info_advance.h"

#include "game/online/social_settings.h"
#include "game/online/utils.h"

DESCRIBE(MemberInfoAdvance, FIELDS(name, help, helpAt, level, uid, role, joinedAt, moreInfo))
DESCRIBE(GuildInfoAdvance, FIELDS(id, name, description, levelRequire, badgeId, isPublic, country, members))

std::string MemberInfoAdvance::TryGetStringValue(const ValueMap& dict, const std::string& field) { return dict ? dict.Get(field).Text() : ""; }
// Takes a number stored as an int or as text: "12" gives 12, while "abc", a missing field or a
// null map gives the default.
int MemberInfoAdvance::TryGetIntValue(const ValueMap& dict, const std::string& field, int defaultValue) {
  const Value value = dict ? dict.Get(field) : Value();
  if (value.Is<int>()) return value.Get<int>();
  return value.Is<std::string>() ? ParseInt(value.Text()).value_or(defaultValue) : defaultValue;
}
ValueMap MemberInfoAdvance::TryGetDictValue(const ValueMap& dict, const std::string& field) {
  const ValueMap found = dict ? dict.Get(field).Get<ValueMap>(nullptr) : nullptr;
  // The copy keeps later changes to the source map out of the member.
  return found ? found.Copy() : found;
}

void MemberInfoAdvance::UpdateInfo(const ValueMap& info) {
  // The check is needed because a missing field would read as empty text and wipe the name.
  if (info.Get("name")) name = TryGetStringValue(info, "name");
  if (info.Get("role")) role = TryGetStringValue(info, "role");
  // The current value serves as the default, so a missing or unreadable number changes nothing.
  help = TryGetIntValue(info, "help", help);
  level = TryGetIntValue(info, "level", level);
  if (const ValueMap more = TryGetDictValue(info, "moreInfo")) moreInfo = more;
  SocialServices::Logger::Log("update cache: " + name);
}

int MemberInfoAdvance::HelpsOfThisWeek() const {
  // The stored counter isn't reset here. With help at 5, a last help in this week gives 5 and one
  // in an earlier week gives 0.
  return Utils::AreDatesInSameWeek(DateTime::FromUnix(helpAt).ToLocal(), SocialServices::TimeServer::CurrentTime()) ? help : 0;
}

Shared<GuildInfoAdvance> GuildInfoAdvance::Of(const Document& document) {
  const auto info = New<GuildInfoAdvance>();
  // No document gives a record with its default values, not a null pointer.
  if (!document) return info;
  (void)FromValue(document.fields, *info);
  // Set after the fields, so that the document's own id wins over a field of that name.
  info->id = document.id;
  return info;
}

const MemberInfoAdvance* GuildInfoAdvance::Find(const std::string& uid) const {
  const int at = members.FindIndex([&](const MemberInfoAdvance& member) { return member.uid == uid; });
  return at < 0 ? nullptr : &members[at];
}
const MemberInfoAdvance* GuildInfoAdvance::Leader() const {
  const int at = members.FindIndex([](const MemberInfoAdvance& member) { return member.IsAdmin(); });
  return at < 0 ? nullptr : &members[at];
}
void GuildInfoAdvance::SortData() const {
  // Negative levels count as 0: of 5, -1 and 0 the 5 comes first, and the other two rank as equal.
  members.Sort([](const MemberInfoAdvance& a, const MemberInfoAdvance& b) { return std::max(a.level, 0) > std::max(b.level, 0); });
}
void GuildInfoAdvance::UpdateMembers(const List<ValueMap>& newMembers) const {
  // Matches by uid and only updates. A change without a uid, or for somebody not in the list, is
  // passed over and adds no member.
  for (const ValueMap& change : newMembers)
    for (MemberInfoAdvance& member : members)
      if (change.Get("uid") && member.uid == change.Get("uid").Text()) member.UpdateInfo(change);
}
