/*
 * Plays the team offer in a running game: a purchase pays coins and is counted, the shop stops
 * selling at the limit, and the offer follows its level and its season. StartAt hands the schedule
 * in as a remote value before the game starts, and the tests then read the outcome from the
 * singletons, the scene and the saved player data. Seasons are checked on TeamOfferUserData
 * directly, with the clock set by hand.
 */
#include "engine/device/store.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/offers/shop/state_shop.h"
#include "game/offers/team_offer/team_offer_bundle.h"
#include "game/offers/team_offer/team_offer_manager.h"
#include "game/offers/team_offer/team_offer_utilities.h"
#include "game/player/game_data.h"
#include "game/social/kit/social_advance_listener.h"
#include "game/store/iap_button.h"
#include "game/store/iap_manager.h"
#include "tests/board/board_rig.h"
#include "tests/rig/remote_values.h"

namespace {

class TeamOfferTest : public BoardRig {
 public:
  void StartAt(int level, const std::string& schedule) {
    SetRemoteValue("TeamGiftOffer", Json::Parse(schedule));
    StartGame(level);
    Run(1);
  }
  // Doubled braces come out of Format as single ones. Schedule("2026-10-01", 3) gives a loop with
  // value 3 and delay 5, while level 12 and the limit of 3 purchases stay fixed.
  static std::string Schedule(const std::string& start, int value = 2) {
    return Format(R"({{"enable":true,"startDate":"{0}","loop":{{"type":"day","value":{1},"delay":5}},"LevelRequired":12,"PurchaseLimit":3}})", start,
                  value);
  }
  static Ref<TeamOfferManager> Offer() { return TeamOfferManager::I(); }
  static TeamOfferUnavailableMessage Reason() {
    TeamOfferUnavailableMessage reason;
    Offer()->IsAvailable(reason);
    return reason;
  }
};

}   // namespace

TEST_F(TeamOfferTest, ABundlePaysOnceAndIsCounted) {
  StartAt(40, Schedule("2026-10-19"));
  EXPECT_EQ(Reason(), TeamOfferUnavailableMessage::None_);
  StateManager::I()->LoadPopup("TeamOffer");
  Run(1);
  const int coins = GameData::GetCoin();
  VormelLibs::IAPManager::I()->BuyProduct("GoldTeamOffer");
  Run(2);
  EXPECT_EQ(GameData::GetCoin(), coins + 12000);
  EXPECT_EQ(Offer()->GetBundleBuyCount("GoldTeamOffer"), 1);
  EXPECT_TRUE(Contains(Store::GetText("PlayerDataTeamOfferData"), R"("bundleGoldBuyCount":{"bundleName":"GoldTeamOffer","buyCount":1})"));
  // One purchase and two counted by hand make 3, the PurchaseLimit. One bundle that is sold out
  // doesn't make AllSoldOut true.
  for (int i = 0; i < 2; i++) Offer()->IncreaseBundleBuyCount("GoldTeamOffer");
  EXPECT_TRUE(Offer()->IsBundleSoldOut("GoldTeamOffer"));
  EXPECT_FALSE(Offer()->AllSoldOut());

  // Neither a raise with false nor a name that is no team offer pays anything. The silver one
  // raised with true then adds 250, and 12000 + 250 makes 12250.
  SocialAdvanceListener::Guild::OnReceiveTeamOffer->Raise("SilverTeamOffer", false);
  SocialAdvanceListener::Guild::OnReceiveTeamOffer->Raise("MissionPass", true);
  EXPECT_EQ(GameData::GetCoin(), coins + 12000);
  SocialAdvanceListener::Guild::OnReceiveTeamOffer->Raise("SilverTeamOffer", true);
  EXPECT_EQ(GameData::GetCoin(), coins + 12250);
}

TEST_F(TeamOfferTest, TheShopSellsNoMoreThanThereAre) {
  StartAt(40, Schedule("2026-10-19"));
  StateManager::I()->LoadPopup("Shop");
  Run(1);
  const Ref<Node> section = Scene::TryFind("Shop/Scroll/Sections/TeamOffer");
  EXPECT_FALSE(section->IsActive()) << "coins come first";
  StateManager::I()->StateShop->OnMoreClicked();
  Run(1);
  EXPECT_TRUE(section->IsActive());
  const auto bundles = Scene::TryFind("Shop")->AllBelow<TeamOfferBundle>();
  const auto gold = std::find_if(bundles.begin(), bundles.end(), [](const auto& bundle) { return bundle->OfferName() == "GoldTeamOffer"; });
  ASSERT_NE(gold, bundles.end());
  const auto button = (*gold)->GetNode()->TryGetBelow<VormelLibs::IAPButton>();
  // Three rounds, as the limit is 3. The button has to be usable before each click, so the popup
  // on top is closed and the shop gets time to return.
  for (int i = 0; i < 3; i++) {
    ASSERT_TRUE(button->IsActive() && button->Button()->Interactable()) << i;
    button->Button()->onClick.Raise();
    Run(2);
    StateManager::I()->ExitPopUp();   // the thanks
    Run(4);
  }
  EXPECT_TRUE(StateManager::I()->IsPopupShowing("Shop"));
  EXPECT_FALSE(button->IsActive());
}

TEST_F(TeamOfferTest, ItKeepsItsSeasonAndItsLevel) {
  StartAt(11, Schedule("2026-10-19"));
  EXPECT_EQ(Reason(), TeamOfferUnavailableMessage::NotEnoughLevel);
  const auto button = DelegateButtonManager::GetDelegate("team_offer");
  EXPECT_EQ(button->GetTransform()->Find("Text")->Get<Text>()->GetText(), "LEVEL 12");
  EXPECT_FALSE(button->IsButtonInteractable());

  const auto read = [](const std::string& schedule) {
    const Shared<TeamOfferEventConfig> config = New<TeamOfferEventConfig>();
    EXPECT_TRUE(FromJson(schedule, *config));
    return config;
  };
  const auto first = read(Schedule("2026-10-19")), moved = read(Schedule("2026-10-01", 3)),
             disabled = read(ReplaceAll(Schedule("2026-10-19"), "true", "false"));
  // The count of 1 is the mark to follow: 1 means the saved season was kept, 0 that a new one
  // began, and -1 that KeepOrReset returned nothing.
  TeamOfferUserData::CreateNewTeamOfferUserData(first)->IncreaseBundleBuyCount("GoldTeamOffer");
  const auto count = [](const Shared<TeamOfferEventConfig>& fetched) {
    const auto data = TeamOfferUserData::KeepOrReset(fetched);
    return data ? data->GetBundleBuyCount("GoldTeamOffer") : -1;
  };
  EXPECT_EQ(count(moved), 1) << "other dates wait for the season's end";
  EXPECT_EQ(count(nullptr), 1);
  EXPECT_EQ(count(disabled), 1);
  EXPECT_FALSE(TeamOfferUserData::GetData()->config->enable);
  // Value 2 and delay 5 make a loop of 7 days, and 19 October plus 7 is the 26th. The saved config
  // is still switched off here, so it takes two calls to reach the new season.
  Time::SetNow(DateTime(2026, 10, 26, 9));
  EXPECT_EQ(count(first), 1) << "taken over with its switch";
  EXPECT_EQ(count(first), 0) << "a new season";
  Time::SetNow(DateTime(2026, 10, 30, 9));
  EXPECT_EQ(count(nullptr), -1);

  // 1500 minutes are 25 hours and show as days and hours, but 2880 are exactly 48 hours and stay
  // in hours. Zero gives an empty text.
  for (const auto& [minutes, text] : std::initializer_list<std::pair<int, const char*>>{{90, "1h30m"}, {1500, "1d1h"}, {2880, "48h"}, {0, ""}})
    EXPECT_EQ(TeamOfferUtilities::GetFormatTime(minutes), text);
}
