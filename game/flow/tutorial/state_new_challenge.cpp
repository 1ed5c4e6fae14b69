/*
 * Starts a clip on the screen's raw image before the base class enters, and stops it after the
 * exit. Button, close control and back key all end in OnCloseClicked, which records HiddenObject
 * as shown before closing.
 */
#include "game/flow/tutorial/state_new_challenge.h"

#include "engine/time/tween.h"
#include "engine/ui/graphics/raw_image.h"
#include "game/core/asset_loader.h"
#include "game/core/sound/video_player_manager.h"
#include "game/player/tutorial_data.h"

DESCRIBE(StateNewChallenge, FIELDS(rawImage) OPERATIONS(OnCloseClicked, OnButtonClicked))

void StateNewChallenge::OnEnter(bool isAnim) {
  if (const auto videos = VideoPlayerManager::I()) {
    videos->InitVideo(AssetLoader::Loader().Load<VideoClip>("Videos/hidden-box"), true);   // the last showing took its clip away
    videos->PlayVideo(rawImage->Texture());
  }
  GameState::OnEnter(isAnim);
}

void StateNewChallenge::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  // Waits for DurationOut() so that the film keeps running while the screen leaves.
  tween::Call(DurationOut(), [] {
    if (const auto videos = VideoPlayerManager::I()) videos->StopVideo();
  });
}

void StateNewChallenge::OnCloseClicked() {
  TutorialData::SetDidShow(TutorialItem::HiddenObject);
  Close();
}
