#include "engine/device/screen.h"
#include "engine/scene/assets.h"
#include "engine/ui/text.h"
#include "engine/ui/world_view.h"
#include "game/core/helpers/extension_methods.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"
#include "tests/rig/rig.h"

namespace {

class GraphicsHelpersTest : public Rig {};

}   // namespace

TEST_F(GraphicsHelpersTest, ANumberCountsUp) {
  const Ref<Text> text = Node::Make("text")->Add<Text>();
  text->SetText("old");
  Time::SetScale(0);
  ExtensionMethods::DoAnimationIncreaseTextValue(text, 0, 3);
  EXPECT_EQ(text->GetText(), "old");
  std::set<std::string> seen;
  for (int i = 0; i < 70; i++) {
    Frames();
    seen.insert(text->GetText());
  }
  EXPECT_EQ(seen, (std::set<std::string>{"old", "1", "2", "3"}));
  EXPECT_EQ(text->GetText(), "3");
}

TEST_F(GraphicsHelpersTest, PicturesFade) {
  const Ref<Graphic> graphic = Node::Make("graphic")->Add<Text>();
  graphic->SetColour({0.5f, 0.5f, 0.5f, 0.3f});
  ExtensionMethods::SetColorWithOutAlpha(graphic, {1, 0, 0, 1});
  EXPECT_EQ(graphic->Colour(), Colour(1, 0, 0, 0.3f));
  ExtensionMethods::HideByFade(graphic);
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
  WorldView view{.matrix = Mat4::Ortho(-5, 5, -10, 10, 0, 100)};
  EXPECT_EQ(ExtensionMethods::WorldToCanvasPosition({2.5f, 0, 50}, canvas, view), Vec2(250, 1000));
  EXPECT_FLOAT_EQ(ExtensionMethods::PixelsPerUnit(view), static_cast<float>(Screen::Width()) / 10);
  view.matrix = Mat4::Perspective(90, 0.5f, 1, 100);
  EXPECT_EQ(ExtensionMethods::WorldToCanvasPosition({0, 5, 10}, canvas, view), Vec2(0, 1500));
}

TEST_F(GraphicsHelpersTest, RewardKindsHaveIcons) {
  const auto icons = Assets::Load<DailyReward::DailyRewardSpriteManager>("settings/reward_icons");
  ASSERT_TRUE(icons);
  EXPECT_TRUE(icons->GetSpriteChest());
  EXPECT_TRUE(icons->GetSpriteByName("C"));
  EXPECT_FALSE(icons->GetSpriteByName("Jetpack"));
}
