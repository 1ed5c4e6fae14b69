/*
 * Answers for the boosters without acting on the board: the checks refuse, the actions are empty
 * and FindTriple returns an empty list. Only the magnet's visibility and the question whether an
 * effect runs depend on any state.
 */
#include "game/board/booster_manager.h"

DESCRIBE(BoosterManager, FIELDS(Magnet, LeftMagnet, RightMagnet))

bool BoosterManager::CanUseBooster() const { return false; }
bool BoosterManager::CanHint() const { return false; }
bool BoosterManager::CanUndo() const { return false; }
bool BoosterManager::CanShuffle() const { return false; }
void BoosterManager::OnHint() {}
void BoosterManager::OnUndo() {}
// The false tells the caller that nothing was shuffled.
bool BoosterManager::OnShuffle() { return false; }
void BoosterManager::OnFreeze() {}
void BoosterManager::DoMagnetThing(float) {}
void BoosterManager::SetActiveMagnet(bool isActive) {
  // The node may be unset; then there is nothing to switch.
  if (Magnet) Magnet->SetActive(isActive);
}
bool BoosterManager::AbleToRemove(const Ref<DragableObject>&) const { return false; }
void BoosterManager::DoAnimationUFO() {}
void BoosterManager::OnUseObjectBooster(const Ref<DragableObject>&) {}
void BoosterManager::CheckPendingBoosterObject() {}
void BoosterManager::StopAllPendingBooster() {}
// Either the shared flag or a count above 0 is enough; no method here changes them.
bool BoosterManager::IsRunningEffectObjectBooster() const { return InMagnetAnimProgress || RunningEffectCount > 0; }
void BoosterManager::SpawnBooster(SSObjectType, Vec3) {}
void BoosterManager::SpawnBoosterObjectsFromPoint(const Objects&, Vec3) {}
void BoosterManager::SpawnBoosterObjectSwipeEffect(const Ref<DragableObject>&) {}
void BoosterManager::ClearAllBoosterRemainData() {}
BoosterManager::Objects BoosterManager::FindTriple(const Objects&, const Objects&) const { return {}; }
