/*
 * Turns taps into moves between the board and the tray. A release finds the object under the
 * pointer, MayTap filters it, and by its role it is collected, used as a booster, unboxed or put
 * into the tray. AddNow is where both tapped and hinted objects arrive: it inserts, rearranges the
 * cells and looks for three alike. holdObjects is the tray's content in cell order, with equal
 * kinds side by side, and ExtraBoxActivated decides both the layout and the capacity. Hints take a
 * detour through a lift and must end in EndHint or TakeThree, since touch has to be given back.
 */
#include "engine/device/input.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "engine/scene/assets.h"
#include "engine/time/time.h"
#include "game/app/state_manager.h"
#include "game/board/boosters/booster_manager.h"
#include "game/board/box_manager.h"
#include "game/board/buttons/booster_button_manager.h"
#include "game/board/counters/collect_thing_ui.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/constant.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/pools/particle_despawner.h"
#include "game/core/sound/audio_system.h"
#include "game/core/sound/vibrate_manager.h"
#include "game/flow/game_manager.h"
#include "game/flow/state_game.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/flow/tutorial/panel_tutorial_extension.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/meta/weekly_challenge/weekly_collect_ui.h"
#include "game/player/tutorial_data.h"

// ---------------------------------------------------------------- taps

Ref<DragableObject> GameLogicController::GetClickedObject() const {
  const Ref<Camera> camera = GameManager::I()->CameraMain;
  const Vec2 pointer = Input::PointerPosition();
  const Physics::Layers objects = 1u << Constant::DRAGABLE_LAYER_INDEX;
  constexpr float kReach = 20, kFinger = 0.3f;
  // An exact hit by the ray comes first. If it finds nothing with the right tag, a small sphere
  // around the pointer's point in the world forgives a near miss.
  const Ray ray = camera->ScreenRay(pointer);
  const auto hit = Physics::Raycast(ray.from, ray.direction, kReach, objects);
  if (hit && hit->collider->GetNode()->Tag() == Constant::DRAGABLE_TAG) return hit->collider->TryGet<DragableObject>();
  // The depth passed is the camera's height, which under a camera looking straight down gives a
  // point at height 0.
  const auto near = Physics::OverlapSphere(camera->ScreenToWorld({pointer.x, pointer.y, camera->GetNode()->Position().y}), kFinger, objects);
  return near.empty() ? nullptr : near[0]->TryGet<DragableObject>();
}

// GetClickedObject can return null and its result comes here unchecked, so IsInPlay must stay
// first and has to refuse null before the object is used.
bool GameLogicController::MayTap(const Ref<DragableObject>& object) const {
  return IsInPlay(object) && !object->IsPrepareToDespawn() &&
         (!PanelTutorial::IsRunningTutorial || PanelTutorial::IsValidTapObject(object->GetNode()));
}

// Acts only on a change, so dragging about on one object doesn't select it again and again. The
// old object is released before the new one is marked.
void GameLogicController::Select(const Ref<DragableObject>& next) {
  if (next == CurrentSelectedDragableObject) return;
  if (CurrentSelectedDragableObject) CurrentSelectedDragableObject->OnDeselected();
  CurrentSelectedDragableObject = next;
  if (next) next->OnSelected(false, false);
}

void GameLogicController::OnPointerDown() { _mouseState = true; }

void GameLogicController::OnPointerDrag() {
  if (!_mouseState) return;
  const Ref<DragableObject> object = GetClickedObject();
  const bool usable = MayTap(object) && !IsObjectOnTray(object);
  if (usable) _target = object->GetNode();
  Select(usable ? object : nullptr);
}

// What counts is the object under the pointer at release, not the one highlighted during the drag.
void GameLogicController::OnPointerUp() {
  _mouseState = false;
  Select(nullptr);
  const Ref<DragableObject> object = GetClickedObject();
  if (!MayTap(object)) return;
  // Remembered before the tap is handled, so the checks below go by the state in which the tap
  // began.
  const bool taught = PanelTutorial::IsRunningTutorial;

  if (object->TryGet<WeeklyObject>()) {
    // Read before the object is removed, because the effect is played at this place afterwards.
    const Vec3 at = object->GetNode()->Position();
    ManualRemoveObject(object);
    if (*CollectThingUI::OnPlayEffect) (*CollectThingUI::OnPlayEffect)(at);
    AudioSystem::playEffect("Play_Tap Obj");
    if (const auto challenge = WeeklyChallengeManager::I()) challenge->IncreaseCollected(1);
    if (const auto counter = WeeklyCollectUI::I()) counter->IncreaseCollect();
  } else if (object->IsBoosterObject()) {
    BoosterManager::I()->OnUseObjectBooster(object);
  } else if (object->ObjectType == Role::Hidden) {
    UnBox(object, false);
    if (!taught) return;
    PanelTutorial::Hide();
    TutorialData::SetDidShow(TutorialItem::HiddenObject);
    PanelTutorial::IsRunningTutorial = WillEnableTutorialSpecialObject = false;
  } else {
    AddObjectToHolder(object, false, true);
    if (taught) PanelTutorialExtension::CheckUpdateTarget(PanelTutorial::Instance());
  }
}

// The press survives only if it was under way and the pointer is still down, so a drag can go on
// when it comes back, while a release elsewhere ends it.
void GameLogicController::OnPointerLost() {
  _mouseState = _mouseState && Input::PointerIsDown();
  Select(nullptr);
}

// ---------------------------------------------------------------- hidden boxes

void GameLogicController::UnBox(const Ref<DragableObject>& box, bool isHint) {
  if (box->IsPrepareToDespawn()) return;
  // Marked at once, so that a second call for the same box, by tap or hint, returns at the check
  // above and doesn't produce a second object.
  box->PrepareToDespawn();
  const auto record = LocalModelManager::Instance()->ObjectDataModel->GetObjectByUniqueID(box->UniqueID);
  // The content takes over the box's index, so it counts as the same kind when the tray looks for
  // three alike.
  const Ref<DragableObject> inside =
      InitDraggableObject(GPoolManager::I()->Spawn(ObjectLoader::LoadSceneObjectTemplate(record)), record->UniqueID(), box->index, -1, Role::Normal);
  const Vec3 at = box->GetNode()->Position();
  const auto angle = [] { return static_cast<float>(GameRandom().Range(0, 360)); };
  inside->GetNode()->SetActive(true);
  inside->GetNode()->SetPosition(at);
  inside->GetNode()->SetLocalScale(inside->originScale);
  inside->GetNode()->SetAngles({angle(), angle(), angle()});
  inside->OnReveal(isHint);
  ExplodeHiddenBox(at);
  ManualRemoveObject(box);
  // After 0.4 s the revealed object goes on its way. A tap uses AddObjectToHolder, so with a full
  // tray it stays on the board. A hint that finds it already taken must still call EndHint, or
  // touch would not come back.
  AfterAWhile(tween::Call(0.4f, nullptr), [=, this] {
    const bool isFree = IsInPlay(inside) && !inside->IsPrepareToDespawn() && !IsObjectOnTray(inside);
    if (isHint && isFree)
      LiftAndAdd(inside, true);   // even into a full tray: the others of its kind are there or on their way
    else if (isHint)
      EndHint(true);
    else if (isFree)
      AddObjectToHolder(inside, false, true);
  });
}

void GameLogicController::ExplodeHiddenBox(Vec3 position) {
  static Static<double> last{-1.0};
  constexpr double kPause = 0.05;
  // Boxes opened almost together share one sound and one explosion. With boxes at 1.00, 1.03 and
  // 1.06 s, the first and third show it, since the skipped one doesn't move the mark.
  if (Time::Real() - last < kPause) return;
  last = Time::Real();
  AudioSystem::playEffect("Sound_6");
  const Ref<Node> effect = GPoolManager::I()->Spawn(Assets::Load<Node>("SpecialObjects/Effects/hidden_box_explosion4"));
  if (!effect) return;
  effect->Ensure<ParticleDespawner>();
  effect->SetPosition({position.x, 2, position.z});
  effect->SetLocalScale(Vec3::All(1));
}

// ---------------------------------------------------------------- into the tray

int GameLogicController::CountOfKind(int index) const {
  return static_cast<int>(std::count_if(holdObjects.begin(), holdObjects.end(), [=](const auto& held) { return held->index == index; }));
}

// Without the extra box the tray holds one cell less than MaxCellOnTray. A tray with all cells
// taken doesn't count as full while three alike lie in it, as those are about to leave.
bool GameLogicController::CheckFull() const {
  if (holdObjects.size() != static_cast<size_t>(Constant::MaxCellOnTray - !ExtraBoxActivated)) return false;
  return std::none_of(holdObjects.begin(), holdObjects.end(), [this](const auto& held) { return CountOfKind(held->index) == 3; });
}

bool GameLogicController::AbleToAddToHolder(const Ref<DragableObject>& obj, bool, bool) const { return !IsObjectOnTray(obj) && !CheckFull(); }

// For a hint, true means only that the lift has begun; the object reaches the tray later, or not
// at all if it is taken on the way.
bool GameLogicController::AddObjectToHolder(const Ref<DragableObject>& obj, bool isHint, bool vibrate) {
  if (!AbleToAddToHolder(obj, isHint, vibrate)) return false;
  if (isHint)
    LiftAndAdd(obj, vibrate);
  else
    AddNow(obj, false, vibrate);
  return true;
}

void GameLogicController::LiftAndAdd(const Ref<DragableObject>& obj, bool vibrate) {
  // The lift may be cut short: meanwhile the object can be tapped, or taken by a booster.
  obj->OnSelected(true, true);
  tween::Move(obj->GetNode(), obj->GetNode()->Position() + Vec3(0, 2.2f, 0.5f), 0.35f).Ease(Ease::InOutQuad);
  // Waits as long as the lift takes, 0.35 s. If the object is gone by then, AddNow is not called,
  // so the hint is ended here.
  AfterAWhile(tween::Call(0.35f, nullptr).Scaled(), [=, this] {
    if (IsInPlay(obj) && !obj->IsPrepareToDespawn() && !IsObjectOnTray(obj))
      AddNow(obj, true, vibrate);
    else
      EndHint(true);
  });
}

void GameLogicController::AddNow(const Ref<DragableObject>& obj, bool isHint, bool vibrate) {
  if (vibrate) VibrateManager::I()->Haptic(HapticKind::LightImpact);
  AddObjectToList(obj);
  OganizeHoldObjects();
  BoosterButtonManager::SetInteractable(BoosterType::Hint, BoosterManager::I()->CanHint());
  // Objects that land within 0.03 s of the last sound stay silent, so several at once don't pile
  // up.
  if (vibrate && Time::Real() - lastTimePlaySoundHint > 0.03) {
    AudioSystem::playEffect("Button2", 0.85f);
    lastTimePlaySoundHint = Time::Real();
  }
  // The search for three comes after the insertion, so it includes the new object. Only when no
  // three are found is the tray checked for running out of space.
  if (const Objects alike = Check(obj->index); alike.size() == 3) {
    TakeThree(alike, isHint);
  } else {
    if (const auto screen = StateManager::I()->StateGame) screen->UpdateBoosterUI();
    CheckOutOfSpaceSoon();
    EndHint(isHint);
  }
  // Comes last because taking three changes what is left to undo.
  BoosterButtonManager::SetInteractable(BoosterType::Undo, BoosterManager::I()->CanUndo());
}

void GameLogicController::EndHint(bool isHint) {
  if (!isHint) return;
  // With underWay at 2 touch stays off and is owed; at 0 it is given back right away.
  owesTouch = underWay > 0;   // then whatever ends last gives it back
  if (!owesTouch) GameManager::I()->GiveTouchBack();
}

void GameLogicController::AddObjectToList(const Ref<DragableObject>& obj) {
  const auto last = std::find_if(holdObjects.rbegin(), holdObjects.rend(), [&](const auto& held) { return held->index == obj->index; });
  // The base of a reverse iterator lies one past the element found, so the object lands right
  // behind the last of its kind: adding 1 to 1, 1, 2 gives 1, 1, 1, 2. A new kind goes to the end.
  holdObjects.insert(last == holdObjects.rend() ? holdObjects.end() : last.base(), obj);
}

// Sends every held object to its cell again, because an insertion in the middle shifts all those
// behind it.
void GameLogicController::OganizeHoldObjects() {
  const Ref<BoxManager> cells = GetBoxManager();
  for (size_t i = 0; i < holdObjects.size(); i++) holdObjects[i]->OnDropToTarget(cells->GetPosition(static_cast<int>(i)) + Vec3(0, 0.5f, 0.1f));
}

void GameLogicController::OnUpdate_() {
  for (const Ref<DragableObject>& held : holdObjects) held->_Update();
}

// ---------------------------------------------------------------- its two layouts

Ref<BoxManager> GameLogicController::GetBoxManager() const { return BoxManagers.at(ExtraBoxActivated); }

void GameLogicController::SetActiveBoxManager(bool isActive, bool withAnim) {
  for (const Ref<BoxManager>& layout : BoxManagers) layout->SetActive(false);
  // With the animation the small layout is shown even if the extra box is active, so that
  // PlayEffectChangeBox has something to shrink and replace.
  if (isActive) (withAnim ? BoxManagers.at(0) : GetBoxManager())->SetActive(true);
}

// Expects ExtraBoxActivated to be set already; otherwise both layouts are the same one. The old
// layout shrinks to half in 0.2 s, and only then does the next one grow from half to full size.
void GameLogicController::PlayEffectChangeBox() {
  const Ref<BoxManager> old = BoxManagers.at(0), next = GetBoxManager();
  // Both scales are read before any tween starts and are restored from these copies, so the
  // layouts don't stay shrunken.
  const Vec3 oldScale = old->GetNode()->LocalScale(), nextScale = next->GetNode()->LocalScale();
  old->SetActive(true);
  tween::Scale(old, oldScale * 0.5f, 0.2f).Ease(Ease::InBack).OnComplete([=] {
    old->SetActive(false);
    old->GetNode()->SetLocalScale(oldScale);
    next->GetNode()->SetLocalScale(nextScale * 0.5f);
    next->SetActive(true);
    tween::Scale(next, nextScale, 0.2f).Ease(Ease::OutBack, 2.2f);
  });
  next->PlayEffect();
}

// ---------------------------------------------------------------- out of the tray

void GameLogicController::RemoveObjectOnHolder(const Ref<DragableObject>& obj) {
  // The object is told of its return only if it really was in the tray.
  if (std::erase(holdObjects, obj)) obj->OnReturnToBoard();
}

void GameLogicController::RemoveObjectOnHolder(int objectToReturn) {
  // Takes from the end of the tray and stops when it is empty: asked for 5 with 3 held, it returns
  // 3. The last cell isn't always the latest arrival, since AddObjectToList groups by kind.
  for (; objectToReturn > 0 && !holdObjects.empty(); objectToReturn--) {
    const Ref<DragableObject> last = holdObjects.back();
    holdObjects.pop_back();
    if (last) last->OnContinue();
  }
}

void GameLogicController::ResetObjectPhysicDisabled() {
  for (const Ref<DragableObject>& object : dragableObjects) object->EnablePhysic();
}
