/*
 * Plays the whole game at random and checks after each step that no unexpected error was logged
 * and that no coin or booster count fell below zero. DoAnything picks an event or a press,
 * Pressable finds what a finger could really hit, and GoHome closes things until Play can be
 * tapped. Each action is added to a trace that is printed with a failure, so a run can be
 * followed. The walk is seeded by the test parameter.
 */
#include "engine/device/device.h"
#include "engine/device/links.h"
#include "engine/device/screen.h"
#include "engine/device/store.h"
#include "engine/scene/frame.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/touches.h"
#include "game/app/state_manager.h"
#include "game/player/booster_type.h"
#include "game/player/game_data.h"
#include "tests/board/board_rig.h"

// Wanders through the whole game without sense or patience, while the network goes, days pass, links come and payments are confirmed. Whatever
// happens, nothing fails, and home's PLAY is reached again by closing what is open.
class WildWalkTest : public BoardRig, public testing::WithParamInterface<int> {
 public:
  struct Choice {
    std::string path, label;
    Vec2 at;
  };

  // Lists controls that are active, usable, on a screen canvas and with their centre on the
  // screen. The touch test then drops those covered by something else, so a popup hides what lies
  // beneath it just as it does for a player.
  static std::vector<Choice> Pressable() {
    std::vector<Choice> all;
    for (const Ref<Control>& control : Scene::FindAll<Control>()) {
      const Ref<Node> node = control->GetNode();
      const Ref<Canvas> canvas = node->TryGetAbove<Canvas>();
      if (!node->IsActive() || !control->IsUsable() || (canvas && canvas->RootCanvas()->Space() != CanvasSpace::Screen)) continue;
      const Vec2 at = node->WorldRect().Centre();
      if (at.x < 0 || at.y < 0 || at.x >= Screen::Width() || at.y >= Screen::Height()) continue;
      const Ref<Node> hit = Touches::At(at);
      // The touch may land on a part of the control or on a parent that takes it; both count as
      // reaching it.
      if (!hit || !(hit->IsBelow(node) || node->IsBelow(hit))) continue;
      const Ref<Text> text = node->TryGetBelow<Text>();
      // The label is in lower case and puts a quote before the text, so a search for 'ok finds
      // texts that begin with OK, not paths that contain it.
      all.push_back({node->Path(), ToLower(node->Path() + (text ? " '" + text->GetText() : "")), at});
    }
    return all;
  }

  void Did(const std::string& what) { trace += "\n  " + what; }
  void Press(const Choice& choice) {
    Did(choice.label);
    pressed[choice.path]++;
    TapAt(choice.at);
  }
  void PressAny() {   // rather what is new
    std::vector<Choice> all = Pressable();
    if (all.empty()) return;
    int least = pressed[all[0].path];
    for (const Choice& choice : all) least = std::min(least, pressed[choice.path]);
    // The allowance of 0 to 2 is drawn anew for each choice. With counts 0, 1 and 3 the first
    // always stays, the second stays two times in three and the third never. The least pressed
    // always remains, so the list can't be empty below.
    std::erase_if(all, [&](const Choice& choice) { return pressed[choice.path] > least + random.Range(0, 3); });
    Press(all[static_cast<size_t>(random.Range(0, static_cast<int>(all.size())))]);
  }

  void Begin() {
    Scene::Load(0);
    RunUntil([] { return StateManager::Initialized && !StateManager::I()->IsBusy(); }, 30);
  }

  static void ShowPayments() {   // as the store does when one was confirmed
    // Elsewhere the event does nothing, though it still appears in the trace.
    if (StateManager::I()->CurrentStateName() == "Home") StateManager::I()->LoadPopup("PendingPurchasesPopup");
  }

  void DoAnything() {
    constexpr const char* kLinks[] = {"mission_pass_deeplink", "general_weekly_challenge", "event_offer"};
    // One number from 0 to 99 decides. Below 15 a running board is won; where that isn't possible
    // the step becomes a press, as it is up to 75. The rest are rarer events, down to a single
    // number, 99, for a restart.
    const int what = random.Range(0, 100);
    const bool plays = StateManager::I()->CurrentStateName() == "Game" && !StateManager::I()->AnyShowingPopup();
    // A board that is already complete or still being filled is left alone and gets a press
    // instead.
    if (plays && what < 15 && !Board()->IsComplete() && !Board()->IsSpawning()) return Did("win"), Board()->CheatNextLevel();
    if (what < 76) return PressAny();
    if (what < 80) return Did("a link"), Links::Arrive(std::string("quinberry://open?") + kLinks[random.Range(0, 3)]);
    if (what < 84) return Did("a late payment"), ShowPayments();
    if (what < 92) return Did("back"), Back();
    if (what < 94) return Did("away"), Frame::Pause(), Frame::Resume();
    if (what < 96) return Did("network"), Device::SetConnected(!Device::IsConnected());
    if (what < 99) return Did("hours pass"), Time::SetNow(Time::UtcNow().AddHours(random.Range(1, 40)));
    Did("restart");
    Restart();
    Begin();
  }

  void Check() {
    // Errors which the walk brings about itself, by cutting the network, tapping fast or moving
    // the clock. Any other error fails the test.
    static const std::vector<std::string> kKnown = {"an error: offline", "call too fast", "Any Popup Showing", "cheating date & time"};
    for (const LogEntry& entry : Log::Take())
      if (entry.level == LogLevel::Error && std::ranges::none_of(kKnown, [&](const std::string& known) { return Contains(entry.text, known); }))
        ADD_FAILURE() << entry.text << " after" << trace;
    EXPECT_GE(GameData::GetCoin(), 0) << trace;
    for (const BoosterType type : ValuesOf<BoosterType>()) EXPECT_GE(BoosterTypeExtensions::GetTotal(type), 0) << trace;
  }

  bool IsHome() {
    // Being in the home state isn't enough: Play itself must be within reach, so a cover or
    // another tab still counts as not home.
    return StateManager::I()->CurrentStateName() == "Home" && !StateManager::I()->AnyShowingPopup() &&
           std::ranges::any_of(Pressable(), [](const Choice& choice) { return choice.path.starts_with("Home/Panel/Play"); });
  }

  void GoHome() {
    Did("home");
    // Sorted by preference, since a word's place is part of its cost: closing comes first, leaving
    // through other buttons later.
    static const std::vector<std::string> kWords = {"close", "later", "got it", "'ok", "continue", "claim",    "collect", "buttonhome",
                                                    "'quit", "stay",  "cancel", "tap", "'home",    "bar/home", "pause",   "elixirs/"};
    std::map<std::string, size_t> tried;
    for (int i = 0; i < 150; i++) {
      if (IsHome()) return;
      std::optional<Choice> best;
      // A choice costs eight for each earlier try plus the place of its word. An untried close
      // button costs 0; after one press it costs 8 and loses to buttonhome at 7. This keeps the
      // search from pressing one useless button forever.
      size_t least = 1000;
      for (const Choice& choice : Pressable())
        for (size_t word = 0; word < kWords.size(); word++)
          if (const size_t cost = tried[choice.path] * 8 + word; Contains(choice.label, kWords[word]) && cost < least) least = cost, best = choice;
      // Each fifth step ignores the best choice to get out of dead ends: step 4 taps the middle of
      // the screen, step 9 presses anything. The same happens when no label fits.
      if (best && i % 5 != 4) {
        tried[best->path]++;
        Press(*best);
      } else {
        i % 2 ? PressAny() : TapAt({540, 960});
      }
      Run(1);
    }
    FAIL() << "home isn't reached from " << StateManager::I()->CurrentStateName() << " after" << trace;
  }

  // The same parameter gives the same sequence of draws, which helps to repeat a failed walk.
  Random random{static_cast<uint64_t>(GetParam())};
  // Counted by path and kept over restarts, so the walk goes on preferring what it has seldom
  // pressed.
  std::map<std::string, int> pressed;
  std::string trace;
};

TEST_P(WildWalkTest, HomeIsAlwaysReachedAgain) {
  // The three players store the levels 31, 62 and 93, so they begin with different features open.
  GameData::SetCurrentLevel(GetParam() * 31);
  GameData::SetCoin(5000);
  Store::SetInt("mini_game_mini_002_isTheFirstTimePlayingGS", 1);   // its lesson waits for a drag, and this player only taps
  Begin();
  // Steps 40, 80, 120 and 160 go home, so the walk also ends with that check. The first failure
  // stops it, which keeps the trace short and close to the cause.
  for (int i = 1; i <= 160 && !HasFailure(); i++) {
    i % 40 ? DoAnything() : GoHome();
    // Pauses of up to 0.6 seconds let the next step fall into the middle of animations and loading
    // as well as after them.
    Run(random.Range(0.0f, 0.6f));
    Check();
  }
}
INSTANTIATE_TEST_SUITE_P(Players, WildWalkTest, testing::Values(1, 2, 3));
