/*
 * Runs the popup that sells the daily package: it fades in, counts down the window, and on a
 * purchase records it and hands over the goods. OnEnter starts the countdown routine, which goes
 * on until a fade-out completes with the popup still closed. Purchases and remaining time are read
 * from DailyOfferUtilities, so the popup and the home button follow the same state.
 */
#include "game/offers/daily_offer/state_daily_offer.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/core/time_from_event_helper.h"
#include "game/offers/daily_offer/daily_offer_utilities.h"
#include "game/offers/shop/close_button_reveal.h"
#include "game/offers/shop/state_shop_notify_purchase.h"
#include "game/store/iap_manager.h"
#include "game/store/restore_panel.h"

namespace NewFeature::DailyOffer {

DESCRIBE(StateDailyOffer, FIELDS(TimeLeft, buttonClose, button, _animationSale, rewardTransform, ItemList) OPERATIONS(OnCloseClick, OnBoughtMics))

void StateDailyOffer::OnEnter(bool) {
  // The argument of OnEnter is ignored in favour of the flag that the home button sets. exchange
  // clears it as it is read, so it holds for one opening.
  const bool isAnim = !std::exchange(ShouldShowWithoutAnim.Get(), false);
  RevealCloseButton(buttonClose);
  _animationSale->SetActive(true);
  // Opening by hand counts too, so the popup has had its showing for today either way.
  TimeFromEventHelper::OnEventExecute(DailyOfferConstant::KeyUserDataAutoShowDailyOffer);
  InAppPurchaseConfig::InAppPurchaseValueManager::SetTextValues("DailyOffer", ItemList.BaseItems);
  if (_canvasGroup) {
    tween::Of(_canvasGroup).Kill();
    _canvasGroup->SetAlpha(isAnim ? 0 : 1);
    if (isAnim) tween::Fade(_canvasGroup, 1, durationIn);
  }
  button->SetInteractable(!DailyOfferUtilities::DidBuyToday());
  if (const auto store = VormelLibs::IAPManager::I()) {
    store->UpdateListPriceText();
    store->UpdateLocalizePrice();
  }
  GameState::OnEnter(isAnim);
  // A popup reopened during its fade-out still has its old routine, and two would then write the
  // same text.
  _routineUpdate.Stop();
  _routineUpdate = StartRoutine(CountDown());
}

Routine StateDailyOffer::CountDown() {
  // Written before the first wait, or the old text would stand for half a second. The span is
  // raised to zero, as it turns negative after the window.
  TimeLeft->SetText(CountdownText(std::max(DailyOfferUtilities::GetTimeSpanRemaining(), TimeSpan())));
  while (true) {
    co_await Seconds(0.5);
    const TimeSpan left = DailyOfferUtilities::GetTimeSpanRemaining();
    // When the time is up the last text stays, and the loop idles until it is stopped.
    if (IsShown() && left > TimeSpan()) TimeLeft->SetText(CountdownText(left));
  }
}

void StateDailyOffer::OnExit(bool isAnim) {
  if (_canvasGroup) {
    tween::Fade(_canvasGroup, 0, durationOut).OnComplete([self = Ref<StateDailyOffer>(this)] {
      // Reopened during the fade, the popup needs its close button, sale animation and countdown,
      // so nothing is put away.
      if (!self || self->IsShown()) return;
      self->buttonClose->SetActive(false);
      self->_animationSale->SetActive(false);
      self->_routineUpdate.Stop();
    });
  }
  GameState::OnExit(isAnim);
}

void StateDailyOffer::OnCloseClick() { Close(); }

void StateDailyOffer::OnBoughtMics() {
  VormelLibs::RestorePanel::InstantHide();
  // Recorded before the package is given, so that whatever GivePackage sets off already finds the
  // offer bought.
  DailyOfferUtilities::SetBuyToday();
  tween::Call(0.1f, [sold = button] {   // the shop frees its buttons after a purchase
    if (sold) sold->SetInteractable(false);
  });
  StateShopNotifyPurchase::GivePackage("DailyOffer", "daily_offer", rewardTransform);
}

}   // namespace NewFeature::DailyOffer
