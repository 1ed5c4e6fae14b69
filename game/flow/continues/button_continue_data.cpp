/*
 * Builds the offer of a continue button, for a video or for coins, from a step of the remote
 * table, or from ContinueConstant where no valid step is given. Each function sets the type itself
 * and doesn't read its first parameter.
 */
#include "game/flow/continues/button_continue_data.h"

#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/flow/continues/continue_constant.h"

namespace Quinberry::UI::Continue {

ButtonContinueData ButtonContinueData::GetContinueDataForRewardedAd(ContinueType, const ContinueOption& option, bool isTimeUp) {
  ButtonContinueData data{.Type = ContinueType::Video, .IsTimeUpContinue = isTimeUp};
  if (option && option->IsValid()) {
    // A step can be valid by its coin part alone. VideoContinue then keeps its default, with
    // AllowVideo false.
    if (option->VideoContinue) data.VideoContinue = *option->VideoContinue;
  } else {
    data.DailyFree = FirebaseRemoteConfigMgr::optionLimitContinueVideo != 1;
    data.VideoContinue = {true, {ContinueConstant::CurrentBonusTimeContinueVideo, ContinueConstant::CurrentObjectToReturn, {}}};
  }
  return data;
}

ButtonContinueData ButtonContinueData::GetContinueDataForCoin(ContinueType, const ContinueOption& option, bool isTimeUp) {
  ButtonContinueData data{.Type = ContinueType::Coin, .IsTimeUpContinue = isTimeUp};
  // Unlike for the video, a valid step without a coin part also gets the fixed offer.
  if (option && option->IsValid() && option->CoinContinue)
    data.CoinContinue = *option->CoinContinue;
  else
    data.CoinContinue = {ContinueConstant::CoinToContinue, {ContinueConstant::BonusTimeContinueVideo, ContinueConstant::ObjectToReturn, {}}};
  return data;
}

}   // namespace Quinberry::UI::Continue
