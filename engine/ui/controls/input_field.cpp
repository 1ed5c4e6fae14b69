/*
 * Runs an edit through a TouchKeyboard that is held only while the field is being edited, so
 * holding one means focus. Activate opens it, OnUpdate takes over its text, and Deactivate ends
 * the edit, whether the keyboard, another selection or disabling led there.
 */
#include "engine/ui/controls/input_field.h"

#include "engine/ui/touches.h"

DESCRIBE(InputField, FIELDS(text, characterLimit, keyboardKind, textComponent, placeholder, onValueChanged, onEndEdit))

void InputField::OnEnable() {
  Control::OnEnable();
  if (textComponent) textComponent->SetPlain(true);
  SetTextQuietly(text);
}

void InputField::OnDisable() {
  Control::OnDisable();
  Deactivate();
}

void InputField::SetTextQuietly(std::string next) {
  text = characterLimit > 0 ? CutToUtf16(next, characterLimit) : std::move(next);
  // The keyboard gets the shortened text back, so that both hold the same.
  if (keyboard) keyboard->SetText(text);
  // During an edit the placeholder stays hidden even if the text is empty, as the caret is shown
  // instead.
  const bool shows = !text.empty() || keyboard;
  if (placeholder) placeholder->SetActive(!shows);
  if (textComponent) textComponent->SetText(keyboard ? keyboard->TextWithCaret() : text);
}

void InputField::SetText(std::string next) {
  const std::string before = text;
  SetTextQuietly(std::move(next));
  if (text != before) onValueChanged.Raise(text);
}

void InputField::Activate() {
  if (keyboard || !IsUsable()) return;
  Touches::Select(GetNode());
  textBefore = text;
  keyboard = TouchKeyboard::Open(text, characterLimit, keyboardKind);
  SetTextQuietly(text);
}

void InputField::Deactivate() {
  if (!keyboard) return;
  // The field lets go of the keyboard before any listener runs: a listener that leads back here
  // finds none and returns, so the end is told once.
  const Shared<TouchKeyboard> ended = std::exchange(keyboard, nullptr);
  ended->Close();
  SetText(ended->Status() == KeyboardStatus::Cancelled ? textBefore : ended->Text());
  SetTextQuietly(text);   // without the caret
  onEndEdit.Raise(text);
}

void InputField::OnPointerClick(const PointerEvent&) { Activate(); }

void InputField::OnUpdate() {
  if (!keyboard) return;
  SetText(keyboard->Text());
  SetTextQuietly(text);
  if (keyboard->Status() != KeyboardStatus::Open) Deactivate();
}
