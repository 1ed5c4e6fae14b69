/*
 * Plays the two displays of rewards: items that fly out over the screen, and a bubble that tells
 * what a chest or level will give. The fixture clones both panels over a plain background and
 * waits two frames before using them. Tests then start a display, run the clock to chosen moments
 * and read the visible items back as one line of text. Times are sums of the Run calls, so a
 * changed duration can shift several checks.
 */
#include "engine/audio/audio_source.h"
#include "engine/device/screen.h"
#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/grid_layout.h"
#include "game/app/rewards_display/floating_reward.h"
#include "game/app/rewards_display/panel_floating_reward.h"
#include "game/app/rewards_display/reward_item.h"
#include "game/app/rewards_display/reward_preview.h"
#include "game/core/sound/audio_system.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/player/game_data.h"
#include "tests/rig/rig.h"

namespace {

class ThemedChallenge : public WeeklyChallengeManager {
  COMPONENT(ThemedChallenge, WeeklyChallengeManager)

 public:
  // Gives the challenge an icon of its own, so that a reward can show the weekly object.
  Shared<Sprite> GetGameplayObjectIcon() const override { return Assets::Load<Sprite>("icons/medal"); }
};
DESCRIBE(ThemedChallenge)

class RewardsDisplayTest : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    WriteAsset("back.xml", "<Canvas name='Back'><Image sprite='room-wall'/></Canvas>");
    Clone(Assets::Load<Node>("back"));
    panel = Clone(Assets::Load<Node>("scenes/main/FloatingRewards"))->Get<PanelFloatingReward>();
    preview = Clone(Assets::Load<Node>("scenes/main/RewardPreview"))->Get<RewardPreview>();
    // The centre in pixels. Rewards fly out from here, and the bubble decides by it which way to
    // turn.
    middle = {static_cast<float>(Screen::Width()) / 2, static_cast<float>(Screen::Height()) / 2};
    AudioSystem::Init();
    Frames(2);
  }

  // Turns short codes and quantities into the list that the game passes around.
  static List<DailyReward::RewardData> Rewards(std::initializer_list<std::pair<std::string, int>> rewards) {
    List<DailyReward::RewardData> list;
    for (const auto& [code, quantity] : rewards) list.Add({DailyReward::RewardTypeManager::OfGame()->GetRewardType(code), quantity});
    return list;
  }
  void Play(const List<DailyReward::RewardData>& rewards, int bonus = 1, bool hasOverlay = false,
            FloatingRewardLayout layout = FloatingRewardLayout::Circle) {
    GameData::PlayAnimationIncreaseReward(rewards, middle, {}, hasOverlay, bonus, false, false, layout);
  }
  bool Shows() const { return panel->Get<Canvas>()->IsEnabled(); }
  // A star stands for the Loop mark and x2 for the Double mark, so "+1h30m*" is an item of an hour
  // and a half with the Loop mark on.
  std::string Texts() const {   // of the items that are out, with their marks
    std::string texts;
    for (const Ref<FloatingReward>& item : panel->GetNode()->AllBelow<FloatingReward>())
      texts +=
          item->Find<Text>("Text")->GetText() + (item->Find("Loop")->IsActive() ? "*" : "") + (item->Find("Double")->IsActive() ? "x2" : "") + " ";
    return texts;
  }

  // The bubble takes its rewards as maps, so the keys have to be spelled exactly as it reads them.
  static ValueMap Cell(const std::string& code, int quantity) {
    return {{"RewardAbbreviationName", code}, {"RewardName", code}, {"RewardQuantity", quantity}};
  }
  std::string Cells() const {
    std::string texts;
    for (const auto& cell : preview->Find("Point")->AllBelow<MetaLayer::DynamicReward::RewardItem>())
      texts += cell->TextQuantity()->GetText() + (cell->Find("Loop")->IsActive() ? "*" : "") + " ";
    return texts;
  }

  Ref<PanelFloatingReward> panel;
  Ref<RewardPreview> preview;
  Vec3 middle;
};

}   // namespace

TEST_F(RewardsDisplayTest, LayoutsPlaceTheItems) {
  // Rounds to whole units, so that the expected places stay readable and small float errors do not
  // matter.
  const auto places = [&](int count, FloatingRewardLayout layout, bool local = false) {
    std::string text;
    for (Vec3 p : panel->GetListPositionByLayout({}, {1, 1, 1}, count, layout, local))
      text += Format("{0},{1} ", static_cast<int>(std::lround(p.x)), static_cast<int>(std::lround(p.y)));
    return text;
  };
  EXPECT_EQ(places(1, FloatingRewardLayout::Parallel), "0,100 ");
  EXPECT_EQ(places(2, FloatingRewardLayout::Circle, true), "-144,100 144,100 ");
  // Three items stand on a circle of radius 259 around (0, 100). The first is on top at 100 + 259
  // = 359; the others are 259 * cos 30° = 224 to the sides and half the radius below the centre,
  // at about -30.
  EXPECT_EQ(places(3, FloatingRewardLayout::Circle), "0,359 -224,-30 224,-30 ");
  EXPECT_EQ(places(4, FloatingRewardLayout::Circle, true), "-113,213 -113,-13 113,-13 113,213 ");
  // Two columns at -132 and 132 are filled in turn, and each item lies 132 lower than the one
  // before: 388, 256, 124, -8, -140.
  EXPECT_EQ(places(5, FloatingRewardLayout::Parallel), "-132,388 132,256 -132,124 132,-8 -132,-140 ");
  // There are six places. The seventh item starts over at the first one, (-132, 676).
  EXPECT_EQ(places(7, FloatingRewardLayout::Parallel), "-132,676 132,544 -132,412 132,280 -132,148 132,16 -132,676 ");
  EXPECT_EQ(places(0, FloatingRewardLayout::Circle), "");
}

TEST_F(RewardsDisplayTest, ItemsAppearRiseAndGo) {
  EXPECT_FALSE(Shows());
  const auto rewards = Rewards({{"C", 50}, {"MTime", 90}, {"H", 2}});
  rewards.Add({nullptr, 7});   // of a code that nobody knows
  Play(rewards, 1, true);
  EXPECT_TRUE(Shows());
  Run(0.4);
  // Time rewards count in minutes, so 90 reads 1h30m. The reward without a type is left out.
  EXPECT_EQ(Texts(), "+50 +1h30m* +2 ");
  // 359 is the top place for three items, as in the layout test. The unknown reward must therefore
  // not take a place of its own.
  EXPECT_NEAR(panel->GetNode()->AllBelow<FloatingReward>()[0]->GetNode()->Position().y, middle.y + 359 * panel->Get<Canvas>()->ScaleFactor(), 1);
  Shot("reward-fly-out-1");
  Run(0.4);
  Shot("reward-fly-out-2");
  // The list shares its contents with the one that was played, and the fly-out empties it.
  EXPECT_TRUE(rewards.Empty());
  Run(0.7);
  Shot("reward-fly-out-3");
  Run(0.8);
  EXPECT_EQ(Texts(), "");
  // The items are gone after 2.3 seconds, but the canvas stays on for a while and is off at 4.
  EXPECT_TRUE(Shows());
  Run(1.7);
  EXPECT_FALSE(Shows());

  Play(Rewards({{"C", 1}}));
  Run(3);
  Play(Rewards({{"C", 1}}));   // the first one's end must not take the canvas from this one
  // This is 4.5 seconds after the first start and 1.5 after the second. The first run's end falls
  // in between.
  Run(1.5);
  EXPECT_TRUE(Shows());
  EXPECT_EQ(panel->GetNode()->AllBelow<FloatingReward>(Node::Hidden::Included).size(), 4u) << "the template and three that are used again";
}

TEST_F(RewardsDisplayTest, ABonusIsAddedBeforeTheirEyes) {
  Play(Rewards({{"C", 50}}), 2);
  Run(0.65);
  // The plain quantity is shown first and is multiplied only later: 50 * 2 = 100.
  EXPECT_EQ(Texts(), "+50 ");
  Run(0.2);
  EXPECT_EQ(Texts(), "+100 ");
}

TEST_F(RewardsDisplayTest, NothingToShowLeavesNoVeil) {
  // No item will ever land here, so the overlay has to be taken away without one.
  Play({{nullptr, 7}}, 1, true);
  Run(2.2);
  EXPECT_FALSE(Shows());
}

TEST_F(RewardsDisplayTest, TheWeeklyObjectStandsForDoubleCollecting) {
  Node::Make("challenge")->Add<ThemedChallenge>();
  Play(Rewards({{"OTime", 30}, {"ETime", 1500}, {"F", 3}, {"B", 1}, {"S", 1}}), 1, false, FloatingRewardLayout::Parallel);
  Run(0.9);
  // 1500 minutes are 25 hours, which reads 1d1h. Only the first item, OTime, carries the Double
  // mark.
  EXPECT_EQ(Texts(), "+30mx2 +1d1h* +3 +1 +1 ");
  Shot("reward-fly-out-parallel");
}

TEST_F(RewardsDisplayTest, TheBubbleTurnsToTheMiddle) {
  DailyReward::DailyRewardSpriteManager::I = Assets::Load<DailyReward::DailyRewardSpriteManager>("settings/reward_icons");
  const Ref<Node> point = preview->Find("Point");
  EXPECT_FALSE(point->IsActive());

  // Returns how far the bubble's point lies from the place that was asked for. The sign of y tells
  // the direction: negative is below the place, positive above it.
  const auto show = [&](Vec2 from, const std::string& text) {
    RewardPreview::OnShowMessage->Raise(middle + Vec3(from), text);
    Run(0.4);
    return point->Position() - middle - Vec3(from);
  };
  // Distances are measured in pixels, so the expected ones are scaled by the canvas.
  const float unit = point->TryGetAbove<Canvas>()->ScaleFactor();
  EXPECT_NEAR(show({-200, 300}, "One\nTwo\nThree").y, -100 * unit, 0.01);
  Shot("reward-preview-top-left");
  EXPECT_NEAR(show({0, 0}, "Win a level to open it").y, -10 * unit, 0.01) << "the middle counts as right and top";
  Shot("reward-preview-top-right");
  EXPECT_NEAR(show({-300, -200}, "Win a level to open it").y, 10 * unit, 0.01);

  // Returns the number of columns that the bubble chose for its rewards.
  const auto tell = [&](Vec2 from, const List<ValueMap>& rewards) {
    RewardPreview::OnShowMessageWithRewardData->Raise(middle + Vec3(from), rewards);
    Run(0.4);
    return point->Find("Bubble/Rewards")->Get<GridLayout>()->count;
  };
  // Five rewards break into rows of three, while four or two stay in a single row.
  EXPECT_EQ(tell({-300, -200}, {Cell("C", 250), Cell("H", 3), Cell("UTime", 1440), Cell("M", 1), Cell("F", 2)}), 3);
  // C shows its bare number, others get an x, and 1440 minutes read as one day.
  EXPECT_EQ(Cells(), "250 x3 +1d* x1 x2 ");
  Shot("reward-preview-bottom-left");
  EXPECT_EQ(tell({300, -200}, {Cell("C", 250), Cell("H", 3), Cell("M", 1), Cell("E", 1)}), 4);
  Shot("reward-preview-bottom-right");
  EXPECT_EQ(tell({300, 200}, {Cell("C", 250), Cell("H", 3)}), 2);
  // The two earlier bubbles had five and four cells; none of those may be left over.
  EXPECT_EQ(Cells(), "250 x3 ");
  const auto cells = point->Find("Bubble/Rewards")->AllBelow<MetaLayer::DynamicReward::RewardItem>();
  EXPECT_LT(cells[0]->GetNode()->Position().x, cells[1]->GetNode()->Position().x) << "in order, though the bubble is turned over";
  Shot("reward-preview-rewards-top-right");

  TapAt(point->Find("Bubble")->WorldRect().Centre());
  Frames();
  EXPECT_FALSE(point->IsActive());
}
