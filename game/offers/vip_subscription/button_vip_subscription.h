#pragma once

#include "game/app/home_buttons/home_button.h"

class Button;
class GButton;
class Text;

namespace Features::VipSubscription {

// The home button "vip_subscription". Who subscribed keeps it below the level that it needs.
class ButtonVipSubscription : public HomeButton {
  COMPONENT(ButtonVipSubscription, HomeButton)

 public:
  inline static Static<bool> IsEnable{true};   // whether the subscription is offered at all

  ButtonVipSubscription();

  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override;
  void UpdateUI() override;
  void CheckAvailable() override;
  std::string GetText() override { return "SUBSCRIPTION"; }
  int GetLevelRequired() override;

  static void OnReceiveTeamOffer(const std::string& offerName, bool success);   // a teammate became a VIP

 protected:
  void OnCreate() override;
  void OnStart() override;
  bool IsAvailable() override;
  bool IsDue() override;

 private:
  static bool IsSubscriptionRunning();

  Ref<Button> _button;
  Ref<GButton> gButton;
  Ref<Text> textTitle;
  Ref<Node> lockIcon;
  bool _isNotEnoughLevel = false;
};

}   // namespace Features::VipSubscription

using Features::VipSubscription::ButtonVipSubscription;
