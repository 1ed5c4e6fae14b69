/*
 * Frames the panel for the leftover rewards: entering passes control on to that panel, leaving
 * fades the canvas, and Exit closes the state after a pause.
 */
#include "game/meta/mission_pass/popups/state_claim_all_reward.h"

#include "engine/ui/tweens.h"
#include "game/core/sound/audio_system.h"
#include "game/meta/mission_pass/i_popup.h"
#include "game/offers/shop/state_shop.h"

DESCRIBE(StateClaimAllReward, OPERATIONS(Exit))

void StateClaimAllReward::Constructor(MetaLayer::MissionPass::IPopup* mainPopup) {
  _delegatePanelClaimAllReward = dynamic_cast<Component*>(mainPopup);
}

void StateClaimAllReward::OnEnter(bool isAnim) {
  GameState::OnEnter(isAnim);
  // The panel is held as a Component, so it has to be cast back to IPopup. If either cast fails,
  // the frame opens without it.
  if (auto* panel = dynamic_cast<MetaLayer::MissionPass::IPopup*>(_delegatePanelClaimAllReward.TryGet())) panel->OnEnter();
  _canvasGroup->SetAlpha(1);
  AudioSystem::playEffect("Decide", 1);
}

void StateClaimAllReward::OnExit(bool isAnim) {
  GameState::OnExit(isAnim);
  tween::Fade(_canvasGroup, 0, durationOut);
}

void StateClaimAllReward::Exit() {
  tween::Call(1.2f, [self = Ref<StateClaimAllReward>(this)] {
    StateShop::OnUpdateCoin->Raise();
    // The state may be gone or already closing after the 1.2 seconds, so both are tested here. The
    // coin event is raised in either case.
    if (self && self->Status() == ::StateStatus::DidEnter) self->Close();   // once, however often it was tapped
  });
}
