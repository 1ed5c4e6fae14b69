#pragma once

#include "engine/time/ease.h"
#include "engine/ui/graphics/graphic.h"
#include "engine/ui/graphics/sprite.h"

ENUM(ParticleShape, Point, Disc, Ball, Box, Cone)

// Components beside the top Particles of an effect that want to know when nothing of it is left.
class ParticlesHandler {
 public:
  virtual ~ParticlesHandler() = default;
  virtual void OnParticlesStopped() = 0;
};

// Many small pictures that fly, turn, grow and fade: on a canvas in interface units, else in the world, where they always face the
// viewer. An effect of several layers is one of these with others below it: the top one plays, stops and counts for all.
// They live and end alike whether they are seen or not. Ranges are "low high": each particle draws its own number between them.
class Particles : public Graphic {
  COMPONENT(Particles, Graphic)

 public:
  Particles() { takesTouches = false; }

  void Play();    // goes on after a pause, else from the start
  void Stop();    // no new ones; those that are there live on
  void Clear();   // these go, too
  void Pause();
  bool IsPlaying() const { return playing && !paused; }   // there may be new ones
  bool IsAlive() const;                                   // something will come or is still there
  int Count() const;                                      // of those that are there

  float Duration() const { return duration; }
  float LargestSize() const { return size.y; }
  void SetLargestSize(float next) { size.y = next; }
  int FirstBurst() const { return bursts.Empty() ? 0 : static_cast<int>(bursts[0].y); }
  void SetFirstBurst(int count);
  void SetTarget(Ref<Node> next) { target = std::move(next); }   // all of them end there, wherever it moves
  void SetSprite(Shared<Sprite> next) { sprite = std::move(next); }

  // ---- for the engine
  void Draw(gpu::Painter& painter, const gpu::Paint& paint) const override;

 protected:
  void OnEnable() override;
  void OnLateUpdate() override;
  void OnDisable() override;

 private:
  struct Grain {
    Vec3 at, way;
    float age, life, size, turn, spin;
    ::Colour colour;
  };
  template <class F>
  void EachLayer(F&& visit) const;   // itself and those below
  bool IsLayer() const;              // of another one above
  void Advance(float seconds);
  void Emit(float seconds);
  void Add(float age);
  void Move(Grain& grain, float seconds) const;

  Shared<Sprite> sprite;
  float duration = 1, delay = 0;
  bool loop = false, automaticStart = true;
  bool unscaled = false;                                            // runs while the game is paused
  bool stays = false;                                               // those that are there stay behind when the node moves
  bool addsLight = false;                                           // for sparks and flames
  float rate = 0;                                                   // a second
  List<Vec2> bursts;                                                // each: after how many seconds, how many
  Vec2 life = {1, 1}, speed = {1, 1}, size = {1, 1}, angle, spin;   // angle and spin: degrees, and degrees a second
  ParticleShape shape = ParticleShape::Point;
  Vec3 extent;      // of the shape: radius, half the box, or degrees of the cone's opening about the node's y
  Vec3 gravity;     // in the directions of the world, however the node is turned
  float drag = 0;   // the part of its speed that a particle loses a second
  List<::Colour> colours;
  Curve growth, fade;   // size and alpha over its life, from 0 to 1
  Ref<Node> target;

  bool playing = false, paused = false, told = true;
  float time = 0, owed = 0;   // owed: parts of particles that the rate has still to give
  std::vector<Grain> grains;
};
