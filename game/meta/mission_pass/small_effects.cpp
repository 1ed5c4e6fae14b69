/*
 * Plays small decorations: two endless routines and particles that follow their component's being
 * enabled. Starting an effect stops it first, so two loops never run side by side. Stopping ends
 * the routine and the tween separately, as a tween runs on by itself.
 */
#include "game/meta/mission_pass/small_effects.h"

#include "engine/render/particles.h"
#include "engine/time/tween.h"
#include "engine/ui/graphic.h"

namespace MetaLayer::MissionPass {

DESCRIBE(TickingNeedle)
DESCRIBE(BlinkEffect)
DESCRIBE(UIParticleManager, FIELDS(_particle))

void TickingNeedle::Play() {
  Stop();
  // A turn that was cut short leaves the needle at an odd angle, so it starts from zero again.
  GetNode()->SetLocalAngles({});
  ticking = StartRoutine(Tick());
}
void TickingNeedle::Stop() {
  ticking.Stop();
  tween::Of(GetNode()).Kill();
}
Routine TickingNeedle::Tick() {
  while (true) {
    co_await Seconds(1);
    // The turn takes 0.3 seconds and is over before the next one starts a second later.
    tween::TurnBy(this, {0, 0, -90}, 0.3f).Ease(Ease::OutBack);
  }
}

void BlinkEffect::PlayAnimation() {
  StopAnimation();
  sweeping = StartRoutine(Sweep());
}
void BlinkEffect::StopAnimation() {
  sweeping.Stop();
  tween::Of(GetNode()).Kill();
  // -1 lies outside the 0 to 1 that Sweep runs through.
  Get<Graphic>()->SetShine(-1);
}
Routine BlinkEffect::Sweep() {
  const Ref<Graphic> picture = Get<Graphic>();
  while (true) {
    // Target ties the tween to the node, by which StopAnimation finds and kills it.
    co_await tween::Number(0, 1, 1.5f, [picture](float place) { picture->SetShine(place); }).Ease(Ease::Linear).Target(GetNode().TryGet());
    co_await Seconds(3);
  }
}

void UIParticleManager::OnEnable() {
  if (_particle) _particle->Play();
}
void UIParticleManager::OnDisable() {
  if (_particle) _particle->Stop();
}

}   // namespace MetaLayer::MissionPass
