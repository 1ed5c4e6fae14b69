/*
 * Loads the first scene and checks that a save in the old form is dropped and the opening counted,
 * then checks from which system version on the tracking question is asked.
 */
#include "game/app/scene_loader.h"

#include "engine/device/device.h"
#include "game/app/canvas_loading.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "tests/rig/rig.h"

class SceneLoaderTest : public Rig {};

TEST_F(SceneLoaderTest, OldSavesGoAndOpeningsCount) {
  GameData::SaveGame(R"({"dragableObjs":[{}]})");
  Scene::Load(0);
  Frames();
  EXPECT_EQ(GameData::GetGameData(), "");
  EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::OpenGameCount), 1);
  CanvasLoading::Hide();
  CanvasLoading::Hide();   // nothing is left to hide
}

TEST_F(SceneLoaderTest, TrackingIsAskedFromIOS145On) {
  // Major and minor number both count: 14.4.1 is too old and 14.5 is enough. A missing minor
  // number is accepted, an unreadable version is not.
  const std::pair<const char*, bool> cases[] = {
      {"iOS 14.4.1", false}, {"iOS 14.5", true}, {"iOS 15 beta", true}, {"iOS x", false}, {"Android OS 13 / API-33", false}};
  for (const auto& [system, asks] : cases) {
    Device::Facts().system = system;
    EXPECT_EQ(SceneLoader::ConditionToShowAskingATT(), asks) << system;
  }
}
