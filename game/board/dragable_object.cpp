/*
 * Moves one object of the heap between board, tray and boosters, and keeps its physics, size and
 * outline in step with where it is. OnFirstSpawn takes its measures, InitStep1 clears all traces
 * of earlier use and hides it, and InitStep2 puts it on the board. In the tray its body is
 * switched off and tweens alone move it; OnContinue hands it back to physics. Delayed calls and
 * tweens outlive the step that made them, so each change of state kills those that could still
 * undo it.
 */
#include "game/board/dragable_object.h"

#include "engine/device/screen.h"
#include "engine/physics/mesh_collider.h"
#include "engine/render/model_renderer.h"
#include "engine/time/time.h"
#include "game/board/board_view.h"
#include "game/board/hidden_object_highlighter.h"
#include "game/board/wall_manager.h"
#include "game/core/constant.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/devtools/cheat_manager.h"
#include "game/flow/game_manager.h"

DESCRIBE(DragableObject)

namespace {

constexpr float kUnitsOfProfile = 2.6f;   // widths are given in the game's unit, the profile counts in its own

// Its width for its height beside that of a 9:16 phone, as it is now: a window may change its shape within a level.
float RatioOfScreen() { return static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height()) / 0.5625f; }
float Portrait() { return std::min(1.0f, RatioOfScreen()); }

}   // namespace

// ---------------------------------------------------------------- into play

void DragableObject::OnFirstSpawn(const std::string& uniqueID) {
  UniqueID = uniqueID;
  // Taken only once, or each further spawn would add another tenth. A node of scale 1 gives 1.1,
  // and with an ObjectSize of 90 it plays at 0.99.
  if (tempOriginScale == Vec3()) tempOriginScale = GetNode()->LocalScale() * 1.1f;
  originScale = tempOriginScale * (static_cast<float>(FirebaseRemoteConfigMgr::ObjectSize) / 100);
  originRot = GetNode()->LocalAngles();
}

void DragableObject::OnFirstSpawn2(bool, bool, bool) {
  originScale = tempOriginScale * (CheatManager::EnableCheat ? CheatManager::I()->originScale : 1);
}

// May be called at any time and looks only for what is still unknown. An object without a collider
// gets a mesh collider.
void DragableObject::FindBody() {
  const Ref<Node>& node = GetNode();
  if (!rigidBody) {
    rigidBody = node->Ensure<RigidBody>();
    // Remembered at the first find, before OnReturnToBoard can raise it, so this is the mass to go
    // back to.
    ownMass = rigidBody->Mass();
  }
  if (!collider) collider = node->TryGet<Collider>();
  if (!collider) collider = node->Add<MeshCollider>();
}

void DragableObject::InitStep1(int i) {
  isPrepareToDespawn = willAbduction = isDroping = false;
  index = i;
  const Ref<Node>& node = GetNode();
  tween::Of(node).Kill();
  // These two pending calls would otherwise change mass, drag, trigger and layer of an object that
  // has meanwhile begun anew.
  restoring.Kill();
  landing.Kill();
  node->SetLocalScale(originScale);
  FindBody();
  rigidBody->SetEnabled(true);
  rigidBody->SetFreeze(Freeze::All);
  node->SetLayerOfAll(Constant::DRAGABLE_LAYER_INDEX);
  node->SetTag(Constant::DRAGABLE_TAG);
  rigidBody->SetVelocity({});
  rigidBody->SetMass(ownMass);
  rigidBody->SetDrag(kDrag);
  rigidBody->SetAngularDrag(kAngularDrag);
  rigidBody->SetUseGravity(true);
  collider->SetEnabled(true);
  collider->SetTrigger(false);
  // It stays hidden and frozen until InitStep2 places it.
  node->SetActive(false);
}

void DragableObject::InitStep2(Vec3 pos, Vec3 rot, const Ref<Node>& pileHead, bool setRotaion) {
  const Ref<Node>& node = GetNode();
  node->SetActive(true);
  collider->SetEnabled(true);
  willAbduction = false;
  rigidBody->SetFreeze(Freeze::None);
  node->SetPosition(pos);
  SetOutlineWidth(0);
  SetHighlighted(false);
  SetHighlightProfile(false);
  SetOutlineEnabled(false);
  if (setRotaion) node->SetAngles(rot);
  // Without a pile head the object simply starts at its place in full size. With one it is shot
  // out along the head's downward direction and grows from 30 percent within 0.3 seconds.
  if (!pileHead) return;
  rigidBody->SetVelocity(Vec3(0, 0, -5) - pileHead->Up() * 10);
  StartNormalizeSizeEffect(0.3f, originScale * 0.3f);
}

void DragableObject::StartNormalizeSizeEffect(float time, Vec3 startSize) {
  GetNode()->SetLocalScale(startSize);
  tween::Scale(GetNode(), originScale, time);
}

// ---------------------------------------------------------------- look

Ref<ModelRenderer> DragableObject::Renderer() {
  // Hidden nodes are searched too, because the object may still be inactive after InitStep1.
  if (!renderer) renderer = GetNode()->TryGetBelow<ModelRenderer>(Node::Hidden::Included);
  return renderer;
}

// Made on first use, on the node of the model if there is one. That first call also finds out
// whether the object always glows, and the setters below then never turn its light off.
Highlight& DragableObject::Light() {
  if (!highlight) {
    const auto model = Renderer();
    highlight = (model ? model->GetNode() : GetNode())->Ensure<Highlight>();
    alwaysGlows = static_cast<bool>(highlight->TryGet<HiddenObjectHighlighter>());
  }
  return *highlight;
}

void DragableObject::SetHighlightProfile(bool isSpecialCase) {
  const auto root = GameManager::I();
  // Has to come before alwaysGlows is read, since the first call of Light sets it.
  Highlight& light = Light();
  light.SetProfile(isSpecialCase || alwaysGlows ? root->SpecialCaseProfile : root->NormalCaseProfile);
}
void DragableObject::SetHighlighted(bool isActive) {
  Highlight& light = Light();
  light.SetHighlighted(isActive || alwaysGlows);
}
void DragableObject::SetOutlineEnabled(bool isEnable) {
  Highlight& light = Light();
  light.SetEnabled(isEnable || alwaysGlows);
}
void DragableObject::SetOutlineWidth(float width) { Light().SetOutlineWidth(width / kUnitsOfProfile); }

// The tween is handed back so that callers can keep it in outlineTween and stop it when the
// selection changes.
Tween DragableObject::DoAnimationOutline(float width, float duration, float delay, const Action<>& onComplete) {
  SetHighlighted(true);
  return tween::Outline(&Light(), width / kUnitsOfProfile, duration).Delay(delay).OnComplete([onComplete] {
    if (onComplete) onComplete();
  });
}

void DragableObject::OnSelected(bool isInstant, bool isHint) {
  if (isHint) SetHighlightProfile(true);
  SetHighlighted(true);
  SetOutlineEnabled(true);
  tween::Scale(GetNode(), originScale * (isHint ? 1.5f : 1.3f), 0.2f);
  // The tween left by a deselection would switch the outline off at its end, although the object
  // is selected again.
  outlineTween.Kill();
  SetOutlineWidth(isInstant ? OUTLINE_WIDTH : 0);
  if (!isInstant) outlineTween = DoAnimationOutline(OUTLINE_WIDTH, 0.2f, 0.05f);
}

void DragableObject::OnDeselected() {
  tween::Scale(GetNode(), originScale, 0.2f);
  outlineTween.Kill();
  // The outline is disabled only after its width has reached 0, so it fades instead of vanishing.
  outlineTween = DoAnimationOutline(0, 0.2f, 0, {this, &DragableObject::DisableOutline});
}

void DragableObject::HideOutline() {
  SetOutlineWidth(0);
  SetHighlighted(false);
}

void DragableObject::OnReveal(bool isHint) {
  // Frozen, so that gravity and neighbours do not work against the tweens that lift and turn it.
  rigidBody->SetFreeze(Freeze::All);
  SetOutlineEnabled(true);
  SetOutlineWidth(0);
  outlineTween.Kill();
  if (isHint)
    outlineTween = DoAnimationOutline(OUTLINE_WIDTH, 0.2f, 0.05f);
  else
    SetHighlighted(false);
  const Vec3 at = GetNode()->Position();
  tween::Scale(GetNode(), originScale * 1.3f, 0.2f);
  tween::Turn(GetNode(), {-90, 180, originRot.z}, 0.2f);
  // Raised to a height of at least 2; an object that lies higher already keeps its height.
  tween::Move(GetNode(), {at.x, std::max(at.y, 2.0f), at.z}, 0.2f);
}

// ---------------------------------------------------------------- tray

void DragableObject::LieStill() {
  FindBody();
  rigidBody->SetFreeze(Freeze::Rotation);
  collider->SetTrigger(true);
  collider->SetEnabled(false);
  rigidBody->SetUseGravity(false);
  rigidBody->SetVelocity({});
  rigidBody->SetEnabled(false);   // or the whole heap would stay awake while it spins
  landing.Kill();
  tween::Of(GetNode()).Kill();
}

void DragableObject::OnDropToTarget(Vec3 targetPos) {
  if (isPrepareToDespawn) return;
  isDroping = true;
  LieStill();
  const Ref<Node>& node = GetNode();
  const auto view = BoardView::I();
  // Asked before TakeToTray, which changes the answer. From the board the flight goes through a
  // point on the way; within the tray it goes straight.
  const bool fromBoard = view && !view->IsInTray(node);
  if (fromBoard) view->TakeToTray(node);
  tween::Turn(node, originRot, 0.3f);
  // Built on tempOriginScale, so the remote size percentage changes objects on the board but not
  // in the tray.
  tween::Scale(node, tempOriginScale * (GetScale() * 0.7f * Portrait()), 0.2f);
  const auto landed = [this] { isDroping = false; };
  if (fromBoard)
    tween::Along(node, Path::Through({view->WayToTray(node->Position(), targetPos), targetPos}), 0.2f).OnComplete(landed);
  else
    tween::Move(node, targetPos, 0.2f).OnComplete(landed);
}

void DragableObject::SetPosition(Vec3 targetPos) {
  if (isPrepareToDespawn) return;
  isDroping = true;
  LieStill();
  GetNode()->SetAngles(originRot);
  GetNode()->SetLocalScale(tempOriginScale * (GetScale() * 1.2f * Portrait()));
  GetNode()->SetPosition(targetPos);
}

// Multiplied from the left, the turn goes about the world's upright axis, however the object
// itself is tilted; the frame time keeps its speed even.
void DragableObject::_Update() { GetNode()->SetTurn(Quat::About({0, 1, 0}, rotateSpeed * Time::Delta()) * GetNode()->Turn()); }

void DragableObject::ResetRotation() {
  GetNode()->SetAngles(originRot);
  GetNode()->SetLocalScale(originScale * 0.8f);
}

float DragableObject::GetScale() {
  constexpr float kTablet = 4.0f / 3;
  const float ratio = RatioOfScreen();
  // Up to 9:16 and from 3:4 on the size stays whole. In between it shrinks: a ratio of 1.2 gives
  // 1.2 / 1.333 * 0.97, about 0.87.
  return ratio <= 1 || ratio >= kTablet ? 1 : ratio / kTablet * 0.97f;
}

// ---------------------------------------------------------------- back to the board

void DragableObject::LeaveTray() {
  // Comes before the early return, as LieStill may have switched the body off even where no tray
  // is known.
  rigidBody->SetEnabled(true);
  const auto view = BoardView::I();
  if (!view || !view->IsInTray(GetNode())) return;
  tween::Of(GetNode()).Kill();
  // The kill above also drops the landing action that would have cleared this flag.
  isDroping = false;
  view->TakeToBoard(GetNode());
}

void DragableObject::OnContinue() {
  LeaveTray();
  const Ref<Node>& node = GetNode();
  tween::Scale(node, originScale, 0.2f);
  collider->SetEnabled(true);
  rigidBody->SetFreeze(Freeze::None);
  rigidBody->SetUseGravity(true);
  const Vec3 at = node->Position();
  // Thrown up and towards the middle at a speed of 20: from x 3 and z 4 the direction is (-3, 7,
  // -4), and in the middle it goes straight up.
  rigidBody->SetVelocity(Vec3(-at.x, 7, -at.z).Normalized() * 20);
  landing.Kill();
  // A collider that was made a trigger stays one for 0.2 seconds, so the object slips through the
  // others before it becomes solid again.
  landing = tween::Call(0.2f, [self = Ref<DragableObject>(this)] {
    if (!self) return;
    self->collider->SetTrigger(false);
    self->GetNode()->SetLayerOfAll(Constant::DRAGABLE_LAYER_INDEX);
  });
}

void DragableObject::OnReturnToBoard() {
  OnContinue();
  rigidBody->AddTorque(GameRandom().OnSphere() * 50, Push::VelocityChange);
  rigidBody->SetAngularDrag(0.1f);
  // For two seconds it is fifty times as heavy and spins almost freely, so it pushes its way into
  // the heap; then both values go back.
  rigidBody->SetMass(ownMass * 50);
  // A call left from an earlier return would end this one's two seconds too soon.
  restoring.Kill();
  restoring = tween::Call(2, [self = Ref<DragableObject>(this)] {
    if (!self) return;
    self->rigidBody->SetMass(self->ownMass);
    self->rigidBody->SetAngularDrag(kAngularDrag);
  });
}

void DragableObject::EnablePhysic() {
  // Only fully frozen objects are released. Those in the tray are frozen in rotation alone and
  // stay where they are.
  if (rigidBody && rigidBody->Frozen() == Freeze::All) OnContinue();
}
void DragableObject::DisablePhysic() {
  if (rigidBody) rigidBody->SetFreeze(Freeze::All);
}

bool DragableObject::IsOut() const { return IsActive() && WallManager::I()->IsOutSizeOfBoard(GetNode()); }
bool DragableObject::IsNearWall() const { return IsActive() && WallManager::I()->IsNearWall(GetNode()); }

void DragableObject::Relocate() {
  // Stopped first, or it would carry the speed that took it out to its new place.
  rigidBody->SetVelocity({});
  GetNode()->SetPosition(WallManager::I()->GetRandomPosInBound(100));
}

// ---------------------------------------------------------------- boosters

void DragableObject::OnUseForMagnet() {
  LeaveTray();
  SetHighlightProfile(true);
  SetOutlineEnabled(true);
  SetOutlineWidth(0);
  outlineTween.Kill();
  outlineTween = DoAnimationOutline(OUTLINE_WIDTH, 0.2f, 0);
  rigidBody->SetFreeze(Freeze::Rotation);
  collider->SetTrigger(true);
  rigidBody->SetUseGravity(false);
  rigidBody->SetVelocity({});
  const Vec2 at = GameRandom().InCircle() * 0.25f;
  // The goal is a random point within 0.25 of the parent's origin, so the object must already hang
  // below the node that draws it in. Different times keep the objects from arriving all at once.
  tween::MoveLocal(GetNode(), {at.x, at.y, 0}, GameRandom().Range(0.3f, 0.7f)).Ease(Ease::InSine);
}

void DragableObject::OnUseForUFO(Vec3 targetPosition) {
  LeaveTray();
  rigidBody->SetFreeze(Freeze::Rotation);
  collider->SetTrigger(true);
  rigidBody->SetUseGravity(false);
  rigidBody->SetVelocity({});
  // Between 1.05 and 1.35 seconds. Moving and shrinking share it, so the object reaches 60 percent
  // of its size just as it arrives.
  const float duration = GameRandom().Range(0.7f, 0.9f) * 1.5f;
  tween::MoveLocal(GetNode(), targetPosition, duration);
  tween::Scale(GetNode(), originScale * 0.6f, duration);
}

void DragableObject::SetLayerRecursively(const Ref<Node>& obj, int newLayer) {
  if (obj) obj->SetLayerOfAll(newLayer);
}

// Solid and trigger contacts both lead here, because the collider changes between the two. On its
// way to the tray the object ignores walls.
void DragableObject::StopAtWall(const Ref<Collider>& other) {
  if (!isFlying || isDroping || other->GetNode()->Tag() != "Wall") return;
  isFlying = false;
  rigidBody->SetVelocity({});
}
void DragableObject::OnContactEnter(Ref<Collider> other) { StopAtWall(other); }
void DragableObject::OnTriggerEnter(Ref<Collider> other) { StopAtWall(other); }
