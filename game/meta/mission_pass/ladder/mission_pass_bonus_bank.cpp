/*
 * Draws the bonus bank at the end of the ladder and pays it out. UpdateUI picks one of two panels:
 * the claim panel with its bar, or a text about the benefit. The level and the price of a claim
 * are read anew from the user's progress and the config at each step, so nothing here caches them.
 * A claim hands over the reward, resets the level and then redraws the bar.
 */
#include "game/meta/mission_pass/ladder/mission_pass_bonus_bank.h"

#include "engine/device/store.h"
#include "engine/ui/graphics/image.h"
#include "engine/ui/graphics/text.h"
#include "game/app/buttons/g_button.h"
#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/meta/mission_pass/ladder/small_effects.h"
#include "game/meta/mission_pass/mission_pass_utilities.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassBonusBank, FIELDS(_panelBenefit, _textBenefit, _panelClaim, _textMission, _textProgress, _imageProgress, _buttonClaim, _imageLock,
                                      _blinkEffects, transformReward) OPERATIONS(OnClaimClicked) INTERFACE)

void MissionPassBonusBank::UpdateUI(bool isCompleteAllCheckPoints) {
  // The claim panel needs both the pass and a finished ladder. Holders still climbing see the
  // benefit text, others the call to activate the pass, and the lock depends on the pass alone.
  const bool isRunning = IsActivePass() && isCompleteAllCheckPoints;
  _panelClaim->SetActive(isRunning);
  _panelBenefit->SetActive(!isRunning);
  _imageLock->SetActive(!IsActivePass());
  if (isRunning) {
    UpdateProgress();
    _textMission->SetText(GetTextMission());
  } else {
    _textBenefit->SetText(IsActivePass() ? GetTextBenefit() : GetTextActiveToGetBonusBank());
  }
}

// X2 becomes the quantity of the first bank reward, or 0 when there are none, and X3 the levels
// one claim costs. GetTextBenefit fills X1 itself before it calls this.
std::string MissionPassBonusBank::FillMarkers(std::string text) const {
  const List<RewardData> rewards = ConfigData().GetBonusBankRewards();
  text = ReplaceAll(std::move(text), "X2", ToText(rewards.Empty() ? 0 : rewards.First().Quantity));
  return ReplaceAll(std::move(text), "X3", ToText(ConfigData().BonusBankValueNeededPerClaim));
}
std::string MissionPassBonusBank::GetTextBenefit() const {
  const auto ladder = Manager()->MissionPassCheckPointManager();
  const auto checkPoints = ladder ? ladder->GetCheckPoints() : nullptr;
  if (!checkPoints) return "_TextBenefit";
  return FillMarkers(ReplaceAll(ConfigData().GetTextBonusBankBenefit(), "X1", ToText(checkPoints.Count() - 1)));   // the first is no stage
}

void MissionPassBonusBank::UpdateProgress() {
  const auto progress = UserProgress();
  if (!progress) return;
  // The level is capped for display: 7 levels at a price of 5 read "5/5" with a full bar, not
  // "7/5".
  const int needed = ConfigData().BonusBankValueNeededPerClaim, level = std::min(progress->bonusBankLevel, needed);
  _textProgress->SetText(Format("{0}/{1}", level, needed));
  _imageProgress->SetFillAmount(static_cast<float>(level) / static_cast<float>(needed));
  _buttonClaim->Button()->SetInteractable(level >= needed);
}

bool MissionPassBonusBank::ClaimBonusBankReady() const {
  return UserProgress() && UserProgress()->bonusBankLevel >= ConfigData().BonusBankValueNeededPerClaim;
}

void MissionPassBonusBank::OnClaimClicked() {
  if (!MissionPassUtilities::HasInternetConnection()) {
    Log::Warning("No Internet");
    return MissionPassActionsRequired::TellNoInternet();
  }
  if (!ClaimBonusBankReady()) return;   // tapped twice
  // Reward and reset belong together: without the reset ClaimBonusBankReady would stay true and
  // the same levels could pay again.
  Store::Together([&] {
    MissionPassActionsRequired::Tell(MissionPassActionsRequired::OnGetReward, nullptr, ConfigData().GetBonusBankRewards(),
                                     transformReward->Position());
    UserProgress()->ResetBonusBankLevel();
  });
  UpdateProgress();
}

void MissionPassBonusBank::PlayAnimation() {
  for (const auto& light : _blinkEffects) light->PlayAnimation();
}
void MissionPassBonusBank::StopAnimation() {
  for (const auto& light : _blinkEffects) light->StopAnimation();
}

}   // namespace MetaLayer::MissionPass
