/*
 * Checks where the board, its toys and the boosters row end up when the screen changes size under
 * a running level. Each test starts a level, sets a new screen, lets frames pass so that the
 * layout can follow, and then measures nodes.
 */
#include "engine/device/screen.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/board/box_manager.h"
#include "game/board/wall_manager.h"
#include "game/player/game_data.h"
#include "tests/board/board_rig.h"
#include "tests/rig/remote_values.h"

class BoardViewTest : public BoardRig {
 public:
  // Divided by the screen's unit, so that one expected number holds for every resolution.
  static float Bottom(const char* path) { return Scene::TryFind(path)->WorldRect().y / Screen::Unit(); }
};

TEST_F(BoardViewTest, TheFootOfTheBoardStandsAboveTheBannerOnEveryScreen) {
  SetRemoteValue("DayNoAd", "0|1000000");   // ads from the first day on
  StartLevel(8);
  const auto toy = Board()->dragableObjects[0];
  Board()->AddObjectToHolder(toy, false, true);
  const auto expectAbove = [&](float lowest, const char* when) {
    Run(1);
    EXPECT_NEAR(Bottom("Game/Boosters"), lowest, 0.5f) << when;
    EXPECT_NEAR(Distance(toy->GetNode()->Position(), Board()->GetBoxManager()->GetPosition(0) + Vec3(0, 0.5f, 0.1f)), 0, 0.01f) << when;
  };
  // Up to 150 units of banner fit below the row; only the excess lifts it. A strip of 170 would
  // put its foot at 148 + 20 = 168.
  constexpr float kDesigned = 148, kRoom = 150;
  const struct {
    int width, height;
    float density;
  } screens[] = {{1080, 1920, 420}, {1080, 2400, 420}, {540, 960, 240}, {1536, 2048, 326}, {1668, 2388, 264}, {800, 1280, 213}};
  for (const auto& screen : screens) {
    Screen::Set(screen.width, screen.height, screen.density);
    Run(0.1);
    // Read after the short run, because the strip's height has to belong to the new screen.
    const float strip = NoInternetController::I()->BannerBackground->WorldRect().height / Screen::Unit();
    expectAbove(kDesigned + std::max(0.0f, strip - kRoom), ToText(screen.width).c_str());
  }
  GameData::OnRemoveAds();
  expectAbove(kDesigned, "without ads");
}

TEST_F(BoardViewTest, ToysStayOnTheBoardWhenTheWindowGetsNarrower) {
  Screen::Set(1600, 1200);
  StartLevel(12);
  Screen::Set(1080, 2400);
  Run(3);
  const float edge = WallManager::I()->RightLimit() - 2.3f;
  for (const auto& object : Board()->dragableObjects) EXPECT_LT(std::abs(object->GetNode()->Position().x), edge) << object->UniqueID;
}

TEST_F(BoardViewTest, ToysInTheTrayShrinkWithItsCells) {
  Screen::Set(1080, 1920);
  StartLevel(12);
  const auto toy = Board()->dragableObjects[0];
  Board()->AddObjectToHolder(toy, false, true);
  Run(1);
  const float before = toy->GetNode()->LocalScale().x;
  Screen::Set(1080, 2400);
  Run(1);
  // Only the ratio counts, as the toys' own scales differ.
  EXPECT_NEAR(toy->GetNode()->LocalScale().x / before, 0.8f, 0.01f);
}
