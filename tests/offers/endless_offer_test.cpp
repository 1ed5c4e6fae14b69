/*
 * Runs the endless offer in a started game: its place in the row is kept as a text in the store,
 * purchases and free slots move it on, and the popup shows it. StartAt takes the shipped table,
 * sets the look and hands it over as a remote value before the game starts. StandAt writes the
 * place directly and is followed by an opening or an init that reads it. Open and Close wait a
 * second and check that the popup followed.
 */
#include "engine/base/data/json.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "game/app/state_manager.h"
#include "game/offers/endless_offer/endless_offer_manager.h"
#include "game/offers/endless_offer/hooks/endless_offer_sync_to_main.h"
#include "game/offers/endless_offer/row/chest_info_popup_manager.h"
#include "game/offers/endless_offer/row/pack_slider.h"
#include "game/online/i_social_services_constant.h"
#include "game/player/game_data.h"
#include "game/store/iap_manager.h"
#include "services/service.h"
#include "tests/board/board_rig.h"
#include "tests/rig/remote_values.h"

using VormelLibs::IAPManager;

namespace {

class EndlessOfferTest : public BoardRig {
 public:
  void StartAt(int level, int uiStyle = 0) {
    const Value offer = Json::Parse(Assets::ReadFile("tables/endless_offer", {".json"}).value());
    offer.Get<ValueMap>().Set("uiStyle", uiStyle);
    SetRemoteValue("EndlessOffer", offer);
    StartGame(level);
    Run(2);   // the store and the trusted clock answer
  }
  void Open() {
    Offer()->OnOpenEndlessOffer();
    Run(1);
    ASSERT_TRUE(Offer()->IsPopupOpen());
  }
  void Close() {
    Back();
    Run(1);
    ASSERT_FALSE(Offer()->IsPopupOpen());
  }
  static Ref<EndlessOfferManager> Offer() { return EndlessOfferManager::I(); }
  static Ref<EndlessPackSlot> Front() { return Offer()->CurrentSlider()->Slots().front(); }
  static bool IsBlocked() { return Scene::TryFind("EndlessOffer/Block")->IsActive(); }
  // Doubled braces stand for literal ones in Format. StandAt(0, 1, 1, 1) writes pack 1 with slot
  // 1, its first free slot, as slot 0 is the paid one.
  static void StandAt(int order, int pack, int slot, int background) {
    Store::SetText("EO_firstPackStatusInfo", Format(R"({{"isDoneFixedLoop":false,"packIdOrderInLoop":{0},"packId":{1},"slotId":{2},"bgId":{3}}})",
                                                    order, pack, slot, background));
  }
};

}   // namespace

// Three purchases are reported while the popup is closed, so they wait in the store as a count.
// Pack 1 has three slots, so from slot 0 the three steps lead to slot 1, slot 2 and then slot 0 of
// pack 2. Both looks are tried, with a restart after each.
TEST_F(EndlessOfferTest, WhatWasPaidBehindItsBackMovesTheRowAtTheNextOpening) {
  for (const int look : {0, 1}) {
    StartAt(40, look);
    StandAt(0, 1, 0, 0);
    for (int i = 0; i < 3; i++) Offer()->BoughtSuccessAction(true);
    EXPECT_EQ(Store::GetInt("EndlessOffer_PendingUnlockCount"), 3);
    Open();
    // Ten seconds at most: the input has to stay blocked in each tenth until the count is gone.
    for (int i = 0; i < 100 && Store::Has("EndlessOffer_PendingUnlockCount"); i++) {
      EXPECT_TRUE(IsBlocked()) << "nobody pays for the same again";
      Run(0.1);
    }
    Run(5);
    EXPECT_FALSE(IsBlocked());
    EXPECT_TRUE(Front()->IsUnlocked());
    EXPECT_EQ(Front()->PurchasedPackId(), 2) << "pack 1 has a paid slot and two free ones";
    EXPECT_TRUE(Front()->IsBuySlot());
    Restart();
  }
}

// The place goes from slot 1 by the free claim to slot 2, and by the late pack to pack 2. The
// second claim of the same slot comes before any frame has run and must give nothing.
TEST_F(EndlessOfferTest, ALatePackPaysOnceWhateverWasTakenMeanwhile) {
  StartAt(40);
  Services::SetScript("Purchasing.InitiatePurchase", {.values = {{"payment", "later"}}});
  IAPManager::I()->BuyProduct("Endless Offer 7");
  Run(70);
  StateManager::I()->ExitPopUpAll();
  Run(1);
  StandAt(0, 1, 1, 1);
  Open();
  int coins = GameData::GetCoin();
  Front()->OnClaimedSlot();
  Front()->OnClaimedSlot();
  Run(5);
  EXPECT_EQ(GameData::GetCoin(), coins += 100) << "a free slot, once";

  const auto records = IAPManager::I()->GetAllTransactions();
  ASSERT_EQ(records.size(), 1u);
  EXPECT_TRUE(IAPManager::I()->ClaimTransaction(records[0].transactionId));
  Run(1);
  EXPECT_EQ(GameData::GetCoin(), coins += 3000);
  StateManager::I()->ExitPopUp();   // the thanks
  Run(6);
  // A pack that was still noted as waiting would pay again at one of these openings.
  for (int i = 0; i < 3; i++) {
    Close();
    Open();
  }
  EXPECT_EQ(GameData::GetCoin(), coins);
  EXPECT_EQ(Front()->PurchasedPackId(), 2) << "each of the two moved the row";

  Close();
  (*ISocialServicesData::Delegate)->DeleteDeviceDataForAccountDeletion();
  Run(5);
  GameData::SetCurrentLevel(40);
  Open();
  EXPECT_EQ(GameData::GetCoin(), 0) << "nor does a new account get it again";
}

TEST_F(EndlessOfferTest, TheSeasonsEndClosesItEvenWhileTheRowMoves) {
  StartAt(40);
  StandAt(0, 1, 1, 1);
  Open();
  EXPECT_TRUE(StateManager::I()->AnyShowingPopup());
  Front()->OnClaimedSlot();
  Run(1);
  // The clock jumps past the end of the season one second after the claim. Four seconds later the
  // popup, the block, the stored place and the button at home must all be gone.
  Time::SetNow(DateTime(2026, 10, 23, 0, 0, 5));
  Run(4);
  EXPECT_FALSE(Offer()->IsPopupOpen());
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
  EXPECT_FALSE(IsBlocked());
  EXPECT_FALSE(Offer()->HasEndlessOffer());
  EXPECT_FALSE(Store::Has("EO_firstPackStatusInfo"));
  EXPECT_FALSE(Scene::TryFind("Home/Panel/Top/Right/Buttons")->TryGetBelow<IButtonEndlessOffer>()) << "its place is free for others";

  Time::SetNow(DateTime(2026, 10, 27, 9));
  EndlessOfferSyncToMain::InitEndlessOffer();
  Open();
  EXPECT_EQ(Front()->PurchasedPackId(), 1);
  Front()->OnClaimedSlot();
  EXPECT_TRUE(StateManager::I()->AnyShowingPopup());

  // Of a slot that was taken just then no trace stays: its button comes back.
  StandAt(0, 1, 1, 1);
  EndlessOfferSyncToMain::InitEndlessOffer();
  Front()->OnClaimedSlot();
  // Leaves soon after the claim, so a button group that was changed by it has to be fully visible
  // again at the next opening.
  Run(0.4);
  Offer()->OnExitBtnClick(false);
  Run(2);
  Open();
  for (const auto& slot : Offer()->CurrentSlider()->Slots())
    EXPECT_EQ(slot->GetNode()->TryFindBelow("ctaBtnCanvasGroup")->Get<CanvasGroup>()->Alpha(), 1);
}

TEST_F(EndlessOfferTest, ItIsLockedBelowItsLevelAndComesByItselfAfterFifteen) {
  StartAt(30);
  EXPECT_FALSE(Offer()->HasEndlessOffer());
  EXPECT_FALSE(EndlessOfferSyncToMain::AbleToShowAutoPopup());
  for (const auto& [level, isDue] : std::initializer_list<std::pair<int, bool>>{{14, false}, {15, true}}) {
    Store::SetInt("level", level);
    EXPECT_EQ(EndlessOfferSyncToMain::IsAutoShowAfterXLevel(), isDue) << level;
  }
  Store::SetInt("level", 30);
  EndlessOfferSyncToMain::InitEndlessOffer();
  // This call opens the popup by itself: a second later it is up, and asking again on the same day
  // gives false.
  EXPECT_TRUE(EndlessOfferSyncToMain::AbleToShowAutoPopup());
  Run(1);
  EXPECT_TRUE(Offer()->IsPopupOpen());
  EXPECT_FALSE(EndlessOfferSyncToMain::AbleToShowAutoPopup()) << "once a day";
}

TEST_F(EndlessOfferTest, ItComesAlsoWhenHomeShowsBeforeTheRemoteValues) {
  // The delay is set before the start, because the start is what asks for the values.
  Services::SetScript("RemoteConfig.FetchAndActivate", {.delay = 8});
  StartAt(40);
  Run(4);
  EXPECT_TRUE(Offer()->HasEndlessOffer());
}

// A late purchase gives what the game's own file says.
TEST_F(EndlessOfferTest, TheShippedOfferIsWhatLatePacksHold) {
  // Both texts are parsed and written again, so spaces and line breaks in the two files don't
  // count.
  const auto read = [](const char* path) { return Json::Parse(Assets::ReadFile(path, {".json"}).value()); };
  EXPECT_EQ(Json::Write(read("settings/remote_config")["EndlessOffer"]), Json::Write(read("tables/endless_offer")));
}

TEST_F(EndlessOfferTest, TheShopLeadsToIt) {
  StartAt(44);
  StateManager::I()->LoadPopup("Shop");
  Run(1);
  ASSERT_TRUE(Scene::TryFind("Shop/Scroll/Sections/EndlessOffer")->IsActive());
  Scene::TryFind("Shop/Scroll/Sections/EndlessOffer/Card")->Get<Button>()->onClick.Raise();
  Run(2);
  EXPECT_TRUE(Offer()->IsPopupOpen());
  // One close leaves nothing open, so the shop must not be waiting beneath the offer.
  Close();
  EXPECT_FALSE(StateManager::I()->AnyShowingPopup());
}
