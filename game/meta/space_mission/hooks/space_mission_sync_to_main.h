#pragma once

#include "game/meta/space_mission/home/sm_home_btn_increase_fx_ctrl.h"
#include "game/meta/space_mission/season/space_mission_records.h"
#include "game/meta/space_mission/singleton.h"
#include "game/player/rewards/reward_data.h"

class BotBannerPositionByAdsBanner;
class Sprite;

// Between the game and the race: levels, names, rewards, sounds and the network go through here. Without one in the scene there is no race,
// and nothing happens.
class SpaceMissionSyncToMain : public SpaceMissionPlugin::Singleton<SpaceMissionSyncToMain> {
  COMPONENT(SpaceMissionSyncToMain, Component)

 public:
  static bool IsInitialized();   // it has a mission and is online
  static void InitSpaceMissionEvent();
  static bool AbleToShowAutoPopup();                         // opens it if it is due
  static void SetWinLoseSpaceMissionAfterPlay(bool isWin);   // a step ahead, or back to the start
  static void ShowMiniBottomBanner(bool isShow, bool isShowWinFx);
  static bool IsBottomBannerShowing();
  static void CheckOpenBannerIfSpaceMissionFromPreBoosterPopup();
  static int GetCurrentStep();
  static int GetTotalStepInStage();
  static int GetCurrentStageId();   // from 1
  bool HasNoInternet() const { return _hasNoInternet; }

  // ---- what it remembers
  static bool IsAlreadyGetSocialDataBefore();   // racer names were there once
  static void SaveIsAlreadyGetSocialData(const List<std::string>& names);
  static List<std::string> LoadPrevAiNameList();   // or none
  static void SaveRacerListFetchedBefore(const AiRacerInfoDto& racers);
  static std::optional<AiRacerInfoDto> LoadRacerListFromFetchedBefore();
  static void SetLastAutoShowWhenFinishStage();
  static bool IsAlreadyAutoShowWhenFinishStage();
  static void SetLastLevelAutoShowWhenFinishState();
  static void ResetLastLevelAutoShowWhenFinishState();
  static int GetLastLevelAutoShowWhenFinishState();

  // ---- what the scene binds to controls and to the race
  void ForceOpenSpaceMissionAfterClickActiveBtn();
  void OnClickNoInternetBtn();
  void BlockOtherHomeAutoShow();
  void ResetOtherHomeAutoShow();
  void CheckAutoShow();
  void TrackStartEvent();
  void TrackEndEvent(bool isWin);
  void PlayPopupStartSound();
  void PlayIncreaseStepSound();
  void PlayDownStepSound();
  void PlayWinFlySound();
  void PlayRewardOpenChestSound();
  void PlayMusicSound();
  void StopStartPopupSound();
  void OnCloseScreen();

  // The players around this one's rank, as the backend told them: from now on the racers have their names.
  void OnGetAroundRanks(bool isFaulted, const std::string& exception, const ValueMap& parameters, const ValueMap& result);

 protected:
  void OnCreate() override;
  void OnEnable() override;

 private:
  void ForceOpenSpaceMission(const Action<bool>& callback);
  void TryInit();
  void ReInitSpaceMission();
  void CheckInternet();
  Routine WatchInternet();
  void ReadNameText();
  void UpdateRacerInfoWhenSocialLoggedIn(bool success);
  void TakeNames(const List<std::string>& names);
  AiRacerInfoDto GetAiRacerNameForStage(AiRacerInfoDto prevInfoList, int totalAiInStage);
  UserRacerInfoDto GetUserRacerInfo();
  void OnUserUpdateRewardData(List<SpaceMissionReward> rewards);
  void OnDeleteAccountTrigger(bool isSuccess);

  std::string nameText;   // the path of a text with a name in each line
  List<std::string> fakeAIName;
  List<Shared<Sprite>> aiAvaDefaultList;
  std::string defaultUserName = "You";
  Ref<BotBannerPositionByAdsBanner> botBannerPositionChecker;

  int _currentUserLevel = 0;
  List<DailyReward::RewardData> _rewardDataList;
  List<std::string> _aiNameList = nullptr;
  bool _hasDataAroundRank = false, _hasNoInternet = false, _isDoneFirstInit = false, _isOpenSmFromPreBooster = false;
};

// For buttons that open the race from home: nothing else opens by itself then.
class SM_TriggerHomeBtnBlockAutoshow : public Component {
  COMPONENT(SM_TriggerHomeBtnBlockAutoshow, Component)

 public:
  void OnTriggerBlockAutoShow();
};
