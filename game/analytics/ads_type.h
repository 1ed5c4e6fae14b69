#pragma once

#include "engine/base/enum.h"

ENUM(AdsType, Banner, Interstitial, RewardedVideo)
