#include "game/offers/piggy_bank/button_piggy_bank.h"

#include "engine/time/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"
#include "game/app/state_manager.h"
#include "game/core/time_from_event_helper.h"
#include "game/home/state_home.h"
#include "game/offers/piggy_bank/piggy_bank_controller.h"
#include "game/offers/piggy_bank/state_piggy_bank.h"
#include "game/player/game_data.h"

namespace PiggyBank {

DESCRIBE(ButtonPiggyBank, FIELDS(button, textTitle, animator, imageCoin, imageLock) OPERATIONS(OnClick))

namespace {
constexpr const char* KEY_PIGGY_BANK_LAST_LEVEL_SHOW = "PIGGY_BANK_LAST_LEVEL_SHOW";
}

void ButtonPiggyBank::OnCreate() { DelegateButtonManager::SetDelegate("piggy_bank", this); }

void ButtonPiggyBank::SetActiveButton(bool isActive) {
  button->SetInteractable(isActive);
  imageCoin->SetActive(isActive);
  imageLock->SetActive(!isActive);
  if (isActive) return UpdateUI();
  StopAnimation();
  textTitle->SetText(Format("LEVEL {0}", GetLevelRequired()));
}

void ButtonPiggyBank::ForceSetActiveButton(bool isActive) {
  HomeButton::ForceSetActiveButton(isActive);
  imageLock->SetActive(false);
}

bool ButtonPiggyBank::IsButtonInteractable() { return button->Interactable(); }
int ButtonPiggyBank::GetLevelRequired() { return PiggyBankController::GetLevelRequired(); }
bool ButtonPiggyBank::MeetConditionToShow() { return PiggyBankController::MeetLevelRequire(); }

void ButtonPiggyBank::UpdateUI() {
  if (!MeetConditionToShow()) return;
  const int saved = PiggyBankController::GetPiggyBankProgress();
  textTitle->SetText(saved >= PiggyBankController::MAX ? "FULL" : ToText(std::max(saved, 0)));
  PiggyBankController::CanBuy() ? PlayAnimation() : StopAnimation();
}

void ButtonPiggyBank::CheckAvailable() {
  if (!HomeButtonExtensions::CanCheckAvailable(this)) return;
  HomeButtonExtensions::UpdateCheckAvailableCount(this);
  SetActiveButton(MeetConditionToShow());
  HomeButtonHierarchyOrganizer::Instance().RegisterRightSideButton("piggy_bank", this);
}

bool ButtonPiggyBank::CheckAutoShow(bool hasAnim) {
  if (!HomeButtonExtensions::CanCheckAutoShow(this)) return false;
  HomeButtonExtensions::UpdateCheckAutoShowCount(this);
  const bool isTime =
      TimeFromEventHelper::MeetConditionToExecuteNextEvent(PiggyBankController::AutoShowPiggyBank) || ShouldAutoShowAfterLevelInterval();
  if (!isTime || !PiggyBankController::CanBuy() || !IsButtonActive() || !IsButtonInteractable()) return false;
  SetLastLevelAutoShow();
  StatePiggyBank::ShouldShowWithoutAnim = !hasAnim;
  StateManager::I()->LoadPopup("PiggyBank");
  return true;
}

void ButtonPiggyBank::SetLastLevelAutoShow() { Store::SetInt(KEY_PIGGY_BANK_LAST_LEVEL_SHOW, GameData::GetCurrentLevel() + 1); }
int ButtonPiggyBank::GetLastLevelAutoShow() { return Store::GetInt(KEY_PIGGY_BANK_LAST_LEVEL_SHOW, 1); }
bool ButtonPiggyBank::ShouldAutoShowAfterLevelInterval() { return GameData::GetCurrentLevel() - GetLastLevelAutoShow() + 1 > 4; }

void ButtonPiggyBank::PlayAnimation() {
  if (animator && !animator->GetFlag("Unlocked")) animator->SetFlag("Unlocked", true);
}
void ButtonPiggyBank::StopAnimation() {
  if (!animator || !animator->GetFlag("Unlocked")) return;
  animator->SetFlag("Unlocked", false);
  animator->Play("ButtonPiggyBankAnimationDefault");
}

void ButtonPiggyBank::OnClick() {
  StateHome::ShouldCheckAutoShow = false;
  StateManager::I()->LoadPopup("PiggyBank");
}

}   // namespace PiggyBank
