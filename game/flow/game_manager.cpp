#include "game/flow/game_manager.h"

#include "engine/render/camera.h"
#include "engine/render/highlight.h"
#include "engine/render/sun.h"
#include "game/app/embrace_manager.h"
#include "game/board/clock_controller.h"
#include "game/core/saves/save_game_manager.h"
#include "game/core/sound/audio_system.h"

DESCRIBE(GameManager, FIELDS(ClockController, CameraMain, StateGameRectTransform, MainLight, NormalCaseProfile, SpecialCaseProfile))

void GameManager::OnCreate() {
  Log::SetPrinting(false);
  Log::Info(EmbraceManager::IsEmbraceEnable() ? "Embrace initialized" : "Embrace not initialized");
  AudioSystem::Init();
  SaveGameManager::I()->Load(true, true);
}

void GameManager::OnPlayClicked() {}
void GameManager::StartNewLevel(bool) {}
void GameManager::OnStartNewLevel() {}
void GameManager::OnTimeUp() {}
void GameManager::OnContinue(const ValueMap&) {}
void GameManager::OnContinue01(int, int) {}
void GameManager::OnPause_() { disableTouch = true; }
void GameManager::OnResume() { disableTouch = false; }
void GameManager::OnGameToHome() { OnGoBackHome(); }
void GameManager::OnGoBackHome() {}
void GameManager::CheckAndSaveGame() {}
bool GameManager::AbleToShowSplashAd() const { return false; }
bool GameManager::MeetTimeShowSplashAd() const { return false; }
float GameManager::GetTimeLoseFocus() const { return lastTimeLoseFocus; }
Vec2 GameManager::WorldToCanvasPosition(const Ref<Node>& canvasRect, Vec3 point) const {
  const Vec3 view = CameraMain->WorldToViewport(point);
  const Vec2 size = canvasRect->Size(), pivot = canvasRect->Anchors().pivot;
  return {size.x * (view.x - pivot.x), size.y * (view.y - pivot.y)};
}
void GameManager::PlayParticleWin() {}
bool GameManager::IsPlayingAnimationMagnetBoosterObject() const { return false; }
