#pragma once

#include "game/app/game_state.h"

class Button;
class Camera;
class CoinPart;
class ComboBar;
class LightEffectNoLoop;
class Text;

// What stands over the board while a level is played: level, stars, coins, clock, boosters, pause.
class StateGame : public GameState {
  COMPONENT(StateGame, GameState)

 public:
  Routine SetUp();   // hides what appears later; ends a frame after it began

  void OnEnter(bool isAnim) override;
  void OnExit(bool isAnim) override;
  void OnKeyBack() override { OnPauseClicked(); }
  void OnAppear() override;

  // ---------------------------------------------------------------- what it shows
  void OnStartNewLevel();
  void UpdateBoosterUI();
  void UpdateLevelText();
  void UpdateStarQuanlityText();
  void ShowTimeProgress();
  void ShowTopRightFunctionButton();
  void HideTopRightFunctionButton();
  void ShowComplimentText(Action<> callback);

  // ---------------------------------------------------------------- stars, counted as they land
  int StarCount = 0;
  void OnMatch(Vec3 position);   // of the triple's middle one, on the board
  void AddStarOnClear();
  static Vec3 CalculateQuadraticBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2);

  // ---------------------------------------------------------------- what was taken along arrives
  void OnUsePreboosterTime();
  void OnUsePreboosterExtraBox();

  // ---------------------------------------------------------------- buttons
  void OnPauseClicked();   // not while objects pour, an effect runs or nothing is left to play with
  void OnOpenShop();
  void OnChangeTheme();
  void OnBoughtNoAds();
  void OnClickRemoveAdsBreak() {}
  void OnShowRewardVideo(Action<bool> callback, const std::string& location);
  void OnEndGameCoinReward(int amountCoin);

  Ref<::CoinPart> CoinPart() const { return _coinPart; }
  Ref<::ComboBar> ComboBar;
  std::vector<Ref<LightEffectNoLoop>> LightEffectNoLoops;   // around the clock
  Ref<Node> Clock;
  Ref<::Button> ButtonTheme;

 private:
  Ref<::CoinPart> _coinPart;
  Ref<Node> TRButton;
};
