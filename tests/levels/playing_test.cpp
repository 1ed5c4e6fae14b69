#include "game/player/game_data.h"
#include "tests/rig/rig.h"
#include "tools/drive/bot.h"

// Whole levels, from the first pour to the last triple, through touches.
class PlayingTest : public Rig {};

TEST_F(PlayingTest, APersonWinsTheFirstLevelsWithTimeToSpare) {
  Scene::Load(0);
  for (const int level : {2, 3}) {
    Bot::Begin(level);
    const Bot::Game game = Bot(7).Play();
    EXPECT_EQ(game.end, PlayEnd::Won) << level;
    EXPECT_GT(game.secondsLeft, 110) << level;
    EXPECT_LE(game.fullestTray, 6) << level;
    EXPECT_EQ(GameData::GetCurrentLevel(), level) << "the next one comes";
  }
}
