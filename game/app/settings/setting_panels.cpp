/*
 * Switches buttons and panels of the settings on or off; the sign-in and support panels are chosen
 * by platform.
 */
#include "game/app/settings/setting_panels.h"

#include "engine/device/device.h"
#include "game/app/settings/toggle_button.h"

DESCRIBE(ButtonLoginManager, FIELDS(panelLoginAndroid, panelLoginIOS))
DESCRIBE(ButtonSupportManager, FIELDS(panelSupportIOS, panelSupportAndroid))
DESCRIBE(ButtonFeedbackManager, FIELDS(buttonSound, buttonVibration))

static void ShowOne(const Ref<Node>& iOS, const Ref<Node>& android) {
  // Whatever isn't iOS gets the Android panel. Either panel may be unset and is then skipped.
  const bool isIOS = Device::Facts().platform == Platform::iOS;
  if (iOS) iOS->SetActive(isIOS);
  if (android) android->SetActive(!isIOS);
}

void ButtonLoginManager::UpdateUI() const { ShowOne(panelLoginIOS, panelLoginAndroid); }
void ButtonLoginManager::SetActivePanelLogin(bool active) const {
  // Leaves the Android panel alone; a later UpdateUI decides anew about both.
  if (panelLoginIOS) panelLoginIOS->SetActive(active);
}
void ButtonSupportManager::UpdateUI() const { ShowOne(panelSupportIOS, panelSupportAndroid); }
void ButtonFeedbackManager::SetActiveButton(bool active) const {
  for (const auto& button : {buttonSound, buttonVibration})
    if (button) button->SetActive(active);
}
