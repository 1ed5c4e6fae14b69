/*
 * Dresses the week's offer button, puts it into the row or takes it out, locks it and keeps its
 * time running. SetActiveButton is the switch: it changes the button and its place in the layout
 * together, then starts or stops the animation and the updates from Home. The effect and the decor
 * are clones owned here. The effect goes when the button is switched off, and only another
 * InitData brings it back.
 */
#include "game/meta/weekly_challenge/home/weekly_offer_button.h"

#include "engine/time/animator.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/core/update_manager.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(WeeklyOfferButton, FIELDS(textTimeLeft, lockedMargins, itemIcon, background, timeBackground, transformDecor, lockIcon, layoutElement,
                                   animator, gButton) OPERATIONS(OnClicked))

static constexpr const char *kUnlocked = "Unlocked", *kDefaultState = "ButtonSpecialOfferAnimationDefault";

void WeeklyOfferButton::InitData(const Shared<Sprite>& itmIcon, const Shared<Sprite>& bckground, const Shared<Sprite>& timeBckground,
                                 const Ref<Node>& buttonEffect) {
  // One clone at most, however often the data is set; OnButtonDisable empties the field, which
  // allows a new one.
  if (buttonEffect && !_buttonEffect) _buttonEffect = Clone(buttonEffect, gButton->GetNode());
  if (bckground) background->SetSprite(bckground);
  if (timeBckground && timeBackground) timeBackground->SetSprite(timeBckground);
  itemIcon->SetSprite(itmIcon);   // an icon keeps the size of its place
  UpdateDecor();
}

void WeeklyOfferButton::UpdateDecor() {
  if (!transformDecor) return;
  const Ref<Node> wanted = WeeklyChallengeManager::I()->GetButtonWeeklyOfferDecor();
  // The template is compared, not the clone, so the same theme costs nothing and a new one
  // replaces the old decor. When no decor is wanted any more, the old one is destroyed and the
  // place stays empty.
  if (wanted == _decorTemplate) return;
  Destroy(decorObject);
  decorObject = wanted ? Clone(wanted, transformDecor) : nullptr;
  _decorTemplate = wanted;
}

void WeeklyOfferButton::SetActiveButton(bool isActive) {
  gButton->SetActive(isActive);
  // Out of the layout while inactive, so that it leaves no gap between its neighbours.
  if (layoutElement) layoutElement->ignoreLayout = !isActive;
  isActive ? OnButtonEnable() : OnButtonDisable();
}
void WeeklyOfferButton::SetLocked(bool isLocked) {
  const auto theme = WeeklyChallengeManager::I()->GetPopupWeeklyChallengeCurrentButton();
  if (gButton->IsActive())
    gButton->SetInteractableUntilInitialized(!isLocked);
  else   // there is no place for it yet
    gButton->Get<Button>()->SetInteractable(!isLocked);
  lockIcon->SetActive(isLocked);
  textTimeLeft->SetMargins(isLocked ? lockedMargins : Vec4{});
  background->SetEnabled(!isLocked);   // its colours are for who may open it
  if (theme) background->SetColour(*theme);
  if (transformDecor) transformDecor->SetActive(!isLocked);
}
void WeeklyOfferButton::OnButtonEnable() {
  UpdateTimeLeft();
  PlayAnimation();
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->RegisterAction(ScreenEnum::Home, {this, &WeeklyOfferButton::UpdateTimeLeft});
}
void WeeklyOfferButton::OnButtonDisable() {
  StopAnimation();
  // The field is emptied along with the node, since InitData decides by it whether to clone.
  Destroy(std::exchange(_buttonEffect, nullptr));
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->UnRegisterAction(ScreenEnum::Home, {this, &WeeklyOfferButton::UpdateTimeLeft});
}

void WeeklyOfferButton::UpdateTimeLeft() {
  const auto challenge = WeeklyChallengeManager::I();
  // With an offer that starts at 20, a current level of 18 gives 19 and the text is left alone; 19
  // gives 20 and the time is written.
  if (challenge && (*WeeklyChallengeActionImplement::GetCurrentLevel)() + 1 >= challenge->StartOfferLevel()) challenge->UpdateTimeLeft(textTimeLeft);
}
void WeeklyOfferButton::OnClicked() {
  HomeVisit::ShouldCheckAutoShow = false;
  WeeklyChallengeManager::I()->OnOpenPopupWeeklyOffer([] { WeeklyChallengeActionImplement::OnClickOnButtonWeeklyOffer->Raise(); });
}

void WeeklyOfferButton::PlayAnimation() {
  if (animator && !animator->GetFlag(kUnlocked)) animator->SetFlag(kUnlocked, true);
}
void WeeklyOfferButton::StopAnimation() {
  if (!animator || !animator->GetFlag(kUnlocked)) return;
  animator->SetFlag(kUnlocked, false);
  // The default state is played before the stop, so that the button doesn't rest in the middle of
  // a movement.
  animator->Play(kDefaultState);
  animator->Stop();
}
