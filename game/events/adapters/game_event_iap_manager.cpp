/*
 * Connects buttons on event screens to a store through one static delegate. A button asks for its
 * price when it is enabled or started; if there is no delegate yet, it waits in a list that
 * SetDelegate works through. A purchase goes from the button through the manager and the adapter
 * to IAPManager, and success returns as a callback that raises the button's OnPurchaseSucceeded.
 */
#include "game/events/adapters/game_event_iap_manager.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/events/adapters/take_adapter.h"
#include "game/store/iap_manager.h"

namespace KVTGameEvent {

DESCRIBE(GEIAP_Adapter)
DESCRIBE(GEIAP_VormelLibsAdapter)
DESCRIBE(GameEventIAPButton, FIELDS(PriceText, Id, DefaultPrice, OnPurchaseSucceeded, _choices, choiceIndex)
                                 OPERATIONS(AutoFetchLocalizationPrice, OnBuyButtonClicked, CallBackPurchaseSucceeded))

using VormelLibs::IAPManager;

void GEIAP_VormelLibsAdapter::UpdateLocalizationPrice(Ref<Text> priceText, const std::string& purchaseID) {
  IAPManager::I()->SetPrice(priceText, purchaseID, "");
}
void GEIAP_VormelLibsAdapter::PurchaseIAP(const std::string& purchaseID, Action<> onPurchaseSucceeded) {
  // Registered before the purchase begins, so that a quick answer already finds its callback.
  IAPManager::SetUICallback(purchaseID, onPurchaseSucceeded);
  IAPManager::I()->BuyProduct(purchaseID);
}

static Static<Ref<IGameEventIAPManager>> delegateOfStore;
static Static<std::vector<Ref<GameEventIAPButton>>> _waitingButtons;

Ref<GEIAP_Adapter> GameEventIAPManager::InitWithAdapter(Ref<GEIAP_Adapter> adapter, Ref<Node> atTransform, bool isRunTime) {
  return TakeAdapter(adapter, atTransform, isRunTime,
                     {"KVTGameEvent.GEIAP_VormelLibsAdapter", "KVTGameEvent.GEIAP_ZandorLibsAdapter", "KVTGameEvent.GEIAP_Adapter"},
                     &GameEventIAPManager::SetDelegate);
}
void GameEventIAPManager::SetDelegate(Ref<IGameEventIAPManager> delegate) {
  // Set before the waiting buttons are served; otherwise UpdateLocalizationPrice would put them
  // back in the list.
  delegateOfStore = delegate;
  // Clearing the delegate leaves the waiting buttons in place for the next one.
  if (!delegate) return;
  // Takes the list out first, as the calls in the loop could add to it. A button destroyed while
  // it waited is null by now and is skipped.
  for (const Ref<GameEventIAPButton>& button : std::exchange(*_waitingButtons, {}))
    if (button) UpdateLocalizationPrice(button);
}

void GameEventIAPManager::UpdateLocalizationPrice(Ref<GameEventIAPButton> button) {
  if (delegateOfStore)
    (*delegateOfStore)->UpdateLocalizationPrice(button->PriceText, button->Id);
  else
    _waitingButtons->push_back(button);
}
void GameEventIAPManager::PurchaseIAP(Ref<GameEventIAPButton> button) {
  // Unlike a price request, a purchase isn't kept for later: without a delegate, the click has no
  // effect.
  if (delegateOfStore) (*delegateOfStore)->PurchaseIAP(button->Id, {button, &GameEventIAPButton::CallBackPurchaseSucceeded});
}

// ---------------------------------------------------------------- the button

void GameEventIAPButton::OnEnable() { AutoFetchLocalizationPrice(); }
void GameEventIAPButton::OnStart() {
  // OnEnable asks as well; the flag lets whichever comes first through and makes the other do
  // nothing.
  AutoFetchLocalizationPrice();
  // The click needs a Button beside this component. Without one, the price is still requested, but
  // nothing here starts a purchase.
  if (const auto button = TryGet<Button>())
    button->onClick.Add(this, &GameEventIAPButton::OnBuyButtonClicked);
  else
    Log::Error("GameEventIAPButton: Button Component not found!!! (in  " + Name() + " node)");
}
void GameEventIAPButton::AutoFetchLocalizationPrice() {
  if (!_fetchedLocalizationPrice) FetchLocalizationPrice();
}
void GameEventIAPButton::FetchLocalizationPrice() {
  GameEventIAPManager::UpdateLocalizationPrice(this);
  // Marks that the price was asked for, not that it has arrived. A waiting button therefore isn't
  // queued again when its screen is reopened.
  _fetchedLocalizationPrice = true;
}
void GameEventIAPButton::OnBuyButtonClicked() { GameEventIAPManager::PurchaseIAP(this); }
void GameEventIAPButton::CallBackPurchaseSucceeded() { OnPurchaseSucceeded.Raise(); }

}   // namespace KVTGameEvent
