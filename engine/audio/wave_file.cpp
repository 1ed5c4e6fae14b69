/*
 * Reads a WAV file by walking its chunks: the format chunk fills channels and rate, and the first
 * sound chunk after it gives the frame count and, for Read, the samples. Unknown chunks are
 * skipped. A failure gives back a WaveFile with nothing but its problem set, also when the file
 * can't be opened.
 */
#include "engine/audio/wave_file.h"

#include <bit>
#include <cstring>
#include <fstream>

#include "engine/base/base.h"

// At copies numbers as they lie in the file, lowest byte first.
static_assert(std::endian::native == std::endian::little);

namespace {

template <class T>
T At(const char* bytes) {
  T value;
  std::memcpy(&value, bytes, sizeof value);
  return value;
}

WaveFile ReadWave(const std::string& file, bool withSamples) {
  std::ifstream in(file, std::ios::binary | std::ios::ate);
  const auto size = static_cast<std::streamoff>(in.tellg());
  in.seekg(0);
  char head[12];
  if (!in.read(head, sizeof head) || std::memcmp(head, "RIFF", 4) != 0 || std::memcmp(head + 8, "WAVE", 4) != 0)
    return {.problem = "this is no WAV file"};

  WaveFile wave;
  char chunk[8];
  while (in.read(chunk, sizeof chunk)) {
    const auto length = At<uint32_t>(chunk + 4);
    // Chunks begin at even places: one of 5 bytes takes up 6.
    const std::streamoff next = in.tellg() + std::streamoff(length + (length & 1));
    if (std::memcmp(chunk, "fmt ", 4) == 0) {
      char format[16];
      if (!in.read(format, sizeof format)) break;
      wave.channels = At<uint16_t>(format + 2);
      wave.rate = static_cast<int>(At<uint32_t>(format + 4));
      if (At<uint16_t>(format) != 1 || At<uint16_t>(format + 14) != 16 || wave.channels < 1 || wave.channels > 2 || wave.rate < 1000 ||
          wave.rate > 192'000)
        return {.problem = "only plain samples of 16 bits in one or two channels can be played"};
    } else if (std::memcmp(chunk, "data", 4) == 0 && wave.channels) {
      const auto bytesPerFrame = static_cast<size_t>(wave.channels) * 2;
      // A length beyond the end of the file is cut to what is there, and an incomplete last frame
      // is dropped: 10 bytes in two channels are 2 frames.
      wave.frames = static_cast<size_t>(std::min<std::streamoff>(length, size - in.tellg())) / bytesPerFrame;
      if (wave.frames == 0) break;
      if (withSamples) {
        wave.samples.resize(wave.frames * bytesPerFrame);
        in.read(wave.samples.data(), static_cast<std::streamsize>(wave.samples.size()));
      }
      return wave;
    }
    in.seekg(next);
  }
  return {.problem = "it holds no sound"};
}

}   // namespace

WaveFile WaveFile::ReadHeader(const std::string& file) { return ReadWave(file, false); }
WaveFile WaveFile::Read(const std::string& file) { return ReadWave(file, true); }
