#pragma once

#include "engine/time/tween.h"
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

  void OnEnter(bool isAnim) override;   // never marks it as entered, so popups that close don't call it back
  void OnExit(bool isAnim) override;
  void OnKeyBack() override { OnPauseClicked(); }
  void OnAppear() override;

  // ---------------------------------------------------------------- what it shows
  void OnStartNewLevel();
  void UpdateBoosterUI();
  void UpdateLevelText();
  void UpdateStarQuanlityText();
  void ShowTimeProgress();

  // ---------------------------------------------------------------- stars, counted as they land (state_game_flights.cpp)
  int StarCount = 0;
  void OnMatch(Vec3 position);   // of the triple's middle one, on the board
  void AddStarOnClear();
  static Vec3 CalculateQuadraticBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2);

  // ---------------------------------------------------------------- what else arrives (state_game_flights.cpp)
  void OnUsePreboosterTime();
  void OnUsePreboosterExtraBox();
  void ShowComplimentText(Action<> callback);

  // ---------------------------------------------------------------- buttons
  void OnPauseClicked();   // not while objects pour, an effect runs or nothing is left to play with
  void OnOpenShop();
  void OnChangeTheme();
  void OnBoughtNoAds();
  void OnClickRemoveAdsBreak() {}
  void OnShowRewardVideo(Action<bool> callback, const std::string& location);
  void OnEndGameCoinReward(int amountCoin);

  void print1000levels();   // for developers: it changes the stored level (state_game_export.cpp)

  Ref<::CoinPart> CoinPart() const { return _coinPart; }
  Ref<::ComboBar> ComboBar;
  std::vector<Ref<LightEffectNoLoop>> LightEffectNoLoops;   // around the clock
  Ref<Node> Clock;
  Ref<::Button> ButtonTheme;

 protected:
  void OnStart() override;

 private:
  struct Rest {   // where a sliding panel returns to
    Vec2 min, max;
  };
  void ShowLevel();
  void UpdateUIComboBar();
  void Interrupt(const std::string& popup);
  Routine IAddStar(bool fromMatching, Vec3 startPos);
  Routine RunCompliment(Action<> callback);

  Ref<::CoinPart> _coinPart;
  Ref<Text> StarQuanlity, TextLevel, TextLevelOnClock;   // the first one is for levels without a clock
  Ref<Image> ImagePause;
  Ref<CanvasGroup> BoosterCanvasGroup;
  Ref<Node> TransformUpLeftSide, TransformTimeProgress;
  Ref<Node> PreboosterTimeImage, MagicPos;
  Ref<Node> RectStart, RectStart01, RectTo, Star;
  Ref<Camera> CameraMain;
  Ref<Node> transformComplimentText;

  Rest upLeftSide, timeProgress;
  Tween boosterTouches;
  int level = 0;   // grows with each one: stars of the last level don't count for the next
};
