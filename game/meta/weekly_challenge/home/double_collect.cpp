/*
 * Shows the time left on the double collect booster and hides its labels once the booster has run
 * out. ShowTimer switches the labels on at the start and whenever a reward is announced;
 * OnUpdate_, registered for the home screen while this component is enabled, keeps the text
 * current and switches them off.
 */
#include "game/meta/weekly_challenge/home/double_collect.h"

#include "engine/scene/follow.h"
#include "engine/ui/graphics/text.h"
#include "game/core/update_manager.h"
#include "game/meta/weekly_challenge/minute_booster_data.h"
#include "game/meta/weekly_challenge/popups/state_open_weekly_offer.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(DoubleCollect, FIELDS(timeLeft, labels))

void DoubleCollect::OnEnable() {
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->RegisterAction(ScreenEnum::Home, {this, &DoubleCollect::OnUpdate_});
  Follow(WeeklyChallengeActionImplement::NotifyGetReward, this, &DoubleCollect::ShowTimer);
}
void DoubleCollect::OnDisable() {
  // The manager may be gone before this component when the game or scene closes, so it is checked
  // here as well as on enabling.
  if (UpdateManager::IsInstanceValid()) UpdateManager::I()->UnRegisterAction(ScreenEnum::Home, {this, &DoubleCollect::OnUpdate_});
}

void DoubleCollect::ShowTimer() {
  // With no booster running the labels are left as they are; hiding them is up to OnUpdate_.
  if (!MinuteBoosterData::IsBoosterMinute(BoosterName::RewardTypeDoubleCollect)) return;
  timeLeft->SetText(MinuteBoosterData::GetBoosterMinuteTime(BoosterName::RewardTypeDoubleCollect));
  SetActiveLabel(true);
}
void DoubleCollect::SetActiveLabel(bool isActive) {
  // Labels already in the wanted state are skipped, as are empty entries.
  for (const Ref<Node>& label : labels)
    if (label && label->ActiveSelf() != isActive) label->SetActive(isActive);
}

// While the bought offer shows, its minutes stand still: they are given back.
void DoubleCollect::OnUpdate_() {
  const auto challenge = WeeklyChallengeManager::I();
  // While the popup is open, or not there yet, the last text stays and nothing is hidden.
  if (!challenge || !challenge->popupOpenWeeklyOffer || challenge->popupOpenWeeklyOffer->IsOpen()) return;
  if (!MinuteBoosterData::IsBoosterMinute(BoosterName::RewardTypeDoubleCollect)) return HideTimer();
  timeLeft->SetText(MinuteBoosterData::GetBoosterMinuteTime(BoosterName::RewardTypeDoubleCollect));
}
