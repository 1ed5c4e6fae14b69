/*
 * Decides what home opens by itself and keeps its feature buttons up to date. CheckToShowPopup
 * picks one of two walks by GetShowHomeCount(); a step returns true once it has taken the screen,
 * and the || chain stops there, so the order of the calls is the priority. CheckPopupAvailable
 * goes through the same features by their string ids, but only refreshes their buttons. The weekly
 * challenge has its own path, because a pending animation counts as shown and ends the walk too.
 */
#include "game/home/auto_show_popup_handler.h"

#include "engine/time/tween.h"
#include "game/ads/ads_manager.h"
#include "game/ads/no_ads/remove_ad_button.h"
#include "game/app/effects/animation_queue_controller.h"
#include "game/app/home_buttons/delegate_button_manager.h"
#include "game/app/home_buttons/home_open_location.h"
#include "game/app/state_manager.h"
#include "game/core/asset_loader.h"
#include "game/core/constant.h"
#include "game/home/state_home.h"
#include "game/levels/packs/special_pack.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/meta/mission_pass/mission_pass_manager.h"
#include "game/meta/owed_rewards.h"
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"
#include "game/meta/weekly_challenge/weekly_challenge_action_implement.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/offers/endless_offer/hooks/endless_offer_sync_to_main.h"
#include "game/offers/vip_subscription/vip_subscription_data.h"

using Buttons = DelegateButtonManager;

// Gives the registered buttons that have no check of their own here, in the order of AllIds(). An
// id that gets its own check must also be added to kNamed, or it would be asked twice. The set
// also holds ids that no walk asks for, such as play_button and the two chests, which keeps them
// out of the popups.
std::vector<std::string> AutoShowPopupHandler::OtherButtons() {
  static const std::set<std::string> kNamed = {"daily_offer",    "daily_reward",     "endless_offer",   "event_offer",   "level_chest",
                                               "magic_cauldron", "mini_game",        "mission_pass",    "piggy_bank",    "play_button",
                                               "remove_ad",      "seasonal_offer",   "space_mission",   "special_offer", "star_chest",
                                               "team_offer",     "vip_subscription", "weekly_challenge"};
  std::vector<std::string> ids = Buttons::AllIds();
  std::erase_if(ids, [](const std::string& id) { return kNamed.contains(id); });
  return ids;
}

void AutoShowPopupHandler::Init(const ValueMap& references) {
  if (!references) return;
  // A key that is absent leaves the earlier reference in place, so Init may be called again with
  // only some of them. The type to read is taken from the member passed in.
  const auto take = [&]<class T>(const char* key, Ref<T>& into) {
    if (references.Has(key)) into = references.Get(key).Get<Ref<T>>();
  };
  take("button_endless_offer", ButtonEndlessOffer);
  take("mission_pass_button", MissionPassButton);
  take("left_panel_transform", LeftBtnsParentTransform);
  take("state_home", StateHome);
}

// ---------------------------------------------------------------- the decision

void AutoShowPopupHandler::CheckToShowPopup(bool hasAnim) {
  const auto self = I();
  // A skip lasts for one visit: while the count still equals the stored one the challenge stays
  // skipped, and with the next count it is asked again.
  if (GetShowHomeCount() != self->LastTimeSkipWeeklyChallenge) self->SkipWeeklyChallenge = false;
  // Comes before both walks, since their checks open popups and would put a second one over the
  // first.
  if (StateManager::I()->AnyShowingPopup()) return Log::Error("StateHome - CheckToShowPopup - Any Popup Showing true");
  // A count of 0 means the game has just been opened; from 1 on the player has come back to home.
  GetShowHomeCount() < 1 ? self->AutoShowPopupWhenOpenGame(hasAnim) : self->AutoShowPopupWhenBackToHome(hasAnim);
}

static bool IsPassAskedFor() {
  const auto pass = MissionPassMainController::I()->GetManager(Constant::KeyMissionPass);
  return pass && pass->WillOpenMissionPass;
}

// In both, the first feature that opens its popup ends the walk. Whoever started the game by a link sees what he came for before the news.
bool AutoShowPopupHandler::AutoShowPopupWhenOpenGame(bool hasAnim) {
  // The reference is to the stored id itself, and exchange empties it while passing on the old
  // value. Without that the same link would open its popup again on the next visit. Other ids are
  // left untouched.
  if (std::string& feature = HomeVisit::FeatureIdToOpen; feature == "event_offer" && Buttons::HasButton(feature)) {
    Buttons::OnOpenDeepLink(std::exchange(feature, ""));
    return true;
  }
  // A pass that was asked for moves ahead of the weekly challenge. If it does not open, the walk
  // goes on and reaches the pass once more in its normal place.
  if (IsPassAskedFor() && CheckAutoShowMissionPass()) return true;
  // The checks are not mere questions: each may open its popup. If the daily reward opens, nothing
  // after it is called, so moving a line changes what the player sees.
  return (!SkipWeeklyChallenge && CheckAutoShowWeeklyChallenge(false).shown) || CheckAutoShowDailyReward(hasAnim) || CheckAutoShowOwedRewards() ||
         CheckAutoShowEventOffer(hasAnim) || SpaceMissionSyncToMain::AbleToShowAutoPopup() || CheckAutoShowMagicCauldron() ||
         CheckAutoShowMissionPass() || SpecialPackDataExtension::CheckAutoShowSpecialPack();
}

bool AutoShowPopupHandler::AutoShowPopupWhenBackToHome(bool hasAnim) {
  // Asked before the test for Pause, so a pending weekly animation still plays for a player who
  // left a level.
  if (!SkipWeeklyChallenge && CheckAutoShowWeeklyChallenge(false).shown) return true;
  if (HomeOpenLocationHelper::HomeOpenLocation == HomeOpenLocation::Pause) return false;   // who left a level wants to be left alone
  // Differs from the walk at opening in more than length: event offers come after the mission pass
  // here, and before it there. Keep the two lists apart when adding a feature.
  return CheckAutoShowDailyReward(hasAnim) || CheckAutoShowOwedRewards() || CheckAutoShowPopupRenewNotification(true) || CheckAutoShowTeamOffer() ||
         SpaceMissionSyncToMain::AbleToShowAutoPopup() || CheckAutoShowMagicCauldron() || CheckAutoShowMissionPass() ||
         CheckAutoShowEventOffer(hasAnim) || SpecialPackDataExtension::CheckAutoShowSpecialPack() || EndlessOfferSyncToMain::AbleToShowAutoPopup() ||
         CheckAutoShowVipSubscription() || CheckAutoShowSpecialOffer(hasAnim) || CheckAutoShowPiggyBank(hasAnim) ||
         CheckAutoShowDailyOffer(hasAnim) || CheckAutoShowMiniGames(hasAnim) || CheckAutoShowOthers(hasAnim);
}

bool AutoShowPopupHandler::CheckAutoShowDailyReward(bool hasAnim) { return Buttons::CheckAutoShow("daily_reward", hasAnim); }
bool AutoShowPopupHandler::CheckAutoShowOwedRewards() { return OwedRewards::Any() && CheckAutoShowMissionPass(); }   // whose button hands them out
bool AutoShowPopupHandler::CheckAutoShowEventOffer(bool hasAnim) {
  return Buttons::CheckAutoShow("event_offer", hasAnim) || Buttons::CheckAutoShow("seasonal_offer", hasAnim);   // one of them at most
}
// This one and the next three pass true themselves, so the caller's hasAnim does not reach them.
bool AutoShowPopupHandler::CheckAutoShowMagicCauldron() { return Buttons::CheckAutoShow("magic_cauldron", true); }
bool AutoShowPopupHandler::CheckAutoShowMissionPass() { return Buttons::CheckAutoShow("mission_pass", true); }
bool AutoShowPopupHandler::CheckAutoShowTeamOffer() { return Buttons::CheckAutoShow("team_offer", true); }
bool AutoShowPopupHandler::CheckAutoShowVipSubscription() { return Buttons::CheckAutoShow("vip_subscription", true); }
bool AutoShowPopupHandler::CheckAutoShowSpecialOffer(bool hasAnim) { return Buttons::CheckAutoShow("special_offer", hasAnim); }
bool AutoShowPopupHandler::CheckAutoShowPiggyBank(bool hasAnim) { return Buttons::CheckAutoShow("piggy_bank", hasAnim); }
bool AutoShowPopupHandler::CheckAutoShowDailyOffer(bool hasAnim) { return Buttons::CheckAutoShow("daily_offer", hasAnim); }
bool AutoShowPopupHandler::CheckAutoShowMiniGames(bool hasAnim) { return Buttons::CheckAutoShow("mini_game", hasAnim); }
bool AutoShowPopupHandler::CheckAutoShowOthers(bool hasAnim) {
  const auto others = OtherButtons();
  // Stops at the first id that opens something; the remaining ids are not asked.
  return std::any_of(others.begin(), others.end(), [=](const std::string& id) { return Buttons::CheckAutoShow(id, hasAnim); });
}
bool AutoShowPopupHandler::CheckAutoShowPopupRenewNotification(bool isRenew) {
  return VipSubscriptionManager::I()->CheckAutoShowPopupRenewNotification(isRenew);
}

// ---------------------------------------------------------------- the weekly challenge

static bool KnowsItsChallenge() {
  // Saved progress is enough without a fetched config, so a challenge already begun goes on when
  // the fetch fails.
  const auto configs = WeeklyChallengeConfigDataHandler::I();
  return WeeklyProgressManager::HasSavedData() || (configs && configs->Result() == FetchConfigResult::success);
}

// What was collected flies into its button, once home has settled.
static void QueueWeeklyAnimation(const Ref<WeeklyChallengeManager>& challenge) {
  const auto queue = AnimationQueueController::I();
  // Without a queue nothing would ever lower the flag, so it is done here.
  if (!queue) return void(StateHome::ShouldPlayAnimationWeeklyChallenge = false);
  // Touches are blocked on both sides before the animation starts. Progress and the host's
  // callback may each be absent and are tested separately.
  const auto start = [challenge] {
    if (const auto& progress = *WeeklyProgressManager::Instance) progress->SetTempCollectedCount(0);
    challenge->OnTogglePreventTouch(true);
    if (const auto& host = *WeeklyChallengeActionImplement::OnTogglePreventTouch) host(true);
    challenge->StartAnimation();
  };
  const auto end = [] {
    Log::Info("CheckAutoShowWeeklyChallenge5");
    StateHome::ShouldPlayAnimationWeeklyChallenge = false;
  };
  // The first entry is busy as long as the challenge animates. The second is never busy and exists
  // for its start function, which lowers the flag after the first. Both must be queued before
  // StartAnimation.
  queue->AddAnimation([challenge] { return challenge && challenge->Animating(); }, start, 0);
  queue->AddAnimation([] { return false; }, end, 0);
  queue->StartAnimation();
}

AutoShowPopupHandler::WeeklyChallenge AutoShowPopupHandler::CheckAutoShowWeeklyChallenge(bool increaseProgressOnly) {
  // Lowered first, so that each early return below leaves it false; only the pending branch raises
  // it.
  StateHome::ShouldPlayAnimationWeeklyChallenge = false;
  const auto challenge = WeeklyChallengeManager::I();
  if (!challenge || !KnowsItsChallenge()) return {};
  Log::Info("CheckAutoShowWeeklyChallenge");
  if (challenge->CheckIfAnimationPending()) {
    Log::Info("CheckAutoShowWeeklyChallenge1");
    StateHome::ShouldPlayAnimationWeeklyChallenge = true;
    const auto& home = I()->StateHome;
    // Waits until home has faded in, and longer on the first visit. With a DurationIn of 0.4 that
    // makes 1.9 seconds at count 0 and 0.5 later; without a home reference only 1.5 or 0.1
    // remains.
    tween::Call((home ? home->DurationIn() : 0) + (GetShowHomeCount() == 0 ? 1.5f : 0.1f), [challenge] { QueueWeeklyAnimation(challenge); }).Scaled();
    // Reports shown although no popup is open yet, so that the walk ends and nothing covers the
    // coming animation.
    return {true, true};
  }
  // A caller that only wants progress gets the animation above, but no popup.
  if (increaseProgressOnly) return {};
  const bool shown = challenge->CheckAutoShowOrStartAnimation();
  Log::Info(shown ? "CheckAutoShowWeeklyChallenge2" : "CheckAutoShowWeeklyChallenge3");
  if (!shown) Log::Info("CheckAutoShowWeeklyChallenge4");
  return {shown, false};
}

void AutoShowPopupHandler::CheckWeeklyChallengeAvailable() {
  const auto challenge = WeeklyChallengeManager::I();
  if (!challenge || !KnowsItsChallenge()) return;
  Log::Info("CheckWeeklyChallengeAvailable");
  // An outdated challenge is first set up from what is at hand. Only if that is not valid does one
  // fetch and a second setup follow; there is no further retry. ForceUpdate runs in both cases.
  if (challenge->NeedUpdate()) {
    Log::Info("CheckWeeklyChallengeAvailable1");
    challenge->SetupChallengeData();
    if (!challenge->IsValid()) {
      WeeklyChallengeConfigDataHandler::I()->Fetch();
      challenge->SetupChallengeData();
    }
    challenge->ForceUpdate();
  } else {
    Log::Info("CheckWeeklyChallengeAvailable2");
    challenge->TryToUpdate();
  }
  challenge->EnterHomeScreen(true);
  const auto& level = *WeeklyChallengeActionImplement::GetCurrentLevel;
  // The host may not have supplied the function, so it is tested before the call. With a start
  // level of 20, level() at 19 gives 20 and sets the check as done, while 18 gives 19 and does
  // not.
  if (level && level() + 1 >= challenge->StartLevel()) challenge->SetDoneCheck(true);
}

// ---------------------------------------------------------------- which buttons there are

void AutoShowPopupHandler::CheckPopupAvailable(bool onEnter) {
  CheckPiggyBankAvailable();
  CheckChestAvailable();
  CheckDailyRewardAvailable();
  CheckSpecialOfferAvailable();
  CheckMissionPassAvailable();
  CheckDailyOfferAvailable();
  CheckMiniGameAvailable();
  CheckEventOfferAvailable();
  CheckRemoveAdAvailable();
  // Tied to entering, because it also calls EnterHomeScreen; a mere refresh of the buttons must
  // not count as another entry.
  if (onEnter) CheckWeeklyChallengeAvailable();
  CheckVipSubscriptionAvailable();
  I()->CheckEndlessOfferAvailable();
  CheckTeamOfferAvailable();
  for (const std::string& id : OtherButtons()) Buttons::CheckAvailable(id);
}

void AutoShowPopupHandler::CheckPiggyBankAvailable() {
  Buttons::CheckAvailable("piggy_bank");
  Buttons::UpdateUI("piggy_bank");
}
void AutoShowPopupHandler::CheckChestAvailable() {
  Buttons::CheckAvailable("star_chest");
  Buttons::CheckAvailable("level_chest");
}
void AutoShowPopupHandler::CheckDailyRewardAvailable() { Buttons::CheckAvailable("daily_reward"); }
void AutoShowPopupHandler::CheckSpecialOfferAvailable() { Buttons::CheckAvailable("special_offer"); }
void AutoShowPopupHandler::CheckMissionPassAvailable() { Buttons::CheckAvailable("mission_pass"); }
void AutoShowPopupHandler::CheckDailyOfferAvailable() { Buttons::CheckAvailable("daily_offer"); }
void AutoShowPopupHandler::CheckMiniGameAvailable() { Buttons::CheckAvailable("mini_game"); }
void AutoShowPopupHandler::CheckEventOfferAvailable() {
  Buttons::CheckAvailable("event_offer");
  Buttons::CheckAvailable("seasonal_offer");
}
void AutoShowPopupHandler::CheckVipSubscriptionAvailable() { Buttons::CheckAvailable("vip_subscription"); }
void AutoShowPopupHandler::CheckTeamOfferAvailable() { Buttons::CheckAvailable("team_offer"); }

void AutoShowPopupHandler::CheckRemoveAdAvailable() {
  const auto self = I();
  const bool isRemoved = AdsManager::I()->IsAdsRemoved();
  // Spawns the button once: only while ads are on, no instance exists and the left panel is known.
  // Later calls find the instance and take the other branch, which merely switches the button on
  // or off.
  if (!isRemoved && !*RemoveAdButton::Instance && self->LeftBtnsParentTransform) {
    Log::Info("AdsManager.I.IsAdsRemoved() is " + ToText(isRemoved) + ". Spawn button No Ad");
    if (const Ref<Node> original = AssetLoader::Loader().Load<Node>("HomeButtons/ButtonNoAd")) {
      self->buttonNoAd = Clone(original, self->LeftBtnsParentTransform);
      self->buttonNoAd->SetLocalScale({1, 1, 1});
      // Set at once, as the condition above relies on it to prevent a second button.
      RemoveAdButton::Instance = self->buttonNoAd;
    }
  } else if (self->buttonNoAd) {
    self->buttonNoAd->SetActive(!isRemoved);   // ads come back when a subscription ends
  }
  // Last, so that the check already meets a button spawned just now.
  Buttons::CheckAvailable("remove_ad");
}

// The holder follows the offer's own parts, and is switched off only when home closes.
void AutoShowPopupHandler::CheckEndlessOfferAvailable() const {
  if (!ButtonEndlessOffer) return;
  const int parts = ButtonEndlessOffer->ChildCount();
  Log::Info("buttonEndlessOffer childCount: " + ToText(parts));
  // The count guards the index: child 1 is read only when there are exactly two. With three parts
  // only the first one counts. If no part is active, nothing is changed here.
  if ((parts > 0 && ButtonEndlessOffer->Child(0)->IsActive()) || (parts == 2 && ButtonEndlessOffer->Child(1)->IsActive()))
    ButtonEndlessOffer->SetActive(true);
}

void AutoShowPopupHandler::InitProgressChest() {
  Buttons::SetValue("star_chest", 0);
  Buttons::SetValue("level_chest", 0);
}
void AutoShowPopupHandler::UpdateProgressChest() {
  for (const std::string chest : {"star_chest", "level_chest"}) {
    // The refresh comes before the reset, so the button is updated while the value is still there;
    // the other way round it would have only 0 to work with.
    Buttons::UpdateUI(chest);
    Buttons::SetValue(chest, 0);
  }
}
