/*
 * Answers what the social screens ask about the player and carries out their orders, from level
 * and gold to the deletion of the account. Pushing, pulling and syncing are handed to
 * QBX_SocialAccountData, and a pull refreshes the chests afterwards. OnDeleteAccountData depends
 * on its order: it notes what must survive, wipes the store, puts the noted things back, and then
 * resets what is still in memory.
 */
#include "engine/device/store.h"
#include "engine/time/tween.h"
#include "game/ads/ads_manager.h"
#include "game/ads/att_controller.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/state_manager.h"
#include "game/app/state_setting.h"
#include "game/board/counters/combo_bar.h"
#include "game/events/game_event_manager.h"
#include "game/levels/difficulty/level_difficulty_theme_container.h"
#include "game/levels/difficulty/level_difficulty_themes.h"
#include "game/levels/objects/object_loader.h"
#include "game/offers/special_offer/special_offer_controller.h"
#include "game/online/cloud_save/cloud_part.h"
#include "game/online/cloud_save/qbx_social_account_data.h"
#include "game/player/game_data.h"
#include "game/store/iap_subscription.h"
#include "game/store/restore_panel.h"

using KVTGameEvent::GameEventManager;

// Whether those at home can be opened is another question once the progress is another one.
static constexpr std::array kChests{"star_chest", "level_chest"};
static void UpdateChests() {
  for (const char* chest : kChests) DelegateButtonManager::UpdateUI(chest);
}

// Stored levels count from 0 and shown ones from 1: a stored 9 is reported as 10.
int StateSetting::UserLevel() { return GameData::GetCurrentLevel() + 1; }
int StateSetting::UserGold() { return GameData::GetCoin(); }
void StateSetting::SetUserGold(int amount) {
  GameData::SetCoin(std::max(amount, 0));   // some may have been spent before the cloud answered
}
void StateSetting::TrackEvent(const std::string& eventName, const ValueMap& parameters) { GameEventLog::TrackEventSocial(eventName, parameters); }

void StateSetting::DeleteDeviceData() { QBX_SocialAccountData::DeleteDeviceData(); }
void StateSetting::PullPlayerDataFromServer(const ValueMap& gameData) {
  QBX_SocialAccountData::PullPlayerDataFromServer(gameData);
  UpdateChests();
}
ValueMap StateSetting::PlayerDataToPushToServer() { return QBX_SocialAccountData::PlayerDataToPushToServer(); }
void StateSetting::SyncDataWithServerData(const ValueMap& gameData) {
  const auto navigator = StateManager::I();
  // Home with the booster selection open above it doesn't count as showing home, so the data is
  // dropped then too.
  if (Contains(navigator->CurrentStateName(), "Home") && !navigator->IsPopupShowing("StateBoosterSelect"))
    QBX_SocialAccountData::SyncDataWithServerData(gameData);
}

// Purchases belong to who paid, not to the account: one that was given isn't given again, one that wasn't still can be claimed.
static void DeleteAllButPurchases() {
  // Copied to memory first, since DeleteAll spares nothing. Only text entries are kept: an IAP_
  // key of another type goes with the rest.
  std::map<std::string, std::string> kept;
  for (const std::string& key : Store::Keys())
    if (key.starts_with("IAP_") && Store::TypeOf(key) == "text") kept[key] = Store::GetText(key);
  Store::Together([&] {
    Store::DeleteAll();
    for (const auto& [key, text] : kept) Store::SetText(key, text);
  });
}

void StateSetting::OnDeleteAccountData() {
  Log::Info("Delete Account");
  // Asked before the wipe, which may delete what the answers rest on. At most one of these two is
  // true: if both calls say yes, the removal counts as one for a while.
  const bool isRemovedForAWhile = AdsManager::I()->IsRemoveAdWithDuration(),
             isRemovedForGood = AdsManager::I()->IsAdsRemoved() && !isRemovedForAWhile;
  const bool wasAskedToTrack = ATTController::UsedToShowATTNative(), hasNewCoins = GameData::DidChangeCoinValue();
  DeleteAllButPurchases();
  GameEventManager::DeteteAllGameEventData();
  Registry<CloudPart>::Tell(&CloudPart::Delete);

  // What was paid for, and what must not happen twice.
  if (isRemovedForGood) AdsManager::I()->PurchaseRemoveAds();
  // A removal that ends isn't bought anew but left to the subscription check.
  if (isRemovedForAWhile) VormelLibs::IAPSubscription::Verify();
  if (wasAskedToTrack) ATTController::SetUsedToShowATT();
  if (hasNewCoins) GameData::SetChangedCoinValue();

  // Objects in memory may still hold the old progress after the wipe, so they are reset one by
  // one.
  if (const auto combo = ComboBar::I()) combo->ResetCombo(false);
  // The values are reset before UpdateChests, so that the refresh shows the new ones.
  for (const char* chest : kChests) DelegateButtonManager::ResetValue(chest);
  UpdateChests();
  SpecialOfferController::I()->Init();
  HomeButtonExtensions::ForgetChecks();
  GameData::OnReplaced->Raise();
  if (const auto loader = ObjectLoader::I()) loader->Init();
  GameEventLog::TrackDeleteAccount();
  // The account's id goes, while PseudoId belongs to the install and stays on the label.
  _authId = std::string();
  SetId(PseudoId);
  LevelDifficultyThemeContainer::UpdateUIByState(LevelDifficultyTheme::kRuleBased);
  tween::Call(2, [] { VormelLibs::RestorePanel::Hide("Success!"); });
  const auto overlay = VormelLibs::RestorePanel::I();   // it may have gone by itself until then
  // Closes the screen after the overlay has had its time: with a waitingTime of 1, success is told
  // at 2 seconds and the screen closes at 3. The player may have left it before, hence IsShown.
  tween::Call(2 + (overlay ? overlay->waitingTime : 0), [this] {
    if (IsShown()) OnCloseClicked();
  }).Target(this);
}
