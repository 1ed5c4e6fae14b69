/*
 * Plays one level with random taps, boosters and pauses until it is won, and checks the board's
 * rules after each frame that Wait runs. DoAnything picks an action, Wait lets a random time pass,
 * and the loop of the test answers the popups that come up, so that play can go on. The random
 * numbers start from a fixed seed, which keeps the sequence of draws the same from run to run.
 */
#include "engine/render/camera.h"
#include "engine/ui/touches.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/counters/clock_controller.h"
#include "game/flow/state_game.h"
#include "game/player/booster_type.h"
#include "tests/board/board_rig.h"

// Plays without sense or patience: everything at any moment. Whatever happens, the board stays whole and the level can be won.
class WildPlayTest : public BoardRig {
 public:
  void Check() {
    const auto board = Board();
    // A set drops duplicates, so a size that differs from the list's means that an object is in it
    // twice. Sets are also sorted, which std::ranges::includes below requires.
    const std::set<Ref<DragableObject>> all(board->dragableObjects.begin(), board->dragableObjects.end());
    const std::set<Ref<DragableObject>> held(board->holdObjects.begin(), board->holdObjects.end());
    std::map<int, int> kinds;
    for (const auto& object : held) kinds[object->index]++;
    ASSERT_EQ(all.size(), board->dragableObjects.size()) << "one is twice in play";
    ASSERT_EQ(held.size(), board->holdObjects.size()) << "one is twice in the tray";
    ASSERT_LE(held.size(), 7u);
    ASSERT_TRUE(std::ranges::includes(all, held)) << "the tray holds what is out of play";
    for (const auto& [kind, count] : kinds) ASSERT_LT(count, 3) << "three of a kind stay in the tray";
    // Touches may be off for a while, but not for eight seconds on end with no popup open and the
    // level unfinished. A frame in which this doesn't hold sets the sum back to zero.
    const bool isDeaf = Root().disableTouch && !StateManager::I()->AnyShowingPopup() && !board->IsComplete();
    deaf = isDeaf ? deaf + kFrame : 0;
    ASSERT_LT(deaf, 8) << "touches never come back";
  }

  void Wait(double seconds) {
    // ASSERT leaves just the function it stands in, so the loops have to ask for a fatal failure
    // themselves.
    for (; seconds > 0 && !HasFatalFailure(); seconds -= kFrame) Frames(), Check();
  }

  void TapToy(bool isBooster) {
    std::vector<Ref<DragableObject>> choice, wanted;   // wanted: a kind that the tray has
    for (const auto& object : Board()->dragableObjects)
      if (object->IsBoosterObject() == isBooster && !Board()->IsObjectOnTray(object)) {
        choice.push_back(object);
        if (std::ranges::any_of(Board()->holdObjects, [&](const auto& other) { return other->index == object->index; })) wanted.push_back(object);
      }
    // Range leaves out its upper end, so four times in five a kind from the tray is preferred.
    // Taps without any preference would fill the tray too often to win.
    if (!wanted.empty() && random.Range(0, 5)) choice = wanted;
    if (choice.empty()) return;
    const auto& object = choice[static_cast<size_t>(random.Range(0, static_cast<int>(choice.size())))];
    const Vec2 at = Root().CameraMain->WorldToScreen(object->GetNode()->Position()).XY();
    // A toy may lie behind a button, and a tap there would press the button instead.
    if (!Touches::IsOverInterface(at)) TapAt(at);
  }

  void TapButton(const std::string& path) {
    // A button that doesn't exist or is inactive at the moment is passed over.
    if (const auto button = Scene::TryFind(path); button && button->IsActive()) TapAt(button->WorldRect().Centre());
  }

  void DoAnything() {
    constexpr SSObjectType kBoosters[] = {SSObjectType::Shuffle, SSObjectType::Freeze,  SSObjectType::Hint,      SSObjectType::Magnet1,
                                          SSObjectType::Undo,    SSObjectType::Magnet3, SSObjectType::Lightning, SSObjectType::ExtraTime1};
    constexpr const char* kButtons[] = {"Boosters/Hint", "Boosters/Undo", "Boosters/Shuffle", "Boosters/Freeze", "Panel/TopRight/Pause"};
    // From 0 to 19: 15 of 20 draws tap a toy, 2 press a button, 1 spawns a booster and 2 tap a
    // booster on the board.
    const int what = random.Range(0, 20);
    if (what < 15)
      TapToy(false);
    else if (what < 17)
      TapButton(std::string("Game/") + kButtons[random.Range(0, 5)]);
    else if (what < 18)
      BoosterManager::I()->SpawnBooster(kBoosters[random.Range(0, 8)], {0, 3, -4});
    else
      TapToy(true);
  }

  Random random{5};
  double deaf = 0;
};

TEST_F(WildPlayTest, TheBoardStaysWholeAndTheLevelCanBeWon) {
  StartLevel(12);
  // A large stock keeps the booster buttons usable for the whole level; the interface has to be
  // told of the new totals.
  for (const BoosterType type : ValuesOf<BoosterType>()) BoosterTypeExtensions::SetTotal(type, 1000);
  StateManager::I()->StateGame->UpdateBoosterUI();
  // The limit ends the test even if the level can't be won.
  for (int i = 0; i < 3000 && !Board()->IsComplete() && !HasFatalFailure(); i++) {
    if (StateManager::I()->IsPopupShowing("TimeUp")) {
      Wait(1);
      StateManager::I()->ExitPopUp();
      // Gives both time and free cells, so play can go on whether the clock or the tray ended it.
      Root().OnContinue({{"timeBonus", 60}, {"objectToReturn", 3}});
      Wait(1.5);
    } else if (StateManager::I()->AnyShowingPopup()) {
      Wait(0.5);
      TapButton("Pause/Panel/Contents/Resume/Button");
      Wait(0.5);
    } else {
      DoAnything();
      Wait(random.Range(0.0f, 0.3f));
    }
  }
  EXPECT_TRUE(Board()->IsComplete());
  Run(8);
  EXPECT_TRUE(StateManager::I()->AnyShowingPopup()) << "nothing follows the end";
}
