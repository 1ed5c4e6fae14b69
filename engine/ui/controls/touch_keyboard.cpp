/*
 * Keeps the one open keyboard and edits its text from the keys of the device. Open makes it
 * current and puts up its panel; TakeInput then changes the text through SetText, which applies
 * kind and limit, until Close takes the panel down and frees the place.
 */
#include "engine/ui/controls/touch_keyboard.h"

#include "engine/device/input.h"
#include "engine/scene/assets.h"
#include "engine/scene/scene.h"
#include "engine/time/time.h"
#include "engine/ui/controls/keyboard_panel.h"

static Static<Shared<TouchKeyboard>> current;

Shared<TouchKeyboard> TouchKeyboard::Current() { return *current; }

Shared<TouchKeyboard> TouchKeyboard::Open(std::string text, int characterLimit, KeyboardKind kind) {
  if (Current()) Current()->Close();
  const auto made = New<TouchKeyboard>();
  current = made;
  // Limit and kind must be set before SetText, which cuts the opening text by them.
  made->limit = characterLimit;
  made->kind = kind;
  made->SetText(std::move(text));
  const Ref<Node> panel = Clone(Assets::Load<Node>("keyboard"));
  panel->SetName("Keyboard");
  Scene::Keep(panel);
  made->panel = panel->Get<KeyboardPanel>();
  return made;
}

void TouchKeyboard::SetText(std::string next) {
  if (kind == KeyboardKind::Number) std::erase_if(next, [](char c) { return c < '0' || c > '9'; });
  text = limit > 0 ? CutToUtf16(next, limit) : std::move(next);
}

std::string TouchKeyboard::TextWithCaret() const { return text + (std::fmod(Time::Unscaled(), 1.0) < 0.5 ? "|" : ""); }

void TouchKeyboard::Close(KeyboardStatus how) {
  if (status != KeyboardStatus::Open) return;
  status = how;
  if (panel) Destroy(panel->GetNode());
  if (current->Pointer().get() == this) current = nullptr;
}

void TouchKeyboard::TakeInput() {
  // Held here, since Close drops the shared pointer in `current` while the keyboard is still in
  // use.
  const Shared<TouchKeyboard> keyboard = Current();
  if (!keyboard) return;
  std::string text = keyboard->text;
  if (Input::KeyWentDown("backspace") && !text.empty()) {
    // Bytes of the form 10xxxxxx continue a UTF-8 character, so a backspace after é takes two
    // bytes.
    size_t last = text.size() - 1;
    while (last > 0 && (text[last] & 0xC0) == 0x80) last--;
    text.erase(last);
  }
  keyboard->SetText(text + Input::TypedText());
  if (Input::KeyWentDown("return") || Input::KeyWentDown("keypad enter")) keyboard->Close();
  if (Input::TakeBack()) keyboard->Close(KeyboardStatus::Cancelled);
}
