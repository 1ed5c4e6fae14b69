/*
 * Joins the offer's manager to the game: it supplies the clock, the internet check, the prices and
 * the state of the events, and listens to the store and to the popup. InitEndlessOffer refreshes
 * events and prices and then has the manager set itself up, while AbleToShowAutoPopup decides
 * whether the popup is due and asks the manager to open it. Both give up when there is no
 * instance, so OnCreate has to run first. The price list and the event list are kept between
 * visits and updated in place.
 */
#include "game/offers/endless_offer/hooks/endless_offer_sync_to_main.h"

#include "engine/device/store.h"
#include "engine/time/tween.h"
#include "game/app/state_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/core/time_from_event_helper.h"
#include "game/core/time_server/real_time_manager.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/offers/endless_offer/endless_offer_manager.h"
#include "game/player/game_data.h"
#include "game/store/iap_manager.h"
#include "game/store/restore_panel.h"

// When the offer shows, what it costs, and how it sounds. Purchases: endless_offer_purchases.cpp.

DESCRIBE(EndlessOfferSyncToMain,
         FIELDS(firstSlotSixPos, firstSlotThreePos, defaultPriceList, eventValidationList)
             OPERATIONS(OnIAPClaimedProduct, PlaySlotComeOutSound, PlaySlotUnlockKeySound, PlayClaimedBtnSound, PlaySlideSound, PlayMusicSound))

using Manager = EndlessOfferManager;
using VormelLibs::IAPManager;
using TimeHelper = WeeklyChallenge::Utilities::TimeFromEventHelper;

namespace {

// The first key serves the rule by time, the second the rule by levels; either rule is enough to
// open the popup.
constexpr const char *kAlreadyShown = "EO_AlreadyShowEndlessOffer", *kLastLevelShown = "ENDLESS_OFFER_LAST_LEVEL_SHOW";
constexpr int kLevelsBetween = 15;

}   // namespace

void EndlessOfferSyncToMain::OnCreate() {
  SetInstance(this);
  EndlessOfferSyncIO::UserBuyAction->Add(this, &EndlessOfferSyncToMain::OnBuyPack);
  IAPManager::onPurchaseFail->Add(this, &EndlessOfferSyncToMain::OnPurchasedError);
  IAPManager::OnInitializeSuccess->Add(this, &EndlessOfferSyncToMain::InitPrice);
  IAPManager::OnInitializeFail->Add(this, &EndlessOfferSyncToMain::InitWhenIapInitFailed);
  Manager::OnReCheckEventListValidation->Add(this, &EndlessOfferSyncToMain::CheckEventValidation);
  Manager::OnCloseEndlessOfferPopup->Add(this, &EndlessOfferSyncToMain::OnCloseScreen);
  Manager::OnOpenEndlessOfferPopup->Add(this, &EndlessOfferSyncToMain::OnOpenEndlessOfferPopup);
  // These two are static hooks of the manager, assigned rather than added, so a later assignment
  // would replace them.
  Manager::GetGameTime = [] { return Time::Now(); };
  Manager::IsRealTimeAvailable = &EndlessOfferSyncToMain::CheckHasInternet;
}

// ---------------------------------------------------------------- whether it runs

void EndlessOfferSyncToMain::InitEndlessOffer() {
  Log::Info("Endless Init");
  if (const auto self = I()) self->CheckEventValidation();
}

// Also runs when the manager raises OnReCheckEventListValidation. The order counts: events and
// prices must be up to date before Init receives them, and pending packs are shown on what Init
// has set up.
void EndlessOfferSyncToMain::CheckEventValidation() {
  const auto offer = Manager::I();
  if (!offer) return;
  _currentUserLevel = GameData::GetCurrentLevel() + 1;
  const auto challenge = WeeklyChallengeManager::I();
  for (EventValidation& event : eventValidationList) {
    const bool isWeekly = event.eventName == "weeklychallenge";
    // The weekly challenge's index counts from 0 and its phase from 1, so index 2 gives phase 3,
    // and phase 0 means there is no challenge at all. Other events have the single phase 1.
    event.eventPhaseId = isWeekly && challenge ? challenge->GetCurrentIndexPopupWeeklyChallenge() + 1 : isWeekly ? 0 : 1;
    // Only the weekly challenge is judged here; another event keeps the isValid it was given in
    // the scene.
    if (isWeekly) event.isValid = challenge && challenge->IsValid() && _currentUserLevel >= challenge->StartLevel();
  }
  // Covers a visit before the store has answered. InitPrice builds the list again once the store
  // is ready.
  if (_priceList.Empty()) SetStringPriceList();
  offer->Init(_currentUserLevel, _priceList, eventValidationList);
  ShowPendingPacks();
}

// Asking has a side effect: without real time the player sees the no-internet panel before the
// answer is false.
bool EndlessOfferSyncToMain::CheckHasInternet() {
  if (RealTimeManager::IsRealTimeAvailable()) return true;
  VormelLibs::RestorePanel::ShowNoInternet();
  return false;
}

// ---------------------------------------------------------------- prices

void EndlessOfferSyncToMain::InitPrice() { SetStringPriceList(); }
void EndlessOfferSyncToMain::InitWhenIapInitFailed() {
  // The exchange lets only the first failure build the list, so repeated failures of the store do
  // not rebuild it.
  if (!std::exchange(_isInitWhenIapInitFailed, true)) SetStringPriceList();
}

// Builds a whole new list, one entry for each default price. Pack 3 asks the store for "Endless
// Offer 3"; if the store is not ready, lacks the product or gives an empty price, the label is "$"
// followed by the price in defaultPriceList[2].
void EndlessOfferSyncToMain::SetStringPriceList() {
  _priceList = List<PackPriceDisplayDto>();
  const auto shop = IAPManager::I();
  for (int pack = 1; pack <= defaultPriceList.Count(); pack++) {
    const auto metadata = shop && shop->IsInitialized() ? shop->GetProductMetadataById(Format("Endless Offer {0}", pack)) : nullptr;
    const std::string price = metadata ? metadata->localizedPriceString : "";
    _priceList.Add({pack, price.empty() ? "$" + defaultPriceList[pack - 1].price : price});
  }
}

// ---------------------------------------------------------------- when it opens by itself

int EndlessOfferSyncToMain::GetLastLevelAutoShow() { return Store::GetInt(kLastLevelShown, 1); }
void EndlessOfferSyncToMain::SetLastLevelAutoShow() { Store::SetInt(kLastLevelShown, GameData::GetCurrentLevel() + 1); }
// The stored value is the current level plus one. Shown at 20, it stores 21, and the popup is due
// again at 35, since 35 - 21 + 1 = 15. With nothing stored the default of 1 makes it due from 15
// on.
bool EndlessOfferSyncToMain::IsAutoShowAfterXLevel() { return GameData::GetCurrentLevel() - GetLastLevelAutoShow() + 1 >= kLevelsBetween; }

bool EndlessOfferSyncToMain::AbleToShowAutoPopup() {
  const auto self = I();
  const auto offer = Manager::I();
  if (!self || !offer || !offer->HasEndlessOffer()) return false;
  // The level rule is tried first; the time rule is asked only when too few levels have passed.
  if (!IsAutoShowAfterXLevel() && !TimeHelper::MeetConditionToExecuteNextEvent(kAlreadyShown)) return false;
  // Both marks are set before the popup opens. If the manager refuses, the time mark is removed
  // again, but the level mark stays, so the count of levels starts anew either way.
  TimeHelper::OnEventExecute(kAlreadyShown);
  SetLastLevelAutoShow();
  bool isThere = false;
  // The callback writes to a local variable by reference, so the manager must answer before this
  // call returns; the result is read right after it.
  self->ForceOpenEndlessOffer([&isThere](bool answer) {
    isThere = answer;
    if (!answer) TimeHelper::DeleteKey(kAlreadyShown);
  });
  return isThere;
}

void EndlessOfferSyncToMain::ForceOpenEndlessOffer(const Action<bool>& callback) { Manager::I()->ForceOpenCrazyDealPopup(callback); }

void EndlessOfferSyncToMain::OnCloseScreen(bool userInteract) {
  // Both pieces of music are named because the format is not looked up here; one of them is the
  // loop PlayMusicSound started.
  for (const char* sound : {"Box_Close", "Box_Slide", "Unlock", "Tap_To_Box", "Pirate_BGM", "Space_BGM"}) AudioSystem::StopSound(sound);
  if (!userInteract) return;
  // Home's OnAppear runs again shortly after a close by the player. A close without the player
  // leaves home alone.
  tween::Call(0.1f, [] {
    if (const auto home = StateManager::I()->FindStateByName("Home")) home->OnAppear();
  });
}

// ---------------------------------------------------------------- sounds

void EndlessOfferSyncToMain::PlaySlotComeOutSound() { AudioSystem::playEffect("Box_Close", 0.5f); }
void EndlessOfferSyncToMain::PlaySlotUnlockKeySound() { AudioSystem::playEffect("Unlock"); }
void EndlessOfferSyncToMain::PlayClaimedBtnSound() { AudioSystem::playEffect("Tap_To_Box"); }
void EndlessOfferSyncToMain::PlaySlideSound() { AudioSystem::playEffect("Box_Slide"); }
void EndlessOfferSyncToMain::PlayMusicSound() {
  AudioSystem::playEffectLoop(Manager::I()->PackFormat() == PackFormat::SixSlot ? "Space_BGM" : "Pirate_BGM", 0.6f);
}

// A delay of zero or less plays at once, without a tween. The delayed call keeps only the pointer
// to the name, so the name must outlive the delay, as a string literal does.
static void PlayLater(const char* sound, float volume, float delay) {
  if (delay <= 0) return void(AudioSystem::playEffect(sound, volume));
  tween::Call(delay, [=] { AudioSystem::playEffect(sound, volume); });
}
void EndlessOfferSyncToMain::PlayTitleOutSound(float volume, float delay) { PlayLater("BtnFallingDown", volume, delay); }
void EndlessOfferSyncToMain::PlayTitleLeafSound(float volume, float delay) { PlayLater("Short_Whoosh", volume, delay); }
