#pragma once

#include "game/app/home_buttons/home_button.h"
#include "game/flow/lose_items/base_lose_item.h"
#include "game/meta/space_mission/space_mission_manager.h"

class CanvasGroup;
class GButton;
class LayoutElement;
class SM_IncreaseBtnComp;
class Text;

// On each stage's button: what the game's own button changes there.
class SpaceMissionComponentHolder : public Component {
  COMPONENT(SpaceMissionComponentHolder, Component)

 public:
  const Ref<CanvasGroup>& TextTimer() const { return textTimer; }
  const Ref<Text>& TextTitle() const { return textTitle; }

 private:
  Ref<CanvasGroup> textTimer;
  Ref<Text> textTitle;
};

// The home button "space_mission" holds the buttons of the stages, of which one shows.
class ButtonSpaceMission : public HomeButton, public IButtonSpaceMission {
  COMPONENT(ButtonSpaceMission, HomeButton)

 public:
  ButtonSpaceMission() : HomeButton({.id = "space_mission", .side = Side::Left}) {}

  void CheckAvailable() override {}   // the race says when it locks and unlocks
  void OnLock(const ValueMap& data) override;
  void OnUnlock(const ValueMap& data) override;
  void ForceSetActiveButton(bool isActive) override;
  bool IsButtonInteractable() override;
  int GetLevelRequired() override { return _levelRequired; }
  void SetActiveByCanvasGroup(bool isActive) override;
  void SetInteractable(bool isActive);
  void SetActiveLockIcon(bool isActive);
  void SetTextTitle(const std::string& text);
  virtual void SetTextMargin(float left, float top, float right, float bottom);

 private:
  void Take(const ValueMap& data, bool isLocked);

  Ref<LayoutElement> layoutElement;
  Ref<Node> lockIcon;
  Ref<GButton> gButton;
  Ref<CanvasGroup> textTimer;
  Ref<Text> textTitle;
  int _levelRequired = -1;
};

// What a lost level costs in the race.
class LoseLevelSpaceMission : public BaseLoseItem<SM_IncreaseBtnComp> {
  COMPONENT(LoseLevelSpaceMission, Component)

 public:
  void UpdateUI() override;

 private:
  Ref<LayoutElement> layoutElement;
};
