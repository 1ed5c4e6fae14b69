/*
 * Renders notes into one channel of samples with FluidSynth. Play turns them into strikes and
 * releases in order of time, selects the instrument, then by turns renders up to an event and
 * sends it. Each Orchestra owns its synthesizer, so several threads can play at once. The mutex
 * covers only creating, deleting and selecting, where the library touches samples that
 * synthesizers share.
 */
#include "orchestra.h"

#include <fluidsynth.h>

#include <algorithm>
#include <functional>
#include <iterator>
#include <mutex>
#include <stdexcept>

// What the soundfont has for a playroom.
constexpr Instrument kInstruments[] = {
    {"marimba", 12, 0},      {"kalimba", 108, 0},    {"xylophone", 13, 0}, {"vibraphone", 11, 0}, {"celesta", 8, 0},    {"music box", 10, 0},
    {"glockenspiel", 9, 0},  {"steel drum", 114, 0}, {"guitar", 24, 0},    {"harp", 46, 0},       {"bass", 32, 0},      {"koto", 107, 0},
    {"sitar", 104, 0},       {"pan flute", 75, 0},   {"recorder", 74, 0},  {"whistle", 78, 0},    {"harmonica", 22, 0}, {"accordion", 21, 0},
    {"bassoon", 70, 0},      {"trumpet", 56, 0},     {"voices", 53, 0},    {"pad", 89, 0},        {"woodblock", 0, 76}, {"low woodblock", 0, 77},
    {"claves", 0, 75},       {"castanets", 0, 85},   {"bongo", 0, 60},     {"low bongo", 0, 61},  {"drum", 0, 43},      {"snare", 0, 38},
    {"sleigh bells", 0, 83},
};

const Instrument* FindInstrument(const std::string& name) {
  const auto found = std::find_if(std::begin(kInstruments), std::end(kInstruments), [&](const Instrument& i) { return name == i.name; });
  return found == std::end(kInstruments) ? nullptr : found;
}

struct Synthesizer {
  fluid_settings_t* settings = new_fluid_settings();
  fluid_synth_t* synth;
  int font;

  Synthesizer() {
    fluid_settings_setnum(settings, "synth.sample-rate", kRate);
    for (const char* off : {"synth.reverb.active", "synth.chorus.active"}) fluid_settings_setint(settings, off, 0);
    fluid_settings_setint(settings, "synth.dynamic-sample-loading", 1);
    fluid_settings_setint(settings, "synth.polyphony", 64);
    // The synthesizer reads its settings when it is made, so they must all be set before this.
    synth = new_fluid_synth(settings);
    font = fluid_synth_sfload(synth, SOUNDFONT, 0);
    if (font == FLUID_FAILED) throw std::runtime_error(SOUNDFONT ": no soundfont; install one and configure the build again");
  }
  ~Synthesizer() { delete_fluid_synth(synth), delete_fluid_settings(settings); }
  Synthesizer(const Synthesizer&) = delete;
};

static std::mutex loading;   // the library counts who shares a sample, but not safely between threads

// This holds for the whole process, so call it before threads start to play. Errors are still
// printed.
void Orchestra::Quieten() {
  for (int level : {FLUID_WARN, FLUID_INFO}) fluid_set_log_function(level, nullptr, nullptr);
}

Orchestra::Orchestra() {
  const std::lock_guard lock(loading);
  synthesizer = std::make_unique<Synthesizer>();
}
Orchestra::~Orchestra() {
  // The synthesizer is deleted by hand while the lock is held: as a member it would go only after
  // the guard had let go.
  const std::lock_guard lock(loading);
  synthesizer.reset();
}

Samples Orchestra::Play(const Instrument& instrument, const std::vector<Note>& notes) {
  std::vector<std::array<int, 4>> events;   // sample, strike or let go, key, force
  for (const Note& n : notes) {
    events.push_back({static_cast<int>(n.at * kRate), 1, n.key, n.force});
    events.push_back({static_cast<int>(n.end * kRate), 0, n.key, 0});
  }
  // At the same sample a release, 0, sorts before a strike, 1. Otherwise a key struck again at
  // once would be silenced by the end of its former note.
  std::sort(events.begin(), events.end());
  Select(instrument);
  Samples out;
  for (const auto& [at, strike, key, force] : events) {
    Write(out, at - out.size());
    strike ? fluid_synth_noteon(synthesizer->synth, 0, key, force) : fluid_synth_noteoff(synthesizer->synth, 0, key);
  }
  Write(out, 64 - out.size() % 64);   // it renders 64 samples at once: a rest would begin the next part
  // At most 64 * 4096 samples, about 6 s, in case a voice never ends.
  for (int i = 0; i < 64 && fluid_synth_get_active_voice_count(synthesizer->synth) > 0; i++) Write(out, 4096);   // let it ring
  return out;
}

void Orchestra::Write(Samples& out, size_t count) {
  Samples left(count), right(count);
  fluid_synth_write_float(synthesizer->synth, static_cast<int>(count), left.data(), 0, 1, right.data(), 0, 1);
  // The sides are added, not averaged. The level doesn't matter here, as AddPart brings each part
  // to one loudness.
  std::transform(left.begin(), left.end(), right.begin(), std::back_inserter(out), std::plus<>());
}

// Unpacking an instrument takes longer than playing it. All synthesizers share what is unpacked as long as one of them keeps it.
void Orchestra::Select(const Instrument& instrument) {
  const std::lock_guard lock(loading);
  static const Synthesizer keeper;
  fluid_synth_system_reset(synthesizer->synth);   // loads an instrument, too: that of each channel at the start
  // Bank 128 holds the drum kits, where the key picks the drum.
  const int bank = instrument.drum ? 128 : 0;
  fluid_synth_pin_preset(keeper.synth, keeper.font, bank, instrument.program);
  fluid_synth_program_select(synthesizer->synth, 0, synthesizer->font, bank, instrument.program);
}
