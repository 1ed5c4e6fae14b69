/*
 * Shows the text of the current TouchKeyboard in the late update and closes that keyboard as done
 * or cancelled. With no current keyboard it does nothing.
 */
#include "engine/ui/controls/keyboard_panel.h"

#include "engine/ui/controls/touch_keyboard.h"
#include "engine/ui/graphics/text.h"

DESCRIBE(KeyboardPanel, FIELDS(typed) OPERATIONS(OnClickedDone, OnClickedCancel) INTERFACE)

static void End(KeyboardStatus how) {
  if (const Shared<TouchKeyboard> keyboard = TouchKeyboard::Current()) keyboard->Close(how);
}

void KeyboardPanel::OnClickedDone() { End(KeyboardStatus::Done); }
void KeyboardPanel::OnClickedCancel() { End(KeyboardStatus::Cancelled); }

void KeyboardPanel::OnLateUpdate() {
  const Shared<TouchKeyboard> keyboard = TouchKeyboard::Current();
  if (!keyboard) return;
  typed->SetText(keyboard->TextWithCaret());
  const bool isTooLong = typed->PreferredSize().x > typed->GetNode()->Size().x;
  // For a text that runs from the right the sides swap: short it sits at the right, too long at
  // the left.
  typed->SetAlign(isTooLong != typed->IsFromRight() ? TextAlign::Right : TextAlign::Left);   // its end stays in sight
}
