/*
 * Compares the window, which DrawWindow updates only where something has changed, with the same
 * moment drawn afresh by DrawTo into a second target. Difference counts the pixels that deviate,
 * and a small number is allowed for edges. The tests also look at the costs of drawing, so that a
 * picture that is right but drawn anew each time fails too. Targets need an open window, so
 * OpenWindow comes before them.
 */
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/render/frame_drawing.h"
#include "engine/render/gpu/screen.h"
#include "engine/scene/assets.h"
#include "engine/ui/graphics/image.h"
#include "tests/board/board_rig.h"

class BoardDrawingTest : public BoardRig {
 public:
  void SetUp() override {
    BoardRig::SetUp();
    Screen::Set(540, 960, 210);
  }
  static void OpenWindow() {   // unseen
    std::string why;
    // The last 0 keeps a driver that is already set in the environment.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    ASSERT_TRUE(Window::Open({.visible = false}, why)) << why;
  }
  static int Difference(const gpu::Bitmap& a, const gpu::Bitmap& b) {   // pixels that differ visibly
    int count = 0;
    for (size_t i = 0; i < a.pixels.size(); i += 4) {
      int most = 0;
      // Four bytes make a pixel, and the fourth isn't compared. The channel that is furthest off
      // decides: differences of 5, 13 and 2 give 13, which is over 12 and counts.
      for (size_t c = 0; c < 3; c++) most = std::max(most, std::abs(a.pixels[i + c] - b.pixels[i + c]));
      count += most > 12;
    }
    return count;
  }
};

// A heap at rest is shown as a picture of itself: nobody may see that, and each change must be seen.
TEST_F(BoardDrawingTest, OnlyWhatChangesIsDrawnAgain) {
  StartLevel(5);
  Run(4);
  OpenWindow();
  gpu::Target window(540, 960, {.samples = 4, .depth = true}), whole(540, 960, {.samples = 4, .depth = true});
  const auto expectSame = [&](const char* when) {
    FrameDrawing::DrawTo(whole);
    EXPECT_LT(Difference(window.Read(), whole.Read()), 200) << when;
  };
  int drawn = 0, calls = 0;
  for (int i = 0; i < 150; i++) {
    Frames();
    // False means that nothing had to be drawn, and then the costs are not those of a new frame.
    if (!FrameDrawing::DrawWindow(window)) continue;
    drawn++;
    calls = FrameDrawing::LastCosts().pictureCalls;
  }
  EXPECT_LT(drawn, 20) << "only the clock has moved";
  expectSame("at rest");
  // Must follow expectSame: LastCosts now speaks of the whole drawing made there, while calls is
  // from the last update of the window.
  EXPECT_LE(calls, FrameDrawing::LastCosts().pictureCalls) << "nothing moves before the heap, and yet another picture covers it";
  Board()->AddObjectToHolder(Board()->dragableObjects[0], false, true);
  for (int i = 0; i < 40; i++) {
    Frames();
    FrameDrawing::DrawWindow(window);
    // The sixth frame, with the toy still between heap and tray.
    if (i == 5) expectSame("while a toy flies");
  }
  expectSame("while it spins in the tray");
}

// Boxes glow all the time: that must not draw the whole heap again and again.
TEST_F(BoardDrawingTest, HalosPulseBeforeAHeapAtRest) {
  StartLevel(24);
  Run(12);
  OpenWindow();
  gpu::Target window(540, 960, {.samples = 4, .depth = true}), whole(540, 960, {.samples = 4, .depth = true});
  int most = 0;
  for (int i = 0; i < 60; i++) {
    Frames();
    FrameDrawing::DrawWindow(window);
    // The first 13 frames are left out, as the pictures are still being made then.
    if (i > 12) most = std::max(most, FrameDrawing::LastCosts().modelCalls);
  }
  EXPECT_EQ(most, 0) << "models are drawn again";
  const auto expectSame = [&](const char* when) {
    FrameDrawing::DrawTo(whole);
    EXPECT_LT(Difference(window.Read(), whole.Read()), 1000) << when;   // edges within a halo are mixed twice
  };
  expectSame("at rest");
  Board()->AddObjectToHolder(Board()->dragableObjects[0], false, true);
  for (int i = 0; i < 240; i++) {
    Frames();
    FrameDrawing::DrawWindow(window);
    if (i == 5) expectSame("while a toy flies");
  }
  expectSame("at rest again");
}

// Whether it moves or rests: the reckoning of what has changed must not take its picture away.
TEST_F(BoardDrawingTest, AStageIsNeverEmpty) {
  WriteAsset(
      "Stage.xml",
      R"(<Canvas name="Screen"><ModelStage name="Stage" rect="center 0 0 1000 1000" camera="0 1 -5"><ModelRenderer name="Duck" model="duck"/></ModelStage></Canvas>)");
  OpenWindow();
  gpu::Target window(540, 960, {.samples = 1, .depth = true});
  FrameDrawing::DrawWindow(window);
  // Drawn before the stage exists, as the measure of an empty window.
  const gpu::Bitmap nothing = window.Read();
  const Ref<Node> duck = Clone(Assets::Load<Node>("Stage"))->Find("Stage/Duck");
  for (int i = 0; i < 40; i++) {
    // The duck rests, turns by 9 degrees a frame from frame 11 to 29, and rests again, so both
    // changes between moving and resting are passed.
    if (i > 10 && i < 30) duck->SetLocalAngles({0, static_cast<float>(i) * 9, 0});
    Frames();
    FrameDrawing::DrawWindow(window);
    // Checked on every frame, because a stage that is empty for just one would be seen as a
    // flicker.
    ASSERT_GT(Difference(window.Read(), nothing), 10000) << i;
  }
}

// The wall is kept as a picture while only the star moves.
TEST_F(BoardDrawingTest, WhatMovesBeforeAWallLeavesNoTrace) {
  WriteAsset(
      "Room.xml",
      R"(<Canvas name="Screen"><Image name="Wall" colour="#4080C0" rect="fill 0 0 0 0"/><Image name="Star" rect="center 0 0 200 200"/></Canvas>)");
  OpenWindow();
  gpu::Target window(540, 960, {.samples = 1, .depth = true}), whole(540, 960, {.samples = 1, .depth = true});
  const Ref<Node> room = Clone(Assets::Load<Node>("Room"));
  for (int i = 0; i < 40; i++) {
    room->Find("Star")->SetAnchoredPosition({static_cast<float>(i) * 9, 0});
    // Halfway the wall itself changes, so its kept picture has to be made anew while the star goes
    // on moving.
    if (i == 20) room->Find("Wall")->Get<Image>()->SetColour(Colour::Hex(0xC04040));
    Frames();
    FrameDrawing::DrawWindow(window);
    FrameDrawing::DrawTo(whole);
    ASSERT_LT(Difference(window.Read(), whole.Read()), 200) << i;
  }
}
