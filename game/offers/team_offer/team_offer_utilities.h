#pragma once

#include "game/offers/team_offer/team_offer_configs.h"

namespace TeamOfferUtilities {

void Log(const std::string& message);
std::string FormatTime(TimeSpan left);                                                           // of a countdown
std::string GetFormatTime(int minutes);                                                          // how long a reward lasts: 1h30m, 1d1h, 48h
List<DynamicReward::RewardData> ConvertToGesRewardDatas(const List<TeamOfferReward>& rewards);   // no list when there are none

}   // namespace TeamOfferUtilities
