#pragma once

#include <memory>
#include <string>

#include "hearing.h"

struct Instrument {
  const char* name;
  int program, drum;   // a drum knows one sound only, written as x
};
const Instrument* FindInstrument(const std::string& name);   // none when there is no such one

struct Note {
  double at, end;   // seconds
  int key, force;
};

// Plays notes on the soundfont's instruments, one part at a time. A synthesizer remembers a little of what it played:
// only a new orchestra plays the same parts to the last bit like another one.
class Orchestra {
 public:
  static void Quieten();   // what the library says by itself

  Orchestra();
  ~Orchestra();
  Samples Play(const Instrument& instrument, const std::vector<Note>& notes);

 private:
  void Write(Samples& out, size_t count);
  void Select(const Instrument& instrument);

  std::unique_ptr<struct Synthesizer> synthesizer;
};
