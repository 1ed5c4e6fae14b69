#include "game/flow/state_game.h"

#include "engine/ui/text.h"
#include "game/app/state_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/home/state_home.h"
#include "game/player/game_data.h"
#include "tests/rig/rig.h"

// The real game, with its play screen.
class StateGameTest : public Rig {
 public:
  void Start(int level) {
    GameData::SetCurrentLevel(level);
    Scene::Load(0);
    FirebaseRemoteConfigMgr::isFinish = true;
    Run(2);
  }
  Ref<StateGame> Display() { return StateManager::I()->StateGame; }
};

TEST_F(StateGameTest, ANewPlayerStartsInTheGame) {
  Start(0);
  EXPECT_EQ(StateManager::I()->CurrentStateName(), "Game");
  EXPECT_TRUE(StateManager::Initialized && Display()->IsShown());
  EXPECT_FALSE(StateManager::I()->StateHome->IsShown());
  EXPECT_EQ(Find<Text>("Game/Panel/Level/Text")->GetText(), "LEVEL 1");
}
