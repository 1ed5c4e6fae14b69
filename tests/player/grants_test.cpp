/*
 * Checks what players are given and what they keep: rewards by code, booster counts and minutes,
 * unlocking, and the migration of data from older versions. Reward turns a code into reward data,
 * which GameData then adds or sets, and the results are read back through the boosters, the
 * tutorial flags or the Store. Many cases build on the values left by the lines before them, so
 * their order matters. Loops that need a fresh start clear the Store first.
 */
#include "engine/device/device.h"
#include "engine/device/store.h"
#include "game/analytics/tracking_manager.h"
#include "game/app/rewards_display/panel_floating_reward.h"
#include "game/meta/daily_reward/time_from_event_helper.h"
#include "game/meta/weekly_challenge/minute_booster_data.h"
#include "game/player/booster_type.h"
#include "game/player/boosters_unlock_status.h"
#include "game/player/game_data.h"
#include "game/player/player_data_manager.h"
#include "game/player/rewards/dynamic_reward.h"
#include "game/player/rewards/reward_type_manager.h"
#include "game/player/tutorial_data.h"
#include "tests/analytics/analytics_rig.h"

namespace {

using Boosters = BoosterTypeExtensions;

class GrantsTest : public AnalyticsRig {
 protected:
  static DailyReward::RewardData Reward(const std::string& code, int quantity) {
    return {DailyReward::RewardTypeManager::OfGame()->GetRewardType(code), quantity};
  }
  // Rounds to whole minutes, because a little time may pass between the grant and the reading.
  static double MinutesLeft(BoosterType type) { return std::round(Boosters::GetRemainingTime(type).TotalMinutes()); }
};

}   // namespace

TEST_F(GrantsTest, EveryCodeGivesItsGoods) {
  struct Case {
    const char* code;
    std::function<int()> owned;
    int before, added, restored;
  };
  const auto count = [](BoosterType type) { return [type] { return Boosters::GetTotal(type); }; };
  // IncreaseReward adds 4 times 2, and SetRewardValue then replaces the total by 4. The three coin
  // codes share one purse, so the second and third begin with the 4 that the one before left. Each
  // booster begins with its own starting stock of 5 or 3.
  for (const Case& c : {Case{"C", GameData::GetCoin, 0, 8, 4},
                        {"c", GameData::GetCoin, 4, 12, 4},
                        {"coin", GameData::GetCoin, 4, 12, 4},
                        {"H", count(BoosterType::Hint), 5, 13, 4},
                        {"F", count(BoosterType::Freeze), 5, 13, 4},
                        {"M", count(BoosterType::Magnet), 3, 11, 4},
                        {"E", count(BoosterType::ExtraTime), 3, 11, 4},
                        {"U", count(BoosterType::Undo), 5, 13, 4},
                        {"S", count(BoosterType::Shuffle), 5, 13, 4},
                        {"B", count(BoosterType::ExtraBox), 3, 11, 4}}) {
    EXPECT_EQ(c.owned(), c.before) << c.code;
    GameData::IncreaseReward(Reward(c.code, 4), 2);
    EXPECT_EQ(c.owned(), c.added) << c.code;
    GameData::SetRewardValue(Reward(c.code, 4), 1);
    EXPECT_EQ(c.owned(), c.restored) << c.code;
  }
}

TEST_F(GrantsTest, MinutesAddUp) {
  GameData::IncreaseReward(Reward("MTime", 90), 1);
  // Unlike a count, minutes are added here too: 90 and 90 make 180. The stock of magnets stays at
  // 3.
  GameData::SetRewardValue(Reward("MTime", 90), 1);
  EXPECT_EQ(MinutesLeft(BoosterType::Magnet), 180);
  EXPECT_EQ(Boosters::GetTotal(BoosterType::Magnet), 3);
  // These codes give nothing, and comparing the keys shows that they don't leave a new entry in
  // the Store either.
  const auto keys = Store::Keys();
  for (const char* code : {"STime", "UTime", "Jetpack"}) GameData::IncreaseReward(Reward(code, 30), 1);
  EXPECT_EQ(Store::Keys(), keys);

  // Granted before Init has made the booster known, so this is logged and not refused.
  GameData::IncreaseReward(Reward("OTime", 10), 1);
  ExpectLogged("they are kept");
  MinuteBoosterData::Init({"doubleCollectMinute"});
  GameData::IncreaseReward(Reward("OTime", 20), 1);
  EXPECT_TRUE(MinuteBoosterData::IsBoosterMinute("doubleCollectMinute"));
  // 31 minutes outlast the 10 and the 20 together.
  Run(31 * 60);
  EXPECT_FALSE(MinuteBoosterData::IsBoosterMinute("doubleCollectMinute"));
}

TEST_F(GrantsTest, SummerTimeTakesNoMinutes) {
  SetTimeZone("CET-1CEST,M3.5.0,M10.5.0/3");
  // Half an hour before the clocks jump from 2:00 to 3:00. After 65 minutes they show 3:35, which
  // looks like 125 minutes, but 55 of the 120 must be left.
  Time::SetNow(DateTime(2026, 3, 29, 1, 30, 0, DateKind::Local));
  Boosters::IncreaseUnlimitedTime(BoosterType::Magnet, TimeSpan::FromMinutes(120));
  Run(65 * 60);
  EXPECT_NEAR(Boosters::GetRemainingTime(BoosterType::Magnet).TotalMinutes(), 55, 0.1);
  SetTimeZone("UTC0");
}

TEST_F(GrantsTest, ListsIgnoreTheBonusAndUnknownCodes) {
  // The factor of 3 is not applied: 10 coins stay 10. The unknown code in the middle is passed
  // over, and the hint after it still arrives, 5 and 1 making 6.
  GameData::IncreaseRewards(List<DynamicReward::RewardData>{{"C", 10}, {"Jetpack", 1}, {"H", 1}}, 3);
  EXPECT_EQ(GameData::GetCoin(), 10);
  EXPECT_EQ(Boosters::GetTotal(BoosterType::Hint), 6);

  int shown = 0;
  GameData::PlayAnimationIncreaseReward({Reward("C", 5)}, {}, {}, false, 3, false, true, FloatingRewardLayout::Circle);
  // Set after the first call, so shown tells of the second one alone. The coins rise from 10 to 15
  // over both calls, so just one of the two grants them, and without the factor of 3.
  PanelFloatingReward::OnPlayAnimation = PanelFloatingReward::PlayAction([&](auto rewards, auto...) { shown = rewards.Count(); });
  GameData::PlayAnimationIncreaseReward({Reward("C", 5)}, {}, {}, false, 3, false, false, FloatingRewardLayout::Circle);
  EXPECT_EQ(GameData::GetCoin(), 15);
  EXPECT_EQ(shown, 1);
}

TEST_F(GrantsTest, SupportRestoresProgress) {
  GameData::SetRewardValue(Reward("Level", 41), 1);
  EXPECT_EQ(GameData::GetCurrentLevel(), 41);
  // The chest's value is set along with the level and is one higher.
  EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::LevelChestValue), 42);

  DailyReward::TimeFromEventHelper::GetCurrentDateTime = Func<DateTime>([] { return DateTime::kMin; });   // trusted time is not known yet
  GameData::SetRewardValue(Reward("DailyReward", 3), 1);
  // Three claimed days are rebuilt as a streak that began three days ago and was last claimed
  // yesterday, so today's reward is still open.
  EXPECT_EQ(DateTime::FromBinaryText(Store::GetText("DailyRewardFirstDayClaim"))->Date(), Time::Now().Date().AddDays(-3));
  EXPECT_EQ(DateTime::FromBinaryText(Store::GetText("DailyRewardLastTimeClaim"))->Date(), Time::Now().Date().AddDays(-1));
  EXPECT_EQ(Store::GetInt("DailyRewardDailyRewardClaimCount"), 3);
}

// ---------------------------------------------------------------- the inventory

TEST_F(GrantsTest, BoostersUnlockByLevel) {
  // The stored level is one less than the level shown, so a stored 9 means that Freeze opens at
  // level 10.
  const auto unlocked = [](int storedLevel, BoosterType type) {
    GameData::SetCurrentLevel(storedLevel);
    return Boosters::MeetLevelRequired(type);
  };
  EXPECT_FALSE(unlocked(8, BoosterType::Freeze));
  EXPECT_TRUE(unlocked(9, BoosterType::Freeze));
  EXPECT_FALSE(unlocked(15, BoosterType::ExtraBox));
  EXPECT_TRUE(unlocked(16, BoosterType::ExtraBox));
}

TEST_F(GrantsTest, AChosenBoosterIsSpentWhenTheLevelStarts) {
  const auto magnet = BoosterType::Magnet;
  const auto isReported = [this] {
    const Events sent = Sent();
    return std::count(sent.begin(), sent.end(), "Firebase startWithMagnet") == 1;
  };
  TrackingManager::I();
  StartBackend();
  Boosters::SetActive(magnet, true, false);
  // The same call has three outcomes in turn: nothing while the booster is locked, a free use for
  // the tutorial, and then a use that costs one from the stock.
  Boosters::CheckUsingBooster(magnet);
  EXPECT_EQ(Boosters::GetTotal(magnet), 3) << "still locked";
  GameData::SetCurrentLevel(20);
  Boosters::CheckUsingBooster(magnet);
  EXPECT_EQ(Boosters::GetTotal(magnet), 3) << "its tutorial is free";
  EXPECT_FALSE(isReported());
  Boosters::CheckUsingBooster(magnet);
  EXPECT_EQ(Boosters::GetTotal(magnet), 2);
  EXPECT_TRUE(isReported());

  Boosters::IncreaseUnlimitedTime(magnet, TimeSpan::FromMinutes(10));
  // While time is unlimited, switching off without the last argument leaves the stored choice at
  // 1. With it, the choice is stored as 0, yet the booster still counts as active because the time
  // is running.
  Boosters::SetActive(magnet, false, false);
  EXPECT_EQ(Store::GetInt("magnetIsActive"), 1);
  Boosters::SetActive(magnet, false, true);
  EXPECT_EQ(Store::GetInt("magnetIsActive"), 0);
  EXPECT_TRUE(Boosters::IsActive(magnet));
  Boosters::CheckUsingBooster(magnet);
  EXPECT_EQ(Boosters::GetTotal(magnet), 2) << "unlimited";
  EXPECT_TRUE(isReported());
}

TEST_F(GrantsTest, UnlimitedTimesAreShownAndEnd) {
  // The clock must stand still, or a second could pass between setting the end and reading the
  // text.
  Time::Freeze(true);
  const auto shown = [](double seconds) {
    Boosters::SetUnlimitedExpiryDate(BoosterType::Magnet, Time::Now().AddSeconds(seconds));
    return Boosters::GetUnlimitedTime(BoosterType::Magnet);
  };
  EXPECT_EQ(shown(-5), "00:00");
  EXPECT_EQ(shown(59 * 60 + 5), "59:05");
  EXPECT_EQ(shown(3600), "01:00:00");
  // 26 hours are 93600 seconds, and the other 184 make 3:04. Hours go on past 24 and don't turn
  // into days.
  EXPECT_EQ(shown(93784), "26:03:04");
  SetTimeZone("CET-1");
  EXPECT_EQ(Boosters::GetUnlimitedTime(BoosterType::Magnet), "26:03:04") << "the instant stays in another zone";
  Time::Freeze(false);

  // Hints have no unlimited time, so the grant has no effect and the end reads as the start of
  // today, which is already past.
  Boosters::IncreaseUnlimitedTime(BoosterType::Hint, TimeSpan::FromMinutes(10));
  EXPECT_FALSE(Boosters::isUnlimitedTime(BoosterType::Hint));
  EXPECT_EQ(Boosters::GetUnlimitedExpiryDate(BoosterType::Hint), Time::Now().Date());
  // A date that can't be read counts as no time left.
  Store::SetText("magnetUnlimitExpiryDate", "rubbish");
  EXPECT_FALSE(Boosters::isUnlimitedTime(BoosterType::Magnet));
}

TEST_F(GrantsTest, KnownBoostersTravelWithTheAccount) {
  TutorialData::SetDidShow(TutorialItem::Hint);
  TutorialData::SetDidShow(TutorialItem::Undo);
  BoostersUnlockStatus::Init();
  const Shared<BoostersUnlockStatus> known = BoostersUnlockStatus::Instance;
  EXPECT_EQ(known->GetData(), "Freeze,False|Hint,True|Magnet,False|ExtraTime,False|Undo,True|Shuffle,False|ExtraBox,False");
  // Of these entries just the one for ExtraTime changes anything, and the spaces around its value
  // do no harm. A missing value, a third part, an unknown name and a word other than true or false
  // are skipped. False doesn't take back what is already known, so Hint stays True.
  known->SetData("Magnet|Magnet,True,1|Jetpack,True|Shuffle,yes|4,True|Hint,False|ExtraTime, true |");
  EXPECT_EQ(known->GetData(), "Freeze,False|Hint,True|Magnet,False|ExtraTime,True|Undo,True|Shuffle,False|ExtraBox,False");
  // Passes what was learnt on to the tutorial flags, so a booster known from the account isn't
  // explained again.
  known->Update();
  EXPECT_TRUE(TutorialData::DidShow(TutorialItem::ExtraTime));
  EXPECT_FALSE(TutorialData::DidShow(TutorialItem::Magnet));
}

// ---------------------------------------------------------------- versions

TEST_F(GrantsTest, AFreshInstallIsNew) {
  Device::Facts().appVersion = "4.2.1_1207";
  GameData::MigrateOldData();
  EXPECT_TRUE(*GameData::IsNewUser);
  EXPECT_FALSE(*GameData::WillLoadPopupChangeCurrency);
  // The part from the underscore on is dropped before the version is stored.
  EXPECT_EQ(Store::GetText("QBX_App_Version"), "4.2.1");
  EXPECT_EQ(Store::GetText("PlayerDataNewUserByVersion"), "4.2.1");
  EXPECT_EQ(Store::GetInt("CHANGE_COIN_VALUE"), 1);
  // The three entries checked above are all that a first start may write.
  EXPECT_EQ(Store::Keys().size(), 3u);
}

TEST_F(GrantsTest, OlderDataIsBroughtUpToDate) {
  struct Case {
    const char* version;
    int level;
    bool keepsSaveGame, convertsCoins;
  };
  // Coins are converted up to version 4.0 and for an empty version, while the saved game survives
  // in 4.0.2 alone. The rate is ten to one: 120 old coins become 1200 and 30 in the piggy bank
  // become 300.
  for (const Case& c :
       {Case{"3.9.0", 20, false, true}, {"", 4, false, true}, {"4.0", 20, false, true}, {"4.0.1", 20, false, false}, {"4.0.2", 20, true, false}}) {
    Store::DeleteAll();
    Restart();
    GameData::SetVersion(c.version);
    GameData::SetOldCoin(120);
    GameData::SetCoin(7);
    GameData::SetCurrentLevel(c.level);
    GameData::SaveGame("{}");
    Store::SetInt("PiggyBankProgress", 30);
    GameData::MigrateOldData();
    // The second run must change nothing, or the piggy bank would go from 300 to 3000 and the
    // count of opened games to 2.
    GameData::MigrateOldData();
    EXPECT_TRUE(*GameData::WillLoadPopupChangeCurrency) << c.version;
    EXPECT_EQ(!GameData::GetGameData().empty(), c.keepsSaveGame) << c.version;
    EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::OpenGameCount), 1) << c.version;
    // Level 20 is past the point where the magnet is introduced, level 4 is not.
    EXPECT_EQ(TutorialData::DidShow(TutorialItem::Magnet), c.level == 20) << c.version;
    EXPECT_EQ(GameData::GetCoin(), c.convertsCoins ? 1200 : 7) << c.version;
    EXPECT_EQ(Store::GetInt("PiggyBankProgress"), c.convertsCoins ? 300 : 30) << c.version;
  }
}

TEST_F(GrantsTest, PassedBoostersNeedNoTutorial) {
  const auto known = [](int shownLevel, TutorialItem item) {
    Store::DeleteAll();
    // Takes the level as shown and stores one less: 12 is stored as 11, and from there on the
    // magnet's tutorial counts as seen.
    GameData::SetCurrentLevel(shownLevel - 1);
    GameData::UpdateBoosterTutorial();
    return TutorialData::DidShow(item);
  };
  EXPECT_FALSE(known(3, TutorialItem::Hint));
  EXPECT_TRUE(known(4, TutorialItem::Hint));
  EXPECT_FALSE(known(11, TutorialItem::Magnet));
  EXPECT_TRUE(known(12, TutorialItem::Magnet));
}
