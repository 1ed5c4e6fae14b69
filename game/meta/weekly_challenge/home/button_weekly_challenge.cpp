#include "game/meta/weekly_challenge/home/button_weekly_challenge.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/layout_element.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"
#include "game/meta/weekly_challenge/home/weekly_offer_button.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(ButtonWeeklyChallenge, FIELDS(layoutElement, gButton, weeklyOfferButton, canvasGroup))

static constexpr const char* kId = "weekly_challenge";

void ButtonWeeklyChallenge::OnCreate() { DelegateButtonManager::SetDelegate(kId, this); }
void ButtonWeeklyChallenge::OnCheckAvailable() { HomeButtonHierarchyOrganizer::Instance().RegisterRightSideButton(kId, this); }

Ref<::GButton> ButtonWeeklyChallenge::GButton() {
  if (!gButton) gButton = TryGet<::GButton>();
  return gButton;
}
Ref<::CanvasGroup> ButtonWeeklyChallenge::CanvasGroup() {
  if (!canvasGroup) canvasGroup = GetNode()->Ensure<::CanvasGroup>();
  return canvasGroup;
}

bool ButtonWeeklyChallenge::IsButtonInteractable() { return GButton() && GButton()->Interactable(); }
bool ButtonWeeklyChallenge::IsButtonActive() { return GButton() && GButton()->IsActive(); }
int ButtonWeeklyChallenge::GetLevelRequired() {
  const auto challenge = WeeklyChallengeManager::I();
  return challenge ? challenge->StartOfferLevel() : -1;
}

void ButtonWeeklyChallenge::ForceSetActiveButton(bool isActive) {
  if (layoutElement) layoutElement->ignoreLayout = !isActive;
  if (GButton()) GButton()->SetActive(isActive);
  if (weeklyOfferButton && weeklyOfferButton->LockIcon()) weeklyOfferButton->LockIcon()->SetActive(false);
}
void ButtonWeeklyChallenge::SetActiveByCanvasGroup(bool isActive) {
  CanvasGroup()->SetAlpha(isActive ? 1 : 0);
  CanvasGroup()->SetInteractable(isActive);
  CanvasGroup()->SetBlocksTouches(isActive);
  if (layoutElement) layoutElement->ignoreLayout = !isActive;
  SetActive(isActive);   // unseen it must not lie on its neighbour
}
