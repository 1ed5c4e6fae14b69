/*
 * Plays keyed clips on a node and what is below it, and moves between the named states of a
 * controller. Each update first takes transitions, then advances the clock of the current state,
 * writes the track values to the nodes and calls the operations whose time has passed. Such a call
 * may use Play, which resets the clock and changes the state, so nothing here may write the clock
 * after running calls.
 */
#include "engine/time/animator.h"

#include "engine/time/time.h"

DESCRIBE(AnimationClip::Track, FIELDS(node, change, keys, ease))
DESCRIBE(AnimationClip::Call, FIELDS(at, operation, value))
DESCRIBE(AnimationClip, FIELDS(length, loop, tracks, calls))
DESCRIBE(AnimatorController::State, FIELDS(name, clip, speed))
DESCRIBE(AnimatorController::Transition, FIELDS(from, to, trigger, flag, value, atEnd))
DESCRIBE(AnimatorController, FIELDS(start, states, transitions))
DESCRIBE(Animator, FIELDS(controller) OPERATIONS(Play, Stop, Rebind, SetTrigger))

namespace {

using Setter = void (*)(Node&, Vec4);

// Built on first use, so a static initialiser in another file can register a property at any time.
std::map<std::string, Setter>& Properties() {
  static std::map<std::string, Setter> properties = {
      {"position",
       [](Node& n, Vec4 v) {
         n.SetLocalPosition({v.x, v.y, v.z});
       }},
      {"anchoredPosition",
       [](Node& n, Vec4 v) {
         n.SetAnchoredPosition({v.x, v.y});
       }},
      {"angles",
       [](Node& n, Vec4 v) {
         n.SetLocalAngles({v.x, v.y, v.z});
       }},
      {"scale",
       [](Node& n, Vec4 v) {
         n.SetLocalScale({v.x, v.y, v.z});
       }},
      {"size",
       [](Node& n, Vec4 v) {
         n.SetSize({v.x, v.y});
       }},
      {"active", [](Node& n, Vec4 v) { n.SetActive(v.x > 0.5f); }},
  };
  return properties;
}

struct Key {
  float time;
  Vec4 value;
};

// The first number is the time, the rest the value, with zeros for what is left out. A scale with
// one number is uniform: "0.5 2" gives time 0.5 and value 2 2 2.
Key ReadKey(const std::string& text, const std::string& change) {
  const auto n = detail::ReadNumbers(text, 2, 5);
  Key key{n[0], {n[1], n.size() > 2 ? n[2] : 0, n.size() > 3 ? n[3] : 0, n.size() > 4 ? n[4] : 0}};
  if (change == "scale" && n.size() == 2) key.value = {n[1], n[1], n[1], 0};
  return key;
}

Vec4 ValueAt(const AnimationClip::Track& track, float at) {
  Key before = ReadKey(track.keys[0], track.change);
  for (int i = 0; i < track.keys.Count(); i++) {
    const Key next = ReadKey(track.keys[i], track.change);
    // Keys must be in order of time. The strict comparison keeps before.time <= at < next.time, so
    // the division below is never by zero; of two keys with equal times the later one counts from
    // then on. Linear keys "0 0" and "0.4 -110" give -27.5 at 0.1.
    if (next.time > at) {
      if (i == 0) return next.value;
      const float part = (at - before.time) / (next.time - before.time);
      return before.value + (next.value - before.value) * ApplyEase(track.ease, part);
    }
    before = next;
  }
  return before.value;
}

float LengthOf(const AnimationClip& clip) {
  if (clip.length > 0) return clip.length;
  float length = 0;
  // Looks only at the last key of a track, which therefore must be its latest.
  for (const auto& track : clip.tracks)
    if (!track.keys.Empty()) length = std::max(length, ReadKey(track.keys.Last(), track.change).time);
  for (const auto& call : clip.calls) length = std::max(length, call.at);
  return length;
}

}   // namespace

void AnimatedProperty(const std::string& name, Setter set) { Properties()[name] = set; }

const AnimatorController::State& Animator::Find(const std::string& name) const {
  const int at = controller->states.FindIndex([&](const auto& s) { return s.name == name; });
  if (at < 0) {
    std::vector<std::string> known;
    for (const auto& s : controller->states) known.push_back(s.name);
    throw MissingObject(Path() + " has no state '" + name + "'" + DidYouMean(name, known));
  }
  return controller->states[at];
}

void Animator::OnEnable() {
  // Switching the object off and on again keeps state and time; only an animator without a state
  // starts here.
  if (controller && state.empty()) Rebind();
}

// Looks the state up before changing anything, so an unknown name throws and leaves the running
// clip as it was. Calls at 0 run here because Advance counts only times after its starting point.
void Animator::Play(std::string next) {
  const auto& found = Find(next);
  state = std::move(next);
  time = 0;
  stopped = false;
  if (!found.clip) return;
  Show(*found.clip, 0);
  for (const auto& call : found.clip->calls)
    if (call.at <= 0) GetNode()->Call(call.operation, {call.value});
}

// Transitions rest too, and triggers set meanwhile wait until Play has been called.
void Animator::Stop() { stopped = true; }

void Animator::Rebind() {
  flags.clear();
  triggers.clear();
  if (!controller->states.Empty()) Play(controller->start.empty() ? controller->states[0].name : controller->start);
}

bool Animator::GetFlag(const std::string& name) const {
  const auto found = flags.find(name);
  return found != flags.end() && found->second;
}

void Animator::SetTrigger(std::string name) { triggers.insert(std::move(name)); }

bool Animator::AtEnd() const {
  if (!controller || state.empty()) return true;
  const auto& clip = Find(state).clip;
  return !clip || (!clip->loop && time >= double(LengthOf(*clip)) - 1e-6);
}

void Animator::OnUpdate() {
  if (!controller || state.empty() || stopped) return;
  while (TakeTransition()) {
  }
  Advance(double(Time::Delta()) * double(speed) * double(Find(state).speed));
}

bool Animator::TakeTransition() {
  for (const auto& t : controller->transitions) {
    if (t.from.empty() ? t.to == state : t.from != state) continue;
    if (t.atEnd && !AtEnd()) continue;
    if (!t.flag.empty() && GetFlag(t.flag) != t.value) continue;
    // Erased only after the end and the flag have been checked, so a trigger that comes too early
    // stays set until the transition can use it.
    if (!t.trigger.empty() && !triggers.erase(t.trigger)) continue;
    if (t.trigger.empty() && t.flag.empty() && !t.atEnd) continue;
    Play(t.to);
    return !t.trigger.empty();   // a flag that stays set must not run in circles within one frame
  }
  return false;
}

void Animator::Advance(double seconds) {
  const Shared<AnimationClip> clip = Find(state).clip;
  if (!clip || AtEnd()) return;
  const double length = double(LengthOf(*clip)), from = time;
  double to = from + seconds;
  const auto callBetween = [&](double low, double high) {   // a call may start another state, or end the object
    const std::string before = state;
    const Ref<Animator> self = this;
    for (const auto& call : clip->calls)
      if (double(call.at) > low && double(call.at) <= high + 1e-6) {
        GetNode()->Call(call.operation, {call.value});
        if (!self || state != before) return false;
      }
    return true;
  };
  if (!clip->loop) {
    // Clock and pose are set before the calls, as a call may use Play, whose new time and pose
    // would otherwise be overwritten.
    time = std::min(to, length);
    Show(*clip, time);
    callBetween(from, to >= length - 1e-6 ? length : to);
    return;
  }
  double start = from;
  // Each wrap runs the calls up to the end, then goes on from -1 so that calls at 0 count again.
  // With length 1, time 0.9 and a step of 0.3, the ranges are 0.9 to 1 and -1 to 0.2. A length of
  // 0 would never leave the loop.
  while (length > 0 && to >= length) {
    if (!callBetween(start, length)) return;
    to -= length;
    start = -1;
  }
  time = to;
  Show(*clip, time);
  callBetween(start, to);
}

void Animator::Show(const AnimationClip& clip, double at) {
  for (const auto& track : clip.tracks) {
    const auto property = Properties().find(track.change);
    if (track.keys.Empty() || property == Properties().end()) {
      Log::Error(Path() + ": a track can't change '" + track.change + "'");
      continue;
    }
    const Ref<Node> node = track.node.empty() ? GetNode() : GetNode()->TryFind(track.node);
    if (node)
      property->second(*node, ValueAt(track, static_cast<float>(at)));
    else if (missing.insert(track.node).second)
      Log::Warning(Path() + ": a clip moves '" + track.node + "', which isn't there");   // no error: clips are shared by what has more parts and less
  }
}
