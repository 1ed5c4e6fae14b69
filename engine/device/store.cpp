#include "engine/device/store.h"

#include <sqlite3.h>

#include <set>
#include <unordered_map>
#include <variant>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/files.h"
#include "engine/scene/frame.h"
#include "engine/time/time.h"

namespace {

using Entry = std::variant<int, float, std::string>;
constexpr const char* kTypes[] = {"int", "float", "text"};
constexpr const char* kFile = "player.db";

struct Statement {
  sqlite3_stmt* handle = nullptr;
  Statement(sqlite3* db, const char* sql) { sqlite3_prepare_v2(db, sql, -1, &handle, nullptr); }
  Statement(const Statement&) = delete;
  ~Statement() { sqlite3_finalize(handle); }
  void Bind(int at, const std::string& text) { sqlite3_bind_text(handle, at, text.data(), int(text.size()), SQLITE_TRANSIENT); }
  std::string Text(int column) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(handle, column));
    return text ? std::string(text, size_t(sqlite3_column_bytes(handle, column))) : std::string();
  }
};

class Database {
 public:
  Database() {
    if (!Open() || !IsSound()) SetAside();
  }
  ~Database() {
    Commit();
    sqlite3_close(db);
  }

  std::unordered_map<std::string, Entry> entries;
  std::set<std::string> changed;   // since the last commit
  bool wiped = false;

  void Commit() {
    if (!db || (changed.empty() && !wiped)) return;
    bool good = Run("BEGIN IMMEDIATE") && (!wiped || Run("DELETE FROM prefs"));
    {
      Statement put(
          db, "INSERT INTO prefs(key, type, value) VALUES(?, ?, ?) ON CONFLICT(key) DO UPDATE SET type = excluded.type, value = excluded.value");
      Statement remove(db, "DELETE FROM prefs WHERE key = ?");
      for (const std::string& key : changed) {
        const auto entry = entries.find(key);
        Statement& s = entry == entries.end() ? remove : put;
        s.Bind(1, key);
        if (entry != entries.end()) {
          s.Bind(2, kTypes[entry->second.index()]);
          if (const int* i = std::get_if<int>(&entry->second))
            sqlite3_bind_int(s.handle, 3, *i);
          else if (const float* f = std::get_if<float>(&entry->second))
            sqlite3_bind_double(s.handle, 3, double(*f));
          else
            s.Bind(3, std::get<std::string>(entry->second));
        }
        good = good && sqlite3_step(s.handle) == SQLITE_DONE;
        sqlite3_reset(s.handle);
      }
    }
    if (good && Run("COMMIT")) {
      changed.clear();
      wiped = false;
    } else {   // the changes stay marked, and the next commit tries again
      const std::string why = sqlite3_errmsg(db);
      Run("ROLLBACK");
      if (!std::exchange(reported, true)) Log::Error("the player's data can't be stored: " + why);
    }
  }

 private:
  bool Run(const char* sql) { return sqlite3_exec(db, sql, nullptr, nullptr, nullptr) == SQLITE_OK; }

  bool Open() {
    const std::string path = Files::Folder() + "/" + kFile;
    if (sqlite3_open_v2(path.c_str(), &db, SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE, nullptr) != SQLITE_OK) return false;
    sqlite3_busy_timeout(db, 2000);
    return Run("PRAGMA journal_mode = WAL") && Run("PRAGMA synchronous = NORMAL") &&
           Run("CREATE TABLE IF NOT EXISTS prefs(key TEXT PRIMARY KEY, type TEXT, value)") && ReadAll();
  }

  bool ReadAll() {
    Statement rows(db, "SELECT key, type, value FROM prefs");
    int step = SQLITE_ERROR;
    while (rows.handle && (step = sqlite3_step(rows.handle)) == SQLITE_ROW) {
      const std::string key = rows.Text(0), type = rows.Text(1);
      if (type == kTypes[0])
        entries[key] = sqlite3_column_int(rows.handle, 2);
      else if (type == kTypes[1])
        entries[key] = static_cast<float>(sqlite3_column_double(rows.handle, 2));
      else if (type == kTypes[2])
        entries[key] = rows.Text(2);
    }
    return step == SQLITE_DONE;
  }

  bool IsSound() {
    Statement check(db, "PRAGMA quick_check(1)");
    return check.handle && sqlite3_step(check.handle) == SQLITE_ROW && check.Text(0) == "ok";
  }

  // Keeps the damaged file for whoever may mend it, and starts a new one with all that could still be read.
  void SetAside() {
    const std::string why = db ? sqlite3_errmsg(db) : "it can't be opened";
    sqlite3_close(db);
    db = nullptr;
    const std::string aside = std::string(kFile) + ".damaged-" + Time::UtcNow().ToText("yyyyMMdd-HHmmssfff");
    if (Files::Exists(kFile)) Files::Rename(kFile, aside);
    for (const char* ending : {"-wal", "-shm"})
      if (Files::Exists(std::string(kFile) + ending)) Files::Rename(std::string(kFile) + ending, aside + ending);
    const auto saved = entries;
    if (!Open()) {
      Log::Error("the player's data can't be stored at all: " + why);
      sqlite3_close(db);
      db = nullptr;
    }
    entries = saved;
    for (const auto& [key, entry] : entries) changed.insert(key);
    Log::Error("player.db was damaged (" + why + "): it is kept as " + aside + ", and " + std::to_string(entries.size()) +
               " entries were taken over");
    Commit();
  }

  sqlite3* db = nullptr;
  bool reported = false;
};

std::unique_ptr<Database> open;

Database& Data() {
  if (!open) open = std::make_unique<Database>();
  return *open;
}

using Before = std::vector<std::pair<std::string, std::optional<Entry>>>;
Before* before = nullptr;   // what Together takes back

void Remember(const std::string& key) {
  if (!before) return;
  const auto entry = Data().entries.find(key);
  before->emplace_back(key, entry == Data().entries.end() ? std::nullopt : std::optional(entry->second));
}

template <class T>
T Get(const std::string& key, T otherwise) {
  const auto found = Data().entries.find(key);
  if (found == Data().entries.end()) return otherwise;
  const T* value = std::get_if<T>(&found->second);
  return value ? *value : otherwise;
}

void Set(const std::string& key, Entry value) {
  Remember(key);
  const auto [entry, isNew] = Data().entries.try_emplace(key, value);
  if (!isNew && entry->second == value) return;
  entry->second = std::move(value);
  Data().changed.insert(key);
}

const bool commits = (Frame::Add(Frame::Stage::Commit,
                                 [] {
                                   if (open) open->Commit();
                                 }),
                      true);

}   // namespace

int Store::GetInt(const std::string& key, int otherwise) { return Get(key, otherwise); }
float Store::GetFloat(const std::string& key, float otherwise) { return Get(key, otherwise); }
std::string Store::GetText(const std::string& key, std::string otherwise) { return Get(key, std::move(otherwise)); }
void Store::SetInt(const std::string& key, int value) { Set(key, value); }
void Store::SetFloat(const std::string& key, float value) { Set(key, value); }
void Store::SetText(const std::string& key, std::string value) { Set(key, std::move(value)); }
bool Store::Has(const std::string& key) { return Data().entries.contains(key); }
void Store::Delete(const std::string& key) {
  Remember(key);
  if (Data().entries.erase(key)) Data().changed.insert(key);
}
void Store::DeleteAll() {
  Data().entries.clear();
  Data().changed.clear();
  Data().wiped = true;
}
bool Store::Save() {
  Data().Commit();
  return Data().changed.empty();
}

void Store::Together(const std::function<void()>& work) {
  Before mine;
  Before* const outer = std::exchange(before, &mine);
  try {
    work();
  } catch (...) {
    before = outer;
    for (auto entry = mine.rbegin(); entry != mine.rend(); ++entry) {
      if (entry->second)
        Data().entries[entry->first] = *entry->second;
      else
        Data().entries.erase(entry->first);
      Data().changed.insert(entry->first);
    }
    throw;
  }
  before = outer;
  if (outer) outer->insert(outer->end(), mine.begin(), mine.end());
}

std::vector<std::string> Store::Keys() {
  std::vector<std::string> keys;
  for (const auto& [key, entry] : Data().entries) keys.push_back(key);
  std::sort(keys.begin(), keys.end());
  return keys;
}

std::string Store::TypeOf(const std::string& key) {
  const auto found = Data().entries.find(key);
  return found == Data().entries.end() ? "" : kTypes[found->second.index()];
}

void Store::Close() { open = nullptr; }
