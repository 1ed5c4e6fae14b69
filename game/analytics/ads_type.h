/*
 * Names the three ad formats that analytics tells apart when it counts views and labels events.
 */
#pragma once

#include "engine/base/data/enum.h"

ENUM(AdsType, Banner, Interstitial, RewardedVideo)
