#pragma once

#include "engine/scene/component.h"

class InputField;
class Slider;
class Text;

// How many frames a second there are.
class FPSDisplay : public Component {
  COMPONENT(FPSDisplay, Component)

 protected:
  void OnCreate() override;
  void OnUpdate() override;

 private:
  float deltaTime = 0;   // smoothed
  Ref<Text> label;
};

// What the log says, as far as no tool took it.
class LogConsole : public Component {
  COMPONENT(LogConsole, Component)

 public:
  static void Open();
  void Close();

 protected:
  void OnUpdate() override;

 private:
  Ref<Text> lines;
};

// Reads and writes what is stored, and sets how fast the game runs. In a scene it removes itself at once.
enum class PlayerPrefsValueType { STRING, INT, FLOAT };
class PlayerPrefsEditor : public Component {
  COMPONENT(PlayerPrefsEditor, Component)

 public:
  void UpdatePlayerPrefsValue();
  void OnEditValue();
  void UpdateValueType();
  void UpdateGameSpeedTMP();
  void ShowLog() { LogConsole::Open(); }

 protected:
  void OnStart() override;

 private:
  void Show(const std::string& value);

  Ref<InputField> inputCurrentValue, inputKey, inputValue;
  Ref<Slider> _slider, gameSpeedSlider;
  Ref<Text> txtCurrentValueType, gameSpeedValueTMP;
  PlayerPrefsValueType currentValueType = PlayerPrefsValueType::STRING;
  float _gameSpeed = 1;
};

// Of older tools only these are left: scenes may still hold them, and players must not see them.
class CheatButton : public Component {
  COMPONENT(CheatButton, Component)

 protected:
  void OnCreate() override;
};
class DebugPanel : public CheatButton {
  COMPONENT(DebugPanel, CheatButton)
};
namespace VormelLibs {
class FPSDisplay : public CheatButton {
  COMPONENT(FPSDisplay, CheatButton)
};
}   // namespace VormelLibs
