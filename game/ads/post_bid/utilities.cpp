/*
 * Helpers for the auction and for routines: log lines with the time, a map as flat text, a screen
 * size test and shared wait objects.
 */
#include "game/ads/post_bid/utilities.h"

#include "engine/device/screen.h"

namespace KvtSDK::PostBidSDK {

std::string Utilities::Line(const std::string& message) {
  return "<color=cyan>[PostBidSDK]</color> [" + GetCurrentTime().ToText("HH:mm:ss") + "] " + message;
}

std::string Utilities::ToDebugString(const ValueMap& map) {
  std::vector<std::string> entries;
  if (map)
    for (const auto& [key, value] : map) entries.push_back(key + "=" + (value ? value.Text() : ""));
  return "{" + Join(entries, ",") + "}";
}

bool PostBidSDKUtilities::IsTablet() {
  if (std::max(Screen::Width(), Screen::Height()) < 800) return false;
  // Pixels divided by pixels per inch give inches: 1600 by 2560 at 320 is 5 by 8, a diagonal of
  // about 9.4, so a tablet.
  const float width = static_cast<float>(Screen::Width()) / Screen::Density(), height = static_cast<float>(Screen::Height()) / Screen::Density();
  return std::sqrt(width * width + height * height) >= 6.5f;
}

}   // namespace KvtSDK::PostBidSDK

const Wait& YieldInstructionCaching::GetWaitForSeconds(float seconds) {
  static std::map<float, Wait> waits;
  // Entries are never removed and a map doesn't move them, so the returned reference stays valid.
  return waits.try_emplace(seconds, Seconds(seconds)).first->second;
}
const Wait& YieldInstructionCaching::GetWaitForSecondsRealtime(float seconds) {
  static std::map<float, Wait> waits;
  return waits.try_emplace(seconds, RealSeconds(seconds)).first->second;
}
const Wait& YieldInstructionCaching::GetEndOfFrame() {
  static const Wait wait = EndOfFrame();
  return wait;
}
