/*
 * Runs the home button of the pass, the won levels that fly into it and the purchase button below
 * the ladder. CheckAvailable brings the event and the manager up to date before the button takes
 * its place. SetActiveButton sets the look and registers Tick, which renews the text or returns to
 * CheckAvailable once the saved season is over. The lock, the text and the red dot share
 * isNotEnoughLevel, which is refreshed in SetActiveButton.
 */
#include "game/meta/mission_pass/mission_pass_button.h"

#include "engine/time/animator.h"
#include "engine/time/tween.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/text.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/state_manager.h"
#include "game/core/update_manager.h"
#include "game/events/schedule/event_season.h"
#include "game/levels/difficulty/level_difficulty_reward_utils.h"
#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/meta/owed_rewards.h"
#include "game/player/game_data.h"

namespace MetaLayer::MissionPass {

DESCRIBE(MissionPassItemAnimation)
DESCRIBE(MissionPassButton, FIELDS(gButton, _textTimeLeft, lockIcon, _light, _particle, animator, _rtRedDotButtonMissionPass,
                                   missionPassItemAnimation) OPERATIONS(OnClicked))
DESCRIBE(MissionPassButtonActive, FIELDS(buttonActivate, forSale, bought) OPERATIONS(OnButtonActiveClicked))

using Host = MissionPassActionsRequired;

// ---------------------------------------------------------------- what flies in

MissionPassItemAnimation::MissionPassItemAnimation() {
  startDelay = 0.5f;
  badgeSide = 1;
}
int MissionPassItemAnimation::GetMultiplyValue() { return _missionPassButton ? _missionPassButton->GetMultiplyValue() : 1; }
// A multiplier of 1 brings no such animation, and 1 is also the answer while no button is set.
bool MissionPassItemAnimation::WillPlayAnimationIncreaseValue() { return GetMultiplyValue() > 1; }
void MissionPassItemAnimation::Landed(int) {
  SpawnParticle(_missionPassButton->GetNode()->Position());
  tween::PunchScale(_missionPassButton->Find("Button"), {0.2f, -0.14f, 0}, 0.6f, 5, 0.6f);   // it jumps
}
void MissionPassItemAnimation::PlayTestFunction() {
  SetValue(GameRandom().Range(1, 5));
  PlayItemAnimation();
}

// ---------------------------------------------------------------- at home

void MissionPassButton::OnCreate() {
  // Until this call the animation has no target and multiplies by 1.
  missionPassItemAnimation->SetButton(this);
  HomeButton::OnCreate();
}

void MissionPassButton::OnClicked() {
  HomeVisit::ShouldCheckAutoShow = false;
  Host::Need(Host::OnClickOnButtonMissionPass, "You must set action OnClickOnButtonQuinPass before click on this button");
}

void MissionPassButton::CheckAvailable() {
  if (const auto pass = Manager()) {
    // The event is updated first, so that the manager's own check below works with the updated
    // one.
    MissionPassEventConfigList::Make(pass->ConfigData().MissionPassName)->UpdateCurrentEvent(pass->ConfigData());
    pass->CheckAvailable();
    // The exchange clears the request as it reads it, so it opens the pass once. Without a manager
    // it is left standing for a later call.
    if (std::exchange(HomeVisit::WillOpenMissionPass.Get(), false)) pass->WillOpenMissionPass = true;
  }
  TakeItsPlace();
}

bool MissionPassButton::CheckAutoShow(bool) {
  if (!HomeButtonExtensions::CanCheckAutoShow(this)) return false;
  // Counted before it is known whether anything will open, so a check that shows nothing counts
  // too.
  HomeButtonExtensions::UpdateCheckAutoShowCount(this);
  // Owed gifts go first and do not need a manager, which the normal check below does.
  if (OwedRewards::Any()) {   // a season's last gifts that were shown, but not taken
    Host::Need(Host::OnShowPopupMissionPass, "You must set action OnShowPopupQuinPass if you want to show popup Quin Pass");
    return true;
  }
  return Manager() && Manager()->CheckToShowMissionPass(GetHomeCount() == 0);
}

// Between two seasons the button only hands out what is still owed, at any level.
int MissionPassButton::GetLevelRequired() {
  if (!Manager()) return -1;
  // Gives -1 without a manager and 0 while gifts are owed and the manager is not initialized;
  // otherwise the manager decides.
  return !Manager()->Initialized() && OwedRewards::Any() ? 0 : Manager()->GetLevelRequired();
}

int MissionPassButton::GetMultiplyValue() const { return LevelDifficultyRewardUtils::WinMultiplier(GameData::GetCurrentLevel()); }

void MissionPassButton::PlayItemAnimation() {
  if (!HomeVisit::ShouldPlayAnimationIncreaseProgress || GetValue() <= 0) return;
  missionPassItemAnimation->PlayItemAnimation();
  // The value goes back to 0 once the flight has been started, so the same levels do not fly in
  // again on the next visit.
  DelegateButtonManager::SetValue("mission_pass", 0);
}

// ---------------------------------------------------------------- how it looks

void MissionPassButton::SetActiveButton(bool isActive) {
  Log::Info("MissionPass button set active: " + ToText(isActive));
  // Must come before ForceSetActiveButton, which uses the flag for the lock icon. While the
  // manager is not initialized the old value stays.
  if (Manager() && Manager()->Initialized()) isNotEnoughLevel = Manager()->IsNotEnoughLevel();
  ForceSetActiveButton(isActive);
  _light->SetActive(isActive);
  _particle->SetActive(isActive);
  const Action<> tick(this, &MissionPassButton::Tick);
  if (!isActive) {
    _rtRedDotButtonMissionPass->SetActive(false);
    StopAnimation();
    // An inactive button leaves here with its Tick taken off, so it no longer counts down.
    return UpdateManager::I()->UnRegisterAction(ScreenEnum::Home, tick);
  }
  gButton->SetInteractableUntilInitialized(!isNotEnoughLevel);
  _textTimeLeft->SetMargins({isNotEnoughLevel ? 40.0f : 0, 0, 0, 0});   // the lock stands there
  PlayAnimation();
  // Called once directly, so the text is right before the first Tick comes.
  UpdateTimeLeft();
  UpdateManager::I()->RegisterAction(ScreenEnum::Home, tick);
}

void MissionPassButton::PlayAnimation() {
  if (animator) animator->SetFlag("Unlocked", true);
}
void MissionPassButton::StopAnimation() {
  // The default clip is played just when the flag was set, so repeated stops do not restart it.
  if (!animator || !animator->GetFlag("Unlocked")) return;
  animator->SetFlag("Unlocked", false);
  animator->Play("ButtonMissionPassAnimationDefault");
}

void MissionPassButton::ForceSetActiveButton(bool isActive) {
  HomeButton::ForceSetActiveButton(isActive);
  lockIcon->SetActive(isActive && isNotEnoughLevel);
}
bool MissionPassButton::IsButtonInteractable() { return gButton && gButton->Interactable(); }

void MissionPassButton::UpdateUI() {
  UpdateRedDotForMissionPass();
  PlayAnimation();
}

void MissionPassButton::Tick() {
  if (!Manager() || !Manager()->Initialized() || !IsButtonActive()) return;
  // While a popup shows, the change of season waits and only the text is renewed; a later Tick
  // makes up for it.
  if (!Manager()->IsInSavedSeason() && !StateManager::I()->AnyShowingPopup()) return CheckAvailable();   // the app slept, or it is midnight
  UpdateTimeLeft();
}

void MissionPassButton::UpdateTimeLeft() {
  if (isNotEnoughLevel) {
    const int needed = GetLevelRequired();
    // A required level of 0 or -1 names no level to reach, so the plain title stands there
    // instead.
    return _textTimeLeft->SetText(needed < 1 ? "MISSION PASS" : Format("LEVEL {0}", needed));
  }
  const auto event = Manager() ? Manager()->GetEventConfig() : nullptr;
  const auto progress = UserProgress();
  // The season in the player's progress goes before that of the event, and -1 means none. With 4
  // saved and the event at 5, the text still counts for season 4.
  const int season = progress && progress->currentSeason != -1 ? progress->currentSeason : event ? event->GetSeason() : -1;
  _textTimeLeft->SetText(KVTGameEvent::SeasonTimeText(TimeLeft(event, season)));
}

void MissionPassButton::UpdateRedDotForMissionPass() {
  // The claimable gifts are looked up only when all these conditions hold, and a locked button
  // shows no dot even if there are some.
  const bool canShow = *CanShowRedDot && Manager() && Manager()->Initialized() && IsButtonActive() && !isNotEnoughLevel;
  _rtRedDotButtonMissionPass->SetActive(canShow && Manager()->AnyClaimableGift(3));
}

// ---------------------------------------------------------------- below the ladder

void MissionPassButtonActive::UpdateUI() {
  const bool isBought = IsActivePass();
  forSale->SetActive(!isBought);
  bought->SetActive(isBought);
  // It can be pressed only while the pass is not bought and the event runs; once bought it stays
  // visible but dead.
  buttonActivate->SetInteractable(!isBought && Manager() && Manager()->IsInEvent());
}
void MissionPassButtonActive::OnButtonActiveClicked() { _popupMainDelegate->OpenShop(); }

}   // namespace MetaLayer::MissionPass
