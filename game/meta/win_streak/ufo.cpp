/*
 * Plays the flight of a saucer and releases its reward objects one at a time. InitReward must come
 * first: it stores the level that picks the clip and the objects that SpawnBoosterObjectsFromPoint
 * draws from. SetBeam switches the light and both particle effects together.
 */
#include "game/meta/win_streak/ufo.h"

#include "engine/physics/rigid_body.h"
#include "engine/render/particles.h"
#include "engine/time/animator.h"
#include "game/board/dragable_object.h"
#include "game/core/sound/audio_system.h"

namespace VormelLibs::UFO {

DESCRIBE(UFO, FIELDS(_particle, _sparkEffect, fakeLight, SpawnPoint, TargetPoint, _animator)
                  OPERATIONS(PlayParticle, StopParticle, SpawnBoosterObjectsFromPoint))

void UFO::InitReward(int level, std::vector<Ref<DragableObject>> rewards) {
  _level = level;
  _listReward = std::move(rewards);
  if (fakeLight) fakeLight->SetActive(false);
}

void UFO::PlayUfoAnimation() {
  // Level 2 plays UFOSpreadLv2; a level outside 1 to 3 plays nothing.
  if (_level >= 1 && _level <= 3) _animator->Play("UFOSpreadLv" + ToText(_level));
}

void UFO::SetBeam(bool isOn) {
  if (fakeLight) fakeLight->SetActive(isOn);
  for (const Ref<Particles>& effect : {_particle, _sparkEffect}) {
    if (isOn) {
      effect->Play();
    } else {
      effect->Stop();
      effect->Clear();
    }
  }
}
void UFO::PlayParticle() {
  AudioSystem::playEffect("UFO_Start_2");
  SetBeam(true);
}
void UFO::StopParticle() {
  AudioSystem::playEffect("UFO_Start_3");
  SetBeam(false);
}

// Aims at a spot 2 units above the target and ignores its argument. The vector is not normalised,
// so a farther target means a faster throw: (0, -4, 0) adds a velocity of (0, -12, 0) below.
Vec3 UFO::GetDirectionVector(int) const { return TargetPoint->Position() + Vec3{0, 2, 0} - SpawnPoint->Position(); }

void UFO::SpawnBoosterObjectsFromPoint(int directionPoint) {
  if (_listReward.empty()) return;
  const auto chosen = _listReward.begin() + GameRandom().Range(0, static_cast<int>(_listReward.size()));
  const Ref<DragableObject> object = *chosen;
  // Removed before the null test, so an object that is gone uses up its turn and is not drawn
  // again.
  _listReward.erase(chosen);
  if (!object) return;   // the level ended meanwhile
  const auto angle = [] { return GameRandom().Range(0.0f, 360.0f); };
  const Vec3 turn{angle(), angle(), angle()}, size = object->originScale;
  object->StartNormalizeSizeEffect(0.5f, size * 0.2f);
  object->InitStep2(SpawnPoint->Position(), turn, nullptr, true);
  object->Body()->SetVelocity(object->Body()->Velocity() + GetDirectionVector(directionPoint) * 3);
}

}   // namespace VormelLibs::UFO
