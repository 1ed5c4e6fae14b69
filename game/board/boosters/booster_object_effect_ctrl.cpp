/*
 * Clones a particle effect under its own node and plays, pauses or stops it along with the
 * component, doing nothing while there is no particle system.
 */
#include "game/board/boosters/booster_object_effect_ctrl.h"

#include "engine/render/particles.h"
#include "engine/scene/assets.h"

DESCRIBE(BoosterObjectEffectCtrl, FIELDS(effect) OPERATIONS(EndTwinkling, Pause, ChangeToTarget))

void BoosterObjectEffectCtrl::Setup() {
  // The clone is made once; a later Setup reuses it, puts it back in place and restarts it from
  // empty.
  if (!_partSystem)
    if (const Ref<Node> original = Assets::Load<Node>(effect)) _effect = Clone(original, GetNode());
  if (!_effect) return Log::Error("missing effect");
  _effect->SetLocalPosition({});
  _effect->SetLocalScale({1, 1, 1});
  _partSystem = _effect->Get<Particles>();
  _partSystem->Clear();
  _partSystem->Play();
}

void BoosterObjectEffectCtrl::Play() {
  if (_partSystem) _partSystem->Play();
}
void BoosterObjectEffectCtrl::Pause() {
  if (_partSystem) _partSystem->Pause();
}
void BoosterObjectEffectCtrl::EndTwinkling() {
  if (_partSystem) _partSystem->Stop();
}
void BoosterObjectEffectCtrl::ChangeToTarget() {
  if (_partSystem) _partSystem->GetNode()->SetPosition(GetNode()->Parent()->Position());
}
