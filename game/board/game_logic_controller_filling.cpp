/*
 * Fills a level with objects. Each of the three routines gathers its kinds, has SpawnKind make the
 * copies, and then pours them onto the board between ShowPiles and HidePiles. A kind is known by
 * its position in templatesNeedAddToLevel, so that list must be complete and keep its order before
 * copies are made or boxes are drawn. InitDraggableObject is the common last step: it puts the
 * object into dragableObjects with the index by which threes are matched later.
 */
#include <numeric>

#include "engine/physics/physics.h"
#include "game/app/embrace_manager.h"
#include "game/board/boosters/butterfly_manager.h"
#include "game/board/dragable_object.h"
#include "game/board/game_logic_controller.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/remote_config/firebase_remote_config_mgr.h"
#include "game/devtools/cheat_manager.h"
#include "game/devtools/log_object_count.h"
#include "game/levels/level_manager.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/levels/objects/special_object_type_extensions.h"
#include "game/meta/weekly_challenge/weekly_challenge_manager.h"
#include "game/player/game_data.h"
#include "game/player/tutorial_data.h"

namespace {

// The limit on draws ends DrawHiddenCopies when more boxes are asked for than there are different
// copies.
constexpr int kCopies = 3, kMostDraws = 2002;

LevelDataModel& Levels() { return *LocalModelManager::Instance()->LevelDataModel; }

// A missing record and a failed load end alike: an error is logged and null comes back, which the
// callers take as a sign to leave the object out.
Ref<Node> TemplateOf(const Shared<ObjectData>& record) {
  const Ref<Node> found = record ? ObjectLoader::LoadSceneObjectTemplate(record) : nullptr;
  if (!found) Log::Error("Load prefab failed with object data: " + (record ? record->ToString() : ""));
  return found;
}

}   // namespace

void GameLogicController::BeginFilling(const Kinds& kinds) {
  _isSpawning = true;
  EmbraceManager::StartMoment("start_spawn_object");
  Physics::Renew();
  templatesNeedAddToLevel = kinds;
  // AddBoosterObjectsData only appends, so boosters of the level before would come again without
  // this.
  specialObjectTemplates.clear();
}

// ---------------------------------------------------------------- by the level table

Routine GameLogicController::SpawnDraggableObject(int currentLevel) {
  const auto content = Levels().GetLevelData(currentLevel);
  const Shared<LevelBean> record = Levels().GetBean(currentLevel);
  BeginFilling(content.mGObject);
  // Counted before the weekly kind joins the list, so that kind doesn't raise the number of boxes.
  const int hidden = GetHiddenObjectCount(templatesNeedAddToLevel.Count(), record->HiddenPercent);
  const int weekly = AddWeeklyChallengeObjects();
  const int boosters = AddBoosterObjectsData(*record);
  // Includes the weekly kind if one was added. Boosters are in a list of their own and don't
  // count.
  totalPair = templatesNeedAddToLevel.Count();

  std::vector<int> order(static_cast<size_t>(totalPair));
  // Each kind stands here once, so each gets a single triple and no copy can be drawn twice.
  std::iota(order.begin(), order.end(), 0);
  HiddenCopies boxes = DrawHiddenCopies(order, hidden);
  for (const int kind : order) SpawnKind(templatesNeedAddToLevel[kind], kind, -1, weekly, boxes);
  AddSpecialObjectToBoard();

  co_await ShowPiles();
  LogObjectCount::SetText(Format("Object: {0}, Total: {1}, WC: {2}, BoosterObj:{3}", totalPair, dragableObjects.size(), weekly, boosters));
  co_await NextFrame();
  co_await SpawnObjectToBoard();
  co_await HidePiles();
}

// Kinds come back several times.
Routine GameLogicController::SpawnLoopDraggableObject(int currentLevel) {
  const auto content = Levels().GetLevelData(currentLevel);
  // The record is looked up by the level that the content names, which need not be the one asked
  // for.
  const Shared<LevelBean> record = Levels().GetBean(content.mLevel);
  BeginFilling(content.mGObject);
  totalPair = record->TotalPair;
  const int weekly = AddWeeklyChallengeObjects();
  const int boosters = AddBoosterObjectsData(*record);
  co_await ShowPiles();

  // Triples hold positions in this copy, while DrawHiddenCopies looks them up in
  // templatesNeedAddToLevel: both must have the same order.
  const Kinds kinds = templatesNeedAddToLevel.Copy();
  std::vector<int> triples, repeated;
  std::vector<int> count(static_cast<size_t>(kinds.Count()), 0);
  // Triples still to hand out. Each ordinary kind gets one first; the weekly kind gets its one
  // entry without using any up. With more kinds than TotalPair this falls below zero, and the loop
  // below is skipped.
  int remaining = record->TotalPair;
  for (int i = 0; i < kinds.Count(); i++) {
    triples.push_back(i);
    if (ObjectLoader::IsWeeklyChallengeTemplate(kinds[i])) continue;
    repeated.push_back(i);
    count[static_cast<size_t>(i)] = 1;
    remaining--;
  }
  // First a random share for each kind, then a top-up towards MaxLoop. With 4 kinds, TotalPair 10
  // and MaxLoop 3, 6 remain at first. Shares of 1, 2, 1 and 1 leave 1, which the top-up gives to
  // the first kind. If all kinds at MaxLoop still fall short of TotalPair, further rounds go
  // beyond MaxLoop.
  while (remaining > 0 && !repeated.empty()) {
    for (const int kind : repeated) {
      if (remaining <= 0) break;
      // The upper end is excluded, so the first share brings a kind to MaxLoop at most.
      const int more = std::min(remaining, GameRandom().Range(1, record->MaxLoop));
      triples.insert(triples.end(), static_cast<size_t>(more), kind);
      count[static_cast<size_t>(kind)] += more;
      remaining -= more;
    }
    if (remaining <= 0) break;
    co_await NextFrame();
    for (const int kind : repeated) {
      // std::clamp needs an upper bound that isn't below the lower one; that holds, as no step
      // takes more than remains.
      const int more = std::clamp(record->MaxLoop - count[static_cast<size_t>(kind)], 0, remaining);
      triples.insert(triples.end(), static_cast<size_t>(more), kind);
      remaining -= more;
    }
    co_await NextFrame();
  }

  HiddenCopies boxes;
  if (!repeated.empty()) {
    const int hidden = GetHiddenObjectCount(record->TotalPair, record->HiddenPercent);
    boxes = DrawHiddenCopies(triples, hidden);
    // Fewer boxes than wanted means that the draws ran out. The level is still filled, with the
    // boxes there are.
    if (static_cast<int>(boxes.size()) < hidden) Log::Error("Break GenerateRandomIndexes");
  }
  for (const int kind : triples) SpawnKind(kinds[kind], kind, -1, weekly, boxes);
  AddSpecialObjectToBoard();
  LogObjectCount::SetText(Format("Object: {0}, Total: {1}, WC: {2}, BoosterObj:{3}", totalPair, dragableObjects.size(), weekly, boosters));
  co_await NextFrame();
  co_await SpawnObjectToBoard();
  co_await HidePiles();
}

// ---------------------------------------------------------------- by the older rules

Routine GameLogicController::SpawnDraggableObject(int objectCount, int startIndex, bool butterflyLevel, bool specialLevel, bool eggLevel) {
  const Ref<ObjectLoader> loader = ObjectLoader::I();
  BeginFilling({});
  int weekly = 0;
  if (specialLevel) {
    const Ref<LevelManager> rules = LevelManager::I();
    const int step = rules->StepToNextSpecialLevel();
    // How many special levels came before this one. If the first is 10 and the step 5, level
    // number 20 gives turn 2. A step of 0 gives turn 0 instead of a division by zero.
    const auto turn = static_cast<size_t>(step ? (GameData::GetCurrentLevel() + 1 - rules->FirstSpecialLevel()) / step : 0);
    const auto &counts = LevelManager::ObjectCountSpecialArray(), &packs = LevelManager::SpecialPackIndexes();
    // Counts and packs each wrap around at their own length, so the two lists may differ in size.
    objectCount = counts[turn % counts.size()];
    templates = loader->SpecialPack()->Packs.at(static_cast<size_t>(packs[turn % packs.size()])).ObjectDatas;
  } else if (eggLevel) {
    templates = loader->EggTemplates();
    // Capped so that no egg kind comes twice.
    objectCount = std::min(objectCount, templates.Count());
  } else {
    templates = loader->Templates();
    // Goes in first, so the weekly kind is sure of a place even if objectCount cuts off later
    // additions.
    weekly = AddWeeklyChallengeObjects();
    templatesNeedAddToLevel.AddAll(loader->TempTemplates());
    if (butterflyLevel)
      templatesNeedAddToLevel.AddAll(ButterflyManager::I()->GetButterflies(GameRandom().Range(2, FirebaseRemoteConfigMgr::ButterflyPairInLevel + 1)));
    for (const auto season : ValuesOf<ObjectManagement::Object::SpecialObjectType>())
      if (SpecialObjectTypeExtensions::CanSpawnEventObject(season))
        if (const auto unlocked = loader->GetUnlockedObject(season)) templatesNeedAddToLevel.AddAll(unlocked);
    // Capped at the kinds at hand, so the walk through the templates doesn't get back to its
    // start.
    objectCount = std::min(objectCount, templates.Count() + templatesNeedAddToLevel.Count());
  }

  co_await ShowPiles();
  HiddenCopies none;
  // Added kinds come first, then the pool from startIndex on, wrapping around. With 2 added kinds,
  // start index 10 and 15 templates, i = 2 takes template 12 and i = 5 takes template 0.
  // InitDraggableObject works out the object's index by the same formula, so change both together.
  for (int i = 0; i < objectCount; i++)
    SpawnKind(i < templatesNeedAddToLevel.Count() ? templatesNeedAddToLevel[i] : templates[(i + startIndex) % templates.Count()], i, startIndex,
              weekly, none);
  totalPair = objectCount;
  LogObjectCount::SetText(Format("Object: {0}, Total: {1}, WC: {2}", objectCount, dragableObjects.size(), weekly));
  co_await SpawnObjectToBoard();
  co_await HidePiles();
}

void GameLogicController::IncreaseStartIndex(int objectCount, float percent) {
  // The fraction is cut off: 10 objects at 0.65 move the start on by 6.
  GameData::IncreaseStartIndex(static_cast<int>(static_cast<float>(objectCount) * percent));
}

// ---------------------------------------------------------------- what the three share

// Which copies of which kinds lie in boxes: drawn from the triples, so a kind that comes back may have the same copy twice.
GameLogicController::HiddenCopies GameLogicController::DrawHiddenCopies(const std::vector<int>& triples, int count) const {
  const auto isWeekly = [this](int kind) { return ObjectLoader::IsWeeklyChallengeTemplate(templatesNeedAddToLevel[kind]); };
  HiddenCopies drawn;
  // If all kinds were weekly, the inner loop below would never end. An empty list ends here too,
  // since all_of is true for it.
  if (count < 1 || std::all_of(triples.begin(), triples.end(), isWeekly)) return drawn;
  // Holds positions in triples, not kinds. If kind 4 stands at positions 0 and 7, copy 1 of both
  // may be drawn, and the result has (4, 1) twice.
  std::set<std::pair<int, int>> known;
  for (int draw = 0; draw < kMostDraws && static_cast<int>(drawn.size()) < count; draw++) {
    int triple;
    do triple = GameRandom().Range(0, static_cast<int>(triples.size()));
    while (isWeekly(triples[static_cast<size_t>(triple)]));
    const int copy = GameRandom().Range(0, kCopies);
    if (known.emplace(triple, copy).second) drawn.emplace_back(triples[static_cast<size_t>(triple)], copy);
  }
  return drawn;
}

void GameLogicController::SpawnKind(const Shared<ObjectData>& record, int kind, int startIndex, int weeklyCopies, HiddenCopies& boxes) {
  const Ref<Node> original = TemplateOf(record);
  if (!original) return;
  const auto challenge = WeeklyChallengeManager::I();
  const bool isWeekly = challenge && challenge->GetCurrentWeeklyObject() == original;
  // The weekly kind comes in the number its challenge asks for, the others in threes.
  for (int copy = 0; copy < (isWeekly ? weeklyCopies : kCopies); copy++) {
    const auto box = std::find(boxes.begin(), boxes.end(), std::pair(kind, copy));
    const bool hidden = !isWeekly && box != boxes.end();
    // Each entry serves one box. The list is shared between calls, so when a kind comes back, its
    // next triple finds only the entries not used yet.
    if (hidden) boxes.erase(box);
    const Ref<Node> shown = hidden ? TemplateOf(ObjectLoader::HiddenBoxObjectData) : original;
    // A box gets the id and index of the kind inside it; only its node and role differ.
    if (shown) InitDraggableObject(GPoolManager::I()->Spawn(shown), record->UniqueID(), kind, startIndex, hidden ? Role::Hidden : Role::Normal);
  }
}

Ref<DragableObject> GameLogicController::InitDraggableObject(const Ref<Node>& instance, const std::string& uniqueId, int index, int startIndex,
                                                             Role objectType) {
  Ref<DragableObject> object = instance->TryGet<DragableObject>();
  // An instance from the pool may have the component already, and then its first setup isn't
  // repeated.
  if (!object) {
    object = instance->Add<DragableObject>();
    object->OnFirstSpawn(uniqueId);
  }
  if (CheatManager::EnableCheat) object->OnFirstSpawn2(false, false, false);   // also one from the pool, which may have the size of another level
  object->UniqueID = uniqueId;
  object->ObjectType = objectType;
  // With a start index the object gets its place in the pool: index 3 from start 20 with 21
  // templates becomes 2. With -1 the index stays as it is, as the level table and boosters need.
  object->InitStep1(startIndex >= 0 && templates && !templates.Empty() ? (index + startIndex) % templates.Count() : index);
  dragableObjects.push_back(object);
  return object;
}

int GameLogicController::GetHiddenObjectCount(int count, int hiddenPercent) const {
  constexpr TutorialItem kTutorial = TutorialItem::HiddenObject;
  const bool untaught = !TutorialData::DidShow(kTutorial);
  // While boxes are untaught, they stay away from a level in which another lesson is due.
  // ScreenshotMode skips this check.
  if (!ScreenshotMode && untaught && WillEnableTutorial()) return 0;
  const auto due = TutorialData::CurrentTutorialBooster();
  // Also none in the very level where boxes should be taught, if that lesson won't be shown.
  if (untaught && due == TutorialData::BoosterTutorial{kTutorial, GameData::GetCurrentLevel() + 1} && !TutorialData::WillEnableTutorial(kTutorial))
    return 0;
  // Counts copies, not triples, and rounds down: 20 kinds at 10 percent give 6 boxes, 7 kinds give
  // 2.
  return count * hiddenPercent * kCopies / 100;
}

bool GameLogicController::WillEnableTutorial() const {
  const auto due = TutorialData::CurrentTutorialBooster();
  // The lesson names its level counted from 1, the saved level counts from 0.
  if (due.level != GameData::GetCurrentLevel() + 1) return false;
  return TutorialData::WillEnableTutorial(
             std::vector{TutorialItem::Theme, TutorialItem::Hint, TutorialItem::Freeze, TutorialItem::Undo, TutorialItem::Shuffle}) == due.item;
}

// Adds the weekly kind once and returns how many copies SpawnKind shall make of it. On 0 the list
// is left unchanged.
int GameLogicController::AddWeeklyChallengeObjects() {
  const auto challenge = WeeklyChallengeManager::I();
  if (!templatesNeedAddToLevel || !challenge || !challenge->CanSpawnWeeklyObject()) return 0;
  const int copies = challenge->GetObjectCountToSpawn();
  const Ref<Node> original = challenge->GetCurrentWeeklyObject();
  const Shared<ObjectData> record = original ? ObjectLoader::FindWeeklyChallengeObjectData(original) : nullptr;
  if (!record) return 0;
  templatesNeedAddToLevel.Add(record);
  return copies;
}

int GameLogicController::AddBoosterObjectsData(const LevelBean& record) {
  int count = 0;
  for (const SpecialObjectData& booster : record.SpecialObjectType) {
    // Boosters without data are counted as well; the callers use the sum for the log text alone.
    count += booster.Quantity;
    if (const auto data =
            LocalModelManager::Instance()->ObjectDataModel->GetObjectByUniqueID(SpecialObjectManager::BoosterObjectsUID(booster.ObjectType)))
      specialObjectTemplates.insert(specialObjectTemplates.end(), static_cast<size_t>(std::max(booster.Quantity, 0)), data);
  }
  return count;
}

void GameLogicController::AddSpecialObjectToBoard() {
  for (const Shared<ObjectData>& record : specialObjectTemplates) AddSpecialObjectToBoard(record);
}

Ref<DragableObject> GameLogicController::AddSpecialObjectToBoard(const Shared<ObjectData>& record) {
  const Ref<Node> original = TemplateOf(record);
  if (!original) return nullptr;
  // The index is the booster's type and may equal that of a kind, so the role must tell them apart
  // when triples are counted.
  return InitDraggableObject(GPoolManager::I()->Spawn(original), record->UniqueID(), static_cast<int>(record->SpecialObjectType), -1, Role::Booster);
}
