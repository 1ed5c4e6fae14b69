/*
 * Opens the shared SQLite file, sets a damaged one aside, and gives the local services
 * transactions, tokens, timed jobs and news of changes. Watch drives it: it reschedules itself,
 * tells listeners when another connection, the network or the user has changed, and steps the
 * jobs. Changes made through this object are announced with Changed instead. Several processes may
 * use the file, so work that reads and then writes belongs in Together.
 */
#include "services/backend/backend.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

#include <filesystem>

#include "engine/base/codec.h"
#include "engine/device/files.h"
#include "services/backend/checkpoints.h"

namespace {

constexpr const char* kFile = "backend.db";
// Runs at every start, so each statement must bear repeating. The negative cache_size counts KiB,
// about 24 MB, and mmap_size is 256 MiB. SQLite uses the partial indexes only for queries with the
// same ->> expression and a condition that rules out NULL.
constexpr const char* kTables =
    "PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL; PRAGMA cache_size = -24000; PRAGMA mmap_size = 268435456;"
    "PRAGMA journal_size_limit = 8000000;"
    "CREATE TABLE IF NOT EXISTS documents(collection TEXT, id TEXT, fields TEXT, PRIMARY KEY(collection, id)) WITHOUT ROWID;"
    "CREATE INDEX IF NOT EXISTS byChannel ON documents(collection, fields ->> '$.channel', fields ->> '$.updatedAt', id)"
    " WHERE fields ->> '$.channel' IS NOT NULL;"   // who lacks the field takes no room, here and below
    "CREATE INDEX IF NOT EXISTS byUid ON documents(collection, fields ->> '$.uid', fields ->> '$.createdAt', id)"
    " WHERE fields ->> '$.uid' IS NOT NULL;"
    "CREATE INDEX IF NOT EXISTS byMemberCount ON documents(collection, fields ->> '$.privateData.memberCount', id)"
    " WHERE fields ->> '$.privateData.memberCount' IS NOT NULL;"
    "CREATE INDEX IF NOT EXISTS byName ON documents(collection, fields ->> '$.name', id) WHERE fields ->> '$.name' IS NOT NULL;"
    "CREATE TABLE IF NOT EXISTS scores(board TEXT, owner TEXT, value INT, country TEXT, fields TEXT, PRIMARY KEY(board, owner)) WITHOUT ROWID;"
    "CREATE TABLE IF NOT EXISTS accounts(uid TEXT PRIMARY KEY, name TEXT DEFAULT '', created INT, signedIn INT) WITHOUT ROWID;"
    "CREATE TABLE IF NOT EXISTS providers(provider TEXT, user TEXT, email TEXT, uid TEXT, PRIMARY KEY(provider, user)) WITHOUT ROWID;"
    "CREATE INDEX IF NOT EXISTS providersOfAccount ON providers(uid);"
    "CREATE TABLE IF NOT EXISTS devices(device TEXT, uid TEXT, PRIMARY KEY(device, uid)) WITHOUT ROWID;"
    "CREATE TABLE IF NOT EXISTS tokens(digest TEXT PRIMARY KEY, kind TEXT, subject TEXT, email TEXT, until INT) WITHOUT ROWID;"
    "CREATE TABLE IF NOT EXISTS jobs(name TEXT PRIMARY KEY, done INT) WITHOUT ROWID;";

constexpr const char* kScoreOrders =
    "CREATE INDEX IF NOT EXISTS scoresByValue ON scores(board, value, owner);"
    "CREATE INDEX IF NOT EXISTS scoresByCountry ON scores(board, country, value, owner);";

constexpr double kSecondsBetweenLooks = 0.25;
bool hasJobs = true;

std::string FileName() {
  const char* named = std::getenv("QUINBERRY_BACKEND");
  return named && *named ? named : Files::Folder() + "/" + kFile;
}

std::unique_ptr<SQLite::Database> Open() {
  std::filesystem::create_directories(Files::Folder());
  auto data = std::make_unique<SQLite::Database>(FileName(), SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
  // In milliseconds, and set before the first statement, since creating the tables already needs
  // the lock.
  data->setBusyTimeout(10'000);   // several games may make their world at once
  data->exec(kTables);
  data->exec(kScoreOrders);
  // SQLite has no IF NOT EXISTS for a column, hence the look first. The index on until comes after
  // it, because in an older file the column may not exist before.
  if (data->execAndGet("SELECT count(*) FROM pragma_table_info('scores') WHERE name = 'until'").getInt() == 0)
    data->exec("ALTER TABLE scores ADD COLUMN until INT");   // of files older than that
  data->exec("CREATE INDEX IF NOT EXISTS scoresThatEnd ON scores(until) WHERE until IS NOT NULL");
  return data;
}

}   // namespace

Backend::Backend() {
  try {
    data = Open();
  } catch (const SQLite::Exception& e) {
    // Just these two codes mean that the content is bad. Anything else, such as a locked file, is
    // passed on, or a good database would be renamed away.
    if (e.getErrorCode() != SQLITE_CORRUPT && e.getErrorCode() != SQLITE_NOTADB) throw;
    Log::Warning("The backend's file is damaged and set aside: " + std::string(e.what()));
    const std::string file = FileName();
    std::filesystem::rename(file, file + ".damaged");
    // The journal files belong to the old database and must not be applied to the new one that
    // takes its name.
    for (const char* rest : {"-wal", "-shm"}) std::filesystem::remove(file + rest);
    data = Open();
  }
  checkpoints = std::make_unique<Checkpoints>(*data, FileName());
  // Starts from the present state, so the first Watch reports only what changed since.
  seen = {data->execAndGet("PRAGMA data_version").getInt(), Device::IsConnected(), User};
  Services::Later(kSecondsBetweenLooks, [this] { Watch(); });
}
// Defined here because the header only declares Database and Checkpoints, and unique_ptr needs the
// full types to delete them.
Backend::~Backend() = default;

std::string Backend::DeviceId() { return ToLower(ReplaceAll(Device::Id(), "-", "")); }

std::string Backend::DeviceKey() {
  constexpr const char* kKeyFile = "device-key";
  // 32 random bytes make 64 hex digits. A stored text of another length counts as no key and is
  // replaced, which changes the device's identity. What is returned is the digest, never the
  // stored text.
  if (const auto stored = Files::Read(kKeyFile); stored && stored->size() == 64) return Sha256Hex(*stored);
  const std::string fresh = ToHex(RandomBytes(32));
  if (!Files::Write(kKeyFile, fresh)) Log::Error("the device key can't be stored: guests will be strangers at the next start");
  return Sha256Hex(fresh);
}

// The outermost claims the file at once: two games that both read first and write then would fail each other.
void Backend::Together(const std::function<void()>& work) {
  const bool isOutermost = depth == 0;
  data->exec(isOutermost ? "BEGIN IMMEDIATE" : "SAVEPOINT together");
  depth++;
  try {
    work();
  } catch (...) {
    depth--;
    // ROLLBACK TO undoes the writes but leaves the savepoint open, so it must be released too. All
    // levels can share one name, as SQLite takes the innermost. An outer level that catches the
    // exception keeps its own writes; otherwise they are undone as well.
    data->exec(isOutermost ? "ROLLBACK" : "ROLLBACK TO together; RELEASE together");
    throw;
  }
  depth--;
  data->exec(isOutermost ? "COMMIT" : "RELEASE together");
}

// Another game may have written, the network may have come back, somebody else may have signed in: each changes what listeners see.
void Backend::Watch() {
  bool hasMore = false;
  Guard(nullptr, "the backend", [&] {
    if (auto now = std::tuple(data->execAndGet("PRAGMA data_version").getInt(), Device::IsConnected(), User); now != seen) {
      // Stored before listeners are told, so one that throws doesn't bring the same news again at
      // each look.
      seen = std::move(now);
      Changes.Raise("");
    }
    hasMore = hasJobs && StepJobs();
  });
  // Stands outside Guard, so the watching goes on after a failure. With more to do it returns
  // without the pause of 0.25 s.
  Services::Later(hasMore ? 0 : kSecondsBetweenLooks, [this] { Watch(); });
}

void Backend::SortScores(bool on) { data->exec(on ? kScoreOrders : "DROP INDEX IF EXISTS scoresByValue; DROP INDEX IF EXISTS scoresByCountry"); }

// ---------------------------------------------------------------- jobs

void Backend::SetHasJobs(bool has) { hasJobs = has; }
void Backend::RunJobs(const std::string& only) {
  // A failing job can't hold this loop, as it rests for a minute.
  while (StepJobs(only)) {
  }
}

bool Backend::StepJobs(const std::string& only) {
  bool hasMore = false;
  const int64_t now = Services::Now().Ticks();
  // Each pass gives every job that isn't resting one step, so a long job doesn't keep the others
  // waiting.
  for (const auto& [name, job] : Registry<BackendJob>::All()) {
    if (!only.empty() && name != only) continue;
    if (const auto rest = resting.find(name); rest != resting.end() && now < rest->second) continue;
    if (!Guard(nullptr, name.c_str(), [&] { hasMore |= Step(name, job); })) resting[name] = now + TimeSpan::FromMinutes(1).ticks;
  }
  return hasMore;
}

// Several games may share the file: whoever comes first does what is due.
bool Backend::Step(const std::string& name, const BackendJob& job) {
  const int64_t now = Services::Now().Ticks();
  // With `every` at one minute and the last run at 12:00:00, it isn't due at 12:00:59, and at
  // 12:01:00 it gives 12:00:00. Without a row, or with one from the future after the clock was set
  // back, it gives now.
  const auto since = [&]() -> std::optional<int64_t> {   // none while it isn't due
    SQLite::Statement row(*data, "SELECT done FROM jobs WHERE name = ?");
    row.bind(1, name);
    if (!row.executeStep() || row.getColumn(0).getInt64() > now) return now;
    const int64_t done = row.getColumn(0).getInt64();
    return now - done < job.every.ticks ? std::nullopt : std::optional(done);
  };
  if (!since()) return false;
  bool hasMore = false;
  Together([&] {
    // Asked again under the write lock: another game may have done the job since the look above,
    // which spares the lock when nothing is due.
    const auto begin = since();
    if (!begin) return;
    hasMore = job.run(DateTime::FromTicks(*begin, DateKind::Universal), DateTime::FromTicks(now, DateKind::Universal));
    // The step's writes are committed but the time isn't, so the next step gets the same `since`.
    if (hasMore) return;
    SQLite::Statement done(*data, "INSERT OR REPLACE INTO jobs VALUES(?, ?)");
    done.bind(1, name);
    // The same `now` that the job was given, so its next period begins exactly where this one
    // ended.
    done.bind(2, now);
    done.exec();
  });
  return hasMore;
}

std::string Backend::Issue(const Token& token, TimeSpan validFor) {
  const std::string text = ToHex(RandomBytes(24));
  // Clears out what has expired. The comparison matches Redeem: a token until second 1000 is still
  // valid at 1000 and goes from 1001 on.
  SQLite::Statement old(*data, "DELETE FROM tokens WHERE until < ?");
  old.bind(1, Services::Now().UnixSeconds());
  old.exec();
  SQLite::Statement add(*data, "INSERT INTO tokens VALUES(?, ?, ?, ?, ?)");
  add.bind(1, Sha256Hex(text));
  add.bind(2, token.kind);
  add.bind(3, token.subject);
  add.bind(4, token.email);
  add.bind(5, (Services::Now() + validFor).UnixSeconds());
  add.exec();
  // The only time the text is available, since the table has just its digest.
  return text;
}

Backend::Token Backend::Redeem(const std::string& kind, const std::string& token) {
  SQLite::Statement row(*data, "SELECT subject, email FROM tokens WHERE digest = ? AND kind = ? AND until >= ?");
  row.bind(1, Sha256Hex(token));
  row.bind(2, kind);
  row.bind(3, Services::Now().UnixSeconds());
  // An unknown token, one of another kind and an expired one give the same error.
  if (!row.executeStep()) throw std::runtime_error("The supplied auth credential is malformed or has expired.");
  return {kind, row.getColumn(0), row.getColumn(1)};
}

void Backend::Changed(const std::string& collection) {
  // Many changes to a collection before the next frame become one signal.
  if (!changed.insert(collection).second) return;
  Services::Later(0, [=, this] {
    // Erased before the signal, so that a change made by a listener is announced in turn.
    changed.erase(collection);
    Changes.Raise(collection);
  });
}

SERVICE(Backend, Backend, "local")
