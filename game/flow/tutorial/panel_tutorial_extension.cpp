/*
 * Lays nine toys on the board, leads the player through one matching triple and then switches to a
 * phase with no pointing hand. SpawnTutorial resets the counters, fills the board and shows the
 * overlay on a first target. CheckUpdateTarget then moves the overlay on twice and at the third
 * call replaces it. IndexCount and CurrentPhase are static and outlive the overlay, so a new
 * layout has to start with SpawnTutorial.
 */
#include "game/flow/tutorial/panel_tutorial_extension.h"

#include "game/app/state_manager.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/flow/state_game.h"
#include "game/flow/tutorial/panel_tutorial.h"
#include "game/levels/objects/object_loader.h"

namespace {

constexpr Vec3 kFacingUp(-90, 180, 0);
constexpr const char* kKinds[] = {"2_airplane", "4_apple", "19_frog"};
constexpr Vec3 kPlaces[] = {{2, 0.5f, 2}, {0, 0.5f, 2},   {-2, 0.5f, 2}, {0, 0.5f, -2}, {0, 0.5f, 0},
                            {2, 0.5f, 0}, {-2, 0.5f, -2}, {2, 0.5f, -2}, {-2, 0.5f, 0}};

}   // namespace

std::vector<Shared<ObjectData>> PanelTutorialExtension::GetObjectTutorial(Ref<PanelTutorial>) {
  std::vector<Shared<ObjectData>> kinds;
  for (const char* id : kKinds) kinds.push_back(New<ObjectData>(ObjectData{.PackID = "Pack00", .ID = id}));
  return kinds;
}

void PanelTutorialExtension::SpawnTutorial(Ref<PanelTutorial> overlay) {
  IndexCount = 0;
  CurrentPhase = 1;
  const auto kinds = GetObjectTutorial(overlay);
  const Ref<GameLogicController> board = GameLogicController::I();
  for (size_t i = 0; i < std::size(kPlaces); i++) {
    // Three consecutive places share a kind: places 0 to 2 get kind 0, 3 to 5 kind 1, 6 to 8 kind
    // 2. Reordering kPlaces therefore changes which kind lies where.
    const size_t kind = i / 3;
    const Shared<ObjectData>& data = kinds[kind];
    const Ref<Node> node = GPoolManager::I()->Spawn(ObjectLoader::LoadSceneObjectTemplate(data));
    Ref<DragableObject> toy = node->TryGet<DragableObject>();
    // A node from the pool may still carry its component from an earlier use; only a newly added
    // one gets OnFirstSpawn.
    if (!toy) {
      toy = node->Add<DragableObject>();
      toy->OnFirstSpawn(data->UniqueID());
    }
    toy->ObjectType = SpecialObject::SpecialObjectType::Normal;
    toy->InitStep1(static_cast<int>(kind));
    toy->InitStep2(kPlaces[i], kFacingUp, nullptr, true);
    toy->Body()->SetFreeze(Freeze::Rotation);   // they lie in their rows, faces up
    board->dragableObjects.push_back(toy);
  }
  PanelTutorial::IsRunningTutorial = true;
  if (const auto target = GetTargetObjectTutorial(overlay)) overlay->Show(target->GetNode(), TutorialItem::Main);
}

Ref<DragableObject> PanelTutorialExtension::GetTargetObjectTutorial(Ref<PanelTutorial>) {
  const Ref<GameLogicController> board = GameLogicController::I();
  const auto& held = board->holdObjects;
  const auto count = [&](int kind) { return std::count_if(held.begin(), held.end(), [&](const auto& o) { return o->index == kind; }); };
  // With kinds 2, 0, 0 in the tray, kind 0 wins because it lacks one toy. Without a pair the first
  // held toy decides, and with an empty tray the first toy on the board does.
  std::optional<int> kind;
  for (const auto& object : held)   // a pair before everything else
    if (!kind && count(object->index) == 2) kind = object->index;
  if (!kind && !held.empty()) kind = held.front()->index;
  for (const auto& object : board->dragableObjects)
    if (!board->IsObjectOnTray(object) && object->index == kind.value_or(board->dragableObjects.front()->index)) return object;
  return nullptr;
}

void PanelTutorialExtension::CheckUpdateTarget(Ref<PanelTutorial> overlay) {
  if (!overlay || overlay->CurrentTutorialItem() != TutorialItem::Main || CurrentPhase != 1) return;
  // The first two calls raise IndexCount from 0 to 2; at the third, 2 + 1 is no longer below 3 and
  // phase 1 ends.
  if (IndexCount + 1 < 3) {
    const auto next = GetTargetObjectTutorial(overlay);
    if (!next) return;
    PanelTutorial::StopAnimations();
    overlay->UpdateTarget(next->GetNode(), TutorialItem::Main);
    overlay->PlayAnimationHand();
    IndexCount = IndexCount + 1;
    return;
  }
  // Set before the next overlay is shown, since TutorialLook::Of picks the text by phase. It also
  // makes the guard above reject later calls. The shield stays up until the compliment's callback
  // has put the new overlay in place.
  CurrentPhase = 2;
  StateManager::I()->EnableShield();
  PanelTutorial::Hide();
  StateManager::I()->StateGame->ShowComplimentText([] {
    PanelTutorial::IsRunningTutorial = true;
    const auto& toys = GameLogicController::I()->dragableObjects;
    if (const auto next = PanelTutorial::Instance(); next && toys.size() > 2) next->Show(toys[2]->GetNode(), TutorialItem::Main);
    StateManager::I()->DisableShield();
  });
}

Ref<DragableObject> PanelTutorialExtension::GetDragableObject(Ref<PanelTutorial>, const Ref<Node>& object) {
  return object ? object->TryGet<DragableObject>() : nullptr;
}
