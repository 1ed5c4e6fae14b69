/*
 * Shows the screen after a won level: what was gained, progress towards the next pack, and the
 * ways on. OnEnter fills it from the level still held by the game manager, and the layout follows
 * one frame later, when the banners are known. While the race's banner is shown, OnLateUpdate
 * keeps fitting the panel between the screen's top and the buttons. Next and Home share isLeaving,
 * so one of them acts per opening; Next leads to a popup, Home to the home screen, perhaps after a
 * login reminder or an ad.
 */
#include "game/flow/level_end/state_clear.h"

#include "engine/ui/graphics/icon.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"
#include "game/ads/ads_limiter.h"
#include "game/ads/ads_manager.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/buttons/g_button.h"
#include "game/app/connectivity/no_internet_controller.h"
#include "game/app/home_buttons/home_open_location.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/popups/rating_cotroller.h"
#include "game/app/state_manager.h"
#include "game/core/constant.h"
#include "game/core/helpers/extension_methods.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/sound/audio_system.h"
#include "game/core/time_from_event_helper.h"
#include "game/flow/game_manager.h"
#include "game/flow/go_home.h"
#include "game/levels/difficulty/level_difficulty_reward_utils.h"
#include "game/levels/packs/new_pack_controller.h"
#include "game/meta/chests/chest_utilities.h"
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"
#include "game/meta/win_streak/panel_increase_ufo_rush.h"
#include "game/meta/win_streak/ufo_data.h"
#include "game/online/screens/state_facebook_login.h"
#include "game/player/player_data_manager.h"

DESCRIBE(StateClear,
         FIELDS(RtPanelMain, ButtonNext, ButtonHome, ButtonContinue, RewardReady, TextTitle, ProgressImage, ProgressText, HasPackToUnlockPart,
                NoPackToUnlockPart, NewPackPart, textStars, textLevels, celebration) OPERATIONS(OnNextClicked, OnHomeClicked))

using VormelLibs::UFO::PanelIncreaseUFORush;
using VormelLibs::UFO::UFOData;

static int WonLevel() { return GameManager::I()->currentLevel + 1; }   // as players count
static void ShowRace(bool isShown) {
  if (SpaceMissionSyncToMain::Exists()) SpaceMissionSyncToMain::I()->ShowMiniBottomBanner(isShown, isShown);
}

// ---------------------------------------------------------------- opening

void StateClear::OnEnter(bool isAnim) {
  isLeaving = false;
  UpdateUIUFO();
  ShowRace(true);
  UpdateRatingLevelDataFromFirebase();
  count++;
  AudioSystem::playEffect("Win Orchestral");
  // Switching each part off and on makes it start anew even if it was still active from an earlier
  // win.
  for (const Ref<Node>& part : celebration) {
    part->SetActive(false);
    part->SetActive(true);
  }
  GameState::OnEnter(isAnim);
  UpdateUIMain();
}

void StateClear::UpdateUIUFO() {
  if (const Ref<PanelIncreaseUFORush> streak = PanelIncreaseUFORush::I()) {
    streak->InitUI();
    if (WonLevel() >= FirebaseRemoteConfigMgr::levelShowUFO) {
      streak->ShowPanel();
      GameEventLog::TrackUFO(UFOData::GetUFOLevel());
    }
  }
  // OnEnter calls ShowRace after this method, so whether the race's banner is showing can be read
  // only a frame later.
  ExtensionMethods::WaitForFrame(Ref<Component>(this), 1, [this] {
    const bool hasStrip = NoInternetController::I()->IsBannerActive();
    const bool hasRace = SpaceMissionSyncToMain::Exists() && SpaceMissionSyncToMain::I()->IsBottomBannerShowing();
    // Without an ad strip the panel stands at 50 whether or not there is a race. With a strip it
    // stands at 130 above a race and at 60 otherwise.
    RtPanelMain->SetAnchoredPosition({RtPanelMain->AnchoredPosition().x, !hasStrip ? 50.0f : hasRace ? 130.0f : 60.0f});
    MakeRoomForRace(hasRace, hasStrip);
  });
}

// The race's banner takes the place of the buttons: they move up, and what was won is a little smaller. Above the strip of an
// advertisement there is less room still.
void StateClear::MakeRoomForRace(bool hasRace, bool hasStrip) {
  const Ref<Node> place = RtPanelMain->Parent(), buttons = ButtonNext->GetNode()->Parent();
  isAboveRace = hasRace;
  place->SetLocalScale(Vec3::All(!hasRace ? 1 : hasStrip ? 0.8f : 0.86f));
  place->SetAnchoredPosition({0, !hasRace ? -190.0f : hasStrip ? -14.0f : -74.0f});
  buttons->SetAnchoredPosition({0, !hasRace ? 254.0f : hasStrip ? 564.0f : 414.0f});
}

// The panel unfolds: neither its stars leave the screen, nor does it reach the buttons.
void StateClear::OnLateUpdate() {
  // Runs each frame because the panel's height changes as it unfolds. The scale can only shrink
  // here, and MakeRoomForRace sets it back at the next opening.
  if (!isAboveRace) return;
  constexpr float kStars = 545, kRim = 36, kGap = 12;   // how far stars and rim reach beyond the panel's own height
  const Ref<Node> place = RtPanelMain->Parent(), buttons = ButtonNext->GetNode()->Parent();
  const float middle = RtPanelMain->AnchoredPosition().y, half = RtPanelMain->Size().y / 2, edge = place->Parent()->Size().y / 2;
  const float top = edge - kGap, bottom = buttons->AnchoredPosition().y + buttons->Size().y / 2 + kGap - edge;
  // Take a parent 1600 high, buttons 100 high at 414, and a panel 809 high at 50. The free span
  // runs from 788 down to -324, so the scale is 1112 / 1390 = 0.8. Both limits below then meet at
  // -11.6, which becomes the position. A smaller panel leaves a range between them, and the place
  // moves only if it lies outside.
  const float scale = std::min(place->LocalScale().x, (top - bottom) / (2 * half + kStars + kRim));
  const float highest = top - scale * (middle + half + kStars), lowest = bottom - scale * (middle - half - kRim);
  place->SetLocalScale(Vec3::All(scale));
  place->SetAnchoredPosition({0, std::max(std::min(place->AnchoredPosition().y, highest), lowest)});
}

void StateClear::UpdateRatingLevelDataFromFirebase() {
  // The setting reads as first level and interval: "12|4" asks at level 12 and then after 4 wins.
  // Unless both numbers can be read, both defaults apply, so a half-broken setting is not mixed
  // with them.
  const auto parts = Split(FirebaseRemoteConfigMgr::levelShowRating.Get(), "|");
  const auto first = ParseInt(parts.at(0)), interval = ParseInt(parts.size() == 2 ? parts[1] : "");
  levelWillShowRating = first && interval ? *first : 10;
  showRatingAfterXLevels = first && interval ? *interval : 5;
}

void StateClear::UpdateUIMain() {
  ButtonNext->Button()->SetInteractable(true);
  TextTitle->SetText(Format("LEVEL {0} CLEAR!", WonLevel()));
  ShowGains();
  ShowWayOn();
  UpdateNewPack();
}

void StateClear::ShowGains() {
  textStars->SetText(Format("+{0}", ChestUtilities::LastWonStars.Get()));
  textLevels->SetText("+1");
}

void StateClear::ShowWayOn() {
  // Three cases shut each other out. The first level offers Next alone, and a win that goes home
  // offers Continue alone. Otherwise Home is there, and a ready chest takes the place of Next and
  // of the title and makes the home button the main one.
  const bool isFirst = WonLevel() < 2;
  const bool goesHome = !isFirst && (FirebaseRemoteConfigMgr::WinGameBackHome || WillShowTagUI());
  const std::string chest = isFirst || goesHome ? "" : ReadyChest();
  const bool isChestReady = !chest.empty();
  ButtonContinue->SetActive(goesHome);
  ButtonNext->SetActive(!goesHome && !isChestReady);
  ButtonHome->SetActive(!goesHome && !isFirst);
  ButtonHome->Find("SmallButtonHome")->SetActive(!isChestReady);
  ButtonHome->Find("MainButtonHome")->SetActive(isChestReady);
  RewardReady->SetActive(isChestReady);
  RewardReady->Find("Icon")->Get<Icon>()->SetModel(chest);
  TextTitle->SetActive(!isChestReady);
}

bool StateClear::WillShowTagUI() const { return LevelDifficultyRewardUtils::WinMultiplier(WonLevel()) > 1; }

std::string StateClear::ReadyChest() const {
  const auto pending = [](PlayerDataEnum entry) { return PlayerDataManager::GetValue<int>(entry); };
  // What was won but is still kept in the temporary entries counts too, so the chest is announced
  // before home adds it up. The level chest is checked first and wins if both are ready.
  if (pending(PlayerDataEnum::LevelChestValue) + pending(PlayerDataEnum::TempDataLevelChest) >=
      ChestUtilities::GetLevelChestRewardNext() * Constant::LEVEL_CHEST_REWARD_TIME)
    return "ready level chest";
  const int stars = ChestUtilities::GetStarChestProgress() + pending(PlayerDataEnum::TempDataStarChest);
  return stars >= Constant::STAR_CHEST_REWARD_TIME ? "ready star chest" : "";
}

// ---------------------------------------------------------------- the next pack of toys

void StateClear::UpdateNewPack() {
  const bool hasPack = NewPackController::HasPackToUnlock();
  // A false flag hides the part for one opening: its value is used here and set back to true in
  // the same step.
  NewPackPart->SetActive(std::exchange(ShouldShowNewPackPart.Get(), true));
  HasPackToUnlockPart->SetActive(hasPack);
  NoPackToUnlockPart->SetActive(!hasPack);
  if (hasPack) IncreaseProgressAnimation();
}

void StateClear::ShowProgress(float amount) {
  ProgressImage->SetFillAmount(amount);
  // Rounded to the nearest whole number, so 0.666 reads as %67 instead of %66.
  ProgressText->SetText("%" + ToText(static_cast<int>(std::nearbyint(amount * 100))));
}

void StateClear::IncreaseProgressAnimation() {
  // At least 1, because the share below divides by it.
  const int played = NewPackController::GetLevelProgressUnlockPack(), needed = std::max(NewPackController::LevelsToUnlockNewPack(), 1);
  if (played < 1) return ShowProgress(0);
  const auto share = [=](int levels) { return static_cast<float>(levels) / static_cast<float>(needed); };
  // Starts from the share before this win: with 3 of 5 levels played the bar stands at 40 percent
  // and then grows to 60. Taps are locked until it arrives, 1.3 seconds in all.
  ShowProgress(share(played - 1));
  _canvasGroup->SetInteractable(false);
  tween::Number(share(played - 1), share(played), 1, [this](float amount) { ShowProgress(amount); }).Delay(0.3f).Target(this).OnComplete([this] {
    _canvasGroup->SetInteractable(true);
  });
}

// ---------------------------------------------------------------- the way on

bool StateClear::ShouldAskForRating() const {
  const int level = WonLevel();
  // With 10 and 5, winning level 10 asks at once, while a later level asks only after this screen
  // has opened at least 5 times. Either way the time since the last request must suffice too.
  return (level == levelWillShowRating || (level > levelWillShowRating && count >= showRatingAfterXLevels)) && !RatingCotroller::isRated() &&
         TimeFromEventHelper::MeetConditionToExecuteNextEvent(RATING_KEY);
}

void StateClear::OnNextClicked() {
  // The first tap on Next or Home sets the flag, and further taps on either do nothing until
  // OnEnter clears it.
  if (std::exchange(isLeaving, true)) return;
  ShowRace(false);
  ButtonNext->Button()->SetInteractable(false);
  // Settled once, before OnEventExecute records the request, because the condition it reads may no
  // longer hold afterwards.
  const bool asksForRating = ShouldAskForRating();
  Close();
  if (asksForRating) TimeFromEventHelper::OnEventExecute(RATING_KEY);
  StateManager::I()->LoadPopup(asksForRating ? "Rating" : StateFacebookLogin::CanShowRemind() ? "FacebookLogin" : "StateBoosterSelect");
}

void StateClear::OnHomeClicked() {
  if (std::exchange(isLeaving, true)) return;
  ShowRace(false);
  HomeOpenLocationHelper::HomeOpenLocation = HomeOpenLocation::LevelComplete;
  HomeVisit::ShouldPlayAnimationIncreaseProgress = true;
  if (StateFacebookLogin::CanShowRemind()) {
    Close();
    return StateManager::I()->LoadPopup("FacebookLogin");
  }
  // The ad's callback may come much later, so the lambda holds its own reference to the screen.
  const auto leave = [self = Ref<StateClear>(this)] {
    self->Close();
    GoHome();
  };
  // No ad before the third level is won, when the limiter refuses, or when wins lead home anyway.
  // After an ad the player leaves whatever its result.
  if (!AdsLimiter::CanShowInter(AdsLimitType::Normal) || WonLevel() < 3 || FirebaseRemoteConfigMgr::WinGameBackHome) return leave();
  AdsManager::I()->ShowInterstitial([leave](bool) { leave(); }, "WinHome", true, NoInternetController::CanShowStateNoAds());
}

void StateClear::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  // Hiding begins one level before the panel is first shown: with a threshold of 10, from level 9
  // on. The delay lets the screen's own exit finish first.
  if (WonLevel() + 1 < FirebaseRemoteConfigMgr::levelShowUFO) return;
  tween::Call(DurationOut(), [] {
    if (const Ref<PanelIncreaseUFORush> streak = PanelIncreaseUFORush::I()) streak->HidePanel();
  });
}
