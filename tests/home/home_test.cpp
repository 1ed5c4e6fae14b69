/*
 * Starts the game from its first scene and checks home as a player meets it: the way there, what
 * it shows, where its buttons lead and whether it fits the screen. Most tests begin with
 * StartGame, which silences popups so that taps reach home itself. Where the level changes later,
 * it is replaced and OnReplaced raised, so the running home has to redraw. Times passed to Run are
 * part of what is tested in the boot tests, and mere waiting in the others.
 */
#include "game/home/state_home.h"

#include "engine/device/screen.h"
#include "engine/scene/frame.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/touches.h"
#include "game/app/adaptation/safe_area_panel.h"
#include "game/app/state_manager.h"
#include "game/app/toast.h"
#include "game/core/constant.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/player/game_data.h"
#include "services/service.h"
#include "tests/home/quiet_home.h"
#include "tests/rig/rig.h"

// The real game from its first moment.
class HomeTest : public Rig {
 public:
  void StartGame() {
    if (GameData::GetCurrentLevel() == 0) GameData::SetCurrentLevel(1);   // new players begin with a level
    KeepHomeQuiet();
    Scene::Load(0);
    // Marks the remote values as fetched, so that the boot doesn't spend its waiting time on them.
    FirebaseRemoteConfigMgr::isFinish = true;
    Run(3);
    ASSERT_EQ(StateManager::I()->CurrentStateName(), "Home");
  }
};

TEST_F(HomeTest, TheSplashStaysUntilHomeIsThere) {
  GameData::SetCurrentLevel(1);
  KeepHomeQuiet();
  Scene::Load(0);
  FirebaseRemoteConfigMgr::isFinish = true;
  // At 1.9 seconds the first scene is still active. At 2.3 the main scene is, with the splash
  // still over it, and at 2.7 the splash is gone. The middle check matters: without the overlap
  // the player would see a gap.
  Run(1.9);   // a second for the toys, one for a consent form that might come
  EXPECT_EQ(Scene::Active(), 0);
  Run(0.4);
  EXPECT_EQ(Scene::Active(), Constant::MainSceneIndex);
  EXPECT_TRUE(Scene::TryFind("Splash"));
  Run(0.4);
  EXPECT_FALSE(Scene::TryFind("Splash"));   // it has faded
  EXPECT_TRUE(StateHome::Find()->IsShown());
  EXPECT_FALSE(StateManager::I()->IsShieldEnabled());
}

TEST_F(HomeTest, TheGameWaitsForRemoteValuesButNotForever) {
  // A silent service never answers, so only the game's own time limit can end the wait. It lies
  // between 5 and 6 seconds.
  Services::SetScript("FirebaseApp.CheckAndFixDependencies", {.silent = true});
  Scene::Load(0);
  Run(5);
  EXPECT_EQ(Scene::Active(), 0);
  Run(1);
  EXPECT_EQ(Scene::Active(), Constant::MainSceneIndex);
}

TEST_F(HomeTest, ALockedButtonSaysFromWhichLevelOn) {
  Time::SetNow({2026, 12, 24, 10, 0, 0});   // an event sells something, too
  StartGame();
  Run(4);   // the buttons come one after the other
  EXPECT_EQ(Find<CanvasGroup>("Home/Panel/Top/Right/Buttons/ButtonEventOffer(Clone)")->Alpha(), 0) << "the next two are enough";
  // Each entry holds the player's level, the lock to tap and the level the toast must name. The
  // event offer needs a player at 6: at 2 it is still hidden, and by 6 the piggy bank, which opens
  // at 5, no longer counts as locked.
  for (const auto& [player, lock, level] :
       {std::tuple(2, "Left/Buttons/ButtonMiniGame/Button/Lock", 9), std::tuple(2, "Right/Buttons/ButtonPiggyBank/Button/Lock", 5),
        std::tuple(6, "Right/Buttons/ButtonEventOffer(Clone)/XMas2025/lockIcon", 10)}) {
    // The first two entries share level 2, so the level is replaced only before the third.
    if (GameData::GetCurrentLevel() + 1 != player) {
      GameData::ForceUpdateLevel(player - 1);
      GameData::OnReplaced->Raise();
      Run(1);
    }
    Tap("Home/Panel/Top/" + std::string(lock) + "/Tap");
    Run(0.2);
    EXPECT_EQ(Toast::Instance()->GetNode()->AllBelow<Text>().back()->GetText(), Format("Unlock at level {0}", level));
    Run(6);   // until it has faded
  }
}

TEST_F(HomeTest, ShowsWhatThePlayerHasAndLeadsOn) {
  GameData::SetCurrentLevel(24);
  GameData::SetCoin(1250);
  StartGame();
  EXPECT_EQ(Find<Text>("Home/Panel/Top/Coins/Text")->GetText(), "1250");
  EXPECT_EQ(Find<Text>("Home/Panel/Play/Button/Level")->GetText(), "LEVEL 25");
  // A bare panel takes the place of the real popup's layout, so the test depends only on the popup
  // being opened by Play. It must be written before the tap loads it.
  WriteAsset("States/StateBoosterSelect.xml", R"(<GameState moveablePanel="Panel"><Node name="Panel"/></GameState>)");
  Tap("Home/Panel/Play/Button");
  Frames();
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("StateBoosterSelect"));
}

TEST_F(HomeTest, AButtonIsPressedOnItsTitleToo) {
  GameData::SetCurrentLevel(31);
  StartGame();
  Run(2);
  // Makes sure that the level really brought the late buttons; otherwise the loop could pass with
  // few titles to look at.
  ASSERT_TRUE(Scene::TryFind("Home/Panel/Top/Right/Buttons/ButtonEndlessOffer"));
  for (const char* column : {"Left", "Right"}) {
    for (const Ref<Text>& title : Scene::TryFind(Format("Home/Panel/Top/{0}/Buttons", column))->AllBelow<Text>()) {
      if (!title->GetNode()->IsActive() || title->GetText().empty()) continue;
      // Asks what a finger would hit in the middle of the title. A title that takes touches itself
      // is fine as long as a button lies above it in the tree.
      const Ref<Node> hit = Touches::At(title->GetNode()->WorldRect().Centre());
      EXPECT_TRUE(hit && hit->TryGetAbove<Button>()) << title->GetNode()->Path();
    }
  }
}

TEST_F(HomeTest, PlayOnTheLockedBoardsLeadsBackToHome) {
  StartGame();
  Tap("Home/Bottom/Bar/Ranking");
  Run(1);
  Tap("Home/Ranking/Safe/Board/Players/Panel/Locked/Layer/Play/Button");
  Run(1);
  Tap("StateBoosterSelect/Panel/Frame/ButtonClose");
  Run(1);
  EXPECT_TRUE(Scene::TryFind("Home/Bottom/Bar/Home/Text")->IsActive()) << "the boards went away with the tap on Play";
}

TEST_F(HomeTest, AnotherPhonesGameBringsWhatItsLevelOpens) {
  StartGame();
  // Puts in a level as another phone's save would and describes home in one string, the sprite of
  // Play plus " locked" when the cauldron has its lock. Level 30 gives "button-red", 21 gives
  // "button-green locked".
  const auto turnsTo = [this](int level) {
    GameData::ForceUpdateLevel(level - 1);
    GameData::OnReplaced->Raise();
    Run(2);
    const bool isLocked = Scene::TryFind("Home/Panel/Top/Left/Buttons/ButtonMagicCauldron/Cauldron/Button/Lock")->IsActive();
    return Find<Image>("Home/Panel/Play/Button")->Sprite()->Name() + (isLocked ? " locked" : "");
  };
  EXPECT_EQ(turnsTo(30), "button-red");   // a hard one
  Frame::Pause();
  Frame::Resume();
  Run(2);
  EXPECT_FALSE(Scene::TryFind("Home/Panel/Top/Weekly/Button/objectUIAvailable/offlineUI")->IsActive());
  // Going down matters as much as going up: a feature opened by level 30 has to lock again at 21.
  EXPECT_EQ(turnsTo(21), "button-green locked");
}

TEST_F(HomeTest, KeepsClearOfANotch) {
  Screen::Set(1080, 2340);
  Screen::SetInsets(0, 90, 0, 60);
  StartGame();
  EXPECT_FLOAT_EQ(Find<SafeAreaPanel>("Home/Panel/Top")->GetBottomOffset(), 60);
  // The upper inset of 90 leaves 2340 - 90 = 2250 as the highest free pixel, and y grows upwards.
  EXPECT_LT(Find<Button>("Home/Panel/Top/Coins")->GetNode()->WorldRect().Max().y, 2250);
  EXPECT_FLOAT_EQ(Scene::TryFind("Home/Bottom/Bar")->Size().y, 220);
  EXPECT_FLOAT_EQ(Scene::TryFind("Home/Panel/Play")->AnchoredPosition().y, 340);
}

TEST_F(HomeTest, FitsEveryPhone) {
  StartGame();
  for (const Vec2 size : {Vec2{1080, 1920}, Vec2{1080, 2520}, Vec2{1536, 2048}, Vec2{540, 960}}) {
    Screen::Set(static_cast<int>(size.x), static_cast<int>(size.y));
    Frames(2);
    // One pixel of slack on each side keeps rounding from counting as lying outside.
    const Rect screen = Rect::Between({-1, -1}, size + Vec2{1, 1});
    auto buttons = StateHome::Find()->GetNode()->AllBelow<Button>();
    std::erase_if(buttons, [](const Ref<Button>& button) {   // of features that unlock much later, or in a drawer
      const auto group = button->GetNode()->TryGetAbove<CanvasGroup>();
      return group && group->Alpha() == 0;
    });
    ASSERT_GE(buttons.size(), 3u);
    for (const Ref<Button>& button : buttons) {
      // A child named Reach, where there is one, is the area that takes the touch, so it is
      // measured instead of the smaller picture.
      const Ref<Node> reach = button->GetNode()->TryFind("Reach");
      const Rect place = (reach ? reach : button->GetNode())->WorldRect();
      EXPECT_GE(place.height, 87.9f * Screen::Unit()) << button->Path();
      EXPECT_TRUE(screen.Contains(place.Min()) && screen.Contains(place.Max())) << button->Path() << " at " << size.x << " x " << size.y;
      for (const Ref<Button>& other : buttons) {
        const Rect theirs = other->GetNode()->WorldRect();
        // Shrunk by a pixel on each side, so that neighbours which merely touch don't count as
        // overlapping.
        const Rect inner = Rect::Between(theirs.Min() + Vec2{1, 1}, theirs.Max() - Vec2{1, 1});
        EXPECT_TRUE(other == button || !place.Overlaps(inner)) << button->Path() << " lies on " << other->Path();
      }
    }
    for (const Ref<Text>& text : StateHome::Find()->GetNode()->AllBelow<Text>()) {
      // The text's own size is in layout units and is scaled to pixels before it is compared.
      // Measuring the drawn text instead of its box also finds words that run beyond the box.
      const Vec2 half = text->ShownSize() * Screen::Unit() / 2, middle = text->GetNode()->WorldRect().Centre();
      EXPECT_TRUE(screen.Contains(middle - half) && screen.Contains(middle + half)) << text->Path() << " is cut off";
    }
  }
}
