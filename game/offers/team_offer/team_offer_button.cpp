/*
 * Puts the team offer's button on the home screen and shows it open, locked or hidden. Checks
 * start here and go to TeamOfferManager, which sets UnavailableMessage and then calls back into
 * SetActiveButton. While the offer is open the button keeps the manager's routine running, and
 * that routine in turn calls OnUpdate_ for the countdown.
 */
#include "game/offers/team_offer/team_offer_button.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/core/asset_loader.h"
#include "game/offers/team_offer/team_offer_utilities.h"

DESCRIBE(TeamOfferButton, FIELDS(button, gButton, timeLeft, layoutElement, lockIcon))

void TeamOfferButton::SpawnButton(const Ref<Node>& parent) {
  const Ref<Node> original = AssetLoader::Loader().Load<Node>("HomeButtons/ButtonTeamOffer");
  if (!original) return;
  const auto made = Clone(original, parent)->Get<TeamOfferButton>();
  made->GetNode()->SetLocalScale({1, 1, 1});
  // Until a button is subscribed, the manager reports the offer as unavailable with
  // NullDelegateButton.
  TeamOfferManager::SubscribedButton(made);
}

void TeamOfferButton::OnCreate() {
  HomeButton::OnCreate();
  button->onClick.Add([] {
    HomeVisit::ShouldCheckAutoShow = false;
    TeamOfferManager::I()->ShowPanelMain();
  });
}

void TeamOfferButton::CheckAvailable() {
  if (!HomeButtonExtensions::CanCheckAvailable(this)) return;
  HomeButtonExtensions::UpdateCheckAvailableCount(this);
  TeamOfferManager::I()->CheckAvailable();
  // Comes last because the check above has by then switched the button on or off through
  // SetActiveButton.
  TakeItsPlace();
}
bool TeamOfferButton::CheckAutoShow(bool hasAnim) {
  if (!HomeButtonExtensions::CanCheckAutoShow(this)) return false;
  HomeButtonExtensions::UpdateCheckAutoShowCount(this);
  return TeamOfferManager::I()->CheckAutoShow(hasAnim);
}

void TeamOfferButton::SetActiveButton(bool isActive) {
  TeamOfferUtilities::Log("TeamOfferButton - UnavailableMessage: " + ToText(UnavailableMessage));
  const bool isOpen = UnavailableMessage == TeamOfferUnavailableMessage::None_;
  ForceSetActiveButton(isOpen || IsLocked());   // first: what is switched off runs no routine
  timeLeft->SetText("TEAM OFFER");
  if (isOpen || IsLocked()) ShowLock(IsLocked(), gButton, lockIcon, timeLeft);
  // The manager passes true for a locked button as well, so isOpen is tested too. A running
  // countdown would overwrite the text of the lock.
  if (isActive && isOpen) {
    TeamOfferManager::I()->StartRoutineUpdate();
    PlayAnimation();
  } else {
    TeamOfferManager::I()->StopRoutineUpdate();
    StopAnimation();
  }
}
void TeamOfferButton::ForceSetActiveButton(bool isActive) {
  // A hidden button must not hold a gap in the layout.
  layoutElement->ignoreLayout = !isActive;
  SetActive(isActive);
  lockIcon->SetActive(isActive && IsLocked());
}
bool TeamOfferButton::IsButtonInteractable() { return gButton && gButton->Interactable(); }

void TeamOfferButton::OnUpdate_() { timeLeft->SetText(TeamOfferUtilities::FormatTime(TeamOfferManager::I()->GetTimeLeft())); }
