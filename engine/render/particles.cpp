/*
 * Simulates small sprites and draws them. Play, Stop, Clear and Pause reach each enabled Particles
 * at or below the node, and IsAlive and Count ask the same set, but each layer moves its own
 * grains in OnLateUpdate. There Advance first ages and removes the old ones, then Emit adds new
 * ones. When nothing is left, the top layer tells its handlers, and `told` keeps it from doing so
 * twice. Draw changes no grain: target, growth and fade are worked out from its age each time.
 */
#include "engine/render/particles.h"

#include "engine/render/gpu/painter.h"
#include "engine/scene/running.h"
#include "engine/time/time.h"

DESCRIBE(Particles, FIELDS(sprite, duration, delay, loop, automaticStart, unscaled, stays, addsLight, rate, bursts, life, speed, size, angle, spin,
                           shape, extent, gravity, drag, colours, growth, fade, target) OPERATIONS(Play, Stop, Clear, Pause))

static float Within(Vec2 range) { return LooksRandom().Range(range.x, range.y); }

template <class F>
void Particles::EachLayer(F&& visit) const {
  for (const Ref<Particles>& one : GetNode()->AllBelow<Particles>())
    if (one->IsEnabled()) visit(*one);
}

void Particles::Play() {
  EachLayer([](Particles& one) {
    const bool goesOn = one.playing || !one.grains.empty();
    // A paused layer with something left just goes on; a paused one with nothing left starts anew.
    // One that wasn't paused is left alone while it plays, but after Stop it starts again, and its
    // old grains live on.
    if (std::exchange(one.paused, false) ? goesOn : one.playing) return;
    // Time runs up from below zero: with a delay of 0.5 nothing comes until half a second has
    // passed.
    one.time = -one.delay, one.owed = 0;
    one.playing = true, one.told = false;
  });
}
void Particles::Stop() {
  // Ending the pause as well lets the remaining grains live out their time.
  EachLayer([](Particles& one) { one.playing = one.paused = false; });
}
void Particles::Clear() {
  EachLayer([](Particles& one) { one.grains.clear(); });
}
void Particles::Pause() {
  EachLayer([](Particles& one) { one.paused = true; });
}

bool Particles::IsAlive() const {
  bool alive = false;
  EachLayer([&](const Particles& one) { alive |= one.playing || !one.grains.empty(); });
  return alive;
}
int Particles::Count() const {
  size_t count = 0;
  EachLayer([&](const Particles& one) { count += one.grains.size(); });
  return static_cast<int>(count);
}

void Particles::SetFirstBurst(int count) {
  if (bursts.Empty()) bursts.Add({});
  bursts[0].y = static_cast<float>(count);
}

bool Particles::IsLayer() const {
  const Ref<Node> above = GetNode()->Parent();
  return above && above->TryGetAbove<Particles>();
}

void Particles::OnEnable() {
  Running<Particles>::Enter(this);
  // A layer waits for the Play of the one above, which reaches it through EachLayer.
  if (automaticStart && !IsLayer()) Play();
}
void Particles::OnDisable() {
  Running<Particles>::Leave(this);
  playing = paused = false;
  // Disabling counts as already told, so no handler is called for it.
  told = true;
  grains.clear();
}

// ---------------------------------------------------------------- life

void Particles::OnLateUpdate() {
  if (!paused) Advance(unscaled ? Time::UnscaledDelta() : Time::Delta());
  if (told || IsAlive()) return;
  // Set before the handlers run: one that calls Play resets it and will hear of the next end, too.
  told = true;
  if (IsLayer()) return;
  for (const Ref<ParticlesHandler>& handler : GetNode()->All<ParticlesHandler>())
    Guard(this, "OnParticlesStopped", [&] { handler->OnParticlesStopped(); });
}

void Particles::Advance(float seconds) {
  for (Grain& grain : grains) Move(grain, seconds);
  std::erase_if(grains, [](const Grain& grain) { return grain.age >= grain.life; });
  // Comes after the old grains have moved, because Add already moves each new one by its own age.
  if (playing) Emit(seconds);
}

void Particles::Emit(float seconds) {
  const float before = time;
  time += seconds;
  // Cuts the frame down to the part in which particles may come: not before 0 and, without a loop,
  // not after the duration.
  const float from = std::max(before, 0.0f), to = loop ? time : std::min(time, duration);
  if (to >= from && time >= 0) {
    for (const Vec2 burst : bursts) {
      // The first frame counts from just before 0, so that a burst at the start is not lost.
      const float since = before <= 0 ? -1e-6f : before;
      // In a loop the burst is put off by whole rounds until it lies after the last frame. With a
      // duration of 2, a burst at 0.5 and a frame from 3.9 to 4.6, it comes at 4.5 and its grains
      // are 0.1 old.
      float at = burst.x;
      while (loop && at <= since) at += std::max(duration, 0.01f);
      if (at > since && at <= to)
        for (int i = 0; i < static_cast<int>(burst.y); i++) Add(time - at);
    }
    owed += rate * (to - from);
    // Spreads the births over the frame instead of bunching them at its end. At a rate of 100 with
    // 3.5 owed, the ages are 0.025, 0.015 and 0.005, and 0.5 stays owed.
    for (; owed >= 1; owed--) Add((owed - 1) / std::max(rate, 1e-3f) + time - to);
  }
  if (!loop && time >= duration) playing = false;
}

void Particles::Add(float age) {
  Random& random = LooksRandom();
  Grain grain{};
  Vec3 way = random.OnSphere();
  const bool flat = static_cast<bool>(GetCanvas());
  switch (shape) {
    case ParticleShape::Point: break;
    case ParticleShape::Disc: grain.at = Vec3(random.InCircle()) * extent.x; break;
    // The cube root fills the ball evenly: the inner half of the radius holds an eighth of the
    // volume, and 0.125 gives just 0.5.
    case ParticleShape::Ball: grain.at = way * (extent.x * std::cbrt(random.Unit())); break;
    case ParticleShape::Box:
      grain.at = {random.Range(-extent.x, extent.x), random.Range(-extent.y, extent.y), random.Range(-extent.z, extent.z)};
      break;
    case ParticleShape::Cone: {
      const float open = Radians(extent.x / 2) * (flat ? random.Range(-1.0f, 1.0f) : std::sqrt(random.Unit())), around = random.Range(0.0f, 2 * kPi);
      way = flat ? Vec3(std::sin(open), std::cos(open)) : Vec3(std::sin(open) * std::cos(around), std::cos(open), std::sin(open) * std::sin(around));
    }
  }
  if (flat) {
    grain.at.z = 0;
    if (shape != ParticleShape::Cone) way = Vec3(random.InCircle().Normalized());
  }
  grain.way = way * Within(speed);
  // Never 0, since Draw divides by it.
  grain.life = std::max(Within(life), 0.01f);
  grain.size = Within(size);
  grain.turn = Within(angle);
  grain.spin = Within(spin);
  grain.colour = colours.Empty() ? ::Colour() : colours[random.Range(0, colours.Count())];
  // Grains that stay are kept in world places from birth, so later moves of the node don't touch
  // them. Their size takes the node's scale along its y now, as Draw won't apply its matrix.
  if (stays) {
    const Mat4& world = GetNode()->World();
    grain.at = world.Point(grain.at);
    grain.way = world.Direction(grain.way);
    grain.size *= world.Direction({0, 1, 0}).Length();
  }
  Move(grain, age);
  // After a long frame a grain may be over before it was ever seen.
  if (grain.age < grain.life) grains.push_back(grain);
}

void Particles::Move(Grain& grain, float seconds) const {
  const Node& node = *GetNode();
  // Gravity is given in world directions. Grains that stay only need the node's scale; the others
  // live in the node's space, so its turn is undone.
  grain.way += (stays ? gravity * node.World().Direction({0, 1, 0}).Length() : node.Turn().Inverse() * gravity) * seconds;
  // Without the lower bound a long frame would turn the flight around: a drag of 30 over 0.05
  // seconds gives -0.5.
  grain.way *= std::max(0.0f, 1 - drag * seconds);
  grain.at += grain.way * seconds;
  grain.turn += grain.spin * seconds;
  grain.age += seconds;
}

// ---------------------------------------------------------------- looks

void Particles::Draw(gpu::Painter& painter, const gpu::Paint& paint) const {
  if (grains.empty() || !sprite) return;
  const Mat4 own = painter.Matrix();
  std::optional<Vec3> end;
  // The target is brought into the space the grains are kept in.
  if (target) end = stays ? target->Position() : GetNode()->ToLocal(target->Position());
  std::vector<gpu::Particle> shown;
  for (const Grain& grain : grains) {
    const float passed = grain.age / grain.life;
    gpu::Particle one{grain.at, grain.size, grain.turn, grain.colour};
    // The pull starts late: halfway through its life a grain has gone an eighth of the way, and at
    // the end it is at the target.
    if (end) one.at = Lerp(grain.at, *end, ApplyEase(Ease::InCubic, passed));
    if (!growth.Empty()) one.size *= growth.At(passed);
    if (!fade.Empty()) one.colour.a *= Clamp01(fade.At(passed));
    shown.push_back(one);
  }
  gpu::Paint look = paint;
  if (addsLight) look.light = 1;
  // These grains are already in world places, so the node's matrix must not act again; it is put
  // back below.
  if (stays) painter.SetMatrix({});
  painter.Particles(shown, sprite->Picture(), look);
  painter.SetMatrix(own);
}
