/*
 * Turns the loosely typed documents and maps of the cloud into plain records, and joins two
 * stretches of one board into a single order. Entries taken out by EntriesIn can go on to
 * MergeRanks, which matches players by "uid", sorts them by "value" and rewrites "currentRank",
 * counted from 0. No state is kept between calls.
 */
#include "game/social/leaderboards/leaderboard_records.h"

namespace {

// Reads the number by way of its text; whatever doesn't parse as a whole number counts as
// otherwise.
int NumberIn(const ValueMap& entry, const char* key, int otherwise) { return ParseInt(entry.Get(key).Text()).value_or(otherwise); }

}   // namespace

SeasonalInfo SeasonalInfo::Of(const Value& fields) {
  SeasonalInfo info{.lifeCycle = fields["lifeCycle"].Text(), .historyTopCount = static_cast<int>(fields["historyTopCount"].Number())};
  if (const auto bands = fields["giftConfig"].Get<ValueList>(nullptr))
    for (const Value& band : bands) {
      SeasonalGiftConfig config{.minRank = static_cast<int>(band["minRank"].Number()), .maxRank = static_cast<int>(band["maxRank"].Number())};
      if (const auto gifts = band["gifts"].Get<ValueList>(nullptr))
        for (const Value& gift : gifts) config.gifts.Add({gift["nameGift"].Text(), static_cast<int>(gift["countGift"].Number())});
      info.giftConfig.Add(config);
    }
  return info;
}

const SeasonalGiftConfig* SeasonalInfo::GiftsOf(int rank) const {
  // Bands are tried in list order, so where two overlap the earlier one wins. The pointer leads
  // into giftConfig and is good only while that list stays unchanged.
  const int at = giftConfig.FindIndex([&](const SeasonalGiftConfig& config) { return config.minRank <= rank && rank <= config.maxRank; });
  return at < 0 ? nullptr : &giftConfig[at];
}

SeasonalLeaderboardInfo SeasonalLeaderboardInfo::Of(const Document& document) {
  SeasonalLeaderboardInfo info;
  const auto text = [&](const char* name) { return document.fields.Get(name).Text(); };
  info.id = document.id;
  info.name = text("name"), info.aggregation = text("aggregation"), info.sorting = text("sorting"), info.type = text("type");
  info.topItemsLimit = static_cast<int>(document.fields.Get("topItemsLimit").Number());
  info.seasonal = SeasonalInfo::Of(document.fields.Get("seasonal"));
  info.onProcessing = document.fields.Get("onProcessing").Get<bool>();
  return info;
}

SeasonalHistory SeasonalHistory::Of(const Document& document) {
  const auto time = [&](const char* name) { return document.fields.Get(name).Get<DateTime>(); };
  // These go in by position and must follow the order of the struct's members; two swapped times
  // would still compile.
  return {document.id,
          document.fields.Get("leaderboardId").Text(),
          document.fields.Get("type").Text(),
          SeasonalInfo::Of(document.fields.Get("seasonal")),
          time("startTime"),
          time("endTime"),
          time("ttl")};
}

// Items that aren't maps are left out. Each map is copied because MergeRanks writes new ranks into
// the entries it gets.
LeaderboardEntries EntriesIn(const Value& list) {
  LeaderboardEntries entries;
  if (const auto found = list.Get<ValueList>(nullptr))
    for (const Value& entry : found)
      if (const auto map = entry.Get<ValueMap>(nullptr)) entries.Add(map.Copy());
  return entries;
}

// ---------------------------------------------------------------- merging

bool DemoExtension::IsContain(const LeaderboardEntries& entries, const std::string& uid) {
  return entries.FindIndex([&](const ValueMap& entry) { return entry.Get("uid").Text() == uid; }) >= 0;
}

std::pair<LeaderboardEntries, LeaderboardEntries> DemoExtension::MergeRanks(const LeaderboardEntries& topRanks,
                                                                            const LeaderboardEntries& aroundRanks) {
  if (!topRanks || !aroundRanks) return {topRanks, aroundRanks};
  const int tops = topRanks.Count();
  // An entry without a rank falls back to tops, which isn't below tops, so only its uid can make
  // it overlap.
  const auto overlaps = [&](const ValueMap& entry) {
    return NumberIn(entry, "currentRank", tops) < tops || IsContain(topRanks, entry.Get("uid").Text());
  };
  if (std::none_of(aroundRanks.begin(), aroundRanks.end(), overlaps)) return {topRanks, aroundRanks};

  // A player who is in both lists goes in once, with his entry from aroundRanks.
  std::vector<ValueMap> all(aroundRanks.begin(), aroundRanks.end());
  for (const ValueMap& entry : topRanks)
    if (!IsContain(aroundRanks, entry.Get("uid").Text())) all.push_back(entry);
  // Equal ones stay in the order of the board, where the backend tells them apart.
  const auto place = [&](const ValueMap& entry) {
    const int top = topRanks.FindIndex([&](const ValueMap& other) { return other.Get("uid").Text() == entry.Get("uid").Text(); });
    // Adding tops puts the others behind all indices of the top list: with three tops, a
    // currentRank of 4 gives 7, after 0 to 2.
    return top >= 0 ? top : tops + NumberIn(entry, "currentRank", 0);
  };
  std::stable_sort(all.begin(), all.end(), [&](const ValueMap& a, const ValueMap& b) {
    const int first = NumberIn(a, "value", 0), second = NumberIn(b, "value", 0);
    return first != second ? first > second : place(a) < place(b);
  });

  std::pair<LeaderboardEntries, LeaderboardEntries> merged;
  int rank = -1;
  for (int i = 0; i < static_cast<int>(all.size()); i++) {
    const ValueMap& entry = all[static_cast<size_t>(i)];
    // With tops A, B, C and around them D and E that still say 2 and 3, the first three keep 0 to
    // 2. D's 2 isn't above the last rank given, so D becomes 3, and E then 4. An entry known only
    // from the top list that falls behind the first places is dropped.
    const int known = NumberIn(entry, "currentRank", -1);
    if (i < tops && known < tops) {
      entry.Set("currentRank", i);
      merged.first.Add(entry);
      rank = std::max(rank, i);
    } else if (IsContain(aroundRanks, entry.Get("uid").Text())) {
      merged.second.Add(entry);
      if (known > rank)
        rank = known;
      else
        entry.Set("currentRank", ++rank);
    }
  }
  return merged;
}
