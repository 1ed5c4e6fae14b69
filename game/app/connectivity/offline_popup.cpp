#include "game/app/connectivity/offline_popup.h"

DESCRIBE(Module::OfflineUI::OfflinePopup)
