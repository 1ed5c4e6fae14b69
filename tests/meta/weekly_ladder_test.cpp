/*
 * Checks the parts under the weekly challenge with exact values: how a ladder is rebuilt from
 * stored progress, which configurations are accepted, how double time is reckoned, and how amounts
 * and times are written. Some tests work on a bare CheckPointManager, booster or label, others
 * start the game and visit home because configuration, store and themes are needed together. Most
 * cases stand in tables of input and expected text, so a new case is a new row. Clock, store and
 * log are shared by all code under test, which is why a test sets the date before it publishes or
 * reckons.
 */
#include "engine/scene/assets.h"
#include "engine/ui/graphics/text.h"
#include "game/app/state_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/meta/daily_reward/daily_reward_sprite_manager.h"
#include "game/meta/weekly_challenge/booster_data_handler.h"
#include "game/meta/weekly_challenge/minute_booster_data.h"
#include "game/meta/weekly_challenge/popups/offer_benefits.h"
#include "game/meta/weekly_challenge/popups/reward_icon_handler.h"
#include "game/meta/weekly_challenge/popups/state_open_weekly_offer.h"
#include "game/meta/weekly_challenge/weekly_collect_ui.h"
#include "tests/meta/weekly_challenge_rig.h"

// What the weekly challenge stores, reckons and writes.
class WeeklyLadderTest : public WeeklyChallengeRig {
 protected:
  using Status = List<WeeklyProgressManager::Status>;

  static List<CheckPointData> Steps(std::initializer_list<int> missions) {
    List<CheckPointData> steps;
    // Reward amount and kind are the same for all steps, since these tests look at the numbers of
    // toys and at the state of a step.
    for (const int mission : missions) steps.Add({0, mission, 1, "H"});
    return steps;
  }
  static std::string Look(const CheckPointManager& ladder) {   // c: claimed, r: ready, else what was counted; * before the current one
    std::string look;
    for (int i = 0; i < ladder.GetTotalCheckPointCount(); i++) {
      const auto step = ladder.GetCheckPointByIndex(i);
      // Claimed is asked before ready, so a step that had both flags would read as c. Each step
      // ends with a blank, also the last: "c *4 0 " is one claimed step, the current one with 4
      // counted, and one not begun.
      look += (ladder.CurrentCheckPoint == step ? "*" : "") +
              (step->RewardClaimed      ? "c"
               : step->ReadyToBeClaimed ? "r"
                                        : ToText(step->CurrentValue())) +
              " ";
    }
    return look;
  }
  void AtHomeTwice() {
    // The first visit fetches the configuration and the second, after a short stay in the level,
    // finds it there.
    StartGame(11);
    for (const char* state : {"Game", "Home"}) {
      StateManager::I()->LoadState(state);
      Run(2);
    }
  }
};

TEST_F(WeeklyLadderTest, TheLadderComesBackAsItWas) {
  StartGame(11);
  struct Case {
    // Both nullopt and -1 say that no step was current when the ladder was stored, because all had
    // been reached.
    std::optional<int> current;
    int progress;
    // Matters when no status list is stored: it tells whether the step just before the current one
    // is claimed or still ready. With 2 as the current step, false gives "c r *3 " and true gives
    // "c c *3 ".
    bool previousClaimed;
    // One entry for each stored step: index, ready, claimed. It may be null, or shorter than the
    // ladder.
    Status status;
    std::initializer_list<int> missions;
    const char* look;
  };
  // Progress larger than a step flows on into the next: 12 toys on 5, 10, 20 fill the first and
  // leave 7, and 100 fill all three, which need 35. A ladder that gained a step after all others
  // were reached goes on with the new one, so 7 toys appear there as "*7".
  for (const Case& c :
       std::initializer_list<Case>{{1, 4, false, {{0, false, true}, {1, false, false}}, {5, 10, 20}, "c *4 0 "},
                                   {std::nullopt, 20, false, {{0, false, true}, {1, false, true}, {2, false, true}}, {5, 10, 20}, "c c c "},
                                   {std::nullopt, 7, false, {{0, false, true}, {1, false, true}, {2, true, false}}, {5, 10, 20, 30}, "c c r *7 "},
                                   {2, 3, false, nullptr, {5, 10, 20}, "c r *3 "},
                                   {2, 3, true, nullptr, {5, 10, 20}, "c c *3 "},
                                   {std::nullopt, 0, false, nullptr, {5, 10, 20}, "c c r "},
                                   {-1, 0, true, nullptr, {5, 10, 20}, "c c c "},
                                   {0, 100, false, {{0, false, false}}, {5, 10, 20}, "r r r "},
                                   {0, 12, false, {{0, false, false}}, {5, 10, 20}, "r *7 0 "}}) {
    // A new ladder for each row, so no flags or counts of the row before can slip into the result.
    const auto ladder = Node::Make("ladder")->Add<CheckPointManager>();
    ladder->InitData(Steps(c.missions));
    ladder->SetCheckPointsData(c.current, c.progress, c.previousClaimed, c.status);
    EXPECT_EQ(Look(*ladder), c.look);
  }
  const auto ladder = Node::Make("ladder")->Add<CheckPointManager>();
  ladder->InitData(List<CheckPointData>());
  ExpectLogged("checkpoint is empty");
  // A ladder without steps counts as complete although it is not valid. IsCompleteAll alone
  // therefore does not prove that anything was played.
  EXPECT_TRUE(!ladder->IsValid() && ladder->IsCompleteAll());
}

TEST_F(WeeklyLadderTest, AnEventWithoutSeasonsQueuesItsEnds) {
  // The clock is set before the event is published, because the date decides whether the event is
  // running.
  Time::SetNow(DateTime(2024, 5, 5, 12, 0, 0, DateKind::Universal));
  Publish(R"("startDate":"2024-05-01","endDate":"2024-05-06","loop":{"type":"none","value":0,"delay":0})");
  AtHomeTwice();
  ASSERT_TRUE(Challenge()->IsInWeeklyChallenge());
  // The end date is not part of the event: 2024-05-06 gives a last moment of 23:59:59 on the 5th.
  // Two entries with different ids are queued for that same moment.
  EXPECT_EQ(Store::GetText("save_data"), R"([{"EventID":0,"DateTime":"2024-05-05T23:59:59"},{"EventID":1,"DateTime":"2024-05-05T23:59:59"}])");
}

TEST_F(WeeklyLadderTest, BrokenStoredTextsNeverStopHome) {
  AtHomeTwice();
  for (const char* key : {kProgress, "save_data", "weekly_challenge_config_cache", "weekly_challenge_saved_config_data_0", "doubleCollectMinute"}) {
    SCOPED_TRACE(key);
    // Not valid JSON, nor a number. Each stored text is spoilt on its own and followed by a
    // restart, so the code that reads it at the start must fall back to something usable; the
    // trace names the key that failed.
    Store::SetText(key, "{broken");
    Restart();
    AtHomeTwice();
    EXPECT_TRUE(Challenge()->IsInWeeklyChallenge());
    EXPECT_TRUE(Visible("Home/Panel/Top/Weekly/Button"));
  }
}

TEST_F(WeeklyLadderTest, OnlyWholeConfigurationsRun) {
  StartGame(11);
  const auto isUsable = [&](const std::string& change) {
    WeeklyChallengeEventConfig config;
    EXPECT_TRUE(FromJson(
        R"({"enable":true,"startDate":"2026-01-05","endDate":"","loop":{"type":"day","value":7,"delay":0},"Objects":[1],"Checkpoints":[{"mission":5,"reward":1,"type":"C"}]})",
        config));
    // The second parse writes over the first, so a change names just the fields it replaces and
    // the rest stays valid.
    EXPECT_TRUE(FromJson(change, config));
    return WeeklyDataValidator::ValidateConfig(New<WeeklyChallengeEventConfig>(config));
  };
  // The unchanged configuration has to pass. Without this check, the refusals below could all come
  // from a fault in the base text.
  EXPECT_TRUE(isUsable("{}"));
  // Each row breaks one rule: the start lies in the future or is no date, the objects are missing
  // or contain 0, there are no steps, a step needs no toys, or its reward kind is unknown.
  for (const char* change : {R"({"startDate":"2027-01-05"})", R"({"startDate":"soon"})", R"({"Objects":[]})", R"({"Objects":[0]})",
                             R"({"Objects":null})", R"({"Checkpoints":[]})", R"({"Checkpoints":[{"mission":0,"reward":1,"type":"C"}]})",
                             R"({"Checkpoints":[{"mission":1,"reward":1,"type":"heart"}]})"})
    EXPECT_FALSE(isUsable(change)) << change;
}

TEST_F(WeeklyLadderTest, DoubleTimeAddsUp) {
  Time::SetNow(DateTime(2024, 5, 5, 12, 0, 0, DateKind::Universal));
  // With the clock standing still, the end of the booster and the time left can be compared to the
  // second.
  Time::Freeze(true);
  MinuteBoosterData::Init({"doubleCollectMinute"});
  MinuteBoosterData::IncreaseBoosterMinute("doubleCollectMinute", 30);
  EXPECT_EQ(Store::GetText("doubleCollectMinute"), "-8584866946854775808");
  Time::SetNow(DateTime(2024, 5, 5, 12, 10, 0, DateKind::Universal));
  // Added while the first half hour still runs, so it counts from the old end and not from now:
  // 12:00 + 30 + 30 minutes is 13:00, not 12:40.
  MinuteBoosterData::IncreaseBoosterMinute("doubleCollectMinute", 30);
  // All measured against 13:00. Hours appear when there are any and are not turned into days: from
  // 11:59:58 on the day before, 25:00:02 are left. At the end itself the text is 00:00.
  for (const auto& [at, left] : std::initializer_list<std::pair<DateTime, const char*>>{{{2024, 5, 5, 12, 0, 0, DateKind::Universal}, "1:00:00"},
                                                                                        {{2024, 5, 5, 12, 0, 1, DateKind::Universal}, "59:59"},
                                                                                        {{2024, 5, 4, 11, 59, 58, DateKind::Universal}, "25:00:02"},
                                                                                        {{2024, 5, 5, 13, 0, 0, DateKind::Universal}, "00:00"}}) {
    Time::SetNow(at);
    EXPECT_EQ(MinuteBoosterData::GetBoosterMinuteTime("doubleCollectMinute"), left);
  }
  // The clock is shared, so it has to run again for whatever comes next.
  Time::Freeze(false);
  MinuteBoosterData::ResetAll();
  EXPECT_FALSE(MinuteBoosterData::IsBoosterMinute("doubleCollectMinute"));
}

TEST_F(WeeklyLadderTest, AmountsAndTimesAreWrittenAsPlayersReadThem) {
  StartGame(11);
  const auto kinds = BoosterDataHandler::I();
  // One amount of 3, written by kind: boosters with an x, coins bare, time in minutes. The last
  // column is the form used for a grand prize, where the x is dropped.
  for (const auto& [code, text, prize] :
       std::initializer_list<std::array<const char*, 3>>{{"H", "x3", "3"}, {"C", "3", "3"}, {"OTime", "+3m", "+3m"}, {"none", "Unavailable", "3"}}) {
    EXPECT_EQ(kinds->GetRewardFromAbbreviatedFormat(code, 3).GetQuantityStringFormat(), text);
    EXPECT_EQ(kinds->GetRewardFromAbbreviatedFormat(code, 3).GrandPrizeText(), prize);
  }
  const Ref<Text> text = Node::Make("text")->Add<Text>();
  // From a day upwards whole days are written, so 27 hours read as 1 DAY. Below that it is a
  // clock: the 5.15 minutes after 23 hours become 05:09. Nothing left reads as Finished.
  for (const auto& [minutes, shown] : std::initializer_list<std::pair<double, const char*>>{
           {27 * 60, "1 DAY"}, {2 * 1440, "2 DAY"}, {2 * 1440 + 1, "2 DAYS"}, {23 * 60 + 5.15, "23:05:09"}, {0, "Finished"}}) {
    WeeklyChallengeManager::UpdateTimeLeft(text, TimeSpan::FromMinutes(minutes));
    EXPECT_EQ(text->GetText(), shown);
  }
}

TEST_F(WeeklyLadderTest, TheTimeOfTheBoughtPopupIsGivenBack) {
  ActionAmountBoosterData hour{{}, 60, {"x", "XTime"}};
  int given = 0;
  // Adds up instead of keeping the last value, so time given twice would be noticed.
  hour.rewardAction.Add([&](std::string, int minutes) { given += minutes; });
  // Seconds the popup was open against minutes returned. Full minutes count: 40 seconds give none
  // and 210 give 3. More than the booster itself is not returned, so 90 minutes of waiting give
  // back 60.
  for (const auto& [elapsed, expected] : std::initializer_list<std::pair<double, int>>{{40, 0}, {210, 3}, {5400, 60}, {-300, -6}}) {
    given = 0;
    StateOpenWeeklyOffer::CheckAddTime(hour, TimeSpan::FromSeconds(elapsed));
    EXPECT_EQ(given, expected) << elapsed;
  }
}

TEST_F(WeeklyLadderTest, EveryThemeIsWhole) {
  StartGame(11);
  const auto icons = Assets::Load<DailyReward::DailyRewardSpriteManager>("settings/reward_icons");
  std::set<std::string> names;
  for (int i = 0; i < 33; i++) {
    SCOPED_TRACE(i);
    const ThemeData* theme = Challenge()->GetTheme(i);
    // Stops the test here, since everything below reads through the pointer.
    ASSERT_TRUE(theme);
    names.insert(Challenge()->GetThemeName(i));
    EXPECT_FALSE(theme->WeeklyChallengeTitle.empty() || theme->WeeklyNotificationDescription.empty());
    for (const auto& sprite : {theme->ClockBackground, theme->OfferButtonSprite, theme->OfferButtonBackground, theme->OfferButtonTimeBackground,
                               theme->ObjectIcon, theme->WeeklyOfferChest, icons->GetSpriteByName(theme->GameplayObjectIcon->Name())})
      EXPECT_TRUE(sprite);
    for (const auto& part : {theme->Decoration, theme->WeeklyNotificationDecoration, theme->WeeklyOfferUI, theme->OpenWeeklyOfferUI})
      EXPECT_TRUE(part);
    // The theme names its toy by ID, and the pack must contain it. The check that follows keeps a
    // failed search from being used as an index.
    const int toy = ObjectLoader::WeeklyChallengePack.FindIndex([&](const auto& record) { return record->ID == theme->WeeklyChallengeObject; });
    ASSERT_GE(toy, 0);
    // Toys are recognised by this component, so a model without it could lie on the board but not
    // be collected.
    EXPECT_TRUE(ObjectLoader::LoadSceneObjectTemplate(ObjectLoader::WeeklyChallengePack[toy])->TryGet<WeeklyObject>());
  }
  // The 33 themes share eleven names. Outside 0 to 32 GetTheme gives null instead of wrapping
  // round.
  EXPECT_EQ(names.size(), 11u);
  EXPECT_FALSE(Challenge()->GetTheme(33) || Challenge()->GetTheme(-1));
}
