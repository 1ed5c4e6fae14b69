/*
 * Builds a shelf from a level and deals the goods into its boxes at random. Draw does the shared
 * work in a fixed order: read the level, choose the kinds, clear the old shelf, fit the camera,
 * fill the boxes, then reset the finger, the tally and the clock. Goods come from a pool that
 * holds each kind in multiples of three, so that all of them can be matched. A triple dealt by
 * chance is removed and the level's pair count lowered with it. The tutorial rearranges a finished
 * shelf before it is shown.
 */
#include <numeric>

#include "engine/device/screen.h"
#include "engine/render/camera.h"
#include "engine/time/animator.h"
#include "engine/ui/graphics/text.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/framework/mini_game_utilities.h"
#include "game/minigames/goods_sort/alert_manager.h"
#include "game/minigames/goods_sort/m02gs.h"
#include "game/minigames/goods_sort/mission_popup_manager.h"
#include "game/minigames/goods_sort/tutorial_manager.h"

// How a level's shelf comes about: which goods, how many of each, and which places stay empty.
namespace MiniGames::M02GS {

namespace {

constexpr int kSlots = ShelfCell::kSlots;
constexpr float kItemScale = 0.55f, kSlotRadius = M02GS::radius + 0.1f;
constexpr float kGroundBelow = 1.15f;   // the lowest ring

}   // namespace

// ---------------------------------------------------------------- drawing lots

std::vector<std::pair<int, int>> M02GS::GenerateObjectsPool(int total, int kinds) {
  Pool pool;
  // 30 goods of 4 kinds are 10 triples: each kind gets 2 and the first two kinds one more, so 9,
  // 9, 6 and 6 goods. With more kinds than triples, the kinds left with none stay out of the pool.
  const int triples = total / 3;
  for (int kind = 0; kind < kinds; kind++)
    if (const int own = triples / kinds + (kind < triples % kinds); own > 0) pool.emplace_back(kind, own * 3);
  return pool;
}

int M02GS::ChooseWithProbs(const std::vector<int>& weights) {
  // Walks the weights as lengths on a line. For weights 3 and 1, a draw of 0.8 gives point 3.2,
  // which is past the first; 0.2 remains, and the second is chosen. The return after the loop
  // catches rounding at the far end.
  float point = GameRandom().Unit() * static_cast<float>(std::accumulate(weights.begin(), weights.end(), 0));
  for (size_t i = 0; i < weights.size(); i++) {
    if (point < static_cast<float>(weights[i])) return static_cast<int>(i);
    point -= static_cast<float>(weights[i]);
  }
  return static_cast<int>(weights.size()) - 1;
}

int M02GS::GetRandomObjectFromObjectsPoolWithProbs(Pool& pool) { return GetRandomObjectFromObjectsPoolExclude(pool, -1); }

int M02GS::GetRandomObjectFromObjectsPoolExclude(Pool& pool, int excluded) {
  std::vector<int> weights;
  // The excluded kind keeps its place with weight 0, so the chosen index still fits the pool. -1
  // matches no kind. Excluding makes sense only while another kind is left, which DrawCell checks.
  for (const auto& [kind, left] : pool) weights.push_back(kind == excluded ? 0 : left);
  const auto chosen = pool.begin() + ChooseWithProbs(weights);
  const int kind = chosen->first;
  // A used-up kind leaves the pool, so a pool index is not a kind number; the kind is read before
  // the erase.
  if (--chosen->second == 0) pool.erase(chosen);
  return kind;
}

std::vector<Ref<Node>> M02GS::GetTemplates(int categoryIndex) {
  const auto data = _miniGameAssetData->CustomItem.As<GSObjectData>();
  const int categories = static_cast<int>(data->Categories.size());
  const int percent = GetPercentLoop();
  MiniGameUtilities::Log(Format("Loop number: {0}", 100 - percent));
  // 10 pairs at 65 percent give 6 kinds. The catalogue may return another number, so Draw goes by
  // the size of the list it gets.
  const int kinds = std::max(1, levelDataManager->GetCurrentLevelData().numberOfPairs * percent / 100);
  for (int tries = 0; tries < categories; tries++) {
    // An index past the last category wraps to the first, and a category without goods gives way
    // to the next. The one tried is stored at once, so the next session goes on from there.
    currentCollectionInd = (categoryIndex + tries) % categories;
    GameData::SetCurrentCollectionInd(currentCollectionInd);
    const std::string& category = data->Categories[static_cast<size_t>(currentCollectionInd)];
    const auto found =
        MiniGameObjectHelper::GetListTemplate(MiniGameObjectHelper::GetListObjectData({{"categories", ValueList{category}}, {"numOfPairs", kinds}}));
    if (found && !found.Empty()) {
      // GenerateObjectsPool gives spare triples to the first kinds, so the order decides which
      // goods come more often.
      MiniGameUtilities::Shuffle(found);
      return found.All();
    }
    MiniGameUtilities::LogError("There are no goods of the category " + category);
  }
  throw std::runtime_error("there are no goods at all");
}

// ---------------------------------------------------------------- the shelf

void M02GS::HandleCameraPosition() {
  const float slope = std::tan(Radians(_camera->FieldOfView() / 2));
  const float halfHeight = layersDistance * static_cast<float>(numberOfLayers) * 0.5f + 1.6f;
  // Far enough for the shelf's width plus 0.8 to fit at its front, which is one radius nearer than
  // the axis. The loop then backs off in steps of 0.1 until the height fits too.
  float distance = radius + (2 * radius + 0.8f) / _camera->Aspect() * 0.5f / slope;
  while ((distance - radius) * slope < halfHeight) distance += 0.1f;
  // Ring heights count from ring (n - 1) / 2 in whole numbers. Four rings stand at -1, 0, 1 and 2
  // spacings, so their middle is half a spacing up; an odd number is centred on 0.
  const float height = (numberOfLayers % 2 ? 0 : layersDistance * 0.5f) - 0.154f;
  _camera->GetNode()->SetPosition({0, height, -distance});
}

void M02GS::DrawGame(bool isRestart) {
  Draw(isRestart);
  // Comes after Draw, which sets the total and may have lowered it by trimming.
  missionPopupManager->OpenPopup(CountPairsManager::totalPairs);
}

void M02GS::DrawTutorialGame() {
  Draw(false);
  tutorialManager->StartTutorial();
  // Must follow Draw, because ClearShelf in there stops the running routines.
  StartRoutine(PrepareTutorial());
}

// Again when a window gets another shape.
void M02GS::FitToScreen() {
  // The camera moves first; the distances and projections below depend on where it stands.
  HandleCameraPosition();
  fittedAspect = _camera->Aspect();
  const float away = -_camera->GetNode()->Position().z;
  maxDistanceToRay = Vec3(radius, layersDistance * static_cast<float>(numberOfLayers) / 2, away).Length();
  const Vec2 corner(static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height()));
  screenBounds = _camera->ScreenToWorld(Vec3(corner, away));
  const float ground = -static_cast<float>((numberOfLayers - 1) / 2) * layersDistance - kGroundBelow;
  // Projects the ground at the shelf's front edge, then measures from the middle of the screen in
  // canvas units.
  contact->SetAnchoredPosition({0, (_camera->WorldToScreen({0, ground, -radius}).y - corner.y / 2) / Screen::Unit()});
}

void M02GS::InitLevelDataManager() {
  // Parsed again for each drawing, which undoes the cuts an earlier drawing made to numberOfPairs.
  // A restart thus begins with the level's full count.
  levelDataManager = LevelDataManager::GetInstance(jsonFile);
  const LevelData& level = levelDataManager->GetCurrentLevelData();
  numberOfCellsInALayer = level.numberOfCellsInALayer;
  numberOfLayers = level.numberOfLayers;
  numberOfObjects = level.numberOfPairs * 3;
  countPairs = 0;
}

void M02GS::Draw(bool isRestart) {
  InitLevelDataManager();
  LevelData& level = levelDataManager->GetCurrentLevelData();
  isTargetReached = isEnded = false;
  textLevel->SetText(Format("LEVEL {0}", levelDataManager->GetCurrentLevel()));
  if (!isRestart) currentCollectionInd++;
  kindTemplates = GetTemplates(currentCollectionInd);

  ClearShelf();
  shelfParent = Node::Make("Shelf", _objectHolder);
  FitToScreen();

  const int slots = numberOfLayers * numberOfCellsInALayer * kSlots;
  if (numberOfObjects >= slots) {   // something must be free to sort at all
    // 3 rings of 8 boxes have 72 places; a level with 24 pairs would fill them all, so 69 goods
    // and 23 pairs remain.
    numberOfObjects = slots - 3;
    level.numberOfPairs = numberOfObjects / 3;
  }
  Pool pool = GenerateObjectsPool(numberOfObjects, static_cast<int>(kindTemplates.size()));
  int emptyLeft = slots - numberOfObjects, goodsLeft = numberOfObjects;
  shelfManager.cellMatrix.assign(static_cast<size_t>(numberOfLayers), {});
  for (int ring = 0; ring < numberOfLayers; ring++)
    for (int column = 0; column < numberOfCellsInALayer; column++) DrawCell(ring, column, pool, emptyLeft, goodsLeft);
  DressShelf();
  ResetGameState();
  // Read only now, since TrimAfterGen lowers this same level while the boxes are filled.
  CountPairsManager::SetTotalPairs(level.numberOfPairs);
  CountPairsManager::setPairs->Raise(0);
  (*AlertManager::Instance)->StartTimer(static_cast<float>(level.timeLimit));
}

void M02GS::DrawCell(int ring, int column, Pool& pool, int& emptyLeft, int& goodsLeft) {
  const float height = static_cast<float>(ring - (numberOfLayers - 1) / 2) * layersDistance;
  const float step = 2 * kPi / static_cast<float>(numberOfCellsInALayer), angle = step * static_cast<float>(column);
  const Vec3 middle = _objectHolder->Position();
  const Ref<Node> object = Clone(shelf, shelfParent);
  object->SetPose(middle + Vec3(radius * std::cos(angle), height, radius * std::sin(angle)), Quat::Euler({0, -Degrees(angle), 0}));
  const auto cell = object->Get<ShelfCell>();
  cell->row = ring;
  cell->col = column;
  shelfManager.cellMatrix[static_cast<size_t>(ring)].push_back(cell);

  std::array<int, kSlots> kinds{};
  for (int slot = 0; slot < kSlots; slot++) {
    const auto at = static_cast<size_t>(slot);
    const auto side = static_cast<float>(slot - 1);
    // The side places are drawn in towards the middle one. With 8 boxes a third of the step is 15
    // degrees, and angleOffset takes off about 2.7.
    const float place = angle + step * side / 3 - angleOffset * side;
    cell->posOfItems[at] = middle + Vec3(kSlotRadius * std::cos(place), 0, kSlotRadius * std::sin(place));
    cell->posOfItems[at].y = cell->bottomPos->Position().y;   // all stand on the floor
    cell->rotOfItems[at] = -Degrees(place);
    // Empty places are spread by chance in the ratio of what is left: 12 empty to 60 goods makes
    // one in six. Both counts together equal the places still to fill, so they run out with the
    // last box.
    if (pool.empty() || (emptyLeft > 0 && ChooseWithProbs({emptyLeft, goodsLeft}) == 0)) {
      emptyLeft--;
      continue;
    }
    // With a single kind left there is no other choice; a triple that comes about that way is
    // trimmed below.
    const bool mustDiffer = slot == 2 && kinds[0] == kinds[1] && pool.size() > 1;   // three of a kind would be a gift
    kinds[at] = mustDiffer ? GetRandomObjectFromObjectsPoolExclude(pool, kinds[0]) : GetRandomObjectFromObjectsPoolWithProbs(pool);
    cell->AddItemInPosition(SetUpItem(kinds[at], cell, slot), slot);
    goodsLeft--;
  }
  if (cell->CheckTrippleMatch()) TrimAfterGen(cell);
}

Ref<Node> M02GS::SetUpItem(int kind, const Ref<ShelfCell>& cell, int slot) {
  const Ref<Node>& original = kindTemplates.at(static_cast<size_t>(kind));
  const Ref<Node> item = MiniGameObjectPoolManager::Spawn(original);
  const auto goods = item->Ensure<DragAndDrop>();
  goods->Init(kind, CloneMaterial(original->Name()));
  // Set from the original each time, because a pooled item may still have the size 0 that closing
  // a box leaves on the middle one.
  item->SetLocalScale(original->LocalScale() * (kItemScale * gsObjectScaleTable->GetScale(original->Name())));
  PlaceItemAtPosition(item, cell->posOfItems.at(static_cast<size_t>(slot)), cell->rotOfItems.at(static_cast<size_t>(slot)));
  goods->CalculateOriginPosition();
  item->SetParent(cell->GetNode());
  return item;
}

Shared<::Material> M02GS::CloneMaterial(const std::string& name) {
  // One material for each model name, shared by its items and kept from one shelf to the next.
  Shared<::Material>& copy = materialList[name];
  if (!copy) copy = New<::Material>();
  return copy;
}

void M02GS::TrimAfterGen(const Ref<ShelfCell>& cell) {
  // Needs a full box, as its caller has checked. The places are emptied, and the pair count drops
  // by one so that the level can still be won.
  for (Ref<Node>& item : cell->itemsInCell) std::exchange(item, nullptr)->Get<DragAndDrop>()->ResetState();
  levelDataManager->DecreaseNbOfPairsOfCurrLevelByOne();
  MiniGameUtilities::Log("Trim after gen!");
}

std::vector<Ref<ShelfCell>> M02GS::Cells() const {
  std::vector<Ref<ShelfCell>> all;
  for (const auto& ring : shelfManager.cellMatrix) all.insert(all.end(), ring.begin(), ring.end());
  return all;
}

void M02GS::ClearShelf() {
  // Comes first, because a closing routine would go on using boxes that are destroyed below.
  StopRoutines();   // of boxes that were closing
  carriedItem = nullptr;
  for (const Ref<ShelfCell>& cell : Cells())
    if (cell)
      for (const Ref<Node>& item : cell->itemsInCell)
        if (item)
          if (const auto goods = item->TryGet<DragAndDrop>()) goods->ResetState();
  shelfManager.cellMatrix.clear();
  if (shelfParent) DestroyNow(std::exchange(shelfParent, nullptr));
}

// Roof and base fit every number of rings.
void M02GS::DressShelf() {
  // Four rings run from -1.10 to 2.20, which puts the roof at about 2.75 and the base at -1.83.
  const float lowest = -static_cast<float>((numberOfLayers - 1) / 2) * layersDistance;
  const float highest = lowest + static_cast<float>(numberOfLayers - 1) * layersDistance;
  const auto dress = [&](const Ref<Node>& original, const char* name, float height) {
    const Ref<Node> part = Clone(original, shelfParent);
    part->SetName(name);
    part->SetLocalPosition({0, height, 0});
  };
  dress(roof, "Roof", highest + 0.55f);
  dress(base, "Base", lowest - 0.73f);
  dress(ground, "Ground", lowest - kGroundBelow);
}

void M02GS::ResetGameState() {
  rotatingState = ShelfState::stable;
  accelerationDegrees = y = angleToRotate = rotatedAngle = 0;
  accelerationFlag = false;
  // Also lifts the disabling that PauseGame left behind when the last round ended.
  mouseState = State::none;
  draggingElement = Dragging::none;
}

// Once it stands, the waiting sign goes, and the shelf comes round with all its goods.
void M02GS::ShowShelf() {
  tween::Call(0.9f, [self = Ref<M02GS>(this)] {
    // The game may have been left during the 0.9 seconds.
    if (!self) return;
    self->Delegate()->IMiniGame_SetActiveLoading(false);
    if (!self->tutorialManager->IsActive()) self->_objectHolder->Get<Animator>()->SetEnabled(true);
  });
}

// ---------------------------------------------------------------- the first shelf

Routine M02GS::PrepareTutorial() {
  co_await PhysicsStep();
  co_await PhysicsStep();
  co_await Seconds(0.3);
  const size_t middle = static_cast<size_t>((numberOfLayers - 1) / 2);
  // Needs at least two rings and seven boxes in each. With 8 boxes, column 6 stands at 270
  // degrees, on the camera's side; start is right above end.
  const Ref<ShelfCell> end = shelfManager.cellMatrix.at(middle).at(6), start = shelfManager.cellMatrix.at(middle + 1).at(6);

  std::map<int, std::vector<Ref<Node>>> goods;
  for (const Ref<ShelfCell>& cell : Cells())
    for (const Ref<Node>& item : cell->itemsInCell)
      if (item) goods[item->Get<DragAndDrop>()->id].push_back(item);
  // The map is sorted by id, so this is the lowest kind still on the shelf.
  const std::vector<Ref<Node>> three = goods.begin()->second;   // of the first kind; it may have been trimmed away
  const auto moveAway = [&](const Ref<Node>& item) {            // to a free place outside of the two boxes
    for (const Ref<ShelfCell>& cell : Cells())
      for (int slot = 0; slot < kSlots; slot++)
        if (cell != end && cell != start && cell->IsFree(slot)) return SwapPosOfItemsToCell(item, cell, slot, true);
  };
  SwapPosOfItemsToCell(three.at(0), end, 0, false);
  SwapPosOfItemsToCell(three.at(1), end, 1, false);
  SwapPosOfItemsToCell(three.at(2), start, 1, false);
  // The third place must be free for the player to drop the last of the three.
  if (!end->IsFree(2)) moveAway(end->itemsInCell[2]);
  // The item in place 1 is the one to be carried, so another has to leave.
  if (start->CheckTrippleMatch()) moveAway(start->itemsInCell[0]);
  CountPairsManager::SetTotalPairs(levelDataManager->GetCurrentLevelData().numberOfPairs);   // some may have been trimmed
  CountPairsManager::setPairs->Raise(0);
  tutorialManager->InitTutorialData(start, end, start->itemsInCell[1], _canvasSortOrder + 1);
  // Comes last, so that the loading sign hides the rearranging.
  ShowShelf();
}

}   // namespace MiniGames::M02GS
