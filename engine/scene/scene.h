#pragma once

#include "engine/scene/component.h"

class SceneLoad;

// Scenes are loaded by number (see assets/settings/scenes). Objects live as long as their scene, unless they are kept.
// The main scene is a list of files, one per screen, whose objects may refer to each other.
class Scene {
 public:
  static void Load(int number);   // at once; everything but kept objects goes
  static SceneLoad LoadAsync(int number);
  static int Active();   // its number; -1 before the first one
  static bool IsLoaded(int number);
  static void Keep(Ref<Node> node);   // moves it to the root and lets it survive every load

  // Active objects of all loaded scenes, in scene order; interfaces and derived classes count.
  template <class T>
  static Ref<T> FindFirst();
  template <class T>
  static std::vector<Ref<T>> FindAll(Node::Hidden hidden = Node::Hidden::Skipped);
  static Ref<Node> TryFind(const std::string& path);   // from the roots, hidden ones too: "Home/Panel/Title"
  static std::vector<Ref<Node>> Roots();

  // ---- for the engine and its tools
  static Node& RootForNewNodes();
  static void Clear();   // everything, kept objects too
  static void Bury();    // frees what was destroyed
  static void AdvanceLoads();

 private:
  friend class SceneHolder;
  static void MakeRoot(Node& node);
  static void Enter(int number, const List<std::string>& files);
};

// A load that is under way. `co_await` it, or look at it every frame.
class SceneLoad {
 public:
  float Progress() const;   // waits at 0.9 until activation is allowed
  bool Running() const;
  void AllowActivation(bool allow);   // it is, unless told otherwise

 private:
  friend class Scene;
  std::shared_ptr<struct LoadState> state;
};

template <class T>
Ref<T> Scene::FindFirst() {
  for (const Ref<Node>& root : Roots())
    if (Ref<T> found = root->TryGetBelow<T>()) return found;
  return nullptr;
}

template <class T>
std::vector<Ref<T>> Scene::FindAll(Node::Hidden hidden) {
  std::vector<Ref<T>> all;
  for (const Ref<Node>& root : Roots())
    for (Ref<T>& found : root->AllBelow<T>(hidden)) all.push_back(std::move(found));
  return all;
}
