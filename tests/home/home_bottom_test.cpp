/*
 * Builds a small bar of three tabs from a written asset and checks how its pages move and when its
 * red dots show. SetUp() starts the game and then clones the bar, so the tests can tap the tabs by
 * path. Page places are read as x offsets, where 0 is in sight. News reaches the dots through the
 * guild event or NotificationManager, and the page that is open decides whether a dot appears.
 */
#include "engine/device/screen.h"
#include "engine/scene/assets.h"
#include "engine/ui/canvas_group.h"
#include "game/app/notices/notification_dot.h"
#include "game/app/notices/notification_manager.h"
#include "game/home/home_bottom_manager.h"
#include "game/home/state_home.h"
#include "game/social/kit/social_advance_listener.h"
#include "tests/app/app_rig.h"

// A bar with all its tabs.
class HomeBottomTest : public AppRig {
 protected:
  void SetUp() override {
    AppRig::SetUp();
    // The tabs take the quarters from 0.25, 0.5 and 0.75 of the bar's width, and each names the
    // page it opens. The asset has to be written before it is loaded below.
    WriteAsset("test/Bar.xml", R"(
      <Canvas name="Tabs" with="GraphicRaycaster">
        <Node name="Safe" with="SafeAreaPanel" m_panel="Safe">
          <CanvasGroup name="P0"/><CanvasGroup name="P1"/><CanvasGroup name="P2"/>
        </Node>
        <Node name="Bottom" with="HomeBottomManager NotificationManager" mainPanel="Bottom/Bar" selectedPanel="Bottom/Bar/Selected" safeAreaPanel="Safe"
              homeButtons="Bottom/Bar/Home;Bottom/Bar/Team;Bottom/Bar/Best" defaultItem="Bottom/Bar/Home" leaderboardItem="Bottom/Bar/Best"
              AllNotification="Bottom/Bar/Dot">
          <Node name="Bar" rect="bottom-fill 0 0 0 160" pivot="0.5 0">
            <Node name="Selected" rect="left 0 0 10 10" pivot="0 0.5"/>
            <Use template="bar-tab" name="Home" anchors="0.25 0 0.5 1" page="Safe/P0"/>
            <Use template="bar-tab" name="Team" kind="HomeBottomButtonGuild" anchors="0.5 0 0.75 1" page="Safe/P1"/>
            <Use template="bar-tab" name="Best" kind="HomeBottomButtonLB" anchors="0.75 0 1 1" page="Safe/P2"/>
            <NotificationItem name="Dot" notificationType="GuildNew" Target="Bottom/Bar/Dot/Red"><Image name="Red"/></NotificationItem>
          </Node>
        </Node>
      </Canvas>)");
    Start();
    Clone(Assets::Load<Node>("test/Bar"))->SetName("Tabs");
    Run(0.3);
  }
  // Gives 0 for the page in sight; the others stand whole screen widths to its side.
  float PageAt(int page) { return Scene::TryFind(Format("Tabs/Safe/P{0}", page))->AnchoredPosition().x; }
  bool HasDot() { return Scene::TryFind("Tabs/Bottom/Bar/Dot/Red")->IsActive(); }
};

TEST_F(HomeBottomTest, PagesPassByAndATapEndsTheAutoShow) {
  StateHome::ShouldCheckAutoShow = true;
  Tap("Tabs/Bottom/Bar/Best");
  EXPECT_FALSE(StateHome::ShouldCheckAutoShow);
  // Read right after the tap, before any time has passed: page 1 still stands one width of 1080 to
  // the right.
  EXPECT_EQ(PageAt(1), 1080);
  Run(1);
  // Page 2 is now at 0, so page 0 lies two widths to the left: 2 times 1080 is 2160.
  EXPECT_EQ(PageAt(0), -2160);
  EXPECT_EQ(PageAt(2), 0);
  EXPECT_TRUE(HomeBottomManager::Instance()->IsShowLeaderboard());
  // The marker sits at the left edge of the Best tab, 0.75 times 1080.
  EXPECT_EQ(Scene::TryFind("Tabs/Bottom/Bar/Selected")->AnchoredPosition().x, 810);

  StateHome::ShouldCheckAutoShow = true;
  // A tap on the open tab changes nothing, so it may not end the auto show either.
  Tap("Tabs/Bottom/Bar/Best");
  EXPECT_TRUE(StateHome::ShouldCheckAutoShow) << "it shows already";
  HomeBottomManager::Instance()->BackToDefault();
  Run(1);
  EXPECT_EQ(PageAt(0), 0);
  Screen::Set(1536, 2048);
  Frames();
  EXPECT_EQ(PageAt(0), 0);
  // Compared with the measured width of the safe area, not with a number, because the pages must
  // follow the new window without another tap.
  EXPECT_FLOAT_EQ(PageAt(1), Scene::TryFind("Tabs/Safe")->Size().x) << "out of sight, also in a wider window";
}

TEST_F(HomeBottomTest, NewsOfTheTeamShowWhileItIsElsewhere) {
  EXPECT_FALSE(HasDot());
  SocialAdvanceListener::Guild::OnGetNewMessage->Raise(2);
  EXPECT_TRUE(HasDot());
  // Hiding doesn't forget the news: resuming brings the dot back.
  NotificationManager::I()->HideAllNotification();
  EXPECT_FALSE(HasDot());
  NotificationManager::I()->ResumeAllNotification();
  EXPECT_TRUE(HasDot());
  // Opening the team's page counts as reading its news and takes the dot away.
  HomeBottomManager::Instance()->OpenGuild();
  EXPECT_FALSE(HasDot());
  NotificationManager::I()->SetNotification(NotificationType::GuildNew, true);
  NotificationManager::I()->HideAllNotification();
  // The state changes while the dots are hidden. Resuming has to show the newest state, not the
  // one from the moment of hiding.
  NotificationManager::I()->SetNotification(NotificationType::GuildNew, false);
  NotificationManager::I()->ResumeAllNotification();
  EXPECT_FALSE(HasDot()) << "seen from another screen";
  // The team's page is still open, so a new message there needs no dot.
  SocialAdvanceListener::Guild::OnGetNewMessage->Raise(1);
  EXPECT_FALSE(HasDot());
}

TEST_F(HomeBottomTest, ADotGoesForGoodOnceItWasSeen) {
  WriteAsset("test/Dot.xml", R"(<Quinberry.NotificationDot NotificationKey="Custom" CustomNotificationKey="Gift"/>)");
  const Ref<Quinberry::NotificationDot> dot = Clone(Assets::Load<Node>("test/Dot"))->Get<Quinberry::NotificationDot>();
  EXPECT_FALSE(dot->IsActive()) << "until something asks";
  Quinberry::NotificationDot::RefreshAllNotificationDots();
  EXPECT_TRUE(dot->IsActive());
  // The same refresh turned the dot on before; once the status is false, it has to leave the dot
  // off.
  dot->SetNotificationStatus(false);
  Quinberry::NotificationDot::RefreshAllNotificationDots();
  EXPECT_FALSE(dot->IsActive());
}
