/*
 * Turns the description of one sound into samples, judges them and writes them as a 16-bit WAV
 * file. The constructor does all the rendering: AddSound walks the tree and hands down a Place,
 * and AddPart adds what Notes or Glide make to the shared mix. Room, then folding or trimming,
 * then levelling follow in this order, because the room's tail has to be there to be folded or
 * trimmed, and each of these steps changes the loudness. Report, Check and Save only read the
 * finished mix.
 */
#include "sound.h"

#include <cstdint>
#include <cstdio>
#include <fstream>
#include <random>
#include <sstream>
#include <stdexcept>

// A group has one loudness at the player's ear, and one scale. Effects leave out F and B, music leaves out B:
// then no two sounds that overlap can clash.
struct Group {
  const char* name;
  double loudness;
  // The letters must rise from C, as Key takes their index for the step within an octave.
  const char* scale;
};
constexpr Group kGroups[] = {
    {"interface", -20, "CDEGA"}, {"board", -17, "CDEGA"}, {"reward", -14, "CDEGA"}, {"season", -18, "CDEGA"}, {"music", -24, "CDEFGA"}};

Sound::Sound(xml_node node, int take, Orchestra& orchestra) : node(node), orchestra(orchestra) {
  const std::string name = Holder(node, "group").attribute("group").value();
  group = std::find_if(std::begin(kGroups), std::end(kGroups), [&](const Group& g) { return name == g.name; });
  if (group == std::end(kGroups)) Fail(node, "no group is called '" + name + "'");
  isMusic = name == "music";
  const double beat = 60 / Own("tempo", 60);
  // Rounded to an even number of samples, so that Halve keeps the exact length: one beat at tempo
  // 110 is 24054.5 samples and becomes 24054.
  loop = 2 * static_cast<size_t>(std::lround(Own("loop", 0) * beat * kRate / 2));
  // The take serves as steps up: take 1 plays everything but noise and fixed default pitches one
  // step of the scale higher than take 0.
  AddSound(node, {0, 1, take, 1});
  Refuse(mix[0].empty(), "has no parts");
  AddRoom();
  loop ? Fold() : Trim(Own("length", 0) * beat);
  // Effects are saved with one channel. The copy lets Loudness and Peak treat them like music.
  if (!isMusic) mix[1] = mix[0];
  const double loudness = Loudness(mix, kPhone);
  Refuse(loudness < -90, "is silent");
  // AddSound has already applied this volume to every part, but levelling cancels it, so it counts
  // again here. In a group at -17, a sound measured at -23 is raised by 6 dB, about twofold.
  const double gain = Gain(group->loudness - loudness) * Number(node, "volume", 1) / Own("played", 1);
  for (Samples& side : mix)
    for (float& x : side) x *= static_cast<float>(gain);
}

std::string Sound::Report(const std::string& name) const {
  // The caller can print these figures for a refused sound, too, as nothing here depends on Check.
  const double seconds = static_cast<double>(mix[0].size()) / kRate, peak = 20 * std::log10(Peak(mix));
  char line[256];
  std::snprintf(line, sizeof line,
                "%-32s %5.2f s  peak %5.1f dB  loudness %5.1f dB  begins after %3.1f ms  below 400 Hz %2.0f %%  above 4 kHz %2.0f %%\n", name.c_str(),
                seconds, peak, Loudness(mix, kPhone), Begin() * 1000, Share(1, 400), Share(4000, kRate));
  return line;
}

void Sound::Check() const {
  Refuse(!isMusic && Share(1, 400) > 60, "lies so low that a phone hardly plays it");
  Refuse(Share(4000, kRate) > 40, "is harsh: soften what lies above 4 kHz");
  Refuse(Peak(mix) > Gain(-0.5), "clips: make it longer or fuller, or give it less volume");
  Refuse(!loop && Begin() > 0.005, "begins with silence");
  for (const Samples& side : mix) {
    // Steps of 50 ms. The extra one takes the samples left over at the end, and the comparisons
    // below leave it out because it isn't full.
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
void Sound::Save(const fs::path& path, fs::file_time_type changed) const {
  const uint16_t channels = isMusic ? 2 : 1, frame = channels * 2, format = 1, bits = 16;
  // Halve wraps around the ends, so a loop stays seamless at the lower rate.
  const Sides out = isMusic ? Sides{Halve(mix[0]), Halve(mix[1])} : mix;
  const uint32_t rate = isMusic ? kRate / 2 : kRate, header = 16, bytes = static_cast<uint32_t>(out[0].size() * frame);
  const fs::path unfinished = path.string() + ".part";
  std::ofstream file(unfinished, std::ios::binary);
  // Writes each value as it lies in memory, so its type decides how many bytes the file gets, and
  // the machine must be little-endian. Changing the type of a header variable breaks the format.
  const auto write = [&](auto... values) { (file.write(reinterpret_cast<const char*>(&values), sizeof values), ...); };
  // The 36 bytes besides the samples are WAVE with 4, the format chunk with 8 + 16, and the head
  // of the data chunk with 8.
  file << "RIFF", write(bytes + 36);
  file << "WAVEfmt ", write(header, format, channels, rate, rate * frame, frame, bits);
  file << "data", write(bytes);
  // Nothing is clamped here: Check has to come first, as it holds the peak of the mix below about
  // 0.944.
  for (size_t i = 0; i < out[0].size(); i++)
    for (int c = 0; c < channels; c++) write(static_cast<int16_t>(std::lround(out[c][i] * 32767)));
  // Closing writes out what is still buffered, so that a full disk shows in the test below. It
  // also has to precede setting the time, which a later write would change.
  file.close();
  if (!file) throw std::runtime_error(path.string() + ": cannot be written");
  fs::last_write_time(unfinished, changed);
  fs::rename(unfinished, path);
}

void Sound::Refuse(bool wrong, const char* why) const {
  if (wrong) Fail(node, "'" + std::string(node.attribute("name").value()) + "' " + why);
}

// Seconds until the left side first exceeds a 300th of the peak, or its whole length if it never
// does.
double Sound::Begin() const {
  const auto audible = [least = Peak(mix) / 300](float x) { return std::abs(x) > least; };
  return static_cast<double>(std::find_if(mix[0].begin(), mix[0].end(), audible) - mix[0].begin()) / kRate;
}

// Percentage of the left side's energy between two frequencies. The filters' slopes are gentle, so
// some from outside counts as well. Tune caps the upper limit at 0.45 * kRate, so passing kRate
// means nearly everything above the lower one.
double Sound::Share(double from, double to) const {
  double all = 1e-12, part = 0;
  Filter lower(from), upper(to);
  for (float x : mix[0]) all += x * x, part += std::pow(upper(lower(x).high).low, 2);
  return 100 * part / all;
}

// ---------------------------------------------------------------- mixing

// A sound consists of the sound that it is like and of its own parts, and a part may be a sound itself.
void Sound::AddSound(xml_node sound, Place place) {
  // The start is counted in the beats of the surrounding sound, so this comes before the sound's
  // own tempo takes over: at="3" within tempo 120 means 1.5 s. Place is a copy, so nothing here
  // reaches the siblings.
  place.at += Number(sound, "at", 0) * place.beat;
  place.up += static_cast<int>(Number(sound, "up", 0));
  place.volume *= Number(sound, "volume", 1);
  if (const xml_node other = Liked(sound)) AddSound(other, {place.at, 1, place.up, place.volume});   // it has its own tempo, or none
  // Without a tempo this gives back the inherited beat: 0.5 s becomes tempo 120 and 0.5 s again.
  place.beat = 60 / Number(sound, "tempo", 60 / place.beat);
  for (xml_node part : sound.children()) part.name() == std::string("sound") ? AddSound(part, place) : AddPart(part, place);
}

// Every part is first brought to one loudness: volume=".5" is half as much as any part without a volume, whatever plays it.
void Sound::AddPart(xml_node part, const Place& place) {
  Samples own = part.name() == std::string("notes") ? Notes(part, place) : Glide(part, place);
  Filter rumble(kEar), soft(Number(part, "soft", kRate));
  for (float& x : own) x = static_cast<float>(soft(rumble(x).high).low);
  const double level = Loudness({own, own}, kEar), pan = Number(part, "pan", 0);
  if (level < -90) Fail(part, "is silent: does the instrument reach these notes?");
  const double at = place.at + Number(part, "at", 0) * place.beat;
  // A negative time must not get as far as the cast to an unsigned sample number below.
  if (at < 0) Fail(part, "begins before its sound");
  if (std::abs(pan) > 1) Fail(part, "pan goes from -1, left, to 1, right");
  const size_t begin = static_cast<size_t>(at * kRate);
  for (int s = 0; s < 2; s++) {
    // The squares of the two pan factors always add up to 2, so panning keeps the power: pan 0.5
    // gives 0.71 left and 1.22 right, pan 0 gives 1 on both sides.
    const double gain = Gain(-20 - level) * place.volume * Number(part, "volume", 1) * std::sqrt(s ? 1 + pan : 1 - pan);
    mix[s].resize(std::max(mix[s].size(), begin + own.size()));
    for (size_t i = 0; i < own.size(); i++) mix[s][begin + i] += static_cast<float>(gain * own[i]);
  }
}

// The one room in which all sounds stand: eight delays that feed each other and lose their highs on the way.
void Sound::AddRoom() {
  constexpr std::array<size_t, 8> kDelays = {401, 683, 1009, 1361, 1709, 2089, 2503, 2953};   // samples; no two agree on a pitch
  const double room = Own("room", 0) / 3;
  Samples lines[8];
  double dull[8] = {}, heard[8];
  for (int k = 0; k < 8; k++) lines[k].resize(kDelays[k]);
  // A second of silence gives the echoes space to die away in. It is added even without a room,
  // and Fold or Trim deals with it later.
  for (Samples& side : mix) side.resize(side.size() + kRate);
  for (size_t i = 0; room > 0 && i < mix[0].size(); i++) {
    double sum = 0;
    for (int k = 0; k < 8; k++) {
      dull[k] += 0.5 * (lines[k][i % kDelays[k]] - dull[k]);
      sum += heard[k] = dull[k] * std::exp(-10.0 * kDelays[k] / kRate);   // silent after 0.7 s
    }
    const double in = (mix[0][i] + mix[1][i]) / 2;
    for (int k = 0; k < 8; k++) {
      // Taking a quarter of the sum from each of eight lines spreads the sound among them without
      // changing its energy. So only the losses above make it fade; another number of lines needs
      // 2 / number instead.
      lines[k][i % kDelays[k]] = static_cast<float>(in + heard[k] - sum / 4);
      mix[k % 2][i] += static_cast<float>(room * heard[k]);
    }
  }
}

void Sound::Fold() {
  for (Samples& side : mix) {
    // What rings on past the end is added to the beginning, where it would sound on the next
    // round. Tails longer than the loop wrap repeatedly: with a loop of 100000, sample 250000
    // lands on 50000.
    for (size_t i = loop; i < side.size(); i++) side[i % loop] += side[i];
    side.resize(loop);
  }
}

void Sound::Trim(double length) {
  const auto loud = [&, least = Peak(mix) / 1000](size_t i) { return std::max(std::abs(mix[0][i]), std::abs(mix[1][i])) > least; };
  // At most 10 ms are cut from the beginning, so a longer silence is left for Check to find. At
  // the other end at least one sample stays.
  size_t begin = 0, end = mix[0].size();
  while (begin < kRate / 100 && !loud(begin)) begin++;   // an instrument's own delay
  while (end > begin + 1 && !loud(end - 1)) end--;
  if (length > 0) end = std::min(end, begin + static_cast<size_t>(length * kRate));
  // With a given length the second half fades out, otherwise the last tenth, but never for more
  // than a second.
  const double last = static_cast<double>(end - begin - 1), fade = std::min<double>(last / (length > 0 ? 2 : 10), kRate);
  for (Samples& side : mix) {
    side = Samples(side.begin() + begin, side.begin() + end);
    // The first 20 samples rise from 0, and the last sample comes to 0, as Check demands of both
    // ends.
    for (size_t i = 0; i < side.size(); i++)
      side[i] *= static_cast<float>(std::min(1.0, i / 20.0) * std::pow(std::sin(kPi / 2 * std::min(1.0, (last - i) / fade)), 2));
  }
}

// ---------------------------------------------------------------- parts

// C4 is the middle C. Steps up count on the group's own scale, so that whatever is moved stays in tune.
int Sound::Key(xml_node part, const std::string& name, int up) const {
  // The place of a letter in this string is its number of half tones above C.
  const std::string scale = group->scale, octave = "C D EF G A B";
  const size_t letter = name.size() == 2 && std::isdigit(name[1]) ? scale.find(name[0]) : std::string::npos;
  if (letter == std::string::npos) Fail(part, "'" + name + "' is no note: '" + group->name + "' plays " + scale + ", with an octave as in C4");
  // Steps are counted through all octaves, then split again. A4 on CDEGA, one up: 4 * 5 + 4 + 1 =
  // 25, which is octave 5, letter C, key 72.
  const int count = static_cast<int>(scale.size()), step = (name[1] - '0') * count + static_cast<int>(letter) + up;
  return 12 * (step / count + 1) + static_cast<int>(octave.find(scale[step % count]));
}

double Sound::Pitch(xml_node part, const char* which, double otherwise, int up) const {
  const std::string text = part.attribute(which).value();
  // The default comes back unmoved. Glide passes its finished start as the default for the end,
  // which would otherwise be moved twice.
  if (text.empty()) return otherwise;
  // A pitch in hertz has no scale to climb, so five steps make an octave.
  if (std::isdigit(text[0])) return Number(part, which, 0) * std::pow(2, up / 5.0);
  return 440 * std::pow(2, (Key(part, text, up) - 69) / 12.0);
}

// Dynamics, notes with lengths in beats, chords, rests and bars. A length holds until the next one.
std::vector<Note> Sound::Read(xml_node part, const Instrument& instrument, int up, double& beats) const {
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
      // Whole multiples of the first bar pass, too: after one of 4 beats, 8 are fine and 3 are
      // not. Only a bar line triggers this, so beats after the last one go unchecked.
      if (std::abs(std::remainder(beats - barBegin, bar)) > 1e-6) Fail(part, "bar " + std::to_string(bars) + " is not as long as the first");
      barBegin = beats;
    } else {
      if (const size_t colon = word.find(':'); colon != std::string::npos) {
        length = std::atof(word.c_str() + colon + 1);
        if (length <= 0) Fail(part, "'" + word + "' has no length");
        word.resize(colon);
      }
      // The stream has its own copy of the chord, so word can be reused for its keys. C4+E4 gives
      // two notes at the same beat, and the time moves on once for both.
      for (std::istringstream keys(word); word != "-" && std::getline(keys, word, '+');)
        notes.push_back({beats, beats + length, instrument.drum ? instrument.drum : Key(part, word, up), force});
      beats += length;
    }
  }
  if (notes.empty()) Fail(part, "plays nothing");
  return notes;
}

Samples Sound::Notes(xml_node part, const Place& place) const {
  const std::string name = part.attribute("on").value();
  const Instrument* const instrument = FindInstrument(name);
  if (!instrument) Fail(part, "there is no instrument '" + name + "'");
  double beats = 0;
  std::vector<Note> notes = Read(part, *instrument, place.up, beats);

  // A pattern of 4 beats at 0.5 s has 88200 samples and goes 4 times into a loop of 352800. The
  // tolerance below allows for the rounding of the loop.
  const double times = loop ? loop / (beats * place.beat * kRate) : 1;   // a short pattern goes on until the loop is full
  if (std::abs(times - std::round(times)) > 1e-3) Fail(part, "lasts " + std::to_string(beats) + " beats, which don't fill the loop evenly");
  const size_t count = notes.size();
  for (size_t i = count; i < count * std::lround(times); i++) {
    // Each copy is made from the round before it, so adding the beats once is enough. All copies
    // must exist before struck takes pointers into the vector.
    notes.push_back(notes[i - count]);
    notes.back().at += beats, notes.back().end += beats;
  }

  // A fixed seed makes every run render the same notes.
  std::minstd_rand chance(1);
  std::map<int, Note*> struck;
  for (Note& n : notes) {
    n.at *= place.beat, n.end = (n.end + Number(part, "ring", 0)) * place.beat;
    // Up to 7 ms late and up to 6 softer or harder, so the force stays between 28 and 116, within
    // what MIDI allows.
    if (isMusic) n.at += chance() % 8 * 0.001, n.force += static_cast<int>(chance() % 13) - 6;   // nobody strikes like a clock
    // The earlier note on this key ends at the latest when the new one starts, or its release
    // would cut the new one short.
    if (Note*& before = struck[n.key]; before) before->end = std::min(before->end, n.at);
    struck[n.key] = &n;
  }
  return orchestra.Play(*instrument, notes);
}

// A tone, or a band of noise, that glides from one pitch to another.
Samples Sound::Glide(xml_node part, const Place& place) const {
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
    // Equal times cover equal intervals: halfway from 400 to 1600 Hz it is at 800, not at 1000.
    const double pitch = from * std::pow(to / from, now / length) * std::pow(2, wobble[1] / 12 * std::sin(2 * kPi * wobble[0] * now));
    if (noise) {
      one.Tune(pitch), two.Tune(pitch);
      // Random numbers from about -1 to 1 pass two equal filters in a row, which narrows the band.
      wave = two(one(chance() / 1073741824.0 - 1).band).band;
    } else {
      // Adding up the phase keeps the wave unbroken while the pitch changes.
      phase += 2 * kPi * pitch / kRate;
      // At 0 this is a pure sine, at 0.5 the overtones have 1/2, 1/4, 1/8 of its strength. It must
      // stay below 1, where the divisor reaches 0.
      wave = std::sin(phase) / (1 - 2 * bright * std::cos(phase) + bright * bright);   // each overtone is weaker by that factor
    }
    // With an attack of 0 the first branch is never taken, so nothing is divided by it. The fall
    // is cubic: halfway through, an eighth is left.
    const double envelope = now < attack ? std::sin(kPi / 2 * now / attack) : std::pow((length - now) / (length - attack), 3);
    out[i] = static_cast<float>(wave * envelope);
  }
  return out;
}
