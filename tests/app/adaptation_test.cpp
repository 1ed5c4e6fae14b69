/*
 * Checks how the game fits itself to different screens: the scale of world and camera, what counts
 * as a tablet, the room for a notch, and 3D models shown inside the interface. The screen is set
 * before a page opens, because the components read it when they start.
 */
#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/ui/graphics/raw_image.h"
#include "game/app/adaptation/screen_scale.h"
#include "game/app/adaptation/spatial_image.h"
#include "tests/ui/ui_rig.h"

using AdaptationTest = UiRig;

TEST_F(AdaptationTest, NarrowScreensShowASmallerWorld) {
  // The ratio compares the width with that of 1080 x 1920 and never exceeds 1: 1920 / 2340 =
  // 0.820513. The camera's size grows by the inverse, 4 / 0.820513 = 4.875, and its height becomes
  // 0.55 times the ratio, whatever the layout says.
  for (const auto& [width, height, ratio] : {std::tuple{1080, 1920, 1.0f}, {1536, 2048, 1.0f}, {1080, 2340, 0.820513f}}) {
    Screen::Set(width, height);
    Open(R"(<Node name="Camera" with="Camera CameraScreenScale" position="1 5 2" orthographicSize="4"/><Node name="Toys" with="ScreenScale"/>)");
    EXPECT_NEAR(Scene::TryFind("Page/Toys")->LocalScale().y, ratio, 1e-5f);
    EXPECT_NEAR(Scene::TryFind("Page/Camera")->Position().y, ratio * 0.55f, 1e-4f);
    EXPECT_NEAR(Find<Camera>("Page/Camera")->OrthographicSize(), 4 / ratio, 1e-4f);
    DestroyNow(page);
  }
}

TEST_F(AdaptationTest, ATabletIsLargeInPixelsAndInInches) {
  // The last screen measures about 9.2 inches across at 100 dots per inch, but has too few pixels;
  // the second has enough pixels but only 6.1 inches.
  const std::tuple<int, int, float, bool> cases[] = {{1536, 2048, 264, true}, {1080, 2340, 420, false}, {480, 790, 100, false}};
  for (const auto& [width, height, density, isTablet] : cases) {
    Screen::Set(width, height, density);
    EXPECT_EQ(ScreenScale::IsTablet(), isTablet) << width;
  }
}

TEST_F(AdaptationTest, ANotchLowersWhatLiesBelowIt) {
  // Without a notch the node still goes down by 20; a notch of 90 gives 100, not 110.
  for (const auto& [notch, lowered] : {std::pair{0.0f, 20.0f}, {90.0f, 100.0f}}) {
    Screen::SetInsets(0, notch, 0, 0);
    Open(R"(<Node name="Top" rect="top 0 -50 100 100"/><Node with="UIShifter" uiNeedShift="Top"/>)");
    EXPECT_FLOAT_EQ(Scene::TryFind("Page/Top")->AnchoredPosition().y, -50 - lowered);
    DestroyNow(page);
  }
}

TEST_F(AdaptationTest, ModelsAppearInTheInterfaceOnce) {
  WriteAsset("models-in-a-window.xml", R"(<BaseRenderObject name="Tray" camera="Camera"><Camera name="Camera"/></BaseRenderObject>)");
  const Ref<Node> window = Open(R"(<RawImage name="Window" with="SpatialImage" rectTransform="." rect="center 0 0 400 300"/>)")->Find("Window");
  const Ref<SpatialImage> image = window->Get<SpatialImage>();
  ValueMap data;
  data.Set("RenderObjectPath", "models-in-a-window");
  image->UpdateUI(data);
  // Asked again while the first request is still loading; this must not create a second model.
  image->UpdateUI(data);
  EXPECT_EQ(window->Get<RawImage>()->Alpha(), 0);
  Run(0.2);
  EXPECT_EQ(Scene::FindAll<BaseRenderObject>().size(), 1u);
  EXPECT_EQ(window->Get<RawImage>()->Alpha(), 1);
  image->Release();
  image->UpdateUI(data);
  Run(0.2);
  EXPECT_EQ(Scene::FindAll<BaseRenderObject>().size(), 2u);   // the first one answers for its own end
}
