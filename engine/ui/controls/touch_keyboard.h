#pragma once

#include "engine/base/base.h"

ENUM(KeyboardStatus, Open, Done, Cancelled)
ENUM(KeyboardKind, Text, Number)

class KeyboardPanel;

// The keyboard on the screen. On a desktop the real one types into a panel that stands in for it. It is open from the moment it is
// made until the player ends it or Close; meanwhile the back key belongs to it alone.
class TouchKeyboard {
 public:
  // The limit is in UTF-16 units; 0: none. Closes the one before.
  static Shared<TouchKeyboard> Open(std::string text, int characterLimit = 0, KeyboardKind kind = KeyboardKind::Text);

  const std::string& Text() const { return text; }
  std::string TextWithCaret() const;   // it blinks
  void SetText(std::string next);
  KeyboardStatus Status() const { return status; }
  void Close(KeyboardStatus how = KeyboardStatus::Done);

  static Shared<TouchKeyboard> Current();   // none when none is open
  static void TakeInput();                  // for the engine: once a frame, before all touches

 private:
  std::string text;
  int limit = 0;
  KeyboardKind kind = KeyboardKind::Text;
  KeyboardStatus status = KeyboardStatus::Open;
  Ref<KeyboardPanel> panel;
};
