/*
 * Ends the seasons of seasonal leaderboards. For each such board CloseSeasons finds when the
 * season running at its earlier moment ended, and if that has passed, Close ranks the scores,
 * keeps the best as history and mails gifts by rank. The scores go last, because ranks, history
 * and gifts are all drawn from them.
 */
#include "services/backend/leaderboards/seasons.h"

#include <SQLiteCpp/SQLiteCpp.h>

#include "engine/base/codec.h"
#include "services/backend/backend.h"
#include "services/backend/document_table.h"

namespace {

using Kind = DocumentWrite::Kind;

constexpr double kBoardsHours = -8;

// Only who has an account reads mail.
void Reward(const Document& board, const std::string& player, int rank, DateTime now) {
  // Ranks count from 0 here and both ends of a band belong to it: minRank 0 with maxRank 2 rewards
  // the first three, though the letter tells them 1 to 3.
  const auto bands = board.fields.Get("seasonal")["giftConfig"].Get<ValueList>(nullptr);
  if (!bands) return;
  const int band = bands.FindIndex([&](const Value& gifts) { return gifts["minRank"].Number() <= rank && rank <= gifts["maxRank"].Number(); });
  SQLite::Statement account(Service<Backend>().Data(), "SELECT 1 FROM accounts WHERE uid = ?");
  account.bind(1, player);
  // An owner outside every band gets no letter, nor does one without an account, such as a
  // teammate made of code.
  if (band < 0 || !account.executeStep()) return;
  const ValueMap info{{"senderName", "Quinberry"},
                      {"mailType", "system"},
                      {"title", "Season's end"},
                      {"description", Format("You came in at {0}", rank + 1)},
                      {"content", Format("The season is over, and you came in at {0}. Well played! Here is what you won.", rank + 1)},
                      {"isRead", false}};
  DocumentTable::Write(
      {{Kind::Set,
        "UserMail",
        ToHex(RandomBytes(10)),
        {{"uid", player}, {"sender", "system"}, {"createdAt", now}, {"ttl", now.AddDays(30)}, {"GiftMails", bands[band]["gifts"]}, {"info", info}}}});
}

void Close(const Document& board, DateTime begin, DateTime end, DateTime now) {
  const bool isHighestFirst = board.fields.Get("sorting").Text() != "asc";
  // Equal values are settled by the owner's id, in the same direction, so no two owners share a
  // rank.
  SQLite::Statement rows(Service<Backend>().Data(), std::string("SELECT owner, value, country, fields FROM scores WHERE board = ? ORDER BY ") +
                                                        (isHighestFirst ? "value DESC, owner DESC" : "value, owner"));
  rows.bind(1, board.id);
  const std::string id = ToHex(RandomBytes(10)), top = "LeaderboardHistory/" + id + "/TopItems";
  const int kept = board.fields.Get("seasonal")["historyTopCount"].Whole();
  int rank = 0;
  for (; rows.executeStep(); rank++) {
    const std::string player = rows.getColumn(0);
    if (rank < kept) {
      // The score's extra fields are taken first, so uid, value and filterValue replace any of the
      // same name.
      const ValueMap entry = Json::Parse(rows.getColumn(3).getString()).Get<ValueMap>();
      entry.Set("uid", player);
      entry.Set("value", rows.getColumn(1).getInt());
      entry.Set("filterValue", rows.getColumn(2).getString());
      DocumentTable::Write({{Kind::Set, top, player, entry}});
    }
    Reward(board, player, rank, now);
  }
  if (rank == 0) return;   // nobody played
  DocumentTable::Write({{Kind::Set, "LeaderboardHistory", id, Seasons::HistoryOf(board, begin, end)}});
  // The next season starts from nothing, and closing an emptied board again stops at rank 0
  // without history or gifts.
  SQLite::Statement clear(Service<Backend>().Data(), "DELETE FROM scores WHERE board = ?");
  clear.bind(1, board.id);
  clear.exec();
}

// Of several seasons that went by during a pause, the first has all that was played.
bool CloseSeasons(DateTime since, DateTime now) {
  for (const Document& board : DocumentTable::Find({.collection = "Leaderboard", .where = {{"type", DocumentQuery::Is::Equal, "seasonal"}}})) {
    const std::string lifeCycle = board.fields.Get("seasonal")["lifeCycle"].Text();
    // Forty days from the start of a month, or a hundred from that of a quarter, land inside the
    // next one: 1 April plus 100 days is 10 July, and its quarter begins on 1 July.
    const DateTime begin = Seasons::BeginOf(lifeCycle, since), end = Seasons::BeginOf(lifeCycle, begin.AddDays(lifeCycle == "quarterly" ? 100 : 40));
    if (end <= now) Close(board, begin, end, now);
  }
  return false;
}
const Registry<BackendJob>::Entry job("closeSeasons", {TimeSpan::FromMinutes(1), &CloseSeasons});

}   // namespace

// The moment is moved to the boards' clock, cut to the first of its month or quarter, and moved
// back. 1 March 05:00 universal is still 28 February there, so the month began on 1 February at
// 08:00 universal. For quarters, August gives 7 / 3 * 3 + 1 = 7, July.
DateTime Seasons::BeginOf(const std::string& lifeCycle, DateTime moment) {
  const DateTime there = moment.ToUniversal().AddHours(kBoardsHours);
  const int month = lifeCycle == "quarterly" ? (there.Month() - 1) / 3 * 3 + 1 : there.Month();
  return DateTime(there.Year(), month, 1, 0, 0, 0, DateKind::Universal).AddHours(-kBoardsHours);
}

ValueMap Seasons::HistoryOf(const Document& board, DateTime begin, DateTime end) {
  return {{"leaderboardId", board.id},
          {"type", board.fields.Get("type")},
          {"seasonal", board.fields.Get("seasonal")},
          {"startTime", begin.AddHours(kBoardsHours)},   // players read them as dates of the boards' clock
          {"endTime", end.AddHours(kBoardsHours)},
          {"ttl", end.AddYears(1)}};
}
