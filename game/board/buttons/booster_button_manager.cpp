/*
 * Keeps one button for each kind of booster in a static table and passes calls on to it. Buttons
 * enter and leave by themselves, so callers need only the kind and no reference to a screen.
 */
#include "game/board/buttons/booster_button_manager.h"

#include "game/board/buttons/base_booster_button.h"

void BoosterButtonManager::Add(BoosterType type, const Ref<BaseBoosterButton>& button) { _buttons[type] = button; }

void BoosterButtonManager::Remove(BoosterType type, const Ref<BaseBoosterButton>& button) {
  // If a second button of the same kind took the place, destroying the first one must not throw
  // the second out.
  if (GetButton(type) == button) _buttons->erase(type);
}

Ref<BaseBoosterButton> BoosterButtonManager::GetButton(BoosterType type) {
  // Looked up with find, as indexing would insert an empty entry.
  const auto found = _buttons->find(type);
  return found == _buttons->end() ? nullptr : found->second;
}

void BoosterButtonManager::SetInteractable(BoosterType type, bool interactable) {
  if (const auto button = GetButton(type)) button->SetInteractable(interactable);
}

void BoosterButtonManager::UpdateUI(BoosterType type) {
  if (const auto button = GetButton(type)) button->UpdateUI();
}

void BoosterButtonManager::CheckToShowTutorial(BoosterType type) {
  Log::Info("Check to show tutorial " + std::string(ToText(type)));
  if (const auto button = GetButton(type)) button->CheckToShowTutorial();
}

bool BoosterButtonManager::WillEnableTutorial(BoosterType type) {
  const auto button = GetButton(type);
  // Without a button the answer is the same as for no lesson.
  return button && button->WillEnableTutorial();
}
