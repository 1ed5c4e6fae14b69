/*
 * Plays the player's progress at home as a chain of steps. StartAnimation sends the collected
 * objects off, RoutingHomeRewardAnimatorAnim then lets the bar fill, and RoutingWeeklyProgressAnim
 * either shows the claim or ends the chain. OnClaimReward pays, and leads back to the bar for the
 * next checkpoint or finishes. While _animating is set, the end of a season waits; both ends of
 * the chain clear it and then look for a pending end.
 */
#include "engine/device/store.h"
#include "game/app/state_manager.h"
#include "game/meta/weekly_challenge/booster_data_handler.h"
#include "game/meta/weekly_challenge/home/home_reward_animator.h"
#include "game/meta/weekly_challenge/home/weekly_button.h"
#include "game/meta/weekly_challenge/home/weekly_progress.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/offers/shop/state_shop.h"

using Host = WeeklyChallengeActionImplement;

// What was found flies into the button, its bar fills, and each full checkpoint shows its reward until it is claimed. Who plays a
// step tells when it ends; here stands what comes next.

static void PreventTouch(bool prevents) { (*Host::OnTogglePreventTouch)(prevents); }

// A reward that nobody claimed, because the app ended or the player was faster, waits for the next visit.
bool WeeklyChallengeManager::CheckIfAnimationPending() const {
  if (!_isValid || !homeRewardAnimator) return false;
  const auto next = FirstUnclaimed();
  // New objects count once _enterHomeCount is above 1; a full, unclaimed checkpoint counts at any
  // time.
  return (homeRewardAnimator->ObjectCollectIncreased() && _enterHomeCount > 1) || (next && next->ReadyToBeClaimed);
}

void WeeklyChallengeManager::StartAnimation() {
  if (!_inHomeScreen || !CheckIfAnimationPending()) {   // the player has started a level meanwhile: the caller's shields must not stay
    OnTogglePreventTouch(false);
    return PreventTouch(false);
  }
  if (StateManager::I()->AnyShowingPopup()) {   // the player has opened something meanwhile: that comes first
    OnTogglePreventTouch(false);
    PreventTouch(false);
    // Set during the wait as well, so that an ending season is not handled in between.
    // C_WaitToStartAnimation clears it, and StartAnimation then checks everything again.
    _animating = true;
    return void(StartRoutine(C_WaitToStartAnimation()));
  }
  SetupWeeklyProgressAnimationData();
  SetupHomeRewardAnimatorData();
  PreventTouch(true);
  _animating = true;   // first: a step may end within its call
  // Without new objects only a full checkpoint is left to show, so the bar is told that its step
  // is done and nothing flies.
  if (homeRewardAnimator->ObjectCollectIncreased())
    homeRewardAnimator->PlayAnimation(HomeRewardAnimator::StepShowObjectCollected);
  else
    weeklyButton->HomeWeeklyProgress()->OnDoneAnimation(WeeklyProgress::StepAnimProgressBar);
}
Routine WeeklyChallengeManager::C_WaitToStartAnimation() {
  co_await Until([this] { return !_inHomeScreen || !StateManager::I()->AnyShowingPopup(); });
  _animating = false;
  StartAnimation();
}
void WeeklyChallengeManager::OnTogglePreventTouch(bool prevents) {
  if (homeRewardAnimator) homeRewardAnimator->OnTogglePreventTouch(prevents);
}

// Runs when the animator has ended a step, and starts the one that follows. Touches are allowed
// again at the claim, because the next move is the player's.
void WeeklyChallengeManager::RoutingHomeRewardAnimatorAnim(int step) {
  const Ref<WeeklyProgress> bar = weeklyButton->HomeWeeklyProgress();
  if (step == HomeRewardAnimator::StepShowObjectCollected || step == HomeRewardAnimator::StepShowNewReward) weeklyButton->OnArrived();
  if (step == HomeRewardAnimator::StepShowObjectCollected) {
    bar->PlayAnimation(WeeklyProgress::StepAnimProgressBar);
  } else if (step == HomeRewardAnimator::StepShowClaim) {
    PreventTouch(false);
  } else if (step == HomeRewardAnimator::StepShowNewReward) {
    // The former checkpoint is already marked as claimed, so these calls show the next one: first
    // the bars at 0, then the real progress as the goal of the animation. The bar plays only once
    // it has been emptied.
    SetEmptyWeeklyProgress();
    SetupWeeklyProgressAnimationData();
    SetupHomeRewardAnimatorData();
    bar->SetEmptyProgress([bar] { bar->PlayAnimation(WeeklyProgress::StepAnimProgressBar); });
  }
}

// True means that a checkpoint has become full. The last one also sets congratulate: of 10
// checkpoints it has Index 9.
void WeeklyChallengeManager::RoutingWeeklyProgressAnim(bool isTransition) {
  if (isTransition) {
    const auto next = FirstUnclaimed();
    if (next && next->Index + 1 == checkPointManager->GetTotalCheckPointCount()) congratulate->Value = true;
    return homeRewardAnimator->PlayAnimation(HomeRewardAnimator::StepShowClaim);
  }
  PreventTouch(false);
  _animating = false;
  // After a handled end the challenge was reset, so the bars are not drawn from it.
  if (CheckAndHandleEndEvent()) return;
  InitWeeklyProgress();
  GenerateCheckPointUI();
}

// With nothing left to claim it returns at once, so a repeated event after the last checkpoint
// pays nothing.
void WeeklyChallengeManager::OnClaimReward(WeeklyReward reward) {
  const auto claimed = FirstUnclaimed();
  if (!claimed) return;
  Store::Together([&] {   // the reward, and the mark that it was given
    // The mark has to precede SaveProgress, which copies the ladder's state into the stored
    // progress.
    claimed->OnClaimedReward();
    BoosterDataHandler::I()->ClaimReward(reward);
    SaveProgress();
  });
  Host::NotifyGetReward->Raise();
  StateShop::OnUpdateCoin->Raise();
  // _animating stays set, since the next checkpoint's bar follows directly.
  if (FirstUnclaimed()) {
    PreventTouch(true);
    return homeRewardAnimator->PlayAnimation(HomeRewardAnimator::StepShowNewReward);
  }
  SetAnnounced(false);
  homeRewardAnimator->OnClaimAtEventEnd();
  _animating = false;
  if (!CheckAndHandleEndEvent()) UpdateHomeUI();
}

// ---------------------------------------------------------------- what the bars and the animator show

void WeeklyChallengeManager::GenerateCheckPointUI() {
  if (!_isValid) return;
  const CheckPointLook look = {GetPopupWeeklyChallengeNormalButton(),
                               GetPopupWeeklyChallengeCurrentButton(),
                               GetPopupWeeklyChallengeCheckPointDecoration(),
                               {{"checkpoint_num_normal", GetPopupWeeklyChallengeNormalCheckPointNumber()},
                                {"checkpoint_num_complete", GetPopupWeeklyChallengeCompleteCheckPointNumber()},
                                {"checkpoint_num_colour", GetPopupWeeklyChallengeSubBackgroundColor()},
                                {"checkpoint_num_style", GetPopupWeeklyChallengeMaterialTitle()},
                                {"spriteCheckPointLadder", GetPopupWeeklyChallengeSpriteCheckPointLadder()},
                                {"imageTypeCheckPointLadder", GetPopupWeeklyChallengeImageTypeCheckPointLadder()}}};
  checkPointManager->GenerateUI(look);
}

void WeeklyChallengeManager::InitWeeklyProgress() {
  const auto next = FirstUnclaimed();
  if (!next) return Log::Warning("check point to init weekly progress is null");
  for (const auto& bar : weeklyProgresses) bar->InitData(next->Progress, next->Reward, GetObjectIcon());
}
// Needs an unclaimed checkpoint. OnClaimReward makes sure of it before it plays StepShowNewReward,
// which leads here.
void WeeklyChallengeManager::SetEmptyWeeklyProgress() {
  const auto next = FirstUnclaimed();
  for (const auto& bar : weeklyProgresses) bar->InitData({0, next->TargetValue()}, next->Reward, GetObjectIcon());
}
void WeeklyChallengeManager::SetupWeeklyProgressAnimationData() {
  const auto next = FirstUnclaimed();
  if (!_isValid || !next) return;
  for (const auto& bar : weeklyProgresses) bar->SetupAnimationData(next->Progress);
}
void WeeklyChallengeManager::SetupHomeRewardAnimatorData() {
  const auto next = FirstUnclaimed();
  if (!_isValid || !next) return;
  // The last checkpoint has no successor, so the animator gets no following reward.
  const auto after = checkPointManager->GetCheckPointByIndex(next->Index + 1);
  homeRewardAnimator->SetupAnimationData(GetObjectIcon(), next->Reward, after ? std::optional(after->Reward) : std::nullopt);
}
void WeeklyChallengeManager::UpdateProgress() {
  const auto next = FirstUnclaimed();
  if (!_isValid || !next) return;
  for (const auto& bar : weeklyProgresses) bar->UpdateUI(next->Reward);
}
void WeeklyChallengeManager::UpdateIcon() {
  for (const auto& bar : weeklyProgresses) bar->UpdateIcon(GetObjectIcon());
}
void WeeklyChallengeManager::SetActiveDoubleCollect(bool isActive) {
  for (const auto& bar : weeklyProgresses) isActive ? bar->ShowDoubleCollect() : bar->HideDoubleCollect();
}

void WeeklyChallengeManager::CheatIncreaseObject() {
  if (!_isValid || _animating || (*Host::GetCurrentLevel)() + 1 < startLevel) return;
  // Raises the count so that CheckIfAnimationPending accepts the ten new objects even on the first
  // visit: from 1 it goes to 2.
  _enterHomeCount++;
  IncreaseProgress(10);
  StartAnimation();
}
