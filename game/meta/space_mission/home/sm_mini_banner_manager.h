/*
 * Declares the banner that shows the race in small, its rows, and two decorations for them. The
 * manager owns the rows and tells them their numbers; a row keeps whether its racer has finished
 * and raises events for its effects. The manager thus needs no reference to the effect component,
 * whose operations can be bound to those events in the scene.
 */
#pragma once

#include "engine/ui/graphics/sprite.h"
#include "game/meta/space_mission/season/space_mission_records.h"
#include "game/meta/space_mission/singleton.h"

class Image;
class RacerController;
class Text;

// A racer in the banner.
class MiniRacerController : public Component {
  COMPONENT(MiniRacerController, Component)

 public:
  void SetData(const std::string& name, const Shared<Sprite>& avatar, int totalStepInStage, bool isUser);
  void UpdateData(int currentStep, bool isFirstRacer);
  void OnTriggerWinFx() { OnDoWinFx.Raise(); }
  void OnTriggerResetWinFx() { OnResetFx.Raise(); }

  // Worked out by UpdateData: true when the step equals the stage's total, as with 7 of 7.
  bool IsWin = false;

 private:
  Event<> OnDoWinFx, OnResetFx;
  Ref<Image> firstMedalImg, racerAvaBgImg, racerAvaIconImg;
  Ref<Text> racerName, currentStepTMP;
  int _totalStepOfStage = 0;
};

// The race in small, below the screens around a level. Who hasn't joined is invited.
class SM_MiniBannerManager : public SpaceMissionPlugin::Singleton<SM_MiniBannerManager> {
  COMPONENT(SM_MiniBannerManager, Component)

 public:
  void Init(int totalStepInStage, Ref<RacerController> userRacer, const List<Ref<RacerController>>& aiRacerList);
  void SetData(Ref<RacerController> userRacer, const List<Ref<RacerController>>& aiRacerList);
  void OnShowMiniBottomBanner(bool isShowWinFx);
  void OnCloseBottomBanner();
  void OnResetBannerFx();

 protected:
  void OnUpdate() override;

 private:
  void ShowTitles();
  bool HasLeaderWon() const;

  int _totalStageStep = 0;
  UserRacerInfoDto _userInfo;
  List<Ref<MiniRacerController>> _miniRacerList;   // the player's first
  // None until SetData meets a racer of first rank, so HasLeaderWon checks it before use.
  Ref<MiniRacerController> _firstMiniRacer;
  // The stage's name is kept without the addition, so the title can be written with or without it.
  std::string _stageTitleName, finishStageAdditionText = " Finished!";

  Ref<Text> nameTitleTMP, planetTitleTMP;
  Ref<Image> bannerBg;
  std::vector<Shared<Sprite>> bannerBgList;
  Ref<Node> StartPnl, miniBannerRacerContainer;
  std::vector<Ref<Node>> RacingPnl;
  Ref<MiniRacerController> miniRacerTemplate;
};

// Light and a shine for the row of who has won.
class SM_MiniRacerWinFx : public Component {
  COMPONENT(SM_MiniRacerWinFx, Component)

 public:
  void OnPlayFx();
  void PlayShinyFx();
  void OnResetFxParam();

 private:
  Routine Shine();
  bool _isPlayedAnim = false;
  Ref<Node> lightRotate, startFxPosition;
  Ref<Image> shinyFx;   // what it crosses
  // Kept because the shine loop has no end of its own and OnResetFxParam must stop it.
  RoutineHandle _shine;
};

// Swings a rocket between two places for as long as it is enabled.
class SMBannerSwingRocketFx : public Component {
  COMPONENT(SMBannerSwingRocketFx, Component)

 protected:
  void OnEnable() override;

 private:
  Ref<Node> rocketRect;
  std::vector<Ref<Node>> bounds;   // two
  float swingTime = 1;
};
