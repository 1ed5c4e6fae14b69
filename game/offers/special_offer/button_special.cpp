#include "game/offers/special_offer/button_special.h"

#include "engine/time/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"
#include "game/app/state_manager.h"
#include "game/core/time_from_event_helper.h"
#include "game/home/state_home.h"
#include "game/offers/special_offer/special_offer_controller.h"
#include "game/offers/special_offer/state_special_offer.h"
#include "game/player/game_data.h"

namespace SpecialOffer {

DESCRIBE(ButtonSpecial, FIELDS(button, timeLeft, bluePrizeBox, redPrizeBox, animator) OPERATIONS(OnClick))

void ButtonSpecial::OnCreate() { DelegateButtonManager::SetDelegate("special_offer", this); }

void ButtonSpecial::SetActiveButton(bool isActive) {
  Log::Info("ButtonSpecial - SetActiveButton - " + ToText(isActive));
  ForceSetActiveButton(isActive);
  isActive ? PlayAnimation() : StopAnimation();
}
bool ButtonSpecial::IsButtonInteractable() { return button && button->Interactable(); }
bool ButtonSpecial::MeetConditionToShow() { return SpecialOfferController::I()->CanShowSpecial(); }
std::string ButtonSpecial::GetText() { return timeLeft->GetText(); }

void ButtonSpecial::UpdateUI() {
  if (!IsButtonActive()) return;
  if (!MeetConditionToShow()) return SetActiveButton(false);
  SpecialOfferController::I()->ResetSpecialOffer();
  CheckAvailable();
  timeLeft->SetText(SpecialOfferController::CanShowSpecialBeginner() ? "STARTER PACK" : "SPECIAL OFFER");
}

void ButtonSpecial::CheckAvailable() {
  if (!HomeButtonExtensions::CanCheckAvailable(this)) return;
  HomeButtonExtensions::UpdateCheckAvailableCount(this);
  UpdateButtonState();
  HomeButtonHierarchyOrganizer::Instance().RegisterRightSideButton("special_offer", this);
}

void ButtonSpecial::UpdateButtonState() {
  SetActiveButton(MeetConditionToShow());
  UpdatePrizeBoxSprite();
}

void ButtonSpecial::UpdatePrizeBoxSprite() {
  const bool isNoAds = SpecialOfferController::I()->ShouldShowRemoveAd();
  bluePrizeBox->SetActive(isNoAds);
  redPrizeBox->SetActive(!isNoAds);
}

void ButtonSpecial::PlayAnimation() {
  if (animator && !animator->GetFlag("Unlocked")) animator->SetFlag("Unlocked", true);
}
void ButtonSpecial::StopAnimation() {
  if (animator && animator->GetFlag("Unlocked")) animator->SetFlag("Unlocked", false);
}

bool ButtonSpecial::CheckAutoShow(bool hasAnim) {
  if (!HomeButtonExtensions::CanCheckAutoShow(this)) return false;
  HomeButtonExtensions::UpdateCheckAutoShowCount(this);
  if (!IsButtonActive() || GameData::GetCurrentLevel() < 1 ||
      !TimeFromEventHelper::MeetConditionToExecuteNextEvent(StateSpecialOffer::AutoShowSpecialOffer))
    return false;
  Log::Info("AutoShowSpecialOffer");
  StateSpecialOffer::ShouldShowWithoutAnim = !hasAnim;
  StateManager::I()->LoadPopup("StateSpecialOffer");
  StateSpecialOffer::ShouldShowWithoutAnim = false;
  return true;
}

void ButtonSpecial::OnClick() {
  StateHome::ShouldCheckAutoShow = false;
  StateManager::I()->LoadPopup("StateSpecialOffer");
}

}   // namespace SpecialOffer
