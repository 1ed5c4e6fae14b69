/*
 * Loads player.db into memory when constructed, and from then on only writes changes back, each
 * commit in one transaction. Files that must agree with the entries are first stored as rows in
 * that same transaction, then written out, and their rows removed; rows left by an interrupted run
 * are finished at the next start. A damaged database is replaced from the spare. While db is null
 * nothing is stored, and IsOpen tells so.
 */
#include "engine/device/store_file.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/files.h"
#include "engine/time/time.h"

namespace {

constexpr const char* kTypes[] = {"int", "float", "text"};
constexpr const char* kFile = "player.db";
constexpr const char* kSpare = "player.db.spare";
constexpr const char* kDamaged = "player.db.damaged-";
constexpr const char* kFreshSpare = "player.db.spare-new";
constexpr double kSpareAge = 180;   // seconds of play that a damaged file costs at most

bool IsLost() {   // asked before the file is open: whoever closes a second handle drops the lock of the first
  // A new player has no spare, so a missing player.db is a loss only when a spare exists.
  return Files::Exists(kSpare) && Files::Read(kFile).value_or("").empty();
}

}   // namespace

StoreFile::StoreFile() {
  try {
    if (IsLost())
      StartAnew("it is empty");
    else if (Open(); !IsSound())
      StartAnew("its check failed");
  } catch (const SQLite::Exception& e) {
    // The low byte is SQLite's primary code: an extended 267 becomes 11, SQLITE_CORRUPT.
    const int code = e.getErrorCode() & 0xff;
    if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB) {
      StartAnew(e.what());
    } else {
      Log::Error("the player's data can't be reached: " + std::string(e.what()));
      db = nullptr;
      // Drops rows read before the failure, so that a part isn't taken for the whole.
      state = {};
    }
  }
  if (!db) return;
  // Finishes files left from the last run, then stores what StartAnew took over. The spare comes
  // last, so that it holds both.
  WriteFiles();
  Commit();
  KeepSpare();
  // The spare is also the test whether the disk takes anything: still old with entries present
  // means that it couldn't be written.
  if (!isSpareOld || state.entries.empty()) return;
  Log::Error("the player's data can be read, and nothing can be stored: is the disk full?");
  db = nullptr;
  state = {};
}

StoreFile::~StoreFile() { Commit(); }
void StoreFile::Kill() { db = nullptr; }

void StoreFile::Open() {
  // Waits up to 2000 ms for another process's lock. EXCLUSIVE then holds the lock until db is
  // closed.
  db = std::make_unique<SQLite::Database>(::Files::Folder() + "/" + kFile, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE, 2000);
  db->exec(
      "PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
      "CREATE TABLE IF NOT EXISTS prefs(key TEXT PRIMARY KEY, type TEXT, value);"
      "CREATE TABLE IF NOT EXISTS files(name TEXT PRIMARY KEY, bytes BLOB)");

  SQLite::Statement rows(*db, "SELECT key, type, value FROM prefs");
  while (rows.executeStep()) {
    const std::string key = rows.getColumn(0), type = rows.getColumn(1);
    const SQLite::Column value = rows.getColumn(2);
    if (type == kTypes[0])
      state.entries[key] = value.getInt();
    else if (type == kTypes[1])
      state.entries[key] = static_cast<float>(value.getDouble());
    else if (type == kTypes[2])
      state.entries[key] = value.getString();
  }
  // Rows still here were committed but not yet written out as files; NULL stands for a deletion.
  SQLite::Statement files(*db, "SELECT name, bytes FROM files");
  while (files.executeStep()) noted[files.getColumn(0)] = files.isColumnNull(1) ? std::nullopt : std::optional(files.getColumn(1).getString());
}

bool StoreFile::IsSound() {
  SQLite::Statement check(*db, "PRAGMA quick_check(1)");
  return check.tryExecuteStep() == SQLITE_ROW && check.getColumn(0).getString() == "ok";
}

// Keeps the damaged file for whoever may mend it, and goes on from the spare with all that could still be read.
void StoreFile::StartAnew(const std::string& why) {
  // Closed first, so that no handle is on the files while they are renamed. The -wal and -shm
  // files go along, or the new player.db would meet the old one's log.
  db = nullptr;
  const std::string aside = kDamaged + Time::UtcNow().ToText("yyyyMMdd-HHmmssfff");
  for (const char* ending : {"", "-wal", "-shm"})
    if (::Files::Exists(std::string(kFile) + ending)) ::Files::Rename(std::string(kFile) + ending, aside + ending);

  // What Open read before it failed is put aside, because the Open below fills the state from the
  // spare.
  const auto saved = std::exchange(state.entries, {});
  const auto spare = ::Files::Read(kSpare);
  const auto opens = [this] {
    try {
      return Open(), IsSound();
    } catch (const SQLite::Exception&) {
      return false;
    }
  };
  // Without a usable spare, whatever came from it is dropped and an empty database is created
  // instead.
  if (!spare || !::Files::Write(kFile, *spare) || !opens()) {
    db = nullptr;
    state.entries.clear();
    if (::Files::Exists(kFile)) ::Files::Delete(kFile);
    if (!opens()) {
      db = nullptr;
      return Log::Error("the player's data can't be stored at all: " + why);
    }
  }
  // Entries read from the damaged file win over the spare's: 12 there and 10 in the spare gives
  // 12. They are marked because the new file doesn't have them yet; the constructor's Commit
  // stores them.
  for (const auto& [key, entry] : saved) state.entries[key] = entry, state.changed.insert(key);
  Log::Error("player.db was damaged (" + why + "): it is kept as " + aside + ", and " + std::to_string(state.entries.size()) +
             " entries were taken over");
}

void StoreFile::KeepSpare() {
  if (!db || !isSpareOld || state.entries.empty()) return;
  sparedAt = Time::Real();   // also when it fails: it isn't tried at every frame
  // VACUUM INTO refuses a target that already has content, such as one left by an interrupted
  // copy.
  if (::Files::Exists(kFreshSpare)) ::Files::Delete(kFreshSpare);
  try {
    // Copied under another name and renamed when complete, so the old spare stays until there is a
    // whole new one.
    SQLite::Statement copy(*db, "VACUUM INTO ?");
    copy.bind(1, ::Files::Folder() + "/" + kFreshSpare);
    copy.exec();
    const auto isKept = [] { return ::Files::Rename(kFreshSpare, kSpare); };
    isSpareOld = !isKept() && !(::Files::Delete(kSpare) && isKept());   // what can't be replaced goes first
    if (!isSpareOld) return;
  } catch (const SQLite::Exception&) {
  }
  Log::Warning("no spare of player.db could be made");
}

bool StoreFile::Commit() {
  if (!db) return false;
  if (state.changed.empty() && state.files.empty() && !state.wiped) return true;
  try {
    // IMMEDIATE takes the write lock at the start instead of at the first write. If anything
    // throws before commit, the destructor rolls back.
    SQLite::Transaction all(*db, SQLite::TransactionBehavior::IMMEDIATE);
    Write();
    all.commit();
  } catch (const SQLite::Exception& e) {   // the changes stay marked, and the next commit tries again
    // Logged once per StoreFile, or a full disk would fill the log frame by frame.
    if (!std::exchange(reported, true)) Log::Error("the player's data can't be stored: " + std::string(e.what()));
    return false;
  }
  // Only after the commit: until then the old copies are the only other record. Resetting sparedAt
  // lets the age check below pass at once.
  if (std::exchange(state.wiped, false)) {   // whoever wants to be forgotten is
    for (const auto& file : ::Files::List(""))
      if (file.name == kSpare || file.name.starts_with(kDamaged)) ::Files::Delete(file.name);
    sparedAt = -1e9;
  }
  state.changed.clear();
  // The contents now stand in the database as well, so they move from waiting to noted; a newer
  // version replaces an older one.
  for (auto& [name, bytes] : std::exchange(state.files, {})) noted[name] = std::move(bytes);
  WriteFiles();
  isSpareOld = true;
  // Commits within 180 seconds of the last attempt only leave the spare marked as old.
  if (Time::Real() - sparedAt > kSpareAge) KeepSpare();
  return true;   // also when a file has to wait: what belongs in it is safe here
}

// In WAL mode with synchronous NORMAL a commit can be lost with the power; the checkpoint syncs
// it. Commit is false without db, which keeps the second half from using a null pointer.
bool StoreFile::Save() { return Commit() && db->tryExec("PRAGMA wal_checkpoint(PASSIVE)") == SQLITE_OK; }

void StoreFile::Write() {
  // Goes first, so that entries set after the wipe are inserted again.
  if (state.wiped) db->exec("DELETE FROM prefs");
  SQLite::Statement put(*db, "INSERT INTO prefs VALUES(?, ?, ?) ON CONFLICT(key) DO UPDATE SET type = excluded.type, value = excluded.value"),
      remove(*db, "DELETE FROM prefs WHERE key = ?"),
      note(*db, "INSERT INTO files VALUES(?, ?) ON CONFLICT(name) DO UPDATE SET bytes = excluded.bytes");
  const auto run = [](SQLite::Statement& statement) {
    statement.exec();
    // A statement must be reset before it can be bound anew in the next round.
    statement.reset();
  };
  for (const std::string& key : state.changed) {
    const auto entry = state.entries.find(key);
    SQLite::Statement& statement = entry == state.entries.end() ? remove : put;
    statement.bind(1, key);
    if (entry != state.entries.end()) {
      put.bind(2, kTypes[entry->second.index()]);
      std::visit([&](const auto& value) { put.bind(3, value); }, entry->second);
    }
    run(statement);
  }
  for (const auto& [name, bytes] : state.files) {
    note.bind(1, name);
    // Binding no value stores NULL, which Open reads back as a deletion.
    bytes ? note.bind(2, bytes->data(), static_cast<int>(bytes->size())) : note.bind(2);
    run(note);
  }
}

void StoreFile::WriteFiles() try {
  if (noted.empty()) return;
  SQLite::Statement forget(*db, "DELETE FROM files WHERE name = ?");
  for (auto file = noted.begin(); file != noted.end();) {
    // Steps on before the erase below, which invalidates only the erased element's iterator.
    const auto here = file++;
    const auto& [name, bytes] = *here;
    // The file comes first and its row goes after: an interruption in between only writes the same
    // file again. One that fails is skipped and keeps its row.
    if (bytes ? !::Files::Write(name, *bytes) : ::Files::Exists(name) && !::Files::Delete(name)) continue;
    forget.bind(1, name);
    forget.exec();
    forget.reset();
    noted.erase(here);
  }
} catch (const SQLite::Exception&) {   // the next commit tries again
}

std::optional<std::string> StoreFile::ReadFile(const std::string& name) const {
  // Newest first: not yet committed, then noted, then the disk. A deletion found on the way
  // answers none, even if the old file still exists.
  for (const Files* files : {&state.files, &noted})
    if (const auto found = files->find(name); found != files->end()) return found->second;
  return ::Files::Read(name);
}
