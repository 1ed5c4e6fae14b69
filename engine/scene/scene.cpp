/*
 * Swaps the one current scene for another by number and finds nodes in it. SceneHolder makes two
 * root nodes on first use: one holds the current scene, the other what Keep moved out of reach of
 * a change. Load goes straight to Enter, which destroys the old nodes, copies those of each file
 * and wakes them together. LoadAsync only queues a LoadState, shared with the caller's SceneLoad;
 * AdvanceLoads must then be called repeatedly to load its files and finally run the same Enter.
 */
#include "engine/scene/scene.h"

#include "engine/scene/assets.h"
#include "engine/scene/clone.h"
#include "engine/scene/graveyard.h"
#include "engine/scene/hooks.h"
#include "engine/time/time.h"

// assets/settings/scenes.xml: <SceneList><scenes number="2" name="Main" files="scenes/main/Home;scenes/main/Game"/> ...
struct SceneList {
  struct Entry {
    int number = 0;
    std::string name;
    List<std::string> files;
    RECORD(Entry)
  };
  List<Entry> scenes;
  RECORD(SceneList)
};
DESCRIBE(SceneList::Entry, FIELDS(number, name, files))
DESCRIBE(SceneList, FIELDS(scenes))

// assets/settings/layers.xml: <LayerNames names="Default;...;Dragable"/>
struct LayerNames {
  List<std::string> names;
  RECORD(LayerNames)
};
DESCRIBE(LayerNames, FIELDS(names))

struct LoadState {
  int number;
  List<std::string> files;
  int loaded = 0;
  bool allowed = true, done = false;
};

namespace {

struct World {
  std::shared_ptr<Node> scene, kept;
  int active = -1;
  std::vector<std::shared_ptr<LoadState>> loads;
};

}   // namespace

// The two nodes that hold everything: what dies with its scene, and what is kept.
class SceneHolder {
 public:
  static World& Get() {
    static Static<World> world;
    // Both roots are made together, so testing one is enough.
    if (!world->scene) world->scene = Root("scene"), world->kept = Root("kept");
    return world;
  }
  static std::shared_ptr<Node> Root(const char* name);
};

std::shared_ptr<Node> SceneHolder::Root(const char* name) {
  auto root = std::make_shared<Node>(name);
  Scene::MakeRoot(*root);
  return root;
}

void Scene::MakeRoot(Node& node) { node.isSceneRoot = node.activeInHierarchy = true; }

Node& Scene::RootForNewNodes() { return *SceneHolder::Get().scene; }

// The first entry with the number wins. An unknown number throws before Enter has touched
// anything, so the current scene stays.
static List<std::string> FilesOf(int number) {
  if (const auto list = Assets::Load<SceneList>("settings/scenes"))
    for (const SceneList::Entry& entry : list->scenes)
      if (entry.number == number) return entry.files;
  throw std::out_of_range("there is no scene " + std::to_string(number) + " in assets/settings/scenes.xml");
}

void Scene::Enter(int number, const List<std::string>& files) {
  World& world = SceneHolder::Get();
  for (const Ref<Node>& node : world.scene->Children()) DestroyNow(node);
  world.active = number;
  Time::MarkSceneLoad();

  // One Cloner copies all the files, because objects of one file may refer to those of another;
  // ResolveLinks therefore waits for the last copy.
  Cloner cloner;
  std::vector<Ref<Node>> roots;
  for (const std::string& file : files) {
    if (const Ref<Node> made = Assets::Load<Node>(file))
      roots.push_back(&cloner.Copy(*made, *world.scene));
    else
      Log::Error("scene " + std::to_string(number) + " can't load " + file);
  }
  cloner.ResolveLinks();
  // Managers look for each other in OnCreate, so the whole scene wakes as one branch.
  for (const Ref<Node>& root : roots)
    if (root->activeSelf) root->MarkActive(true);
  Hooks::Activate(roots);
}

void Scene::Load(int number) { Enter(number, FilesOf(number)); }

SceneLoad Scene::LoadAsync(int number) {
  SceneLoad load;
  load.state = std::make_shared<LoadState>(LoadState{number, FilesOf(number)});
  SceneHolder::Get().loads.push_back(load.state);
  return load;
}

void Scene::AdvanceLoads() {
  // Enter can run game code that queues another load, which may move the vector's storage; hence
  // the index, the fresh Get and the copied pointer.
  for (size_t i = 0; i < SceneHolder::Get().loads.size(); i++) {
    const std::shared_ptr<LoadState> load = SceneHolder::Get().loads[i];
    if (load->loaded < load->files.Count()) {   // one file a frame: whatever shows meanwhile goes on moving
      Assets::Load<Node>(load->files[load->loaded++]);
    } else if (load->allowed && !load->done) {
      // Set before Enter, so that a nested call or an exception can't make the scene enter twice.
      load->done = true;
      Enter(load->number, load->files);
    }
  }
  std::erase_if(SceneHolder::Get().loads, [](const auto& load) { return load->done; });
}

float SceneLoad::Progress() const {
  if (!state) return 0;
  if (state->done) return 1;
  // With 1 of 4 files loaded this gives 0.225. The max keeps a scene without files from dividing
  // by zero.
  return 0.9f * (static_cast<float>(state->loaded) / static_cast<float>(std::max(state->files.Count(), 1)));   // all loaded is 0.9 exactly
}
bool SceneLoad::Running() const { return state && !state->done; }
void SceneLoad::AllowActivation(bool allow) {
  if (state) state->allowed = allow;
}

int Scene::Active() { return SceneHolder::Get().active; }
bool Scene::IsLoaded(int number) { return Active() == number; }

void Scene::Keep(Ref<Node> node) { SceneHolder::Get().kept->Adopt(node->LeaveParent()); }

std::vector<Ref<Node>> Scene::Roots() {
  std::vector<Ref<Node>> roots = SceneHolder::Get().scene->Children();
  for (const Ref<Node>& kept : SceneHolder::Get().kept->Children()) roots.push_back(kept);
  return roots;
}

// The current scene comes first, so a kept node is found only when the scene has nothing at that
// path.
Ref<Node> Scene::TryFind(const std::string& path) {
  const Ref<Node> found = SceneHolder::Get().scene->TryFind(path);
  return found ? found : SceneHolder::Get().kept->TryFind(path);
}

void Scene::Bury() { Graveyard::Bury(); }

void Scene::Clear() {
  World& world = SceneHolder::Get();
  world.loads.clear();
  for (const Ref<Node>& root : Roots()) DestroyNow(root);
  world.active = -1;
  Bury();
}

// Gives an empty name when the settings can't be loaded or the list is too short: with 3 names,
// layer 3 has none.
std::string LayerName(int layer) {
  const auto names = Assets::Load<LayerNames>("settings/layers");
  return names && layer < names->names.Count() ? names->names[layer] : "";
}
