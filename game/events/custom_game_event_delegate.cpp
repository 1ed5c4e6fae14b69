/*
 * Connects scheduled events to the game's levels, analytics, rewards, banner ads and loading
 * panel. On creation the component makes itself GameEventManager::Delegate, so events reach the
 * game only from then on.
 */
#include "game/events/custom_game_event_delegate.h"

#include "game/ads/ads_manager.h"
#include "game/analytics/firebase_analytics.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/player/game_data.h"
#include "game/player/rewards/reward_data.h"
#include "game/player/rewards/reward_type_manager.h"
#include "game/store/restore_panel.h"

DESCRIBE(CustomGameEventDelegate)

void CustomGameEventDelegate::OnCreate() { KVTGameEvent::GameEventManager::Delegate = this; }

// GameData's number is raised by one, so its 0 is reported as level 1.
int CustomGameEventDelegate::GetCurrentLevel() { return GameData::GetCurrentLevel() + 1; }
void CustomGameEventDelegate::TrackEvent(const std::string& eventName, const ValueMap& parameters) {
  AFramework::Analytics::FirebaseAnalytics::Track(eventName, parameters);
}

// By what events call a reward: how the game calls it.
static const std::map<std::string, std::string, std::less<>> kCodes = {
    {"C", "C"}, {"c", "C"}, {"coin", "C"}, {"H", "H"},         {"F", "F"},         {"M", "M"},         {"E", "E"},
    {"U", "U"}, {"S", "S"}, {"B", "B"},    {"ETime", "ETime"}, {"BTime", "BTime"}, {"MTime", "MTime"},
};

void CustomGameEventDelegate::OnGetRewards(const Rewards& rewards, Ref<KVTGameEvent::GameEvent>) {
  for (const auto& [code, amount] : rewards) {
    const auto known = kCodes.find(code);
    // Skips just this entry; the others are still given. Of {"coin", 5}, {"X", 2} and {"H", 0},
    // only the first counts, as 5 of "C".
    if (amount < 1 || known == kCodes.end()) continue;
    GameData::IncreaseReward({DailyReward::RewardTypeManager::OfGame()->GetRewardType(known->second), amount}, 1);
  }
}

// The banner and the background behind it belong to two different objects, so they must be
// switched together, or one would show without the other.
void CustomGameEventDelegate::SetEnableBannerAds(bool enable) {
  const auto ads = AdsManager::I();
  const auto strip = NoInternetController::I();
  if (enable) {
    ads->ShowBanner();
    strip->ShowBannerBackgroud();
  } else {
    ads->HideBanner();
    strip->HideBannerBackground();
  }
}

void CustomGameEventDelegate::ShowLoadingPanel(const std::string& message) { VormelLibs::RestorePanel::Show(message); }
void CustomGameEventDelegate::HideLoadingPanel() { VormelLibs::RestorePanel::InstantHide(); }
