#pragma once

#include "game/flow/continues/continue_config.h"
#include "game/flow/continues/continue_type.h"

namespace Quinberry::UI::Continue {

// One way to go on, as its button shows it.
struct ButtonContinueData {
  using ContinueOption = std::optional<Quinberry::Continue::ContinueOption>;

  ContinueType Type = ContinueType::Video;
  bool DailyFree = false;   // the video that may be taken once a day
  bool IsTimeUpContinue = false;
  Quinberry::Continue::VideoContinue VideoContinue;
  Quinberry::Continue::CoinContinue CoinContinue;

  // From the table's step, or the fixed offers where there is none.
  static ButtonContinueData GetContinueDataForRewardedAd(ContinueType type, const ContinueOption& option, bool isTimeUp);
  static ButtonContinueData GetContinueDataForCoin(ContinueType type, const ContinueOption& option, bool isTimeUp);
};

}   // namespace Quinberry::UI::Continue
