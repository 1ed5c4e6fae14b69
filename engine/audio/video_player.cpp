/*
 * Plays by copying the look of one still after another into the target sprite. Play and OnUpdate
 * keep the time in seconds, Frame turns it into an index, and Show saves the target's own look, if
 * that is not done yet, before it overwrites it. SetTarget and OnDisable give that look back,
 * while Stop alone leaves the last picture in place.
 */
#include "engine/audio/video_player.h"

#include "engine/time/time.h"

DESCRIBE(VideoClip, FIELDS(framesPerSecond, frames))
DESCRIBE(VideoPlayer, FIELDS(clip, target, loop, automaticStart) OPERATIONS(Prepare, Play, Stop))

void VideoPlayer::Prepare() { preparing = HasFrames() && !prepared; }

void VideoPlayer::Play() {
  if (!HasFrames()) return;
  playing = prepared = true;
  Show();
}

void VideoPlayer::Stop() {
  playing = preparing = prepared = false;
  seconds = 0;
}

int VideoPlayer::Frame() const {
  // SetFrame stores frame / framesPerSecond, and the product may come back a hair below the whole
  // number; the 0.001 keeps 6.9999995 from being cut to 6.
  return HasFrames() ? std::min(static_cast<int>(seconds * clip->framesPerSecond + 0.001f), clip->frames.Count() - 1) : 0;
}

void VideoPlayer::SetFrame(int frame) {
  if (!HasFrames()) return;
  seconds = static_cast<float>(std::clamp(frame, 0, clip->frames.Count() - 1)) / clip->framesPerSecond;
  if (playing) Show();
}

void VideoPlayer::SetClip(Shared<VideoClip> next) {
  if (next == clip) return;
  Stop();
  clip = std::move(next);
}

void VideoPlayer::SetTarget(Shared<Sprite> next) {
  if (next == target) return;
  if (target && ownLook) target->ShowLike(*ownLook);
  ownLook = next ? New<Sprite>(*next) : nullptr;
  target = std::move(next);
  if (playing) Show();
}

void VideoPlayer::OnEnable() {
  if (automaticStart) Play();
}

void VideoPlayer::OnDisable() {
  Stop();
  if (target && ownLook) target->ShowLike(*ownLook);
}

void VideoPlayer::OnUpdate() {
  if (std::exchange(preparing, false)) {
    prepared = true;
    if (automaticStart) Play();
    return;
  }
  if (!playing || !HasFrames()) return;
  seconds += Time::UnscaledDelta();
  const float length = static_cast<float>(clip->frames.Count()) / clip->framesPerSecond;
  // 24 frames at 12 a second last 2 s: 2.1 s wraps to 0.1, or without loop ends on frame 23.
  if (seconds >= length && loop)
    seconds = std::fmod(seconds, length);
  else if (seconds >= length)
    playing = false;   // the last frame stays
  Show();
}

void VideoPlayer::Show() {
  if (!target) return;
  if (!ownLook) ownLook = New<Sprite>(*target);   // set by a template
  if (const Shared<Sprite>& frame = clip->frames[Frame()]) target->ShowLike(*frame);
}
