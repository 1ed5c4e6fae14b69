/*
 * Uses each booster on a level that was really spawned and checks the board's bookkeeping some
 * seconds later. Hold prepares the tray, Drop throws a booster among the toys and Use sets it off;
 * Left, Tray and pairCount then tell what was taken. Toys in the tray and boosters on the board
 * both stay in dragableObjects, so Left counts them too. Effects run over time, so the lengths of
 * the runs between the steps matter.
 */
#include "engine/scene/frame.h"
#include "engine/ui/controls/button.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_launch.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/board/wall_manager.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"
#include "tests/board/board_rig.h"

// What boosters do to a real heap.
class BoostersTest : public BoardRig {
 protected:
  void Play(int level = 12) {
    for (const TutorialItem item : TutorialData::Items) TutorialData::SetDidShow(item);
    StartGame(level);
    StateManager::I()->LoadState("Game");
    Run(1);
    // The bounds are brought up to date before the toys spawn into them.
    WallManager::I()->UpdateBoundsObject();
    Root().StartNewLevel(false);
    RunUntil([] { return !Board()->IsSpawning(); });
    Boosters = BoosterManager::I();
    Clock = Root().ClockController;
  }
  static int Left() { return static_cast<int>(Board()->dragableObjects.size()); }
  std::string Tray() {   // kinds as letters, in the order in which they came
    std::string text;
    std::map<int, char> names;
    // emplace keeps the letter of a kind that is already known, and a new kind gets the next one.
    // Kinds 7, 3, 3 read "ABB". Letters are given afresh on each call, so they tell the pattern of
    // the tray, not which toys are in it.
    for (const auto& held : Board()->holdObjects) text += names.emplace(held->index, static_cast<char>('A' + names.size())).first->second;
    return text;
  }
  // Puts so many of different kinds into the tray.
  void Hold(std::initializer_list<int> counts) {
    // Kinds that are already held are passed over, so a new group never completes an old one. With
    // one toy in the tray, Hold({2}) gives "ABB".
    std::set<int> used;
    for (const auto& held : Board()->holdObjects) used.insert(held->index);
    for (const int count : counts) {
      const auto isFree = [&](const auto& o) { return o->ObjectType == SpecialObject::SpecialObjectType::Normal && !used.contains(o->index); };
      // The board must still have a normal toy of an unused kind, as the result is used without a
      // check.
      const int kind = (*std::find_if(Board()->dragableObjects.begin(), Board()->dragableObjects.end(), isFree))->index;
      used.insert(kind);
      int missing = count;
      for (const auto& object : GameLogicController::Objects(Board()->dragableObjects))
        if (missing > 0 && object->index == kind && object->ObjectType == SpecialObject::SpecialObjectType::Normal)
          missing -= Board()->AddObjectToHolder(object, false, false);
    }
    Run(0.5);
  }
  Ref<DragableObject> Drop(SSObjectType type) {
    const auto made = BoosterLaunch::Make(type, 1);
    BoosterLaunch::Throw(made, {0, 3, -4}, 1);
    Run(2);
    return made[0];
  }
  void Use(const Ref<DragableObject>& object) { Boosters->OnUseObjectBooster(object); }

  Ref<BoosterManager> Boosters;
  Ref<ClockController> Clock;
};

TEST_F(BoostersTest, AHintCompletesWhatLiesInTheTray) {
  Play();
  const auto hint = [&](std::initializer_list<int> counts, const std::string& before, const std::string& after) {
    Hold(counts);
    EXPECT_EQ(Tray(), before);
    const int left = Left(), triples = Board()->pairCount;
    Boosters->OnHint();
    EXPECT_TRUE(Root().disableTouch);
    Run(1.6);
    EXPECT_EQ(Tray(), after) << before;
    EXPECT_EQ(Left(), left - 3);
    EXPECT_EQ(Board()->pairCount, triples - 1);
    EXPECT_FALSE(Root().disableTouch);
  };
  // The three cases build on one another. The first hint finds an empty tray and takes a whole
  // triple from the board. The second completes one of two single toys and leaves the other, which
  // reads "A" again. The third prefers the pair to that older single toy.
  hint({}, "", "");
  hint({1, 1}, "AB", "A");
  hint({2}, "ABB", "A");
}

// A box that was opened before delivers just what the hint is fetching.
TEST_F(BoostersTest, AHintThatComesTooLateGivesTouchBack) {
  Play();
  Hold({2});
  const int kind = Board()->holdObjects[0]->index;
  Boosters->OnHint();
  Run(0.2);
  // After 0.2 seconds the hint is still on its way. All others of its kind now go into the tray by
  // hand, so nothing is left for it to complete.
  for (const auto& object : GameLogicController::Objects(Board()->dragableObjects))
    if (object->index == kind && !Board()->IsObjectOnTray(object)) Board()->AddObjectToHolder(object, false, true);
  Run(1);
  EXPECT_EQ(Tray(), "");
  EXPECT_FALSE(Root().disableTouch);
}

TEST_F(BoostersTest, AHintLeavesAloneWhatLightningTakes) {
  Play(24);   // with hidden boxes
  // A reference to the live list: after the loop below it holds only toys of the hidden box's
  // kind.
  const auto& all = Board()->dragableObjects;
  const auto box = *std::find_if(all.begin(), all.end(), [](const auto& o) { return o->ObjectType == SpecialObject::SpecialObjectType::Hidden; });
  for (const auto& object : GameLogicController::Objects(all))
    if (object->index != box->index) Board()->ManualRemoveObject(object);
  // Marked as being taken away, these toys are no longer there for the hint, which must then not
  // keep touch disabled.
  for (const auto& object : all) object->PrepareToDespawn();
  Boosters->OnHint();
  Run(1);
  EXPECT_FALSE(Root().disableTouch);
}

TEST_F(BoostersTest, UndoReturnsTheLastOfTheTray) {
  Play();
  Hold({1, 2});
  const auto last = Board()->holdObjects.back();
  Boosters->OnUndo();
  Run(2.5);
  EXPECT_EQ(Tray(), "AB");
  EXPECT_TRUE(Board()->IsInPlay(last));
  EXPECT_FALSE(last->IsOut());
}

TEST_F(BoostersTest, AShuffleKeepsEverythingOnTheBoard) {
  Play();
  Hold({1, 2});
  const int left = Left();
  EXPECT_TRUE(Boosters->OnShuffle());
  // Touch comes back between 2.4 and 2.6 seconds. The booster itself takes longer: it is still
  // refused at 2.6 and ready again at 4.6.
  Run(2.4);
  EXPECT_TRUE(Root().disableTouch);
  Run(0.2);
  EXPECT_FALSE(Root().disableTouch);
  EXPECT_FALSE(Boosters->OnShuffle());
  Run(2);
  EXPECT_TRUE(Boosters->CanShuffle());
  EXPECT_EQ(Tray(), "ABB");
  EXPECT_EQ(Left(), left);
  for (const auto& object : Board()->dragableObjects) {
    if (Board()->IsObjectOnTray(object)) continue;
    EXPECT_FALSE(object->IsOut()) << object->UniqueID;
    EXPECT_TRUE(object->Body()->UsesGravity());
  }
}

TEST_F(BoostersTest, APausedShuffleLeavesTheBoardUntouchable) {
  Play();
  Boosters->OnShuffle();
  Run(0.5);
  StateManager::I()->LoadPopup("Pause");
  // 4.5 seconds in all, well past the 2.6 after which a shuffle that isn't paused has given touch
  // back.
  Run(4);
  EXPECT_TRUE(Root().disableTouch);
}

TEST_F(BoostersTest, TheMagnetTakesFiveTriplesAlong) {
  Play();
  const int left = Left(), triples = Board()->pairCount;
  Boosters->DoMagnetThing(0);
  // The 15 toys leave the list within the call, but their triples are counted off only as the
  // effect runs.
  EXPECT_EQ(Left(), left - 15);
  Run(1.7);
  EXPECT_EQ(Board()->pairCount, triples - 5);
  EXPECT_FALSE(Scene::TryFind("Boosters/Magnet")->IsActive());
}

TEST_F(BoostersTest, BoostersOnTheBoardWorkWhenTapped) {
  Play();
  using enum SSObjectType;
  // Taken before the first drop. A dropped booster adds itself to the list and leaves it when
  // used, so only toys remain in the sum: 3, 3, 3 and 9, which makes 18.
  const int left = Left();
  int taken = 0;
  for (const auto& [type, triples] : {std::pair{Hint, 1}, {Lightning, 1}, {Magnet1, 1}, {Magnet3, 3}}) {
    Use(Drop(type));
    Run(4);
    taken += 3 * triples;
    EXPECT_EQ(Left(), left - taken) << ToText(type);
    EXPECT_FALSE(Boosters->IsRunningEffectObjectBooster()) << ToText(type);
  }

  const auto time = Drop(ExtraTime2);
  const float before = Clock->remainTime;
  Use(time);
  Run(3);
  // The clock may run on during these three seconds, so less than the whole gain is asked for.
  EXPECT_GT(Clock->remainTime, before + 26);
  Use(Drop(Freeze));
  Run(1);
  EXPECT_TRUE(Clock->IsFreeze());
  Use(Drop(Shuffle));
  Run(1);
  EXPECT_FALSE(Boosters->CanShuffle());
  EXPECT_FALSE(Find<Button>("Game/Boosters/Shuffle")->IsUsable());

  const auto undo = Drop(Undo);
  Use(undo);
  Run(1);
  // The test has put nothing into the tray, so there is nothing to undo and the booster isn't
  // spent.
  EXPECT_TRUE(Board()->IsInPlay(undo));
}

TEST_F(BoostersTest, AFingerFindsThemAmongTheToys) {
  Play();
  Drop(SSObjectType::Hint);
  const int left = Left();
  TapModel("1428_Booster_Bulb");
  Run(3);
  // Three toys and the bulb itself, which was on the board when left was taken.
  EXPECT_EQ(Left(), left - 4);
}

TEST_F(BoostersTest, MagnetsWaitForOneAnother) {
  Play();
  const auto first = Drop(SSObjectType::Magnet1), second = Drop(SSObjectType::Magnet2);
  const int left = Left();
  Use(first);
  Use(second);
  Run(2);
  // The second magnet was used at once, yet after two seconds it still lies on the board and waits
  // for the first.
  EXPECT_TRUE(Board()->IsInPlay(second));
  Run(3);
  // The two magnets themselves, one triple for Magnet1 and two for Magnet2: 11 in all.
  EXPECT_EQ(Left(), left - 2 - 3 - 6);
  EXPECT_FALSE(BoosterManager::InMagnetAnimProgress);
}

TEST_F(BoostersTest, WhatIsLeftOfThemAtTheEndIsWorthACoin) {
  Play();
  // Four boosters lie there at the end. The freeze is used up and the first magnet is already
  // running; the waiting magnet and the undo pay one coin each, hence 2.
  const auto used = Drop(SSObjectType::Freeze), running = Drop(SSObjectType::Magnet1), waiting = Drop(SSObjectType::Magnet1);
  Drop(SSObjectType::Undo);
  Use(running);
  Use(waiting);
  Use(used);
  const int coins = GameData::GetCoin();
  for (const auto& object : GameLogicController::Objects(Board()->dragableObjects))
    if (!object->IsBoosterObject()) Board()->ManualRemoveObject(object);
  Board()->OnDragableObjectsRemove(false);
  Run(2.3);
  EXPECT_EQ(Left(), 0);
  EXPECT_EQ(GameData::GetCoin(), coins + 2) << "for those that nobody could use";
}

TEST_F(BoostersTest, AWinCountsEvenWhenTheAppEndsWhileTheyAreSweptUp) {
  Play();
  Drop(SSObjectType::Undo), Drop(SSObjectType::Freeze);
  const int coins = GameData::GetCoin(), level = GameData::GetCurrentLevel();
  for (const auto& object : GameLogicController::Objects(Board()->dragableObjects))
    if (!object->IsBoosterObject()) Board()->ManualRemoveObject(object);
  Board()->OnDragableObjectsRemove(false);
  Frames();
  // One frame after the last toy has gone, the sweep is still on and the level isn't counted yet.
  EXPECT_EQ(GameData::GetCurrentLevel(), level);
  // Going to the background has to count the win at once, as the app may not come back. After the
  // resume the sweep ends normally and must count neither level nor coins again.
  Frame::Pause();
  EXPECT_EQ(GameData::GetCurrentLevel(), level + 1);
  Frame::Resume();
  Run(5);
  EXPECT_EQ(GameData::GetCurrentLevel(), level + 1);
  EXPECT_EQ(GameData::GetCoin(), coins + 2);
}

// The button is off while six different toys lie in the tray: nobody taps another one before he may ask for help again.
TEST_F(BoostersTest, WhatMakesRoomInTheTrayOffersTheNextHint) {
  Play(20);
  Hold({1, 1, 1, 1, 1, 1});
  const Ref<Button> hint = Find<Button>("Game/Boosters/Hint");
  EXPECT_FALSE(hint->IsUsable());
  Use(Drop(SSObjectType::Hint));
  Run(2);
  // The booster completed one of the six kinds. Five single toys are left, and 5 + 2 fits into
  // seven cells again, so the button is on.
  EXPECT_EQ(Tray(), "ABCDE");
  EXPECT_TRUE(hint->IsUsable());
}

TEST_F(BoostersTest, LightningStrikesInTheTrayToo) {
  Play();
  Hold({2, 2, 1});
  const std::set<Ref<DragableObject>> held(Board()->holdObjects.begin(), Board()->holdObjects.end());
  // Toys marked willAbduction are out of reach for the lightning, so it has to choose a kind that
  // is held.
  for (const auto& object : Board()->dragableObjects)   // only what goes with the tray is left to strike
    object->willAbduction = std::none_of(held.begin(), held.end(), [&](const auto& h) { return h->index == object->index; });
  const int left = Left();
  Boosters->StartRoutine(Boosters->OnLightningHit(1));
  Run(0.8);
  // The tray is put in order between the strike's start and its end, when its positions may shift
  // under the toys that were chosen.
  Board()->OganizeHoldObjects();   // as after a tap
  Run(2.2);
  EXPECT_EQ(Left(), left - 3);
  EXPECT_LT(Tray().size(), 5u);
  // No toy that was struck may remain in the tray's list.
  for (size_t i = 0; i < Board()->holdObjects.size(); i++) EXPECT_TRUE(Board()->IsInPlay(Board()->holdObjects[i]));
}
