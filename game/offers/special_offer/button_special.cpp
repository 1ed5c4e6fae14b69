/*
 * Keeps the special offer's home button in step with SpecialOfferController, which decides whether
 * it shows and which box it carries. Changes go through SetActiveButton, so visibility, animation
 * and box are set together.
 */
#include "game/offers/special_offer/button_special.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/offers/special_offer/special_offer_controller.h"
#include "game/offers/special_offer/state_special_offer.h"
#include "game/player/game_data.h"

namespace SpecialOffer {

DESCRIBE(ButtonSpecial, FIELDS(button, timeLeft, bluePrizeBox, redPrizeBox))

ButtonSpecial::ButtonSpecial()
    : HomeButton({.id = "special_offer", .side = Side::Right, .popup = "StateSpecialOffer", .dayKey = StateSpecialOffer::AutoShowSpecialOffer}) {}

void ButtonSpecial::SetActiveButton(bool isActive) {
  Log::Info("ButtonSpecial - SetActiveButton - " + ToText(isActive));
  ForceSetActiveButton(isActive);
  isActive ? PlayAnimation() : StopAnimation();
  UpdatePrizeBoxSprite();
}
bool ButtonSpecial::IsButtonInteractable() { return button && button->Interactable(); }
bool ButtonSpecial::MeetConditionToShow() { return SpecialOfferController::I()->CanShowSpecial(); }
std::string ButtonSpecial::GetText() { return timeLeft->GetText(); }

void ButtonSpecial::UpdateUI() {
  // A hidden button stays hidden here; UpdateButtonState is what can bring it back.
  if (!IsButtonActive()) return;
  if (!MeetConditionToShow()) return SetActiveButton(false);
  // This does more than read: it stamps the event anew and, while the starter pack is not on
  // offer, moves the refresh counter on by one.
  SpecialOfferController::I()->ResetSpecialOffer();
  CheckAvailable();
  timeLeft->SetText(SpecialOfferController::CanShowSpecialBeginner() ? "STARTER PACK" : "SPECIAL OFFER");
}

void ButtonSpecial::UpdateButtonState() { SetActiveButton(MeetConditionToShow()); }

void ButtonSpecial::UpdatePrizeBoxSprite() {
  const bool isNoAds = SpecialOfferController::I()->ShouldShowRemoveAd();
  bluePrizeBox->SetActive(isNoAds);
  redPrizeBox->SetActive(!isNoAds);
}

bool ButtonSpecial::IsDue() { return HomeButton::IsDue() && GameData::GetCurrentLevel() >= 1; }
void ButtonSpecial::OpenByItself(bool hasAnim) {
  Log::Info("AutoShowSpecialOffer");
  // Set first, so that a popup entered during the base call skips its fade. Cleared afterwards, so
  // that a flag no popup used cannot reach a later opening.
  StateSpecialOffer::ShouldShowWithoutAnim = !hasAnim;
  HomeButton::OpenByItself(hasAnim);
  StateSpecialOffer::ShouldShowWithoutAnim = false;
}

}   // namespace SpecialOffer
