/*
 * Shows the pop-ups of the Accounts scene and checks where they lie, what closes them and how they
 * stack, then checks how lists of gifts are put into text. Menus and tooltips are placed by a
 * point in the pop-up area that At turns into world coordinates, and their world rectangles are
 * compared with that point. Pop-ups need a Run after being shown or tapped, because they open,
 * wait and fade over time.
 */
#include "engine/scene/assets.h"
#include "game/social/kit/popups/ss_sub_view.h"
#include "game/social/kit/popups/ss_tool_tip.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/social/kit/ss_setting.h"
#include "game/social/mail/item_mail_donate_extensions.h"
#include "tests/rig/rig.h"

namespace {

class SocialKitTest : public Rig {
 public:
  void SetUp() override {
    Rig::SetUp();
    Clone(Assets::Load<Node>("scenes/main/Accounts"))->SetName("Accounts");
    Frames(3);
  }
  static Ref<SocialPopUpManager> PopUps() { return *SocialPopUpManager::Instance; }
  // An empty name yields the area itself, which the tooltip test uses to measure the width.
  static Ref<Node> Shown(const std::string& name) { return Scene::TryFind("Accounts/PopUps/Canvas/Area/" + name); }
  // The origin is the middle of the area, so x runs from minus half the width to plus half.
  static Vec3 At(float x, float y) { return Scene::TryFind("Accounts/PopUps/Canvas/Area")->ToWorld(Vec3(x, y)); }
  static bool IsOpen() { return PopUps()->GetNode()->Find("Canvas")->Get<Canvas>()->IsEnabled(); }
};

}   // namespace

TEST_F(SocialKitTest, TheMenuOpensTowardsTheMiddleAndReadsNormally) {
  std::string chosen;
  const auto Open = [&](float x, float y) {
    PopUps()->ShowPopUp(SocialPopUpType::SubView,
                        SubViewData{{{SubViewButtonType::ViewProfile, "Look at Ada", nullptr, [&] { chosen += "profile "; }},
                                     {SubViewButtonType::ViewTeam, "", nullptr, [&] { chosen += "team "; }}},
                                    At(x, y)});
    Run(0.5);
  };
  for (const Vec2 place : {Vec2(-300, -400), Vec2(300, 400)}) {
    Open(place.x, place.y);
    const Ref<Node> menu = Shown("SubView/Panel");
    const ::Rect rect = menu->WorldRect();
    const Vec3 from = At(place.x, place.y);
    // For (-300, -400) the left and lower edges must meet the point, so the menu grows right and
    // up. For (300, 400) the right and upper edges meet it, and the menu grows left and down.
    EXPECT_NEAR(place.x < 0 ? rect.x : rect.x + rect.width, from.x, 1);
    EXPECT_NEAR(place.y < 0 ? rect.y : rect.y + rect.height, from.y, 1);
    // Turning the menu by a negative scale would mirror its entries, so both scales must stay
    // positive.
    EXPECT_GT(menu->Find("ViewProfile")->Scale().x, 0);
    EXPECT_GT(menu->Find("ViewProfile")->Scale().y, 0);
    EXPECT_FALSE(menu->Find("KickMember")->IsActive());
    // An open menu does not count as a showing pop-up.
    EXPECT_FALSE(PopUps()->IsAnyPopUpShowing());
    Shot(place.x < 0 ? "menu-low" : "menu-high");
    Tap("Accounts/PopUps/Canvas/Area/SubView/Panel/ViewProfile");
    Run(0.1);
    EXPECT_FALSE(menu->IsActive() || IsOpen());
  }
  EXPECT_EQ(chosen, "profile profile ");
  Open(0, 0);
  // A press outside closes the menu without running an entry, so chosen stays as it was.
  TapAt({20, 20});
  EXPECT_FALSE(Shown("SubView/Panel")->IsActive());
  EXPECT_EQ(chosen, "profile profile ");
}

TEST_F(SocialKitTest, TheTooltipStaysOnTheScreenAndClosesWithTheNextPress) {
  const float screen = Shown("")->Size().x;
  const auto Show = [&](float x, const std::string& text) {
    PopUps()->ShowPopUp(SocialPopUpType::ToolTip, ToolTipData{At(x, 0), text});
    Run(0.5);
    return Shown("ToolTip/Panel/Arrow/Message")->WorldRect();
  };
  // WorldRect answers in world units while screen is in units of the area; pixels is the factor
  // between them.
  const float pixels = At(1, 0).x - At(0, 0).x, right = At(screen / 2, 0).x, left = At(-screen / 2, 0).x;
  const ::Rect middle = Show(0, "Win 5 levels");
  EXPECT_NEAR(middle.x + middle.width / 2, At(0, 0).x, 1);
  EXPECT_EQ(Shown("ToolTip/Panel/Arrow/Message/Text")->Get<Text>()->FontSize(), 48);
  Shot("tooltip");
  // The point is 40 units from the right edge, too near for half the bubble, so the bubble is
  // pushed back until its edge meets that of the screen.
  const ::Rect edge = Show(screen / 2 - 40, "Win 5 levels");
  EXPECT_NEAR(edge.x + edge.width, right, 1);
  const ::Rect wide = Show(200, "Win five hard levels in a row without a single continue, and it is yours until the season ends");
  EXPECT_NEAR(wide.x, left, 1);
  // A long text may take the full width and no more; the rest has to wrap, as the line count
  // shows.
  EXPECT_NEAR(wide.width, screen * pixels, 1);
  EXPECT_GT(Shown("ToolTip/Panel/Arrow/Message/Text")->Get<Text>()->LineCount(), 1);
  Shot("tooltip-wide");
  TapAt({20, 20});
  EXPECT_FALSE(Shown("ToolTip/Panel/Arrow")->IsActive() || IsOpen());
  // A plain text is not the data a tooltip takes. It suffices that either the canvas or the panel
  // stays off.
  PopUps()->ShowPopUp(SocialPopUpType::ToolTip, "no such data");
  EXPECT_FALSE(IsOpen() && Shown("ToolTip/Panel")->IsActive());
}

TEST_F(SocialKitTest, TheBackgroundFollowsTheTopPopUpAndWaitingEnds) {
  // Siblings are drawn in order, so the background must come directly before the top pop-up to
  // cover those beneath it.
  const auto Below = [&](const char* name) { return Shown("Background")->SiblingIndex() == Shown(name)->SiblingIndex() - 1; };
  PopUps()->ShowPopUp(SocialPopUpType::Notice, "Hello");
  PopUps()->ShowPopUp(SocialPopUpType::DeleteAccount);
  EXPECT_TRUE(Below("DeleteAccount"));
  PopUps()->HidePopUp(SocialPopUpType::DeleteAccount);
  EXPECT_TRUE(Below("Notice") && IsOpen());
  PopUps()->ShowLoading("Loading...", 2);
  const Ref<Node> waiting = PopUps()->GetNode()->Find("Loading");
  Run(1.9);
  EXPECT_TRUE(waiting->IsActive());
  // Hiding with a text keeps the window for another second from now. It is still up at 2.8
  // seconds, past the 2 given to ShowLoading, and gone at 3.2.
  PopUps()->HideLoading("Success!", 1);
  Run(0.9);
  EXPECT_TRUE(waiting->IsActive());
  Run(0.4);   // it fades at the end
  EXPECT_FALSE(waiting->IsActive());
  PopUps()->ShowLoading();
  PopUps()->ShowPopUp(static_cast<SocialPopUpType>(99));   // there is none
  ExpectLogged("Not Found!");
  // Asking for a pop-up that does not exist also ends the waiting, so the screen is not left
  // blocked.
  EXPECT_FALSE(waiting->IsActive());
  PopUps()->HidePopUp(SocialPopUpType::Notice);
  EXPECT_FALSE(IsOpen());
}

TEST_F(SocialKitTest, GiftsAreWrittenInEvenLines) {
  const auto gifts = SSGiftSetting::I();
  // Writes each gift as one star and strings together the lengths of the lines. The unknown gift
  // put in front must be left out, which is why no further gifts give one empty line, "0".
  const auto Lines = [&](int count) {
    List<SSGiftInfo> all{{"nobody knows this", 1}};
    for (int i = 0; i < count; i++) all.Add({"coin", i});
    std::string lines;
    for (const std::string& line : Split(gifts->GetGiftMessage(all, "", "*", ""), "<br>")) lines += ToText(static_cast<int>(line.size()));
    return lines;
  };
  EXPECT_EQ(Lines(0), "0");
  // These are digits side by side: 5 gifts make lines of 3 and 2, 11 make 4, 4 and 3. "10" is a
  // line of one gift and the empty rest after a closing break.
  EXPECT_EQ(Lines(1) + " " + Lines(5) + " " + Lines(7) + " " + Lines(11), "10 32 43 443");
  // The mark stands for the name of the gift in the third argument and for its count, written with
  // an x, in the fourth.
  EXPECT_EQ(gifts->GetGiftMessage({{"coin", 100}, {"live", 1}}, " + ", "{replace} ", "{replace}"), "coin x100 + live x1<br>");
  for (const char* code : {"C", "H", "F", "M", "E", "U", "S", "B", "ETime", "BTime", "MTime", "OTime", "Level", "DailyReward"}) {
    const std::string name = ItemMailDonateExtensions::ConvertToSocialServiceGiftName(code);
    EXPECT_EQ(ItemMailDonateExtensions::ConvertStringReward(name), code);
    EXPECT_TRUE(gifts->Sprites()->Find(name)) << name;
  }
  // Names without a code give an empty text: live is a gift, as used above, but has none, and Coin
  // with a capital is not known either.
  EXPECT_EQ(ItemMailDonateExtensions::ConvertStringReward("live") + ItemMailDonateExtensions::ConvertStringReward("Coin"), "");
}
