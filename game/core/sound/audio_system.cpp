#include "game/core/sound/audio_system.h"

#include "engine/time/time.h"
#include "game/core/sound/audio_player.h"
#include "game/core/sound/sound_settings.h"

void AudioSystem::Init() { AudioPlayer::Init(); }

Ref<Node> AudioSystem::playEffect(const std::string& name, float volume, bool randomPitch) {
  struct Begun {
    std::string name;
    int64_t frame = -1;
    Ref<Node> sound;
  };
  static Static<Begun> last{};
  if (!SoundSettings::GetIsSound()) return nullptr;
  if (last->name == name && last->frame == Time::Frame() && last->sound) return last->sound;   // two things at once are one sound, not a loud one
  last = Begun{name, Time::Frame(),
               randomPitch ? AudioPlayer::PlayEffectRandomPitch(name, volume, false) : AudioPlayer::PlayEffect(name, volume, false)};
  return last->sound;
}

Ref<Node> AudioSystem::playEffectLoop(const std::string& name, float volume) {
  return SoundSettings::GetIsSound() ? AudioPlayer::PlayEffect(name, volume, true) : nullptr;
}

void AudioSystem::StopSound(const std::string& name) { AudioPlayer::StopEffect(name); }
void AudioSystem::RemoveEffect(Ref<Node> sound) { AudioPlayer::StopEffect(sound); }
