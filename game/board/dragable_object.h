#pragma once

#include "engine/physics/collider.h"
#include "engine/physics/contact_handler.h"
#include "engine/physics/rigid_body.h"
#include "engine/render/highlight.h"
#include "engine/time/tween.h"
#include "game/board/i_selectable.h"
#include "game/board/special_object.h"

class ModelRenderer;

// What can be tapped on the board: who it is, how it moves and how it lights up. It knows no rule of the game. Its node is pooled:
// the first use adds this component and calls OnFirstSpawn, each use then goes through InitStep1 and InitStep2.
class DragableObject : public Component, public ISelectable, public ContactHandler, public TriggerHandler {
  COMPONENT(DragableObject, Component)

 public:
  static constexpr float OUTLINE_WIDTH = 5;
  static constexpr float rotateSpeed = 60;   // degrees a second, in the tray

  // ---------------------------------------------------------------- into play
  void OnFirstSpawn(const std::string& uniqueID);
  void OnFirstSpawn2(bool isButterfly, bool isEgg, bool isEventObject);   // for the developer tools
  void InitStep1(int i);                                                  // ready, but hidden and frozen
  // Shown at a place; with a pile head it is thrown out of it.
  void InitStep2(Vec3 pos, Vec3 rot, const Ref<Node>& pileHead, bool setRotaion);

  // ---------------------------------------------------------------- look
  void OnSelected(bool isInstant, bool isHint);
  void OnDeselected();
  void OnReveal(bool isHint);   // out of a hidden box
  void HideOutline();
  void SetHighlightProfile(bool isSpecialCase);
  void SetHighlighted(bool isActive);
  void SetOutlineEnabled(bool isEnable);
  void SetOutlineWidth(float width);
  Tween DoAnimationOutline(float width, float duration, float delay, const Action<>& onComplete = nullptr);
  void StartNormalizeSizeEffect(float time, Vec3 startSize);   // grows or shrinks to its normal scale
  Ref<ModelRenderer> Renderer();

  // ---------------------------------------------------------------- tray
  void OnDropToTarget(Vec3 targetPos);
  void SetPosition(Vec3 targetPos);   // at once, in a picture of the tray
  void _Update();                     // each frame while it is in the tray
  void ResetRotation();
  static float GetScale();   // of objects in the tray, by the screen

  // ---------------------------------------------------------------- back to the board
  void LeaveTray();   // into the board's space, if it isn't there: it looks the same before and after
  void OnContinue();
  void OnReturnToBoard();
  void EnablePhysic();
  void DisablePhysic();
  bool IsOut() const;
  bool IsNearWall() const;
  void Relocate();

  // ---------------------------------------------------------------- boosters
  void OnUseForMagnet();   // its parent is a part of the magnet by now
  void OnUseForUFO(Vec3 targetPosition);
  void PrepareToDespawn() { isPrepareToDespawn = true; }
  bool IsPrepareToDespawn() const { return isPrepareToDespawn; }
  bool IsBoosterObject() const { return ObjectType == SpecialObject::SpecialObjectType::Booster; }

  static void SetLayerRecursively(const Ref<Node>& obj, int newLayer);

  // ---------------------------------------------------------------- ISelectable
  Ref<Node> GetGameObject() override { return GetNode(); }
  void OnObjectSelected() override { OnSelected(false, false); }
  void AddSelectListener(Action<>) override {}
  void RemoveSelectListener(Action<>) override {}

  // ---------------------------------------------------------------- who it is
  std::string UniqueID;   // of its kind in the catalogue; a hidden box has that of what is inside
  int index = 0;          // objects with the same one match
  SpecialObject::SpecialObjectType ObjectType = SpecialObject::SpecialObjectType::Normal;
  bool isFlying = false, isDroping = false;
  bool isPrepareToDespawn = false;   // it leaves the game: no rule takes it any more
  bool willAbduction = false;        // the UFO or a magnet has claimed it
  Vec3 originScale, originRot;       // on the board; as it was made
  Vec3 tempOriginScale;              // before the remote size

  Ref<RigidBody> Body() const { return rigidBody; }
  Ref<Collider> Shape() const { return collider; }

 protected:
  void OnContactEnter(Ref<Collider> other) override;
  void OnTriggerEnter(Ref<Collider> other) override;

 private:
  static constexpr float kDrag = 1, kAngularDrag = 10;

  void FindBody();
  void LieStill();   // no physics, no tween

  void StopAtWall(const Ref<Collider>& other);
  void DisableOutline() { SetOutlineEnabled(false); }
  Highlight& Light();

  Ref<RigidBody> rigidBody;
  Ref<Collider> collider;
  Ref<Highlight> highlight;
  bool alwaysGlows = false;   // a box with a hidden toy
  Ref<ModelRenderer> renderer;
  Tween outlineTween, landing, restoring;
  float ownMass = 1;
};
