#include "game/online/screens/state_account.h"

#include "engine/device/device.h"

DESCRIBE(StateAccount, FIELDS(buttonLoginManager, heightIOS))

void StateAccount::OnCreate() {
  buttonLoginManager.UpdateUI();
  if (Device::Facts().platform == Platform::iOS) moveablePanel->SetSizeDelta({moveablePanel->Size().x, heightIOS});
}
