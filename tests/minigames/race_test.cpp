/*
 * Plays the race by touches on the screen, and checks its level tables and the toys it borrows
 * from the main game's pool. StartRace stores the tutorial mark and the level before the game
 * opens, after which Race gives the live board. The toys move between two touches, so each tap
 * works out its place at the moment it is made.
 */
#include "engine/device/screen.h"
#include "engine/device/store.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/minigames/framework/mini_game_manager.h"
#include "game/minigames/hub/state_mini_games.h"
#include "game/minigames/matching_race/tap_on_move_board.h"
#include "game/minigames/matching_race/tap_on_move_board_object.h"
#include "tests/board/board_rig.h"

using MiniGames::M01MR::TapOnMoveBoard;
using MiniGames::M01MR::TapOnMoveBoardState;
using Toy = Ref<MiniGames::M01MR::TapOnMoveBoardObject>;

namespace {

constexpr const char* kGame = "MiniGames/M01MR(Clone)/";

class RaceTest : public BoardRig {
 protected:
  void StartRace(int level = 1) {
    StartGame(12);
    Store::SetInt("mini_game_mini_001_played_tutorial", 1);
    StateMiniGames::SetCurrentLevel("mini_game_tap_on_move_board", level);
    OpenRace();
  }
  void OpenRace() {
    StateManager::I()->LoadPopup("PopupMiniGame");
    Run(1);
    Tap("PopupMiniGame/Panel/Items/Item2/_button");
    Run(4);
  }
  // May be used only after OpenRace and before the exit, as nothing here checks that a board
  // exists.
  static TapOnMoveBoard& Race() { return **TapOnMoveBoard::Instance; }
  std::string Counter() { return Find<Text>(std::string(kGame) + "MiniGameCanvasPlay(Clone)/Safe/Panel Top(Clone)/Text")->ShownText(); }

  void TapToy(const Toy& toy) {
    const Vec3 at = Race().Camera()->WorldToScreen(toy->GetNode()->Position());
    TapAt(at.XY());
  }
  // What lies next to the line, of each kind; none out of sight.
  std::vector<Toy> InReach() {
    std::vector<Toy> all;
    for (const Toy& toy : Race().Objects()) {
      const Vec3 at = Race().Camera()->WorldToScreen(toy->GetNode()->Position());
      // The upper tenth of the screen is left out, and so are toys that already lie on the tray.
      if (!toy->OnTray && at.y < 0.9f * static_cast<float>(Screen::Height())) all.push_back(toy);
    }
    // Toys move towards smaller z, so the front of the list is the one nearest to the line.
    std::sort(all.begin(), all.end(), [](const Toy& a, const Toy& b) { return a->GetNode()->Position().z < b->GetNode()->Position().z; });
    return all;
  }
  // Plays like a person: a kind that is held already goes first, else the one with most of its kind in reach.
  bool PlayOne() {
    // A kind counts when the tray and the reach together hold three of it. Two held and one in
    // reach are worth 201, none held and three in reach 1, one held and one in reach 0. The best
    // starts at -1, so a worth of 0 is still played if there is nothing better, and a tie goes to
    // the toy nearest to the line, because the list is sorted.
    const auto toys = InReach();
    std::map<int, int> held, there;
    for (const Toy& toy : Race().Held()) held[toy->Index]++;
    for (const Toy& toy : toys) there[toy->Index]++;
    Toy best;
    int most = -1;
    for (const Toy& toy : toys) {
      const int worth = held[toy->Index] + there[toy->Index] < 3 ? 0 : held[toy->Index] * 100 + 1;
      if (worth > most) most = worth, best = toy;
    }
    if (best) TapToy(best);
    return static_cast<bool>(best);
  }
};

}   // namespace

TEST_F(RaceTest, APlayedRoundIsWonByTouches) {
  StartRace();
  EXPECT_EQ(Counter(), "0/10");
  EXPECT_EQ(Race().State(), TapOnMoveBoardState::Idle);
  for (int i = 0; i < 100 && Race().State() != TapOnMoveBoardState::End; i++) {
    ASSERT_TRUE(PlayOne());
    Run(0.3);
  }
  EXPECT_EQ(Counter(), "10/10");
  Run(4);
  EXPECT_EQ(StateMiniGames::GetCurrentLevel("mini_game_tap_on_move_board"), 2);
  Tap("MiniGames/MiniGameUI/CanvasComplete(Clone)/Panel/Single/Button1");
  Run(3);
  EXPECT_FALSE(Scene::FindFirst<MiniGameManager>()->HasGame());
}

// The target is 45 at level 18 and 35 at 19, then again 45 at 31 and 35 at 32, so it falls back
// after each of the two peaks. Of the 1512 kinds at level 20, the first 42 are 14 kinds with three
// of each, so each of them can be cleared as a triple.
TEST_F(RaceTest, TargetsAndKindsFollowTheLevel) {
  for (const auto& [level, target] : std::map<int, int>{{1, 10}, {18, 45}, {19, 35}, {31, 45}, {32, 35}})
    EXPECT_EQ(TapOnMoveBoard::GetMissionDataForLevel(level), target) << level;
  const auto kinds = TapOnMoveBoard::GenerateListIndex(20);
  ASSERT_EQ(kinds.size(), 1512u);
  std::map<int, int> first;
  for (size_t i = 0; i < 42; i++) first[kinds[i]]++;
  EXPECT_EQ(first.size(), 14u);
  for (const auto& [kind, count] : first) EXPECT_TRUE(kind < 14 && count == 3) << kind;
}

TEST_F(RaceTest, ASeventhToyWithoutATripleLosesAndOneWithATriplePlaysOn) {
  StartRace();
  // Takes toys of the wanted kinds, nearest first, and returns how many it could not find; 0 means
  // that all were taken.
  const auto take = [&](int howMany, const std::vector<int>& kinds) {
    for (const Toy& toy : InReach())
      if (howMany > 0 && std::find(kinds.begin(), kinds.end(), toy->Index) != kinds.end()) TapToy(toy), Run(0.25), howMany--;
    return howMany;
  };
  std::map<int, int> there;
  for (const Toy& toy : InReach()) there[toy->Index]++;
  std::vector<int> many, kinds;
  // The first kind with three in reach goes to many, the rest to kinds, including later ones that
  // also have three.
  for (const auto& [kind, count] : there) (count >= 3 && many.empty() ? many : kinds).push_back(kind);
  ASSERT_EQ(many.size(), 1u);
  // Two of one kind and four single toys make six. The third of the kind removes its triple and
  // leaves four, and three more single toys then make seven without a triple.
  ASSERT_EQ(take(2, many), 0);
  for (size_t i = 0; i < 4; i++) ASSERT_EQ(take(1, {kinds[i]}), 0);
  EXPECT_EQ(Race().Held().size(), 6u);
  ASSERT_EQ(take(1, many), 0);
  EXPECT_EQ(Counter(), "1/10");
  EXPECT_TRUE(Race().IsPlaying());
  for (size_t i = 4; i < 7; i++) ASSERT_EQ(take(1, {kinds[i]}), 0);
  EXPECT_EQ(Race().State(), TapOnMoveBoardState::End);
  Run(0.5);
  Tap("MiniGames/MiniGameUI/CanvasGameOver(Clone)/Panel/Button1/Button");
  Run(1);
  EXPECT_FALSE(Scene::FindFirst<MiniGameManager>()->HasGame());
  EXPECT_EQ(StateMiniGames::GetCurrentLevel("mini_game_tap_on_move_board"), 1);
}

TEST_F(RaceTest, WhatReachesTheLineEndsItAndAPauseHoldsTheBoard) {
  StartRace();
  TapToy(InReach().front());
  const auto height = [] { return Race().Objects().back()->GetNode()->Position().z; };
  Run(1);
  Tap(std::string(kGame) + "MiniGameCanvasPlay(Clone)/Safe/Pause");
  const float before = height();
  Run(3);
  EXPECT_EQ(height(), before);
  Tap("MiniGames/MiniGameUI/CanvasPause(Clone)/Panel/Resume/Button2");
  Run(1);
  EXPECT_LT(height(), before);
  RunUntil([] { return Race().State() == TapOnMoveBoardState::End; }, 60);
  float nearest = 100;
  for (const Toy& toy : Race().Objects())
    if (!toy->OnTray) nearest = std::min(nearest, toy->GetNode()->Position().z);
  EXPECT_NEAR(nearest, -4.5f, 0.4f) << "it touches the line";
}

// Also after an exit amid a merge, when they were small and on their way.
TEST_F(RaceTest, TheMainGameGetsItsToysBackAsTheyWere) {
  StartRace();
  for (int i = 0; i < 100 && Counter() == "0/10"; i++) PlayOne(), Run(0.2);
  std::set<Ref<Node>> toys;
  // Copies share a template, so the set holds each template once. It must be filled before the
  // exit, while the board still has its toys.
  for (const Toy& toy : Race().Objects()) toys.insert(GPoolManager::I()->GetTemplate(toy->GetNode()));
  Run(0.2);
  Tap(std::string(kGame) + "MiniGameCanvasPlay(Clone)/Safe/Pause");
  Run(0.3);
  Tap("MiniGames/MiniGameUI/CanvasPause(Clone)/Panel/Button1");
  Run(1);
  ASSERT_GT(toys.size(), 10u);
  for (const Ref<Node>& original : toys)
    for (int i = 0; i < 9; i++) {
      // None of the nine goes back to the pool, so each spawn hands out another copy, which gives
      // those that were used in the race more chances to come up.
      const Ref<Node> toy = GPoolManager::I()->Spawn(original);
      EXPECT_EQ(toy->LocalScale(), original->LocalScale()) << toy->Name();
      EXPECT_EQ(toy->LocalTurn(), original->LocalTurn()) << toy->Name();
      EXPECT_EQ(toy->Layer(), original->Layer()) << toy->Name();
      EXPECT_FALSE(toy->Get<RigidBody>()->IsKinematic()) << toy->Name();
      EXPECT_EQ(toy->Components().size(), original->Components().size()) << toy->Name();
    }
}
