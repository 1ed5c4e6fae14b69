/*
 * Turns a link that reached the game into an opened feature. The part behind the first "?" names
 * the destination. If a tutorial, a level or another screen is in the way, a routine holds the
 * destination until home is free, and a newer link replaces the one that waits. A mission pass
 * that isn't initialized or an event offer without its button is noted in HomeVisit's shared state
 * instead of being opened.
 */
#include "game/home/deep_link_manager.h"

#include "engine/device/links.h"
#include "game/analytics/tracking_manager.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/links/cache_opened_feature_by_deep_link.h"
#include "game/app/screen_cover.h"
#include "game/app/state_manager.h"
#include "game/core/constant.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"

DESCRIBE(DeepLinkManager, OPERATIONS(onDeepLinkActivated))

static constexpr const char* kEventOffer = "event_offer";

// A level, also while it is only opening, or what would cover the link's popup: a tutorial, a screen beside the navigator's.
static bool IsInTheWay() {
  if (PanelTutorial::Shown()) return true;
  if (!StateManager::IsInstanceValid()) return false;
  // An empty screen name counts as free, just like "Home".
  const std::string screen = StateManager::I()->CurrentStateName();
  return StateManager::I()->IsBusy() || ScreenCover::Any() || (!screen.empty() && screen != "Home");
}

void DeepLinkManager::OnCreate() {
  Links::Came().Add(this, &DeepLinkManager::onDeepLinkActivated);
  if (Links::AtLaunch().empty())
    url = "[none]";
  else
    onDeepLinkActivated(Links::AtLaunch());
}

void DeepLinkManager::onDeepLinkActivated(const std::string& link) {
  if (!link.empty()) Log::Info(link);
  url = link;
  const std::vector<std::string> parts = Split(link, "?");
  const std::string destination = parts.size() > 1 ? parts[1] : "";
  if (destination == kEventOffer) CacheOpenedFeatureByDeepLink::AddFeature(destination);   // home shows its button from now on
  _opening.Stop();
  IsInTheWay() ? void(_opening = StartRoutine(OpenOnceFree(destination))) : Open(destination);
}

// The destination is taken by value, because the routine outlives the call that started it.
Routine DeepLinkManager::OpenOnceFree(std::string destination) {
  co_await While(IsInTheWay);
  Open(destination);
}

void DeepLinkManager::Open(const std::string& destination) {
  if (destination == "mission_pass_deeplink") OpenMissionPass();
  if (destination == "general_weekly_challenge") OpenWeeklyChallenge(destination);
  if (destination == kEventOffer) OpenEventOffer();
}

void DeepLinkManager::OpenMissionPass() {
  // Cleared first, so that it stays set only if the pass still isn't ready in this attempt.
  WillOpenMissionPass = false;
  const auto pass = MissionPassMainController::I()->GetManager(Constant::KeyMissionPass);
  if (!pass || !pass->initialized()) {
    Log::Info(pass ? "Will show mision pass 1" : "Will show mission pass 2");
    WillOpenMissionPass = true;
    return;
  }
  TrackingManager::I()->TrackEvent("Open_DeepLink_MP");
  if (!pass->IsNotEnoughLevel()) return StateManager::I()->LoadPopup("MissionPass");
  Log::Info("You not enough level");
  // A player below the needed level is told so only while the event runs.
  if (pass->IsInEvent()) StateManager::I()->LoadPopup("PanelNotEnoughLevel");
}

void DeepLinkManager::OpenWeeklyChallenge(const std::string& destination) {
  const auto challenge = WeeklyChallengeManager::I();
  WeeklyChallengeManager::OnDeepLinked(destination);
  if (challenge) challenge->AutoShowPopupNotification();
}

void DeepLinkManager::OpenEventOffer() {
  if (DelegateButtonManager::HasButton(kEventOffer))
    DelegateButtonManager::OnOpenDeepLink(kEventOffer);
  else
    HomeVisit::FeatureIdToOpen = kEventOffer;
}
