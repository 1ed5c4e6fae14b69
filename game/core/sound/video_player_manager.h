#pragma once

#include "engine/audio/video_player.h"
#include "game/core/singletons.h"

// Shows a video inside a popup's picture. Once stopped it has no clip any more: give it one before the next showing.
class VideoPlayerManager : public SceneSingleton<VideoPlayerManager> {
  COMPONENT(VideoPlayerManager, Component)

 public:
  void InitVideo(Shared<VideoClip> clip, bool loop);
  void PlayVideo(Shared<Sprite> renderTexture);
  void StopVideo();
  Routine LoadVideoClipRoutine(std::string path);   // ends when the video can play

 private:
  bool HasClip() const { return videoPlayer && videoPlayer->Clip(); }

  Ref<VideoPlayer> videoPlayer;
};
