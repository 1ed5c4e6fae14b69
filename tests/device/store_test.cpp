#include "engine/device/store.h"

#include <sqlite3.h>

#include <filesystem>

#include "engine/device/files.h"
#include "tests/rig/rig.h"

class StoreTest : public Rig {
 public:
  static std::string Row(const std::string& key) {   // as anyone would see it with sqlite3
    sqlite3* db = nullptr;
    sqlite3_stmt* row = nullptr;
    std::string found = "none";
    sqlite3_open((Files::Folder() + "/player.db").c_str(), &db);
    sqlite3_prepare_v2(db, "SELECT type || ' ' || value FROM prefs WHERE key = ?", -1, &row, nullptr);
    sqlite3_bind_text(row, 1, key.c_str(), -1, SQLITE_STATIC);
    if (sqlite3_step(row) == SQLITE_ROW) found = reinterpret_cast<const char*>(sqlite3_column_text(row, 0));
    sqlite3_finalize(row);
    sqlite3_close(db);
    return found;
  }
};

TEST_F(StoreTest, EntriesHaveOneTypeAndReachTheDiskWithTheFrame) {
  Store::SetInt("coin", 30);
  EXPECT_EQ(Store::GetInt("coin"), 30);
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
  Store::DeleteAll();
  Store::SetInt("new", 1);
  Restart();
  EXPECT_EQ(Store::Keys(), std::vector<std::string>{"new"});
}

TEST_F(StoreTest, ADamagedFileIsKeptAndReadAsFarAsItGoes) {
  for (int i = 0; i < 3000; i++) Store::SetText("key" + std::to_string(i), std::string(100, 'x'));
  Restart();
  const std::string path = Files::Folder() + "/player.db";
  std::string bytes = *Files::Read("player.db");
  const size_t page = 4096;
  for (size_t at = bytes.size() - 20 * page; at < bytes.size(); at++) bytes[at] = '?';
  ASSERT_TRUE(Files::Write("player.db", bytes));
  EXPECT_GT(Store::Keys().size(), 100u);
  ExpectLogged("player.db was damaged");
  const auto files = Files::List("");
  EXPECT_TRUE(std::any_of(files.begin(), files.end(), [](const auto& f) { return f.name.starts_with("player.db.damaged-"); }));
  Store::SetInt("after", 1);
  Restart();
  EXPECT_EQ(Store::GetInt("after"), 1);

  Restart();
  for (const char* ending : {"-wal", "-shm"}) std::filesystem::remove(path + ending);
  ASSERT_TRUE(Files::Write("player.db", "this is no database at all, but quite a long text that stands where one should be"));
  EXPECT_EQ(Store::GetInt("after"), 0);
  ExpectLogged("player.db was damaged");
}

TEST_F(StoreTest, FilesStayInTheirFolder) {
  EXPECT_TRUE(Files::Write("events/a.json", "{}"));
  EXPECT_EQ(Files::Read("events/a.json"), "{}");
  EXPECT_TRUE(Files::Rename("events/a.json", "events/_a.json"));
  EXPECT_FALSE(Files::Exists("events/a.json"));
  EXPECT_EQ(Files::List("events").size(), 1u);
  for (const char* name : {"../x", "/tmp/x", "a/../../x", ""}) {
    EXPECT_FALSE(Files::Write(name, "x")) << name;
    ExpectLogged("refused");
  }
}

TEST_F(StoreTest, WritesTogetherCountAllOrNone) {
  Store::SetInt("coins", 100);
  EXPECT_THROW(Store::Together([] {
                 Store::SetInt("coins", 600);
                 Store::Together([] { Store::SetText("bought", "yes"); });
                 throw std::runtime_error("a grant that fails");
               }),
               std::runtime_error);
  EXPECT_EQ(Store::GetInt("coins"), 100);
  EXPECT_FALSE(Store::Has("bought"));
  EXPECT_TRUE(Store::Save());
}
