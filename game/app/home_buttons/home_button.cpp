/*
 * Runs what home buttons share: a button registers itself by id when it is created, then answers
 * two recurring checks. CheckAvailable sets whether it is active and has its column put in order;
 * CheckAutoShow opens its popup when it is due. Both ask HomeButtonExtensions for permission first
 * and count the check at once. Derived classes steer the outcome through the virtual methods, and
 * the facts from the constructor supply the id, the popup and the store keys.
 */
#include "game/app/home_buttons/home_button.h"

#include "engine/device/store.h"
#include "engine/time/animator.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/text.h"
#include "game/app/buttons/g_button.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_button_extensions.h"
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/state_manager.h"
#include "game/app/toast.h"
#include "game/core/time_from_event_helper.h"
#include "game/player/game_data.h"

DESCRIBE(HomeButton, FIELDS(animator) OPERATIONS(OnClick, OnLockClicked) INTERFACE)

static int ShownLevel() { return GameData::GetCurrentLevel() + 1; }

void HomeButton::OnCreate() {
  if (!_facts.id.empty()) DelegateButtonManager::SetDelegate(_facts.id, this);
}

// ---------------------------------------------------------------- what home asks

void HomeButton::CheckAvailable() {
  if (!HomeButtonExtensions::CanCheckAvailable(this)) return;
  HomeButtonExtensions::UpdateCheckAvailableCount(this);
  // Must come before TakeItsPlace: the organizer reads IsButtonActive when it orders the column
  // and hides locked buttons.
  SetActiveButton(IsAvailable());
  TakeItsPlace();
}
void HomeButton::TakeItsPlace() {
  if (_facts.side != Side::None_) HomeButtonHierarchyOrganizer::Instance().RegisterButton(_facts.id, this, _facts.side == Side::Right);
}

bool HomeButton::CheckAutoShow(bool hasAnim) {
  if (!HomeButtonExtensions::CanCheckAutoShow(this)) return false;
  HomeButtonExtensions::UpdateCheckAutoShowCount(this);
  // The check is counted by now, so one that finds nothing due uses up an allowance as well.
  if (!IsDue()) return false;
  SetLastLevelAutoShow();
  OpenByItself(hasAnim);
  return true;
}
bool HomeButton::IsDue() {
  const bool isNewDay = !_facts.dayKey.empty() && TimeFromEventHelper::MeetConditionToExecuteNextEvent(_facts.dayKey);
  return IsButtonActive() && (isNewDay || ShouldAutoShowAfterLevelInterval());
}

void HomeButton::OpenByItself(bool) { StateManager::I()->LoadPopup(_facts.popup); }
void HomeButton::OnClick() {
  HomeVisit::ShouldCheckAutoShow = false;
  StateManager::I()->LoadPopup(_facts.popup);
}

void HomeButton::OnLockClicked() {
  if (const auto toast = Toast::Instance(); toast && GetLevelRequired() > 0) toast->ShowToast(Format("Unlock at level {0}", GetLevelRequired()));
}

void HomeButton::SetLastLevelAutoShow() {
  if (!_facts.lastLevelKey.empty()) Store::SetInt(_facts.lastLevelKey, ShownLevel());
}
int HomeButton::GetLastLevelAutoShow() { return Store::GetInt(_facts.lastLevelKey, 1); }
bool HomeButton::ShouldAutoShowAfterLevelInterval() {
  // With levelsBetween 0 the store isn't even read. With 5 and nothing stored yet, the default of
  // 1 makes it due at level 6 (6 - 1 = 5); once 6 is stored, it is due again at 11.
  return _facts.levelsBetween > 0 && ShownLevel() - GetLastLevelAutoShow() >= _facts.levelsBetween;
}

// ---------------------------------------------------------------- how it looks

void HomeButton::ForceSetActiveButton(bool isActive) { SetActive(isActive); }
// A requirement of 9 is met once GetCurrentLevel() is 8; a negative one is never met.
bool HomeButton::MeetConditionToShow() { return GetLevelRequired() >= 0 && ShownLevel() >= GetLevelRequired(); }

void HomeButton::SetActiveByCanvasGroup(bool isActive) {
  const Ref<CanvasGroup> group = GetNode()->Ensure<CanvasGroup>();
  group->SetAlpha(isActive ? 1.0f : 0.0f);
  group->SetInteractable(isActive);
  // Alpha alone would leave an unseen button that still catches touches.
  group->SetBlocksTouches(isActive);
}

void HomeButton::ShowLock(bool isLocked, const Ref<GButton>& button, const Ref<Node>& lock, const Ref<Text>& title, float room) {
  if (button) button->SetInteractableUntilInitialized(!isLocked);
  lock->SetActive(isLocked);
  if (!title) return;
  // `button` and `title` may be null, `lock` may not. Without a level above 0 to tell, a locked
  // button keeps its title and gets no margin. Unlocking resets the margin but not the text, which
  // the caller has to set.
  const bool tellsLevel = isLocked && GetLevelRequired() > 0;
  if (tellsLevel) title->SetText(Format("LEVEL {0}", GetLevelRequired()));
  title->SetMargins({tellsLevel ? room : 0, 0, 0, 0});
}

void HomeButton::PlayAnimation() {
  if (animator && !animator->GetFlag("Unlocked")) animator->SetFlag("Unlocked", true);
}
void HomeButton::StopAnimation() {
  if (animator && animator->GetFlag("Unlocked")) animator->SetFlag("Unlocked", false);
}
