#include "game/social/profiles/profile_screens.h"

DESCRIBE(MySocialConfirmNote, FIELDS(TextUserName, TextLevel) OPERATIONS(SetBodyText))
DESCRIBE(StateSetProfile)
DESCRIBE(PanelSetUpProfile)

void MySocialConfirmNote::SetBodyText(const std::string& text) {
  const auto lines = Split(text, "\n");
  if (lines.size() != 2) return;
  TextUserName->SetText(lines[0]);
  TextLevel->SetText(lines[1]);
}
