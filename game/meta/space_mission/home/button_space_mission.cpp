/*
 * Locks, unlocks, shows and hides the race's home button. OnLock and OnUnlock both pass their data
 * to Take, which adopts the button node named there with its two texts and sets the look of either
 * state; what differs is added afterwards. The other methods work on the button adopted last and
 * skip it while there is none. At the end, the entry for a lost level hides itself when no step is
 * at stake.
 */
#include "game/meta/space_mission/home/button_space_mission.h"

#include "engine/ui/canvas_group.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/layout/layout_element.h"
#include "game/app/buttons/g_button.h"
#include "game/meta/space_mission/home/sm_home_btn_increase_fx_ctrl.h"

DESCRIBE(SpaceMissionComponentHolder, FIELDS(textTimer, textTitle))
DESCRIBE(ButtonSpaceMission, FIELDS(layoutElement, lockIcon))
DESCRIBE(LoseLevelSpaceMission, FIELDS(targetItem, layoutElement))

void ButtonSpaceMission::Take(const ValueMap& data, bool isLocked) {
  // -1 stands for a missing level. OnLock then shows the plain title, as it does for all values
  // below 1.
  _levelRequired = data.Get("levelToShow", -1).Get<int>(-1);
  // Data without an activeButton leaves the button and texts of the previous call in use.
  if (const auto button = data.Get("activeButton").Get<Ref<Node>>()) {
    gButton = button->Get<GButton>();
    // A stage's button is spawned inactive, so the search has to include hidden nodes.
    const auto parts = button->TryGetBelow<SpaceMissionComponentHolder>(Node::Hidden::Included);
    textTimer = parts->TextTimer();
    textTitle = parts->TextTitle();
  }
  SetInteractable(!isLocked);
  SetActiveLockIcon(isLocked);
  textTimer->SetAlpha(isLocked ? 0.0f : 1.0f);
  textTitle->SetActive(isLocked);
  // Clears the margins that an earlier OnLock made for the lock.
  SetTextMargin(0, 0, 0, 0);
}

void ButtonSpaceMission::OnLock(const ValueMap& data) {
  Take(data, true);
  if (_levelRequired < 1) {
    SetTextTitle("Space Mission");
  } else {
    SetTextTitle(Format("LEVEL {0}", _levelRequired));
    SetTextMargin(40, 0, 3, 0);   // beside the lock
  }
  TakeItsPlace();
}
void ButtonSpaceMission::OnUnlock(const ValueMap& data) {
  Take(data, false);
  TakeItsPlace();
}

void ButtonSpaceMission::SetInteractable(bool isActive) {
  if (gButton) gButton->SetInteractableUntilInitialized(isActive);
}
void ButtonSpaceMission::SetActiveLockIcon(bool isActive) {
  lockIcon->SetActive(isActive);
  if (isActive) lockIcon->SetAsLast();
}
void ButtonSpaceMission::SetTextTitle(const std::string& text) { textTitle->SetText(text); }
void ButtonSpaceMission::SetTextMargin(float left, float top, float right, float bottom) { textTitle->SetMargins({left, top, right, bottom}); }

void ButtonSpaceMission::ForceSetActiveButton(bool isActive) {
  // Layout and visibility change together, so a hidden button leaves no gap in its column.
  layoutElement->ignoreLayout = !isActive;
  if (gButton) gButton->SetActive(isActive);
  SetActiveLockIcon(false);
}
bool ButtonSpaceMission::IsButtonInteractable() { return gButton && gButton->Interactable(); }
void ButtonSpaceMission::SetActiveByCanvasGroup(bool isActive) {
  HomeButton::SetActiveByCanvasGroup(isActive);
  layoutElement->ignoreLayout = !isActive;
  if (gButton) gButton->SetActive(isActive);   // without a place of its own it would lie on another one
}

void LoseLevelSpaceMission::UpdateUI() {
  // The call also fills in sprite and text, so it must come before the parts are shown.
  const bool isAtStake = targetItem->SetDataLose();
  layoutElement->ignoreLayout = !isAtStake;
  for (const Ref<Node>& part : GetNode()->Children()) part->SetActive(isAtStake);   // hidden itself it would never look again
}
