/*
 * Checks how window events become input and app life. Tests push SDL events into the queue, let
 * the window take them and, for input, run a frame before asking. A component in the scene writes
 * down the focus, pause and quit calls it gets, so their order can be compared as text. The window
 * is opened hidden, on an offscreen driver unless the environment names another.
 */
#include "engine/device/window.h"

#include <SDL.h>

#include "engine/device/input.h"
#include "engine/device/screen.h"
#include "engine/scene/frame.h"
#include "tests/rig/rig.h"

class LifeWatcher : public Component {
  COMPONENT(LifeWatcher, Component)

 public:
  std::string heard;
  // Static, because it is read after the game has ended, when the component can no longer be
  // asked.
  inline static std::string heardBeforeTheEnd;

 protected:
  void OnFocus(bool on) override { heard += on ? "focus " : "unfocus "; }
  void OnPause(bool on) override { heard += on ? "pause " : "resume "; }
  void OnQuit() override { heardBeforeTheEnd = heard; }
};
DESCRIBE(LifeWatcher, FIELDS())

class WindowTest : public Rig {
 protected:
  void SetUp() override {
    Rig::SetUp();
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    std::string why;
    ASSERT_TRUE(Window::Open({.width = 540, .height = 960, .visible = false}, why)) << why;
    // The screen is made twice the window's size, so that a mix-up of window points and screen
    // pixels shows.
    Screen::Set(1080, 1920);
    Window::TakeEvents();   // of its opening
  }
  void TearDown() override {
    Window::Close();
    Rig::TearDown();
  }
  // Returns what TakeEvents returns, which is false once the window was asked to quit.
  bool Send(SDL_Event event) {
    SDL_PushEvent(&event);
    return Window::TakeEvents();
  }
  static SDL_Event Turned(Uint8 what) {
    SDL_Event event{.type = SDL_WINDOWEVENT};
    event.window.event = what;
    return event;
  }
};

TEST_F(WindowTest, TouchesArriveInPixelsFromBelow) {
  SDL_Event press{.type = SDL_MOUSEBUTTONDOWN};
  press.button.button = SDL_BUTTON_LEFT, press.button.x = 100, press.button.y = 60;
  EXPECT_TRUE(Send(press));
  Frames();
  EXPECT_TRUE(Input::PointerWentDown());
  // The point (100, 60) doubles to (200, 120), and counted from below y is 1920 - 120 = 1800.
  EXPECT_NEAR(Input::PointerPosition().x, 200, 2);
  EXPECT_NEAR(Input::PointerPosition().y, 1800, 2);
}

TEST_F(WindowTest, EscapeIsTheBackKeyOnceForEachPress) {
  SDL_Event key{.type = SDL_KEYDOWN};
  key.key.keysym.sym = SDLK_ESCAPE;
  Send(key);
  Frames();
  EXPECT_TRUE(Input::BackWentDown());
  // A key held down sends further key events marked as repeats, which must not count as new
  // presses.
  key.key.repeat = 1;
  Send(key);
  Frames();
  EXPECT_FALSE(Input::BackWentDown());
}

// Without a graphics chip a window with smooth edges leaves a megabyte in the driver.
extern "C" const char* __lsan_default_suppressions() { return "leak:swrast_dri.so"; }

TEST_F(WindowTest, FitsOnASmallDisplayWithItsTitleBar) {
  Window::Close();
  std::string why;
  ASSERT_TRUE(Window::Open({}, why)) << why;
  SDL_Rect display{};
  SDL_GetDisplayUsableBounds(0, &display);
  EXPECT_LT(Screen::Height(), display.h * 0.95f);
  EXPECT_NEAR(Screen::Width(), Screen::Height() * 9 / 16, 2);
}

TEST_F(WindowTest, WhatWasCopiedCanBePasted) {
  SDL_SetClipboardText("Zoë\nÅ");
  SDL_Event key{.type = SDL_KEYDOWN};
  key.key.keysym.sym = SDLK_v, key.key.keysym.mod = KMOD_LCTRL;
  Send(key);
  Frames();
  // The line break arrives as a space, and letters of more than one byte stay whole.
  EXPECT_EQ(Input::TypedText(), "Zoë Å");
}

TEST_F(WindowTest, AMinimisedWindowPausesTheGame) {
  const Ref<LifeWatcher> watcher = Node::Make("Watcher")->Add<LifeWatcher>();
  Frames();
  Send(Turned(SDL_WINDOWEVENT_MINIMIZED));
  // Minimising can report itself by two events; the game must still hear a single pause.
  Send(Turned(SDL_WINDOWEVENT_HIDDEN));
  EXPECT_EQ(watcher->heard, "unfocus pause ");
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
  Send(Turned(SDL_WINDOWEVENT_RESTORED));
  EXPECT_EQ(watcher->heard, "unfocus pause resume focus ");
  watcher->heard = "";
  // Two reasons to pause now overlap. The window's return ends just one of them, so the resume
  // waits for Frame::Resume.
  Frame::Pause();   // an advertisement
  Send(Turned(SDL_WINDOWEVENT_MINIMIZED));
  Send(Turned(SDL_WINDOWEVENT_RESTORED));
  EXPECT_FALSE(Contains(watcher->heard, "resume")) << "it covers the game still: another one would follow";
  Frame::Resume();
  EXPECT_TRUE(watcher->heard.ends_with("pause resume focus "));
  EXPECT_FALSE(Send({.type = SDL_QUIT}));
}

// A phone's apps always leave the screen before they end: that is when the game saves the level in play.
TEST_F(WindowTest, AClosedWindowPausesTheGameFirst) {
  Node::Make("Watcher")->Add<LifeWatcher>();
  Frames();
  // Asked for beforehand, so that Run comes to an end by itself.
  Window::AskToClose();
  Window::Run();
  EXPECT_EQ(LifeWatcher::heardBeforeTheEnd, "unfocus pause ");
}
