/*
 * Loops an idle animation from each enabling on, and on a click plays the hit animation once,
 * whose end starts the idle one again.
 */
#include "game/app/buttons/button_trigger.h"

#include "game/app/buttons/g_button_real_shadow_helper.h"

DESCRIBE(GButtonRealShadowHelper, FIELDS(shadow))
DESCRIBE(ButtonTrigger, FIELDS(button, skeletonGraphic, animationNameIdle, animationNameHit) OPERATIONS(OnButtonHit))

void ButtonTrigger::OnEnable() { Idle(); }
void ButtonTrigger::OnStart() { button->onClick.Add(this, &ButtonTrigger::HitThenIdle); }

void ButtonTrigger::Idle() { skeletonGraphic->SetAnimation(animationNameIdle, true); }
// Unlike HitThenIdle this passes no callback, so the idle animation is not started again from
// here.
void ButtonTrigger::OnButtonHit() { skeletonGraphic->SetAnimation(animationNameHit, false); }
void ButtonTrigger::HitThenIdle() {
  skeletonGraphic->SetAnimation(animationNameHit, false, [self = Ref<ButtonTrigger>(this)] { self->Idle(); });
}
