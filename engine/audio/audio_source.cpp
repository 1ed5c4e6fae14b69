/*
 * Keeps a clock for each playing source and asks AudioOutput for the sound that goes with it. Play
 * puts the source on a shared list; late in each frame PlayingSources::Advance drops the stopped
 * ones, advances the rest unless paused, and then moves the output on, which needs this in a pause
 * as well to fade. A source ends or wraps by its own position, even when it has no voice.
 */
#include "engine/audio/audio_source.h"

#include "engine/audio/audio_listener.h"
#include "engine/audio/audio_output.h"
#include "engine/scene/frame.h"
#include "engine/time/time.h"

DESCRIBE(AudioSource, FIELDS(clip, volume, pitch, loop, automaticStart) OPERATIONS(Play, Stop))

struct PlayingSources {
  static void Advance();
  std::vector<Ref<AudioSource>> all;
};

namespace {
Static<PlayingSources> sources{};
Static<bool> paused{false};
const bool steps = (Frame::Add(Frame::Stage::Late, &PlayingSources::Advance),
                    Frame::OnAway([](bool away) { away ? AudioOutput::Leave() : AudioOutput::Advance(paused); }), true);
}   // namespace

void PlayingSources::Advance() {
  std::erase_if(sources->all, [](const Ref<AudioSource>& source) { return !source || !source->playing; });
  if (!paused)
    for (const Ref<AudioSource>& source : sources->all) source->Advance(Time::UnscaledDelta());
  AudioOutput::Advance(paused);
}

bool AudioListener::IsPaused() { return paused; }
void AudioListener::SetPause(bool on) { paused = on; }

void AudioSource::Play() { PlayDelayed(0); }

void AudioSource::PlayDelayed(float seconds) {
  Stop();
  if (!clip || !IsRunning()) return;
  take = clip->NextTake();
  delay = seconds;
  position = 0;
  startFrame = Time::Frame();
  playing = true;
  // Stop leaves the entry on the list until the next frame, and a second one would advance the
  // source twice.
  if (std::find(sources->all.begin(), sources->all.end(), Ref(this)) == sources->all.end()) sources->all.push_back(this);
}

void AudioSource::Stop() {
  playing = false;
  if (voice) AudioOutput::Fade(std::exchange(voice, 0));
}

void AudioSource::SetClip(Shared<AudioClip> next) {
  if (next == clip) return;
  Stop();
  clip = std::move(next);
}

void AudioSource::OnEnable() {
  if (automaticStart) Play();
}

void AudioSource::OnDisable() { Stop(); }

void AudioSource::Advance(float seconds) {
  // The time of the frame that called Play had passed before, so it doesn't count. With 0.1 s of
  // delay left, a frame of 0.25 s uses it up and moves the position by 0.15 times the pitch.
  if (startFrame != Time::Frame()) {
    const float late = std::max(0.0f, seconds - delay);
    delay -= seconds - late;
    position += late * pitch;
  }
  if (delay > 0) return;
  if (position >= take.length) {
    if (!loop) {
      playing = false;
      if (voice) AudioOutput::Release(std::exchange(voice, 0));
      return;
    }
    position = std::fmod(position, take.length);
  }
  const AudioOutput::Sound sound{volume, pitch, loop};
  // Begin may give 0, for instance while a long file is being read; it is asked again next frame,
  // with the position reached by then.
  if (voice)
    AudioOutput::Change(voice, sound);
  else
    voice = AudioOutput::Begin(take.file, sound, position);
}
