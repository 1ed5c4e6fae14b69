/*
 * Runs the home screen's button for an event offer: whether it shows, sells or is locked, what
 * time it counts down and whether its popup may open by itself. The outer button decides and
 * clones a face for the current event, which holds the visible parts. IsAvailable refreshes the
 * end date and the reason for being unavailable; the setters, the countdown and the check before
 * opening work from these, so it has to run before them. A purchase sets off the same round again.
 */
#include "game/offers/event_offer/button_event_offer.h"

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/state_manager.h"
#include "game/core/asset_loader.h"
#include "game/core/time_from_event_helper.h"
#include "game/events/schedule/event_season.h"
#include "game/offers/event_offer/state_event_offer.h"

namespace EventOffer {

DESCRIBE(ButtonEventOfferComponent, FIELDS(_button, gButton, _textTimer, lockIcon) OPERATIONS(OnClicked, OnLockClicked))
DESCRIBE(ButtonEventOffer, INTERFACE)

using Utilities = EventOfferUtilities;

// ---------------------------------------------------------------- the looks

void ButtonEventOfferComponent::OnCreate() {
  // The button and the text are required; without either, the face ignores the setters that need
  // them and reports itself inactive. The lock icon and gButton are optional and checked where
  // they are used.
  isWrongConfig = !_button || !_textTimer;
  if (isWrongConfig) Log::Error("Button Event Offer have some wrong config!!!");
}

void ButtonEventOfferComponent::SetActiveButton(bool isActive) {
  if (!isWrongConfig) _button->SetActive(isActive);
}
void ButtonEventOfferComponent::SetInteractable(bool isActive) {
  if (gButton) gButton->SetInteractableUntilInitialized(isActive);
}
void ButtonEventOfferComponent::SetActiveLockIcon(bool isActive) {
  if (!isWrongConfig && lockIcon) lockIcon->SetActive(isActive);
}
bool ButtonEventOfferComponent::IsButtonActive() const { return !isWrongConfig && _button->IsActive(); }
bool ButtonEventOfferComponent::IsInteractable() const { return gButton && gButton->Interactable(); }
void ButtonEventOfferComponent::ShowText(const std::string& text) {
  if (!isWrongConfig) _textTimer->SetText(text);
}
void ButtonEventOfferComponent::SetTextMargin(float left, float top, float right, float bottom) {
  if (!isWrongConfig) _textTimer->SetMargins({left, top, right, bottom});
}
std::string ButtonEventOfferComponent::GetText() const { return isWrongConfig ? "" : _textTimer->GetText(); }

std::string ButtonEventOfferComponent::GetTimeFormat(TimeSpan left) { return KVTGameEvent::SeasonTimeText(left); }

void ButtonEventOfferComponent::UpdateUI(DateTime end) {
  // Below the level the text tells which level is needed, and the countdown must not overwrite it.
  if (!IsButtonActive() || !Utilities::MeetLevelRequirement()) return;
  const TimeSpan left = end - TimeFromEventHelper::Now();
  ShowText(GetTimeFormat(left));
  // Once the button is hidden, the first check above ends later calls.
  if (left <= TimeSpan()) SetActiveButton(false);
}

void ButtonEventOfferComponent::OnClicked() {
  HomeVisit::ShouldCheckAutoShow = false;
  StateManager::I()->LoadPopup("StateEventOffer");
}
void ButtonEventOfferComponent::OnLockClicked() {
  if (const auto button = GetNode()->TryGetAbove<ButtonEventOffer>()) button->OnLockClicked();
}

// ---------------------------------------------------------------- the button

ButtonEventOffer::ButtonEventOffer()
    : HomeButton({.id = "event_offer",
                  .side = Side::Right,
                  .popup = "StateEventOffer",
                  .dayKey = StateEventOffer::AutoShowEventOffer,
                  .lastLevelKey = "EVENT_OFFER_LAST_LEVEL_SHOW",
                  .levelsBetween = Utilities::LEVEL_TO_REAUTOSHOW}) {}

void ButtonEventOffer::OnCreate() {
  // Buying can use up the last pack, so availability is worked out again after it.
  OnBought->Add(this, &ButtonEventOffer::CheckButtonAvailable);
  HomeButton::OnCreate();
}

Ref<ButtonEventOfferComponent> ButtonEventOffer::Face() {
  const std::string name = Utilities::GetEventName();
  if (buttonEventOfferComponent) {
    // The face carries the event's name, so a name that no longer matches means another event, and
    // the old face goes. Without a configuration no new one is made and the result is null.
    if (buttonEventOfferComponent->GetNode()->Name().find(name) != std::string::npos) return buttonEventOfferComponent;
    Log::Info("Destroy and respawn");
    Destroy(buttonEventOfferComponent->GetNode());
    buttonEventOfferComponent = nullptr;
  }
  if (const auto config = EventOfferConfig::GetConfig()) {
    const Ref<Node> face = Clone(AssetLoader::Loader().Load<Node>(config->TemplateButtonEventOfferComponent), GetNode());
    face->SetName(name);
    buttonEventOfferComponent = face->Get<ButtonEventOfferComponent>();
  }
  return buttonEventOfferComponent;
}

void ButtonEventOffer::SetActiveButton(bool isActive) {
  const Ref<ButtonEventOfferComponent> face = Face();
  // Too low a level is the one reason for which an unavailable button still shows, locked and not
  // interactable.
  const bool isLocked = !isActive && unavailableMessage == EventOfferUnavailableMessage::NotEnoughLevel;
  SetActive(face && (isActive || isLocked));   // else it takes no room
  if (!face) return;
  face->SetActiveButton(isActive || isLocked);
  if (isActive || isLocked) face->SetInteractable(isActive);
  face->SetActiveLockIcon(isLocked);
  face->SetTextMargin(isLocked ? 42 : 0, 0, 0, 0);   // the lock stands there
  if (isLocked) face->ShowText(Format("LEVEL {0}", Utilities::LEVEL_TO_SHOW));
}

void ButtonEventOffer::ForceSetActiveButton(bool isActive) {
  HomeButton::ForceSetActiveButton(isActive);
  const Ref<ButtonEventOfferComponent> face = Face();
  if (!face) return;
  face->SetActiveButton(isActive);
  face->SetActiveLockIcon(isActive && unavailableMessage == EventOfferUnavailableMessage::NotEnoughLevel);
}

bool ButtonEventOffer::IsButtonInteractable() { return Face() && Face()->IsInteractable(); }
bool ButtonEventOffer::IsButtonActive() { return Face() && Face()->IsButtonActive(); }
std::string ButtonEventOffer::GetText() {   // also for the popup and the shop's card, which count down during a level, when the button rests
  if (!Face()) return "";
  // With no end date, or below the level, the face's own text serves. Otherwise the time is
  // counted afresh, since the face's text grows old while no updates run.
  if (_endDate == DateTime::kMin || !Utilities::MeetLevelRequirement()) return Face()->GetText();
  return ButtonEventOfferComponent::GetTimeFormat(_endDate - TimeFromEventHelper::Now());
}
void ButtonEventOffer::UpdateUI() {
  if (Face()) Face()->UpdateUI(_endDate);
}
// Switching the group on is passed on as off while the face is not active.
void ButtonEventOffer::SetActiveByCanvasGroup(bool isActive) { HomeButton::SetActiveByCanvasGroup(isActive && IsButtonActive()); }

// IsAvailable runs first and sets unavailableMessage, which SetActiveButton then reads.
void ButtonEventOffer::CheckButtonAvailable() { SetActiveButton(IsAvailable()); }

bool ButtonEventOffer::IsAvailable() {
  Utilities::FetchEvent();
  // Asked for after the fetch. The end date and unavailableMessage are written even when the
  // answer turns out to be no, so a call also serves to refresh them.
  _endDate = Utilities::GetEndDate();
  bool isActive = Utilities::IsOfferAvailable(unavailableMessage) && Face();
  if (isActive) {
    const auto config = EventOfferConfig::GetConfig();
    if (config->IsUnlimitedBuy()) {
      Utilities::InitFirstTimeAvailable();
      // The unlimited kind runs by its own time, which replaces the end date taken above.
      _endDate = Utilities::GetDateEndOfUnlimitedBuy(config->GetUnlimitedTime());
    } else if (_endDate == DateTime::kMin || DidBuyAllPack()) {
      isActive = false;
    }
    // An end equal to now already counts as over.
    isActive = isActive && _endDate > TimeFromEventHelper::Now();
  }
  return isActive;
}

bool ButtonEventOffer::DidBuyAllPack() {
  const auto config = EventOfferConfig::GetConfig();
  return Face() && config && Utilities::DidBuyAllPack(*config);
}

bool ButtonEventOffer::HasSomeThingToBuy() {
  const auto config = EventOfferConfig::GetConfig();
  if (!Face() || !config) return false;
  Log::Info("isBuyAllPack: " + ToText(DidBuyAllPack()));
  // Here kMin stands for nothing left, as it is not later than now. The unlimited case uses the
  // end that IsAvailable stored, the limited one asks again.
  const DateTime end = config->IsUnlimitedBuy() ? _endDate : DidBuyAllPack() ? DateTime::kMin : Utilities::GetEndDate();
  return end > TimeFromEventHelper::Now();
}

// ---------------------------------------------------------------- opening by itself

bool ButtonEventOffer::IsDue() { return HomeButton::IsDue() && Utilities::MeetLevelRequirement() && HasSomeThingToBuy(); }
void ButtonEventOffer::OpenByItself(bool hasAnim) {
  // The flag covers this one call; a later opening by a tap must not find it set.
  StateEventOffer::ShouldShowWithoutAnim = true;
  HomeButton::OpenByItself(hasAnim);
  StateEventOffer::ShouldShowWithoutAnim = false;
}

void ButtonEventOffer::OnOpenDeepLink() {
  if (!HasSomeThingToBuy() || !IsButtonActive()) return DelegateButtonManager::OnOpenDeepLink("seasonal_offer");   // one of them at most sells
  SetLastLevelAutoShow();
  OpenByItself(false);
}

}   // namespace EventOffer
