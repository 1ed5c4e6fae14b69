/*
 * Ties the race to the rest of the game: level results, connectivity, logins, racer names, rewards
 * and sounds pass through one component, which subscribes to the race's and the login's events
 * when it is created. A race starts in TryInit, reached from the static entry, from a login or
 * profile update and from the return of the connection. These paths share the flags for a missing
 * connection and for names at hand, which have to be right before TryInit reads them. Racer lists
 * are saved as they are made, and offline the saved one is taken up again.
 */
#include "game/meta/space_mission/hooks/space_mission_sync_to_main.h"

#include "engine/scene/assets.h"
#include "game/ads/bot_banner_position_by_ads_banner.h"
#include "game/analytics/events/game_event_log.h"
#include "game/app/home_buttons/home_visit.h"
#include "game/app/state_manager.h"
#include "game/core/connectivity_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/core/time_from_event_helper.h"
#include "game/levels/level_rule.h"
#include "game/meta/space_mission/hooks/space_mission_sync_keys.h"
#include "game/meta/space_mission/race/moving_manager.h"
#include "game/meta/space_mission/race/racer_names.h"
#include "game/meta/space_mission/season/data_manager.h"
#include "game/meta/space_mission/space_mission_manager.h"
#include "game/offers/shop/state_shop.h"
#include "game/online/social_listener.h"
#include "game/online/user_manager.h"
#include "game/player/game_data.h"
#include "game/player/rewards/floating_reward_layout.h"
#include "game/player/rewards/reward_type_manager.h"
#include "game/store/restore_panel.h"

DESCRIBE(SpaceMissionSyncToMain,
         FIELDS(nameText, fakeAIName, aiAvaDefaultList, defaultUserName, botBannerPositionChecker)
             OPERATIONS(ForceOpenSpaceMissionAfterClickActiveBtn, OnClickNoInternetBtn, BlockOtherHomeAutoShow, ResetOtherHomeAutoShow, CheckAutoShow,
                        TrackStartEvent, TrackEndEvent, PlayPopupStartSound, PlayIncreaseStepSound, PlayDownStepSound, PlayWinFlySound,
                        PlayRewardOpenChestSound, PlayMusicSound, StopStartPopupSound, OnCloseScreen))
DESCRIBE(SM_TriggerHomeBtnBlockAutoshow, OPERATIONS(OnTriggerBlockAutoShow))

static void Lose() { SpaceMissionSyncToMain::SetWinLoseSpaceMissionAfterPlay(false); }
// True means that the matter is settled, with or without a loss. False comes back while the player
// is in a race but the component has no mission yet or no connection; nothing is taken away then.
// With no component at all the code goes on to Lose, which does nothing, and still answers true.
static bool LoseUnseen() {
  if (DataManager::LoadStartPnlStatus() != 1) return true;   // who doesn't race loses nothing
  if (SpaceMissionSyncToMain::Exists() && !SpaceMissionSyncToMain::IsInitialized()) return false;
  Log::Info("ResetSpaceMission");
  Lose();
  return true;
}
// With 5 steps in the stage, 1 to 4 give true, 0 and 5 give false. The existence check comes first
// because GetTotalStepInStage goes to the race without one.
static bool HasSteps() {
  if (!SpaceMissionSyncToMain::Exists()) return false;
  const int step = SpaceMissionSyncToMain::GetCurrentStep();
  return step >= 1 && step != SpaceMissionSyncToMain::GetTotalStepInStage();
}
static const Registry<LevelRule>::Entry kSteps("space mission",
                                               {.OnWon = [](const LevelRule::Won&) { SpaceMissionSyncToMain::SetWinLoseSpaceMissionAfterPlay(true); },
                                                .OnLost = &Lose,
                                                .OnLostUnseen = &LoseUnseen,
                                                .HasToLose = &HasSteps});

namespace {

constexpr const char *START_POPUP_SOUND = "QBX_SpaceMission_Popup_sound", *INCREASE_STEP_SOUND = "Spaceship By Pass Lowering",
                     *DOWN_STEP_SOUND = "Spaceship By Pass Lowering", *WIN_FLY_SOUND = "Spaceship Warp 01", *OPEN_CHEST_SOUND = "QBX_OpenChest",
                     *MUSIC_SOUND = "SpaceMission_MainSoundBGR";

using Daily = SupportLib::TimeFromEventHelper;
using Bridge = SpaceMissionSyncToMain;
using Keys = SpaceMissionSyncKeys;

int NextLevel() { return GameData::GetCurrentLevel() + 1; }
Ref<SpaceMissionManager> Race() { return SpaceMissionManager::I(); }

}   // namespace

void Bridge::OnCreate() {
  Singleton::OnCreate();
  SpaceMissionManager::OnUserClaimedReward->Add(this, &Bridge::OnUserUpdateRewardData);
  SpaceMissionManager::OnReInitSpaceMission->Add(this, &Bridge::ReInitSpaceMission);
  SpaceMissionManager::OnGetNewAiRacerInfo = Func<AiRacerInfoDto, AiRacerInfoDto, int>(this, &Bridge::GetAiRacerNameForStage);
  SpaceMissionManager::OnGetUserRacerInfo = Func<UserRacerInfoDto>(this, &Bridge::GetUserRacerInfo);
  SpaceMissionManager::OnCloseSpaceMissionPopup->Add(this, &Bridge::ResetOtherHomeAutoShow);
  SpaceMissionManager::OnCloseSpaceMissionPopup->Add(this, &Bridge::OnCloseScreen);
  SpaceMissionManager::OnFinishStage->Add(this, &Bridge::TrackEndEvent);
  SocialListener::OnLoggedIn->Add(this, &Bridge::UpdateRacerInfoWhenSocialLoggedIn);
  SocialListener::OnUpdatedProfile->Add(this, &Bridge::UpdateRacerInfoWhenSocialLoggedIn);
  SocialListener::OnDeletedAccount->Add(this, &Bridge::OnDeleteAccountTrigger);
  ReadNameText();
}

// ---------------------------------------------------------------- when it runs

void Bridge::InitSpaceMissionEvent() {
  if (Exists()) I()->TryInit();
}

// Offline, a race starts only on the first attempt and only if names were obtained before; online
// it starts whenever names are at hand, again on each call. Someone who first opens the game
// offline without names gets no race here; a call after the connection has returned takes the
// online branch.
void Bridge::TryInit() {
  if (!_isDoneFirstInit) CheckInternet();
  const bool canStart = _hasNoInternet ? IsAlreadyGetSocialDataBefore() && !_isDoneFirstInit : _hasDataAroundRank;
  if (canStart) {
    _currentUserLevel = NextLevel();
    Race()->Init(_currentUserLevel, aiAvaDefaultList, _hasNoInternet);
  }
  // Set even if nothing has started, which uses up the single offline attempt.
  _isDoneFirstInit = true;
}
void Bridge::ReInitSpaceMission() { Race()->Init(_currentUserLevel, aiAvaDefaultList, false); }

void Bridge::OnEnable() { StartRoutine(WatchInternet()); }
// Unscaled time keeps the checks going when the game's time is slowed or stopped: at 1 s, 2.5 s, 4
// s and so on after enabling.
Routine Bridge::WatchInternet() {
  co_await UnscaledSeconds(1);
  while (true) {
    CheckInternet();
    co_await UnscaledSeconds(1.5);
  }
}

// Offline, every check asks the race to close everything. Back online, only the first check acts,
// since the exchange clears the flag. It does so before the call below, so TryInit sees a
// connection, and a nested check from its first attempt finds nothing left to do.
void Bridge::CheckInternet() {
  if (!ConnectivityManager::IsConnected()) {
    _hasNoInternet = true;
    Race()->OnNoInternetCloseAll();
  } else if (std::exchange(_hasNoInternet, false)) {
    _aiNameList ? InitSpaceMissionEvent() : UpdateRacerInfoWhenSocialLoggedIn(true);
  }
}

void Bridge::OnDeleteAccountTrigger(bool isSuccess) {
  if (!isSuccess) return;
  for (const char* key :
       {Keys::AlreadyShowSpaceMission, Keys::AlreadyGetSocialDataSpaceMission, Keys::KEY_SPACE_MISSION_FINISH_STAGE_SHOW, ConstHandler::LeftRace})
    Store::Delete(key);
  Race()->ResetAllParametersOrSaving();
  ShowMiniBottomBanner(false, false);
}

// ---------------------------------------------------------------- levels

bool Bridge::IsInitialized() { return Exists() && Race()->HasSpaceMission() && !I()->_hasNoInternet; }
void Bridge::SetWinLoseSpaceMissionAfterPlay(bool isWin) {
  if (!Exists()) return;
  isWin ? Race()->OnTriggerUserWin() : Race()->OnTriggerUserLoseWinStreak();
}
int Bridge::GetCurrentStep() { return Exists() ? Race()->GetStageManager()->CurrentStageInfo.currentStep : 0; }
int Bridge::GetTotalStepInStage() {
  const auto stages = Race()->GetStageManager();
  return stages->GetStageConfigList().Empty() ? 0 : stages->Stage().numOfStepToFinish;
}
int Bridge::GetCurrentStageId() { return Race()->GetStageManager()->StageIndex() + 1; }

// ---------------------------------------------------------------- the banner

void Bridge::ShowMiniBottomBanner(bool isShow, bool isShowWinFx) {
  // Offline the banner is neither opened nor closed from here; CheckInternet tells the race to
  // close everything.
  if (!Exists() || I()->_hasNoInternet) return;
  if (!isShow) return Race()->ForceCloseBottomBanner();
  I()->botBannerPositionChecker->CheckBotBannerPosition();
  Race()->ForceOpenBottomBanner(isShowWinFx);
}
// Looks at the direct children of the position checker's node, so the banner's panels have to stay
// right under it.
bool Bridge::IsBottomBannerShowing() {
  if (!Exists()) return false;
  const auto panels = I()->botBannerPositionChecker->GetNode()->Children();
  return std::any_of(panels.begin(), panels.end(), [](const auto& panel) { return panel->IsActive(); });
}
void Bridge::CheckOpenBannerIfSpaceMissionFromPreBoosterPopup() {
  // The exchange makes the flag good for one return: the banner comes back once after an opening
  // by the button, and not after an automatic one, which doesn't set it.
  if (Exists() && std::exchange(I()->_isOpenSmFromPreBooster, false)) ShowMiniBottomBanner(true, false);
}

// ---------------------------------------------------------------- opening

void Bridge::ForceOpenSpaceMissionAfterClickActiveBtn() {
  _isOpenSmFromPreBooster = true;
  ForceOpenSpaceMission(nullptr);
}
void Bridge::ForceOpenSpaceMission(const Action<bool>& callback) { Race()->ForceOpenSpaceMissionPopup(callback); }

// Once a day; and when somebody has won, each time that two more levels are done.
bool Bridge::AbleToShowAutoPopup() {
  Log::Info("AbleToShowAutoPopup1");
  if (!IsInitialized()) return false;
  const bool isNewDay = Daily::MeetConditionToExecuteNextEvent(Keys::AlreadyShowSpaceMission);
  Log::Info(Format("AbleToShowAutoPopup2 {0}, {1}", isNewDay, IsAlreadyAutoShowWhenFinishStage()));
  if (isNewDay) {
    ResetLastLevelAutoShowWhenFinishState();
    // The mark is written before the race opens and deleted if it doesn't, so a failed try doesn't
    // use up the day.
    Daily::OnEventExecute(Keys::AlreadyShowSpaceMission);
    Log::Info("AbleToShowAutoPopup6");
  } else {
    Log::Info("AbleToShowAutoPopup3");
    if (!MovingManager::I()->HasWinnerInStage) return false;
    Log::Info("AbleToShowAutoPopup4");
    // With 20 stored, a next level of 21 is refused and 22 goes on.
    if (NextLevel() - GetLastLevelAutoShowWhenFinishState() < 2) return false;
    SetLastLevelAutoShowWhenFinishState();
    Log::Info("AbleToShowAutoPopup5");
  }
  SetLastAutoShowWhenFinishStage();
  bool hasOpened = false;
  // The callback writes to a local by reference and the result is returned right after, so it must
  // have run by the time ForceOpenSpaceMission returns.
  I()->ForceOpenSpaceMission(Action<bool>([&](bool isThere) {
    hasOpened = isThere;
    if (isThere) return;
    Log::Info("AbleToShowAutoPopup7");
    Store::Delete(Keys::AlreadyShowSpaceMission);
  }));
  return hasOpened;
}

void Bridge::BlockOtherHomeAutoShow() { HomeVisit::ShouldCheckAutoShow = false; }
void Bridge::ResetOtherHomeAutoShow() { HomeVisit::ShouldCheckAutoShow = true; }
// Home and the popups are looked at when the 0.1 s are over, so a popup opened in the meantime
// keeps home from appearing anew.
void Bridge::CheckAutoShow() {
  Later(0.1f, Action<>([] {
          const auto home = StateManager::I()->FindStateByName("Home");   // the race opens over popups, too
          if (home && home->IsShown() && !StateManager::I()->AnyShowingPopup()) home->OnAppear();
        }));
}
void SM_TriggerHomeBtnBlockAutoshow::OnTriggerBlockAutoShow() {
  if (Bridge::Exists()) Bridge::I()->BlockOtherHomeAutoShow();
}

void Bridge::OnClickNoInternetBtn() { VormelLibs::RestorePanel::ShowNoInternet(); }

// ---------------------------------------------------------------- who races

void Bridge::ReadNameText() {
  // Adds to the names already in the list. Carriage returns become line breaks and empty pieces
  // are dropped, so a Windows line end, which turns into two breaks, adds no empty name. If the
  // file can't be read, _aiNameList stays null.
  const auto text = Assets::ReadFile(nameText, {".txt"});
  if (!text) return Log::Error("File not found");
  for (const std::string& line : Split(ReplaceAll(*text, "\r", "\n"), "\n"))
    if (!line.empty()) fakeAIName.Add(std::string(Trim(line)));
  _aiNameList = fakeAIName;
}

// Serves logins, profile updates and a connection that returns while there is no name list. No
// request goes out here: where no names were kept before, those from the text are taken, and
// OnGetAroundRanks may replace them later.
void Bridge::UpdateRacerInfoWhenSocialLoggedIn(bool success) {
  if (!success) return;
  if (IsAlreadyGetSocialDataBefore()) {
    Log::Info("SMM: already has social data");
    _hasDataAroundRank = true;
    InitSpaceMissionEvent();
  } else {
    Log::Info("SMM: call social around rank");
    TakeNames(fakeAIName);
  }
  Race()->GetUserRacerInfoForStage(true);
}

// The order matters: online, TryInit starts nothing until _hasDataAroundRank is set.
void Bridge::TakeNames(const List<std::string>& names) {
  _aiNameList = names;
  SaveIsAlreadyGetSocialData(names);
  _hasDataAroundRank = true;
  InitSpaceMissionEvent();
}

// Reads just the first entry of the result, a list of players, and skips those without a
// displayName. A fault keeps the names in use; an empty answer is still passed on, and
// GetAiRacerNameForStage then falls back on fakeAIName for want of names.
void Bridge::OnGetAroundRanks(bool isFaulted, const std::string&, const ValueMap&, const ValueMap& result) {
  if (isFaulted) return;
  List<std::string> names;
  if (result.Count() > 0)
    for (const Value& player : (*result.begin()).value.Get<ValueList>())
      if (const Value name = player["displayName"]) names.Add(name.Text());
  TakeNames(names);
}

AiRacerInfoDto Bridge::GetAiRacerNameForStage(AiRacerInfoDto prevInfoList, int totalAiInStage) {
  // Offline the last saved racers come back, so the opponents stay the same; with none saved, a
  // new list is made as it is online.
  if (IsAlreadyGetSocialDataBefore() && _hasNoInternet)
    if (const auto racers = LoadRacerListFromFetchedBefore()) return *racers;
  // There must be at least as many names as avatars, or the whole list gives way to fakeAIName:
  // with 8 avatars, 7 names aren't used at all.
  const bool hasEnough = _aiNameList && _aiNameList.Count() >= aiAvaDefaultList.Count();
  const AiRacerInfoDto racers = AiRacerNameProcessor(totalAiInStage, hasEnough ? _aiNameList : fakeAIName, aiAvaDefaultList.Count(),
                                                     Race()->UserInfo().userInfo.racerName, prevInfoList);
  SaveRacerListFetchedBefore(racers);
  return racers;
}

UserRacerInfoDto Bridge::GetUserRacerInfo() {
  const Value name = *UserManager::CurrentUser && !_hasNoInternet ? UserManager::CurrentUser->Get("displayName") : Value();
  const auto known = DataManager::LoadUserRacerInfo();   // a new name comes with the same face
  return {{name ? name.Text() : defaultUserName, known ? known->userInfo.avatarId : RaceRandom().Range(0, aiAvaDefaultList.Count())}};
}

// ---------------------------------------------------------------- rewards and reports

void Bridge::OnUserUpdateRewardData(List<SpaceMissionReward> rewards) {
  using namespace DailyReward;
  _rewardDataList = {};
  for (const SpaceMissionReward& reward : rewards) {
    // A reward that the game doesn't know gets a type made from its own name, so the report and
    // the animation below still have one to read.
    const auto known = RewardTypeManager::OfGame()->GetRewardType(reward.name);
    _rewardDataList.Add({known ? known : New<RewardType>(RewardType{reward.name, reward.name}), reward.amount});
  }
  for (const RewardData& reward : _rewardDataList)
    GameEventLog::TrackResourceEarn("reward", "space_mission", reward.Quantity, reward.RewardType->AbbreviationName, NextLevel(), "");
  GameData::PlayAnimationIncreaseReward(_rewardDataList, GetNode()->Position(), {}, false, 1, false, true, FloatingRewardLayout::Circle);
  StateShop::OnUpdateCoin->Raise();
}

void Bridge::TrackStartEvent() { GameEventLog::TrackStartSpaceMission(); }
void Bridge::TrackEndEvent(bool isWin) { GameEventLog::TrackEndSpaceMission(isWin); }

// ---------------------------------------------------------------- sounds

void Bridge::PlayPopupStartSound() { AudioSystem::playEffectLoop(START_POPUP_SOUND); }
void Bridge::PlayIncreaseStepSound() { AudioSystem::playEffect(INCREASE_STEP_SOUND, 0.6f); }
void Bridge::PlayDownStepSound() { AudioSystem::playEffect(DOWN_STEP_SOUND, 0.6f); }
void Bridge::PlayWinFlySound() { AudioSystem::playEffect(WIN_FLY_SOUND); }
void Bridge::PlayRewardOpenChestSound() { AudioSystem::playEffect(OPEN_CHEST_SOUND); }
void Bridge::PlayMusicSound() { AudioSystem::playEffectLoop(MUSIC_SOUND, 0.8f); }
void Bridge::StopStartPopupSound() { AudioSystem::StopSound(START_POPUP_SOUND); }
// Also runs when the popup closes; the looped sounds would otherwise go on playing.
// DOWN_STEP_SOUND needn't be in the list, as it has the same name as INCREASE_STEP_SOUND.
void Bridge::OnCloseScreen() {
  for (const char* name : {OPEN_CHEST_SOUND, START_POPUP_SOUND, INCREASE_STEP_SOUND, WIN_FLY_SOUND, MUSIC_SOUND}) AudioSystem::StopSound(name);
}
