#pragma once

#include "game/app/game_state.h"

class ButtonRewardedAd;
class CoinPart;
class GButton;
class LevelDifficultyTagUI;
class Text;

// The end of a lost level: again, home, or past it for a video or coins.
class StateFail : public GameState {
  COMPONENT(StateFail, GameState)

 public:
  inline static Static<int> COIN_TO_SKIP{900};
  inline static const std::string FREE_SKIP_SPECIAL_LEVEL = "FREE_SKIP_SPECIAL_LEVEL";   // when a video last skipped one: once a day

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnKeyBack() override {}

  void OnRestartClicked();
  void OnHomeClicked();
  void OnSkipClicked();
  void OnSkipLevel(bool useCoin);
  void TrackSkipLevel();

 private:
  void SetUpUIUFO();
  void UpdateUI();
  void UpdateUIButtonSkipLevel();
  void AdvanceLevel();

  Ref<Node> ButtonHome, ButtonSkip, PanelSkipVideo, PanelSkipCoin;
  Ref<GButton> BtnSkip;
  Ref<CoinPart> PanelCoin;
  Ref<Text> TextCoinToSkip;
  Ref<ButtonRewardedAd> buttonRewardedAd;
  Ref<LevelDifficultyTagUI> difficultyTagUI;
  bool isSkipByVideo = false, isSpecialLevel = false, isLeaving = false;
};
