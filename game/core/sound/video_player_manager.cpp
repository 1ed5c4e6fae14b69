/*
 * Loads a clip, readies it on the one video player and shows it in a picture that the caller
 * supplies. LoadVideoClipRoutine hands the loaded clip to InitVideo, PlayVideo then needs that
 * clip, and StopVideo takes it away again. A std::exception from the player is logged and goes no
 * further.
 */
#include "game/core/sound/video_player_manager.h"

#include "engine/scene/assets.h"

DESCRIBE(VideoPlayerManager, FIELDS(videoPlayer))

namespace {

// A popup opens also when its video fails.
template <class F>
void Try(const char* what, F&& work) {
  try {
    work();
  } catch (const std::exception& error) {
    Log::Error(Format("Error {0} video. Reason: {1}", what, error.what()));
  }
}

}   // namespace

void VideoPlayerManager::InitVideo(Shared<VideoClip> clip, bool loop) {
  Try("init", [&] {
    videoPlayer->SetClip(clip);
    videoPlayer->SetLoop(loop);
    videoPlayer->SetAutomaticStart(true);
    videoPlayer->Prepare();
  });
}

void VideoPlayerManager::PlayVideo(Shared<Sprite> renderTexture) {
  Try("play", [&] {
    if (!HasClip()) return;
    videoPlayer->SetTarget(renderTexture);
    // Back to the first frame, so that a second showing doesn't go on from where the last one was.
    videoPlayer->SetFrame(0);
    videoPlayer->Play();
  });
}

void VideoPlayerManager::StopVideo() {
  Try("stop", [&] {
    if (!HasClip()) return;
    videoPlayer->Stop();
    videoPlayer->SetTarget(nullptr);
    videoPlayer->SetClip(nullptr);
  });
}

Routine VideoPlayerManager::LoadVideoClipRoutine(std::string path) {
  Log::Info("Loading video " + path);
  const auto loading = Assets::LoadAsync<VideoClip>(path);
  co_await loading;
  const Shared<VideoClip> clip = loading.Result();
  if (!clip) {
    Log::Error("There is no video " + path);
    co_return;
  }
  Log::Info("Preparing video " + path);
  InitVideo(clip, true);
  // The player may be destroyed during the wait; without the first test the routine would use a
  // dead reference.
  co_await Until([this] { return !videoPlayer || videoPlayer->IsPrepared(); });
  Log::Info("Prepared video " + path);
}
