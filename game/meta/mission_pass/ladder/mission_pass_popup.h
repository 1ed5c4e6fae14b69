#pragma once

#include "game/meta/mission_pass/ladder/mission_pass_check_point_row.h"

class Particles;

namespace MetaLayer::MissionPass {

// The ladder of the season. Won levels wait until it opens: then they climb, stage after stage, before the player's eyes.
class MissionPassPopup : public Component, public PassScreen, public IPopupMain {
  COMPONENT(MissionPassPopup, Component)

 public:
  static constexpr const char* AutoShowPopupBuy = "AutoShowPopupBuyMissionPass";   // when the pass was last offered by itself
  inline static Static<bool> SkipAnimationProgress{false};

  void Constructor(Ref<IButton> delegateButtonActive, Ref<IBonusBank> delegateBonusBank, Ref<IProgress> progressLevelDelegate,
                   Ref<IRewardViewDelegate> rewardViewDelegate, Ref<IMainManager> mainManager, Ref<IScrollView> scrollViewDelegate,
                   Ref<IButton> delegateButtonMissionPass, Ref<IPopupShop> delegatePopupShop);

  void Init() override;
  void OnEnter() override;
  void OnExit() override;
  void UpdateCheckPoints(bool hasAnimation) override;
  void InitCheckPointProgress() override;
  void OpenShop() override;
  void CheckProgress() override;
  int GetCheckPointCount() const override;
  bool WillOpenPopupBuy() const { return _willOpenPopupBuy; }   // the pass is offered: the climb waits for that

  // 1: a gift waits on the ladder; without rows the bank alone counts. 2: the same, but not for the first row. 3: the next opening will
  // give something.
  bool AnyClaimableGift(int type) const override;

  void OnCloseClicked();
  void OnInfoClicked();
  const std::vector<Ref<MissionPassCheckPointRow>>& GetMissionPassCheckPoints() const { return missionPassCheckPointMonos; }

 protected:
  void OnCreate() override { particle->SetActive(false); }

 private:
  using Ladder = MissionPassCheckPointManager;
  Shared<Ladder> GetLadder() const { return Manager() ? Manager()->MissionPassCheckPointManager() : nullptr; }
  bool HasLadder() const { return UserProgress() && GetLadder() && !missionPassCheckPointMonos.empty(); }
  void GenerateCheckPoint();
  void ShowTimeLeft();   // the countdown
  void CloseWithItsSeason();
  bool WillOfferPass();
  bool WillCompleteCheckPoint() const;

  // (mission_pass_popup_climb.cpp)
  void CheckPointProgress();
  int CurrentRow() const;
  void FinishClimb(int from, int to);
  void ShowWhereItStands(int index, bool hasAnimation);
  const Ref<MissionPassCheckPointRow>& Row(int index) const { return missionPassCheckPointMonos.at(static_cast<size_t>(index)); }

  Ref<Text> textTimeLeft;
  Ref<MissionPassCheckPointRow> _templateCheckPoint;
  Ref<Node> _transformScrollParent, _parenPreventTouch, particle;
  Ref<TickingNeedle> rectTransformNeedle;

  std::vector<Ref<MissionPassCheckPointRow>> missionPassCheckPointMonos, spawnedTemplates;
  bool _isShowing = false, _willOpenPopupBuy = false;
  int _openCount = 0;   // since the app started

  Ref<IButton> buttonActive, buttonAtHome;
  Ref<IBonusBank> bonusBank;
  Ref<IProgress> progressBar;
  Ref<IRewardViewDelegate> rewardViewDelegate;
  Ref<IMainManager> mainManager;
  Ref<IScrollView> scrollView;
  Ref<IPopupShop> popupShop;
};

}   // namespace MetaLayer::MissionPass
