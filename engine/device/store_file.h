#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <unordered_map>
#include <variant>

struct sqlite3;

// player.db, with everything in it at hand. store.h tells what it promises.
class StoreFile {
 public:
  using Entry = std::variant<int, float, std::string>;
  using Files = std::map<std::string, std::optional<std::string>>;   // by name; none: it is to be deleted

  StoreFile();
  ~StoreFile();
  StoreFile(const StoreFile&) = delete;
  bool IsOpen() const { return db; }
  bool Commit();   // whether nothing is left to store
  bool Save();     // the same, and it outlives a dead battery
  void Kill() { Shut(); }   // nothing is stored any more
  std::optional<std::string> ReadFile(const std::string& name) const;

  struct State {
    std::unordered_map<std::string, Entry> entries;
    std::set<std::string> changed;   // since the last commit
    Files files;                     // written since then
    bool wiped = false;
  } state;

 private:
  bool Run(const char* sql);
  bool Fail();   // notes why
  bool Open();
  void Shut();
  bool ReadAll();
  bool IsSound();
  void StartAnew(const std::string& why);
  void KeepSpare();
  bool Write();
  void WriteFiles();

  sqlite3* db = nullptr;
  int code = 0;      // of the last failure,
  std::string why;   // and its text
  Files noted;       // stand in player.db, not yet in files of their own
  bool reported = false;
};
