/*
 * Describes StateNoAds without listing fields or adding logic.
 */
#include "game/ads/state_no_ads.h"

DESCRIBE(StateNoAds)
