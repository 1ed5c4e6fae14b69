/*
 * Lists the remote keys, each tied to the static field it fills, with optional checks on what was
 * read. The manager walks this list twice per fetch: once to collect defaults and once to apply
 * answers. Number checks return the value to store, while text checks only accept or refuse. Keys
 * of registered parts are added at the end.
 */
#include "game/core/remote_config/remote_config_keys.h"

#include "engine/base/regex.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"

namespace {

using Mgr = FirebaseRemoteConfigMgr;
using Key = RemoteConfigKey;

// Raises low values instead of refusing them: 20 becomes 30, 45 stays 45. The current value plays
// no role.
int AtLeast30(int, int read) {
  if (read >= 30) return read;
  Log::Error("Level show UFO is lower than 30.");
  return 30;
}
// Values outside the range become 8, not the nearest bound: 0 and 9 both give 8, while 5 stays 5.
int From1To8(int, int read) { return read < 1 || read > 8 ? 8 : read; }
// The current value is the floor: with 5 held, 3 leaves 5 and 9 gives 9, which is then the floor
// for the next fetch.
int NeverLower(int current, int read) { return std::max(current, read); }
// Anything but 0, 1 or 2 keeps the current value.
int UpTo2(int current, int read) { return read >= 0 && read <= 2 ? read : current; }

bool IsLevelFail(const std::string& read) {
  // Three numbers parted by bars, the first above zero: "3|15|1" passes, "0|15|1" and "3|15" do
  // not. A refused text leaves the previous one in place.
  static const Regex pattern("^(0*[1-9][0-9]*)[|][0-9]{1,10}[|][0-9]{1,10}$");
  if (pattern.IsIn(read)) return true;
  Log::Error("level fail option: " + read + " is incorrect format");
  return false;
}
bool IsButterflyLevel(const std::string& read) {
  // Two numbers parted by a comma. The first must be above zero, the second may be 0: "6,3" and
  // "6,0" pass, "0,3" does not.
  static const Regex pattern("^(0*[1-9][0-9]*)[,][0-9]{1,10}$");
  if (pattern.IsIn(read)) return true;
  Log::Error("butterfly level data: " + read + " is incorrect format");
  return false;
}
// Keeps the ranges already held when the answer is empty.
bool IsNotEmpty(const std::string& read) { return !read.empty(); }

}   // namespace

// Builds a new list on each call, but the entries point at the live static fields, so reading or
// writing through them reaches the real values.
std::vector<RemoteConfigKey> RemoteConfigKeys() {
  // Values are looked up by the text name, which can differ from the field's: "ShowTimer" fills
  // showTime. Renaming a field is harmless, while changing the text asks for another key.
  // CustomData sends no default. Keys marked ByItsFeature do send one, but ApplyConfig passes over
  // them.
  std::vector<RemoteConfigKey> keys = {
      {"ShowTimer", &Mgr::showTime},
      {"EventOffer", &Mgr::eventOffer},
      {"ShowBanner", &Mgr::showBanner},
      {.name = "CustomData", .field = &Mgr::customData, .hasDefault = false},
      {"ShowDecor", &Mgr::ShowDecor},
      {"EnableCombo", &Mgr::EnableCombo},
      {"OptionLimitContinueVideo", &Mgr::optionLimitContinueVideo},
      {"PercentageOfDurationOffline", &Mgr::PercentageOfDurationOffline},
      {"LevelStartShowAdBreak", &Mgr::LevelStartShowAdBreak},
      {"SpecialLevel", &Mgr::specialLevel},
      {"SkipSpecialLevelOption", &Mgr::skipSpecialLevelOption},
      {"OptionShowSpecialOffer", &Mgr::optionShowSpecialOffer},
      {"OptionNoAds", &Mgr::optionNoAds},
      {"TimeScaleSpecialLevel", &Mgr::timeScaleSpecialLevel},
      {"LevelShowRating", &Mgr::levelShowRating},
      {.name = "OptionLevelFail", .field = &Mgr::optionLevelFail, .acceptText = &IsLevelFail},
      {"CustomLevel", &Mgr::customLevel},
      {"CustomLevelWithCategory", &Mgr::CustomLevelWithCategory},
      {"LevelShowUFO", &Mgr::levelShowUFO, &AtLeast30},
      {"ProgressBarOption", &Mgr::progressBarOption},
      {.name = "ButterflyLevel", .field = &Mgr::ButterflyLevelData, .acceptText = &IsButterflyLevel},
      {"IsEmbraceSample", &Mgr::EnableEmbrace},
      {.name = "SKANAdValueRanges", .field = &Mgr::AdValueRanges, .acceptText = &IsNotEmpty},
      {"EnableDelAcc", &Mgr::EnableDelAcc},
      {"ExtraBoxCondition", &Mgr::ExtraBoxCondition},
      {"DailyReward", &Mgr::DailyReward},
      {"DailyOffer", &Mgr::DailyOffer},
      {"BonusTimeContinueVideo", &Mgr::BonusTimeContinueVideo},
      {"LeaderboardEnable", &Mgr::LeaderboardEnable, &NeverLower},
      {"ForceUpdate", &Mgr::ForceUpdate, &UpTo2},
      {"ShowChestMulti", &Mgr::ShowChestMulti},
      {"IsMoreOfferNew", &Mgr::IsMoreOfferNew},
      {"EnableVipSubscription", &Mgr::IsEnableVip},
      {"ConfigLevelSetting", &Mgr::ConfigLevelSetting},
      {"ObjectReturnOOB", &Mgr::ObjectReturnOOB, &From1To8},
      {.name = "ObjectSize", .field = &Mgr::ObjectSize, .applied = Key::Applied::ByItsFeature},
      {.name = "WinGameBackHome", .field = &Mgr::WinGameBackHome, .applied = Key::Applied::ByItsFeature},
      {"ResetSelectPrebooster", &Mgr::ResetSelectPrebooster},
      {"BoosterByComboStreak", &Mgr::BoosterByComboStreak},
      {"AutoShowLimit", &Mgr::AutoShowLimit},
      {"AudioAdSettings", &Mgr::audioAdSettings},
      {"EnableInternetWarning", &Mgr::EnableInternetWarning},
      {"TimeShowSplashAd", &Mgr::TimeShowSplashAd},
      {"EnableX2Chest", &Mgr::EnableDoubleChestReward},
      {"BannerManualEnable", &Mgr::bannerManualEnable},
      {"BannerManualRefreshRate", &Mgr::bannerManualRefreshRate},
      {"CustomSegment", &Mgr::customSegment},
  };
  // Names are not compared, so a part's key that repeats one from above stands in the list twice.
  for (const auto& [name, part] : Registry<RemoteConfigPart>::All()) keys.insert(keys.end(), part.keys.begin(), part.keys.end());
  return keys;
}
