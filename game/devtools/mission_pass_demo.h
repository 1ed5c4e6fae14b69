#pragma once

#include "engine/scene/component.h"

class MissionPassManager;
class Text;
namespace MetaLayer::MissionPass {
class MissionPassButton;
class MissionPassClaimAllReward;
}   // namespace MetaLayer::MissionPass

// Sample definitions of a season: one that is right, and 46 with a fault each.
struct TestCase {
  static const std::vector<std::string>& Cases();
};

// Remote values for the demo.
class DemoFirebaseRemoteConfigMgr : public Component {
  COMPONENT(DemoFirebaseRemoteConfigMgr, Component)

 public:
  inline static Static<bool> Initialized{false};   // they are fetched

 protected:
  void OnStart() override { StartRoutine(FetchRemoteConfig()); }

 private:
  Routine FetchRemoteConfig();
};

// Runs the mission pass without the game: it answers for it, and keeps a level of its own.
class DemoScript : public Component {
  COMPONENT(DemoScript, Component)

 public:
  std::string EventConfigKey;
  void SetUpMissionPass();   // once
  void OnEnter();
  void OnExit();

 protected:
  void OnCreate() override { SetUpMissionPass(); }
  void OnStart() override;

 private:
  Ref<MissionPassManager> Pass();
  void ClaimOrShow();
  void OnClickOnButton();

  bool isActionsInitialized = false;
  Ref<MissionPassManager> _missionPassManager;
  Ref<MetaLayer::MissionPass::MissionPassClaimAllReward> missionPassClaimAllReward;
};

class MissionPassTester : public Component {
  COMPONENT(MissionPassTester, Component)

 public:
  void UpdateTextLevel();
  void IncreaseLevel();
  void CollectItem();
  void ActivatePass();

 protected:
  void OnStart() override { UpdateTextLevel(); }

 private:
  int step = 1;
  Ref<Text> _textCurrentLevel;
};
