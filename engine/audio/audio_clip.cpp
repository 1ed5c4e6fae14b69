#include "engine/audio/audio_clip.h"

#include "engine/audio/wave_file.h"
#include "engine/scene/assets.h"
#include "engine/time/time.h"

namespace {

constexpr double kClimbingTime = 6;
constexpr size_t kRound = 5;   // effects use five notes an octave: the one after the last take sounds right an octave lower

std::vector<AudioClip::Take> FindTakes(const std::string& path) {
  std::vector<AudioClip::Take> takes;
  while (true) {
    const auto file = Assets::FindFile(takes.empty() ? path : path + "~" + std::to_string(takes.size() + 1), {".wav"});
    if (!file) return takes;
    const WaveFile wave = WaveFile::ReadHeader(*file);
    if (!wave.problem.empty()) {
      Log::Error(*file + ": " + wave.problem);
      return takes;
    }
    takes.push_back({*file, wave.Length()});
  }
}

Shared<AudioClip> LoadClip(const std::string& path) {
  std::vector<AudioClip::Take> takes = FindTakes(path);
  if (takes.empty()) return nullptr;
  return New<AudioClip>(path.substr(path.rfind('/') + 1), std::move(takes));
}
ASSET_LOADER(AudioClip, LoadClip)

}   // namespace

const AudioClip::Take& AudioClip::NextTake() {
  const bool climbs = Time::Unscaled() - lastAsked <= kClimbingTime;
  const size_t round = std::min(takes.size(), kRound), top = takes.size() - round;
  const size_t step = asked ? *std::exchange(asked, {}) : climbs ? next + 1 : 0;
  next = step < takes.size() ? step : top + (step - top) % round;
  lastAsked = Time::Unscaled();
  return takes[next];
}
