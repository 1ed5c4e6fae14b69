// Which race there is, whether this player sees it, and who takes part.

#include "engine/ui/controls/button.h"
#include "engine/ui/graphics/image.h"

#include "game/events/game_event_manager.h"
#include "game/meta/space_mission/home/home_btn_text_show.h"
#include "game/meta/space_mission/hooks/space_mission_sync_io.h"
#include "game/meta/space_mission/popups/sm_journey_info_ctrl.h"
#include "game/meta/space_mission/race/moving_manager.h"
#include "game/meta/space_mission/season/data_manager.h"
#include "game/meta/space_mission/season/date_time_manager.h"
#include "game/meta/space_mission/season/fetch_config_manager.h"
#include "game/meta/space_mission/space_mission_manager.h"

// Reads the config from the file and the fetched one, then makes the buttons and shows or hides
// the race. The buttons must exist before CheckConditionToShow, since ShowMission picks one by
// stage. isFinish is called only when a config was fetched.
void SpaceMissionManager::Init(int currentLevel, const List<Shared<Sprite>>& avatarImgList, bool isTriggerOfflineForShowBtn,
                               const Action<>& isFinish) {
  _isTriggerEventOfflineForShowBtn = isTriggerOfflineForShowBtn;
  _currentLevel = currentLevel;
  JsonReader::I()->ReadJsonFromFile();
  _defaultEventConfig = JsonReader::I()->SpaceMissionEventConfig;
  FetchConfigManager::I()->FetchEventConfig();
  _eventConfig = FetchConfigManager::I()->SpaceMissionEventConfig;
  DataManager::SaveFetchedConfig(_eventConfig);
  if (!_eventConfig) {
    // Other methods, such as CheckConditionToShow, use _eventConfig without a null test, so the
    // one from the file steps in.
    _eventConfig = _defaultEventConfig;
    // Else the player would get his prize only when the next season begins. Until the list of events has come, this one may still run.
    if (KVTGameEvent::GameEventManager::I()->Config && DataManager::LoadWonStage()) EndSeason();
    return Log::Warning("Space Mission: Null config, need to check format or Wifi or season time. Event is shut down!");
  }
  _avatarImgList = avatarImgList;
  _rewardPrefix = _eventConfig->rewardPrefix;
  CreateSpaceMissionBtn();
  CheckConditionToShow(true, nullptr);
  if (isFinish) isFinish();
}

void SpaceMissionManager::CreateSpaceMissionBtn() {
  // Init may run more than once, but the buttons are made a single time.
  if (!_spaceMissionBtnList.empty()) return;
  // Stages 1 to 3 land at indexes 0 to 2 of both lists, which is why StageIndex() can be used on
  // them directly: stage 2 is at index 1.
  for (int stage = 1; stage <= 3; stage++) {
    const auto button = syncIO->SpawnSpaceMissionBtn(stage);
    if (!syncIO->IsIgnoreAutoResetScale()) button->SetLocalScale({1, 1, 1});
    _spaceMissionBtnList.push_back(button);
    _homeBtnTextList.push_back(button->Get<HomeBtnTextShow>());
    button->Get<Button>()->onClick.Set(Action<>(this, &SpaceMissionManager::OnOpenSpaceMission));
  }
}

void SpaceMissionManager::HandleShowBtnAndUIByStage() {
  if (_isUserCompletedSpaceMission) return;
  // All go off first, so that the button of the stage before doesn't stay beside the new one.
  for (const auto& button : _spaceMissionBtnList) button->SetActive(false);
  const int art = stageManager->StageIndex();
  _spaceMissionBtnList.at(static_cast<size_t>(art))->SetActive(true);
  const StageArt& look = bgArtInStageSO->ArtList[art];
  topBgImg->SetSprite(look.TopBg);
  botBgImg->SetSprite(look.BotBg);
  chestImg->SetSprite(look.Chest);
}

// Decides whether the race runs: in season, enabled and not yet completed. A level that is too low
// doesn't stop it but locks it. With levelToShow 20 and level 12, isRunning and isLocked are both
// true: the button is shown through OnLock, while _hasSpaceMission is false and won levels don't
// count.
void SpaceMissionManager::CheckConditionToShow(bool wantToShowBtn, const Action<bool>& callback) {
  const int season = _eventConfig->GetSeason();
  // Has to come first, as IsInDuration below depends on these dates.
  DateTimeManager::I()->Init(_eventConfig->GetSeasonStartDate(season), _eventConfig->GetSeasonEndDate(season), season, _eventConfig->Key());
  const bool isInDuration = DateTimeManager::I()->IsInDuration, isRunning = isInDuration && _eventConfig->enable && !_isUserCompletedSpaceMission;
  const bool isLocked = isRunning && _currentLevel < _eventConfig->levelToShow;
  _hasSpaceMission = isRunning && !isLocked;
  if (!isRunning) {
    HideMission();
  } else if (wantToShowBtn) {
    _isUserCompletedSpaceMission = stageManager->Init(_eventConfig->stageConfig, _eventConfig->loopEnable, syncIO);
    // The flag is now set, so the second run finds isRunning false and goes to HideMission. It
    // can't call itself a third time.
    if (_isUserCompletedSpaceMission) return CheckConditionToShow(true, nullptr);
    ShowMission(isLocked);
  }
  if (callback) callback(isRunning);
}

// Prepares what the last call needs: MovingManager gets the racers that GetAiRacerInfoForStage has
// put into _currentInfoList, so it must stay at the end.
void SpaceMissionManager::ShowMission(bool isLocked) {
  HandleShowBtnAndUIByStage();
  GetUserRacerInfoForStage(false);
  GetAiRacerInfoForStage(false);
  TriggerUpdateHomeBtnRank();
  journeyInfoMapCtrl->Init();

  SetActiveBtnParent(true);
  const int stage = stageManager->StageIndex();
  const Ref<Node> button = _spaceMissionBtnList.at(static_cast<size_t>(stage));
  button->SetActive(true);
  // The game's own button is optional; without one, the stage's button still shows.
  if (const auto ofGame = syncIO->SpaceMissionButtonPosRect()->TryGet<IButtonSpaceMission>()) {
    const ValueMap data{{"activeButton", button}, {"levelToShow", _eventConfig->levelToShow}};
    isLocked ? ofGame->OnLock(data) : ofGame->OnUnlock(data);
  }
  MovingManager::I()->Init(stageManager->Stage(), _eventConfig->aiConfig, _currentInfoList, stage);
}

void SpaceMissionManager::HideMission() {
  SetActiveBtnParent(false);
  for (const auto& button : _spaceMissionBtnList) button->SetActive(false);
  // A race that is switched off ends here in any case. One whose time is up ends here only if a
  // stage was won, so that its prize becomes owed; without a prize its data is left alone.
  if (!_eventConfig->enable || (!DateTimeManager::I()->IsInDuration && DataManager::LoadWonStage())) EndSeason();
  if (!_eventConfig->enable) Log::Info("<color=red>Space Mission is not enable</color>");
  if (_currentLevel < _eventConfig->levelToShow) Log::Info("<color=red>Space Mission: Level not reached!</color>");
  if (!_eventConfig->IsInSeason()) Log::Info("<color=red>Space Mission: Not in Season!</color>");
  if (!DateTimeManager::I()->IsInDuration) Log::Info("<color=red>Space Mission: Time is not reached, not in duration!</color>");
  // Closes the screens in case the race was open. It comes after EndSeason, whose reset has then
  // already dealt with the winner.
  OnExitBtnClick();
}

// ---------------------------------------------------------------- racers

void SpaceMissionManager::GetUserRacerInfoForStage(bool isReloading) {
  // Stored info is preferred, so the player keeps his name and face until a reload is asked for.
  if (!isReloading)
    if (const auto stored = DataManager::LoadUserRacerInfo()) return void(_userInfo = *stored);
  // If the game has set no hook, an empty racer is used, and it is saved like a real one.
  _userInfo = *OnGetUserRacerInfo ? (*OnGetUserRacerInfo)() : UserRacerInfoDto{};
  DataManager::SaveUserRacerInfo(_userInfo);
  MovingManager::I()->ReloadUserInfo(_userInfo);
}

void SpaceMissionManager::GetAiRacerInfoForStage(bool isNeedReload) {
  // The racers stay the same within a stage: once read, they are kept until ResetStageParameters
  // clears the flag or a reload is asked for.
  if (_isAlreadyGetNewName && !isNeedReload) return;
  const auto stored = DataManager::LoadAiRacerInfoList();
  // The hook is asked on a reload or when nothing is stored. After a restart of the game the
  // stored racers come back instead.
  if (isNeedReload || !stored) {
    _currentInfoList = (*OnGetNewAiRacerInfo)(_prevInfoList, stageManager->Stage().aiPlayerList.Count());
    DataManager::SaveAiRacerInfoList(_currentInfoList);
  } else {
    _currentInfoList = *stored;
  }
  // Copied, so that later changes to the current list don't reach the one that the hook gets next
  // time.
  _prevInfoList = {_currentInfoList.aiInfoList.Copy()};
  _isAlreadyGetNewName = true;
}

Shared<Sprite> SpaceMissionManager::GetImgInAvatarImgList(int id) const {
  // With five pictures the ids 0 to 4 are valid, while -1 and 5 give none.
  return id >= 0 && id < _avatarImgList.Count() ? _avatarImgList[id] : nullptr;
}

// ---------------------------------------------------------------- the home button

void SpaceMissionManager::ReadJoined() { _hasJoinedSpaceMission = DataManager::LoadStartPnlStatus() == 1; }

Ref<HomeBtnTextShow> SpaceMissionManager::HomeBtnText() const {
  return _homeBtnTextList.empty() ? nullptr : _homeBtnTextList[static_cast<size_t>(stageManager->StageIndex())];
}

void SpaceMissionManager::TriggerUpdateHomeBtnRank() {
  ReadJoined();
  // There is no test for none here, so it may run only after CreateSpaceMissionBtn, as it does
  // from ShowMission.
  HomeBtnText()->TriggerUpdateUserRankBtn();
}

void SpaceMissionManager::PreUpdateUserHomeBtnRankData() {
  ReadJoined();
  // Outside the offline mode an update of the button takes the mark back, and OnOpenSpaceMission
  // works again.
  if (!_isTriggerEventOfflineForShowBtn) _isNoInternet = false;
  const StageInfoStatus& stage = stageManager->CurrentStageInfo;
  if (const auto text = HomeBtnText())
    text->PreUpdateUserRankData(_hasJoinedSpaceMission ? stage.currentRank : -1, _hasJoinedSpaceMission ? stage.currentStep : -1,
                                _hasInitHomeBtnValue, MovingManager::I()->IsUserWin);
  // Set after the call, so the text gets false at the first update since a reset and true from
  // then on.
  _hasInitHomeBtnValue = true;
}
