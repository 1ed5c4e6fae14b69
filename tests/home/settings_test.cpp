/*
 * Opens the settings popup from home and checks what its switches, id field and links do, then
 * deletes the account. Results are read from three sides: stored game data, texts on screen, and
 * the recorded calls to the system, the browser and the services. Those recordings are emptied
 * right before an action where earlier calls would blur the result.
 */
#include "engine/device/links.h"
#include "engine/device/store.h"
#include "engine/device/system.h"
#include "engine/ui/graphics/text.h"
#include "game/ads/ads_manager.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/state_manager.h"
#include "game/app/state_setting.h"
#include "game/home/state_home.h"
#include "game/online/sign_in/login_manager.h"
#include "game/player/game_data.h"
#include "services/service.h"
#include "tests/home/quiet_home.h"
#include "tests/rig/rig.h"

class SettingsTest : public Rig {
 protected:
  void SetUp() override {
    Rig::SetUp();
    GameData::SetCurrentLevel(24);
    GameData::SetChangedCoinValue();
    // The popups must be silenced before the scene loads, or one of them could cover the settings
    // button.
    KeepHomeQuiet();
    Scene::Load(0);
    Run(3);
  }
  void Open() {
    Tap("Home/Panel/Top/TopRight/Settings");
    Run(1);
    ASSERT_TRUE(StateManager::I()->IsPopupShowing("Setting"));
  }
};

TEST_F(SettingsTest, SwitchesAreStoredAndAnswer) {
  Open();
  Tap("Setting/Panel/Switches/Sound/Toggle");
  Run(0.3);
  EXPECT_FALSE(GameData::GetIsSound());
  EXPECT_TRUE(GameData::GetIsVibrate());
  // The message hangs below the settings popup itself, so it is looked for there and not in the
  // general toast.
  EXPECT_EQ(StateManager::I()->StateSetting->GetNode()->TryFindBelow("PanelMessage(Clone)")->TryGetBelow<Text>()->GetText(), "Sound is off");
  Tap("Setting/Panel/Switches/Sound/Toggle");
  EXPECT_TRUE(GameData::GetIsSound());
}

TEST_F(SettingsTest, TheIdCanBeCopiedAndGoesAlongToSupport) {
  Open();
  const std::string id = StateSetting::PseudoId;
  ASSERT_FALSE(id.empty());
  EXPECT_EQ(Find<Text>("Setting/Panel/Id/Text")->GetText(), "User ID: " + id);
  System::TakeCalls();
  Tap("Setting/Panel/Id");
  // The copied text holds more than the label: a second line adds the id of the signed-in account.
  EXPECT_EQ(System::TakeCalls(), std::vector<std::string>{"CopyToClipboard User ID: " + id + "\nAuth ID: " + (*LoginManager::CurrentUser)->UserId});
  EXPECT_EQ(Find<Text>("Setting/Panel/Id/Hint")->GetText(), "COPIED!");
  // The hint falls back by itself within 1.6 seconds, ready for another copy.
  Run(1.6);
  EXPECT_EQ(Find<Text>("Setting/Panel/Id/Hint")->GetText(), "TAP TO COPY");

  Links::TakeOpened();
  Tap("Setting/Panel/SupportAndroid/Help");
  Tap("Setting/Panel/Privacy");
  // Help and Privacy must each open one link, hence two.
  EXPECT_EQ(Links::TakeOpened().size(), 2u);
}

TEST_F(SettingsTest, DeletingTheAccountKeepsWhatWasPaidFor) {
  Open();
  AdsManager::I()->PurchaseRemoveAds();
  const std::vector<std::string> purchases = {"IAP_Processed", "IAP_TransactionHistory"};   // given once; not claimed yet
  // The contents don't matter here; the entries only have to come through the deletion unchanged.
  for (const std::string& entry : purchases) Store::SetText(entry, "{}");
  GameData::SetCoin(900);
  // Uses up the free looks, so the button could stay as it was if the deletion didn't make home
  // look afresh.
  for (int i = 0; i < 3; i++) StateHome::Find()->UpdateUI();   // so often it looks at its buttons on one visit
  EXPECT_TRUE(DelegateButtonManager::GetDelegate("mini_game")->IsButtonInteractable());
  Services::TakeCalls();
  (*ISocialServicesData::Delegate)->DeleteDeviceDataForAccountDeletion();
  EXPECT_FALSE(DelegateButtonManager::GetDelegate("mini_game")->IsButtonInteractable()) << "home knows that the player begins anew";
  // The level falls to 0, which is lower than any level a player has after starting, and locks
  // mini_game again.
  EXPECT_EQ(GameData::GetCurrentLevel(), 0);
  EXPECT_EQ(GameData::GetCoin(), 0);
  for (const std::string& entry : purchases) EXPECT_EQ(Store::GetText(entry), "{}") << entry;
  EXPECT_TRUE(AdsManager::I()->IsAdsRemoved());
  // The mark that the old currency was dealt with has to be there after the deletion too, or the
  // fresh player would get news about it.
  EXPECT_TRUE(GameData::DidChangeCoinValue());
  const auto calls = Services::TakeCalls();
  EXPECT_TRUE(std::any_of(calls.begin(), calls.end(), [](const auto& call) { return Contains(Services::ToText(call), "Delete_Account"); }));
  Run(4);
  EXPECT_FALSE(StateManager::I()->IsPopupShowing("Setting"));
}
