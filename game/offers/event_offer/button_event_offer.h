/*
 * Declares the home button of the running event, split in two. ButtonEventOffer answers the home
 * screen through the HomeButton overrides, such as whether it is available, due or interactable,
 * and keeps the end date and the reason for being unavailable. ButtonEventOfferComponent holds the
 * visible parts, with the timer text, the clickable button and the lock icon, and hangs in the
 * outer button. The signal OnBought is static, so the purchase code raises it without holding a
 * button.
 */
#pragma once

#include "engine/base/date_time.h"
#include "game/app/home_buttons/home_button.h"
#include "game/offers/event_offer/event_offer_utilities.h"

class Button;
class Image;
class GButton;
class Text;

namespace EventOffer {

// What an event shows at home. It hangs in a ButtonEventOffer.
class ButtonEventOfferComponent : public Component {
  COMPONENT(ButtonEventOfferComponent, Component)

 public:
  void SetActiveButton(bool isActive);
  void SetInteractable(bool isActive);
  void SetActiveLockIcon(bool isActive);
  bool IsButtonActive() const;
  bool IsInteractable() const;
  void UpdateUI(DateTime end);   // counts down, and hides at the end
  void ShowText(const std::string& text);
  virtual void SetTextMargin(float left, float top, float right, float bottom);
  std::string GetText() const;
  void OnClicked();
  void OnLockClicked();   // its button says from which level on
  static std::string GetTimeFormat(TimeSpan left);

 protected:
  void OnCreate() override;

 private:
  Ref<Button> _button;
  Ref<GButton> gButton;
  Ref<Text> _textTimer;
  Ref<Node> lockIcon;
  bool isWrongConfig = false;
};

// The home button "event_offer". Its looks change with the event.
class ButtonEventOffer : public HomeButton {
  COMPONENT(ButtonEventOffer, HomeButton)

 public:
  // StateEventOffer::OnPurchased raises it after the purchase is stored, so a listener that reads
  // the pack index or the count gets the new values.
  inline static Static<Signal<>> OnBought;

  ButtonEventOffer();

  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override;
  bool IsButtonActive() override;
  void UpdateUI() override;
  std::string GetText() override;
  void OnOpenDeepLink() override;
  int GetLevelRequired() override { return EventOfferUtilities::LEVEL_TO_SHOW; }
  void SetActiveByCanvasGroup(bool isActive) override;

  void CheckButtonAvailable();
  bool DidBuyAllPack();
  bool HasSomeThingToBuy();

 protected:
  void OnCreate() override;
  bool IsAvailable() override;
  bool IsDue() override;
  void OpenByItself(bool hasAnim) override;

 private:
  Ref<ButtonEventOfferComponent> Face();

  Ref<ButtonEventOfferComponent> buttonEventOfferComponent;
  // Starts as InvalidData, the same answer that IsOfferAvailable gives while no entry runs.
  EventOfferUnavailableMessage unavailableMessage = EventOfferUnavailableMessage::InvalidData;
  // kMin is also what GetEndDate returns when there is no usable entry.
  DateTime _endDate = DateTime::kMin;
};

}   // namespace EventOffer
