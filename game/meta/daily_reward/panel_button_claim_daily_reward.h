/*
 * Declares the panel of claim buttons that the calendar reaches only through IPanelButtonClaim.
 */
#pragma once

#include "game/meta/daily_reward/daily_reward_manager.h"

class GButton;
class Text;

namespace DailyReward {

class PanelButtonClaimDailyReward : public Component, public IPanelButtonClaim {
  COMPONENT(PanelButtonClaimDailyReward, Component)

 public:
  void UpdateUI(bool hasReward, bool canClaim) override;
  void SetAction(const std::array<Action<>, 4>& actions) override;
  void UpdateTextTimer(float timeRemaining) override;
  Ref<GButton> ButtonClaimBonus();

 protected:
  void OnCreate() override;

 private:
  // SetAction pairs these with its actions by index, so a change of order here needs the same
  // change in DailyRewardManager::InitComponent.
  std::array<Ref<Button>, 4> Buttons() const { return {buttonClaim, buttonClaimBonus, buttonClaimWithTextOnly, buttonClaimVip}; }
  void SetInteractable(bool on) const;
  void ShrinkAway() const;
  void ShowOnly(std::initializer_list<Ref<Button>> shown) const;

  Ref<Button> buttonClaim, buttonClaimBonus, buttonClaimVip, buttonClaimWithTextOnly;
  Ref<Text> textNextReward;
  // Filled by the first call of ButtonClaimBonus, so use that instead of the field.
  Ref<GButton> gButtonBonus;
};

}   // namespace DailyReward
