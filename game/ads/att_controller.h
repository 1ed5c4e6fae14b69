#pragma once

#include "game/core/singletons.h"

class Button;

// The screen before the system's own question whether the app may track. Only some systems ask.
class ATTController : public SceneSingleton<ATTController> {
  COMPONENT(ATTController, Component)

 public:
  static constexpr const char* ClickedATTSettingKey = "ClickedATTSettingKey";

  static void Init() {}
  static void SaveShowNativeATT() { SetUsedToShowATT(); }
  static void SetUsedToShowATT();
  static bool UsedToShowATTNative();          // the system has asked before
  static void CheckAndTrackEventReaskATT();   // after a visit to the system's settings
  static void OnGoToSettingClicked() {}

  void OnAllowClicked();
  void StartLoadMainScene();

 private:
  Routine LoadMainScene();
  Ref<Button> buttonNext;
};

// A later form of it, with the question in a popup.
class ATTController2 : public SceneSingleton<ATTController2> {
  COMPONENT(ATTController2, Component)

 public:
  static void SaveShowNativeATT() { ATTController::SetUsedToShowATT(); }
  static bool UsedToShowATTNative() { return ATTController::UsedToShowATTNative(); }
  static void CheckAndTrackEventReaskATT() { ATTController::CheckAndTrackEventReaskATT(); }

  void OnAllowClicked();
  void OnBackgroundClicked();
  void OnAskAppNotToTrackClicked() { OnBackgroundClicked(); }
  void OnNotNowClicked();
  void OnGoToSettingClicked() {}

 private:
  Ref<Node> AskingShowNativePart, NotAskingShowNativePart, PopupAskingShowNative;
  Ref<Button> Background;
};
