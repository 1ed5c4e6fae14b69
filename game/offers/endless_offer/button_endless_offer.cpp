/*
 * Switches the home button of the endless offer between locked, with a title, and unlocked, with a
 * timer. OnLock and OnUnlock both lead to Show, whose data may bring another look along with its
 * texts.
 */
#include "game/offers/endless_offer/button_endless_offer.h"

#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/app/buttons/g_button.h"
#include "game/offers/endless_offer/date_time_manager.h"

DESCRIBE(ButtonEndlessOffer, FIELDS(lockIcon))

void ButtonEndlessOffer::ForceSetActiveButton(bool isActive) {
  SetActive(isActive);
  // The lock goes off in both cases; it comes back through ShowLock when Show is called.
  lockIcon->SetActive(false);
}
bool ButtonEndlessOffer::IsButtonInteractable() { return gButton && gButton->Interactable(); }

void ButtonEndlessOffer::SetActiveByCanvasGroup(bool isActive) {
  HomeButton::SetActiveByCanvasGroup(isActive);
  // A button hidden by its canvas group would still keep its place in the layout, so it is taken
  // out of it.
  GetNode()->Ensure<LayoutElement>()->ignoreLayout = !isActive;
}

void ButtonEndlessOffer::Show(const ValueMap& data, bool isLocked) {
  _levelRequired = data.Has("levelToShow") ? data.Get("levelToShow").Get<int>() : -1;
  // Without this entry the button and texts of the earlier look stay in use. The search includes
  // hidden nodes, since the chosen look may still be switched off.
  if (data.Has("activeButton")) {
    const auto button = data.Get("activeButton").Get<Ref<Node>>();
    gButton = button->TryGetBelow<GButton>(Node::Hidden::Included);
    const auto count = button->TryGetBelow<EndlessOfferHomeTimeCount>(Node::Hidden::Included);
    textTimer = count->TimeCountTMP();
    textTitle = count->TextTitle();
  }
  if (textTimer) textTimer->SetActive(!isLocked);
  if (textTitle) {
    textTitle->SetActive(isLocked);
    textTitle->SetText("Endless Offer");
  }
  ShowLock(isLocked, gButton, lockIcon, textTitle);
  lockIcon->SetAsLast();
  TakeItsPlace();
}
