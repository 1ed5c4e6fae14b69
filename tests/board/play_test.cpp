/*
 * Plays levels on the real board and checks the tray, the clock and the ways in which a level can
 * end. The helpers choose toys from dragableObjects; a test then either touches them at their
 * pixel, which goes through camera and physics, or puts them into the tray directly with Add.
 * Merges, popups and returns take game time, so Run stands between an action and the check of its
 * late effects. Where a test needs a second case, it restarts the game first.
 */
#include "engine/device/input.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/wall_manager.h"
#include "game/flow/level_end/state_time_up.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "tests/board/board_rig.h"
#include "tools/drive/bot.h"

class PlayTest : public BoardRig {
 public:
  // One object of each kind that lies free, in the order of the board.
  static std::vector<Ref<DragableObject>> OneOfEach() {
    std::vector<Ref<DragableObject>> found;
    std::set<int> kinds;
    // insert tells whether the index is new, so the first normal toy of a kind is taken and its
    // likes are passed over.
    for (const auto& object : Board()->dragableObjects)
      if (object->ObjectType == SpecialObject::SpecialObjectType::Normal && kinds.insert(object->index).second) found.push_back(object);
    return found;
  }
  // ObjectType isn't looked at, so a hidden toy of this kind would be found too.
  static std::vector<Ref<DragableObject>> AllOf(int kind) {
    std::vector<Ref<DragableObject>> found;
    for (const auto& object : Board()->dragableObjects)
      if (object->index == kind) found.push_back(object);
    return found;
  }
  // No touch is involved, so it doesn't matter whether the toy is covered or touches are disabled.
  static void Add(const Ref<DragableObject>& object) { Board()->AddObjectToHolder(object, false, true); }
  static Vec2 PixelOf(const Ref<DragableObject>& toy) { return Root().CameraMain->WorldToScreen(toy->GetNode()->Position()).XY(); }
  // The first collider that the ray meets must belong to the toy, so a toy that is covered at this
  // pixel doesn't count. The ray is limited to the layers that the camera shows.
  static bool LiesAt(const Ref<DragableObject>& toy, Vec2 pixel) {
    const Ray ray = Root().CameraMain->ScreenRay(pixel);
    const auto hit = Physics::Raycast(ray.from, ray.direction, 1000, Root().CameraMain->Layers().bits);
    return hit && hit->collider->GetNode()->IsBelow(toy->GetNode());
  }
  // A toy that no other covers, of the kind that the tray wants most.
  static Ref<DragableObject> NextInSight() {
    Ref<DragableObject> best;
    // Starts below zero so that a toy without any match in the tray can still be chosen.
    long most = -1;
    for (const auto& toy : Board()->dragableObjects) {
      if (toy->ObjectType != SpecialObject::SpecialObjectType::Normal || Board()->IsObjectOnTray(toy)) continue;
      const long same = std::ranges::count_if(Board()->holdObjects, [&](const auto& held) { return held->index == toy->index; });
      // The count is compared first, which saves a ray for toys that couldn't beat the best one.
      // On a tie the earlier toy stays.
      if (same > most && LiesAt(toy, PixelOf(toy))) best = toy, most = same;
    }
    return best;
  }
  static std::string Tray() {   // "AAB": a letter for each kind, in the order of their coming
    std::string text;
    // emplace leaves a known kind as it is; a new one gets the map's size so far, so the first is
    // 0 or A and the second 1 or B.
    for (const auto& held : Board()->holdObjects) text += static_cast<char>('A' + letters.emplace(held->index, letters.size()).first->second);
    return text;
  }
  static bool Shows(const std::string& popup) { return StateManager::I()->IsPopupShowing(popup); }
  // All but one triple is gone, and two of it lie in the tray.
  static Ref<DragableObject> LeaveTheLastOne() {
    const auto last = AllOf(OneOfEach()[0]->index);
    // Loops over a copy, because removing objects changes the board's own list.
    for (const auto& object : std::vector(Board()->dragableObjects))
      if (object->index != last[0]->index) Board()->ManualRemoveObject(object);
    // The count of triples has to match the one that is left, so that completing it ends the
    // level.
    Board()->UpdatePairCount();
    Add(last[0]), Add(last[1]);
    return last[2];
  }

  // Kept between calls, so that a kind has the same letter while the tray changes. It also
  // outlives a test, so whoever compares letters must clear it first.
  inline static std::map<int, size_t> letters;
};

TEST_F(PlayTest, AWholeLevelIsPlayedByTouchesAndLeadsToTheNext) {
  StartGame(4);
  Run(1);
  Tap("Home/Panel/Play/Button");
  RunUntil([] { return Shows("StateBoosterSelect") && !StateManager::I()->IsBusy(); });
  Tap("StateBoosterSelect/Panel/ButtonPlay/Button");
  RunUntil([] { return Board()->IsSpawning(); });
  const Bot::Game game = Bot(1).Play();
  EXPECT_EQ(game.end, PlayEnd::Won);
  EXPECT_GT(game.taps, 20);
  // Level 4 is stored as 3, so a stored 4 means that level 5 comes next.
  EXPECT_EQ(GameData::GetCurrentLevel(), 4);
  RunUntil([] { return Shows("StarMultiple"); });
}

TEST_F(PlayTest, ATapCountsWhenTheFingerWasTooEarly) {
  StartLevel(4);
  // The highest toy is the least likely to be covered, so a touch at its pixel should hit it and
  // no other.
  const auto highest = *std::max_element(Board()->dragableObjects.begin(), Board()->dragableObjects.end(),
                                         [](const auto& a, const auto& b) { return a->GetNode()->Position().y < b->GetNode()->Position().y; });
  const Vec2 at = Root().CameraMain->WorldToScreen(highest->GetNode()->Position()).XY();
  // The finger goes down while touches are off and is lifted when they are back on. The board must
  // still take this as one tap.
  Root().disableTouch = true;
  Input::ReportPointer(at, true);
  Frames(3);
  EXPECT_FALSE(Board()->MouseState());
  Root().disableTouch = false;
  Input::ReportPointer(at, false);
  Frames();
  EXPECT_EQ(Board()->holdObjects.size(), 1u);
}

// Ten taps a second complete triple after triple: stars, sparks and toys fly all over the board.
TEST_F(PlayTest, NoTapIsLostInFastPlay) {
  StartLevel(24);
  // Counts the toys outside the tray. A tap that works lowers it by one even when it completes a
  // triple: three leave the board's list and two leave the tray.
  const auto left = [] { return Board()->dragableObjects.size() - Board()->holdObjects.size(); };
  int lost = 0;
  for (int taps = 0; taps < 60; taps++) {
    // With more than four toys held, a few unlike ones could fill the seven cells and end the
    // level.
    if (Board()->holdObjects.size() > 4) {   // room for the next triples
      for (const auto& held : GameLogicController::Objects(Board()->holdObjects)) Board()->ManualRemoveObject(held);
      Run(0.3);
    }
    const Ref<DragableObject> toy = NextInSight();
    ASSERT_TRUE(toy);
    const size_t before = left();
    const Vec2 pixel = PixelOf(toy);
    TapAt(pixel);
    Frames(2);
    const bool waits = BoosterManager::InMagnetAnimProgress;    // a tap has hit a magnet that the row of triples earned
    lost += left() == before && !waits && LiesAt(toy, pixel);   // it hasn't rolled away
  }
  EXPECT_EQ(lost, 0);
}

TEST_F(PlayTest, AToyIsLetGoWhenAPopupComesUnderTheFinger) {
  StartLevel(4);
  const auto toy = OneOfEach()[0];
  Input::ReportPointer(Root().CameraMain->WorldToScreen(toy->GetNode()->Position()).XY(), true);
  Run(0.1f);
  ASSERT_TRUE(Board()->CurrentSelectedDragableObject);
  // The finger is lifted while the board is out of play. When play goes on, the toy must be
  // neither still selected nor in the tray.
  Board()->SetOutOfBox(true);
  Run(0.1f);
  Input::ReportPointer(Input::PointerPosition(), false);
  Run(0.1f);
  Board()->SetOutOfBox(false);
  Run(0.1f);
  EXPECT_FALSE(Board()->CurrentSelectedDragableObject);
  EXPECT_EQ(Board()->holdObjects.size(), 0u);
}

TEST_F(PlayTest, KindsStandTogetherInTheTrayAndThreeLeaveAtOnce) {
  StartLevel(4);
  const auto kinds = OneOfEach();
  const auto first = AllOf(kinds[0]->index);
  // Makes the first kind that is added below an A.
  letters.clear();
  // They come as A, B, A, and the second A moves in beside the first.
  Add(first[0]), Add(kinds[1]), Add(first[1]);
  EXPECT_EQ(Tray(), "AAB");
  Add(kinds[2]);
  const size_t all = Board()->dragableObjects.size();
  // The third A takes all three out of the tray and the board's list within this call, while the
  // toys stay active until their merge is over.
  Add(first[2]);
  EXPECT_EQ(Tray(), "BC");
  EXPECT_EQ(Board()->dragableObjects.size(), all - 3);
  Add(kinds[3]);   // is taken while the three still merge
  EXPECT_EQ(Tray(), "BCD");
  EXPECT_TRUE(first[0]->IsActive());
  Run(0.6);
  EXPECT_FALSE(first[0]->IsActive());
  // One triple fewer than before: 60 objects would give 60 / 3 - 1 = 19.
  EXPECT_EQ(Board()->pairCount, static_cast<int>(all / 3) - 1);
}

TEST_F(PlayTest, AFullTrayIsLostOnceWithTheExtraBoxOneLater) {
  for (const bool extraBox : {false, true}) {
    if (extraBox) Restart();
    StartLevel(24);
    Board()->ExtraBoxActivated = extraBox;
    const auto kinds = OneOfEach();
    const size_t cells = extraBox ? 8 : 7;
    // Leaves one cell free: six unlike toys for seven cells, seven for eight. Up to here the level
    // mustn't be lost.
    for (size_t i = 0; i + 1 < cells; i++) Add(kinds[i]);
    Run(0.3);
    EXPECT_FALSE(Shows("TimeUp"));
    Add(kinds[cells - 1]);
    // The tray is full now and must refuse one more toy.
    EXPECT_FALSE(Board()->AddObjectToHolder(kinds[cells], false, true));
    Run(0.3);
    EXPECT_TRUE(Shows("TimeUp"));
    // The same popup serves both losses. This flag tells that the tray ended the level and not the
    // clock.
    EXPECT_FALSE(StateTimeUp::IsTimeUp);
    EXPECT_EQ(GameData::GetGameData(), "");
    EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::DidShowContinueAfterLoseGame), 1);

    // Eight toys are enough to empty the tray with the extra box as well as without it.
    Root().OnContinue({{"objectToReturn", 8}});
    Run(1);
    EXPECT_TRUE(Board()->holdObjects.empty());
    EXPECT_FALSE(Board()->IsOutOfBox());
    EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::DidShowContinueAfterLoseGame), 0);
  }
}

// Time over, a full tray and the last triple may fall into the same moment: exactly one of them happens.
TEST_F(PlayTest, ALevelHasOneEnd) {
  struct Case {
    const char* what;
    double secondsLeft;   // when the last triple is completed
    bool won;
  };
  for (const Case& c : {Case{"the last triple is tapped in time and merges after it", 0.1, true}, Case{"it comes too late", -0.1, false}}) {
    SCOPED_TRACE(c.what);
    Restart();
    StartLevel(4);
    const auto third = LeaveTheLastOne();
    Root().ClockController->Init(0.5f, 60);
    // 0.5 - 0.1 waits 0.4 seconds and leaves a tenth on the clock; 0.5 + 0.1 waits 0.6 seconds, a
    // tenth too long.
    Run(0.5 - c.secondsLeft);
    // Add doesn't go through touches, so the test itself checks that a player could still have
    // tapped.
    if (!StateManager::I()->IsPopupShowing("TimeUp") && !Root().disableTouch) Add(third);
    Run(6);
    EXPECT_EQ(Board()->IsComplete(), c.won);
    EXPECT_EQ(Shows("TimeUp"), !c.won);
    // Level 4 is stored as 3 and moves on to 4 when it is won.
    EXPECT_EQ(GameData::GetCurrentLevel(), c.won ? 4 : 3);
  }

  SCOPED_TRACE("the tray fills up in the clock's last tenth of a second");
  Restart();
  StartLevel(24);
  const auto kinds = OneOfEach();
  Root().ClockController->Init(0.1f, 60);
  for (size_t i = 0; i < 7; i++) Add(kinds[i]);
  Run(3);
  // Both losses are due, and the clock's is the one that is shown first.
  EXPECT_TRUE(StateTimeUp::IsTimeUp);
  Root().OnContinue({{"timeBonus", 60}, {"objectToReturn", 8}});
  StateManager::I()->ExitPopUp();
  Run(2);
  EXPECT_TRUE(Board()->IsOutOfBox()) << "the tray is still full, and that is offered next";
  // The second offer is about the tray, so the first one's flag must have been taken back.
  EXPECT_FALSE(StateTimeUp::IsTimeUp);
}

TEST_F(PlayTest, WhatComesOutOfABoxEntersTheTrayOnce) {
  StartLevel(4);
  const auto three = AllOf(OneOfEach()[0]->index);
  // Turned into a hidden toy by hand, so that the box holds just what completes the two in the
  // tray.
  three[0]->ObjectType = SpecialObject::SpecialObjectType::Hidden;
  Add(three[1]), Add(three[2]);
  Board()->UnBox(three[0], false);
  Run(0.1);
  Add(Board()->dragableObjects.back());   // a second tap is faster than the box
  Run(1);
  EXPECT_TRUE(Board()->holdObjects.empty());
  // A toy that was counted twice or left behind would show as a remainder here.
  EXPECT_EQ(Board()->dragableObjects.size() % 3, 0u);
}

TEST_F(PlayTest, AnObjectThatIsReturnedTwiceKeepsItsMass) {
  StartLevel(4);
  const auto object = OneOfEach()[0];
  const float mass = object->Body()->Mass();
  for (int i = 0; i < 2; i++) {
    Add(object);
    Run(0.4);
    Board()->RemoveObjectOnHolder(object);
    // A returned toy is heavier for a while. The second return starts 0.8 seconds after the first;
    // if the raised mass were then taken for the toy's own, it would stay that heavy.
    EXPECT_GT(object->Body()->Mass(), mass * 10);
    Run(0.4);
  }
  Run(3);
  EXPECT_EQ(object->Body()->Mass(), mass);
  EXPECT_FALSE(WallManager::I()->IsOutSizeOfBoard(object->GetNode()));
}

TEST_F(PlayTest, TheClockStandsWhileNobodyCanPlay) {
  StartLevel(4);
  const auto clock = Root().ClockController;
  // Lets a second pass and tells whether the clock has lost time in it.
  const auto runs = [&] {
    const float before = clock->remainTime;
    Run(1);
    return clock->remainTime < before;
  };
  EXPECT_TRUE(runs());
  Root().OnPause_();
  EXPECT_FALSE(runs());
  Root().OnResume();
  Root().OnPause_();   // again within the moment that resuming takes
  // The first resume, still under way, mustn't start the clock beneath the second pause.
  EXPECT_FALSE(runs());
  Root().OnResume();
  EXPECT_TRUE(runs());

  // The same race with the way home: the resume that has just begun mustn't start the clock of a
  // level that was left.
  Root().OnPause_();
  Root().OnResume();
  StateManager::I()->LoadState("Home");
  Root().OnGameToHome();
  EXPECT_FALSE(runs());
  EXPECT_TRUE(Board()->dragableObjects.empty());
}

// Hints and boxes that were under way end beneath the pause.
TEST_F(PlayTest, NoLevelEndsBeneathThePause) {
  const auto pause = [this] {
    StateManager::I()->LoadPopup("Pause");
    Root().OnPause_();
    Run(1);
  };
  const auto goOn = [this] {
    StateManager::I()->ExitPopUp();
    Root().OnResume();
    Run(2);
  };
  StartLevel(24);
  const auto kinds = OneOfEach();
  // Seven unlike toys fill the tray, and the pause comes before the loss is shown. The loss has to
  // wait until play goes on.
  for (size_t i = 0; i < 7; i++) Add(kinds[i]);
  pause();
  EXPECT_FALSE(Shows("TimeUp"));
  goOn();
  EXPECT_TRUE(Shows("TimeUp"));

  Restart();
  StartLevel(4);
  // The level is as good as won, but its last three haven't merged when the pause comes.
  Add(LeaveTheLastOne());
  pause();
  EXPECT_FALSE(Board()->IsComplete());
  goOn();
  EXPECT_TRUE(Board()->IsComplete());

  SCOPED_TRACE("a level that is left while three are about to merge");
  Restart();
  StartLevel(4);
  const auto last = LeaveTheLastOne();
  Add(last);
  Root().OnGameToHome();
  // Merging toys are no longer in the board's lists, and leaving the level must put them away all
  // the same.
  EXPECT_FALSE(last->IsActive());
}
