#pragma once

#include "game/core/singletons.h"
#include "game/levels/objects/ss_object_type.h"

class DragableObject;
class GameLogicController;
class Particles;

// What boosters do to the board: those of the buttons, those taken along, and those that lie on the board themselves. It never touches
// what the player owns.
class BoosterManager : public SceneSingleton<BoosterManager> {
  COMPONENT(BoosterManager, Component)

 public:
  using Objects = std::vector<Ref<DragableObject>>;

  // ---------------------------------------------------------------- may it be used now
  bool CanUseBooster() const;
  bool CanHint() const;
  bool CanUndo() const;
  bool CanShuffle() const;

  // ---------------------------------------------------------------- boosters of the buttons
  void OnHint();
  void OnUndo();
  bool OnShuffle();   // refused while the last one settles (booster_manager_shuffle.cpp)
  void OnFreeze();

  // ---------------------------------------------------------------- at the start of a level
  void DoMagnetThing(float delay);
  void SetActiveMagnet(bool isActive);
  bool AbleToRemove(const Ref<DragableObject>& object) const;   // whether that magnet may take it
  void DoAnimationUFO();

  // ---------------------------------------------------------------- boosters that lie on the board (booster_manager_objects.cpp)
  void OnUseObjectBooster(const Ref<DragableObject>& object);   // tapped
  void OnBoosterObjectSelect(const Ref<DragableObject>& object);
  void OnBoosterObjectMagnet(const Ref<DragableObject>& object);   // waits while another one runs
  void OnUseExtraTimeOB(const Ref<DragableObject>& object);
  void CheckPendingBoosterObject();   // the next waiting magnet
  void StopAllPendingBooster();
  bool IsRunningEffectObjectBooster() const { return InMagnetAnimProgress || RunningEffectCount > 0; }
  void AddRunningEffect(int change) { RunningEffectCount = std::max(RunningEffectCount + change, 0); }

  void SpawnFreezeExploseEffect(const Ref<DragableObject>& object);   // what each does in the end
  void SpawnHintExploseEffect(const Ref<DragableObject>& object);
  void SpawnShuffleExplodeEffect(const Ref<DragableObject>& object);
  void SpawnLightningActivateEffect(const Ref<DragableObject>& object);
  Routine OnLightningHit(int trioHit);

  void SpawnBooster(SSObjectType type, Vec3 point);   // makes one and throws it onto the board
  void SpawnBoosterObjectsFromPoint(const Objects& objects, Vec3 point);
  void SpawnBoosterObjectSwipeEffect(const Ref<DragableObject>& object);   // the level is won: it goes for a coin
  void ClearAllBoosterRemainData();                                        // effects that are left

  // ---------------------------------------------------------------- three of a kind
  Objects FindTriple(const Objects& candidates, const Objects& taken) const;   // any, or none
  Objects FindTriples(const Objects& candidates, int most) const;              // no object twice
  Objects CandidatesForEffects() const;                                        // what magnets and lightning from the board may take
  static bool IsWeeklyTemplate(const std::string& uniqueId);

  inline static Static<bool> InMagnetAnimProgress{false};   // a magnet from the board runs: no taps
  int RunningEffectCount = 0;

 protected:
  void OnCreate() override;

 private:
  Objects ChooseForHint() const;
  void SpawnUndoEffect(Vec3 position);
  Ref<Node> SpawnEffect(const std::string& effect, Vec3 at, float scale = 1);
  Ref<Node> SpawnRegisteredEffect(const std::string& effect, Vec3 at, float scale = 1);

  Routine ApplyCustomGravity(Ref<DragableObject> object, float force, float duration);
  Routine RoutineTornadoForce(Ref<DragableObject> object, float minForce, float maxForce);
  void ApplyTornadoForce(const Ref<DragableObject>& object, float strength, bool lift) const;
  Routine StartCountdownShuffle();

  Ref<Node> Magnet, LeftMagnet, RightMagnet;
  Ref<Particles> ShuffleActiveEffect;
  std::string FreezeExploseEffect = "Effects/Boosters/freeze", BulbExploseEffect = "Effects/Boosters/bulb",
              CoinExploseEffect = "Effects/Boosters/coin", ShuffleExploseEffect = "Effects/Boosters/shuffle",
              LightningActiveEffect = "Effects/Boosters/lightning_active", LightningHitEffect = "Effects/Boosters/lightning_hit",
              UndoActiveEffect = "Effects/Boosters/undo";
  float maxDistance = 2.1f, reductionDistance = 3.2f, baselineY = 2;   // of the shuffle's swirl

  Objects PendingBoosterObjects;   // magnets, the first one next
  std::vector<Ref<Node>> needToReleaseParticles;
  bool _shuffleCountDown = false;
  int strikes = 0;   // of lightning, under way
  Colour restLight;
};
