/*
 * Drives the cauldron's animator by triggers, passes its reward call on to whoever set the
 * handler, and fills the bar of solved stages.
 */
#include "game/events/magic_cauldron/puzzle/cauldron_anim_ctrl.h"

#include "engine/time/animator.h"
#include "engine/ui/graphics/text.h"
#include "engine/ui/tweens.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(CauldronAnimCtrl, FIELDS(cauldronAnimator, RewardMovingAnimCurve, RewardEndingAnimCurve) OPERATIONS(SpawnRewardCall))
DESCRIBE(SliderMagicCauldron, FIELDS(_imgSlider, text))

void CauldronAnimCtrl::Shake() { cauldronAnimator->SetTrigger("Shake"); }
void CauldronAnimCtrl::ShakeSmall() { cauldronAnimator->SetTrigger("ShakeSmall"); }
void CauldronAnimCtrl::ResetAll() { cauldronAnimator->Rebind(); }
void CauldronAnimCtrl::SpawnRewardCall() {
  if (OnRewardFxComplete) OnRewardFxComplete();
}

// Kills the fill still running, so two never pull at the bar. 3 of 12 fills a quarter within half
// a second, while the text, if there is one, changes at once.
void SliderMagicCauldron::UpdateProgress(int current, int max) {
  tween::Of(_imgSlider).Kill();
  tween::Fill(_imgSlider, static_cast<float>(current) / static_cast<float>(max), 0.5f).Ease(Ease::InQuint);
  if (text) text->SetText(Format("{0}/{1}", current, max));
}

}   // namespace KVTGameEvent::MagicCauldron
