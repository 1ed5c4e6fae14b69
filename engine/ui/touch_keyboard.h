#pragma once

#include "engine/base/base.h"

ENUM(KeyboardStatus, Open, Done, Cancelled)

// The keyboard on the screen; on a desktop the real one. It is open from the moment it is made until the player ends it or Close.
class TouchKeyboard {
 public:
  static Shared<TouchKeyboard> Open(std::string text, int characterLimit = 0);   // limit in UTF-16 units; 0: none. Closes the one before

  const std::string& Text() const { return text; }
  void SetText(std::string next) { text = std::move(next); }
  KeyboardStatus Status() const { return status; }
  void Close(KeyboardStatus how = KeyboardStatus::Done);

  static Shared<TouchKeyboard> Current();   // none when none is open

 private:
  friend struct KeyboardStep;
  std::string text;
  int limit = 0;
  KeyboardStatus status = KeyboardStatus::Open;
};
