/*
 * Sends taps and drags through the input and checks which object is hit and what its handlers
 * hear, in which order. Listener and Dragger append words to one shared string, which Heard
 * returns and empties, so each expectation covers what happened since the last one. Other tests
 * ask Touches::At directly which node lies on top at a pixel. Pages fill a screen of 1080x1920, so
 * 540,960 is the middle.
 */
#include "engine/ui/touches.h"

#include "engine/device/input.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphic_raycaster.h"
#include "engine/ui/graphics/image.h"
#include "tests/ui/ui_rig.h"

namespace {

// Shared by all objects of a page, so that the order between a row and its list can be seen as
// well.
Static<std::string> heard;

// Writes down all that the finger does to its object.
class Listener : public Component,
                 public PointerDownHandler,
                 public PointerUpHandler,
                 public PointerClickHandler,
                 public PointerEnterHandler,
                 public PointerExitHandler,
                 public SelectHandler,
                 public DeselectHandler {
  COMPONENT(Listener, Component)

 public:
  void OnPointerDown(const PointerEvent&) override { Hear("down"); }
  void OnPointerUp(const PointerEvent&) override { Hear("up"); }
  void OnPointerClick(const PointerEvent&) override { Hear("click"); }
  void OnPointerEnter(const PointerEvent&) override { Hear("enter"); }
  void OnPointerExit(const PointerEvent&) override { Hear("exit"); }
  void OnSelect() override { Hear("select"); }
  void OnDeselect() override { Hear("deselect"); }
  void Hear(const std::string& what) { *heard += Name() + ":" + what + " "; }
  void OnClicked() { Hear("onClick"); }
};
// Naming the operation here is what lets a page write onClick="OnClicked".
DESCRIBE(Listener, OPERATIONS(OnClicked))

class Dragger : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
  COMPONENT(Dragger, Component)

 public:
  void OnBeginDrag(const PointerEvent&) override { *heard += "begin "; }
  // Adds up the steps of a drag and isn't set back at its end, so a second drag of the same object
  // would go on from the first sum.
  void OnDrag(const PointerEvent& e) override { moved += e.delta; }
  void OnEndDrag(const PointerEvent&) override { *heard += "end " + ToText(moved.x, "0") + " "; }
  Vec2 moved;
};
DESCRIBE(Dragger)

class TouchesTest : public UiRig {
 public:
  std::string Heard() { return std::exchange(*heard, ""); }
};

}   // namespace

TEST_F(TouchesTest, ATapTellsAllListenersOfTheNearestObject) {
  Open(R"(<Image name="OK" rect="center 0 0 200 100" with="Button Listener" onClick="OnClicked"><Text text="OK"/></Image>)");
  // The text handles nothing itself, so the touch goes up to OK, the nearest parent that does, and
  // both of its components get it.
  Tap("Page/OK/Text");
  EXPECT_EQ(Heard(), "OK:enter OK:select OK:down OK:up OK:onClick OK:click OK:exit ");
  Find<Button>("Page/OK")->SetInteractable(false);
  Tap("Page/OK");
  // A button that is locked isn't selected either, so that word is missing along with onClick.
  EXPECT_EQ(Heard(), "OK:enter OK:down OK:up OK:click OK:exit ") << "all but the button's own click";
}

TEST_F(TouchesTest, WhatLiesOnTopTakesTheTouch) {
  Open(R"(<Image name="Low" with="Button Listener"/><Image name="Veil" colour="#00000000"/>)");
  // The later sibling lies on top, and a colour without any opacity still takes touches. As the
  // veil has no handlers, the tap ends there instead of falling through to Low.
  EXPECT_EQ(Touches::At({540, 960}), page->Find("Veil"));
  Tap("Page/Veil");
  EXPECT_EQ(Heard(), "");
  page->Find("Veil")->Get<Image>()->SetTakesTouches(false);
  EXPECT_EQ(Touches::At({540, 960}), page->Find("Low"));
  const Ref<CanvasGroup> group = page->Find("Low")->Add<CanvasGroup>();
  group->SetAlpha(0);
  EXPECT_EQ(Touches::At({540, 960}), page->Find("Low")) << "transparent, but still there";
  // Alpha decides what is seen and this switch what is touched; neither follows from the other.
  group->SetBlocksTouches(false);
  EXPECT_FALSE(Touches::At({540, 960}));
  group->SetBlocksTouches(true);
  page->Get<GraphicRaycaster>()->SetEnabled(false);
  EXPECT_FALSE(Touches::IsOverInterface({540, 960}));
}

TEST_F(TouchesTest, AGroupMayStandAlone) {
  Open(
      R"(<Node with="CanvasGroup" blocksTouches="no"><Image name="A"/><Image name="B" with="CanvasGroup" ignoreParentGroups="yes" rect="center 0 0 99 99"/></Node>)");
  // The outer group lets touches through for A, but B's own group ignores its parents and so takes
  // them again. At 5,5 there is just A.
  EXPECT_EQ(Touches::At({540, 960})->Name(), "B");
  EXPECT_FALSE(Touches::At({5, 5}));
}

TEST_F(TouchesTest, CanvasesSortByTheirOrder) {
  Open(R"(<Image name="A"/><Image name="B" with="Canvas GraphicRaycaster"/>)");
  const Ref<Node> a = page->Find("A"), b = page->Find("B");
  EXPECT_EQ(Touches::At({5, 5}), b);
  // A canvas of its own takes A out of the reach of the page's raycaster, so it can't be touched
  // until it has one itself, although it is drawn above B.
  a->Add<Canvas>()->SetOverrideSorting(true);
  a->Get<Canvas>()->SetSortingOrder(2);
  EXPECT_EQ(Touches::At({5, 5}), b) << "it has no raycaster";
  a->Add<GraphicRaycaster>();
  EXPECT_EQ(Touches::At({5, 5}), a);
  // Switching off the outer canvas silences the nested ones, too, although their nodes stay
  // active.
  page->Get<Canvas>()->SetEnabled(false);
  EXPECT_FALSE(Touches::At({5, 5}));
  EXPECT_TRUE(b->IsActive());
  page->Get<Canvas>()->SetEnabled(true);
  Destroy(a);
  EXPECT_EQ(Touches::At({5, 5}), b) << "what is destroyed is skipped at once";
}

TEST_F(TouchesTest, ADragIsNoClick) {
  Open(R"(<Image name="List" with="Dragger"><Image name="Row" rect="center 0 0 900 200" with="Button Listener" onClick="OnClicked"/></Image>)");
  // The row has no drag handlers, so the drag goes to the list around it while the row keeps the
  // press. Once it has begun, the lift is no click any more. The sum is 740 - 540 = 200.
  Drag({540, 960}, {740, 960}, 0.1);
  EXPECT_EQ(Heard(), "Row:enter Row:select Row:down begin Row:up end 200 Row:exit ");
  // Five pixels are too few to begin a drag, so the click survives.
  Drag({540, 960}, {545, 960}, 0.1);
  EXPECT_TRUE(Contains(Heard(), "onClick")) << "a finger is never quite still";
}

TEST_F(TouchesTest, AClickCountsWhereItWasAlthoughTheMouseMovesOnWithinTheFrame) {
  Open(R"(<Image name="Here" rect="center 0 0 200 200" with="Button Listener" onClick="OnClicked"/>)");
  Input::ReportPointer({540, 960}, true);
  Frames(2);
  // Both reports fall into one frame. The image reaches from 440 to 640 across, so if the lift
  // were judged at the last place, 900,400, the click would be lost.
  Input::ReportPointer({540, 960}, false);
  Input::ReportPointer({900, 400}, false);
  Frames(2);
  EXPECT_TRUE(Contains(Heard(), "onClick"));
}

TEST_F(TouchesTest, AButtonThatAppearsUnderTheFingerTakesNoTapAway) {
  Open(R"(<Image name="Card" with="Button Listener" onClick="OnClicked"><Image name="Claim" active="no" with="Button"/></Image>)");
  Input::ReportPointer({540, 960}, true);
  Frames();
  // Claim now covers the card and would be hit by the lift. The click still belongs to the card,
  // which took the press.
  page->Find("Card/Claim")->SetActive(true);
  Frames();
  Input::ReportPointer({540, 960}, false);
  Frames();
  EXPECT_TRUE(Contains(Heard(), "onClick"));
}

TEST_F(TouchesTest, AButtonMayDestroyItsScreen) {
  Open(R"(<Image name="Close" with="Button"/>)");
  // The button is destroyed while its own click is being told, so whoever tells it mustn't touch
  // the button or its page afterwards. The reference then counts as empty.
  Find<Button>("Page/Close")->onClick.Add([this] { DestroyNow(page); });
  Tap("Page/Close");
  Frames(2);
  EXPECT_FALSE(page);
}

TEST_F(TouchesTest, LockedGroupsLetPressesThroughButNoClicks) {
  Open(R"(<CanvasGroup name="Group" interactable="no"><Image name="OK" with="Button Listener" onClick="OnClicked"/></CanvasGroup>)");
  Tap("Page/Group/OK");
  EXPECT_FALSE(Contains(Heard(), "onClick"));
  // The lock is read at each tap, so the same page works again without being opened anew.
  Find<CanvasGroup>("Page/Group")->SetInteractable(true);
  Tap("Page/Group/OK");
  EXPECT_TRUE(Contains(Heard(), "onClick"));
}
