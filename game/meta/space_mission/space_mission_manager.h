#pragma once

#include "game/meta/space_mission/race/stage_manager.h"
#include "game/meta/space_mission/season/space_mission_event_config.h"
#include "game/meta/space_mission/singleton.h"
#include "game/meta/space_mission/space_mission_assets.h"

class HomeBtnTextShow;
class Image;
class SM_JourneyInfoCtrl;
class SM_StartPnlCtrl;
class SpaceMissionSyncIO;

// The game's home button, for the race.
struct IButtonSpaceMission {
  virtual ~IButtonSpaceMission() = default;
  virtual void OnLock(const ValueMap& data) = 0;     // "activeButton": the stage's button, "levelToShow"
  virtual void OnUnlock(const ValueMap& data) = 0;   // the same
};

// A race in stages against the computer, one step for each level that is won. It knows nothing of the game: who embeds it sets the hooks,
// tells it of levels, and gives what was claimed.
class SpaceMissionManager : public SpaceMissionPlugin::Singleton<SpaceMissionManager> {
  COMPONENT(SpaceMissionManager, Component)

 public:
  static constexpr Colour kUserColour{0.53f, 0.96f, 0.33f, 1};   // behind the player's own face

  // ---- the game's hooks
  inline static Static<Signal<List<SpaceMissionReward>>> OnUserClaimedReward;
  inline static Static<Signal<>> OnCloseSpaceMissionPopup, OnOpenSpaceMissionPopup, OnReInitSpaceMission;
  inline static Static<Signal<bool>> OnFinishStage;                                      // by the player, or by somebody else
  inline static Static<Func<AiRacerInfoDto, AiRacerInfoDto, int>> OnGetNewAiRacerInfo;   // those of the last stage, how many are needed
  inline static Static<Func<UserRacerInfoDto>> OnGetUserRacerInfo;

  // ---- what the game calls
  void Init(int currentLevel, const List<Shared<Sprite>>& avatarImgList, bool isTriggerOfflineForShowBtn, const Action<>& isFinish = nullptr);
  void ForceOpenSpaceMissionPopup(const Action<bool>& callback);   // it gets whether there is a race
  void OnTriggerUserWin();
  void OnTriggerUserLoseWinStreak();
  void ForceOpenBottomBanner(bool isShowWinFx);
  void ForceCloseBottomBanner();
  void OnNoInternetCloseAll();
  void GetUserRacerInfoForStage(bool isReloading);
  void ResetAllParametersOrSaving();
  void EndSeason();   // the same, but a won prize is owed from now on; without one, the race is kept in case the player returns to it
  void BeginSeason(int season, const std::string& eventKey);   // ends the one before, and goes on with a race that was kept
  std::string GetJoinedEventName() const { return _eventConfig ? _eventConfig->Key() : ""; }

  // ---- what the screens call
  void OnOpenSpaceMission();
  void OnOpenSpaceMissionStageView();
  void OnExitBtnClick();
  void ShowStartPnl();
  void ShowJourneyMapAfterFirstStart(bool isIgnoreStartPnl);
  void ForceStartSpaceMission();   // joins without opening the race
  void OnUserClaimRewardClick() { stageManager->ShowRewardPnlWhenUserClickClaim(); }
  void OnTriggerUpdateAiStep();
  static void TriggerUserClaimedReward(const List<SpaceMissionReward>& rewards);

  // ---- for the race itself
  void PreUpdateUserHomeBtnRankData();
  void HandleShowBtnAndUIByStage();
  void ReInitAfterEndTime() { OnReInitSpaceMission->Raise(); }
  void CloseAllUI();
  void OnUserCompletedSpaceMission();
  void SetActiveBtnParent(bool isActive);
  void SetBlockTouch(bool isBlocked);
  Shared<Sprite> GetImgInAvatarImgList(int id) const;   // none when there is no such one

  bool HasSpaceMission() const { return _hasSpaceMission; }
  bool HasJoinedSpaceMission() const { return _hasJoinedSpaceMission; }
  bool IsOpeningSpaceMissionPopup() const { return _isOpeningSpaceMissionPopup; }
  bool IsNoInternet() const { return _isNoInternet; }
  bool HasEnableEvent() const { return _eventConfig && _eventConfig->enable; }
  const UserRacerInfoDto& UserInfo() const { return _userInfo; }
  const std::string& RewardPrefix() const { return _rewardPrefix; }
  const Ref<StageManager>& GetStageManager() const { return stageManager; }
  const Shared<BgArtOfStageSO>& BgArtInStageSO() const { return bgArtInStageSO; }
  const Shared<SM_DynamicRewardSO>& SmDynamicReward() const { return smDynamicReward; }
  const std::vector<std::string>& StageNameList() const { return stageNameList; }
  const std::string& StartPnlTitlePrefix() const { return startPnlTitlePrefix; }

  Event<> OnDoRacerWinFx, OnOneRacerWinResetData;   // a winner's flight has ended, has begun
  Event<> OnResetParameterForNewStage, OnNoInternetNotification;
  Ref<StageManager> stageManager;

 private:
  void CreateSpaceMissionBtn();
  void CheckConditionToShow(bool wantToShowBtn, const Action<bool>& callback);
  void ShowMission(bool isLocked);
  void HideMission();
  void GetAiRacerInfoForStage(bool isNeedReload);
  void ResetStageParameters(bool isResetAllStages);
  void TriggerUpdateHomeBtnRank();
  void ReadJoined();
  void StoreJoined();
  Ref<HomeBtnTextShow> HomeBtnText() const;   // of the stage; none before there are buttons

  Shared<SpaceMissionEventConfig> _eventConfig, _defaultEventConfig;
  bool _hasInitHomeBtnValue = false, _isUserCompletedSpaceMission = false, _isAlreadyGetNewName = false, _isTriggerEventOfflineForShowBtn = false;
  bool _isNoInternet = false, _hasJoinedSpaceMission = false, _isOpeningSpaceMissionPopup = false, _hasSpaceMission = false;
  int _currentLevel = 0;
  std::string _rewardPrefix = "x";
  std::vector<Ref<Node>> _spaceMissionBtnList;
  std::vector<Ref<HomeBtnTextShow>> _homeBtnTextList;
  List<Shared<Sprite>> _avatarImgList;
  AiRacerInfoDto _currentInfoList, _prevInfoList;
  UserRacerInfoDto _userInfo;

  // ---- set in the scene
  Shared<BgArtOfStageSO> bgArtInStageSO;
  Shared<SM_DynamicRewardSO> smDynamicReward;
  Ref<SpaceMissionSyncIO> syncIO;
  Ref<SM_JourneyInfoCtrl> journeyInfoMapCtrl;
  Ref<SM_StartPnlCtrl> startPnlCtrl;
  Ref<Node> mechanicLayerPnl, backLayerPnl, fontLayerPnl, uiComponents, topBgComponent, titlePnl, coverPnl, blockTouchPnl;
  Ref<Image> topBgImg, botBgImg, chestImg;
  float openSMFxDuration = 0.2f, openSMFxStrength = 1.02f;
  std::vector<std::string> stageNameList;
  std::string startPnlTitlePrefix = "Space Mission";
  std::vector<Ref<Node>> chestPosListForStage;
};
