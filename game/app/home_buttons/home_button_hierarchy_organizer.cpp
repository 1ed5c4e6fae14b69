/*
 * Orders each column of home buttons and limits how many locked ones are visible. Each
 * registration sorts its own column again and then applies the limit across both, so registering a
 * known button again serves as a refresh.
 */
#include "game/app/home_buttons/home_button_hierarchy_organizer.h"

#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/core/helpers/extension_methods.h"
#include "game/player/game_data.h"

HomeButtonHierarchyOrganizer& HomeButtonHierarchyOrganizer::Instance() {
  static Static<HomeButtonHierarchyOrganizer> instance;
  return instance;
}

void HomeButtonHierarchyOrganizer::RegisterButton(const std::string& id, Ref<CoreLogic::IButton> button, bool isRightSide) {
  Buttons& side = isRightSide ? rightSideButtons : leftSideButtons;
  // A button that lost its id to another one is not added, nor is one already in the column.
  if (button && DelegateButtonManager::GetDelegate(id) == button && std::find(side.begin(), side.end(), button) == side.end()) side.push_back(button);
  ReorganizeButtons(isRightSide);
  HideHighLevelButton();
}

HomeButtonHierarchyOrganizer::Buttons HomeButtonHierarchyOrganizer::ByLevel(Buttons buttons) {
  // Works on a copy, so the columns keep their order of arrival. Empty references go first because
  // the comparison dereferences both sides.
  std::erase_if(buttons, [](const auto& button) { return !button; });
  std::stable_sort(buttons.begin(), buttons.end(), [](const auto& a, const auto& b) { return a->GetLevelRequired() < b->GetLevelRequired(); });
  return buttons;
}

void HomeButtonHierarchyOrganizer::ReorganizeButtons(bool isRightSide) {
  // Going up by level, each locked button moves to the very end: with 9 and 12 locked, 9 goes
  // last, then 12 behind it. Unlocked ones aren't moved.
  for (const auto& button : ByLevel(isRightSide ? rightSideButtons : leftSideButtons))
    if (button->IsButtonActive() && !button->IsButtonInteractable()) button->GetTransform()->SetAsLast();
}

void HomeButtonHierarchyOrganizer::HideHighLevelButton() {
  Buttons all = rightSideButtons;
  all.insert(all.end(), leftSideButtons.begin(), leftSideButtons.end());
  // One budget for both columns. At level 5, with active locked buttons for 8, 10 and 12, the
  // first two are shown and 12 is hidden. Inactive buttons use up nothing.
  int budget = MaxLockButtonCanShow;
  const int level = GameData::GetCurrentLevel() + 1;
  for (const auto& button : ByLevel(std::move(all))) {
    const int required = button->GetLevelRequired();
    if (required <= level) {
      button->SetActiveByCanvasGroup(required >= 0);
    } else if (budget < 1 || !button->IsButtonActive()) {
      button->SetActiveByCanvasGroup(false);
    } else if (!button->IsButtonInteractable()) {
      button->SetActiveByCanvasGroup(true);
      budget--;
    }
  }
}

void HomeButtonHierarchyOrganizer::Log(const std::string& message) { ExtensionMethods::LogCustom(message, "HomeButtonHierarchyOrganizer", "purple"); }
