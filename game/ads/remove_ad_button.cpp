/*
 * Describes the button component without listing fields or adding behaviour.
 */
#include "game/ads/remove_ad_button.h"

DESCRIBE(RemoveAdButton)
