#include "game/analytics/event_tracking.h"
#include "game/analytics/events/event_routes.h"
#include "game/analytics/events/game_event_log.h"
#include "game/meta/space_mission/space_mission_manager.h"
#include "game/minigames/hub/state_mini_games.h"
#include "game/offers/vip_subscription/state_vip_subscription.h"
#include "game/player/game_data.h"

namespace {
constexpr const char* EventName = "WeeklyChallenge";
}

// ---------------------------------------------------------------- rewards and mini games

void GameEventLog::TrackShowDailyReward() { EventRoutes::Firebase("ShowDailyReward"); }
void GameEventLog::TrackDailyReward(int dayCount, bool isBonus) {
  const char* reason = !isBonus ? "Claim" : StateVipSubscription::IsSubscribed() ? "Claim Vip" : "Claim Bonus";
  EventRoutes::Firebase("DailyReward", {{"product_id", dayCount}, {"reason", reason}});
}
void GameEventLog::TrackClaimChest(bool isStarChest, bool isBonus) {
  Guard(nullptr, "a chest's event", [&] {
    EventRoutes::Firebase(isStarChest ? "ClaimStarChest" : "ClaimLevelChest", {{"reason", ToText(isBonus)}});
  });
}

void GameEventLog::TrackShowMiniGame() { EventRoutes::Firebase("MINIGAME_POPUPSHOW"); }
void GameEventLog::TrackStartMiniGame(int gameIndex) {
  EventRoutes::Firebase("MINIGAME_START", {{"param_placement", StateMiniGames::MiniGameTrackingIds.at(static_cast<size_t>(gameIndex))}});
}
void GameEventLog::TrackEndMiniGame(int gameIndex, bool isComplete) {
  const std::string id = StateMiniGames::MiniGameTrackingIds.at(static_cast<size_t>(gameIndex));
  EventRoutes::Firebase("MINIGAME_END", {{"param_placement", id + (isComplete ? "_win" : "_lose")}});
}

// ---------------------------------------------------------------- timed features

void GameEventLog::TrackStartSpaceMission() {
  const StageInfoStatus stage = SpaceMissionManager::I()->stageManager->CurrentStageInfo;
  EventRoutes::Firebase("Start_Space_Mission", {{"param_placement", stage.currentStageDisplay}});
}
void GameEventLog::TrackEndSpaceMission(bool isWin) {
  const auto manager = SpaceMissionManager::I();
  const StageInfoStatus stage = manager->stageManager->CurrentStageInfo;
  EventRoutes::Firebase("Finish_Space_Mission", {{"param_placement", stage.currentStageDisplay},
                                                 {"reason", isWin ? "win" : "lose"},
                                                 {"space_mission_id", manager->GetJoinedEventName()},
                                                 {"current_step", stage.currentStep}});
}

void GameEventLog::TrackShowMysticCauldron(const std::string& reason) { EventRoutes::Firebase("mystic_cauldron_show", {{"reason", reason}}); }
void GameEventLog::TrackMysticCauldronClaim(int index) { EventRoutes::Firebase("mystic_cauldron_claim", {{"index", index}}); }
void GameEventLog::TrackMCElixirsPurchaseShow() { EventRoutes::Firebase("elixirs_popup_show"); }
void GameEventLog::TrackEventNewCheckpointProgress(int amount, int eventId) {
  EventRoutes::Hub(EventName, {{"index", amount}, {"weekly_event_id", eventId}});
}

// ---------------------------------------------------------------- shop and offers

void GameEventLog::TrackOpenShop() { EventRoutes::Firebase("OPEN_SHOP"); }
void GameEventLog::TrackOpenShopMoreOffer() { EventRoutes::Firebase("OPEN_MOREOFFER"); }
void GameEventLog::TrackBuyPiggyBank(const std::string& location) {
  EventRoutes::Firebase("PiggyLocation", {{"location", location}});
  ::Log::Info("Tracked event PiggyLocation with param value is: " + location);
}
void GameEventLog::TrackBuyRemoveAds(const std::string& location) { EventRoutes::Hub("BUY_REMOVE_ADS", {{"location", location}}); }
void GameEventLog::TrackBuyEventOffer() { EventRoutes::Hub("BUY_EVENT_OFFER"); }
void GameEventLog::TrackClickButtonRemoveAd(const std::string& key, const std::string& value) { EventRoutes::Hub("clickButton", {{key, value}}); }

// ---------------------------------------------------------------- settings, accounts and the social screens

void GameEventLog::TrackSwitchTheme() { EventRoutes::Hub("SELECT_THEME", {{"mode", GameData::IsDarkTheme() ? "dark" : "light"}}); }
void GameEventLog::TrackLoginFacebookSuccessful() { EventRoutes::Hub("LOGIN_FACEBOOK"); }
void GameEventLog::TrackLoginGameCenterSuccessful() { EventRoutes::Hub("LOGIN_APPLE"); }
void GameEventLog::TrackLoginAppleIdSuccessful() { EventRoutes::Hub("LOGIN_APPLE_ID"); }
void GameEventLog::TrackDeleteAccount() { EventRoutes::Firebase("Delete_Account"); }
void GameEventLog::TrackOpenSetupProfileInLeaderboard() {
  ::Log::Info("Track event ss_profile_setup_lb");
  EventRoutes::Firebase("ss_profile_setup_lb");
}
void GameEventLog::TrackOpenSetupProfileInGuild() {
  ::Log::Info("Track event ss_profile_setup_team");
  EventRoutes::Firebase("ss_profile_setup_team");
}
void GameEventLog::TrackEventSocial(const std::string& eventName, ValueMap para) {
  Log("Social track event " + eventName + (para ? ", param: " + EventTracking::ToDebugString(para) : ""));
  EventRoutes::Hub(eventName, para ? para : ValueMap());
}
