/*
 * Gives the cauldron's popups a shared stacking order and a quarter-second fade, wrapped around
 * what GameEventPopup does.
 */
#include "game/events/magic_cauldron/popups/cauldron_popup.h"

#include "engine/ui/tweens.h"
#include "game/events/magic_cauldron/magic_cauldron_game_event.h"

namespace KVTGameEvent::MagicCauldron {

DESCRIBE(CauldronPopup)

static constexpr float kFade = 0.25f;

void CauldronPopup::InitWithGameEvent(Ref<GameEvent> event) {
  GetNode()->SetAsLast();
  GameEventPopup::InitWithGameEvent(event);
}

void CauldronPopup::OnShow() {
  tween::FadeIn(GetNode(), true, kFade);
  GameEventPopup::OnShow();
}

void CauldronPopup::OnDismiss() {
  GameEventPopup::OnDismiss();
  tween::FadeOut(GetNode(), kFade);
}

void CauldronPopup::Close() {
  // IsPresenting filters out taps that arrive after the popup was dismissed, so HidePopup isn't
  // asked twice.
  if (IsPresenting()) MagicCauldronGameEvent::Instance()->HidePopup(this);
}

}   // namespace KVTGameEvent::MagicCauldron
