#include "game/online/screens/state_account.h"

#include "engine/device/device.h"
#include "game/social/profiles/social_account_data.h"

DESCRIBE(StateAccount, FIELDS(buttonLoginManager, heightIOS))

void StateAccount::OnCreate() {
  buttonLoginManager.UpdateUI();
  SocialAccountData::PushPlayerDataToServer();   // whoever logs out here uploads nothing more, and finds all that when he comes back
  if (Device::Facts().platform == Platform::iOS) moveablePanel->SetSizeDelta({moveablePanel->Size().x, heightIOS});
}
