/*
 * Opens and closes popups by the dozen and compares the memory in use after a short round with
 * that after a round ten times as long. What is set up once is paid for in the first round, so
 * growth in the second is what the popups leave behind. One test lets them move unseen; the other
 * also paints their first frames.
 */
#include <malloc.h>

#include <cstdlib>

#include "engine/device/screen.h"
#include "engine/render/gpu/painter.h"
#include "engine/scene/frame.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/interface_drawing.h"
#include "engine/ui/tweens.h"
#include "tests/ui/ui_rig.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
static size_t Allocated() { return __sanitizer_get_current_allocated_bytes(); }
#else
static size_t Allocated() { return mallinfo2().uordblks; }
#endif

class GrowthTest : public UiRig {
 public:
  // Each three seconds long, in frames that `draw` may look at.
  template <class F>
  void OpenAndClose(int popups, F draw) {
    for (int i = 0; i < popups; i++) {
      const Ref<Node> popup = OpenPage(i % 2 ? "settings" : "time-up");
      popup->Find("Panel")->SetLocalScale(Vec3::All(0.9f));
      tween::Scale(popup->Find("Panel"), 1, 0.4f).Ease(Ease::OutBack);
      tween::Fade(popup->Add<CanvasGroup>(), 0.5f, 0.3f);
      TapAt({540, 700});
      for (int frame = 0; frame < 30; frame++) {
        Frame::Run(0.1);
        draw(frame);
      }
      Destroy(popup);
      Frame::Run(0.1);
      for (const LogEntry& entry : Log::Take()) EXPECT_NE(entry.level, LogLevel::Error) << entry.text;   // kept entries need memory, too
    }
  }
};

TEST_F(GrowthTest, TenMinutesOfPopupsLeaveNothing) {
  const auto unseen = [](int) {};
  OpenAndClose(20, unseen);
  const size_t objects = Object::Living(), bytes = Allocated();
  // Each popup takes 30 frames and one more for its end, 3.1 seconds in all, so 200 of them make
  // 620 seconds.
  OpenAndClose(200, unseen);
  EXPECT_EQ(Object::Living(), objects);
  // The allowance comes to 100 bytes for each popup.
  EXPECT_LT(Allocated(), bytes + 20000);
}

TEST_F(GrowthTest, PicturesOfMovingPopupsAreNotKept) {
  setenv("SDL_VIDEODRIVER", "offscreen", 0);
  std::string why;
  const auto screen = gpu::Screen::Open({.visible = false}, why);
  if (!screen) GTEST_SKIP() << why;
  Screen::Set(270, 480);
  gpu::Target target(270, 480, {});
  gpu::Painter painter(InterfaceDrawing::Fonts());
  const auto draw = [&](int frame) {
    // Frames 0 to 5 cover the fade of 0.3 and the scaling of 0.4 seconds; after them nothing new
    // would be seen.
    if (frame > 5) return;
    painter.NextFrame();
    painter.Begin(target, Screen::Unit());
    InterfaceDrawing::DrawScreen(painter);
    painter.End();
    target.Read();   // waits until it is drawn
  };
  OpenAndClose(4, draw);
  const size_t bytes = Allocated();
  OpenAndClose(40, draw);
  // One picture of 270 by 480 with four bytes a pixel is 518400 bytes, more than this limit.
  EXPECT_LT(Allocated(), bytes + 500000);
  Screen::Set(1080, 1920);
}
