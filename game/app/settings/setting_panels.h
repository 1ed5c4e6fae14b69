#pragma once

#include "engine/scene/component.h"

class ToggleButton;

// The two systems' ways to sign in; this one's shows.
struct ButtonLoginManager {
  Ref<Node> panelLoginAndroid, panelLoginIOS;
  void UpdateUI() const;
  void SetActivePanelLogin(bool active) const;   // of iOS
  RECORD(ButtonLoginManager)
};

struct ButtonSupportManager {
  Ref<Node> panelSupportIOS, panelSupportAndroid;
  void UpdateUI() const;
  RECORD(ButtonSupportManager)
};

struct ButtonFeedbackManager {
  Ref<ToggleButton> buttonSound, buttonVibration;
  void SetActiveButton(bool active) const;
  RECORD(ButtonFeedbackManager)
};
