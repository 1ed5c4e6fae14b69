#include "engine/device/store_file.h"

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

struct Statement {
  sqlite3_stmt* handle = nullptr;
  Statement(sqlite3* db, const std::string& sql) { sqlite3_prepare_v2(db, sql.c_str(), -1, &handle, nullptr); }
  Statement(const Statement&) = delete;
  ~Statement() { sqlite3_finalize(handle); }
  void Bind(int at, const std::string& text) { sqlite3_bind_text(handle, at, text.data(), int(text.size()), SQLITE_TRANSIENT); }
  void BindBytes(int at, const std::string& bytes) { sqlite3_bind_blob(handle, at, bytes.data(), int(bytes.size()), SQLITE_TRANSIENT); }
  void BindNull(int at) { sqlite3_bind_null(handle, at); }
  bool IsNull(int column) const { return sqlite3_column_type(handle, column) == SQLITE_NULL; }
  bool HasRow() { return sqlite3_step(handle) == SQLITE_ROW; }
  std::string Text(int column) const {
    const auto* text = static_cast<const char*>(sqlite3_column_blob(handle, column));
    return text ? std::string(text, size_t(sqlite3_column_bytes(handle, column))) : std::string();
  }
  bool Done() {   // and ready for the next
    const bool done = sqlite3_step(handle) == SQLITE_DONE;
    sqlite3_reset(handle);
    return done;
  }
};

bool IsLost() {   // asked before the file is open: whoever closes a second handle drops the lock of the first
  return Files::Exists(kSpare) && Files::Read(kFile).value_or("").empty();
}

}   // namespace

StoreFile::StoreFile() {
  if (IsLost()) {
    StartAnew("it is empty");
  } else if (Open()) {
    if (!IsSound()) StartAnew("its check failed");
  } else if (code == SQLITE_CORRUPT || code == SQLITE_NOTADB) {
    StartAnew(std::string(why));
  } else {
    Log::Error("the player's data can't be reached: " + why);
    Shut();
    state = {};
  }
  if (!db) return;
  WriteFiles();
  Commit();
  KeepSpare();
}

StoreFile::~StoreFile() {
  Commit();
  Shut();
}

void StoreFile::Shut() {
  sqlite3_close(db);
  db = nullptr;
}

bool StoreFile::Run(const char* sql) { return sqlite3_exec(db, sql, nullptr, nullptr, nullptr) == SQLITE_OK || Fail(); }

bool StoreFile::Fail() {
  code = sqlite3_errcode(db) & 0xff;
  why = sqlite3_errmsg(db);
  return false;
}

bool StoreFile::Open() {
  const std::string path = ::Files::Folder() + "/" + kFile;
  if (sqlite3_open_v2(path.c_str(), &db, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr) != SQLITE_OK) return Fail();
  sqlite3_busy_timeout(db, 2000);
  return Run("PRAGMA locking_mode = EXCLUSIVE") && Run("PRAGMA journal_mode = WAL") && Run("PRAGMA synchronous = NORMAL") &&
         Run("CREATE TABLE IF NOT EXISTS prefs(key TEXT PRIMARY KEY, type TEXT, value)") &&
         Run("CREATE TABLE IF NOT EXISTS files(name TEXT PRIMARY KEY, bytes BLOB)") && ReadAll();
}

bool StoreFile::ReadAll() {
  Statement files(db, "SELECT name, bytes FROM files");
  while (files.HasRow()) noted[files.Text(0)] = files.IsNull(1) ? std::nullopt : std::optional(files.Text(1));

  Statement rows(db, "SELECT key, type, value FROM prefs");
  int step = SQLITE_ERROR;
  while (rows.handle && (step = sqlite3_step(rows.handle)) == SQLITE_ROW) {
    const std::string key = rows.Text(0), type = rows.Text(1);
    if (type == kTypes[0])
      state.entries[key] = sqlite3_column_int(rows.handle, 2);
    else if (type == kTypes[1])
      state.entries[key] = static_cast<float>(sqlite3_column_double(rows.handle, 2));
    else if (type == kTypes[2])
      state.entries[key] = rows.Text(2);
  }
  return step == SQLITE_DONE || Fail();
}

bool StoreFile::IsSound() {
  Statement check(db, "PRAGMA quick_check(1)");
  return check.HasRow() && check.Text(0) == "ok";
}

// Keeps the damaged file for whoever may mend it, and goes on from the spare with all that could still be read.
void StoreFile::StartAnew(const std::string& why) {
  Shut();
  const std::string aside = kDamaged + Time::UtcNow().ToText("yyyyMMdd-HHmmssfff");
  for (const char* ending : {"", "-wal", "-shm"})
    if (::Files::Exists(std::string(kFile) + ending)) ::Files::Rename(std::string(kFile) + ending, aside + ending);

  const auto saved = std::exchange(state.entries, {});
  const auto spare = ::Files::Read(kSpare);
  if (!spare || !::Files::Write(kFile, *spare) || !Open() || !IsSound()) {
    Shut();
    state.entries.clear();
    if (::Files::Exists(kFile)) ::Files::Delete(kFile);
    if (!Open()) {
      Log::Error("the player's data can't be stored at all: " + why);
      return Shut();
    }
  }
  for (const auto& [key, entry] : saved) state.entries[key] = entry, state.changed.insert(key);
  Log::Error("player.db was damaged (" + why + "): it is kept as " + aside + ", and " + std::to_string(state.entries.size()) +
             " entries were taken over");
}

void StoreFile::KeepSpare() {
  if (state.entries.empty()) return;
  if (::Files::Exists(kFreshSpare)) ::Files::Delete(kFreshSpare);
  Statement copy(db, "VACUUM INTO ?");
  copy.Bind(1, ::Files::Folder() + "/" + kFreshSpare);
  if (!copy.Done() || !::Files::Rename(kFreshSpare, kSpare)) Log::Warning("no spare of player.db could be made");
}

bool StoreFile::Commit() {
  if (!db) return false;
  if (state.changed.empty() && state.files.empty() && !state.wiped) return true;
  if (!Run("BEGIN IMMEDIATE") || !Write() || !Run("COMMIT")) {   // the changes stay marked, and the next commit tries again
    const std::string cause = why;
    sqlite3_exec(db, "ROLLBACK", nullptr, nullptr, nullptr);
    if (!std::exchange(reported, true)) Log::Error("the player's data can't be stored: " + cause);
    return false;
  }
  if (std::exchange(state.wiped, false))   // whoever wants to be forgotten is
    for (const auto& file : ::Files::List(""))
      if (file.name == kSpare || file.name.starts_with(kDamaged)) ::Files::Delete(file.name);
  state.changed.clear();
  for (auto& [name, bytes] : std::exchange(state.files, {})) noted[name] = std::move(bytes);
  WriteFiles();
  return true;   // also when a file has to wait: what belongs in it is safe here
}

bool StoreFile::Save() { return Commit() && Run("PRAGMA wal_checkpoint(PASSIVE)"); }

bool StoreFile::Write() {
  if (state.wiped && !Run("DELETE FROM prefs")) return false;
  Statement put(db,
                "INSERT INTO prefs(key, type, value) VALUES(?, ?, ?) ON CONFLICT(key) DO UPDATE SET type = excluded.type, value = excluded.value");
  Statement remove(db, "DELETE FROM prefs WHERE key = ?");
  for (const std::string& key : state.changed) {
    const auto entry = state.entries.find(key);
    Statement& s = entry == state.entries.end() ? remove : put;
    s.Bind(1, key);
    if (entry != state.entries.end()) {
      s.Bind(2, kTypes[entry->second.index()]);
      if (const int* i = std::get_if<int>(&entry->second))
        sqlite3_bind_int(s.handle, 3, *i);
      else if (const float* f = std::get_if<float>(&entry->second))
        sqlite3_bind_double(s.handle, 3, double(*f));
      else
        s.Bind(3, std::get<std::string>(entry->second));
    }
    if (!s.Done()) return Fail();
  }
  Statement note(db, "INSERT INTO files(name, bytes) VALUES(?, ?) ON CONFLICT(name) DO UPDATE SET bytes = excluded.bytes");
  for (const auto& [name, bytes] : state.files) {
    note.Bind(1, name);
    bytes ? note.BindBytes(2, *bytes) : note.BindNull(2);
    if (!note.Done()) return Fail();
  }
  return true;
}

void StoreFile::WriteFiles() {
  for (auto file = noted.begin(); file != noted.end();) {
    const auto& [name, bytes] = *file;
    const bool written = bytes ? ::Files::Write(name, *bytes) : !::Files::Exists(name) || ::Files::Delete(name);
    Statement forget(db, "DELETE FROM files WHERE name = ?");
    forget.Bind(1, name);
    if (written && forget.Done())
      file = noted.erase(file);
    else
      ++file;
  }
}

std::optional<std::string> StoreFile::ReadFile(const std::string& name) const {
  for (const Files* files : {&state.files, &noted})
    if (const auto found = files->find(name); found != files->end()) return found->second;
  return ::Files::Read(name);
}
