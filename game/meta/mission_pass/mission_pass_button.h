#pragma once

#include "game/app/home_buttons/home_button.h"
#include "game/app/notices/notification_dot_anim.h"
#include "game/levels/difficulty/won_item_animation.h"
#include "game/meta/mission_pass/pass_screen.h"

class Animator;
class Button;
class GButton;
class Image;
class Text;

namespace MetaLayer::MissionPass {

class MissionPassButton;

// Won levels fly into the button of the pass.
class MissionPassItemAnimation : public WonItemAnimation {
  COMPONENT(MissionPassItemAnimation, WonItemAnimation)

 public:
  MissionPassItemAnimation();
  void SetButton(Ref<MissionPassButton> button) { _missionPassButton = button; }
  bool WillPlayAnimationIncreaseValue() override;
  int GetMultiplyValue() override;
  void PlaySoundAppear() override {}
  void PlayTestFunction() override;

 protected:
  Ref<Node> Target() const override { return _missionPassButton ? GetNode() : nullptr; }
  void Landed(int index) override;

 private:
  Ref<MissionPassButton> _missionPassButton;
};

// The home button "mission_pass": how long the season runs, or from which level on the pass opens.
class MissionPassButton : public HomeButton, public PassScreen, public IButton {
  COMPONENT(MissionPassButton, HomeButton)

 public:
  inline static Static<bool> CanShowRedDot{true};

  MissionPassButton() : HomeButton({.id = "mission_pass", .side = Side::Left}) {}

  void OnClicked();
  void CheckAvailable() override;
  bool CheckAutoShow(bool hasAnim) override;
  void UpdateUI() override;
  void SetActiveButton(bool isActive) override;
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonActive() override { return HomeButton::IsButtonActive(); }
  bool IsButtonInteractable() override;
  int GetLevelRequired() override;

  void PlayAnimation() override;
  void StopAnimation() override;
  void PlayItemAnimation() override;
  void SetValue(int value) override { missionPassItemAnimation->SetValue(value); }
  void IncreaseValue(int value) override { missionPassItemAnimation->IncreaseValue(value); }
  void ResetValue() override { missionPassItemAnimation->ResetValue(); }
  int GetValue() override { return missionPassItemAnimation->GetValue(); }
  int GetMultiplyValue() const;   // what the last win counted for

 protected:
  void OnCreate() override;

 private:
  void Tick();   // twice a second: counts down, or follows to the next season
  void UpdateTimeLeft();
  void UpdateRedDotForMissionPass();

  Ref<GButton> gButton;
  Ref<Text> _textTimeLeft;
  Ref<Node> lockIcon, _light, _particle;
  Ref<Animator> animator;
  Ref<NotificationDotAnim> _rtRedDotButtonMissionPass;
  Ref<MissionPassItemAnimation> missionPassItemAnimation;
  bool isNotEnoughLevel = false;
};

// The button below the ladder: it sells the pass, or says that it is bought.
class MissionPassButtonActive : public Component, public PassScreen, public IButton {
  COMPONENT(MissionPassButtonActive, Component)

 public:
  void Constructor(Ref<IPopupMain> popup) { _popupMainDelegate = popup; }
  void UpdateUI() override;
  void SetActiveButton(bool) override {}
  bool IsButtonActive() override { return false; }
  void OnButtonActiveClicked();

 private:
  Ref<::Button> buttonActivate;
  Ref<Node> forSale, bought;   // what shows in either case
  Ref<IPopupMain> _popupMainDelegate;
};

}   // namespace MetaLayer::MissionPass
