/*
 * Gets a text from the player, by the device's keyboard or by an editor field, and hands it to an
 * action. The keyboard is polled in OnUpdate, so its text arrives there and not where it was
 * opened.
 */
#include "game/social/kit/widgets/touch_screen_keyboard_controller.h"

DESCRIBE(InputEditor, FIELDS(_inputField) OPERATIONS(OnClickOK, Hide))
DESCRIBE(TouchScreenKeyboardController, FIELDS(inputEditorTemplate, _parent) OPERATIONS(OpenKeyBoard, OpenOrConfirm))

void InputEditor::Show(Action<std::string> action) {
  SetActive(true);
  _Action = std::move(action);
}
void InputEditor::ClearAll() { _inputField->SetText(""); }
void InputEditor::Hide() {
  ClearAll();
  SetActive(false);
}
void InputEditor::OnClickOK() {
  if (const std::string text = _inputField->GetText(); !text.empty() && _Action) _Action(text);
  Hide();
}

void TouchScreenKeyboardController::OpenKeyBoard() {
  if (!IsOpen()) _keyboard = TouchKeyboard::Open("");   // another tap loses nothing of what is being written
}
void TouchScreenKeyboardController::OpenOrConfirm() { IsOpen() ? _keyboard->Close() : OpenKeyBoard(); }

void TouchScreenKeyboardController::OnUpdate() {
  if (!_keyboard || _keyboard->Status() == KeyboardStatus::Open) return;
  // Let go of before the action runs, so that an action which opens the keyboard again doesn't
  // lose the new one.
  const auto done = std::exchange(_keyboard, nullptr);
  if (done->Status() == KeyboardStatus::Done && _action) _action(done->Text());
}

void TouchScreenKeyboardController::Cancel() {
  if (const auto left = std::exchange(_keyboard, nullptr)) left->Close(KeyboardStatus::Cancelled);
}

void TouchScreenKeyboardController::CreateInputEditor() {
  if (!_inputEditor) _inputEditor = Clone(inputEditorTemplate, _parent);
  // The editor gets the action as it is now, so SetActionOK has to come first.
  _inputEditor->Show(_action);
}
