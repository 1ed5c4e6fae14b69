// Renders sounds and music written as text: a WAV file for each, levelled, measured and checked.
// README.md beside it says what the elements mean. Instruments come from a soundfont, the rest is synthesised here.

#include <fluidsynth.h>

#include <algorithm>
#include <array>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <memory>
#include <mutex>
#include <pugixml.hpp>
#include <random>
#include <sstream>
#include <stdexcept>
#include <string>
#include <thread>
#include <tuple>
#include <vector>

using pugi::xml_node;
using Samples = std::vector<float>;
using Sides = std::array<Samples, 2>;   // left and right, of one length
namespace fs = std::filesystem;

constexpr int kRate = 44100;
constexpr double kPi = 3.14159265358979;

// A group has one loudness at the player's ear, and one scale. Effects leave out F and B, music leaves out B:
// then no two sounds that overlap can clash.
struct Group {
  const char* name;
  double loudness;
  const char* scale;
};
constexpr Group kGroups[] = {
    {"interface", -20, "CDEGA"}, {"board", -17, "CDEGA"}, {"reward", -14, "CDEGA"}, {"season", -18, "CDEGA"}, {"music", -24, "CDEFGA"}};

// What the soundfont has for a playroom. A drum knows one sound only, written as x.
struct Instrument {
  const char* name;
  int program, drum;
};
constexpr Instrument kInstruments[] = {
    {"marimba", 12, 0},      {"kalimba", 108, 0},    {"xylophone", 13, 0}, {"vibraphone", 11, 0}, {"celesta", 8, 0},    {"music box", 10, 0},
    {"glockenspiel", 9, 0},  {"steel drum", 114, 0}, {"guitar", 24, 0},    {"harp", 46, 0},       {"bass", 32, 0},      {"koto", 107, 0},
    {"sitar", 104, 0},       {"pan flute", 75, 0},   {"recorder", 74, 0},  {"whistle", 78, 0},    {"harmonica", 22, 0}, {"accordion", 21, 0},
    {"bassoon", 70, 0},      {"trumpet", 56, 0},     {"voices", 53, 0},    {"pad", 89, 0},        {"woodblock", 0, 76}, {"low woodblock", 0, 77},
    {"claves", 0, 75},       {"castanets", 0, 85},   {"bongo", 0, 60},     {"low bongo", 0, 61},  {"drum", 0, 43},      {"snare", 0, 38},
    {"sleigh bells", 0, 83},
};

// What each element may say.
const std::map<std::string, std::string> kAttributes = {
    {"sound", " name like group played takes loop length room tempo at up volume "},
    {"notes", " on play ring at volume pan soft "},
    {"tone", " from to length attack bright wobble at volume pan soft "},
    {"noise", " from to length attack width wobble at volume pan soft "},
};

// ---------------------------------------------------------------- files

struct File {
  std::string path, text;
  fs::file_time_type changed;
  pugi::xml_document xml;

  std::string Line(size_t offset) const { return path + ":" + std::to_string(1 + std::count(text.begin(), text.begin() + offset, '\n')) + ": "; }
};
std::vector<std::unique_ptr<File>> files;
std::map<std::string, xml_node> sounds;

const File& FileOf(xml_node n) {
  return **std::find_if(files.begin(), files.end(), [&](const auto& f) { return f->xml == n.root(); });
}

[[noreturn]] void Fail(xml_node n, const std::string& what) { throw std::runtime_error(FileOf(n).Line(n.offset_debug()) + what); }

void CheckElement(xml_node n) {
  const std::string kind = n.name(), like = n.attribute("like").value();
  const auto known = kAttributes.find(kind);
  if (known == kAttributes.end()) Fail(n, "there is no element '" + kind + "'");
  for (auto a : n.attributes())
    if (known->second.find(" " + std::string(a.name()) + " ") == std::string::npos)
      Fail(n, kind + " has no '" + a.name() + "', only" + known->second);
  if (!like.empty() && !sounds.count(like)) Fail(n, "no sound above is called '" + like + "'");   // above: so nothing can be like itself
  for (auto child : n.children()) CheckElement(child);
}

void Load(const std::string& path) {
  std::ifstream in(path, std::ios::binary);
  if (!in) throw std::runtime_error(path + ": no such file");
  files.push_back(std::make_unique<File>());
  File& f = *files.back();
  f.path = path;
  f.changed = fs::last_write_time(path);   // before reading: what is saved meanwhile counts as newer
  f.text.assign(std::istreambuf_iterator<char>(in), {});
  const auto result = f.xml.load_buffer(f.text.data(), f.text.size());
  if (!result) throw std::runtime_error(f.Line(result.offset) + result.description());
  for (auto n : f.xml.document_element().children()) {
    CheckElement(n);
    if (!sounds.emplace(n.attribute("name").value(), n).second) Fail(n, "this name is taken");
  }
}

// As many numbers as the default has.
std::vector<double> Numbers(xml_node n, const char* name, std::vector<double> otherwise) {
  if (!n.attribute(name)) return otherwise;
  std::istringstream in(n.attribute(name).value());
  std::vector<double> out;
  for (double d; in >> d;) out.push_back(d);
  if (!in.eof() || out.size() != otherwise.size())
    Fail(n, std::string(name) + " takes " + std::to_string(otherwise.size()) + " number(s), not '" + n.attribute(name).value() + "'");
  return out;
}

double Number(xml_node n, const char* name, double otherwise) { return Numbers(n, name, {otherwise})[0]; }

xml_node Liked(xml_node sound) {   // the sound that this one is like, or none
  return sound.attribute("like") ? sounds.at(sound.attribute("like").value()) : xml_node();
}

xml_node Holder(xml_node sound, const char* attribute) {   // itself, or the first in the row of those it is like
  while (sound && !sound.attribute(attribute)) sound = Liked(sound);
  return sound;
}

// When the text of a sound last changed, with the texts of all that it is like.
fs::file_time_type Changed(xml_node n) {
  fs::file_time_type last = FileOf(n).changed;
  if (const xml_node other = Liked(n)) last = std::max(last, Changed(other));
  for (auto child : n.children()) last = std::max(last, Changed(child));
  return last;
}

// ---------------------------------------------------------------- hearing

struct Filter {   // parts a sound at a frequency
  double width, g = 0, a = 0, b = 0, low = 0, band = 0, high = 0;

  explicit Filter(double hertz, double width = 1.4) : width(width) { Tune(hertz); }
  void Tune(double hertz) { g = std::tan(kPi * std::min(hertz / kRate, 0.45)); }
  const Filter& operator()(double in) {
    band = (a + g * (in - b)) / (1 + g * (g + width));
    low = b + g * band;
    high = in - width * band - low;
    a = 2 * band - a, b = 2 * low - b;
    return *this;
  }
};

double Decibel(double power) { return 10 * std::log10(power + 1e-12); }
double Gain(double decibel) { return std::pow(10, decibel / 20); }

// At half the rate a file is half as large, and music has nothing to say above 10 kHz. The ends meet, as a loop's do.
Samples Halve(const Samples& in) {
  constexpr int kReach = 31;
  std::array<double, kReach + 1> weight = {0.5};   // only every other one is not 0
  for (int k = 1; k <= kReach; k += 2) weight[k] = std::sin(kPi / 2 * k) / (kPi * k) * std::pow(std::cos(kPi / 2 * k / (kReach + 1)), 2);
  Samples out(in.size() / 2);
  for (size_t i = 0; i < out.size(); i++) {
    double sum = weight[0] * in[2 * i];
    for (int k = 1; k <= kReach; k += 2) sum += weight[k] * (in[(2 * i + k) % in.size()] + in[(2 * i + in.size() - k) % in.size()]);
    out[i] = static_cast<float>(sum);
  }
  return out;
}

float Peak(const Sides& sides) {
  float peak = 0;
  for (const Samples& side : sides)
    for (float x : side) peak = std::max(peak, std::abs(x));
  return peak;
}

constexpr double kEar = 40, kPhone = 300;   // hertz below which an ear, and a phone's speaker, give little

// Loudness as broadcasters measure it, but of the loudest tenth of a second, which is what an ear adds up.
double Loudness(const Sides& sides, double lowest) {
  const size_t step = kRate / 40;
  std::vector<double> power(sides[0].size() / step + 4);
  for (const Samples& side : sides) {
    Filter bright(1700), rumble(lowest);
    for (size_t i = 0; i < side.size(); i++) power[i / step] += std::pow(rumble(side[i] + 0.585 * bright(side[i]).high).high, 2) / step;
  }
  double loudest = 0;
  for (size_t i = 0; i + 3 < power.size(); i++) loudest = std::max(loudest, (power[i] + power[i + 1] + power[i + 2] + power[i + 3]) / 4);
  return Decibel(loudest) - 0.7;
}

// ---------------------------------------------------------------- instruments

struct Note {
  double at, end;   // seconds
  int key, force;
};

struct Synthesizer {
  fluid_settings_t* settings = new_fluid_settings();
  fluid_synth_t* synth;
  int font;

  Synthesizer() {
    fluid_settings_setnum(settings, "synth.sample-rate", kRate);
    for (const char* off : {"synth.reverb.active", "synth.chorus.active"}) fluid_settings_setint(settings, off, 0);
    fluid_settings_setint(settings, "synth.dynamic-sample-loading", 1);
    fluid_settings_setint(settings, "synth.polyphony", 64);
    synth = new_fluid_synth(settings);
    font = fluid_synth_sfload(synth, SOUNDFONT, 0);
    if (font == FLUID_FAILED) throw std::runtime_error(SOUNDFONT ": no soundfont; install one and configure the build again");
  }
  ~Synthesizer() { delete_fluid_synth(synth), delete_fluid_settings(settings); }
  Synthesizer(const Synthesizer&) = delete;
};

// Plays notes on the soundfont's instruments, one part at a time. A synthesizer remembers a little of what it played:
// only a new orchestra plays the same parts to the last bit like another one.
class Orchestra {
 public:
  Orchestra() {
    const std::lock_guard lock(loading);
    own = std::make_unique<Synthesizer>();
    synth = own->synth;
  }
  ~Orchestra() {
    const std::lock_guard lock(loading);
    own.reset();
  }

  Samples Play(const Instrument& instrument, const std::vector<Note>& notes) {
    std::vector<std::array<int, 4>> events;   // sample, strike or let go, key, force
    for (const Note& n : notes) {
      events.push_back({static_cast<int>(n.at * kRate), 1, n.key, n.force});
      events.push_back({static_cast<int>(n.end * kRate), 0, n.key, 0});
    }
    std::sort(events.begin(), events.end());
    fluid_synth_system_reset(synth);
    Select(instrument);
    Samples out;
    for (const auto& [at, strike, key, force] : events) {
      Write(out, at - out.size());
      strike ? fluid_synth_noteon(synth, 0, key, force) : fluid_synth_noteoff(synth, 0, key);
    }
    Write(out, 64 - out.size() % 64);   // it renders 64 samples at once: a rest would begin the next part
    for (int i = 0; i < 64 && fluid_synth_get_active_voice_count(synth) > 0; i++) Write(out, 4096);   // let it ring
    return out;
  }

 private:
  void Write(Samples& out, size_t count) {
    Samples left(count), right(count);
    fluid_synth_write_float(synth, static_cast<int>(count), left.data(), 0, 1, right.data(), 0, 1);
    std::transform(left.begin(), left.end(), right.begin(), std::back_inserter(out), std::plus<>());
  }

  // Unpacking an instrument takes longer than playing it. All synthesizers share what is unpacked as long as one of them keeps it.
  void Select(const Instrument& instrument) {
    const std::lock_guard lock(loading);
    static const Synthesizer keeper;
    const int bank = instrument.drum ? 128 : 0;
    fluid_synth_pin_preset(keeper.synth, keeper.font, bank, instrument.program);
    fluid_synth_program_select(synth, 0, own->font, bank, instrument.program);
  }

  inline static std::mutex loading;   // the library counts who shares a sample, but not safely between threads
  std::unique_ptr<Synthesizer> own;
  fluid_synth_t* synth;
};

// ---------------------------------------------------------------- one sound

struct Place {       // where and how a part is heard
  double at, beat;   // seconds
  int up;            // steps of the scale
  double volume;
};

// One take of a sound, finished when it is constructed. Only music has two different sides.
class Sound {
 public:
  Sound(xml_node node, int take, Orchestra& orchestra) : node(node), orchestra(orchestra) {
    const std::string name = Holder(node, "group").attribute("group").value();
    group = std::find_if(std::begin(kGroups), std::end(kGroups), [&](const Group& g) { return name == g.name; });
    if (group == std::end(kGroups)) Fail(node, "no group is called '" + name + "'");
    isMusic = name == "music";
    const double beat = 60 / Own("tempo", 60);
    loop = 2 * static_cast<size_t>(std::lround(Own("loop", 0) * beat * kRate / 2));
    AddSound(node, {0, 1, take, 1});
    Refuse(mix[0].empty(), "has no parts");
    AddRoom();
    loop ? Fold() : Trim(Own("length", 0) * beat);
    if (!isMusic) mix[1] = mix[0];
    const double loudness = Loudness(mix, kPhone);
    Refuse(loudness < -90, "is silent");
    const double gain = Gain(group->loudness - loudness) * Number(node, "volume", 1) / Own("played", 1);
    for (Samples& side : mix)
      for (float& x : side) x *= static_cast<float>(gain);
  }

  std::string Report(const std::string& name) const {
    const double seconds = static_cast<double>(mix[0].size()) / kRate, peak = 20 * std::log10(Peak(mix));
    char line[256];
    std::snprintf(line, sizeof line,
                  "%-32s %5.2f s  peak %5.1f dB  loudness %5.1f dB  begins after %3.1f ms  below 400 Hz %2.0f %%  above 4 kHz %2.0f %%\n",
                  name.c_str(), seconds, peak, Loudness(mix, kPhone), Begin() * 1000, Share(1, 400), Share(4000, kRate));
    return line;
  }

  void Check() const {
    Refuse(!isMusic && Share(1, 400) > 60, "lies so low that a phone hardly plays it");
    Refuse(Share(4000, kRate) > 40, "is harsh: soften what lies above 4 kHz");
    Refuse(Peak(mix) > Gain(-0.5), "clips: make it longer or fuller, or give it less volume");
    Refuse(!loop && Begin() > 0.005, "begins with silence");
    for (const Samples& side : mix) {
      const size_t step = kRate / 20, steps = side.size() / step;
      std::vector<double> level(steps + 1);
      double sum = 0, leap = 0, jolt = 0;
      for (size_t i = 0; i < side.size(); i++) {
        sum += side[i];
        leap = std::max<double>(leap, i ? std::abs(side[i] - side[i - 1]) : 0);
        level[i / step] += side[i] * side[i] / step;
      }
      Refuse(std::abs(sum / side.size()) > 0.001, "has a constant offset");
      Refuse(!loop && std::max(std::abs(side.front()), std::abs(side.back())) > 0.001, "clicks at an end");
      // A seam may not leap more, in waveform or in level, than the loop does elsewhere.
      for (size_t i = 1; i < steps; i++) jolt = std::max(jolt, std::abs(Decibel(level[i]) - Decibel(level[i - 1])));
      Refuse(loop && std::abs(side.front() - side.back()) > leap, "clicks at its seam");
      Refuse(loop && std::abs(Decibel(level[0]) - Decibel(level[steps - 1])) > jolt, "changes its level at its seam");
    }
  }

  // The finished file appears at once and is as old as its text, so that the next run can tell whether it still holds.
  void Save(const fs::path& path, fs::file_time_type changed) const {
    const uint16_t channels = isMusic ? 2 : 1, frame = channels * 2, format = 1, bits = 16;
    const Sides out = isMusic ? Sides{Halve(mix[0]), Halve(mix[1])} : mix;
    const uint32_t rate = isMusic ? kRate / 2 : kRate, header = 16, bytes = static_cast<uint32_t>(out[0].size() * frame);
    const fs::path unfinished = path.string() + ".part";
    std::ofstream file(unfinished, std::ios::binary);
    const auto write = [&](auto... values) { (file.write(reinterpret_cast<const char*>(&values), sizeof values), ...); };
    file << "RIFF", write(bytes + 36);
    file << "WAVEfmt ", write(header, format, channels, rate, rate * frame, frame, bits);
    file << "data", write(bytes);
    for (size_t i = 0; i < out[0].size(); i++)
      for (int c = 0; c < channels; c++) write(static_cast<int16_t>(std::lround(out[c][i] * 32767)));
    file.close();
    if (!file) throw std::runtime_error(path.string() + ": cannot be written");
    fs::last_write_time(unfinished, changed);
    fs::rename(unfinished, path);
  }

 private:
  double Own(const char* name, double otherwise) const { return Number(Holder(node, name), name, otherwise); }
  void Refuse(bool wrong, const char* why) const {
    if (wrong) Fail(node, "'" + std::string(node.attribute("name").value()) + "' " + why);
  }
  double Begin() const {   // seconds before the first audible sample
    const auto audible = [least = Peak(mix) / 300](float x) { return std::abs(x) > least; };
    return static_cast<double>(std::find_if(mix[0].begin(), mix[0].end(), audible) - mix[0].begin()) / kRate;
  }
  double Share(double from, double to) const {   // of the energy, in percent
    double all = 1e-12, part = 0;
    Filter lower(from), upper(to);
    for (float x : mix[0]) all += x * x, part += std::pow(upper(lower(x).high).low, 2);
    return 100 * part / all;
  }

  // ---------------------------------------------------------------- mixing

  // A sound consists of the sound that it is like and of its own parts, and a part may be a sound itself.
  void AddSound(xml_node sound, Place place) {
    place.at += Number(sound, "at", 0) * place.beat;
    place.up += static_cast<int>(Number(sound, "up", 0));
    place.volume *= Number(sound, "volume", 1);
    if (const xml_node other = Liked(sound)) AddSound(other, {place.at, 1, place.up, place.volume});   // it has its own tempo, or none
    place.beat = 60 / Number(sound, "tempo", 60 / place.beat);
    for (xml_node part : sound.children()) part.name() == std::string("sound") ? AddSound(part, place) : AddPart(part, place);
  }

  // Every part is first brought to one loudness: volume=".5" is half as much as any part without a volume, whatever plays it.
  void AddPart(xml_node part, const Place& place) {
    Samples own = part.name() == std::string("notes") ? Notes(part, place) : Glide(part, place);
    Filter rumble(kEar), soft(Number(part, "soft", kRate));
    for (float& x : own) x = static_cast<float>(soft(rumble(x).high).low);
    const double level = Loudness({own, own}, kEar), pan = Number(part, "pan", 0);
    if (level < -90) Fail(part, "is silent: does the instrument reach these notes?");
    const double at = place.at + Number(part, "at", 0) * place.beat;
    if (at < 0) Fail(part, "begins before its sound");
    if (std::abs(pan) > 1) Fail(part, "pan goes from -1, left, to 1, right");
    const size_t begin = static_cast<size_t>(at * kRate);
    for (int s = 0; s < 2; s++) {
      const double gain = Gain(-20 - level) * place.volume * Number(part, "volume", 1) * std::sqrt(s ? 1 + pan : 1 - pan);
      mix[s].resize(std::max(mix[s].size(), begin + own.size()));
      for (size_t i = 0; i < own.size(); i++) mix[s][begin + i] += static_cast<float>(gain * own[i]);
    }
  }

  // The one room in which all sounds stand: eight delays that feed each other and lose their highs on the way.
  void AddRoom() {
    constexpr std::array<size_t, 8> kDelays = {401, 683, 1009, 1361, 1709, 2089, 2503, 2953};   // samples; no two agree on a pitch
    const double room = Own("room", 0) / 3;
    Samples lines[8];
    double dull[8] = {}, heard[8];
    for (int k = 0; k < 8; k++) lines[k].resize(kDelays[k]);
    for (Samples& side : mix) side.resize(side.size() + kRate);
    for (size_t i = 0; room > 0 && i < mix[0].size(); i++) {
      double sum = 0;
      for (int k = 0; k < 8; k++) {
        dull[k] += 0.5 * (lines[k][i % kDelays[k]] - dull[k]);
        sum += heard[k] = dull[k] * std::exp(-10.0 * kDelays[k] / kRate);   // silent after 0.7 s
      }
      const double in = (mix[0][i] + mix[1][i]) / 2;
      for (int k = 0; k < 8; k++) {
        lines[k][i % kDelays[k]] = static_cast<float>(in + heard[k] - sum / 4);
        mix[k % 2][i] += static_cast<float>(room * heard[k]);
      }
    }
  }

  void Fold() {   // what still rings when the loop ends is laid over its beginning
    for (Samples& side : mix) {
      for (size_t i = loop; i < side.size(); i++) side[i % loop] += side[i];
      side.resize(loop);
    }
  }

  void Trim(double length) {
    const auto loud = [&, least = Peak(mix) / 1000](size_t i) { return std::max(std::abs(mix[0][i]), std::abs(mix[1][i])) > least; };
    size_t begin = 0, end = mix[0].size();
    while (begin < kRate / 100 && !loud(begin)) begin++;   // an instrument's own delay
    while (end > begin + 1 && !loud(end - 1)) end--;
    if (length > 0) end = std::min(end, begin + static_cast<size_t>(length * kRate));
    const double last = static_cast<double>(end - begin - 1), fade = std::min<double>(last / (length > 0 ? 2 : 10), kRate);
    for (Samples& side : mix) {
      side = Samples(side.begin() + begin, side.begin() + end);
      for (size_t i = 0; i < side.size(); i++)
        side[i] *= static_cast<float>(std::min(1.0, i / 20.0) * std::pow(std::sin(kPi / 2 * std::min(1.0, (last - i) / fade)), 2));
    }
  }

  // ---------------------------------------------------------------- parts

  // C4 is the middle C. Steps up count on the group's own scale, so that whatever is moved stays in tune.
  int Key(xml_node part, const std::string& name, int up) const {
    const std::string scale = group->scale, octave = "C D EF G A B";
    const size_t letter = name.size() == 2 && std::isdigit(name[1]) ? scale.find(name[0]) : std::string::npos;
    if (letter == std::string::npos) Fail(part, "'" + name + "' is no note: '" + group->name + "' plays " + scale + ", with an octave as in C4");
    const int count = static_cast<int>(scale.size()), step = (name[1] - '0') * count + static_cast<int>(letter) + up;
    return 12 * (step / count + 1) + static_cast<int>(octave.find(scale[step % count]));
  }

  double Pitch(xml_node part, const char* which, double otherwise, int up) const {   // a note, or a number of hertz
    const std::string text = part.attribute(which).value();
    if (text.empty()) return otherwise;
    if (std::isdigit(text[0])) return Number(part, which, 0) * std::pow(2, up / 5.0);
    return 440 * std::pow(2, (Key(part, text, up) - 69) / 12.0);
  }

  // Dynamics, notes with lengths in beats, chords, rests and bars. A length holds until the next one.
  std::vector<Note> Read(xml_node part, const Instrument& instrument, int up, double& beats) const {
    static const std::map<std::string, int> kForces = {{"pp", 34}, {"p", 48}, {"mp", 62}, {"mf", 76}, {"f", 92}, {"ff", 110}};
    std::vector<Note> notes;
    double length = 1, bar = 0, barBegin = 0;
    int force = kForces.at("mf"), bars = 0;
    std::istringstream in(part.attribute("play").value());
    for (std::string word; in >> word;) {
      if (const auto f = kForces.find(word); f != kForces.end()) {
        force = f->second;
      } else if (word == "|") {
        if (bars++ == 0) bar = beats;
        if (std::abs(std::remainder(beats - barBegin, bar)) > 1e-6) Fail(part, "bar " + std::to_string(bars) + " is not as long as the first");
        barBegin = beats;
      } else {
        if (const size_t colon = word.find(':'); colon != std::string::npos) {
          length = std::atof(word.c_str() + colon + 1);
          if (length <= 0) Fail(part, "'" + word + "' has no length");
          word.resize(colon);
        }
        for (std::istringstream keys(word); word != "-" && std::getline(keys, word, '+');)
          notes.push_back({beats, beats + length, instrument.drum ? instrument.drum : Key(part, word, up), force});
        beats += length;
      }
    }
    if (notes.empty()) Fail(part, "plays nothing");
    return notes;
  }

  Samples Notes(xml_node part, const Place& place) const {
    const std::string name = part.attribute("on").value();
    const auto instrument = std::find_if(std::begin(kInstruments), std::end(kInstruments), [&](const Instrument& i) { return name == i.name; });
    if (instrument == std::end(kInstruments)) Fail(part, "there is no instrument '" + name + "'");
    double beats = 0;
    std::vector<Note> notes = Read(part, *instrument, place.up, beats);

    const double times = loop ? loop / (beats * place.beat * kRate) : 1;   // a short pattern goes on until the loop is full
    if (std::abs(times - std::round(times)) > 1e-3) Fail(part, "lasts " + std::to_string(beats) + " beats, which don't fill the loop evenly");
    const size_t count = notes.size();
    for (size_t i = count; i < count * std::lround(times); i++) {
      notes.push_back(notes[i - count]);
      notes.back().at += beats, notes.back().end += beats;
    }

    std::minstd_rand chance(1);
    std::map<int, Note*> struck;
    for (Note& n : notes) {
      n.at *= place.beat, n.end = (n.end + Number(part, "ring", 0)) * place.beat;
      if (isMusic) n.at += chance() % 8 * 0.001, n.force += static_cast<int>(chance() % 13) - 6;   // nobody strikes like a clock
      if (Note*& before = struck[n.key]; before) before->end = std::min(before->end, n.at);
      struck[n.key] = &n;
    }
    return orchestra.Play(*instrument, notes);
  }

  // A tone, or a band of noise, that glides from one pitch to another.
  Samples Glide(xml_node part, const Place& place) const {
    const bool noise = part.name() == std::string("noise");
    const double from = Pitch(part, "from", 1000, noise ? 0 : place.up), to = Pitch(part, "to", from, noise ? 0 : place.up);
    const double length = Number(part, "length", 0.1) * place.beat, attack = Number(part, "attack", 0.002) * place.beat;
    const double bright = Number(part, "bright", 0);
    const auto wobble = Numbers(part, "wobble", {0, 0});   // times per second, half tones
    Filter one(from, Number(part, "width", 1)), two = one;
    std::minstd_rand chance(1);
    Samples out(static_cast<size_t>(length * kRate));
    double phase = 0, wave;
    for (size_t i = 0; i < out.size(); i++) {
      const double now = static_cast<double>(i) / kRate;
      const double pitch = from * std::pow(to / from, now / length) * std::pow(2, wobble[1] / 12 * std::sin(2 * kPi * wobble[0] * now));
      if (noise) {
        one.Tune(pitch), two.Tune(pitch);
        wave = two(one(chance() / 1073741824.0 - 1).band).band;
      } else {
        phase += 2 * kPi * pitch / kRate;
        wave = std::sin(phase) / (1 - 2 * bright * std::cos(phase) + bright * bright);   // each overtone is weaker by that factor
      }
      const double envelope = now < attack ? std::sin(kPi / 2 * now / attack) : std::pow((length - now) / (length - attack), 3);
      out[i] = static_cast<float>(wave * envelope);
    }
    return out;
  }

  xml_node node;
  Orchestra& orchestra;
  const Group* group;
  bool isMusic;
  size_t loop;   // samples until it begins again, 0 for never
  Sides mix;
};

// ---------------------------------------------------------------- all of them

struct Task {
  std::string name;
  xml_node node;
  int take;   // 0 is the plain one, the others climb
  fs::path path;
  fs::file_time_type changed;
  std::string report, refusal;
};

fs::path FileName(const fs::path& folder, const std::string& name, int take) {
  return folder / (name + (take ? "~" + std::to_string(take + 1) : "") + ".wav");
}

// What is not up to date, loops first: they take longest. Takes that a sound no longer has are removed, or they would still be played.
std::vector<Task> Plan(const fs::path& folder, const std::string& only, fs::file_time_type program) {
  std::vector<Task> tasks;
  for (const auto& [name, node] : sounds) {
    if (!Holder(node, "group") || (!only.empty() && name != only)) continue;   // without a group it only lends itself to others
    const fs::file_time_type changed = std::max(Changed(node), program);
    const int takes = static_cast<int>(Number(Holder(node, "takes"), "takes", 1));
    for (int take = 0; take < takes; take++) {
      const fs::path path = FileName(folder, name, take);
      if (!only.empty() || !fs::exists(path) || fs::last_write_time(path) < changed) tasks.push_back({name, node, take, path, changed, "", ""});
    }
    for (int take = takes; fs::remove(FileName(folder, name, take)); take++) continue;
  }
  if (!only.empty() && tasks.empty()) throw std::runtime_error("no sound is called '" + only + "'");
  std::stable_partition(tasks.begin(), tasks.end(), [](const Task& t) { return Holder(t.node, "loop"); });
  return tasks;
}

void Render(std::vector<Task>& tasks, size_t jobs) {
  std::atomic<size_t> next = 0;
  const auto work = [&] {
    for (size_t i; (i = next++) < tasks.size();) {
      Task& t = tasks[i];
      try {
        Orchestra orchestra;
        const Sound sound(t.node, t.take, orchestra);
        t.report = sound.Report(t.path.stem().string());
        sound.Check();
        sound.Save(t.path, t.changed);
      } catch (const std::exception& e) {
        t.refusal = e.what();
      }
    }
  };
  std::vector<std::jthread> threads;
  for (size_t i = 0; i < std::min(jobs, tasks.size()); i++) threads.emplace_back(work);
}

// The list holds a name a line: every sound that the game asks for. Returns how many of them are missing.
// A file alone proves nothing: it may be left from a sound that is gone.
int CountMissing(const std::string& list, const fs::path& folder) {
  std::ifstream in(list);
  if (!in) throw std::runtime_error(list + ": no such file");
  int line = 0, missing = 0;
  for (std::string name; std::getline(in, name);) {
    line++;
    const auto sound = sounds.find(name);
    if (name.empty() || (sound != sounds.end() && Holder(sound->second, "group") && fs::exists(FileName(folder, name, 0)))) continue;
    std::fprintf(stderr, "%s:%d: the sound '%s' was not rendered\n", list.c_str(), line, name.c_str());
    missing++;
  }
  if (line == 0) throw std::runtime_error(list + ": is empty");
  return missing;
}

int main(int argc, char** argv) try {
  std::string folder = ".", only, names;
  bool quiet = false;
  const char* limit = std::getenv("JOBS");   // what a build on a shared machine may take
  int jobs = limit ? std::atoi(limit) : static_cast<int>(std::thread::hardware_concurrency());
  for (int i = 1; i < argc; i++) {
    const std::string a = argv[i];
    const bool more = i + 1 < argc;
    if (a == "--quiet")
      quiet = true;
    else if (a == "-o" && more)
      folder = argv[++i];
    else if (a == "--only" && more)
      only = argv[++i];
    else if (a == "--names" && more)
      names = argv[++i];
    else if (a == "--jobs" && more)
      jobs = std::atoi(argv[++i]);
    else
      Load(a);
  }
  if (files.empty()) throw std::runtime_error("usage: sound [-o FOLDER] [--only NAME] [--jobs N] [--names LIST] [--quiet] FILE.xml ...");
  fs::create_directories(folder);
  for (int level : {FLUID_WARN, FLUID_INFO}) fluid_set_log_function(level, nullptr, nullptr);

  std::error_code unknown;
  std::vector<Task> tasks = Plan(folder, only, fs::last_write_time(argv[0], unknown));
  Render(tasks, std::max(jobs, 1));

  std::sort(tasks.begin(), tasks.end(), [](const Task& a, const Task& b) { return std::tie(a.name, a.take) < std::tie(b.name, b.take); });
  int wrong = 0;
  for (const Task& t : tasks) {
    if (!quiet) std::fputs(t.report.c_str(), stdout);
    if (!t.refusal.empty()) std::fprintf(stderr, "%s\n", t.refusal.c_str()), wrong++;
  }
  if (!names.empty()) wrong += CountMissing(names, folder);
  return wrong > 0;
} catch (const std::exception& e) {
  std::fprintf(stderr, "%s\n", e.what());
  return 1;
}
