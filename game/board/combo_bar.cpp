/*
 * Keeps the combo as a bare counter that starts at 1: each triple adds one, and a reset puts it
 * back to 1, whatever the argument.
 */
#include "game/board/combo_bar.h"

DESCRIBE(ComboBar, FIELDS(ComboText, LockPart, ComboProgressFillIMG))

void ComboBar::OnCreate() {}
void ComboBar::ResetCombo(bool) { comboIndex = 1; }
void ComboBar::IncreaseCombo() { comboIndex++; }
void ComboBar::OnLevelComplete() {}
void ComboBar::SetActiveLockPart(bool isActive) {
  if (LockPart) LockPart->SetActive(isActive);
}
void ComboBar::UpdateTransform() {}
void ComboBar::SpawnBooster(SSObjectType) {}
void ComboBar::PauseComboBar() {}
void ComboBar::ResumeComboBarWithDelay() {}
void ComboBar::ResumeCombo() {}
