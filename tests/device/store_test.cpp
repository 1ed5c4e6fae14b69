/*
 * Checks the player's store, which keeps typed entries and whole files, serves reads at once and
 * brings changes to the disk with the frame or on Save. Many tests go round the store: they read a
 * copy of its database, overwrite the file with garbage, lock it from a second connection or limit
 * file sizes, and then look at what the store still returns. Restart stands between sessions, and
 * the next use of the store opens the file again. That is why damage is done after a restart and
 * before the first read.
 */
#include "engine/device/store.h"

#include <sqlite3.h>
#include <sys/resource.h>

#include <csignal>
#include <filesystem>

#include "engine/device/files.h"
#include "engine/scene/frame.h"
#include "tests/rig/rig.h"

class StoreTest : public Rig {
 public:
  static std::string Row(const std::string& key) {   // as it stands on the disk; the file itself is locked
    namespace fs = std::filesystem;
    const std::string copy = Files::Folder() + "/copy.db";
    // Committed rows may still be in the write-ahead log alone, so it is copied too. Older copies
    // are removed first, or a leftover log would be paired with the new database.
    for (const char* ending : {"", "-wal"}) {
      fs::remove(copy + ending);
      if (fs::exists(Files::Folder() + "/player.db" + ending))
        std::system(("cp '" + Files::Folder() + "/player.db" + ending + "' '" + copy + ending + "'").c_str());
    }
    sqlite3* db = nullptr;
    sqlite3_stmt* row = nullptr;
    std::string found = "none";
    sqlite3_open(copy.c_str(), &db);
    sqlite3_prepare_v2(db, "SELECT type || ' ' || value FROM prefs WHERE key = ?", -1, &row, nullptr);
    sqlite3_bind_text(row, 1, key.c_str(), -1, SQLITE_STATIC);
    // The text belongs to the statement, so it is copied into the string before finalize frees it.
    if (sqlite3_step(row) == SQLITE_ROW) found = reinterpret_cast<const char*>(sqlite3_column_text(row, 0));
    sqlite3_finalize(row);
    sqlite3_close(db);
    return found;
  }
  static bool HasDamaged() {
    const auto files = Files::List("");
    return std::any_of(files.begin(), files.end(), [](const auto& f) { return f.name.starts_with("player.db.damaged-"); });
  }
};

TEST_F(StoreTest, EntriesHaveOneTypeAndReachTheDiskWithTheFrame) {
  Store::SetInt("coin", 30);
  EXPECT_EQ(Store::GetInt("coin"), 30);
  // An entry of another type counts as missing, so the fallback is returned.
  EXPECT_EQ(Store::GetText("coin", "other"), "other");
  EXPECT_EQ(Row("coin"), "none");
  Frames();
  EXPECT_EQ(Row("coin"), "int 30");
  Store::SetText("coin", "many");
  Store::SetFloat("{\"a'; DROP TABLE prefs\":1}", 0.5f);
  Store::SetInt("Coin", 0);
  Restart();
  EXPECT_EQ(Store::GetText("coin"), "many");
  EXPECT_EQ(Store::GetFloat("{\"a'; DROP TABLE prefs\":1}"), 0.5f);
  EXPECT_TRUE(Store::Has("Coin"));
  EXPECT_FALSE(Store::Has("COIN"));
  // Deleting and setting within one frame must keep their order: just the later entry is left.
  Store::DeleteAll();
  Store::SetInt("new", 1);
  Restart();
  EXPECT_EQ(Store::Keys(), std::vector<std::string>{"new"});
}

TEST_F(StoreTest, ADamagedFileCostsAtMostTheLastSession) {
  // About 300 KB of text spreads over many pages of 4096 bytes, so losing the last 20 still leaves
  // an intact beginning that looks like a database.
  for (int i = 0; i < 3000; i++) Store::SetText("key" + std::to_string(i), std::string(100, 'x'));
  Store::SetInt("coin", 500);
  Restart();
  ASSERT_TRUE(Store::Has("coin"));   // this start leaves a spare
  Store::SetInt("late", 1);
  Restart();
  // Taken after the restart, so these are the bytes of a sound file from which the broken variants
  // are cut.
  const std::string sound = *Files::Read("player.db");
  const std::string garbage(4096, '?');
  const size_t page = 4096;
  const std::pair<const char*, std::string> kinds[] = {
      {"no database", "this is no database at all, but quite a long text that stands where one should be"},
      {"empty", ""},
      {"half of it", sound.substr(0, sound.size() / 2)},
      {"first page lost", garbage + sound.substr(page)},
      {"second page lost", sound.substr(0, page) + garbage + sound.substr(2 * page)},
      {"end lost", sound.substr(0, sound.size() - 20 * page) + std::string(20 * page, '?')},
      {"header lost", std::string(100, '\0') + sound.substr(100)},
  };
  for (const auto& [kind, bytes] : kinds) {
    Restart();
    // A log left beside the file could be replayed over the damage, and the case would test
    // nothing.
    for (const char* ending : {"-wal", "-shm"}) std::filesystem::remove(Files::Folder() + "/player.db" + ending);
    ASSERT_TRUE(Files::Write("player.db", bytes));
    EXPECT_EQ(Store::GetInt("coin"), 500) << kind;
    EXPECT_EQ(Store::GetText("key2999").size(), 100u) << kind;
    ExpectLogged("player.db was damaged");
    EXPECT_TRUE(HasDamaged()) << kind;
    Store::SetInt("after", 1);
    Restart();
    EXPECT_EQ(Store::GetInt("after"), 1) << kind;
  }
}

TEST_F(StoreTest, ADamagedFileCostsNoMoreThanMinutesOfTheFirstSession) {
  const auto damage = [] {
    Store::Kill();
    Store::Close();
    for (const char* ending : {"-wal", "-shm"}) std::filesystem::remove(Files::Folder() + "/player.db" + ending);
    ASSERT_TRUE(Files::Write("player.db", std::string(4096, '?')));
  };
  Store::SetInt("coin", 500);
  Frames();
  damage();
  EXPECT_EQ(Store::GetInt("coin"), 500) << "the first commit leaves a spare";
  Store::SetInt("coin", 600);
  Frame::Pause();
  Frame::Resume();
  damage();
  EXPECT_EQ(Store::GetInt("coin"), 600) << "so does leaving the app";
  Store::SetInt("coin", 700);
  // 200 seconds are more than three minutes, so by the commit of "late" a spare with 700 in it
  // must exist.
  Run(200);
  Store::SetInt("late", 1);
  Frames();
  damage();
  EXPECT_EQ(Store::GetInt("coin"), 700) << "and every third minute";
  for (int i = 0; i < 3; i++) ExpectLogged("player.db was damaged");
}

TEST_F(StoreTest, AFileThatCantBeReachedIsLeftAlone) {
  Store::SetInt("coin", 500);
  Restart();
  sqlite3* other = nullptr;
  sqlite3_open((Files::Folder() + "/player.db").c_str(), &other);
  // The lock is taken before the store is used again. A locked file must be told apart from a
  // damaged one: it is neither replaced nor set aside.
  sqlite3_exec(other, "PRAGMA locking_mode = EXCLUSIVE; BEGIN EXCLUSIVE; SELECT * FROM prefs", nullptr, nullptr, nullptr);
  EXPECT_FALSE(Store::IsReachable());
  ExpectLogged("the player's data can't be reached");
  Store::SetInt("coin", 1);
  EXPECT_FALSE(Store::Save());

  Scene::Load(3);   // what the game begins with then
  Frames(2);
  Tap("Unreachable/Panel/TryAgain");
  ExpectLogged("the player's data can't be reached");
  EXPECT_TRUE(Scene::TryFind("Unreachable"));
  sqlite3_close(other);
  Tap("Unreachable/Panel/TryAgain");
  Frames();
  EXPECT_FALSE(Scene::TryFind("Unreachable"));
  EXPECT_TRUE(Store::IsReachable());
  // The 1 set while the file was out of reach is gone, and what the disk held counts.
  EXPECT_EQ(Store::GetInt("coin"), 500);
  EXPECT_FALSE(HasDamaged());
}

TEST_F(StoreTest, WhoStartsWithAFullDiskDoesNotPlayForNothing) {
  Store::SetInt("coin", 500);
  Restart();
  rlimit usual{};
  getrlimit(RLIMIT_FSIZE, &usual);
  const rlimit full{.rlim_cur = 0, .rlim_max = usual.rlim_max};
  // Writing past the limit raises SIGXFSZ, which ends the process by default. Ignored, it leaves a
  // plain write error for the store to handle.
  std::signal(SIGXFSZ, SIG_IGN);
  setrlimit(RLIMIT_FSIZE, &full);
  const bool isReachable = Store::IsReachable();
  // Just the soft limit was lowered, so it can be raised again. That happens before the first
  // check, so that reports can be written.
  setrlimit(RLIMIT_FSIZE, &usual);
  EXPECT_FALSE(isReachable);
  ExpectLogged("is the disk full?");
  Store::Close();
  EXPECT_EQ(Store::GetInt("coin"), 500);
}

TEST_F(StoreTest, WhatBelongsTogetherCountsWholeOrNotAtAll) {
  Store::SetInt("coin", 10);
  Store::WriteFile("records", "old");
  ASSERT_TRUE(Store::Save());
  // The exception passes through to the caller after entries and files are back at their earlier
  // state, including the key that did not exist before.
  EXPECT_THROW(Store::Together([] {
                 Store::SetInt("coin", 60);
                 Store::SetInt("new", 1);
                 Store::WriteFile("records", "taken");
                 EXPECT_FALSE(Store::Save()) << "half of it must not reach the disk";
                 throw std::runtime_error("the second reward");
               }),
               std::runtime_error);
  EXPECT_EQ(Store::GetInt("coin"), 10);
  EXPECT_FALSE(Store::Has("new"));
  EXPECT_EQ(Store::ReadFile("records"), "old");
  Store::Together([] { Store::SetInt("coin", 60); });
  Restart();
  EXPECT_EQ(Store::GetInt("coin"), 60);
}

TEST_F(StoreTest, FilesAndEntriesOfAFrameComeTogether) {
  Store::SetInt("coin", 10);
  Store::WriteFile("records", "taken");
  EXPECT_EQ(Store::ReadFile("records"), "taken");
  EXPECT_FALSE(Files::Exists("records"));
  // A directory of the same name blocks the file, yet Save succeeds because the content is already
  // kept durably; it is still readable and survives the restart.
  ASSERT_TRUE(std::filesystem::create_directory(Files::Folder() + "/records"));   // the file can't be written
  EXPECT_TRUE(Store::Save()) << "nothing can be lost any more";
  EXPECT_EQ(Row("coin"), "int 10");
  EXPECT_EQ(Store::ReadFile("records"), "taken");
  Restart();
  std::filesystem::remove(Files::Folder() + "/records");
  EXPECT_EQ(Store::GetInt("coin"), 10);   // the next start finishes what was cut short
  EXPECT_EQ(Files::Read("records"), "taken");
  Store::DeleteFile("records");
  EXPECT_TRUE(Store::Save());
  EXPECT_FALSE(Files::Exists("records"));
}

TEST_F(StoreTest, FilesStayInTheirFolder) {
  EXPECT_TRUE(Files::Write("events/a.json", "{}"));
  EXPECT_EQ(Files::Read("events/a.json"), "{}");
  EXPECT_TRUE(Files::Rename("events/a.json", "events/_a.json"));
  EXPECT_FALSE(Files::Exists("events/a.json"));
  EXPECT_EQ(Files::List("events").size(), 1u);
  // Names are relative to the folder: climbing out, even by way of a subfolder, absolute paths and
  // the empty name are refused.
  for (const char* name : {"../x", "/tmp/x", "a/../../x", ""}) {
    EXPECT_FALSE(Files::Write(name, "x")) << name;
    ExpectLogged("refused");
  }
}
