/*
 * Plays the goods sorting game by touch alone: a small player made of code turns the round shelf,
 * drags goods between boxes and closes triples until the round is won. StartSort can replace the
 * levels, starts the game and opens the round from the mini game popup, with or without the
 * tutorial. Turn, BringToFront and Carry build on each other, and Bring and CloseABox use them to
 * decide what goes where. Positions are reckoned anew for every drag, because the shelf has
 * usually turned since the last one.
 */
#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/device/store.h"
#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/minigames/framework/mini_game_manager.h"
#include "game/minigames/goods_sort/alert_manager.h"
#include "game/minigames/goods_sort/m02gs.h"
#include "game/minigames/goods_sort/tutorial_manager.h"
#include "game/minigames/hub/state_mini_games.h"
#include "tests/board/board_rig.h"

using namespace MiniGames::M02GS;
using Game = MiniGames::M02GS::M02GS;
using Cell = Ref<ShelfCell>;

namespace {

constexpr const char *kScene = "MiniGames/M02GS(Clone)/", *kLevel = "mini_game_mini_002_currentlevel";

class GoodsSortTest : public BoardRig {
 protected:
  // Levels as {cells, rings, triples, seconds}.
  void StartSort(const std::string& levels = "", bool isNew = false) {
    // Written before the game starts, so that the round is built from these levels. Without an
    // argument the levels of the game itself are used.
    if (!levels.empty()) WriteAsset("_M02GS/m02GSJSON.json", R"({"levelDatas":[)" + levels + "]}");
    StartGame(12);
    // Marks the tutorial as done. A new player lacks this entry, gets the tutorial, and keeps the
    // goal popup, which is why closing it depends on the same flag.
    if (!isNew) Store::SetInt("mini_game_mini_002_isTheFirstTimePlayingGS", 1);
    StateManager::I()->LoadPopup("PopupMiniGame");
    Run(1);
    Tap("PopupMiniGame/Panel/Items/Item1/_button");
    Run(2.5);
    if (!isNew) CloseGoal();
  }
  static std::string Level(int cells, int rings, int triples, int seconds) {
    return Format(R"({{"numberOfCellsInALayer":{0},"numberOfLayers":{1},"numberOfPairs":{2},"timeLimit":{3}}})", cells, rings, triples, seconds);
  }
  void CloseGoal() {
    Tap(std::string(kScene) + "MissionPopup/levelMission/closeButton/Button");
    Run(0.3);
  }
  static Game& Sort() { return *Scene::FindFirst<Game>(); }
  static AlertManager& Clock() { return **AlertManager::Instance; }
  std::string Counter() { return Find<Text>(std::string(kScene) + "Play/Bar/Top/Section/Boxes/Text")->ShownText(); }
  std::string Time_() { return Find<Text>(std::string(kScene) + "Play/Bar/Top/Section/Clock/Time")->ShownText(); }

  static std::map<int, int> Goods() {
    std::map<int, int> all;
    for (const Cell& cell : Sort().Cells())
      for (const Ref<Node>& item : cell->itemsInCell)
        if (const auto goods = item ? item->TryGet<DragAndDrop>() : nullptr) all[goods->id]++;
    return all;
  }

  // ---------------------------------------------------------------- a player made of code
  Vec2 OnScreen(Vec3 world) { return Sort().Camera()->WorldToScreen(world).XY(); }
  Vec2 PlaceOf(const Cell& cell, int slot) {   // as the shelf stands now
    // The slot positions are those of the unturned shelf, so the shelf's own position is taken off
    // and ToWorld puts the present turn on. The 0.35 upwards aims at the body of the thing and not
    // at the board under it.
    return OnScreen(Sort().Shelf()->ToWorld(cell->posOfItems[static_cast<size_t>(slot)] - Sort().Shelf()->Position()) + Vec3(0, 0.35f, 0));
  }
  void Turn(float degrees) {   // a slow finger, which rests before it lifts
    // 60 pixels turn the shelf by 14 degrees, in the opposite direction. A turn of 90 degrees is
    // thus a drag of about 386 pixels to the left, in ten steps of 39.
    const float unit = 60.0f / 14, pixels = -degrees * unit;
    Vec2 at(static_cast<float>(Screen::Width()) / 2, 300);
    Input::ReportPointer(at, true);
    Frames(2);
    for (int i = 0; i < 10; i++) Input::ReportPointer(at = at + Vec2{pixels / 10, 0}, true), Frames();
    // A finger that lifts while moving gives the shelf extra swing, so it rests for two frames and
    // the shelf stays where it was brought.
    Frames(2);
    Input::ReportPointer(at, false);
    Frames(2);
  }
  void BringToFront(const Cell& cell) {
    // A box faces the camera at 90 degrees. The difference is brought into -180 to 180 to go the
    // short way round: a box at 300 gives -210, which becomes 150.
    float off = 90 - cell->GetNode()->Angles().y;
    while (off > 180) off -= 360;
    while (off < -180) off += 360;
    // Half a turn would need more than 770 pixels and run off the screen from its middle, so large
    // turns are made in pieces: 150 becomes 90 and then 60. Two degrees or less are not worth a
    // drag.
    for (; std::abs(off) > 100; off -= off > 0 ? 90.0f : -90.0f) Turn(off > 0 ? 90.0f : -90.0f);
    if (std::abs(off) > 2) Turn(off);
  }
  void Carry(const Cell& from, int slot, const Cell& to, int place) { Drag(PlaceOf(from, slot), PlaceOf(to, place), 0.2); }
  static int Apart(const Cell& a, const Cell& b) {   // columns, to the right positive
    // The last box is in the last row, so boxes divided by rows gives the columns. With 8 of them,
    // column 7 to column 1 is 2 to the right, and column 1 to 7 is 6, more than half, hence -2.
    const int all = static_cast<int>(Sort().Cells().size()) / (Sort().Cells().back()->row + 1);
    const int d = ((b->col - a->col) % all + all) % all;
    return d > all / 2 ? d - all : d;
  }
  static int FreeSlot(const Cell& cell) {
    // Returns the first free slot, or -1 for a box that is full or closed. Callers check for this
    // before they carry anything there.
    for (int slot = 0; slot < 3; slot++)
      if (cell->IsFree(slot)) return slot;
    return -1;
  }
  // Brings a thing into a box, by as many hops as it takes.
  void Bring(Ref<Node> item, const Cell& to) {
    // The present box is looked up again each time, because a drop that misses sends the thing
    // back home. The limit of 12 ends the attempt if it never arrives.
    for (int i = 0; i < 12; i++) {
      const Cell from = item->TryGetAbove<ShelfCell>();
      if (from == to) return;
      Cell next = to;
      // A box more than one column away cannot face the finger together with this one. The thing
      // then goes to a neighbour on the way that has room, in whichever row.
      if (const int apart = Apart(from, to); std::abs(apart) > 1)
        for (const Cell& cell : Sort().Cells())
          if (FreeSlot(cell) >= 0 && Apart(from, cell) == (apart > 0 ? 1 : -1)) next = cell;
      BringToFront(from);
      Carry(from, from->GetIndexOfItemInCell(item), next, FreeSlot(next));
    }
  }
  void CloseABox() {
    // The box that is nearest to being sorted, and the kind it is for.
    const auto goodsOf = [](const Cell& cell) {
      // A copy, so goods can be moved out of the box while the list is walked.
      std::vector<Ref<Node>> all;
      for (const Ref<Node>& item : cell->itemsInCell)
        if (const auto good = item ? item->TryGet<DragAndDrop>() : nullptr; good && !good->WillDestroy) all.push_back(item);
      return all;
    };
    Cell target;
    int kind = -1, best = -100;
    for (const Cell& cell : Sort().Cells()) {
      const auto goods = goodsOf(cell);
      if (goods.empty() && FreeSlot(cell) < 0) continue;   // closed
      std::map<int, int> own;
      for (const auto& item : goods) own[item->Get<DragAndDrop>()->id]++;
      // An empty open box stands for the first kind on the shelf with worth 0. It is chosen before
      // a box with two different things, which is worth 3 - 4 = -1, but after a box with a single
      // thing, worth 3.
      if (own.empty() && !Goods().empty()) own[Goods().begin()->first] = 0;
      for (const auto& [id, count] : own)
        if (const int worth = count * 3 - (static_cast<int>(goods.size()) - count) * 4; worth > best) best = worth, target = cell, kind = id;
    }
    // First the strangers leave, to boxes at most one column away, so that there is room. Then
    // goods of the chosen kind are fetched from anywhere for as long as a slot is free.
    for (const auto& item : goodsOf(target))
      if (item->Get<DragAndDrop>()->id != kind)
        for (const Cell& cell : Sort().Cells())
          if (cell != target && FreeSlot(cell) >= 0 && std::abs(Apart(target, cell)) <= 1) {
            Bring(item, cell);
            break;
          }
    for (const Cell& cell : Sort().Cells())
      for (const auto& item : goodsOf(cell))
        if (cell != target && item->Get<DragAndDrop>()->id == kind && FreeSlot(target) >= 0) Bring(item, target);
  }
};

}   // namespace

TEST_F(GoodsSortTest, APlayedRoundIsWonByTouches) {
  StartSort(Level(8, 2, 5, 300) + "," + Level(8, 2, 6, 300) + "," + Level(8, 2, 6, 300));
  EXPECT_EQ(Counter(), "0/5");
  // One call closes a box at best, so 20 tries leave room for failed moves with 5 triples. A
  // stopped clock means that the round is over.
  for (int i = 0; i < 20 && Clock().IsRunning_(); i++) CloseABox();
  const std::string time = Time_();
  Tap(std::string(kScene) + "Play/Bar/Top/Pause");   // too late for a pause
  Run(0.6);
  EXPECT_EQ(Counter(), "5/5");
  EXPECT_EQ(Time_(), time);
  Run(4);
  EXPECT_EQ(Store::GetInt(kLevel), 2);
  EXPECT_EQ(StateMiniGames::GetCurrentLevel("mini_game_goods_sort"), 2);
  Tap("MiniGames/MiniGameUI/CanvasComplete(Clone)/Panel/Single/Button1");
  Run(3);
  EXPECT_FALSE(Scene::FindFirst<MiniGameManager>()->HasGame());
  EXPECT_TRUE(Scene::TryFind("Board/Directional Light")->IsActive());
}

TEST_F(GoodsSortTest, AShelfHoldsWholeTriplesAndRoomToSort) {
  // Most goods a shelf may hold. 8 boxes in 3 rings have 72 slots, so all 20 triples fit as 60
  // goods. 4 boxes in 2 rings have 24, which 8 triples would fill completely, so one is left out
  // and 21 remain.
  for (const auto& [level, most] : std::map<std::string, int>{{Level(8, 3, 20, 100), 60}, {Level(4, 2, 8, 100), 21}}) {
    SCOPED_TRACE(level);
    StartSort(level);
    // The filling may differ each time, hence ten shelves. Up to three triples fewer are accepted,
    // but the counter must match what really lies there and no box may begin already sorted.
    for (int i = 0; i < 10; i++) {
      int count = 0;
      for (const auto& [kind, goods] : Goods()) {
        EXPECT_EQ(goods % 3, 0) << kind;
        count += goods;
      }
      EXPECT_LE(count, most);
      EXPECT_GE(count, most - 9);
      EXPECT_EQ(Counter(), Format("0/{0}", count / 3));
      for (const Cell& cell : Sort().Cells()) EXPECT_FALSE(cell->CheckTrippleMatch());
      Sort().RestartGame();
      Run(1);
    }
    Restart();
  }
}

TEST_F(GoodsSortTest, TheFingerTurnsTheShelfAndTakesOnlyWhatFacesIt) {
  StartSort();
  const auto move = [&](float x) { Input::ReportPointer({x, 300}, true), Frames(); };
  // Moves 5 pixels, rests, and lifts the finger a little further on. Returns the speed during the
  // move and the turn after lifting, both rounded.
  const auto swipe = [&](float last) {
    move(500), move(500), move(505);
    const float speed = Sort().TurnSpeed();
    for (int i = 0; i < 3; i++) move(505);
    const float before = Sort().Yaw();
    Input::ReportPointer({505 + last, 300}, false);
    Frames();
    Run(0.6);
    return std::pair(RoundHalfToEven(speed), RoundHalfToEven(Sort().Yaw() - before));
  };
  // 5 pixels in a frame are 5 * 14 / 60 = 1.17 degrees, or 70 a second at 60 frames. Lifting 3
  // pixels away counts as a swipe and turns the shelf on by 15 degrees; 2 pixels do nothing.
  EXPECT_EQ(swipe(3), std::pair(-70, -15));
  EXPECT_EQ(swipe(2), std::pair(-70, 0));
  EXPECT_TRUE(Game::IsFacingToCamera(90));
  EXPECT_FALSE(Game::IsFacingToCamera(170));

  // Dropped beside every box, a thing goes home.
  Cell from;
  int slot = 0;
  for (const Cell& cell : Sort().Cells())
    for (int i = 0; i < 3; i++)
      if (!from && cell->row == 1 && !cell->IsFree(i)) from = cell, slot = i;
  BringToFront(from);
  const Ref<Node> item = from->itemsInCell[static_cast<size_t>(slot)];
  const Vec3 home = item->Position();
  Drag(PlaceOf(from, slot), {540, 350}, 0.3);
  EXPECT_LT((item->Position() - home).Length(), 0.01f);
  EXPECT_EQ(from->GetIndexOfItemInCell(item), slot);
}

TEST_F(GoodsSortTest, TheCountdownLosesWithLessThanASecondLeft) {
  StartSort();
  Clock().StartTimer(65);
  EXPECT_EQ(Time_(), "01:05");
  // Read and ignored, so that the sounds counted below belong to this countdown.
  Logged();
  // 1.1 seconds are left and the round still runs. Half a second later 0.6 are left, the display
  // says 00:00 and the round is lost.
  Run(63.9);
  EXPECT_FALSE(Scene::TryFind("MiniGames/MiniGameUI/CanvasGameOver(Clone)")->Get<Canvas>()->IsEnabled());
  Run(0.5);
  EXPECT_TRUE(Scene::TryFind("MiniGames/MiniGameUI/CanvasGameOver(Clone)")->Get<Canvas>()->IsEnabled());
  EXPECT_EQ(Time_(), "00:00");
  int ends = 0, ticks = 0;
  for (const std::string& line : Logged()) ends += line == "PlaySound: ClockEnd", ticks += line == "PlaySound: Clock";
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(ticks, 10);
  EXPECT_EQ(Store::GetInt(kLevel, 1), 1);
  Sort().ReviveGame();
  EXPECT_EQ(Clock().CountTime(), 180);
}

TEST_F(GoodsSortTest, TheFirstShelfExplainsItself) {
  StartSort("", true);
  Run(1);
  auto& tutorial = *Scene::FindFirst<TutorialManager>();
  EXPECT_EQ(tutorial.CurrentStep(), 1);
  // Boxes are numbered ring by ring, 8 to a ring, so these two stand one above the other and both
  // can be reached without turning the shelf.
  const Cell end = Sort().Cells().at(8 + 6), start = Sort().Cells().at(16 + 6);
  const std::string time = Time_();
  Drag(PlaceOf(start, 1), {540, 300}, 0.3);
  EXPECT_EQ(tutorial.CurrentStep(), 1) << "dropped beside the box it goes back";
  Drag(PlaceOf(start, 1), PlaceOf(end, 2), 0.3);
  EXPECT_EQ(tutorial.CurrentStep(), 2);
  Run(2.6);
  EXPECT_TRUE(Counter().starts_with("1/")) << Counter();
  // 40 pixels are too short for the tutorial to accept as a swipe, 60 are enough.
  Drag({500, 300}, {540, 300}, 0.2);
  EXPECT_EQ(tutorial.CurrentStep(), 2) << "a swipe is longer";
  Drag({500, 300}, {560, 300}, 0.2);
  Run(1.5);
  EXPECT_EQ(tutorial.CurrentStep(), 3);
  // The clock stands still during the whole tutorial, and the entry that marks it as done is
  // written after the last step. A player who leaves earlier therefore gets it again.
  EXPECT_EQ(Time_(), time);
  EXPECT_EQ(Store::GetInt("mini_game_mini_002_isTheFirstTimePlayingGS"), 0);
  TapAt({540, 300});
  TapAt({540, 300});
  Run(1.5);
  EXPECT_EQ(Store::GetInt("mini_game_mini_002_isTheFirstTimePlayingGS"), 1);
  EXPECT_NE(Time_(), time);
  EXPECT_FALSE(Scene::FindFirst<TutorialManager>());
}
