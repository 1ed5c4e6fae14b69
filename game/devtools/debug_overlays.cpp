/*
 * Draws developer overlays over the game and removes leftovers of older ones. The frame counter
 * and the log view rebuild their text on each update. The stored value editor keeps a chosen type
 * and a game speed between its handlers: the sliders set them, and an edit applies the speed,
 * writes the value and reads it back for display.
 */
#include "game/devtools/debug_overlays.h"

#include "engine/base/log_history.h"
#include "engine/device/store.h"
#include "engine/scene/assets.h"
#include "engine/scene/scene.h"
#include "engine/time/time.h"
#include "engine/ui/canvas.h"
#include "engine/ui/controls/input_field.h"
#include "engine/ui/controls/slider.h"
#include "engine/ui/graphics/text.h"

DESCRIBE(FPSDisplay)
DESCRIBE(LogConsole, FIELDS(lines) OPERATIONS(Close))
DESCRIBE(PlayerPrefsEditor, FIELDS(inputCurrentValue, inputKey, inputValue, _slider, gameSpeedSlider, txtCurrentValueType, gameSpeedValueTMP)
                                OPERATIONS(UpdatePlayerPrefsValue, OnEditValue, UpdateValueType, UpdateGameSpeedTMP, ShowLog))
DESCRIBE(CheatButton)
DESCRIBE(DebugPanel)
namespace VormelLibs {
// This is another class than the global counter: it derives from CheatButton and so destroys its
// node on creation.
DESCRIBE(FPSDisplay)
}

void CheatButton::OnCreate() { Destroy(GetNode()); }

// ---------------------------------------------------------------- frames

void FPSDisplay::OnCreate() {
  const Ref<Node> canvas = Node::Make("FPS", GetNode());
  // The high sorting order puts the counter in front of canvases with a lower one.
  canvas->Add<Canvas>()->SetSortingOrder(2000);
  const Ref<Node> node = Node::Make("Text", canvas);
  node->SetAnchoring({.min = {0, 1}, .max = {1, 1}, .pivot = {0.5f, 1}, .sizeDelta = {0, 240}});
  label = node->Add<Text>();
  label->SetStyle("system-button");
  label->SetAlign(TextAlign::Left);
  label->SetTakesTouches(false);
}

void FPSDisplay::OnUpdate() {
  // Each frame moves the average a tenth of the way to the latest frame time, which steadies the
  // number. It starts from 0, so the first readings are too high: a first frame of 0.02 s gives
  // 0.002 and shows 500 fps.
  deltaTime += (Time::Delta() - deltaTime) * 0.1f;
  if (deltaTime > 0) label->SetText(Format("\n\n\n({0:0} fps)", 1 / deltaTime));
}

// ---------------------------------------------------------------- log

void LogConsole::Open() {
  if (!Scene::FindFirst<LogConsole>()) Clone(Assets::Load<Node>("DevTools/LogConsole"));
}
void LogConsole::Close() { Destroy(GetNode()); }

void LogConsole::OnUpdate() {
  constexpr size_t kLines = 40;
  constexpr int kLength = 90;
  std::string text, last;
  for (const LogEntry& entry : Log::Latest(kLines)) {
    const std::string line = (entry.level == LogLevel::Error ? "! " : "") + CutToUtf16(ReplaceAll(entry.text, "\n", " "), kLength) + "\n";
    // Only neighbours are compared, after cutting and marking, so a line that returns after a
    // different one is shown again.
    if (line != last) text += line;   // some say the same all the time
    last = line;
  }
  lines->SetText(text);
}

// ---------------------------------------------------------------- stored values

void PlayerPrefsEditor::OnStart() {
  Destroy(GetNode());
  // The middle of the slider means normal speed, because the handler doubles it: 0.5 gives x1.00.
  gameSpeedSlider->SetValue(0.5f);
}

void PlayerPrefsEditor::Show(const std::string& value) { inputCurrentValue->SetText(value); }

void PlayerPrefsEditor::UpdatePlayerPrefsValue() {
  constexpr const char* kNoData = "NO DATA!!!";
  const std::string& key = inputKey->GetText();
  if (!Store::Has(key)) return;
  switch (currentValueType) {
    case PlayerPrefsValueType::STRING: return Show(Store::GetText(key, kNoData));
    case PlayerPrefsValueType::INT: {
      // INT_MIN is the default that marks a missing number, so it is shown as no data. The float
      // case uses the lowest float in the same way.
      const int value = Store::GetInt(key, INT_MIN);
      return Show(value == INT_MIN ? kNoData : ToText(value));
    }
    case PlayerPrefsValueType::FLOAT: {
      const float none = std::numeric_limits<float>::lowest(), value = Store::GetFloat(key, none);
      return Show(value == none ? kNoData : ToText(value));
    }
  }
  Show("DATA NOT FOUND!!!");
}

void PlayerPrefsEditor::OnEditValue() {
  // The speed is applied before the check for an empty value, so an edit without a value still
  // changes it.
  Time::SetScale(_gameSpeed);
  const std::string &key = inputKey->GetText(), &value = inputValue->GetText();
  if (value.empty()) return;
  if (currentValueType == PlayerPrefsValueType::STRING) Store::SetText(key, value);
  // Text that does not parse as the chosen type writes nothing, and the refresh below shows what
  // is stored.
  if (const auto number = ParseInt(value); number && currentValueType == PlayerPrefsValueType::INT) Store::SetInt(key, *number);
  if (const auto number = ParseFloat(value); number && currentValueType == PlayerPrefsValueType::FLOAT) Store::SetFloat(key, *number);
  UpdatePlayerPrefsValue();
}

void PlayerPrefsEditor::UpdateValueType() {
  static constexpr const char* kNames[] = {"STRING", "INT", "FLOAT"};
  // The cast drops the fraction, so 1.9 selects INT. A number outside 0 to 2 is shown as it is,
  // and a stored key then reads as not found.
  const int type = static_cast<int>(_slider->Value());
  currentValueType = static_cast<PlayerPrefsValueType>(type);
  txtCurrentValueType->SetText(type >= 0 && type < 3 ? kNames[type] : ToText(type));
  UpdatePlayerPrefsValue();
}

void PlayerPrefsEditor::UpdateGameSpeedTMP() {
  // Only remembers and shows the speed; OnEditValue puts it into effect.
  _gameSpeed = gameSpeedSlider->Value() * 2;
  gameSpeedValueTMP->SetText(Format("x{0:0.00}", _gameSpeed));
}
