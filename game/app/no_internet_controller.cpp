/*
 * Registers the component; showing the banner has no effect here.
 */
#include "game/app/no_internet_controller.h"

DESCRIBE(NoInternetController)

void NoInternetController::ShowNoInternetBanner() {}
