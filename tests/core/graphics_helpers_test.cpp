/*
 * Checks helpers that work on texts, pictures and cameras: a number that counts up, fades, the way
 * from world to canvas, and reward icons. The nodes are made by hand, and frames are run between a
 * call and the check of what it leads to.
 */
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/scene/assets.h"
#include "engine/ui/graphics/text.h"
#include "game/core/helpers/extension_methods.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"
#include "tests/rig/rig.h"

namespace {

class GraphicsHelpersTest : public Rig {};

}   // namespace

TEST_F(GraphicsHelpersTest, ANumberCountsUp) {
  const Ref<Text> text = Node::Make("text")->Add<Text>();
  text->SetText("old");
  // Game time stands still, so the count below has to advance by real time.
  Time::SetScale(0);
  ExtensionMethods::DoAnimationIncreaseTextValue(text, 0, 3);
  EXPECT_EQ(text->GetText(), "old");
  std::set<std::string> seen;
  for (int i = 0; i < 70; i++) {
    Frames();
    seen.insert(text->GetText());
  }
  // The set holds the distinct texts of 70 frames. The start value 0 isn't shown: "old" stays
  // until "1" replaces it.
  EXPECT_EQ(seen, (std::set<std::string>{"old", "1", "2", "3"}));
  EXPECT_EQ(text->GetText(), "3");
}

TEST_F(GraphicsHelpersTest, PicturesFade) {
  const Ref<Graphic> graphic = Node::Make("graphic")->Add<Text>();
  graphic->SetColour({0.5f, 0.5f, 0.5f, 0.3f});
  ExtensionMethods::SetColorWithOutAlpha(graphic, {1, 0, 0, 1});
  EXPECT_EQ(graphic->Colour(), Colour(1, 0, 0, 0.3f));
  ExtensionMethods::HideByFade(graphic);
  // The fade starts from full alpha and not from the 0.3 that the picture had.
  EXPECT_EQ(graphic->Alpha(), 1);
  Run(0.5);
  EXPECT_FALSE(graphic->GetNode()->IsActive());
  ExtensionMethods::ShowByFade(graphic);
  EXPECT_EQ(graphic->Alpha(), 0);
  Run(0.5);
  EXPECT_EQ(graphic->Alpha(), 1);
}

TEST_F(GraphicsHelpersTest, ACanvasFindsWhatACameraShows) {
  const Ref<Node> canvas = Node::Make("canvas");
  canvas->SetAnchoring({.pivot = {0.5f, 0}, .sizeDelta = {1000, 2000}});
  const Ref<Camera> camera = Node::Make("camera")->Add<Camera>();
  camera->SetOrthographic(true);
  camera->SetOrthographicSize(10);
  const float width = 20 * camera->Aspect();
  // The view is 20 units high, and a quarter of its width is 1000 / 4 = 250 on the canvas. The
  // height is 2000 / 2 = 1000, as the pivot lies on the canvas's lower edge and the camera looks
  // at the middle.
  EXPECT_EQ(ExtensionMethods::WorldToCanvasPosition({width / 4, 0, 50}, canvas, camera), Vec2(250, 1000));
  EXPECT_FLOAT_EQ(ExtensionMethods::PixelsPerUnit(camera), static_cast<float>(Screen::Height()) / 20);
}

TEST_F(GraphicsHelpersTest, RewardKindsHaveIcons) {
  const auto icons = Assets::Load<DailyReward::DailyRewardSpriteManager>("settings/reward_icons");
  ASSERT_TRUE(icons);
  EXPECT_TRUE(icons->GetSpriteChest());
  EXPECT_TRUE(icons->GetSpriteByName("C"));
  // An unknown name gives no sprite, and the caller has to expect that.
  EXPECT_FALSE(icons->GetSpriteByName("Jetpack"));
}
