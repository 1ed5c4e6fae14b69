/*
 * The home button of the piggy bank. The constructor hands its settings to HomeButton, and the
 * overrides supply what depends on the bank: the level, the title, the animation and whether the
 * popup may open by itself. The figures come from PiggyBankController, so UpdateUI has to run
 * again to show a change.
 */
#include "game/offers/piggy_bank/button_piggy_bank.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/offers/piggy_bank/piggy_bank_controller.h"
#include "game/offers/piggy_bank/state_piggy_bank.h"

namespace PiggyBank {

DESCRIBE(ButtonPiggyBank, FIELDS(button, textTitle, imageCoin, imageLock))

ButtonPiggyBank::ButtonPiggyBank()
    : HomeButton({.id = "piggy_bank",
                  .side = Side::Right,
                  .popup = "PiggyBank",
                  .dayKey = PiggyBankController::AutoShowPiggyBank,
                  .lastLevelKey = "PIGGY_BANK_LAST_LEVEL_SHOW",
                  .levelsBetween = 5}) {}

void ButtonPiggyBank::SetActiveButton(bool isActive) {
  button->SetInteractable(isActive);
  imageCoin->SetActive(isActive);
  ShowLock(!isActive, nullptr, imageLock, textTitle);
  // Runs after ShowLock, which was given the same title, so that an unlocked button ends up with
  // the saved amount in it.
  isActive ? UpdateUI() : StopAnimation();
}

void ButtonPiggyBank::ForceSetActiveButton(bool isActive) {
  HomeButton::ForceSetActiveButton(isActive);
  // Must follow the base call, so that the lock is hidden whichever state is forced.
  imageLock->SetActive(false);
}

bool ButtonPiggyBank::IsButtonInteractable() { return button->Interactable(); }
int ButtonPiggyBank::GetLevelRequired() { return PiggyBankController::GetLevelRequired(); }
bool ButtonPiggyBank::MeetConditionToShow() { return PiggyBankController::MeetLevelRequire(); }

void ButtonPiggyBank::UpdateUI() {
  // Below the required level the title is left as it is.
  if (!MeetConditionToShow()) return;
  const int saved = PiggyBankController::GetPiggyBankProgress();
  // At MAX or above the title is "FULL"; a negative amount shows as 0.
  textTitle->SetText(saved >= PiggyBankController::MAX ? "FULL" : ToText(std::max(saved, 0)));
  PiggyBankController::CanBuy() ? PlayAnimation() : StopAnimation();
}

// Beyond the base's own conditions, the popup opens by itself only when the bank can be bought and
// the button isn't locked.
bool ButtonPiggyBank::IsDue() { return HomeButton::IsDue() && PiggyBankController::CanBuy() && IsButtonInteractable(); }
void ButtonPiggyBank::OpenByItself(bool hasAnim) {
  // Set before the base call, so that the flag is in place by the time the popup opens.
  StatePiggyBank::ShouldShowWithoutAnim = !hasAnim;
  HomeButton::OpenByItself(hasAnim);
}

}   // namespace PiggyBank
