/*
 * Keeps scores in a SQLite table, one row for a board and an owner, and answers four backend
 * functions from it. Each of them first reads the board's settings from its Leaderboard document
 * through BoardIn. Push then inserts a row or combines it with the one that stands there. The
 * others read by one order, value first and owner second, which Beside uses for neighbours and
 * RankOf for counting, so the two must agree. Sweep removes scores whose time is over, along with
 * old letters and messages.
 */
#include <SQLiteCpp/SQLiteCpp.h>

#include "services/backend/backend.h"
#include "services/backend/document_table.h"
#include "services/functions/functions.h"

// Scores are rows of a table of their own: they are counted and ordered far more often than written.
namespace {

// The length of a top list where the board sets none, and the most that AroundPlayers returns.
constexpr int kUsualTop = 100;
constexpr size_t kMostBytes = 10'000;   // that come with a score

struct Board {
  std::string id, aggregation;
  bool isHighestFirst = true;
  int top = kUsualTop;
};

// Any sorting but "asc" puts the highest first, and a limit that isn't above 0 gives way to the
// usual one.
Board BoardIn(const ValueMap& arguments) {
  const Document info = DocumentTable::Get("Leaderboard", arguments.Get("leaderboardId").Text());
  if (!info) throw std::runtime_error("NOT_FOUND");
  const int top = info.fields.Get("topItemsLimit").Whole();
  return {info.id, info.fields.Get("aggregation").Text(), info.fields.Get("sorting").Text() != "asc", top > 0 ? top : kUsualTop};
}

// Where somebody stands. Equal values are told apart by their owners, so that nobody shares a rank.
struct Place {
  int64_t value = 0;
  // An empty country means a place on the whole board, otherwise one among the scores of that
  // country.
  std::string owner, country;
};

// The entries on one side of a place, the nearest first. The same index serves both ways.
SQLite::Statement Beside(const Board& board, const std::string& country, const Place& place, bool better, int limit) {
  // Better means greater on a board with the highest first and smaller on the other kind. Pairs
  // compare by value and then owner: beside (50, b), both (50, c) and (60, a) are greater. Sorting
  // away from the place brings the nearest first, so LIMIT cuts off the far end.
  const bool up = better == board.isHighestFirst;
  SQLite::Statement rows(Service<Backend>().Data(), std::string("SELECT owner, value, country, fields FROM scores WHERE board = ?1") +
                                                        (country.empty() ? "" : " AND country = ?2") + " AND (value, owner) " + (up ? ">" : "<") +
                                                        " (?3, ?4) ORDER BY value" + (up ? ", owner" : " DESC, owner DESC") + " LIMIT ?5");
  rows.bind(1, board.id);
  if (!country.empty()) rows.bind(2, country);
  rows.bind(3, place.value);
  rows.bind(4, place.owner);
  rows.bind(5, limit);
  return rows;
}

std::vector<ValueMap> Entries(SQLite::Statement rows) {
  std::vector<ValueMap> entries;
  while (rows.executeStep()) {
    const ValueMap entry = Json::Parse(rows.getColumn(3).getString()).Get<ValueMap>();   // what was pushed with the score
    // Set after the pushed fields are read, so the columns of the row win over fields of the same
    // name.
    entry.Set("uid", rows.getColumn(0).getString());
    // An int is enough, as Push keeps values within its range, sums included.
    entry.Set("value", rows.getColumn(1).getInt());
    entry.Set("filterValue", rows.getColumn(2).getString());
    entries.push_back(entry);
  }
  return entries;
}

// Without a uid this is the caller's own place, so a team's place has to be asked for with the
// team's id. Nothing comes back when that owner has no score here.
std::optional<Place> PlaceOf(const Board& board, const ValueMap& arguments, const Functions::Caller& caller) {
  const std::string named = arguments.Get("uid").Text(), owner = named.empty() ? caller.User() : named;
  SQLite::Statement row(Service<Backend>().Data(), "SELECT value, country FROM scores WHERE board = ? AND owner = ?");
  row.bind(1, board.id);
  row.bind(2, owner);
  if (!row.executeStep()) return {};
  // The country is filled in only when a filtered rank is asked for; RankOf and Beside then narrow
  // their queries by it.
  return Place{row.getColumn(0), owner, arguments.Get("filtered").Get<bool>() ? row.getColumn(1).getString() : ""};
}
int RankOf(const Board& board, const Place& place) {   // from 0
  // Counting plain values takes two thirds of what counting pairs does.
  const std::string better = board.isHighestFirst ? ">" : "<", count = "(SELECT count(*) FROM scores WHERE board = ?1" +
                                                                       std::string(place.country.empty() ? "" : " AND country = ?2") + " AND value ";
  // Adds the scores with a better value to those with the same value and a better owner. With the
  // highest first and 90 of a, 70 of b and 70 of c, the rank of b is 1 + 1 = 2, and c has 1.
  SQLite::Statement rank(Service<Backend>().Data(), "SELECT " + count + better + " ?3) + " + count + "= ?3 AND owner " + better + " ?4)");
  rank.bind(1, board.id);
  if (!place.country.empty()) rank.bind(2, place.country);
  rank.bind(3, place.value);
  rank.bind(4, place.owner);
  return rank.executeStep() ? rank.getColumn(0).getInt() : 0;
}

// ---------------------------------------------------------------- the functions

// For whom a score counts follows from who calls: himself, or the team that knows him as a member.
Document OwnerOf(const ValueMap& arguments, const Functions::Caller& caller) {
  // Get fills in the id even if there is no such document, so a caller without one can still own a
  // score.
  const Document user = DocumentTable::Get("User", caller.User());
  if (!arguments.Get("isGuild").Get<bool>()) return user;
  // The user's own document only names the team; whether he belongs to it is decided by the team's
  // list of members.
  const std::string id = user ? user.fields.Get("guild").Text() : "";
  const Document team = DocumentTable::Get("UserGuild", id);
  if (team)
    for (const Value& member : team.fields.Get("members").Get<ValueList>())
      if (member["uid"].Text() == user.id) return team;
  throw std::runtime_error("PERMISSION_DENIED");
}

Value Push(const ValueMap& arguments, const Functions::Caller& caller) {
  const Board board = BoardIn(arguments);
  // A missing value becomes infinity, which the next line turns away together with fractions and
  // whatever an int can't hold.
  const double value = arguments.Get("value").Number(std::numeric_limits<double>::infinity());
  if (value != std::trunc(value) || std::abs(value) > std::numeric_limits<int>::max()) throw std::runtime_error("INVALID_ARGUMENT");
  const Document owner = OwnerOf(arguments, caller);
  std::string country = owner ? owner.fields.Get("country").Text() : "";
  // A filterValue sent along takes precedence over the country in the owner's document.
  if (const std::string filter = arguments.Get("filterValue").Text(); !filter.empty()) country = filter;

  // A copy, because the removals below would otherwise reach the caller's arguments. What remains
  // is stored and handed out again by Entries; pushId must stay in it, as the next push compares
  // against it.
  const ValueMap fields = arguments.Copy();
  for (const char* known : {"leaderboardId", "value", "filterValue"}) fields.Remove(known);
  // A push whose answer got lost comes again under its id, perhaps with more: what was counted doesn't count again.
  double added = value;
  if (const std::string id = arguments.Get("pushId").Text(); board.aggregation == "sum" && !id.empty()) {
    SQLite::Statement last(Service<Backend>().Data(), "SELECT fields FROM scores WHERE board = ? AND owner = ?");
    last.bind(1, board.id);
    last.bind(2, owner.id);
    const Value before = last.executeStep() ? Json::Parse(last.getColumn(0).getString()) : Value();
    // A push of 5 that comes again under its id as 8 adds only 3, and one that comes again as 5
    // adds 0. The row holds one id, so only a repeat of the latest push is recognised.
    if (before["pushId"].Text() == id) added = std::max(value - before["pushed"].Number(), 0.0);
    fields.Set("pushed", value);
  }
  const std::string text = Json::Write(fields);
  if (text.size() > kMostBytes) throw std::runtime_error("INVALID_ARGUMENT");
  // The aggregation matters only if the owner has a row already: a first score is stored as it is.
  // Sums stop at the limits of an int, so 2147483640 + 10 gives 2147483647, and an aggregation not
  // named here replaces the value. Country, fields and expiry come from the new push even where
  // the old value stays.
  SQLite::Statement put(
      Service<Backend>().Data(),
      "INSERT INTO scores VALUES(?1, ?2, ?3, ?4, ?5, ?7) ON CONFLICT DO UPDATE SET country = excluded.country, fields = excluded.fields, "
      "until = excluded.until, "
      "value = CASE ?6 WHEN 'maximum' THEN max(value, excluded.value) WHEN 'minimum' THEN min(value, excluded.value) "
      "WHEN 'sum' THEN max(min(value + excluded.value, 2147483647), -2147483647) ELSE excluded.value END");
  put.bind(1, board.id);
  put.bind(2, owner.id);
  put.bind(3, static_cast<int64_t>(added));
  put.bind(4, country);
  put.bind(5, text);
  put.bind(6, board.aggregation);
  // Outside this range ?7 stays unbound and so NULL, which Sweep's comparison never matches: such
  // a score doesn't expire.
  if (const double seconds = arguments.Get("expireTime").Number(); seconds > 0 && seconds <= std::numeric_limits<int>::max())
    put.bind(7, Services::Now().UnixSeconds() + static_cast<int64_t>(seconds));
  put.exec();
  return ValueMap{{"success", true}};
}

Value TopRanks(const ValueMap& arguments, const Functions::Caller&) {
  const Board board = BoardIn(arguments);
  const std::string filter = arguments.Get("filterValue").Text();
  // Stored values fit an int, so the ends of int64_t lie beyond all of them, and everything next
  // to this place on the worse side is the list from its top.
  const Place aboveAll{board.isHighestFirst ? std::numeric_limits<int64_t>::max() : std::numeric_limits<int64_t>::min(), ""};
  ValueList top;
  for (const ValueMap& entry : Entries(Beside(board, filter == "all" ? "" : filter, aboveAll, false, board.top))) top.Add(entry);
  return top;
}

// Ranks start at 0, so -1 can stand for an owner without a score.
Value Rank(const ValueMap& arguments, const Functions::Caller& caller) {
  const Board board = BoardIn(arguments);
  const auto place = PlaceOf(board, arguments, caller);
  return ValueMap{{"currentRank", place ? RankOf(board, *place) : -1}};
}

// As many as asked for, with whoever asks in their middle.
Value AroundPlayers(const ValueMap& arguments, const Functions::Caller& caller) {
  const Board board = BoardIn(arguments);
  // A count of 10 splits into 5 better ones, the place itself and 4 worse ones. Near either end of
  // the board the list is shorter, since the other side doesn't make up for it.
  const int count = static_cast<int>(std::clamp(arguments.Get("count").Number(10), 1.0, double(kUsualTop)));
  ValueList around;
  if (const auto place = PlaceOf(board, arguments, caller)) {
    auto better = Entries(Beside(board, place->country, *place, true, count / 2));
    const int rank = RankOf(board, *place);
    // Beside gives the nearest first, but the list runs from best to worst.
    std::reverse(better.begin(), better.end());
    SQLite::Statement own(Service<Backend>().Data(), "SELECT owner, value, country, fields FROM scores WHERE board = ? AND owner = ?");
    own.bind(1, board.id);
    own.bind(2, place->owner);
    // The rank of the first entry: at rank 2 with two better ones found it is 0, and the others
    // count on from there without a query each.
    const int first = rank - static_cast<int>(better.size());
    for (auto& entries : {better, Entries(std::move(own)), Entries(Beside(board, place->country, *place, false, count - count / 2 - 1))})
      for (const ValueMap& entry : entries) {
        entry.Set("currentRank", first + around.Count());
        around.Add(entry);
      }
  }
  return ValueMap{{"aroundPlayers", around}};
}

// Deletes scores that nobody renewed, and letters and messages whose time was over at the last sweep already: a clock that stands ahead for
// one start takes nothing away.
bool Sweep(DateTime since, DateTime) {
  SQLite::Database& data = Service<Backend>().Data();
  // Scores without an expiry hold NULL in until, which is never less than a time, so they stay.
  SQLite::Statement scores(data, "DELETE FROM scores WHERE until < ?");
  scores.bind(1, since.UnixSeconds());
  scores.exec();
  for (const char* collection : {"UserMail", "UserChat"}) {
    std::vector<DocumentWrite> old;
    // At most 400 of a collection go in one call, which bounds the size of the write. Documents
    // without a ttl don't match.
    for (const Document& document : DocumentTable::Find({.collection = collection, .where = {{"ttl", DocumentQuery::Is::Less, since}}, .limit = 400}))
      old.push_back({DocumentWrite::Kind::Delete, collection, document.id, {}});
    DocumentTable::Write(old);
  }
  return false;
}
// Registers the job under its name with an interval of six hours.
const Registry<BackendJob>::Entry sweep("sweep", {TimeSpan::FromHours(6), &Sweep});

BACKEND_FUNCTION("pushLeaderboardData", &Push)
BACKEND_FUNCTION("getTopRanks", &TopRanks)
BACKEND_FUNCTION("getRank", &Rank)
BACKEND_FUNCTION("getAroundPlayers", &AroundPlayers)

}   // namespace
