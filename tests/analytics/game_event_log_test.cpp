/*
 * Calls the game's event functions one by one and compares what Firebase, AppsFlyer and Facebook
 * receive, in order and with parameters. Some events depend on stored counters, flags or prices,
 * so the tests set these first and often call twice to see that nothing is reported again. A
 * purchase goes further, into a Firestore document and the spending history.
 */
#include "game/analytics/events/game_event_log.h"

#include "engine/device/store.h"
#include "game/analytics/currency_helper.h"
#include "game/analytics/event_tracking.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/continues/continue_type.h"
#include "game/online/backend/firestore_manager.h"
#include "game/online/sign_in/login_manager.h"
#include "game/player/player_data_manager.h"
#include "game/store/purchased_spend_history.h"
#include "services/permissions/permissions.h"
#include "services/purchasing/purchased_product.h"
#include "tests/analytics/analytics_rig.h"

namespace {

class GameEventLogTest : public AnalyticsRig {
 public:
  // The order matters: the first event creates the hub and is itself lost, as the backend isn't
  // ready. StartBackend then makes it ready and drains what was sent, so each test begins with no
  // events waiting.
  void SetUp() override {
    AnalyticsRig::SetUp();
    GameEventLog::TrackGameOver();   // the hub comes with the first event
    Run(0.1);
    StartBackend();
  }
  // The events of one call with the parameters that are its own: "Firebase REACH_UFO{level=3}".
  std::string Of(const std::function<void()>& call) {
    call();
    std::vector<std::string> events;
    for (const std::string& name : Sent()) {
      // Copies of a ValueMap share their entries, so removing keys without Copy would also change
      // the map that the rig keeps. The two removed keys are added to events in general and would
      // hide the parameters under test.
      ValueMap own = ParametersOf(name).Copy();
      own.Remove("appsflyer_id");
      own.Remove("ip");
      events.push_back(name + EventTracking::ToDebugString(own));
    }
    return Join(events, " ");
  }
};

// Keeps what is written instead of sending it.
class Documents : public FirestoreManager {
  COMPONENT(Documents, FirestoreManager)

 public:
  // Answers with success at once, so the code that writes goes on as if the document had been
  // stored.
  void CreateData(const std::string& collection, const ValueMap& data, Action<FirestoreQueryResult> callback) override {
    written = collection;
    document = data;
    callback({.Success = true});
  }
  std::string written;
  ValueMap document;
};
DESCRIBE(Documents)

}   // namespace

TEST_F(GameEventLogTest, EventsHaveTheirNamesRoutesAndParameters) {
  using Log = GameEventLog;
  using Quinberry::UI::Continue::ContinueType;
  // The less obvious cases: level -1 is reported as 1; a won level has no reason; level 20 has a
  // completion event and 21 has none; an unknown continue type or an empty source sends nothing.
  // Timed boosters such as ETime put their minutes into the item name and have no amount, while
  // coins carry an amount and name their source as the item. An amount of 0 is left out.
  const std::vector<std::pair<std::function<void()>, std::string>> cases = {
      {[] { Log::TrackLevelStart(-1, "play_home"); }, "Firebase level_start{level=1,param_coin=0,param_placement=play_home,level_mode=main}"},
      {[] { Log::TrackLevelEnd(7, true, "win"); }, "Firebase level_end{level=7,param_coin=0,success=True,level_mode=main}"},
      {[] { Log::TrackLevelEnd(7, false, "RESTART"); }, "Firebase level_end{level=7,param_coin=0,success=False,reason=RESTART,level_mode=main}"},
      {[] { Log::TrackCompleteLevel(21); }, ""},
      {[] { Log::TrackCompleteLevel(20); }, "AppsFlyer CompleteLevel20{}"},
      {[] { Log::TrackAFCompleteLevel(55); }, "AppsFlyer complete_level_55{}"},
      {[] { Log::TrackAchievedLevel(21); }, "AppsFlyer af_level_achieved{af_level=21}"},
      {[] { Log::TrackContinue(ContinueType::Vip); }, "Firebase CONTINUE_GAME{continue_type=vip}"},
      {[] { Log::TrackContinue(static_cast<ContinueType>(9)); }, ""},
      {[] { Log::TrackFailTime(3); }, "Firebase FAIL_X_TIMES{fail_count=3} Firebase FAIL_3_TIMES{}"},
      {[] { Log::TrackEndMiniGame(1, false); }, "Firebase MINIGAME_END{param_placement=goods_sort_lose}"},
      {[] { Log::TrackClaimChest(true, false); }, "Firebase ClaimStarChest{reason=False}"},
      {[] { Log::TrackDailyReward(3, true); }, "Firebase DailyReward{product_id=3,reason=Claim Bonus}"},
      {[] { Log::TrackResourceEarn("reward", "x", 30, "ETime", 4); },
       "Firebase resource_earn{level=4,level_mode=main,resource_currency=extra_time,item_type=booster,item=booster_immortal_30m}"},
      {[] { Log::TrackResourceEarn("booster", "level_chest", 50, "C", 4); },
       "Firebase resource_earn{level=4,level_mode=main,resource_currency=coin,item_type=reward,amount=50,item=level_chest}"},
      {[] { Log::TrackResourceEarn("purchase", "vip", 5, "OTime", 4); },
       "Firebase resource_earn{level=4,level_mode=main,resource_currency=double_item,item_type=purchase,item=booster_immortal_5m,"
       "booster=non_spendable}"},
      {[] { Log::TrackResourceEarn("reward", "", 5, "C", 4); }, ""},
      {[] { Log::TrackResourceSpend("spend_coin", "skip_level", 0, "C", 4); },
       "Firebase resource_spend{level=4,level_mode=main,resource_currency=coin,item_type=spend_coin,item=skip_level}"},
  };
  for (const auto& [call, expected] : cases) EXPECT_EQ(Of(call), expected);
  // The unknown type 9 sent no event above but was still counted, together with Vip.
  EXPECT_EQ(PlayerDataManager::GetValue<int>(PlayerDataEnum::ContinueCount), 2) << "also one of an unknown kind";

  // The count goes from 9 to 10, which has its own Facebook event; the eleventh time has none.
  PlayerDataManager::SetValue<int>(PlayerDataEnum::TimeUpCount, 9);
  EXPECT_EQ(Of(&Log::TrackShowTimeUp), "Firebase TO_CONTINUE{} Facebook TimeUp_10{}");
  EXPECT_EQ(Of(&Log::TrackShowTimeUp), "Firebase TO_CONTINUE{}");
}

TEST_F(GameEventLogTest, TheNotificationPermissionIsReportedOnce) {
  // Players who began with 4.1.2 are left out; 4.1.3 is reported.
  PlayerDataManager::SetValue<std::string>(PlayerDataEnum::NewUserByVersion, "4.1.2");
  EXPECT_EQ(Of(&GameEventLog::TrackAskNotification), "");
  PlayerDataManager::SetValue<std::string>(PlayerDataEnum::NewUserByVersion, "4.1.3");
  EXPECT_EQ(Of(&GameEventLog::TrackAskNotification), "Firebase notification_popup_ask{}");
  EXPECT_EQ(Of(&GameEventLog::TrackAcceptNotification), "") << "not granted yet";
  // The grant needs a moment to arrive. Acceptance is reported only after it, and only once; the
  // stored value is 3 when both the question and the acceptance have been reported.
  Service<Permissions>().Request(Permissions::kNotifications);
  Run(0.1);
  EXPECT_EQ(Of(&GameEventLog::TrackAcceptNotification), "Firebase notification_accept{}");
  EXPECT_EQ(Of(&GameEventLog::TrackAcceptNotification), "");
  EXPECT_EQ(GameEventLog::GetNotificationTrackDataValue(), 3);
}

TEST_F(GameEventLogTest, PlayTimeIsReportedByTheNearestFiveMinutes) {
  // 27.5 lies halfway and goes down to 25, while 28 goes up to 30. 24 is too short for any event,
  // and 75 is reported as 70, so not each multiple of five has its own event.
  for (const auto& [minutes, event] : std::map<float, std::string>{
           {24, ""}, {26, "Firebase DUR_25{}"}, {27.5, "Firebase DUR_25{}"}, {28, "Firebase DUR_30{}"}, {75, "Firebase DUR_70{}"}}) {
    Store::SetFloat("SessionDuration", minutes * 60);
    // Clears what the previous round noted, so that each duration is judged by itself.
    Store::Delete("SessionDurationFlag");
    EXPECT_EQ(Of([] { GameEventLog::TrackSessionDuration(false); }), event);
  }
  // The time is taken from the call with false to the next one with true. It must leave 3 seconds,
  // not the 75 minutes stored by the loop plus 3.
  GameEventLog::TrackSessionDuration(true);
  GameEventLog::TrackSessionDuration(false);
  Run(3);
  GameEventLog::TrackSessionDuration(true);
  EXPECT_NEAR(Store::GetFloat("SessionDuration"), 3, 0.1);
}

TEST_F(GameEventLogTest, APurchaseIsReportedEverywhereOnce) {
  // Must exist before the purchase is tracked, as it stands in for the manager that would send the
  // document.
  const Ref<Documents> documents = Node::Make("Documents")->Add<Documents>();
  LoginManager::CurrentUser = New<FirebaseUser>("u1");
  PurchasedProduct product;
  product.definition.id = "pack";
  product.metadata = {"$1.99", "Pack", "", "USD", 1.99};
  // Long ids are split over several parameters. 250 characters fill two parts of 100 and leave 50
  // for p3, so p5 is empty.
  product.transactionID = std::string(250, 'x');
  // JSON inside JSON inside JSON: Payload is a text whose json field is again a text, and only
  // that one holds orderId. Each level has to be parsed by itself.
  product.receipt = R"({"Payload":"{\"json\":\"{\\\"orderId\\\":\\\"GPA.1\\\"}\"}"})";
  GameEventLog::TrackIAPAppsflyer(product);

  EXPECT_EQ(Sent(), (Events{"AppsFlyer af_purchase", "AppsFlyer x_purchase", "Firebase iap_sdk", "Firebase kx_iap"}));
  EXPECT_EQ(ParametersOf("AppsFlyer af_purchase").Get("af_revenue").Text(), "1.99");
  EXPECT_EQ(ParametersOf("Firebase kx_iap").Get("transaction_id_p3").Text().size(), 50u);
  EXPECT_EQ(ParametersOf("Firebase kx_iap").Get("transaction_id_p5").Text(), "");
  EXPECT_EQ(documents->written, "UserIAP");
  EXPECT_EQ(documents->document.Get("orderId").Text(), "GPA.1");
  EXPECT_EQ(documents->document.Get("uid").Text(), "u1");
  // Only the day is compared, so the time that passes during the test doesn't matter.
  EXPECT_EQ(documents->document.Get("ttl").Get<DateTime>().Date(), DateTime(2026, 11, 19));
  EXPECT_EQ(PurchasedSpendHistory::Ins.Get()->Prices.Count(), 1);
}

TEST_F(GameEventLogTest, SpendingCountsInDollarsWhereTheCurrencyIsKnown) {
  FirebaseRemoteConfigMgr::currencyRateData = R"({"USD":1,"JPY":122.600498,"XXX":0})";
  // The rates are parsed here, so the text must be set before.
  CurrencyHelper::UpdateCurrencyList();
  // A rate of 0 can't be divided by and an unlisted code has no rate; both purchases are skipped
  // instead of spoiling the sum.
  for (const char* code : {"XXX", "???"}) PurchasedSpendHistory::AddData({"p", 100, code});
  PurchasedSpendHistory::AddData({"p", 1, "USD"});
  PurchasedSpendHistory::AddData({"p", 100, "JPY"});
  // 1 + 100 / 122.600498 = 1.8157 dollars. This is still too little for the event below; another
  // 0.1 makes 1.9157, which is enough.
  EXPECT_NEAR(CurrencyHelper::CheckAndConvertToUSD(), 1.8157, 0.0001);
  EXPECT_EQ(Of(&GameEventLog::TrackSpendInUsd), "");
  PurchasedSpendHistory::AddData({"p", 0.1f, "USD"});
  EXPECT_EQ(Of(&GameEventLog::TrackSpendInUsd), "Firebase Purchase_1_99{} AppsFlyer Purchase_1_99{}");
  EXPECT_EQ(Of(&GameEventLog::TrackSpendInUsd), "");
}
