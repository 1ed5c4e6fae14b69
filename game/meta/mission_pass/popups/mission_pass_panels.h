#pragma once

#include "game/meta/mission_pass/pass_screen.h"

class CanvasGroup;
class Image;
class Text;

namespace MetaLayer::MissionPass {

class MissionPassTimer;
class RewardItem;
class TickingNeedle;

// Sells the pass. It lies over the ladder, and what was won climbs only when it has closed.
class MissionPassPanelShop : public Component, public PassScreen, public IPopupShop {
  COMPONENT(MissionPassPanelShop, Component)

 public:
  void Constructor(Ref<IBonusBank> delegateBonusBank, Ref<IButton> delegateButtonActive, Ref<IMainManager> missionPassDelegate);
  void Init() override;
  void OnEnter() override;
  void OnExit() override;
  void PlaySoundOpen() override;
  void StopSoundEffect() override;
  void OnClicked() override;
  void OnBoughtPass() override;   // throws when there is no season to give it to: the purchase then stays claimable
  void OnPurchaseFail() override;
  void InitButtonIAP() override;
  void UpdateTimer(const std::string& text) override;

 protected:
  void OnStart() override { Init(); }

 private:
  void OnStoreRefused(std::string message);
  void ShowWhatItGives();   // at once, for the stages that are climbed already

  Ref<Image> overlay;
  Ref<Node> panelMain, panel, buttonBuy, atOnce;
  Ref<CanvasGroup> canvasGroup;
  Ref<Text> textPrice, moreGifts;
  Ref<MissionPassTimer> timer;
  std::vector<Ref<RewardItem>> rewards;
  Ref<TickingNeedle> needle;

  Ref<IBonusBank> bonusBank;
  Ref<IButton> buttonActive;
  Ref<IMainManager> mainManager;
};

// Says from which level on the pass opens.
class MissionPassPopupNotEnoughLevel : public Component, public PassScreen, public IPopup {
  COMPONENT(MissionPassPopupNotEnoughLevel, Component)

 public:
  void Init() override { TurnOffLight(); }
  void OnEnter() override;
  void OnExit() override { TurnOffLight(); }
  void OnButtonClicked();

 protected:
  void OnCreate() override { Init(); }

 private:
  void TurnOffLight();

  Ref<Text> _textMission, progress;
  Ref<Image> bar;   // how near the player is
  Ref<Node> _light;
};

// Tells in a few pictures how the pass works.
class MissionPassPanelInfo : public Component, public PassScreen, public IPopupInfo {
  COMPONENT(MissionPassPanelInfo, Component)

 public:
  void Init() override;
  void OnEnter() override;
  void OnExit() override;
  void PlayAnimation() override;
  void StopAnimation() override;

 protected:
  void OnCreate() override { Init(); }

 private:
  static constexpr float AnimationDuration = 0.2f;
  Ref<CanvasGroup> imageOverlay;
  std::vector<Ref<Node>> images;
  Ref<Text> textDescription;
};

}   // namespace MetaLayer::MissionPass
