#pragma once

// What runs behind a Tween. Part of tween.h; game code needs none of it.

namespace detail {

class TweenState : public std::enable_shared_from_this<TweenState> {
 public:
  virtual ~TweenState() = default;

  // Settings
  Watch target;
  std::string id;
  double length = 0, delay = 0;
  float overshoot = kOvershoot, speed = 1;
  int loops = 1;
  LoopKind loopKind = LoopKind::Restart;
  ::Ease ease = ::Ease::OutQuad;
  bool unscaled = false, relative = false, isCall = false;
  struct Extras {   // few tweens have any
    Curve curve;
    std::function<void()> onStart, onStep, onLoop, onComplete;
  };
  std::unique_ptr<Extras> extras;
  Extras& Extra() { return extras ? *extras : *(extras = std::make_unique<Extras>()); }

  // Course
  bool started = false, ended = false, paused = false, begun = false;
  double origin = 0, base = 0;   // position = base + (clock - origin) * speed
  double last = 0;               // position at the last step, without the delay

  double Clock() const;
  double Position() const;
  void Rebase();                // before speed or pause change
  void GoTo(double position);   // since the start, with the delay; forward or back
  void Rewind();                // to before its start, so that it can run again
  double Total() const;         // with delay and loops; infinite when endless
  void CallBack(const std::function<void()>& call, const char* what) const;

 protected:
  virtual void Begin() {}                 // reads the start value
  virtual void Show(float /*eased*/) {}   // 0 to 1, or beyond
  virtual void Wrap() {}                  // before a restarting loop begins anew
};

template <class T, class Get, class Set>
class ValueTween final : public TweenState {
 public:
  ValueTween(Get get, Set set, T to) : get(std::move(get)), set(std::move(set)), to(to) {}

 private:
  void Begin() override {
    from = get();
    if (relative) to = from + to;
  }
  void Show(float eased) override { set(eased == 1 ? to : from + (to - from) * eased); }

  Get get;
  Set set;
  T from{}, to;
};

}   // namespace detail

template <class T, class Get, class Set>
TweenMaker tween::Value(const Object* target, Get get, Set set, T to, float seconds) {
  auto state = std::make_shared<detail::ValueTween<T, Get, Set>>(std::move(get), std::move(set), to);
  state->target = target;
  state->length = seconds;
  return TweenMaker(std::move(state));
}
