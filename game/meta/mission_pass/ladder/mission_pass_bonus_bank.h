#pragma once

#include "game/meta/mission_pass/pass_screen.h"

class Button;
class GButton;
class Image;
class Text;

namespace MetaLayer::MissionPass {

class BlinkEffect;

// What stands after the last stage: levels that holders of the pass win beyond it fill a bank, which pays again and again.
class MissionPassBonusBank : public Component, public PassScreen, public IBonusBank {
  COMPONENT(MissionPassBonusBank, Component)

 public:
  void UpdateUI(bool isCompleteAllCheckPoints) override;
  bool ClaimBonusBankReady() const override;
  void OnClaimClicked() override;
  Ref<Node> GetTransform() const override { return GetNode(); }
  void SetAsLastSibling() override { GetNode()->SetAsLast(); }
  void PlayAnimation() override;
  void StopAnimation() override;

 private:
  std::string GetTextMission() const { return FillMarkers(ConfigData().TextBonusBankMission); }
  std::string GetTextBenefit() const;
  std::string GetTextActiveToGetBonusBank() const { return ConfigData().GetTextActiveToUnlockBonusBank(); }
  std::string FillMarkers(std::string text) const;
  void UpdateProgress();

  Ref<Node> _panelBenefit, _panelClaim, _imageLock, transformReward;
  Ref<Text> _textBenefit, _textMission, _textProgress;
  Ref<Image> _imageProgress;
  Ref<GButton> _buttonClaim;
  std::vector<Ref<BlinkEffect>> _blinkEffects;
};

}   // namespace MetaLayer::MissionPass
