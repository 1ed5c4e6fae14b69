#include "game/store/iap_subscription.h"

#include "game/store/iap_message.h"
#include "game/store/restore_panel.h"

namespace VormelLibs {

void IAPSubscription::Restore() { RestorePanel::Hide(IAPMessage::NOT_SUPPORTED_PLATFORM); }
void IAPSubscription::RestoreConfirm() { RestorePanel::Hide(IAPMessage::NOT_SUPPORTED_PLATFORM); }

}   // namespace VormelLibs
