#pragma once

#include "game/meta/mission_pass/season/mission_pass_check_point_manager.h"
#include "game/meta/mission_pass/season/mission_pass_event_config.h"
#include "game/meta/mission_pass/view_interfaces.h"

namespace KVTGameEvent {
class LeftSeasons;
}

// Runs one season pass: which event is in force, what the player reached in it, and whether its button shows. Until its event has come
// it isn't set up, and nothing counts.
class MissionPassManager : public Component,
                           public MetaLayer::MissionPass::IRewardViewDelegate,
                           public MetaLayer::MissionPass::IMainManager,
                           public MetaLayer::MissionPass::IEventConfigKey {
  COMPONENT(MissionPassManager, Component)

 public:
  using ConfigDataType = MetaLayer::MissionPass::MissionPassConfigData;
  using Ladder = MetaLayer::MissionPass::MissionPassCheckPointManager;
  using Event = MetaLayer::MissionPass::MissionPassEventConfig;
  using Progress = MetaLayer::MissionPass::MissionPassUserProgress;
  using ListType = MetaLayer::MissionPass::MissionPassEnums::RewardListType;

  void Constructor(Ref<MetaLayer::MissionPass::IBonusBank> bonusBank, Ref<MetaLayer::MissionPass::IPopupMain> popup,
                   Ref<MetaLayer::MissionPass::IPopupShop> shop, Ref<MetaLayer::MissionPass::IPopupInfo> info,
                   Ref<MetaLayer::MissionPass::IButton> button);

  // ---------------------------------------------------------------- questions
  bool Initialized() const override { return _initialized; }
  bool initialized() const { return _initialized; }
  bool IsMatchCondition() const;     // set up, with a valid event
  bool IsInEvent() const override;   // its season runs
  bool IsPreStartEvent() const;
  bool IsInSavedSeason() const;   // the very one that the progress is of
  bool IsNotEnoughLevel() const;
  int GetLevelRequired() const;   // -1 until it is set up
  bool IsCompleteAllCheckPoint() const;
  bool AnyClaimableGift(int type) const;   // MissionPassPopup tells what the types are
  Shared<Event> GetEventConfig() const { return _initialized ? _missionPassEventConfig : nullptr; }
  const ConfigDataType& ConfigData() const { return *missionPassConfigData; }
  std::string GetKeyAutoShow() const;

  const Shared<Progress>& UserProgress() const { return _userProgress; }   // or none
  void SetUserProgress(Shared<Progress> progress) { _userProgress = std::move(progress); }
  const Shared<Ladder>& MissionPassCheckPointManager() const { return _missionPassCheckPointManager; }

  // ---------------------------------------------------------------- seasons
  void CheckAvailable();                             // ends a season that is over, begins the next, shows or hides the button
  void RefreshData();                                // lets go of the saved season and looks for a running one
  void SetEventConfig(const Shared<Event>& event);   // a faulty one changes nothing

  // ---------------------------------------------------------------- won levels
  void CountTempData(MissionType type, int quantity, const std::string& itemName);
  void IncreaseBonusBankLevel(int levels);
  void IncreaseProgress(int valueToAdd);   // for tests of the game
  void CheckFinishCheckPoint();            // on to the next stage when the current one is done

  // ---------------------------------------------------------------- opening by itself
  bool CheckToShowMissionPass(bool firstTimeCheck);
  inline static Static<bool> AutoShow{true};
  bool WillOpenMissionPass = false;   // a link asks for it
  static constexpr const char* LastLevelAutoShowMissionPass = "LastLevelAutoShowMissionPass";
  static void SetLastLevelAutoShow();
  static int GetLastLevelAutoShow();
  static bool IsAutoShowAfterXLevel();

  void ActivatePass();   // it was bought

  // ---------------------------------------------------------------- the cloud
  std::string UserProgressData() const;                     // as it is stored
  void CheckMissionPassData(const std::string& progress);   // takes it over when it belongs to the same season

  // ---------------------------------------------------------------- from the screens
  void OnClaim() override;
  void OpenShop() override;
  void OnExitShop() override;
  void OnBoughtIAP() override;
  void OpenInfo() override;
  std::string EventConfigKey() const override { return _eventConfigKey; }
  void SetEventConfigKey(const std::string& key) override;

  inline static Static<ListType> RewardListType{ListType::FreeOnly};
  static bool HasFreeRewards() { return *RewardListType != ListType::VipOnly; }
  static bool HasVipRewards() { return *RewardListType != ListType::FreeOnly; }

 protected:
  void OnCreate() override;

 private:
  void InitUserProgress();
  void InitData(const std::string& definition);
  KVTGameEvent::LeftSeasons Left() const;
  void LeaveSeason();
  void ReturnToSeason();
  void ChooseEvent(bool refetch);
  void SetActiveButton(bool isActive);
  bool OpenByLink();

  Shared<ConfigDataType> missionPassConfigData;
  std::string _eventConfigKey;
  Shared<Progress> _userProgress;
  Shared<Ladder> _missionPassCheckPointManager;
  Shared<Event> _missionPassEventConfig;
  bool _initialized = false;

  Ref<MetaLayer::MissionPass::IBonusBank> _delegateBonusBank;
  Ref<MetaLayer::MissionPass::IPopupMain> _mainPopupDelegate;
  Ref<MetaLayer::MissionPass::IPopupShop> _popupShopDelegate;
  Ref<MetaLayer::MissionPass::IPopupInfo> _popupInfo;
  Ref<MetaLayer::MissionPass::IButton> _missionPassButton;
};
