#pragma once

#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <unordered_map>
#include <variant>

namespace SQLite {
class Database;
}

// player.db, with everything in it at hand. store.h tells what it promises.
class StoreFile {
 public:
  using Entry = std::variant<int, float, std::string>;
  using Files = std::map<std::string, std::optional<std::string>>;   // by name; none: it is to be deleted

  StoreFile();
  ~StoreFile();
  StoreFile(const StoreFile&) = delete;
  bool IsOpen() const { return db != nullptr; }
  bool Commit();      // whether nothing is left to store
  bool Save();        // the same, and it outlives a dead battery
  void Kill();        // nothing is stored any more
  void KeepSpare();   // what a damaged player.db is replaced by
  std::optional<std::string> ReadFile(const std::string& name) const;

  struct State {
    std::unordered_map<std::string, Entry> entries;
    std::set<std::string> changed;   // since the last commit
    Files files;                     // written since then
    bool wiped = false;
  } state;

 private:
  void Open();      // throws,
  bool IsSound();   // so does this,
  void Write();     // and this
  void WriteFiles();
  void StartAnew(const std::string& why);

  std::unique_ptr<SQLite::Database> db;
  Files noted;   // stand in player.db, not yet in files of their own
  bool reported = false;
  bool isSpareOld = true;
  double sparedAt = -1e9;   // seconds since start
};
