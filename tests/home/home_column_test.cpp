/*
 * Checks how the column of buttons at home shares out its places when there are more buttons than
 * room. The test clears the real column, adds plain nodes under names the column knows, and
 * compares positions a few frames later, since the layout isn't done at once. It then opens and
 * closes the drawer by tap and by the back key, and hides buttons to see the drawer go away.
 */
#include "game/home/home_column.h"
#include "engine/ui/canvas_group.h"
#include "game/home/state_home.h"
#include "tests/board/board_rig.h"
#include "tests/home/quiet_home.h"

// A feature's button, as simple as can be.
class Lasting : public Component {
  COMPONENT(Lasting, Component)

 public:
  // Counts how often the component was disabled. A value of 0 at the end proves that the button
  // was never switched off while it moved.
  int ended = 0;

 protected:
  void OnDisable() override { ended++; }
};
DESCRIBE(Lasting)

class HomeColumnTest : public BoardRig {
 public:
  static constexpr const char* kColumn = "Home/Panel/Top/Right/Buttons";
  Ref<Node> Add(const std::string& name) {
    const Ref<Node> button = Node::Make(name, Find<HomeColumn>(kColumn)->GetNode());
    button->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    Node::Make("Picture", button);
    return button;
  }
};

TEST_F(HomeColumnTest, TheFourthPlaceIsADrawerForTheRest) {
  KeepHomeQuiet();
  StartGame(2);
  const auto column = Find<HomeColumn>(kColumn);
  for (const auto& button : column->GetNode()->Children())
    if (button->Name() != "Drawer") DestroyNow(button);
  // Four buttons just fit, so no drawer is needed yet. Special is added first and still ends up
  // below TeamOffer, so names decide the order, not the time of adding.
  const auto special = Add("Special"), team = Add("TeamOffer"), daily = Add("DailyOffer"), pig = Add("PiggyBank");
  Frames(2);
  const Ref<Node> drawer = Scene::TryFind(std::string(kColumn) + "/Drawer");
  EXPECT_FALSE(drawer->IsActive());
  EXPECT_GT(pig->Position().y, daily->Position().y);
  EXPECT_GT(team->Position().y, special->Position().y);

  team->Add<Lasting>();
  // The fifth button is one too many: PiggyBank, EventOffer and DailyOffer keep the upper places,
  // and the other two share the drawer's position.
  const auto event = Add("EventOffer");
  Frames(2);
  EXPECT_TRUE(drawer->IsActive());
  EXPECT_GT(pig->Position().y, event->Position().y);
  EXPECT_GT(event->Position().y, daily->Position().y);
  for (const auto& inside : {team, special}) EXPECT_EQ(inside->Position(), drawer->Position()) << "what flies to it lands in the drawer";

  Tap(std::string(kColumn) + "/Drawer/Button");
  Run(1);
  EXPECT_TRUE(column->IsOpen());
  EXPECT_GE(special->Position().x - team->Position().x, 180) << "the width of a label";
  EXPECT_NEAR(team->Position().y, drawer->Position().y, 40);
  Tap("Home/Offers/Drawer/Tray/Knob");
  Run(0.5);
  EXPECT_FALSE(column->IsOpen());

  Tap(std::string(kColumn) + "/Drawer/Button");
  Run(1);
  Back();
  Run(0.5);
  EXPECT_FALSE(column->IsOpen());
  EXPECT_EQ(team->Get<Lasting>()->ended, 0) << "moving in and out of the drawer costs a button its routines";

  for (const auto& button : {special, team, daily, pig, event}) button->SetActive(false);   // the player leaves home, and comes back
  Frames(2);
  for (const auto& button : {special, team, daily, pig, event}) button->SetActive(true);
  EXPECT_TRUE(team->IsActive()) << "home asks at once which buttons are there, and hides the locked ones that aren't";
  Frames(2);
  EXPECT_TRUE(drawer->IsActive());

  // Of the five buttons four still count, which is again few enough to do without the drawer,
  // although the hidden node stays active.
  event->Ensure<CanvasGroup>()->SetAlpha(0);   // hidden, it takes no place
  Frames(2);
  EXPECT_FALSE(drawer->IsActive());
}
