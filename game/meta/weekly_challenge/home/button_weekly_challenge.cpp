/*
 * Connects the weekly challenge's button to the row of home buttons: it answers whether the button
 * shows and can be pressed, and shows or hides it. The inner GButton is looked up on first use and
 * may be missing, in which case the button counts as neither active nor interactable.
 */
#include "game/meta/weekly_challenge/home/button_weekly_challenge.h"

#include "engine/ui/layout/layout_element.h"
#include "game/app/buttons/g_button.h"
#include "game/meta/weekly_challenge/home/weekly_offer_button.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(ButtonWeeklyChallenge, FIELDS(layoutElement, gButton, weeklyOfferButton))

Ref<::GButton> ButtonWeeklyChallenge::GButton() {
  if (!gButton) gButton = TryGet<::GButton>();
  return gButton;
}
bool ButtonWeeklyChallenge::IsButtonInteractable() { return GButton() && GButton()->Interactable(); }
// Its own object doesn't count: SetActiveByCanvasGroup hides that, and could never show it again.
bool ButtonWeeklyChallenge::IsButtonActive() { return GButton() && GButton()->GetNode()->ActiveSelf(); }
int ButtonWeeklyChallenge::GetLevelRequired() {
  const auto challenge = WeeklyChallengeManager::I();
  // Without a manager there is no level to ask for, and -1 is returned.
  return challenge ? challenge->StartOfferLevel() : -1;
}

void ButtonWeeklyChallenge::ForceSetActiveButton(bool isActive) {
  // A hidden button also gives up its place in the layout, or a gap would stay in the column.
  if (layoutElement) layoutElement->ignoreLayout = !isActive;
  if (GButton()) GButton()->SetActive(isActive);
  if (weeklyOfferButton && weeklyOfferButton->LockIcon()) weeklyOfferButton->LockIcon()->SetActive(false);
}
void ButtonWeeklyChallenge::SetActiveByCanvasGroup(bool isActive) {
  HomeButton::SetActiveByCanvasGroup(isActive);
  if (layoutElement) layoutElement->ignoreLayout = !isActive;
  SetActive(isActive);   // unseen it must not lie on its neighbour
}
