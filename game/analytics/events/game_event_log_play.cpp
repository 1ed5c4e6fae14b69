#include "engine/device/device.h"
#include "engine/device/store.h"
#include "game/analytics/event_tracking.h"
#include "game/analytics/events/event_routes.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/board/extra_box/extra_box_state.h"
#include "game/flow/continues/continue_type.h"
#include "game/player/booster_type.h"
#include "game/player/player_data_manager.h"

using Quinberry::UI::Continue::ContinueType;

namespace {

const std::set<int> kCompleteLevels = {1, 13, 14, 15, 16, 17, 18, 19, 20, 30, 40, 50, 80, 100, 150, 200, 250, 300, 500};
const std::set<int> kAFCompleteLevels = {5, 25, 55, 90, 120, 135};
const std::set<int> kTimeUpCounts = {5, 7, 9, 10, 12, 15, 17, 18, 20, 22, 25};

Static<bool> isLogedTap{false}, isLogedDrag{false};

void CountForLife(const std::string& key) { Store::SetInt(key, AddSaturated(Store::GetInt(key), 1)); }
const char* RewardedText(bool isRewarded) { return isRewarded ? "true" : "false"; }

}   // namespace

// ---------------------------------------------------------------- starts and ends

void GameEventLog::TrackLevelStart(int level, const std::string& placement) {
  const ValueMap parameters = CreateStandardDictionary(level);
  parameters.Set("param_placement", placement);
  parameters.Set("level_mode", "main");
  EventRoutes::Hub("level_start", parameters);
}

void GameEventLog::TrackLevelEnd(int level, bool success, const std::string& placement) {
  const ValueMap parameters = CreateStandardDictionary(level);
  parameters.Set("success", success);
  if (!success) parameters.Set("reason", placement);
  parameters.Set("level_mode", "main");
  EventRoutes::Hub("level_end", parameters);
}

void GameEventLog::TrackCompleteLevel(int level) {
  if (kCompleteLevels.contains(level)) EventRoutes::AppsFlyer("CompleteLevel" + ToText(level));
}
void GameEventLog::TrackAFCompleteLevel(int level) {
  if (kAFCompleteLevels.contains(level)) EventRoutes::AppsFlyer("complete_level_" + ToText(level));
}
void GameEventLog::TrackAchievedLevel(int level) { EventRoutes::AppsFlyer("af_level_achieved", {{"af_level", ToText(level)}}); }

void GameEventLog::TrackStartTutorial() { EventRoutes::Hub("StartTutorial"); }
void GameEventLog::TrackRestartAtPause() { EventRoutes::Hub("PAUSE_RESTART"); }
void GameEventLog::TrackRestartAtFail() { EventRoutes::Hub("FAIL_RESTART"); }
void GameEventLog::TrackNextLevel() { EventRoutes::Hub("COMPLETE_NEXT"); }
void GameEventLog::TrackSkipNormalLevel() { EventRoutes::Hub("SKIP_NORMAL_LEVEL"); }
void GameEventLog::TrackGameOver() { EventRoutes::Hub("GAME_OVER"); }

void GameEventLog::TrackFailTime(int failCount) {
  if (failCount >= 1 && failCount <= 15) EventRoutes::Hub("FAIL_X_TIMES", {{"fail_count", ToText(failCount)}});
  if (failCount >= 2 && failCount <= 5) EventRoutes::Hub("FAIL_" + ToText(failCount) + "_TIMES");
}

void GameEventLog::CheckInternetAndTrack() {
  if (Device::IsConnected()) return EventRoutes::Hub("PlayWithInternet");
  EventRoutes::Hub("PlayWithoutInternet");
  if (const auto controller = Scene::FindFirst<NoInternetController>()) controller->ShowNoInternetBanner();
}

// ---------------------------------------------------------------- time up and continues

void GameEventLog::TrackShowTimeUp() {
  EventRoutes::Hub("TO_CONTINUE");
  PlayerDataManager::IncreaseValue(PlayerDataEnum::TimeUpCount);
  PlayerDataManager::PrintValue<int>(PlayerDataEnum::TimeUpCount);
  const int count = PlayerDataManager::GetValue<int>(PlayerDataEnum::TimeUpCount);
  if (kTimeUpCounts.contains(count)) TrackFacebookDirect("TimeUp_" + ToText(count));
}

void GameEventLog::TrackOutOfBox() { EventRoutes::Hub("OUT_OF_BOX"); }
void GameEventLog::TrackContinueOutOfBoxAndIncreaseTime() { EventRoutes::Hub("CONTINUE_2_CASES"); }

void GameEventLog::TrackContinue(ContinueType continueType) {
  if (IsNamed(continueType)) EventRoutes::Hub("CONTINUE_GAME", {{"continue_type", ToLower(ToText(continueType))}});
  PlayerDataManager::IncreaseValue(PlayerDataEnum::ContinueCount);
}

// ---------------------------------------------------------------- stars and streaks

void GameEventLog::TrackClaimStar() { EventRoutes::Hub("MULTI_NORMAL"); }
void GameEventLog::TrackClaimMultiStar(bool isMultiMaxBig) {
  EventRoutes::Hub("MULTI_RV_CLAIM", {{"progressbar", isMultiMaxBig ? "xMax_Big" : "xMax_Small"}});
}
void GameEventLog::TrackClaimStarVideo(int temp) {
  if (temp == 3) CountForLife("starVideo3Count");
}
void GameEventLog::TrackUFO(int UFOLevel) { EventRoutes::Hub("REACH_UFO", {{"level", UFOLevel}}); }
void GameEventLog::TrackResetUFO() { EventRoutes::Hub("RESET_UFO"); }

void GameEventLog::TrackComboStreak(int streak) {
  const ValueMap parameters = {{"param_placement", ToText(streak)}};
  EventRoutes::Firebase("Combo_Streak", parameters);
  ::Log::Info("TrackComboStreak: " + EventTracking::ToDebugString(parameters));
}

// ---------------------------------------------------------------- boosters

void GameEventLog::TrackUseBoosterFreeze() {
  CountForLife("useFreezeCount");
  EventRoutes::Hub("UseFreeze");
}
void GameEventLog::TrackUseBoosterHint() { EventRoutes::Hub("UseHint"); }

void GameEventLog::TrackNoBooster(BoosterType boosterType) {
  Guard(nullptr, "NO_BOOSTER", [&] { EventRoutes::Firebase("NO_BOOSTER", {{"param_placement", ToText(boosterType)}}); });
}

void GameEventLog::TrackUseExtraBox(int level, ExtraBoxState extraBoxState) {
  static const std::map<ExtraBoxState, std::string> uses = {{ExtraBoxState::FreeUse, "active_by_free"},
                                                            {ExtraBoxState::UseCoin, "active_by_coin"},
                                                            {ExtraBoxState::WatchVideo, "active_by_video"},
                                                            {ExtraBoxState::Quantity, "active_by_quantity"}};
  const auto use = uses.find(extraBoxState);
  EventRoutes::Firebase("ExtraBox", {{"level", level}, {"product_id", use == uses.end() ? "" : use->second}});
}

// ---------------------------------------------------------------- touches, ads and skins

void GameEventLog::LogUseTap() {
  if (!std::exchange(isLogedTap.Get(), true)) EventRoutes::Firebase("user_tap");
}
void GameEventLog::LogUseDrag() {
  if (!std::exchange(isLogedDrag.Get(), true)) EventRoutes::Firebase("user_drag");
}
void GameEventLog::LogStartAdbreak() { EventRoutes::Firebase("start_ad_break"); }
void GameEventLog::LogFinishAdbreak() { EventRoutes::Firebase("finish_ad_break"); }
void GameEventLog::LogCanShowSplashAd() { EventRoutes::Firebase("can_show_splash_ad"); }
void GameEventLog::LogOnWatchVideoToUnlockSkin(bool isRewarded, const std::string& skinName) {
  EventRoutes::Firebase("video_to_unlock_skin", {{"is_rewarded", RewardedText(isRewarded)}, {"skin_name", skinName}});
}
void GameEventLog::LogOnWatchVideoToPlayOn(bool isRewarded) {
  EventRoutes::Firebase("video_to_play_on", {{"is_rewarded", RewardedText(isRewarded)}});
}
void GameEventLog::LogUnlockSkin(int value) { EventRoutes::Firebase("user_unlock_" + ToText(value) + "_skins"); }

void GameEventLog::LogSpendCreditsEvent(const std::string&, double) {}
void GameEventLog::LogCompleteTutorialEvent(bool) {}
