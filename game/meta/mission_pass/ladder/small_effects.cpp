/*
 * Runs two endless little animations, a ticking needle and a sweep of light, each as a routine
 * that starts afresh on play and ends on stop.
 */
#include "game/meta/mission_pass/ladder/small_effects.h"

#include "engine/time/tween.h"
#include "engine/ui/graphics/graphic.h"
#include "game/app/effects/motion_loops.h"

namespace MetaLayer::MissionPass {

DESCRIBE(TickingNeedle)
DESCRIBE(BlinkEffect)
DESCRIBE(UIParticleManager)

void TickingNeedle::Play() {
  Stop();
  ticking = StartRoutine(TickClock(GetNode()));
}
void TickingNeedle::Stop() {
  // The routine and the tween on the node are ended separately, so that neither keeps moving the
  // needle.
  ticking.Stop();
  tween::Of(GetNode()).Kill();
}

void BlinkEffect::PlayAnimation() {
  StopAnimation();
  sweeping = StartRoutine(Sweep());
}
void BlinkEffect::StopAnimation() {
  sweeping.Stop();
  tween::Of(GetNode()).Kill();
  Get<Graphic>()->SetShine(-1);
}
Routine BlinkEffect::Sweep() {
  const Ref<Graphic> picture = Get<Graphic>();
  while (true) {
    // The tween is tied to the node so that StopAnimation can kill it there. With the pause, a
    // sweep starts about every 4.5 s.
    co_await tween::Number(0, 1, 1.5f, [picture](float place) { picture->SetShine(place); }).Ease(Ease::Linear).Target(GetNode().TryGet());
    co_await Seconds(3);
  }
}

}   // namespace MetaLayer::MissionPass
