#pragma once

#include "engine/ui/controls/input_field.h"

// A field of its own to write something in, for where no keyboard opens.
class InputEditor : public Component {
  COMPONENT(InputEditor, Component)

 public:
  void Show(Action<std::string> action);
  void Hide();
  void ClearAll();
  void OnClickOK();   // an empty text is told to nobody

 private:
  Ref<InputField> _inputField;
  Action<std::string> _Action;
};

// Lets the player write one line with the device's keyboard.
class TouchScreenKeyboardController : public Component {
  COMPONENT(TouchScreenKeyboardController, Component)

 public:
  void OpenKeyBoard();
  void OpenOrConfirm();                                                           // for a button beside the field: what has been written is done
  void Cancel();                                                                  // what was written goes nowhere
  void SetActionOK(Action<std::string> action) { _action = std::move(action); }   // who gets the text; a cancelled one is told to nobody
  void CreateInputEditor();

 protected:
  void OnUpdate() override;

 private:
  bool IsOpen() const { return _keyboard && _keyboard->Status() == KeyboardStatus::Open; }

  Ref<InputEditor> inputEditorTemplate, _inputEditor;
  Ref<Node> _parent;
  Action<std::string> _action;
  Shared<TouchKeyboard> _keyboard;
};
