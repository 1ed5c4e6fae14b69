#pragma once

#include "game/app/home_buttons/home_button.h"

class Icon;
class Text;

// The home button "seasonal_offer": a season that sells packs in a popup of its own.
class SeasonalOfferButton : public HomeButton {
  COMPONENT(SeasonalOfferButton, HomeButton)

 public:
  SeasonalOfferButton();

  void SetActiveButton(bool isActive) override;
  void UpdateUI() override;
  void OnOpenDeepLink() override;
  int GetLevelRequired() override;
  std::string GetText() override;
  void OnClicked();

 protected:
  void OnCreate() override;
  bool IsAvailable() override;
  bool IsDue() override;
  void OpenByItself(bool hasAnim) override;

 private:
  void Open();

  Ref<Icon> icon;
  Ref<Text> textTimer;
};
