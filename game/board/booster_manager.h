#pragma once

#include <deque>

#include "game/core/singletons.h"
#include "game/levels/ss_object_type.h"

class DragableObject;

// What boosters do to the board: those of the buttons, those taken along, and
// those that lie on the board themselves. It never touches what the player
// owns.
class BoosterManager : public SceneSingleton<BoosterManager> {
  COMPONENT(BoosterManager, Component)

 public:
  using Objects = std::vector<Ref<DragableObject>>;

  // ---------------------------------------------------------------- may it be
  // used now
  bool CanUseBooster() const;
  bool CanHint() const;
  bool CanUndo() const;
  bool CanShuffle() const;

  // ---------------------------------------------------------------- boosters
  // of the buttons
  void OnHint();
  void OnUndo();
  bool OnShuffle();   // refused while the last one settles
  void OnFreeze();

  // ---------------------------------------------------------------- at the
  // start of a level
  void DoMagnetThing(float delay);
  void SetActiveMagnet(bool isActive);
  bool AbleToRemove(const Ref<DragableObject>& object) const;   // whether that magnet may take it
  void DoAnimationUFO();

  // ---------------------------------------------------------------- boosters
  // that lie on the board
  void OnUseObjectBooster(const Ref<DragableObject>& object);   // tapped
  void CheckPendingBoosterObject();                             // the next waiting magnet
  void StopAllPendingBooster();
  bool IsRunningEffectObjectBooster() const;
  void SpawnBooster(SSObjectType type,
                    Vec3 point);   // makes one and throws it onto the board
  void SpawnBoosterObjectsFromPoint(const Objects& objects,
                                    Vec3 point);                           // throws those that were just made
  void SpawnBoosterObjectSwipeEffect(const Ref<DragableObject>& object);   // the level is won: it goes for a coin
  void ClearAllBoosterRemainData();                                        // effects that are left
  Objects FindTriple(const Objects& candidates,
                     const Objects& taken) const;   // any three of a kind, or none

  inline static Static<bool> InMagnetAnimProgress{false};   // a magnet from the board runs: no taps
  int RunningEffectCount = 0;

 private:
  Ref<Node> Magnet, LeftMagnet, RightMagnet;
};
