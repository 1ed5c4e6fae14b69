/*
 * Checks the pull of a player's record from the realtime database into GameData, and what is
 * written back afterwards. The fixture sets the login state by hand instead of signing in, puts
 * records under the user's id and reads them back from there. A pull depends on a login that is
 * not a guest's and on a backend that has reported ready. The higher level wins, unless the record
 * is already marked as transferred.
 */
#include "engine/device/store.h"
#include "game/levels/objects/special_object_manager.h"
#include "game/online/cloud_save/player_save_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/player/game_data.h"
#include "game/player/sign_in_type.h"
#include "services/realtime_database/realtime_database.h"
#include "tests/rig/backend.h"
#include "tests/rig/rig.h"

namespace {

class PlayerSaveTest : public Rig {
 protected:
  void SetUp() override {
    Rig::SetUp();
    ReportBackendReady();
    LoginManager::LastLoginInfo = ValueMap{{"signInType", static_cast<int>(SignInType::Google)}};
    LoginManager::CurrentUser = New<FirebaseUser>("player");
  }
  void Store(const PlayerData& record) {
    // The key is the id given to FirebaseUser in SetUp; under another one the pull would not find
    // the record.
    Service<RealtimeDatabase>().SetRawJsonValue("player", ToJson(record));
    Run(0.1);
  }
  PlayerData Stored() {
    PlayerData record;
    const auto read = Service<RealtimeDatabase>().GetValue("player");
    // The read is answered during this Run, so Result may not be looked at earlier.
    Run(0.1);
    EXPECT_TRUE(read.Result() && FromJson(*read.Result(), record));
    return record;
  }
  void Pull() {
    PlayerSaveManager::I()->PullDataFromServerAndDoThing();
    Run(0.2);
  }
};

}   // namespace

TEST_F(PlayerSaveTest, TheHigherLevelWins) {
  GameData::SetCurrentLevel(40);
  // A saved game belongs to the level it was made in, so it has to be gone once the record's level
  // 41 replaces 40.
  GameData::SaveGame("{}");
  Store({.CurrentLevel = 41, .CoinQuantity = 500, .HalloweenPack = "halloween_offer"});
  Pull();
  EXPECT_EQ(GameData::GetCurrentLevel(), 41);
  EXPECT_EQ(GameData::GetCoin(), 500);
  EXPECT_EQ(GameData::GetGameData(), "");
  EXPECT_EQ(SpecialEventPackManager::GetEvent("Halloween_2021"), "halloween_offer");
  EXPECT_TRUE(Stored().Transfered);
  EXPECT_TRUE(GameData::IsMigratedDataToFirestore(SignInType::Google));

  // Now the device is ahead, 41 against 12: it keeps its 500 coins and its level goes into the
  // record.
  Store({.CurrentLevel = 12, .CoinQuantity = 9});
  Pull();
  EXPECT_EQ(GameData::GetCoin(), 500);
  EXPECT_EQ(Stored().CurrentLevel, 41);

  // Level 99 would win by number, but the mark on the record rules it out.
  Store({.CurrentLevel = 99, .Transfered = true});
  Pull();
  EXPECT_EQ(GameData::GetCurrentLevel(), 41) << "the newer cloud save has it";
}

TEST_F(PlayerSaveTest, AFailedReadChangesNothing) {
  GameData::SetCurrentLevel(3);
  Store({.CurrentLevel = 41});
  // Were a failed read taken for an empty record, level 3 would win and overwrite the 41.
  Services::SetScript("RealtimeDatabase.GetValue", {.failure = "no answer", .calls = 1});
  Pull();
  EXPECT_EQ(GameData::GetCurrentLevel(), 3);
  EXPECT_EQ(Stored().CurrentLevel, 41);
  Pull();
  EXPECT_EQ(GameData::GetCurrentLevel(), 41) << "the next pull is not refused";
}

TEST_F(PlayerSaveTest, APullWaitsForTheBackend) {
  Store({.CurrentLevel = 41});
  // The record outlasts the restart, but the login has to be set again, and this time the backend
  // is not reported ready.
  Restart();
  LoginManager::LastLoginInfo = ValueMap{{"signInType", static_cast<int>(SignInType::Google)}};
  LoginManager::CurrentUser = New<FirebaseUser>("player");
  Pull();
  Pull();
  ExpectLogged("NOT LOG IN YET");
  EXPECT_EQ(GameData::GetCurrentLevel(), 0);
  // No further Pull follows: the level arrives because the earlier request was waiting for this
  // report.
  ReportBackendReady();
  Run(0.2);
  EXPECT_EQ(GameData::GetCurrentLevel(), 41);
}

TEST_F(PlayerSaveTest, GuestsAreNotPulled) {
  LoginManager::LastLoginInfo = ValueMap{{"signInType", static_cast<int>(SignInType::Guest)}};
  // Drops the calls noted so far, so that the check below sees just those of the pull.
  Services::TakeCalls();
  Pull();
  ExpectLogged("NOT LOG IN YET");
  EXPECT_TRUE(Services::TakeCalls().empty());
}
