/*
 * Runs tweens from the moment a maker lets go of them until they end. TweenMaker fills in a state;
 * its destructor or Started hands that to Start, which applies an immediate tween at once and
 * lists the others. Run turns the clock into a position for the listed tweens that are not paused,
 * and GoTo does the rest: begin, whole loops, value, callbacks. Handles act on the same shared
 * state, while Run alone takes ended tweens off the list. A sequence is itself a tween, whose
 * value is a time that it passes on to the tweens inside it.
 */
#include "engine/time/tween.h"

#include "engine/time/time.h"

using detail::TweenState;

namespace {

// Seconds. Sums of frame times can fall a hair short of a loop's end; a position this close counts
// as having reached it.
constexpr double kGrace = 1e-6;   // the same as a routine's wait

// The list shares ownership, so a tween runs on without a handle. A killed one stays in it until
// the next Run.
std::vector<std::shared_ptr<TweenState>> all;   // in the order of starting

void Start(const std::shared_ptr<TweenState>& state) {
  state->started = true;
  state->ended = false;
  state->origin = state->Clock();
  state->base = 0;
  // Nothing to wait for, so the end value and callbacks come before this returns. An endless tween
  // is cut to one loop here, or it would never end. A call is listed even at 0 seconds, which
  // keeps it from running inside tween::Call.
  if (state->length <= 0 && state->delay <= 0 && !state->isCall) {
    state->loops = std::max(state->loops, 1);
    state->GoTo(0);
  } else {
    all.push_back(state);
  }
}

}   // namespace

// ---------------------------------------------------------------- one tween's course

double TweenState::Clock() const { return unscaled ? Time::Unscaled() : Time::Game(); }
double TweenState::Position() const { return paused ? base : base + (Clock() - origin) * double(speed); }

// Makes the present position the new base. The base has to be taken first, because Position still
// needs the old origin.
void TweenState::Rebase() {
  base = Position();
  origin = Clock();
}

// The delay counts once, not per loop: delay 1, length 2 and 3 loops give 7.
double TweenState::Total() const { return loops < 0 ? std::numeric_limits<double>::infinity() : delay + length * loops; }

void TweenState::CallBack(const std::function<void()>& call, const char* what) const {
  if (!call) return;
  // A copy, so that the closure lives until it returns, whatever it does to the tween.
  const std::function<void()> held = call;
  Guard(target.Get(), what, held);
}

// Brings the tween to a position: first the loops completed since the last step, one by one, then
// the value within the present loop. With length 1 and 3 loops, a step from 0.4 to 2.5 finishes
// two loops, each with its end value and OnLoop, and then shows the middle of the third.
void TweenState::GoTo(double position) {
  const auto self = shared_from_this();   // a callback may let go of it
  double t = position - delay;
  if (t < 0 && !begun) return;
  if (!begun) {
    begun = true;
    Begin();
    if (extras) CallBack(extras->onStart, "a tween's OnStart");
  }
  // Must return before the loop arithmetic, which would have no loop end to reach. Start lets such
  // a tween through only with a delay or as a call.
  if (length <= 0 && loops < 0) {   // endless, without length: once a frame
    Show(1);
    if (extras) CallBack(extras->onLoop, "a tween's OnLoop");
    return;
  }
  const double whole = loops < 0 ? std::numeric_limits<double>::infinity() : length * loops;
  const bool atEnd = t >= whole - kGrace;
  t = std::clamp(t, 0.0, whole);

  // Whole loops that lie between the last step and this one.
  const auto loopOf = [&](double at) { return length > 0 ? std::floor((at + kGrace) / length) : 0.0; };
  const bool forward = t >= last;
  double loop = loopOf(last);
  // At the end the count is taken from loops, not from a division, so a tween with a delay but no
  // length still gets its end value and OnLoop.
  const double until = atEnd && loops > 0 ? loops : loopOf(t);
  // A callback may kill the tween, hence the look at `ended` on each pass. Going back skips this,
  // so OnLoop does not fire then.
  while (forward && loop < until && !ended) {
    // The exact end value of each loop: a yoyo stops at 1 after loops 0, 2, 4 and at 0 after the
    // odd ones; an incremental one stops at 1, 2, 3.
    if (loopKind != LoopKind::Yoyo)
      Show(loopKind == LoopKind::Incremental ? static_cast<float>(loop) + 1 : 1);
    else
      Show(static_cast<int64_t>(loop) % 2 ? 0 : 1);
    loop++;
    if (extras) CallBack(extras->onLoop, "a tween's OnLoop");
    // Not after the last loop, whose end value has to stand.
    if (loopKind == LoopKind::Restart && (loops < 0 || loop < loops)) Wrap();
  }
  last = t;
  if (ended) return;

  if (!atEnd || !forward) {
    // The clamp is for the grace: at 0.9999995 of length 1, loopOf already says 1 and the part
    // would be slightly below 0.
    float part = length > 0 ? Clamp01(static_cast<float>((t - loopOf(t) * length) / length)) : 0;
    if (loopKind == LoopKind::Yoyo && static_cast<int64_t>(loopOf(t)) % 2) part = 1 - part;
    // A curve, if given, wins over the ease.
    float eased = extras && !extras->curve.Empty() ? extras->curve.At(part) : ApplyEase(ease, part, overshoot);
    if (loopKind == LoopKind::Incremental) eased += static_cast<float>(loopOf(t));
    Show(eased);
    if (extras) CallBack(extras->onStep, "a tween's OnStep");
    return;
  }
  // The loop above has already shown the end value. `ended` is set before the callbacks, so that
  // OnComplete can call Restart, which clears it again.
  ended = true;
  if (extras) {
    CallBack(extras->onStep, "a tween's OnStep");
    CallBack(extras->onComplete, "a tween's OnComplete");
  }
}

// `begun` stays set: a second run keeps the start value it once read, does not add a relative end
// value twice and does not repeat OnStart.
void TweenState::Rewind() {
  if (begun) Show(0);
  last = 0;
  ended = false;
}

// ---------------------------------------------------------------- handles

bool Tween::Running() const { return state && state->started && !state->ended && (!state->target.Set() || state->target.Alive()); }

void Tween::Kill() {
  if (state) state->ended = true;
}

void Tween::Complete() {
  // An endless tween has no end to jump to, so it is just stopped.
  if (!Running() || state->loops < 0) return Kill();
  state->GoTo(state->Total());
}

void Tween::Pause() {
  if (!Running() || state->paused) return;
  // Before `paused` is set, since Position then returns only the base and the time since the
  // origin would be lost.
  state->Rebase();
  state->paused = true;
}

void Tween::Resume() {
  if (!Running() || !state->paused) return;
  state->paused = false;
  // The time spent paused does not count.
  state->origin = state->Clock();
}

void Tween::Restart() {
  if (!state) return;
  // An ended tween may still be listed, for instance inside its own OnComplete. Listing it again
  // would step it twice a frame.
  const bool wasListed = std::find(all.begin(), all.end(), state) != all.end();
  state->Rewind();
  state->paused = false;
  if (wasListed)
    state->base = 0, state->origin = state->Clock();
  else
    Start(state);
}

void Tween::SetSpeed(float times) {
  if (!state) return;
  // Keeps the position from jumping: after 2 seconds at speed 1, speed 3 goes on from 2, not from
  // 6.
  state->Rebase();
  state->speed = times;
}

void TweenGroup::Kill() {
  for (Tween& t : all) t.Kill();
}
void TweenGroup::Complete() {
  for (Tween& t : all) t.Complete();
}
void TweenGroup::Pause() {
  for (Tween& t : all) t.Pause();
}
void TweenGroup::Resume() {
  for (Tween& t : all) t.Resume();
}
void TweenGroup::Restart() {
  for (Tween& t : all) t.Restart();
}
void TweenGroup::SetSpeed(float times) {
  for (Tween& t : all) t.SetSpeed(times);
}

// ---------------------------------------------------------------- making

TweenMaker::~TweenMaker() {
  // The state is null once Started, a move or a sequence has taken it, so a tween is started by
  // one owner only.
  if (state) Start(state);
}
Tween TweenMaker::Started() && {
  Tween tween;
  tween.state = std::exchange(state, nullptr);
  Start(tween.state);
  return tween;
}
TweenMaker&& TweenMaker::Ease(::Ease ease, float overshoot) && {
  state->ease = ease, state->overshoot = overshoot;
  return std::move(*this);
}
TweenMaker&& TweenMaker::Ease(Curve curve) && {
  state->Extra().curve = std::move(curve);
  return std::move(*this);
}
TweenMaker&& TweenMaker::Delay(float seconds) && {
  state->delay = seconds;
  return std::move(*this);
}
TweenMaker&& TweenMaker::Unscaled(bool on) && {
  state->unscaled = on;
  return std::move(*this);
}
TweenMaker&& TweenMaker::Loops(int count, LoopKind kind) && {
  // 0 counts as one loop.
  state->loops = count == 0 ? 1 : count;
  state->loopKind = kind;
  return std::move(*this);
}
TweenMaker&& TweenMaker::Relative() && {
  state->relative = true;
  return std::move(*this);
}
TweenMaker&& TweenMaker::Speed(float times) && {
  state->speed = times;
  return std::move(*this);
}
TweenMaker&& TweenMaker::Id(std::string id) && {
  state->id = std::move(id);
  return std::move(*this);
}
TweenMaker&& TweenMaker::Target(const Object* object) && {
  state->target = object;
  return std::move(*this);
}
TweenMaker&& TweenMaker::OnStart(std::function<void()> call) && {
  state->Extra().onStart = std::move(call);
  return std::move(*this);
}
TweenMaker&& TweenMaker::OnStep(std::function<void()> call) && {
  state->Extra().onStep = std::move(call);
  return std::move(*this);
}
TweenMaker&& TweenMaker::OnLoop(std::function<void()> call) && {
  state->Extra().onLoop = std::move(call);
  return std::move(*this);
}
TweenMaker&& TweenMaker::OnComplete(std::function<void()> call) && {
  state->Extra().onComplete = std::move(call);
  return std::move(*this);
}

// Has no target, so it does not end with any object.
TweenMaker tween::Number(float from, float to, float seconds, std::function<void(float)> set) {
  return Value(
      nullptr, [from] { return from; }, std::move(set), to, seconds);
}

TweenMaker tween::Call(float seconds, std::function<void()> call) {
  auto state = std::make_shared<TweenState>();
  state->length = std::max(seconds, 0.0f);
  state->isCall = state->unscaled = true;
  // As OnLoop it fires at the end of each loop: 2 seconds with Loops(3) calls at 2, 4 and 6.
  state->Extra().onLoop = std::move(call);
  return TweenMaker(std::move(state));
}

// ---------------------------------------------------------------- all of them

void tween::Run() {
  // Tweens started by callbacks during this pass are added behind `count` and get their first step
  // in the next Run.
  const size_t count = all.size();
  for (size_t i = 0; i < count; i++) {
    // A copy of the pointer, as a callback that starts a tween can make the vector move its
    // contents.
    const std::shared_ptr<TweenState> state = all[i];
    if (state->ended || state->paused) continue;
    if (state->target.Set() && !state->target.Alive())
      state->ended = true;
    else if (!Guard(state->target.Get(), "a tween", [&] { state->GoTo(state->Position()); }))
      state->ended = true;
  }
  // Only after the pass, so indices stay good and a tween restarted by its own callback is kept.
  std::erase_if(all, [](const auto& state) { return state->ended; });
}

size_t tween::Count() { return all.size(); }

// Tweens inside a sequence were never listed; only the sequence itself can be found, by its own
// target or id.
TweenGroup TweensWhere(const std::function<bool(const TweenState&)>& wanted) {
  std::vector<Tween> found;
  for (const auto& state : all)
    if (!state->ended && wanted(*state)) found.emplace_back().state = state;
  return TweenGroup(std::move(found));
}

TweenGroup tween::Of(const Object* target) {
  return TweensWhere([&](const TweenState& s) { return target && s.target.Get() == target; });
}
TweenGroup tween::OfAll(const Ref<Node>& node) {
  return TweensWhere([&](const TweenState& s) {
    const auto* component = dynamic_cast<Component*>(s.target.Get());
    return node && (s.target.Get() == node.Get() || (component && component->GetNode() == node));
  });
}
TweenGroup tween::WithId(std::string_view id) {
  return TweensWhere([&](const TweenState& s) { return s.id == id; });
}
TweenGroup tween::All() {
  return TweensWhere([](const TweenState&) { return true; });
}

// ---------------------------------------------------------------- sequences

class Timeline final : public TweenState {
 public:
  struct Item {
    double at;
    std::shared_ptr<TweenState> tween;   // or
    std::function<void()> call;
  };
  std::vector<Item> items;   // by time; equal times in the order of adding
  double lastStart = 0;

  // The out-quad default would bend the time of everything inside.
  Timeline() { ease = Ease::Linear; }

  void Put(Item item) {
    lastStart = item.at;
    // An endless tween counts with its delay and one loop, or the timeline would be infinitely
    // long.
    if (item.tween) length = std::max(length, item.at + (item.tween->loops < 0 ? item.tween->delay + item.tween->length : item.tween->Total()));
    length = std::max(length, item.at);
    const auto place = std::upper_bound(items.begin(), items.end(), item.at, [](double at, const Item& i) { return at < i.at; });
    items.insert(place, std::move(item));
  }

 private:
  // Turns the eased value into seconds and plays what lies there. Going forward, a call is due
  // once, when its time lies after the last shown time and up to the new one; `fresh` lets those
  // at 0 through. Going back, the order is reversed, so that of two tweens on the same value the
  // earlier one has the last word.
  void Show(float eased) override {
    const double to = double(eased) * length, from = std::exchange(shown, to);
    if (to >= from) {
      for (size_t i = 0; i < items.size() && !ended; i++)
        if (items[i].at <= to + kGrace && !(items[i].call && items[i].at <= from + kGrace && !fresh)) Play(items[i], to);
    } else {
      for (size_t i = items.size(); i-- > 0 && !ended;)
        if (items[i].tween || (items[i].at > to && items[i].at <= from)) Play(items[i], to);
    }
    fresh = false;
  }
  void Play(const Item& item, double to) {
    if (item.call) return CallBack(item.call, "a sequence's call");
    // A tween that is done is left alone until the timeline goes back to before its end; then it
    // is revived below.
    if (item.tween->ended && to >= item.at + item.tween->Total()) return;
    if (item.tween->target.Set() && !item.tween->target.Alive()) return;
    item.tween->ended = false;
    // The position comes from the timeline alone; the inner tween's own clock, pause and speed
    // play no part.
    item.tween->GoTo(to - item.at);
  }
  // Last to first, so each value ends up as it was before the first tween that changed it.
  void Wrap() override {
    for (size_t i = items.size(); i-- > 0;)
      if (items[i].tween && (!items[i].tween->target.Set() || items[i].tween->target.Alive())) items[i].tween->Rewind();
    shown = 0;
    fresh = true;
  }

  double shown = 0;
  bool fresh = true;   // calls at the very start are due
};

Sequence::Sequence() : timeline(std::make_shared<Timeline>()) {}
Sequence& Sequence::Append(TweenMaker&& next) { return Insert(Length(), std::move(next)); }
// Starts where the last item did: after two appended tweens of 1 second, at 1. After a pause, it
// starts at the pause's end.
Sequence& Sequence::Join(TweenMaker&& next) { return Insert(static_cast<float>(timeline->lastStart), std::move(next)); }
Sequence& Sequence::Insert(float at, TweenMaker&& next) {
  // Taking the state out keeps the maker's destructor from starting the tween by itself.
  timeline->Put({at, std::exchange(next.state, nullptr), nullptr});
  return *this;
}
Sequence& Sequence::Append(Sequence next) {
  // The inner timeline is shared, not copied, and its length is taken now; what is added to it
  // later does not lengthen this one.
  timeline->Put({timeline->length, next.timeline, nullptr});
  return *this;
}
Sequence& Sequence::Pause(float seconds) {
  timeline->length += seconds;
  timeline->lastStart = timeline->length;
  return *this;
}
Sequence& Sequence::Call(std::function<void()> call) { return CallAt(Length(), std::move(call)); }
Sequence& Sequence::CallAt(float at, std::function<void()> call) {
  timeline->Put({at, nullptr, std::move(call)});
  return *this;
}
float Sequence::Length() const { return static_cast<float>(timeline->length); }
// The timeline is the maker's state, so settings made there apply to the whole, and the maker's
// destructor starts it.
TweenMaker Sequence::Play() { return TweenMaker(timeline); }
