/*
 * Connects buttons to the shop. A tap marks the product as pending and then asks IAPManager to buy
 * it, while a button that is enabled registers there and takes over a pending state that is
 * already known.
 */
#include "game/store/iap_button.h"

#include "engine/time/tween.h"
#include "engine/ui/controls/button.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/store/iap_manager.h"
#include "game/store/iap_subscription.h"
#include "game/store/restore_panel.h"

namespace VormelLibs {

DESCRIBE(IAPButton, FIELDS(Id, _choices, choiceIndex, useCustomAction, customAction))
DESCRIBE(RestoreButton, OPERATIONS(Restore))

Ref<::Button> IAPButton::Button() {
  if (!_button) _button = Get<::Button>();
  return _button;
}

void IAPButton::OnCreate() { Button()->onClick.Add(this, &IAPButton::OnClick); }

void IAPButton::OnClick() {
  const auto shop = IAPManager::I();
  if (!shop) return;
  if (!NoInternetController::HasInternet()) return RestorePanel::ShowNoInternet();
  // Set before BuyProduct, or an answer that came at once would be overwritten with Pending.
  shop->SetState(IAPManager::State::Pending, Id);
  if (useCustomAction)
    IAPManager::SetUICallback(Id, [self = Ref<IAPButton>(this)] {
      // The purchase can outlast the screen, so the button may be gone by now.
      if (self) self->customAction.Raise();
    });
  shop->BuyProduct(Id);
}

void IAPButton::OnEnable() {
  tween::Call(0.1f, [self = Ref<IAPButton>(this)] {
    if (self) self->GetIAPMisc();
  });
}

void IAPButton::GetIAPMisc() {
  const auto shop = IAPManager::I();
  if (!shop) return Log::Info("IAPManager is not initialized yet.");
  shop->Register(this);
  shop->UpdatePendingStateMap();
  if (IAPManager::State state; !Id.empty() && IAPManager::TryGetPendingState(Id, state)) shop->SetState(state, Id);
}

void RestoreButton::Restore() {
  // While this is set, instantHidePanelBuying leaves the panel open.
  RestorePanel::didCallFromRestore = true;
  RestorePanel::Show("Restoring...", true);
  IAPSubscription::Restore();
}

}   // namespace VormelLibs
