/*
 * Serves side games from the main game's catalogue, pools and sounds, and swaps the main view out
 * while one runs. On creation it builds the shared screens and enters itself as the delegate of
 * the static service classes, through which the calls of a side game arrive here. Load and exit
 * wrap those of the base class: the view goes off after the game is loaded and comes back once it
 * has been left. Toys are chosen as catalogue entries first and turned into templates by a second
 * call.
 */
#include "game/minigames/framework/custom_mini_game_manager.h"

#include "engine/render/camera.h"
#include "game/ads/audio_ads_manager.h"
#include "game/app/state_manager.h"
#include "game/core/helpers/i_list_extensions.h"
#include "game/core/pools/g_pool_manager.h"
#include "game/core/sound/audio_system.h"
#include "game/levels/local_model_manager.h"
#include "game/levels/objects/object_loader.h"
#include "game/minigames/framework/mini_game_services.h"
#include "game/minigames/screens/demo_mini_game_ui.h"

DESCRIBE(CustomMiniGameManager, FIELDS(_camera, _view))

namespace {

ObjectDataModel& Catalogue() { return *LocalModelManager::Instance()->ObjectDataModel; }

// True when the loader finds a template for the object; the choice of toys below drops those
// without one.
bool HasModel(const Shared<ObjectData>& object) { return static_cast<bool>(ObjectLoader::LoadSceneObjectTemplate(object)); }

}   // namespace

void CustomMiniGameManager::OnCreate() {
  SetMiniGameUI(Node::Make("MiniGameUI", GetNode())->Add<DemoMiniGameUI>());
  // From here on the static classes reach this host; a side game that asked earlier would get
  // empty answers.
  MiniGameVibrateManager::Delegate = Ref<IMiniGameVibrateManager>(this);
  MiniGameAudioSystem::Delegate = Ref<IMiniGameAudioSystem>(this);
  MiniGameObjectPoolManager::Delegate = Ref<IMiniGameObjectPool>(this);
  MiniGameObjectHelper::Delegate = Ref<IMiniGameObjectHelper>(this);
}

void CustomMiniGameManager::ShowMainView(bool on) {
  _camera->SetActive(on);
  for (const Ref<Node>& part : _view) part->SetActive(on);
}

void CustomMiniGameManager::Load(const ValueMap& map) {
  MiniGameManager::Load(map);
  ShowMainView(false);
}

void CustomMiniGameManager::IMiniGameUI_ExitGame() {
  MiniGameManager::IMiniGameUI_ExitGame();
  StateManager::I()->LoadPopup("PopupMiniGame");
  AudioAdsManager::RemoveIconAd();
  ShowMainView(true);
}

// ---------------------------------------------------------------- sounds and pools

void CustomMiniGameManager::PlaySound(const std::string& soundName, float volume) {
  Log::Info("PlaySound: " + soundName);
  AudioSystem::playEffect(soundName, volume);
}
Ref<Node> CustomMiniGameManager::PlaySoundLoop(const std::string& soundName, float volume) {
  Log::Info("PlaySoundLoop: " + soundName);
  AudioSystem::playEffectLoop(soundName, volume);
  // There is no handle to give: a loop is ended by its name, through RemoveEffect.
  return nullptr;
}
void CustomMiniGameManager::RemoveEffect(const std::string& soundName) {
  Log::Info("RemoveEffect: " + soundName);
  AudioSystem::StopSound(soundName);
}

Ref<Node> CustomMiniGameManager::Spawn(Ref<Node> original) { return GPoolManager::I()->Spawn(original); }
void CustomMiniGameManager::Despawn(Ref<Node> instance) { GPoolManager::I()->Despawn(instance); }

// ---------------------------------------------------------------- toys

List<Ref<Node>> CustomMiniGameManager::GetListTemplate(const Shared<ObjectList>& list) {
  if (!list) return nullptr;
  List<Shared<ObjectData>> objects;
  // Ids that the catalogue doesn't know are left out, so the result can't be matched to the list's
  // Templates by index.
  for (const std::string& id : list->Templates)
    if (const auto object = Catalogue().GetObjectByID(id)) objects.Add(object);
  return ObjectLoader::LoadSceneObjectsTemplate(objects);
}

List<Ref<Node>> CustomMiniGameManager::GetListTemplate(const List<Shared<ObjectData>>& objects) {
  // A null list and an empty one both give null, without asking the loader.
  return objects && !objects.Empty() ? ObjectLoader::LoadSceneObjectsTemplate(objects) : List<Ref<Node>>(nullptr);
}

List<Shared<ObjectData>> CustomMiniGameManager::GetListObjectData(const ValueMap& map) {
  using Objects = List<Shared<ObjectData>>;
  if (!map || !map.Has("categories")) return nullptr;
  std::vector<std::string> names;
  for (const Value& name : map.Get("categories").Get<ValueList>()) names.push_back(name.Text());
  Objects objects;
  // Gathers the objects of each tag into one list, in the order of the categories.
  if (const auto tags = ObjectDataModel::GetListEnum(names))
    for (const ObjectTag& tag : tags) objects = IListExtensions::MergeLists(objects, Catalogue().GetObjectsByTag(tag));
  // Has to come before the counting, or a pair could be given to an object that can't be shown.
  objects.RemoveIf([](const Shared<ObjectData>& object) { return !HasModel(object); });
  Log::Info(Format("listObjectAvailable count: {0}", objects.Count()));

  // Asking for 8 pairs with 5 objects left gives 5. Zero, a negative number or no objects at all
  // gives null, which also keeps the remainder below from dividing by zero.
  const int count = std::min(map.Get("numOfPairs").Get<int>(), objects.Count());
  if (count <= 0) return nullptr;
  // Without a start the choice is random; with one the same map and catalogue give the same row.
  if (!map.Has("startIndex")) return IListExtensions::SelectRandomElements(objects, count);
  Objects chosen;   // a row of them that goes on with the first one after the last
  // With 5 objects, startIndex 4 and count 3 this takes the places 4, 0 and 1.
  for (int i = 0; i < count; i++) chosen.Add(objects[(map.Get("startIndex").Get<int>() + i) % objects.Count()]);
  return chosen;
}

Vec3 CustomMiniGameManager::GetTemplateOriginEulerAngle(const std::string& objectName) {
  // Spawned nodes may carry the suffix, catalogue ids don't: "Cup(Clone)" is looked up as "Cup".
  // An unknown name gives zero angles.
  const auto object = Catalogue().GetObjectByID(ReplaceAll(objectName, "(Clone)", ""));
  return object ? object->Angle : Vec3();
}
