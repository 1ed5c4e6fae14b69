#pragma once

#include "engine/scene/component.h"

class Button;
class Image;
class Text;
class WeeklyProgress;

// The week's place at home: how far the ladder is climbed, or why it can't be. The manager says which look it has.
class WeeklyButton : public Component {
  COMPONENT(WeeklyButton, Component)

 public:
  void OnClicked();
  void ShowAvailableUI();
  void ShowUnavailableUI(const std::string& unavailableMessage);   // locked, or completed
  void ShowOfflineUI();
  void Show() { SetShown(true); }
  void Hide() { SetShown(false); }
  void UpdateTimeLeft();
  void OnArrived();   // something flew into it
  Ref<WeeklyProgress> HomeWeeklyProgress() const { return homeWeeklyProgress; }

 protected:
  void OnEnable() override;
  void OnDisable() override;

 private:
  void SetShown(bool isShown);
  void SetLook(bool isAvailable, bool isOffline);
  void DressDisablePanel();
  void OnUpdate_();

  Ref<Button> button;
  Ref<Node> timeGroup, offlineUI, objectUIAvailable, objectUIUnavailable, doneTick;
  Ref<Text> textTimeLeft, levelUnlockText, textGrandPrize;
  Ref<Image> backGroundBoxUI, imageDisablePanel, imageGrandPrizeLabel, imageGrandPrizeIcon;
  Ref<WeeklyProgress> homeWeeklyProgress;
};
