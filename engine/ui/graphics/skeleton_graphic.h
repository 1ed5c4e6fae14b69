#pragma once

#include "engine/ui/graphics/graphic.h"
#include "engine/ui/graphics/skeleton_data.h"

// Shows a figure and plays its animations, one at a time, on game time, drawn or not.
class SkeletonGraphic : public Graphic {
  COMPONENT(SkeletonGraphic, Graphic)

 public:
  // From now on; what was queued is forgotten. Logs an error when there is no such animation. `onComplete` comes at the end of each round.
  void SetAnimation(const std::string& name, bool loop, std::function<void()> onComplete = {});
  // After the last one, `delay` seconds from its start on; 0: when its round ends. `mix` seconds long the last one flows into it.
  void AddAnimation(const std::string& name, bool loop, float delay = 0, std::function<void()> onComplete = {}, std::optional<float> mix = {});
  std::string CurrentAnimation() const;           // empty when none plays
  void SetMix(float seconds) { mix = seconds; }   // how long one flows into the next, unless told otherwise
  void Advance(float seconds);                    // beside the clock: several figures need not move alike
  void SetMirrored(bool on) { mirrored = on; }
  void SetData(Shared<SkeletonData> next);
  void Clear();        // stops all and stands as built
  void Initialise();   // the same, then starts as the template says

  void Draw(gpu::Painter& painter, const gpu::Paint& paint) const override;

 protected:
  void OnCreate() override;
  void OnUpdate() override;

 private:
  struct Playing {
    const SkeletonData::Animation* animation;
    bool loop;
    float delay, mix;
    std::function<void()> onComplete;
    float time = 0;
  };
  struct Pose {
    Vec2 position, scale = {1, 1};
    float angle = 0, alpha = 1;
  };
  const SkeletonData::Animation* Find(const std::string& name) const;
  std::vector<Pose> PoseNow() const;

  Shared<SkeletonData> data;
  std::string startAnimation;
  bool startLoops = true, mirrored = false;
  float mix = 0;
  std::vector<Playing> queue;   // the first one plays
  std::vector<Pose> before;     // where the last animation was left
  float sinceChange = 0;
};
