#pragma once

#include <string>
#include <vector>

// What makes sources heard: the device's speakers, opened beside the first frames, or a test that listens.
// Without either, sources pass in silence.
namespace AudioOutput {

struct Sound {
  float volume = 1, pitch = 1;
  bool loop = false;
};

int Begin(const std::string& file, const Sound& sound, float position);   // a voice, or 0 when nothing can sound now
void Change(int voice, const Sound& sound);
void Fade(int voice);        // ends it within 30 ms, a loop within 0.3 s
void Release(int voice);     // it rings out by itself
void Advance(bool paused);   // every frame; a pause fades in and out, and short sounds don't come back from it
void Leave();                // the app goes out of sight: silence at once

// ---- for tests and tools: renders into memory in place of the speakers
bool Listen();                             // false when the library can't
std::vector<float> Hear(double seconds);   // what sounds next, left and right by turns, 44,100 times a second
void Close();

}   // namespace AudioOutput
