#include "engine/device/store.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/analytics/ads_type.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/continues/continue_config.h"
#include "game/flow/game_manager.h"
#include "game/flow/state_booster_selection.h"
#include "game/flow/state_clear.h"
#include "game/flow/state_time_up.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "tests/rig/rig.h"

// A level is over, one way or the other: what the player is offered, and where it leads. On the real screens.
class LevelEndTest : public Rig {
 protected:
  void SetUp() override {
    Rig::SetUp();
    WriteAsset("States/Play/Object3DTray.xml", R"(<BaseRenderObject camera="Camera" pictureSize="8 8"><Camera name="Camera"/></BaseRenderObject>)");
    GameData::SetCurrentLevel(11);
    Scene::Load(2);
    Run(1);
  }
  void Open(const std::string& popup, double seconds = 3) {
    StateManager::I()->LoadPopup(popup);
    Run(seconds);
  }
  void Close() {
    StateManager::I()->ExitPopUp();
    Run(1);
  }
  void Lose(bool isTimeUp) {
    StateTimeUp::IsTimeUp = isTimeUp;
    Open("TimeUp");
  }
  void Win(int level) {   // as players count; the stored one is a step ahead by now
    GameManager::I()->currentLevel = level - 1;
    GameData::SetCurrentLevel(level);
    Open("Clear", 1);
  }
  static bool IsOpen(const std::string& popup) { return StateManager::I()->IsPopupShowing(popup); }
  bool Shows(const std::string& path) { return Scene::TryFind(path)->IsActive(); }
};

TEST_F(LevelEndTest, TheFirstContinueIsFreeOnceForEachWayToLose) {
  struct Case {
    std::vector<bool> losses;   // by time
    std::vector<int> stored;
  };
  for (const Case& c : {Case{{true, false}, {2, 3}}, Case{{false, true}, {1, 3}}}) {
    PlayerDataManager::DeleteValue(PlayerDataEnum::FreeFirstTimeContinue);
    PlayerDataManager::DeleteValue(PlayerDataEnum::TimeUpCount);
    for (size_t i = 0; i < c.losses.size(); i++) {
      Lose(c.losses[i]);
      EXPECT_FALSE(Shows("TimeUp/CoinPart"));
      Tap("TimeUp/Panel/ButtonMain");
      Run(1);
      EXPECT_FALSE(IsOpen("TimeUp"));
      EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::FreeFirstTimeContinue), c.stored[i]);
    }
  }
}

TEST_F(LevelEndTest, GivingUpLeadsToAnotherTryOrHome) {
  PlayerDataManager::SetValue(PlayerDataEnum::FreeFirstTimeContinue, 3);
  Lose(true);
  Tap("TimeUp/NoThanks");
  Run(1);
  ASSERT_TRUE(IsOpen("Fail"));
  EXPECT_EQ(GameData::GetLevelFailCount(), 1);
  Tap("Fail/Panel/Restart/Button");
  Run(1);
  EXPECT_FALSE(IsOpen("Fail"));
  EXPECT_TRUE(StateBoosterSelection::OpenWhenRestart);
}
