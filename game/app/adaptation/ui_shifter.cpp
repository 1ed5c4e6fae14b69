/*
 * Sets the vertical position of the listed nodes once, at start: to 100 if the safe area's height
 * differs from the screen's, otherwise to 20.
 */
#include "game/app/adaptation/ui_shifter.h"

#include "engine/device/screen.h"
#include "game/core/helpers/extension_methods.h"

DESCRIBE(UIShifter, FIELDS(uiNeedShift))

void UIShifter::OnStart() {
  const bool hasNotch = Screen::SafeArea().height != static_cast<float>(Screen::Height());
  for (const Ref<Node>& rect : uiNeedShift) ExtensionMethods::UpdateAnchorPosY(rect, hasNotch ? 100 : 20);
}
