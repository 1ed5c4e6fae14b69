#pragma once

#include "engine/ui/controls/control.h"
#include "engine/ui/controls/touch_keyboard.h"
#include "engine/ui/graphics/text.h"

// A text that the player writes. Pressing anything else ends the edit before that hears of the press; cancelled, the old text is back.
class InputField : public Control, public PointerClickHandler, public SelectHandler, public DeselectHandler {
  COMPONENT(InputField, Control)

 public:
  Event<std::string> onValueChanged, onEndEdit;

  const std::string& GetText() const { return text; }
  void SetText(std::string next);
  void SetTextQuietly(std::string next);
  int CharacterLimit() const { return characterLimit; }
  void SetCharacterLimit(int utf16Units) { characterLimit = utf16Units; }
  const Ref<Text>& Placeholder() const { return placeholder; }   // shows while it is empty
  bool IsFocused() const { return static_cast<bool>(keyboard); }
  void Activate();   // as if it had been tapped
  void Deactivate();

  void OnPointerClick(const PointerEvent& event) override;
  void OnSelect() override {}
  void OnDeselect() override { Deactivate(); }

 protected:
  void OnEnable() override;
  void OnDisable() override;
  void OnUpdate() override;

 private:
  std::string text, textBefore;   // before: what a cancelled edit goes back to
  int characterLimit = 0;         // 0: none
  KeyboardKind keyboardKind = KeyboardKind::Text;
  Ref<Text> textComponent, placeholder;
  Shared<TouchKeyboard> keyboard;
};
