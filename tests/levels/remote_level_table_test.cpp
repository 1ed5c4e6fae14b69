/*
 * Puts level tables where the cloud storage is read from, announces versions through
 * ConfigLevelSetting and looks at what the game then saves and plays. Check sets the setting,
 * calls FetchCsv and lets half a second pass, so the saved table and the model can be compared
 * between checks.
 */
#include "engine/device/files.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/tables/config_manager.h"
#include "game/levels/tables/data_loader_helper.h"
#include "game/levels/tables/firebase_storage_manager.h"
#include "tests/rig/backend.h"
#include "tests/rig/rig.h"

namespace {

class RemoteLevelTableTest : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    LocalModelManager::Instance()->Init();
    ReportBackendReady();
  }
  void Check(const std::string& version, const std::string& location, bool useLocal) {
    FirebaseRemoteConfigMgr::ConfigLevelSetting = Format(R"({{"StorageLocation":"{0}","Version":"{1}","UseCsvConfig":true,"UseLocalCsv":{2}}})",
                                                         location, version, useLocal ? "true" : "false");
    FirebaseStorageManager::I()->FetchCsv();
    Run(0.5);
  }
};

}   // namespace

TEST_F(RemoteLevelTableTest, ANewerTableIsFetchedOnceAndUsedFromTheNextCheckOn) {
  std::string table = *ReadConfigText("Configs/ConfigLevels", false);
  // The table is cut before the row of level 2, and the new row gives it a Time of 77, which tells
  // the fetched table from the shipped one.
  table = table.substr(0, table.find("\n2,")) + "\n2,None,Normal,,3,77,0,0,0,0,0,0,\n";
  ASSERT_TRUE(Files::Write("cloud_storage/levels/26.csv", table));
  ASSERT_TRUE(Files::Write("cloud_storage/levels/27.csv", "<html>not here</html>"));

  Check("26", "gs://bucket/levels/26.csv", false);
  EXPECT_EQ(DataLoaderHelper::LocalLevelConfig(), table);
  EXPECT_NE(LocalModelManager::Instance()->LevelDataModel->GetBean(2)->Time, 77);
  // No table was written at this location, so the 77 can only come from the one that the first
  // check saved.
  Check("26", "levels/missing.csv", false);
  EXPECT_EQ(LocalModelManager::Instance()->LevelDataModel->GetBean(2)->Time, 77);

  Check("27", "levels/27.csv", false);
  EXPECT_EQ(DataLoaderHelper::LocalLevelConfig(), *ReadConfigText("Configs/ConfigLevels", false)) << "a foreign file never becomes the table";
  EXPECT_EQ(DataLoaderHelper::CompareVersion("1.2", "1.1", 1), 0);
  ExpectLogged("Wrong input");
}
