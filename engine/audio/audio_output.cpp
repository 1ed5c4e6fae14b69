/*
 * Plays sounds through OpenAL. Begin gives a file a shared buffer and a source that plays it, and
 * hands the caller a number by which Change, Fade and Release find the voice again. Advance,
 * called each frame, does what takes time: it takes up speakers that a second thread has opened,
 * moves fades on, halts and restarts voices around a pause, and deletes released ones that have
 * ended. Until speakers are there, Begin returns 0. For tests, Listen must come before Hear, which
 * pulls the mix into memory.
 */
#include "engine/audio/audio_output.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <filesystem>
#include <future>

#include "engine/audio/wave_file.h"
#include "engine/base/base.h"
#include "engine/time/time.h"

namespace {

constexpr double kFade = 0.03, kFadeOfLoops = 0.3;   // a loop that ended as fast as other sounds would seem cut off
constexpr int kRate = 44'100;
constexpr size_t kReadAtOnce = 600'000;
constexpr float kLate = 0.3f;   // seconds; what sounds so soon after its start still begins with its first note

struct Speakers {
  ALCdevice* device = nullptr;
  ALCcontext* context = nullptr;
};

// The caller holds a voice until it is released: a source that has stopped keeps its number until
// then, and Advance deletes only released ones. A negative fadedSince means that no fade has
// begun.
struct Voice {
  int id;
  ALuint source;
  float volume;
  bool released = false;
  double fade = kFade;
  double fadedSince = -1;   // real seconds
};

class Output {
 public:
  ~Output() { Close(); }

  bool IsOpen() const { return speakers.context; }

  // Finding the speakers can take longer than the first frames may.
  void OpenInBackground() {
    // One attempt until the next Close, so a device that fails to open is not asked for again each
    // frame. The thread only makes device and context; Use makes the context current later, on the
    // caller's thread.
    if (tried) return;
    tried = true;
    opening = std::async(std::launch::async, [] { return Start(alcOpenDevice(nullptr), nullptr); });
  }

  bool Listen() {
    Close();
    if (!alcIsExtensionPresent(nullptr, "ALC_SOFT_loopback")) return false;
    const auto open = reinterpret_cast<LPALCLOOPBACKOPENDEVICESOFT>(alcGetProcAddress(nullptr, "alcLoopbackOpenDeviceSOFT"));
    constexpr ALCint kFormat[] = {ALC_FORMAT_CHANNELS_SOFT, ALC_STEREO_SOFT, ALC_FORMAT_TYPE_SOFT, ALC_FLOAT_SOFT, ALC_FREQUENCY, kRate, 0};
    Use(Start(open(nullptr), kFormat));
    return IsOpen();
  }

  std::vector<float> Hear(double seconds) {
    static const auto render = reinterpret_cast<LPALCRENDERSAMPLESSOFT>(alcGetProcAddress(nullptr, "alcRenderSamplesSOFT"));
    const int frames = static_cast<int>(seconds * kRate);
    std::vector<float> heard(static_cast<size_t>(frames) * 2);
    render(speakers.device, heard.data(), frames);
    return heard;
  }

  void Close() {
    // An opening still under way is waited for, or its device would be left open.
    if (opening.valid()) Use(opening.get());
    if (IsOpen()) {
      // Sources go first: OpenAL refuses to delete a buffer that a source still uses. lastId is
      // not reset, so a number from before finds no new voice.
      for (const Voice& voice : voices) alDeleteSources(1, &voice.source);
      for (const auto& [file, buffer] : buffers) alDeleteBuffers(1, &buffer);
      alcMakeContextCurrent(nullptr);
      alcDestroyContext(speakers.context);
      alcCloseDevice(speakers.device);
    }
    voices.clear();
    buffers.clear();
    speakers = {};
    tried = false;
  }

  int Begin(const std::string& file, const AudioOutput::Sound& sound, float position) {
    if (!IsOpen()) return 0;
    const ALuint buffer = BufferOf(file);
    ALuint source = 0;
    if (buffer) alGenSources(1, &source);
    if (alGetError() != AL_NO_ERROR || !source) return 0;
    alSourcei(source, AL_BUFFER, static_cast<ALint>(buffer));
    alSourcei(source, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
    // Asked to start at 0.2 s, the sound still begins with its first note; at 0.5 s it joins in
    // half a second along.
    if (position > kLate) alSourcef(source, AL_SEC_OFFSET, position);
    // Change has to set gain, pitch and looping before the source plays, or its first samples
    // would sound with the library's defaults.
    voices.push_back({++lastId, source, 0});
    Change(lastId, sound);
    alSourcePlay(source);
    return lastId;
  }

  void Change(int id, const AudioOutput::Sound& sound) {
    Voice* voice = Find(id);
    if (!voice) return;
    voice->volume = std::max(0.0f, sound.volume);
    voice->fade = sound.loop ? kFadeOfLoops : kFade;
    alSourcef(voice->source, AL_GAIN, voice->volume);
    alSourcef(voice->source, AL_PITCH, std::max(0.01f, sound.pitch));
    alSourcei(voice->source, AL_LOOPING, sound.loop);
  }

  void Fade(int id) {
    if (Voice* voice = Find(id)) voice->released = true, voice->fadedSince = Time::Real();
  }

  // Without looping the source plays to the end of its present round and stops, and then Advance
  // deletes it.
  void Release(int id) {
    if (Voice* voice = Find(id)) {
      voice->released = true;
      alSourcei(voice->source, AL_LOOPING, AL_FALSE);
    }
  }

  void Advance(bool paused, bool atOnce = false) {
    if (!Time::IsSimulated()) OpenInBackground();
    if (opening.valid() && opening.wait_for(std::chrono::seconds(0)) == std::future_status::ready) Use(opening.get());
    if (!IsOpen()) return;
    // Unless atOnce is set, sources are halted only if the call before had already brought the
    // level to 0. With frames of 20 ms a pause takes the level from 1 to 0.33, then to 0, and the
    // third call halts them.
    const bool isSilent = atOnce || level == 0;   // as it was last heard
    const float step = atOnce ? 1 : std::min(1.0f, static_cast<float>(std::abs(Time::Real() - std::exchange(advanced, Time::Real())) / kFade));
    level = std::clamp(level + (paused ? -step : step), 0.0f, 1.0f);
    alListenerf(AL_GAIN, level);
    std::erase_if(voices, [&](Voice& voice) {
      ALint state = 0, loops = 0;
      alGetSourcei(voice.source, AL_SOURCE_STATE, &state);
      // This test comes before the fade below, so a voice whose fade has just ended is deleted one
      // call later, after its gain of 0 was set.
      if (voice.released && (voice.volume == 0 || state == AL_STOPPED)) {
        alDeleteSources(1, &voice.source);
        return true;
      }
      if (voice.fadedSince >= 0) {   // the clock may have begun anew
        const double faded = std::min(1.0, std::abs(Time::Real() - voice.fadedSince) / voice.fade);
        if (faded >= 1) voice.volume = 0;
        alSourcef(voice.source, AL_GAIN, voice.volume * static_cast<float>(1 - faded));
      }
      if (paused && isSilent && state == AL_PLAYING) {
        alGetSourcei(voice.source, AL_LOOPING, &loops);
        // Loops keep their place for later; other sounds are stopped, and nothing here starts them
        // again.
        loops ? alSourcePause(voice.source) : alSourceStop(voice.source);
      }
      if (!paused && state == AL_PAUSED) {   // resuming would click; started again at the same place, it is faded in by the library
        float at = 0;
        alGetSourcef(voice.source, AL_SEC_OFFSET, &at);
        alSourceStop(voice.source);
        alSourcef(voice.source, AL_SEC_OFFSET, at);
        alSourcePlay(voice.source);
      }
      return false;
    });
  }

 private:
  // It runs on the opening thread too, so it touches no members. When no context can be made the
  // device is closed again, and the empty pair tells of the failure.
  static Speakers Start(ALCdevice* device, const ALCint* format) {
    if (!device) return {};
    ALCcontext* context = alcCreateContext(device, format);
    if (!context) alcCloseDevice(device);
    return context ? Speakers{device, context} : Speakers{};
  }

  void Use(Speakers next) {
    speakers = next;
    if (IsOpen())
      alcMakeContextCurrent(speakers.context);
    else
      Log::Warning("No speakers answer: sounds pass in silence");
  }

  Voice* Find(int id) {
    const auto found = std::find_if(voices.begin(), voices.end(), [=](const Voice& voice) { return voice.id == id; });
    return found == voices.end() ? nullptr : &*found;
  }

  // Music is read beside the frames: nothing the first times it is asked for.
  WaveFile ReadSoon(const std::string& file) {
    std::error_code missing;
    // For a file that can't be measured the size comes back as the largest number, so the second
    // test sends it to Read at once, which returns no samples.
    if (std::filesystem::file_size(file, missing) < kReadAtOnce || missing) return WaveFile::Read(file);
    std::future<WaveFile>& read = reading[file];
    if (!read.valid()) read = std::async(std::launch::async, [file] { return WaveFile::Read(file); });
    if (read.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return {};
    WaveFile wave = read.get();
    reading.erase(file);
    return wave;
  }

  // The library takes a single channel for a thing in space, and makes it softer than music of two.
  static std::string OnBothSides(const std::string& samples) {
    std::string both;
    both.reserve(samples.size() * 2);
    for (size_t i = 0; i + 1 < samples.size(); i += 2) both.append(samples, i, 2).append(samples, i, 2);
    return both;
  }

  ALuint BufferOf(const std::string& file) {
    // The entry stays 0 until samples are there, so a later call tries again.
    ALuint& buffer = buffers[file];
    if (buffer) return buffer;
    WaveFile wave = ReadSoon(file);
    if (wave.samples.empty()) return 0;
    if (wave.channels == 1) wave.samples = OnBothSides(wave.samples);
    alGenBuffers(1, &buffer);
    alBufferData(buffer, AL_FORMAT_STEREO16, wave.samples.data(), static_cast<ALsizei>(wave.samples.size()), wave.rate);
    return buffer;
  }

  Speakers speakers;
  std::future<Speakers> opening;
  bool tried = false;
  std::vector<Voice> voices;
  std::map<std::string, ALuint> buffers;   // all that was heard; the whole game has some 35 MB
  std::map<std::string, std::future<WaveFile>> reading;
  int lastId = 0;
  float level = 1;       // of all
  double advanced = 0;   // real seconds
};

Output& TheOutput() {
  static Output output;
  return output;
}

}   // namespace

int AudioOutput::Begin(const std::string& file, const Sound& sound, float position) { return TheOutput().Begin(file, sound, position); }
void AudioOutput::Change(int voice, const Sound& sound) { TheOutput().Change(voice, sound); }
void AudioOutput::Fade(int voice) { TheOutput().Fade(voice); }
void AudioOutput::Release(int voice) { TheOutput().Release(voice); }
void AudioOutput::Advance(bool paused) { TheOutput().Advance(paused); }
// No further frame may come to finish a fade, so the level drops and the sources halt within this
// one call.
void AudioOutput::Leave() { TheOutput().Advance(true, true); }
bool AudioOutput::Listen() { return TheOutput().Listen(); }
std::vector<float> AudioOutput::Hear(double seconds) { return TheOutput().Hear(seconds); }
void AudioOutput::Close() { TheOutput().Close(); }
