#pragma once

#include "game/app/home_buttons/home_button.h"

class Icon;
class Text;

// The home button "seasonal_offer": a season that sells packs in a popup of its own.
class SeasonalOfferButton : public HomeButton {
  COMPONENT(SeasonalOfferButton, HomeButton)

 public:
  void SetActiveButton(bool isActive) override { ForceSetActiveButton(isActive); }
  void CheckAvailable() override;
  void UpdateUI() override;
  bool CheckAutoShow(bool hasAnim) override;   // once a day
  void OnOpenDeepLink() override;
  int GetLevelRequired() override;
  std::string GetText() override;
  void OnClicked();

 protected:
  void OnCreate() override;

 private:
  void Open();

  Ref<Icon> icon;
  Ref<Text> textTimer;
};
