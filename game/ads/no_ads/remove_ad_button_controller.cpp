/*
 * Describes two types, without listing fields or operations for either.
 */
#include "game/ads/no_ads/remove_ad_button_controller.h"

DESCRIBE(RemoveAdButtonController)
DESCRIBE(PanelNoAds)
