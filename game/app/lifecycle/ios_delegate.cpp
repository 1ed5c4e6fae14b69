/*
 * Asks GameManager for a splash advertisement when the game is paused on iOS; resuming, or pausing
 * on another platform, does nothing.
 */
#include "game/app/lifecycle/ios_delegate.h"

#include "engine/device/device.h"
#include "game/flow/game_manager.h"

DESCRIBE(iOSDelegate, OPERATIONS(DidEnterBackground))
DESCRIBE(AndroidPerformanceTunerManager)

void iOSDelegate::OnPause(bool isPaused) {
  if (isPaused && Device::Facts().platform == Platform::iOS) DidEnterBackground();
}

void iOSDelegate::DidEnterBackground() {
  Log::Info("DidEnterBackground Show Splash ads");
  GameManager::I()->ShowSplashAd();
}
