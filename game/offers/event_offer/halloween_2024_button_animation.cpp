/*
 * Plays the idle animation of a pumpkin button: a small shake with a flickering face, a pause,
 * then two stronger shakes, repeated while the node is enabled. OnEnable builds the sequence from
 * a known pose, and OnDisable stops it.
 */
#include "game/offers/event_offer/halloween_2024_button_animation.h"

#include "engine/ui/graphics/graphic.h"
#include "engine/ui/tweens.h"

namespace EventOffer {

DESCRIBE(Halloween2024ButtonAnimation, FIELDS(transformPumpkin, imageFace))

void Halloween2024ButtonAnimation::OnEnable() {
  // Tweens left from before are killed first, so they can't change the pose that is set next.
  OnDisable();
  imageFace->SetAlpha(0);
  transformPumpkin->SetLocalAngles({});
  transformPumpkin->SetLocalScale({1, 1, 1});
  // Four legs back and forth end where they began, at alpha 0, so the face is dark again between
  // the shakes.
  const auto flicker = [this](float seconds, Ease ease) { return tween::Fade(imageFace, 1, seconds).Ease(ease).Loops(4, LoopKind::Yoyo); };
  Sequence all;
  all.Pause(0.3f);
  all.Append(tween::PunchTurn(transformPumpkin, {0, 0, -3}, 0.5f, 7, 0.614f).Ease(Ease::InOutSine)).Join(flicker(0.1f, Ease::OutQuad));
  all.Pause(0.8f);
  for (const auto& [angle, ease] : {std::pair(-6.0f, Ease::Linear), std::pair(6.0f, Ease::InOutSine)})
    all.Append(tween::PunchTurn(transformPumpkin, {0, 0, angle}, 0.2f).Ease(ease))
        .Join(tween::PunchScale(transformPumpkin, {-0.05f, 0.1f, 0}, 0.2f).Ease(ease))
        .Join(flicker(0.07f, ease));
  all.Pause(0.8f);
  // At half speed the times above double: the first pause of 0.3 lasts 0.6.
  _sequence = all.Play().Loops(-1).Speed(0.5f);
}

void Halloween2024ButtonAnimation::OnDisable() {
  _sequence.Kill();
  tween::Of(transformPumpkin).Kill();
  tween::Of(imageFace).Kill();
}

}   // namespace EventOffer
