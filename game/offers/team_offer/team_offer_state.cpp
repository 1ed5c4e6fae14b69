/*
 * Runs the popup of the team offer and the bundles in it, with or without a carousel.
 * TeamOfferState passes entering, reappearing and leaving on to TeamOfferBundleManager, which
 * subscribes to TeamOfferManager and deals the offers out to the bundle views. With a carousel,
 * TeamOfferScrollSnapManager first picks the panels still for sale, and it slides through them
 * only after they are filled.
 */
#include "game/offers/team_offer/team_offer_state.h"

#include "engine/ui/controls/carousel.h"
#include "engine/ui/tweens.h"
#include "game/app/effects/coin_part.h"
#include "game/events/rewards/game_event_tool_tip.h"
#include "game/offers/team_offer/team_offer_bundle.h"
#include "game/store/iap_manager.h"

DESCRIBE(TeamOfferScrollSnapManager, FIELDS(carousel, panels))
DESCRIBE(TeamOfferBundleManager, FIELDS(hideBundleWhenSoldOut, teamOfferBundles, teamOfferScrollSnapManager))
DESCRIBE(TeamOfferState, FIELDS(coinPart, teamOfferBundleManager) OPERATIONS(OnCloseClick))

// ---------------------------------------------------------------- side by side

void TeamOfferScrollSnapManager::Init() {
  // Init runs on each refresh, so the list is rebuilt from nothing.
  teamOfferBundles.clear();
  const auto& offers = TeamOfferConfigs::Instance()->ListTeamOfferData;
  for (size_t i = 0; i < panels.size(); i++) {
    // Panels beyond the number of offers are hidden as well. With three offers and the second sold
    // out, panels 0 and 2 stay, and swiping remains on.
    const bool isLeft = static_cast<int>(i) < offers.Count() && !TeamOfferManager::I()->IsBundleSoldOut(offers[static_cast<int>(i)]->OfferName);
    panels[i]->SetActive(isLeft);
    if (isLeft) teamOfferBundles.push_back(panels[i]);
  }
  carousel->SetSwipes(teamOfferBundles.size() > 1);
  carousel->ShowAtOnce(0);
}

void TeamOfferScrollSnapManager::AutoSlide() {
  StopAutoSlide();
  if (teamOfferBundles.size() > 1) _sliding = StartRoutine(Slide());
}
Routine TeamOfferScrollSnapManager::Slide() {
  while (true) {
    for (double wait : {1.5, 5.0, 5.0, 5.0}) {                                   // there and back: the pauses at both ends are its turning points
      // Starting at -1 forces at least one wait. If the player swipes during the first 1.5
      // seconds, shown no longer matches and a full 5 seconds follow, again and again until a wait
      // passes undisturbed.
      for (int shown = -1; shown != carousel->Current() || isRead; wait = 5) {   // whoever moved it, or asked what is in a gift, has time to look
        shown = carousel->Current();
        isRead = false;
        co_await Seconds(wait);
      }
      if (const auto bubble = Scene::FindFirst<KVTGameEvent::GameEventToolTip>()) bubble->Hide();   // it tells of the gift that leaves
      carousel->Next();
    }
    // Together with the first wait of the next round this makes 3 seconds when nobody touches the
    // carousel.
    co_await Seconds(1.5);
  }
}

// ---------------------------------------------------------------- the bundles of a screen

void TeamOfferBundleManager::OnShow() {
  // The manager holds a single subscriber, so the screen shown last gets its ticks and refreshes.
  TeamOfferManager::SubscribeBundleManager(this);
  UpdateUI();
  // Fills the timers at once, not only at the routine's next tick.
  OnUpdate_();
  Initialized = true;
}
void TeamOfferBundleManager::OnHide() {
  if (teamOfferScrollSnapManager) teamOfferScrollSnapManager->StopAutoSlide();
  TeamOfferManager::UnSubscribeState();
}
void TeamOfferBundleManager::OnUpdate_() {
  for (const auto& bundle : teamOfferBundles)
    if (bundle) bundle->OnUpdate_();
}

void TeamOfferBundleManager::UpdateUI() {
  const auto configs = TeamOfferConfigs::Instance();
  if (!configs) return;
  if (teamOfferScrollSnapManager) {
    teamOfferScrollSnapManager->Init();
    // Has to be read again after Init, since a bundle that has just sold out drops from the list.
    teamOfferBundles = teamOfferScrollSnapManager->Bundles();
  }
  // Counts the views used, while i counts the offers. If offer 1 is sold out and hidden, view 1
  // gets offer 2, still with look 2.
  size_t next = 0;
  for (int i = 0; i < configs->ListTeamOfferData.Count(); i++) {
    const auto& offer = configs->ListTeamOfferData[i];
    const bool isSoldOut = TeamOfferManager::I()->IsBundleSoldOut(offer->OfferName);
    if (isSoldOut && hideBundleWhenSoldOut) continue;
    if (next >= teamOfferBundles.size()) break;
    const auto& bundle = teamOfferBundles[next++];
    bundle->UpdateUI(configs->ListTeamOfferUIData[i], offer);
    if (isSoldOut) bundle->GetNode()->SetAsLast();
  }
  // Comes after the loop, because the bundles' price texts get their product ids there.
  if (const auto store = VormelLibs::IAPManager::I()) {
    store->UpdateListPriceText();
    store->UpdateLocalizePrice();
  }
  // Init has put the carousel back to its first panel, so the slide starts over from there.
  if (teamOfferScrollSnapManager) teamOfferScrollSnapManager->AutoSlide();
}

// ---------------------------------------------------------------- the popup

void TeamOfferState::OnEnter(bool isAnim) {
  if (coinPart) coinPart->UpdateCoinText();
  teamOfferBundleManager->OnShow();
  GameState::OnEnter(isAnim);
}
void TeamOfferState::OnAppear() {   // after a purchase
  GameState::OnAppear();
  // Safe to repeat after OnEnter: it subscribes the same object again and redraws the stock.
  teamOfferBundleManager->OnShow();
}
void TeamOfferState::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  teamOfferBundleManager->OnHide();
  // The fade takes as long as the state's own exit.
  if (_canvasGroup) tween::Fade(_canvasGroup, 0, DurationOut());
}
void TeamOfferState::OnCloseClick() { Close(); }
