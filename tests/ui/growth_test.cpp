#include <malloc.h>

#include "engine/scene/frame.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/tweens.h"
#include "tests/ui/ui_rig.h"

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
static size_t Allocated() { return __sanitizer_get_current_allocated_bytes(); }
#else
static size_t Allocated() { return mallinfo2().uordblks; }
#endif

using GrowthTest = UiRig;

TEST_F(GrowthTest, TenMinutesOfPopupsLeaveNothing) {
  const auto openAndClose = [&](int popups) {
    for (int i = 0; i < popups; i++) {
      const Ref<Node> popup = OpenPage(i % 2 ? "settings" : "time-up");
      tween::Scale(popup->Find("Panel"), 1.1f, 0.4f).Ease(Ease::OutBack);
      tween::Fade(popup->Add<CanvasGroup>(), 0.5f, 0.3f);
      TapAt({540, 700});
      for (int frame = 0; frame < 30; frame++) Frame::Run(0.1);
      Destroy(popup);
      Frame::Run(0.1);
    }
  };
  openAndClose(20);
  const size_t objects = Object::Living(), bytes = Allocated();
  openAndClose(200);
  EXPECT_EQ(Object::Living(), objects);
  EXPECT_LT(Allocated(), bytes + 20000);
}
