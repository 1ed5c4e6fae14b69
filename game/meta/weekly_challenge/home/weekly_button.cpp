/*
 * Switches the week's button at home between an available, an offline and an unavailable look, and
 * keeps its remaining time fresh while Home updates. Each look goes through SetLook for the parts
 * they share and then sets its own: the progress, or the message and the grand prize. Colours,
 * sprites and decor are asked of the manager again at each call. Being shown or hidden is separate
 * from the look and goes through SetShown, which reports to the home layout, so OnWeeklyButtonShow
 * has to be set before the first change.
 */
#include "game/meta/weekly_challenge/home/weekly_button.h"

#include "engine/time/animator.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/core/update_manager.h"
#include "game/meta/weekly_challenge/config/weekly_constants.h"
#include "game/meta/weekly_challenge/home/weekly_progress.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(WeeklyButton,
         FIELDS(button, timeGroup, offlineUI, objectUIAvailable, objectUIUnavailable, doneTick, textTimeLeft, levelUnlockText, textGrandPrize,
                backGroundBoxUI, imageDisablePanel, imageGrandPrizeLabel, imageGrandPrizeIcon, homeWeeklyProgress) OPERATIONS(OnClicked))

using Host = WeeklyChallengeActionImplement;

void WeeklyButton::OnEnable() {
  UpdateTimeLeft();
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->RegisterAction(ScreenEnum::Home, {this, &WeeklyButton::OnUpdate_});
}
void WeeklyButton::OnDisable() {
  // The same object and method as in OnEnable must be named here, or the manager would go on
  // calling a disabled component.
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->UnRegisterAction(ScreenEnum::Home, {this, &WeeklyButton::OnUpdate_});
}
void WeeklyButton::OnUpdate_() {
  if (button->GetNode()->ActiveSelf()) UpdateTimeLeft();
}
void WeeklyButton::UpdateTimeLeft() {
  if (const auto challenge = WeeklyChallengeManager::I()) challenge->UpdateTimeLeft(textTimeLeft);
}

void WeeklyButton::OnArrived() {
  if (const auto animator = button->TryGet<Animator>()) animator->SetTrigger("landed");
}

void WeeklyButton::OnClicked() {
  HomeVisit::ShouldCheckAutoShow = false;
  WeeklyChallengeManager::I()->OnOpenPopupWeeklyChallenge([] { Host::OnClickOnButtonWeeklyChallenge->Raise(); });
}

void WeeklyButton::SetShown(bool isShown) {
  // Only a real change goes on: a second Show in a row doesn't make the home layout adjust again.
  if (button->GetNode()->ActiveSelf() == isShown) return;
  button->SetActive(isShown);
  const Action<bool>& tell = *Host::OnWeeklyButtonShow;
  if (!tell) throw std::logic_error("You must set action OnWeeklyButtonShow for home UI adjustment after weekly button show/hide");
  tell(isShown);
}

// ---------------------------------------------------------------- looks

void WeeklyButton::SetLook(bool isAvailable, bool isOffline) {
  objectUIAvailable->SetActive(isAvailable);
  objectUIUnavailable->SetActive(!isAvailable);
  offlineUI->SetActive(isOffline);
  backGroundBoxUI->SetEnabled(isAvailable);
  const auto theme = WeeklyChallengeManager::I()->GetPopupWeeklyChallengeCurrentButton();
  // Grey serves both for being offline and for a theme that gives no colour.
  backGroundBoxUI->SetColour(isOffline || !theme ? Colour::Hex(0xB4B1C4) : *theme);
  // Offline counts as available with a second flag: the available objects stay visible, but there
  // is no touch and no time.
  button->SetInteractable(isAvailable && !isOffline);
  timeGroup->SetActive(isAvailable && !isOffline);
}

void WeeklyButton::ShowAvailableUI() {
  SetLook(true, false);
  homeWeeklyProgress->BlurredOutProgressUI(false);
  homeWeeklyProgress->ShowDoubleCollect();
}
void WeeklyButton::ShowOfflineUI() {
  SetLook(true, true);
  homeWeeklyProgress->BlurredOutProgressUI(true);
  homeWeeklyProgress->HideDoubleCollect();
  DressDisablePanel();
}

void WeeklyButton::ShowUnavailableUI(const std::string& unavailableMessage) {
  SetLook(false, false);
  const auto challenge = WeeklyChallengeManager::I();
  levelUnlockText->SetText(unavailableMessage);
  if (const auto colour = challenge->GetButtonWeeklyTextLevelColor()) levelUnlockText->SetColour(*colour);
  // Without a prize the text and icon keep what they had.
  if (const WeeklyReward prize = challenge->GetLastReward(); prize.Quantity() > 0) {
    textGrandPrize->SetText(prize.GrandPrizeText());
    imageGrandPrizeIcon->SetSprite(prize.GetIcon(IconType::Normal));
  }
  // The message doubles as the state: exactly EventCompleted gives the tick and takes away the
  // panel and label, while any other text means locked. A caller that words it differently gets
  // the locked look.
  const bool isCompleted = unavailableMessage == WeeklyConstants::EventCompleted;
  if (doneTick) doneTick->SetActive(isCompleted);
  if (imageDisablePanel) imageDisablePanel->SetEnabled(!isCompleted);
  if (imageGrandPrizeLabel) {
    imageGrandPrizeLabel->SetActive(!isCompleted);
    imageGrandPrizeLabel->SetSprite(challenge->GetWeeklyChallengeGrandPrizeLabel());
  }
  DressDisablePanel();
}

void WeeklyButton::DressDisablePanel() {
  const auto challenge = WeeklyChallengeManager::I();
  if (!imageDisablePanel) return;
  imageDisablePanel->SetSprite(challenge->GetButtonWeeklyPanelDisableUI());
  // This runs each time a disabled look is shown, so a child that is already there keeps a second
  // copy from being stacked on it.
  if (const auto decor = challenge->GetButtonWeeklyPanelDecorDisableUI(); decor && imageDisablePanel->GetNode()->ChildCount() == 0)
    Clone(decor, imageDisablePanel->GetNode());
}
