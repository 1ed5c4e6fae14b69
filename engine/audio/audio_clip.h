#pragma once

#include <string>
#include <vector>

// A sound below assets/Sounds: Assets::Load<AudioClip>("Sounds/Button2"). It may have takes ("Button2~2.wav" and on): asked for
// again within 6 s it plays the next one, so that merges and coins climb; at the top the last five go round.
class AudioClip {
 public:
  struct Take {
    std::string file;
    float length;   // seconds
  };

  AudioClip(std::string name, std::vector<Take> takes) : name(std::move(name)), takes(std::move(takes)) {}

  const std::string& Name() const { return name; }   // its file name without the ending
  float Length() const { return takes[0].length; }
  const Take& NextTake();
  void ClimbTo(size_t step) { asked = step; }   // the next one, for who counts himself; beyond the top the last five go round

 private:
  std::string name;
  std::vector<Take> takes;
  std::optional<size_t> asked;
  size_t next = 0;
  double lastAsked = -1e9;
};
