#pragma once

#include "engine/scene/component.h"
#include "engine/ui/graphics/sprite.h"

// A moving picture: a series of still ones. assets/Videos/board.xml:
//   <VideoClip framesPerSecond="12" frames="videos/board/01; videos/board/02"/>
struct VideoClip {
  float framesPerSecond = 12;
  List<Shared<Sprite>> frames;
  RECORD(VideoClip)
};

// Shows a clip in a target: a picture that images show too, and that gets its own look back in the end.
// Without a clip or a target nothing happens.
class VideoPlayer : public Component {
  COMPONENT(VideoPlayer, Component)

 public:
  void Prepare();   // ready in a later frame
  bool IsPrepared() const { return prepared; }
  void Play();
  void Stop();   // back to the first frame
  bool IsPlaying() const { return playing; }
  int Frame() const;
  void SetFrame(int frame);

  const Shared<VideoClip>& Clip() const { return clip; }
  void SetClip(Shared<VideoClip> next);
  bool Loop() const { return loop; }
  void SetLoop(bool next) { loop = next; }
  bool AutomaticStart() const { return automaticStart; }
  void SetAutomaticStart(bool next) { automaticStart = next; }   // plays as soon as it is prepared or switched on
  const Shared<Sprite>& Target() const { return target; }
  void SetTarget(Shared<Sprite> next);

 protected:
  void OnEnable() override;
  void OnUpdate() override;
  void OnDisable() override;

 private:
  bool HasFrames() const { return clip && !clip->frames.Empty() && clip->framesPerSecond > 0; }
  void Show();

  Shared<VideoClip> clip;
  Shared<Sprite> target;
  bool loop = false, automaticStart = true;

  Shared<Sprite> ownLook;   // what the target showed before
  bool preparing = false, prepared = false, playing = false;
  float seconds = 0;
};
