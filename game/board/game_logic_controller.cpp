#include "game/board/game_logic_controller.h"

#include "engine/physics/rigid_body.h"
#include "engine/render/particles.h"
#include "game/board/box_manager.h"
#include "game/board/dragable_object.h"

DESCRIBE(GameLogicController, FIELDS(BoxManagers, Piles, PileParent, PileHead, MatchParticle))

Routine GameLogicController::SpawnDraggableObject(int) { co_await NextFrame(); }
Routine GameLogicController::SpawnLoopDraggableObject(int) { co_await NextFrame(); }
Routine GameLogicController::SpawnDraggableObject(int, int, bool, bool, bool) { co_await NextFrame(); }
Ref<DragableObject> GameLogicController::InitDraggableObject(const Ref<Node>& instance, const std::string& uniqueId, int index, int,
                                                             Role objectType) {
  Ref<DragableObject> object = instance->TryGet<DragableObject>();
  if (!object) {
    object = instance->Add<DragableObject>();
    object->OnFirstSpawn(uniqueId);
  }
  object->UniqueID = uniqueId;
  object->ObjectType = objectType;
  object->InitStep1(index);
  dragableObjects.push_back(object);
  return object;
}
Ref<DragableObject> GameLogicController::AddSpecialObjectToBoard(const Shared<ObjectData>&) { return nullptr; }
void GameLogicController::AddSpecialObjectToBoard() {}
int GameLogicController::AddBoosterObjectsData(const LevelBean&) { return 0; }
int GameLogicController::AddWeeklyChallengeObjects() { return 0; }
int GameLogicController::GetHiddenObjectCount(int, int) const { return 0; }
bool GameLogicController::WillEnableTutorial() const { return false; }
void GameLogicController::IncreaseStartIndex(int, float) {}
void GameLogicController::DeSpawnAllDraggableObject() {}
void GameLogicController::ClearAllObject() {}

void GameLogicController::OnPointerDown() {}
void GameLogicController::OnPointerDrag() {}
void GameLogicController::OnPointerUp() {}
void GameLogicController::OnUpdate_() {}
void GameLogicController::UnBox(const Ref<DragableObject>&, bool) {}
void GameLogicController::ExplodeHiddenBox(Vec3) {}
bool GameLogicController::AbleToAddToHolder(const Ref<DragableObject>& obj, bool, bool) const { return !IsObjectOnTray(obj) && !CheckFull(); }
bool GameLogicController::AddObjectToHolder(const Ref<DragableObject>& obj, bool, bool) {
  if (!AbleToAddToHolder(obj, false, false)) return false;
  holdObjects.push_back(obj);
  return true;
}
void GameLogicController::OganizeHoldObjects() {}
bool GameLogicController::CheckFull() const { return holdObjects.size() == (ExtraBoxActivated ? 8 : 7); }
bool GameLogicController::IsObjectOnTray(const Ref<DragableObject>& obj) const {
  return std::find(holdObjects.begin(), holdObjects.end(), obj) != holdObjects.end();
}
Ref<BoxManager> GameLogicController::GetBoxManager() const { return BoxManagers.size() < 2 ? nullptr : BoxManagers[ExtraBoxActivated]; }
void GameLogicController::SetActiveBoxManager(bool, bool) {}
void GameLogicController::PlayEffectChangeBox() {}
void GameLogicController::RemoveObjectOnHolder(const Ref<DragableObject>& obj) { std::erase(holdObjects, obj); }
void GameLogicController::RemoveObjectOnHolder(int) {}
void GameLogicController::ManualRemoveObject(const Ref<DragableObject>& obj) {
  std::erase(dragableObjects, obj);
  std::erase(holdObjects, obj);
}
void GameLogicController::ResetObjectPhysicDisabled() {}

void GameLogicController::OnDragableObjectsRemove(bool) {}
void GameLogicController::UpdatePairCount() {}
void GameLogicController::GameClear() {}
void GameLogicController::OnClear() {}
void GameLogicController::AfterClockAddStar() {}
void GameLogicController::DecideWhereToGo() {}
void GameLogicController::CheatNextLevel() {}

Routine GameLogicController::ShowPiles() { co_await NextFrame(); }
Routine GameLogicController::SpawnObjectToBoard() { co_await NextFrame(); }
Routine GameLogicController::HidePiles() { co_await NextFrame(); }
void GameLogicController::SetActivePileParent(bool) {}
void GameLogicController::StayAwayMyTarget(const Ref<DragableObject>&, Role) {}
void GameLogicController::IncreaseSessionCount() {}
void GameLogicController::CheckAndShowAudioAds(const std::string&, bool) {}
