/*
 * Checks the daily reward from its bare day counting up to the calendar popup. Time comes from a
 * clock that the tests set: Clock changes today, and the calendar asks for it through
 * GetCurrentDateTime. Load brings up home and then a calendar definition, and Open shows the
 * popup, which needs both. Claims go through the buttons or straight to the manager, and the
 * results are read from the texts, the coins and the stored day count.
 */
#include "engine/device/device.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/state_manager.h"
#include "game/meta/daily_reward/daily_reward_button.h"
#include "game/meta/daily_reward/daily_reward_config.h"
#include "game/meta/daily_reward/daily_reward_manager.h"
#include "game/meta/daily_reward/daily_reward_utilities.h"
#include "game/meta/daily_reward/time_from_event_helper.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "tests/rig/rig.h"

using DailyReward::DailyRewardConfig;
using DailyReward::DailyRewardConstant;
using DailyReward::DailyRewardUtilities;

namespace {

// Midnight, so a whole day remains until the next reward. It moves only when a test calls Clock,
// however long Run lasts.
Static<DateTime> today{DateTime(2026, 3, 10)};

// Every day the same, and none can be doubled.
std::string Week(const std::string& reward, int days = 7) {
  return R"({"DailyReward":[)" +
         Join(std::vector<std::string>(static_cast<size_t>(days), R"({"RewardLists":[{"Rewards":[")" + reward + R"("]}]})"), ",") + "]}";
}

// The calendar on its real screen, by a clock in hand.
class DailyRewardTest : public Rig {
 protected:
  void SetUp() override {
    Rig::SetUp();
    GameData::SetCurrentLevel(5);
  }
  static void Clock(DateTime now) {
    today = now;
    // The function reads today at each call instead of keeping a copy, so a later change of today
    // is seen at once.
    DailyReward::TimeFromEventHelper::GetCurrentDateTime = Func<DateTime>([] { return today.Get(); });
  }
  // Without an argument the calendar that ships with the game is taken. The clock is set after the
  // scene has come up, and before the definition is loaded.
  void Load(const std::string& config = Json::Write(Json::Parse(Assets::ReadFile("settings/remote_config", {".json"}).value())["DailyReward"])) {
    GameData::SetChangedCoinValue();
    Scene::Load(0);
    Run(4);
    Clock(today);
    DailyRewardConfig::LoadFromRemoteConfig(config);
  }
  void Open() {
    StateManager::I()->LoadPopup("DailyReward");
    Run(1.2);
  }
  bool Shows(const std::string& path) { return Scene::TryFind("DailyReward/Panel/" + path)->IsActive(); }
  std::string TextOf(const std::string& path) { return Find<Text>("DailyReward/Panel/" + path)->GetText(); }
};

}   // namespace

TEST_F(DailyRewardTest, ARowOfDaysGrowsAndBreaks) {
  struct Case {
    DateTime now;
    bool claims;
    int count, shown;   // afterwards
  };
  const DateTime start(2026, 12, 30);
  // Calendar days count, not spans of 24 hours. 0.9 days after 30 December is 21:36 of the same
  // day, while 1.01 days is 00:14 on the 31st and can be claimed. 2.5 days leads into the new
  // year, and the row goes on to 3. A clock turned back to the 31st changes nothing. At 3.2 days
  // the fourth day is offered but not yet counted. At 5 days, 4 January, two days were missed, so
  // the count falls to 0 and day 1 is shown.
  for (const Case& c :
       {Case{start, true, 1, 1}, Case{start.AddDays(0.9), false, 1, 1}, Case{start.AddDays(1.01), true, 2, 2}, Case{start.AddDays(2.5), true, 3, 3},
        Case{start.AddDays(1), false, 3, 3}, Case{start.AddDays(3.2), false, 3, 4}, Case{start.AddDays(5), false, 0, 1}}) {
    Clock(c.now);
    const bool isDue = DailyRewardUtilities::IsAbleToShowDailyReward();
    if (c.claims) {
      EXPECT_TRUE(isDue);
      DailyRewardUtilities::SetDailyRewardData();
      EXPECT_FALSE(DailyRewardUtilities::IsAbleToShowDailyReward());
    }
    EXPECT_EQ(DailyRewardUtilities::GetDailyRewardCount(), c.count);
    EXPECT_EQ(DailyRewardUtilities::GetDisplayDay(), c.shown);
  }
  // The broken row has also removed the day on which it began, so the next claim starts a new one.
  EXPECT_FALSE(Store::Has(DailyRewardConstant::KeyUserDataFirstDayClaim));
}

TEST_F(DailyRewardTest, AClaimGivesTheDaysRewardOnceAndCloses) {
  Load();
  Open();
  EXPECT_EQ(TextOf("_rewards/1/_textQuantity"), "150");
  EXPECT_FALSE(Shows("_buttonClose"));

  const Ref<DailyReward::DailyRewardManager> calendar = Find<DailyReward::DailyRewardManager>("DailyReward");
  Device::SetConnected(false);
  // Without a connection there is no video, so the claim must neither pay nor use up the day: the
  // plain claim below still gives the full 150.
  calendar->OnClaimClicked(true, false);   // doubled, by a video that can't come
  Run(2);
  EXPECT_EQ(GameData::GetCoin(), 0);
  Device::SetConnected(true);
  Tap("DailyReward/Panel/PanelButtonClaimDailyReward/buttonClaimWithTextOnly");
  // A second claim right after the tap, before the popup has closed, must not pay again.
  calendar->OnClaimClicked(false, false);
  EXPECT_EQ(GameData::GetCoin(), 150);
  Run(3.5);
  EXPECT_FALSE(StateManager::I()->IsPopupShowing("DailyReward"));

  Open();   // done for today
  EXPECT_EQ(TextOf("_rewards/1/_textCollect"), "Collected");
  EXPECT_TRUE(Shows("_buttonClose") && Shows("PanelButtonClaimDailyReward/textNextReward"));
  EXPECT_EQ(TextOf("PanelButtonClaimDailyReward/textNextReward"), "Tomorrow:  01:00:00:00");
  Tap("DailyReward/Panel/_buttonClose");
  Run(1);

  // The stored row is forged: begun seven days ago, last claimed yesterday, with a count of 7.
  // Today is thus day 8, which stands in the first place of the second week.
  Store::SetText(DailyRewardConstant::KeyUserDataFirstDayClaim, today->AddDays(-7).ToBinaryText());   // seven days in a row
  Store::SetText(DailyRewardConstant::KeyUserDataLastTimeClaim, today->AddDays(-1).ToBinaryText());
  DailyRewardUtilities::SetDailyRewardCount(7);
  Open();
  EXPECT_EQ(TextOf("_rewards/1/_textDay"), "Day 8");
  EXPECT_EQ(TextOf("_rewards/1/_textQuantity"), "200");   // the second week's
}

TEST_F(DailyRewardTest, AfterAClaimItAlsoClosesUnderWhatOpenedAboveIt) {
  Load();
  Open();
  Tap("DailyReward/Panel/PanelButtonClaimDailyReward/buttonClaimWithTextOnly");
  // The calendar wants to close by itself after the claim, but another popup now lies above it. It
  // has to make up for that once the upper one is gone, or the player would be stuck.
  StateManager::I()->LoadPopup("PendingPurchasesPopup");
  Run(4);
  Tap("PendingPurchasesPopup/Panel/Close");
  Run(1);
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup()) << "it has no button any more";
}

TEST_F(DailyRewardTest, AtMidnightTheNextDayCanBeClaimed) {
  Load();
  Open();
  Tap("DailyReward/Panel/PanelButtonClaimDailyReward/buttonClaimWithTextOnly");
  Run(3.5);
  // A reward that can't be doubled gives the panel its other claim button, buttonClaim, which is
  // tapped below.
  DailyRewardConfig::LoadFromRemoteConfig(Week("C,100"));
  Open();
  EXPECT_TRUE(Shows("_buttonClose"));
  Clock(today->AddDays(1.01));
  // The calendar is open across midnight, so the event is raised by hand to make it look at the
  // date again. The close button goes away because a reward is due.
  DailyReward::DailyRewardManager::OnUpdate->Raise();
  EXPECT_FALSE(Shows("_buttonClose"));
  Tap("DailyReward/Panel/PanelButtonClaimDailyReward/buttonClaim");   // the only way out
  EXPECT_EQ(DailyRewardUtilities::GetDailyRewardCount(), 2);
  Run(3.5);
  EXPECT_FALSE(StateManager::I()->IsPopupShowing("DailyReward"));
}

TEST_F(DailyRewardTest, WhoNeverClosesTheGameKeepsItsButtonOnTheNextDay) {
  Load();
  PlayerDataManager::SetValue(PlayerDataEnum::OpenGameCount, 2);
  const auto button = Find<DailyReward::DailyRewardButton>("Home/Panel/Top/DailyReward");
  const auto claim = [this] {
    Run(1.2);
    Tap("DailyReward/Panel/PanelButtonClaimDailyReward/buttonClaimWithTextOnly");
    Run(3.5);
  };
  Open();
  claim();
  Clock(Time::Now().AddDays(1));
  HomeButtonExtensions::ForgetChecks();
  for (int i = 0; i < 5; i++) button->CheckAvailable();   // as on a later visit: it hears home only before its calendar opens
  EXPECT_FALSE(button->IsActive());
  // This opens the calendar, so claim below finds its button without a call of Open.
  ASSERT_TRUE(button->CheckAutoShow(true));
  claim();
  EXPECT_TRUE(button->IsActive());
}

TEST_F(DailyRewardTest, OnlyASoundCalendarReplacesTheLastOne) {
  Load(Week("C,100"));
  EXPECT_TRUE(DailyRewardConfig::HasValidConfig());
  struct Case {
    std::string config, fault;
  };
  // Each definition has one fault: six days instead of seven, a quantity of 0, a space after the
  // comma, an unknown code, a number above the 2147483647 of a 32-bit int, days without rewards,
  // and text that is no JSON. Each must be named in the log and leave the sound calendar in place.
  for (const Case& c : {Case{Week("C,100", 6), "Data not enough 7 days"}, Case{Week("C,0"), "Quantity 0 must be >= 1"},
                        Case{Week("C, 100"), "RewardRawData C, 100 is not valid"}, Case{Week("Gold,1"), "RewardRawData Gold,1 is null"},
                        Case{Week("C,3000000000"), "RewardRawData C,3000000000 is null"},
                        Case{R"({"DailyReward":[{},{},{},{},{},{},{}]})", "DailyRewardDay.RewardList doesn't have any data"},
                        Case{"no json", "DailyRewardConfig: "}}) {
    DailyRewardConfig::LoadFromRemoteConfig(c.config);
    ExpectLogged(c.fault);
    EXPECT_TRUE(DailyRewardConfig::HasValidConfig()) << c.config;
    EXPECT_EQ(DailyRewardConfig::GetRemoteConfig(), Week("C,100"));
  }
  DailyRewardConfig::LoadFromRemoteConfig("");
  EXPECT_FALSE(DailyRewardConfig::HasValidConfig());
}
