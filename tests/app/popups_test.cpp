/*
 * Opens the shared popups over home and answers them as a player would, then checks where each
 * answer leads. SetUp starts the app and clears the log, so Told holds only what the test itself
 * causes. ExpectFits looks at a popup on several screen sizes before its buttons are tapped. The
 * confirm panel is the exception: it is cloned and shown by itself, without the navigator.
 */
#include "engine/audio/haptics.h"
#include "engine/device/links.h"
#include "engine/device/screen.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/app/popups/confirm_panel.h"
#include "game/online/screens/state_facebook_login.h"
#include "tests/app/app_rig.h"

// The popups that several features share, each as players see it: over home.
class PopupsTest : public AppRig {
 public:
  void SetUp() override {
    AppRig::SetUp();
    // Popups that the tested ones lead to. They have to exist as templates, or the navigator would
    // have nothing to open.
    for (const char* next : {"StateBoosterSelect", "StateSetProfile"}) WritePopup(next);
    Start();
    Told();
  }
  void Open(const std::string& name, Value parameter = {}) {
    Navigator()->LoadPopup(name, std::move(parameter));
    // Half a second lets the opening end, so that the popup takes taps.
    Run(0.5);
  }
  // Nothing is cut off, on narrow and on wide phones.
  void ExpectFits(const std::string& name) {
    for (const Vec2 size : {Vec2{1080, 1920}, Vec2{1080, 2520}, Vec2{1536, 2048}}) {
      Screen::Set(static_cast<int>(size.x), static_cast<int>(size.y));
      Frames(2);
      // One pixel of slack on each side, so that rounding does not count as cut off.
      const Rect screen = Rect::Between({-1, -1}, size + Vec2{1, 1});
      for (const Ref<Button>& button : Scene::TryFind(name)->AllBelow<Button>()) {
        const Rect place = button->GetNode()->WorldRect();
        EXPECT_TRUE(screen.Contains(place.Min()) && screen.Contains(place.Max())) << button->Path();
        // The least height is given in canvas units and scaled to the screen, so a button must be
        // equally easy to hit on all three sizes.
        EXPECT_GE(place.height, 87.9f * Screen::Unit()) << button->Path();
      }
    }
    // The steps that follow run at 1080 by 1920, whichever size came last.
    Screen::Set(1080, 1920);
    Frames(2);
  }
};

TEST_F(PopupsTest, AMessageShowsWhatItsOpenerSays) {
  ValueMap texts;
  texts.Set("title", "Progress Restored!");
  Open("NotifyMessage", texts);
  EXPECT_EQ(Find<Text>("NotifyMessage/Panel/Ribbon/Title")->GetText(), "Progress Restored!");
  EXPECT_EQ(Find<Text>("NotifyMessage/Panel/Text")->GetText(), "All is well.");   // the template's
  ExpectFits("NotifyMessage");
  Tap("NotifyMessage/Panel/OK");
  Run(0.5);
  EXPECT_FALSE(Scene::TryFind("NotifyMessage"));
  EXPECT_EQ(Told(), "Home:appear ");

  // A parameter that is not a map must not keep the message from opening.
  Open("NotifyMessage", "no map");
  EXPECT_TRUE(Navigator()->IsPopupShowing("NotifyMessage"));
}

TEST_F(PopupsTest, RatingLeadsToTheStoreAndEitherAnswerToTheNextLevel) {
  Open("Rating");
  ExpectFits("Rating");
  Tap("Rating/Panel/Close");
  Run(0.5);
  EXPECT_TRUE(Navigator()->IsPopupShowing("StateBoosterSelect"));
  // Closing leads on to the next level too, but opens no link and leaves the rating unmarked.
  EXPECT_TRUE(Links::TakeOpened().empty());
  EXPECT_EQ(Store::GetInt("rate"), 0);

  // Back to home, so that the second answer starts from the same place as the first.
  Navigator()->ExitPopUpAll();
  Run(0.5);
  Open("Rating");
  Tap("Rating/Panel/Rate/Button");
  Run(0.5);
  EXPECT_TRUE(Navigator()->IsPopupShowing("StateBoosterSelect"));
  EXPECT_EQ(Links::TakeOpened(), std::vector<std::string>{"https://play.google.com/store/apps/details?id=com.quinberry.match"});
  EXPECT_EQ(Store::GetInt("rate"), 1);
}

TEST_F(PopupsTest, ConfirmingASignInLeadsToTheProfile) {
  // The handler captures nothing, so the counter has to be static. It is set to zero here because
  // a static keeps its value if the test is repeated.
  static int calls;
  calls = 0;
  StateFacebookLogin::OnLogInFail = Action<>([] { calls++; });
  Open("StateConfirmPopup");
  ExpectFits("StateConfirmPopup");
  Tap("StateConfirmPopup/Panel/SetUp/Button");
  Run(0.5);
  EXPECT_TRUE(Navigator()->IsPopupShowing("StateSetProfile"));
  // Only the profile closes; the confirm popup is still open below it.
  Navigator()->ExitPopUp();
  Run(0.5);
  // With the time scale at 0 the call still comes between 0.4 and 0.6 seconds after the tap, so
  // the delay is measured in unscaled time.
  Time::SetScale(0);
  Tap("StateConfirmPopup/Panel/Later");
  Run(0.4);
  EXPECT_EQ(calls, 0);
  Run(0.2);
  EXPECT_EQ(calls, 1);   // also while the game stands still
}

TEST_F(PopupsTest, ASubscriptionIsAskedForTwice) {
  using VormelLibs::ConfirmPanel;
  // A clone gets a name of its own; the paths below need the plain one.
  Clone(Assets::Load<Node>("States/ConfirmPanel"))->SetName("ConfirmPanel");
  Start();   // it was made beside the splash
  EXPECT_FALSE(ConfirmPanel::CanvasEnabled());
  for (const char* answer : {"Cancel", "OK/Button"}) {
    ASSERT_TRUE(ConfirmPanel::CanShowConfirmPanel());
    ConfirmPanel::I()->Show();
    Frames(2);
    ExpectFits("ConfirmPanel");
    Tap(std::string("ConfirmPanel/Panel/") + answer);
    Frames(2);
    // The static flag and the canvas itself have to agree.
    EXPECT_FALSE(ConfirmPanel::CanvasEnabled() || ConfirmPanel::I()->Get<Canvas>()->IsEnabled());
  }
  // After the two answers the panel may not be shown again until its count is reset.
  EXPECT_FALSE(ConfirmPanel::CanShowConfirmPanel());
  ConfirmPanel::ResetCountNo();
  EXPECT_TRUE(ConfirmPanel::CanShowConfirmPanel());
}
