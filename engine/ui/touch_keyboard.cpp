/*
 * Keeps the one open keyboard in `current` and edits its text from the frame's input. Open closes
 * an earlier keyboard before it takes the slot, and Current hands out the slot only while its
 * status is still Open.
 */
#include "engine/ui/touch_keyboard.h"

#include "engine/device/input.h"
#include "engine/scene/frame.h"

static Static<Shared<TouchKeyboard>> current;

Shared<TouchKeyboard> TouchKeyboard::Open(std::string text, int characterLimit) {
  if (Current()) Current()->Close();
  const auto made = New<TouchKeyboard>();
  made->text = std::move(text);
  made->limit = characterLimit;
  return current = made;
}

Shared<TouchKeyboard> TouchKeyboard::Current() { return *current && current->Get()->status == KeyboardStatus::Open ? *current : nullptr; }

void TouchKeyboard::Close(KeyboardStatus how) {
  // The first close counts: with return and back in the same frame the status stays Done.
  if (status == KeyboardStatus::Open) status = how;
}

// Before the touches: a tap elsewhere ends what was typed until then.
struct KeyboardStep {
  static void Run() {
    const Shared<TouchKeyboard> keyboard = TouchKeyboard::Current();
    if (!keyboard) return;
    std::string& text = keyboard->text;
    if (Input::KeyWentDown("backspace") && !text.empty()) {
      // Steps back over UTF-8 continuation bytes so that a whole character goes: "é" is C3 A9, so
      // `last` moves from 1 to 0 and both bytes are erased.
      size_t last = text.size() - 1;
      while (last > 0 && (text[last] & 0xC0) == 0x80) last--;
      text.erase(last);
    }
    text += Input::TypedText();
    if (keyboard->limit > 0) text = CutToUtf16(text, keyboard->limit);
    if (Input::KeyWentDown("return")) keyboard->Close();
    if (Input::BackWentDown()) keyboard->Close(KeyboardStatus::Cancelled);
  }
};

static const bool added = (Frame::Add(Frame::Stage::Touches, &KeyboardStep::Run), true);
