#include "game/core/sound/audio_manager.h"

#include "engine/device/store.h"
#include "engine/scene/assets.h"

namespace VormelLibs {

DESCRIBE(AudioManager)

namespace {
constexpr size_t kStreams = 9;
}   // namespace

void AudioManager::Init(const List<std::string>& fileNames) {
  sounds = fileNames;
  Log::Info("AudioManager Initialized!");
  allMusic->clear();
  for (const std::string& file : fileNames) {
    const std::string name = file.ends_with(".mp3") ? file.substr(0, file.size() - 4) : file;
    allMusic->emplace(name, Assets::Load<AudioClip>("Musics/" + name));
  }
}

void AudioManager::PlayEffect(const std::string& name, float delay, float volume, float speed) {
  const Ref<AudioManager> manager = Instance();
  if (!manager || GetIsMute()) return;
  if (delay == 0)
    manager->Play(name, volume, speed);
  else
    manager->StartRoutine(manager->PlayLater(name, delay, volume, speed));
}

Routine AudioManager::PlayLater(std::string name, float delay, float volume, float speed) {
  co_await Seconds(delay);
  Play(name, volume, speed);
}

void AudioManager::Play(const std::string& name, float volume, float speed) {
  Log::Info("PlayEffect " + name);
  const auto clip = allMusic->find(name);
  if (clip == allMusic->end() || !clip->second) return;
  const Ref<AudioSource> stream = TakeStream();
  stream->SetClip(clip->second);
  stream->SetVolume(volume);
  stream->SetPitch(speed);
  stream->Play();
  streamingMusics->try_emplace(name, stream);
}

Ref<AudioSource> AudioManager::TakeStream() {
  auto next = std::find_if(streams.begin(), streams.end(), [](const Ref<AudioSource>& stream) { return !stream->IsPlaying(); });
  if (next == streams.end() && streams.size() == kStreams) next = streams.begin();
  Ref<AudioSource> stream;
  if (next != streams.end()) {
    stream = *next;
    streams.erase(next);
  } else {
    stream = Node::Make("stream", GetNode())->Add<AudioSource>();
    stream->SetAutomaticStart(false);
  }
  streams.push_back(stream);
  return stream;
}

void AudioManager::RemoveEffect(const std::string& name) {
  const auto found = streamingMusics->find(name);
  if (found == streamingMusics->end() || !found->second) return;
  AudioSource& stream = *found->second;
  if (stream.Clip() && stream.Clip()->Name() == name) stream.Stop();   // by now it may play another one
}

bool AudioManager::GetIsMute() { return Store::GetInt(STORE_KEY, 0) == 1; }
void AudioManager::SetIsMute(bool mute) { Store::SetInt(STORE_KEY, mute ? 1 : 0); }

}   // namespace VormelLibs
