#pragma once

#include "engine/scene/component.h"
#include "game/app/home_buttons/i_button.h"

class Animator;
class GButton;
class Text;

// What the home buttons of all features have in common. A derived class says who it is, and answers what home asks:
//
//   ButtonPiggyBank() : HomeButton({.id = "piggy_bank", .side = Side::Right, .popup = "PiggyBank", .dayKey = "AutoShowPiggyBank"}) {}
//   bool IsAvailable() override;   // whether it is in use
//   bool IsDue() override;         // whether its popup opens by itself now
class HomeButton : public Component, public CoreLogic::IButton {
  COMPONENT(HomeButton, Component)

 public:
  enum class Side { None_, Left, Right };   // a column of home
  struct Facts {
    std::string id;   // with DelegateButtonManager
    Side side = Side::None_;
    std::string popup;
    std::string dayKey;         // opens by itself once a day; the popup writes down when it showed
    std::string lastLevelKey;   // and again after so many levels
    int levelsBetween = 0;
  };

  void CheckAvailable() override;   // home asks; soon it hears only the first call of each visit. What changes meanwhile calls SetActiveButton.
  bool CheckAutoShow(bool hasAnim) override;
  void SetActiveButton(bool isActive) override { ForceSetActiveButton(isActive); }   // buttons that stay visible while they are locked override it
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override { return MeetConditionToShow(); }
  bool IsButtonActive() override { return IsActive(); }
  Ref<Node> GetTransform() override { return GetNode(); }
  bool MeetConditionToShow() override;   // the player's level suffices
  void SetActiveByCanvasGroup(bool isActive) override;

  void SetLastLevelAutoShow() override;
  int GetLastLevelAutoShow() override;
  bool ShouldAutoShowAfterLevelInterval() override;

  void PlayAnimation() override;
  void StopAnimation() override;
  void OnClick();
  void OnLockClicked();   // tells the level that unlocks it

 protected:
  HomeButton() = default;
  explicit HomeButton(Facts facts) : _facts(std::move(facts)) {}
  void OnCreate() override;

  virtual bool IsAvailable() { return MeetConditionToShow(); }
  virtual bool IsDue();
  virtual void OpenByItself(bool hasAnim);

  void TakeItsPlace();   // in its column
  void ShowLock(bool isLocked, const Ref<GButton>& button, const Ref<Node>& lock, const Ref<Text>& title,
                float room = 40);   // "LEVEL 9" in place of the title, with room for the lock left of it

  Ref<Animator> animator;   // moves while there is something to get

 private:
  Facts _facts;
};
