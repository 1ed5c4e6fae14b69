/*
 * Leads a pass from the schedule's chosen event to a ladder the player can climb. CheckAvailable
 * is the hub: it compares the chosen event with the saved progress and then settles the old
 * season, switches the pass off or builds the ladder. The progress, the event and the ladder are
 * shared by nearly all methods here, and _initialized tells whether the ladder stands on a valid
 * set-up. OnCreate has to read the progress and set the key first, because the key finds the
 * events. Won levels, purchases, cloud records and automatic opening all work on this same state.
 */
#include "game/meta/mission_pass/mission_pass_manager.h"

#include "engine/device/store.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/core/time_from_event_helper.h"
#include "game/events/schedule/event_season.h"
#include "game/meta/mission_pass/hooks/mission_pass_actions_required.h"
#include "game/meta/mission_pass/hooks/mission_pass_audio_system.h"
#include "game/meta/mission_pass/mission_pass_even_config_key.h"
#include "game/meta/mission_pass/mission_pass_main_controller.h"
#include "game/meta/mission_pass/mission_pass_utilities.h"
#include "game/meta/owed_rewards.h"

DESCRIBE(MissionPassManager, FIELDS(missionPassConfigData))

using namespace MetaLayer::MissionPass;
using Host = MissionPassActionsRequired;

// ---------------------------------------------------------------- set-up

void MissionPassManager::OnCreate() {
  // The progress is read before the key is set, so whoever finds this manager through the main
  // controller finds its record too.
  InitUserProgress();
  const std::string& name = ConfigData().MissionPassName;
  if (const auto keys = GetNode()->TryGetAbove<MissionPassEvenConfigKey>())
    keys->UpdateKey(name);   // this manager is among those who get it
  else
    SetEventConfigKey(name);
}

// Any of these may be none: the methods here test each one before using it, so a pass without,
// say, an info popup still runs.
void MissionPassManager::Constructor(Ref<IBonusBank> bonusBank, Ref<IPopupMain> popup, Ref<IPopupShop> shop, Ref<IPopupInfo> info,
                                     Ref<IButton> button) {
  _delegateBonusBank = bonusBank;
  _mainPopupDelegate = popup;
  _popupShopDelegate = shop;
  _popupInfo = info;
  _missionPassButton = button;
}

// The key does two jobs: CheckAvailable finds the event list by it, and the screens find this
// manager by it.
void MissionPassManager::SetEventConfigKey(const std::string& key) {
  _eventConfigKey = key;
  MissionPassMainController::Instance()->AddManager(key, this);
}

void MissionPassManager::InitUserProgress() {
  // A record in memory wins over the stored one. ReturnToSeason relies on there being none when it
  // calls this again.
  if (_userProgress) return;
  const std::string& key = ConfigData().PlayerPrefsKeyUserProgress;
  // A stored text that contains this marker is dropped whole. The text is fetched anew below,
  // after the deletion, so the dropped one is not parsed.
  if (Contains(Store::GetText(key), MissionPassConstant::KeyConditionUnlock)) {
    Log::Info("Delete key");
    Store::Delete(key);
  }
  _userProgress = Progress::Read(Store::GetText(key));
  if (_userProgress) _userProgress->playerPrefsKey = key;
}

// ---------------------------------------------------------------- questions

bool MissionPassManager::IsMatchCondition() const { return _initialized && _missionPassEventConfig && _missionPassEventConfig->IsValid(); }
bool MissionPassManager::IsInEvent() const { return _missionPassEventConfig && _missionPassEventConfig->IsRunning(); }
bool MissionPassManager::IsPreStartEvent() const { return _missionPassEventConfig && _missionPassEventConfig->IsPreEvent(); }
// Season number and event key must both match, since season 3 of one event is not season 3 of
// another. It is also false while the event isn't running, even if the record belongs to it.
bool MissionPassManager::IsInSavedSeason() const {
  return IsInEvent() && _userProgress && _missionPassEventConfig->GetSeason() == _userProgress->currentSeason &&
         _missionPassEventConfig->remoteConfigKey == _userProgress->eventKey;
}
// False as well while the pass isn't set up, so false alone doesn't prove that the level suffices.
// The event needs no test behind _initialized: InitData sets that only with an event present, and
// SetEventConfig never replaces one by none.
bool MissionPassManager::IsNotEnoughLevel() const { return _initialized && !_missionPassEventConfig->IsMatchLevelRequired(); }
int MissionPassManager::GetLevelRequired() const { return _initialized ? _missionPassEventConfig->GetLevelRequired() : -1; }
bool MissionPassManager::IsCompleteAllCheckPoint() const {
  return _missionPassCheckPointManager && _missionPassCheckPointManager->IsCompleteAllCheckPoint();
}
bool MissionPassManager::AnyClaimableGift(int type) const { return _mainPopupDelegate && _mainPopupDelegate->AnyClaimableGift(type); }
std::string MissionPassManager::GetKeyAutoShow() const { return _eventConfigKey + MissionPassConstant::AutoShowMissionPass; }

// ---------------------------------------------------------------- seasons

void MissionPassManager::SetActiveButton(bool isActive) {
  if (_missionPassButton) _missionPassButton->SetActiveButton(isActive);
}
// With a missing or invalid event the previous one stays, so the member can be older than the
// schedule's choice.
void MissionPassManager::SetEventConfig(const Shared<Event>& event) {
  if (event && event->IsValid()) _missionPassEventConfig = event;
}

// Has three outcomes. Say the record is of season 4 and the event runs season 5: LeaveSeason books
// what 4 owes, RefreshData deletes the record and calls this again, and the second round finds no
// record, so it cannot branch there twice. Without a sound, running event the pass is switched
// off. Otherwise the ladder is built.
void MissionPassManager::CheckAvailable() {
  const auto events = MissionPassEventConfigManager::Instance().GetManager(_eventConfigKey);
  const Shared<Event> chosen = events ? events->GetEventConfig() : nullptr;
  // If the event is missing or its definition fails the check, the saved record stays untouched,
  // because there is nothing sound to judge it by.
  const bool isSound = !_eventConfigKey.empty() && chosen && MissionPassConfig::VerifyConfig(chosen->configData);
  if (isSound) SetEventConfig(chosen);
  // This also holds when the chosen event isn't running, so a finished season is settled at once
  // and not first when the next one begins.
  if (isSound && _userProgress && !IsInSavedSeason()) {
    LeaveSeason();
    return RefreshData();
  }
  if (!isSound || !IsInEvent()) {
    _initialized = false;   // levels count for no season now
    // Between seasons the button shows as long as something is owed. MissionPassClaimAllReward
    // calls CheckAvailable after paying out, which brings the control back here.
    return SetActiveButton(OwedRewards::Any());
  }

  // Has to follow the IsInEvent test above, since ReturnToSeason uses the event without testing
  // it.
  if (!_userProgress) ReturnToSeason();
  if (_userProgress) Log::Info(_userProgress->rawData == chosen->configData ? "Load saved mission pass data" : "Delete mission pass data");
  // The running ladder follows the event's present definition, whereas LeaveSeason uses the one
  // stored in the record.
  InitData(chosen->configData);
  SetActiveButton(_initialized);
  if (!_initialized) return;
  if (_delegateBonusBank) _delegateBonusBank->SetAsLastSibling();
  if (_missionPassButton) _missionPassButton->UpdateUI();
}

// ---------------------------------------------------------------- from one season to the next

KVTGameEvent::LeftSeasons MissionPassManager::Left() const { return KVTGameEvent::LeftSeasons(ConfigData().PlayerPrefsKeyUserProgress + "_left"); }

// What the season still owes waits for the player.
void MissionPassManager::LeaveSeason() {
  const Shared<Progress> record = _userProgress;
  Store::Together([&] {
    // The ladder is rebuilt from the record's own definition, as the event may describe the next
    // season by now. It is finished first, so that the owed rewards and the kept copy are both
    // read after that.
    New<Ladder>(Json::Parse(record->rawData), this)->FinishSeason();
    if (const auto owed = Ladder::GetRewardAfterEnd(*record, ConfigData())) OwedRewards::Add(owed);
    // Kept under event key and season number, the same pair that ReturnToSeason looks it up by.
    Left().Keep(record->eventKey, record->currentSeason, ToJson(*record));
  });
}

// A season can be left although it isn't over for good, since CheckAvailable leaves it whenever
// its event doesn't run. If the same season runs again, its record goes back under the live key
// and is read from there, which also sets its playerPrefsKey. The start date inside the stored
// definition must match the event's.
void MissionPassManager::ReturnToSeason() {
  const std::string record = Left().Get(_missionPassEventConfig->remoteConfigKey, _missionPassEventConfig->GetSeason());
  const Shared<Progress> left = Progress::Read(record);
  if (!left || Json::Parse(left->rawData)["startDate"].Text() != _missionPassEventConfig->startDate) return;   // announced anew, it begins afresh
  Store::SetText(ConfigData().PlayerPrefsKeyUserProgress, record);
  InitUserProgress();
}

// _initialized is false while the ladder is built, so a question the ladder asks meanwhile is
// answered as for a pass that isn't set up. It is true again before the check points and the popup
// are filled, because GetEventConfig gives none without it.
void MissionPassManager::InitData(const std::string& definition) {
  _initialized = false;
  _missionPassCheckPointManager = New<Ladder>(Json::Parse(definition), this);
  _initialized = _missionPassEventConfig && _missionPassCheckPointManager->IsInitialized;
  if (!_initialized) return Log::Error("MissionPassManager - InitData fail");
  Log::Info("MissionPassManager - InitData success");
  _missionPassCheckPointManager->InitDataCheckPoint(definition);
  if (_mainPopupDelegate) _mainPopupDelegate->Init();
}

// Falls back to a list made by the pass's name when none is registered under the key. The fetch
// must come before UpdateCurrentEvent, so that the choice is made from what it brought.
void MissionPassManager::ChooseEvent(bool refetch) {
  auto events = MissionPassEventConfigManager::Instance().GetManager(_eventConfigKey);
  if (!events) events = MissionPassEventConfigList::Make(ConfigData().MissionPassName);
  if (refetch) events->FetchAndCacheConfigs(true);
  events->UpdateCurrentEvent(ConfigData());
}

// Settles nothing itself: CheckAvailable calls LeaveSeason first, or what the record owes would go
// with it. The stored and the loaded record must both be gone before the last call, else the same
// season would be left again and again.
void MissionPassManager::RefreshData() {
  Store::Delete(ConfigData().PlayerPrefsKeyUserProgress);
  _userProgress = nullptr;
  ChooseEvent(true);
  if (_missionPassButton) _missionPassButton->UpdateUI();
  CheckAvailable();
}

// ---------------------------------------------------------------- won levels

void MissionPassManager::CountTempData(MissionType type, int quantity, const std::string& itemName) {
  if (_userProgress) _userProgress->CountTempData(type, quantity, itemName);
}
void MissionPassManager::IncreaseBonusBankLevel(int levels) {
  if (_userProgress) _userProgress->IncreaseBonusBankLevel(levels);
}
// With a required level of 20, a player at 19 gets nothing and one at 20 counts. The whole value
// goes either to the bonus bank or to the mission; it isn't split when it would finish the last
// check point.
void MissionPassManager::IncreaseProgress(int valueToAdd) {
  if (!IsMatchCondition()) return;
  if (Host::Need(Host::GetCurrentLevel, "Action GetCurrentLevel must be set before use") < GetLevelRequired()) return;
  IsCompleteAllCheckPoint() ? IncreaseBonusBankLevel(valueToAdd) : CountTempData(MissionType::Level, valueToAdd, "");
}

// Moves on by one stage per call and stops at the last index: of 30 stages, 28 becomes 29, and 29
// stays 29. The count comes from the popup, so without one the stage doesn't change.
void MissionPassManager::CheckFinishCheckPoint() {
  const auto current = _missionPassCheckPointManager ? _missionPassCheckPointManager->GetCurrentCheckPoint() : nullptr;
  const int count = _mainPopupDelegate ? _mainPopupDelegate->GetCheckPointCount() : -1;
  if (!current || !current->IsComplete() || count <= 0) return;
  _userProgress->SetCurrentCheckPoint(std::min(_userProgress->currentCheckPoint + 1, count - 1));
  _mainPopupDelegate->InitCheckPointProgress();
}

// ---------------------------------------------------------------- opening by itself

void MissionPassManager::SetLastLevelAutoShow() {
  // One number for all passes, unlike GetKeyAutoShow, which has the event key in it. Opening one
  // pass by itself therefore delays the others too.
  const Func<int>& level = Host::GetCurrentLevel;
  if (level) Store::SetInt(LastLevelAutoShowMissionPass, level());
}
int MissionPassManager::GetLastLevelAutoShow() { return Store::GetInt(LastLevelAutoShowMissionPass, 1); }
// More than 4 means at least five levels on: after opening at 10, the next time is 15. With
// nothing stored the last level counts as 1, so the first time is 6.
bool MissionPassManager::IsAutoShowAfterXLevel() {
  const Func<int>& level = Host::GetCurrentLevel;
  return level && level() - GetLastLevelAutoShow() > 4;
}

static void ShowPopupMissionPass() {
  Host::Need(Host::OnShowPopupMissionPass, "You must set action OnShowPopupQuinPass if you want to show popup Quin Pass");
}

// The first check serves a link, the later ones open the pass unasked. The link's wish is cleared
// before it is tried, so a failed attempt isn't repeated, but it survives while the button is
// inactive.
bool MissionPassManager::CheckToShowMissionPass(bool firstTimeCheck) {
  if (!_missionPassButton || !_missionPassButton->IsButtonActive()) return false;
  if (firstTimeCheck) return std::exchange(WillOpenMissionPass, false) && OpenByLink();
  const bool isNewDay = ::SupportLib::TimeFromEventHelper::MeetConditionToExecuteNextEvent(GetKeyAutoShow());
  // A new day or a claimable gift is the reason to open; the distance in levels and the connection
  // are needed on top of either.
  if (!(isNewDay || AnyClaimableGift(3)) || !IsAutoShowAfterXLevel() || !MissionPassUtilities::HasInternetConnection()) return false;
  if (IsNotEnoughLevel()) {
    Log::Info("You not enough level1");
    return false;
  }
  // Stops the unasked opening alone; a link was handled above.
  if (!*AutoShow) return false;
  ShowPopupMissionPass();
  // Noted only once the popup was asked for, so a refused attempt doesn't start the wait for
  // levels anew.
  SetLastLevelAutoShow();
  WillOpenMissionPass = false;
  return true;
}

// Returns whether a popup was asked for. Below the required level that is the one about the level,
// and only while the season runs.
bool MissionPassManager::OpenByLink() {
  if (!MissionPassUtilities::HasInternetConnection()) {
    Host::TellNoInternet();
    return false;
  }
  if (!IsNotEnoughLevel()) {
    ShowPopupMissionPass();
    return true;
  }
  Host::Tell(Host::OnTrackOpenDeepLink, "If you want to track on open Deep Link you must set action OnTrackOpenDeepLink");
  if (!IsInEvent()) return false;
  Host::Need(Host::OnShowPopupNotEnoughLevel, "You must set action OnShowPopupNotEnoughLevel if you want to show popup Not enough level", true);
  return true;
}

// Throws before anything changes when there is no record, which also stops
// MissionPassPanelShop::OnBoughtPass before it thanks the player.
void MissionPassManager::ActivatePass() {
  if (!_userProgress) throw std::logic_error("There is no season that the mission pass could be activated for");
  _userProgress->SetActivePass(true);
  if (_missionPassCheckPointManager) _missionPassCheckPointManager->CheckAndSaveCheckPointsList();   // what is climbed already is open from now on
  if (_missionPassButton) _missionPassButton->UpdateUI();
}

// ---------------------------------------------------------------- the cloud

std::string MissionPassManager::UserProgressData() const { return _userProgress ? _userProgress->GetData() : ""; }

// Replaces the local record whole; nothing is merged. A text is refused if it can't be read, if
// its definition differs from the live one, or if it has 0 for levelNeedPassToClaimBonusBank while
// a local record exists. When no live definition is known, that comparison is skipped.
void MissionPassManager::CheckMissionPassData(const std::string& progress) {
  const auto events = MissionPassEventConfigManager::Instance().GetManager(_eventConfigKey);
  const Shared<Event> chosen = events ? events->GetEventConfig() : nullptr;
  const std::string live = chosen ? FirebaseRemoteConfigMgr::GetStringValue(chosen->remoteConfigKey) : "";
  const Shared<Progress> pulled = Progress::Read(progress);
  if (!pulled || (!live.empty() && live != pulled->rawData) || (_userProgress && pulled->levelNeedPassToClaimBonusBank == 0)) return;

  pulled->playerPrefsKey = ConfigData().PlayerPrefsKeyUserProgress;   // never where a text from outside says
  pulled->SaveData();
  _userProgress = pulled;
  // A record of an earlier season is left at the next check. What it owes would be lost now, since the cloud's "owedRewards" are pulled later.
  if (IsInSavedSeason()) CheckAvailable();
}

// ---------------------------------------------------------------- from the screens

void MissionPassManager::OnClaim() {
  if (_missionPassCheckPointManager) _missionPassCheckPointManager->CheckAndSaveCheckPointsList();
  if (_mainPopupDelegate) _mainPopupDelegate->UpdateCheckPoints(false);
}
void MissionPassManager::OnBoughtIAP() {
  MissionPassAudioSystem::PlaySound("sound_active_pass", 1, false);
  if (_mainPopupDelegate) _mainPopupDelegate->UpdateCheckPoints(true);
}
void MissionPassManager::OnExitShop() {
  if (_mainPopupDelegate) _mainPopupDelegate->CheckProgress();
}
void MissionPassManager::OpenShop() {
  if (_popupShopDelegate) _popupShopDelegate->OnEnter();
}
void MissionPassManager::OpenInfo() {
  if (_popupInfo) _popupInfo->OnEnter();
}
