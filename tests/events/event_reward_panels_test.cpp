/*
 * Drives the panels through which events give out or describe rewards: the claim-all window, the
 * floating cells and the tooltip bubble. The fixture builds a small scene with a back wall, the
 * event host, the game's delegate and the EventRewards asset, then lets two frames pass. Rewards
 * go in as lists of code and amount; the tests read them back as one string gathered from the
 * cells and compare it with the coin and hint totals. Timed runs between the steps separate what
 * is credited at once from what is only animated.
 */
#include "engine/device/screen.h"
#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/text.h"
#include "game/core/sound/audio_system.h"
#include "game/events/custom_game_event_delegate.h"
#include "game/events/rewards/game_event_claim_all_reward.h"
#include "game/events/rewards/game_event_floating_reward.h"
#include "game/events/rewards/game_event_tool_tip.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "tests/events/events_rig.h"

using namespace KVTGameEvent;
using KVTGameEvent::DynamicReward::RewardData;
using KVTGameEvent::DynamicReward::RewardItem;

// How events hand out what was won.
class EventRewardPanelsTest : public EventsRig {
 protected:
  using Rewards = List<RewardData>;

  void SetUp() override {
    EventsRig::SetUp();
    WriteAsset("back.xml", "<Canvas name='Back'><Image sprite='room-wall'/></Canvas>");
    Clone(Assets::Load<Node>("back"));
    AudioSystem::Init();
    MakeHost();
    Node::Make("Delegate")->Add<CustomGameEventDelegate>();
    Clone(Assets::Load<Node>("scenes/main/EventRewards"))->SetName("EventRewards");
    Frames(2);
    middle = {static_cast<float>(Screen::Width()) / 2, static_cast<float>(Screen::Height()) / 2};
  }
  // Each cell gives its text, a star if its Loop child is active, x2 if its Tag child is, and a
  // space. A cell that shows +30m with an active tag therefore reads "+30mx2 ".
  static std::string Texts(const Ref<Node>& below) {   // of all cells, with their marks
    std::string texts;
    for (const Ref<RewardItem>& cell : below->AllBelow<RewardItem>())
      texts += cell->Find<Text>("Text")->GetText() + (cell->Find("Loop")->IsActive() ? "*" : "") + (cell->Find("Tag")->IsActive() ? "x2" : "") + " ";
    return texts;
  }
  // Looks at the canvas, not at the node's active state, so the panel's node has to exist even
  // while the panel is closed.
  static bool IsOpen(const char* panel) { return Scene::TryFind(std::string("EventRewards/") + panel)->Get<Canvas>()->IsEnabled(); }

  Vec3 middle;
};

TEST_F(EventRewardPanelsTest, AllIsClaimedAtOnceAndOnce) {
  EXPECT_FALSE(IsOpen("ClaimAll"));
  int calls = 0;
  const int coins = GameData::GetCoin(), hints = BoosterTypeExtensions::GetTotal(BoosterType::Hint);
  // Six entries become three cells: the coins merge into 100 + 50 = 150 and come first, hints show
  // as x2 and 90 minutes as 1h30m. The unknown code and the entry with amount 0 get no cell.
  GameEventClaimAllReward::Instance()->Show(nullptr, Rewards{{"H", 2}, {"C", 100}, {"Nothing", 7}, {"C", 50}, {"M", 0}, {"ETime", 90}},
                                            "From the last event", [&] { calls++; });
  Run(1.5);
  Shot("event-claim-all");
  EXPECT_EQ(Texts(Scene::TryFind("EventRewards/ClaimAll/Rewards")), "+150 x2 +1h30m* ");
  EXPECT_EQ(Find<Text>("EventRewards/ClaimAll/About")->GetText(), "From the last event");
  Tap("EventRewards/ClaimAll/Claim");
  EXPECT_EQ(GameData::GetCoin(), coins + 150) << "before anything flies";
  EXPECT_EQ(BoosterTypeExtensions::GetTotal(BoosterType::Hint), hints + 2);
  // This tap must not pay again or call back twice: the coins checked below are up by 150, not
  // 300, and calls ends at 1.
  TapAt(Scene::TryFind("EventRewards/ClaimAll/Claim")->WorldRect().Centre());   // impatient
  Run(0.4);
  // The callback waits for the panel to leave: none 0.4 s after the taps, one by 0.7 s.
  EXPECT_EQ(calls, 0);
  Run(0.3);
  Shot("event-floating");
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(GameData::GetCoin(), coins + 150);
  EXPECT_FALSE(IsOpen("ClaimAll"));
  EXPECT_TRUE(IsOpen("Floating"));
  Run(4);
  EXPECT_FALSE(IsOpen("Floating"));

  // An empty text and a null callback are accepted here. One entry has to read as one cell, so
  // nothing of the earlier three may linger.
  GameEventClaimAllReward::Instance()->Show(nullptr, Rewards{{"S", 3}}, "", nullptr);
  Run(1.5);
  EXPECT_EQ(Texts(Scene::TryFind("EventRewards/ClaimAll/Rewards")), "x3 ") << "cells are used again";
}

TEST_F(EventRewardPanelsTest, FloatingRewardsLieAroundTheirPlace) {
  // A minimal panel, so positions and amounts come from the component and not from the layout of
  // EventRewards.
  WriteAsset("plain.xml",
             "<KVTGameEvent.GameEventFloatingReward name='Plain' with='Canvas' _canvas='.' _imageOverlay='Veil'><Image name='Veil' "
             "colour='#00000000'/></KVTGameEvent.GameEventFloatingReward>");
  const auto plain = Clone(Assets::Load<Node>("plain"))->Get<GameEventFloatingReward>();
  const auto places = [&](int count, bool isLocal) {
    std::string text;
    for (const Vec3 place : plain->GetPositions({}, count, isLocal)) text += Format("{0},{1} ", std::lround(place.x), std::lround(place.y));
    return text;
  };
  EXPECT_EQ(places(1, false), "0,100 ");
  EXPECT_EQ(places(2, true), "-60,100 60,100 ");
  // Three cells stand on a circle of radius 108 around (0, 100): the first on top at 100 + 108 =
  // 208, the others at 100 - 54 = 46 and 94 to either side.
  EXPECT_EQ(places(3, false), "0,208 -94,46 94,46 ");

  const int coins = GameData::GetCoin();
  // The factor 2 credits 200 coins at once, while the cell still reads +100 after 0.5 s and +200
  // only after 1 s.
  plain->PlayAnimation(nullptr, Rewards{{"C", 100}}, middle, false, 2, false, true);
  EXPECT_EQ(GameData::GetCoin(), coins + 200);
  Run(0.5);
  const auto shown = [&] { return plain->GetNode()->AllBelow<GameEventFloatingRewardItem>().at(0)->Find<Text>("Text")->GetText(); };
  EXPECT_EQ(shown(), "+100");
  Run(0.5);
  EXPECT_EQ(shown(), "+200") << "the bonus is added before their eyes";
  // With nothing to show, the canvas still has to be disabled again within 2.5 s.
  plain->PlayAnimation(nullptr, Rewards{}, middle, true, 1, false, true);
  Run(2.5);
  EXPECT_FALSE(plain->Get<Canvas>()->IsEnabled());
}

TEST_F(EventRewardPanelsTest, ABubbleTellsWhatAGiftHolds) {
  const Rewards gifts = {{"C", 5000}, {"H", 5}, {"F", 5}, {"ETime", 120}, {"OTime", 30, true, "medal"}};
  // The spot is an offset from the middle of the screen; the flags tell whether the bubble's
  // centre lies below that spot and to its left.
  struct Case {
    Vec2 spot;
    bool isBelow, reachesLeft;
  };
  // One spot in each quarter of the screen. The bubble has to lean towards the middle: from (300,
  // 500) down and left, from (-300, -500) up and right.
  for (const Case& c :
       {Case{{-300, 500}, true, false}, Case{{300, 500}, true, true}, Case{{-300, -500}, false, false}, Case{{300, -500}, false, true}}) {
    GameEventToolTip::Instance()->Show(GameEventToolTipPosition::None_, middle + Vec3(c.spot), gifts, 1, true);
    Run(0.5);
    const Ref<Node> bubble = Scene::TryFind("EventToolTip(Clone)/Point/Bubble");
    const Vec2 centre = bubble->WorldRect().Centre();
    EXPECT_EQ(centre.y < middle.y + c.spot.y, c.isBelow);
    EXPECT_EQ(centre.x < middle.x + c.spot.x, c.reachesLeft);
    EXPECT_TRUE(Rect::Between({0, 0}, {1080, 1920}).Contains(bubble->WorldRect().Min()) &&
                Rect::Between({0, 0}, {1080, 1920}).Contains(bubble->WorldRect().Max()));
    Shot(Format("event-tooltip-{0}-{1}", c.isBelow, c.reachesLeft));
  }
  const Ref<Node> rewards = Scene::TryFind("EventToolTip(Clone)/Point/Bubble/Rewards");
  EXPECT_EQ(Texts(rewards), "+5000 x5 x5 +2h* +30mx2 ");
  const auto cells = rewards->AllBelow<RewardItem>();
  EXPECT_EQ(cells[2]->GetNode()->Position().y, cells[0]->GetNode()->Position().y);
  EXPECT_LT(cells[3]->GetNode()->Position().y, cells[0]->GetNode()->Position().y) << "three above two";

  TapAt({100, 100});
  EXPECT_FALSE(rewards->IsActive());
  // The same tooltip now shows words, so the rewards node must stay hidden while Words takes its
  // place.
  GameEventToolTip::Instance()->Show(GameEventToolTipPosition::None_, middle, "This is your last chance to use Elixirs!", false, 1);
  Run(0.5);
  Shot("event-tooltip-text");
  EXPECT_FALSE(rewards->IsActive());
  EXPECT_TRUE(Scene::TryFind("EventToolTip(Clone)/Point/Words")->IsActive());
}
