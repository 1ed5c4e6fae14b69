#include "game/flow/state_game.h"

#include "engine/render/camera.h"
#include "engine/ui/button.h"
#include "game/app/effects/coin_part.h"
#include "game/app/effects/light_effect_no_loop.h"
#include "game/board/combo_bar.h"
#include "game/player/game_data.h"

DESCRIBE(StateGame,
         FIELDS(TRButton, _coinPart, LightEffectNoLoops, Clock, ButtonTheme) OPERATIONS(OnPauseClicked, OnOpenShop, OnChangeTheme, OnBoughtNoAds))

Routine StateGame::SetUp() {
  ComboBar = ComboBar::I();
  co_await NextFrame();
}

void StateGame::OnEnter(bool isAnim) { GameState::OnEnter(isAnim); }
void StateGame::OnExit(bool isAnim) { GameState::OnExit(isAnim); }
void StateGame::OnAppear() { GameState::OnAppear(); }

void StateGame::OnStartNewLevel() { StarCount = 0; }
void StateGame::UpdateBoosterUI() {}
void StateGame::UpdateLevelText() {}
void StateGame::UpdateStarQuanlityText() {}
void StateGame::ShowTimeProgress() {}
void StateGame::ShowTopRightFunctionButton() {
  if (TRButton) TRButton->SetActive(true);
}
void StateGame::HideTopRightFunctionButton() {
  if (TRButton) TRButton->SetActive(false);
}
void StateGame::ShowComplimentText(Action<> callback) {
  if (callback) callback();
}

void StateGame::OnMatch(Vec3) { StarCount++; }
void StateGame::AddStarOnClear() { StarCount++; }
Vec3 StateGame::CalculateQuadraticBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2) {
  const float u = 1 - t;
  return p0 * (u * u) + p1 * (2 * u * t) + p2 * (t * t);
}

void StateGame::OnUsePreboosterTime() {}
void StateGame::OnUsePreboosterExtraBox() {}

void StateGame::OnPauseClicked() {}
void StateGame::OnOpenShop() {}
void StateGame::OnChangeTheme() {}
void StateGame::OnBoughtNoAds() {}
void StateGame::OnShowRewardVideo(Action<bool>, const std::string&) {}
void StateGame::OnEndGameCoinReward(int amountCoin) { GameData::IncreaseCoin(amountCoin, "Unknown"); }
