/*
 * Declares the home button that stands between the home screen's checks and TeamOfferManager. It
 * is a HomeButton to the home screen and an ITeamOfferButton to the manager, which needs only the
 * latter to switch it and to tick its countdown.
 */
#pragma once

#include "game/app/home_buttons/home_button.h"
#include "game/offers/team_offer/team_offer_manager.h"

class Button;
class GButton;
class LayoutElement;
class Text;

// Home's button "team_offer" counts down the season, or says from which level on there is one.
class TeamOfferButton : public HomeButton, public ITeamOfferButton {
  COMPONENT(TeamOfferButton, HomeButton)

 public:
  TeamOfferButton() : HomeButton({.id = "team_offer", .side = Side::Right}) {}
  static void SpawnButton(const Ref<Node>& parent);

  void CheckAvailable() override;
  bool CheckAutoShow(bool hasAnim) override;
  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonActive() override { return IsActive(); }
  bool IsButtonInteractable() override;
  // This is -1 while the manager has no config.
  int GetLevelRequired() override { return TeamOfferManager::I()->GetLevelRequired(); }
  void OnUpdate_() override;   // the countdown

 protected:
  void OnCreate() override;

 private:
  // Relies on the manager setting UnavailableMessage before it calls SetActiveButton.
  bool IsLocked() const { return UnavailableMessage == TeamOfferUnavailableMessage::NotEnoughLevel; }

  Ref<Button> button;
  Ref<GButton> gButton;
  Ref<Text> timeLeft;
  Ref<LayoutElement> layoutElement;
  Ref<Node> lockIcon;
};
